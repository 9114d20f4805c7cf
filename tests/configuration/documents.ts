/*
 * Reads the JSON configuration under public/, first to judge it and then to use it.
 * unreadableDocuments collects, as text, the files that are missing, don't parse or lack a needed
 * member, and it goes on after each fault. readDocuments has no such guard and throws at the first
 * file it can't read, so it belongs after a run of unreadableDocuments that returned nothing. Both
 * compare paths relative to public/ with forward slashes, and each call reads the disk anew.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { basename } from 'node:path'
import type { AppLiterals } from '@/controllers/RootScope'
import type { ConnectionProperties } from '@/bridgebuild/properties'
import type { ValidationsDocument } from '@/processors/ValidationProcessor'
import type {
  AppConfiguration,
  ExternalServersDocument,
  FavoriteItem,
  FeaturesDocument,
  MenuItems,
  PagesDocument,
  WorkflowDocument,
} from '@/processors/workflow'
import type { Code } from './code'

/**
 * The type is only asserted: nothing here compares the parsed value with T. A missing file or bad
 * JSON throws.
 */
const read = <T>(path: string): T => JSON.parse(readFileSync(`public/${path}`, 'utf8')) as T

const FEATURES = 'navigation/featuresConfig.json'

/**
 * The inner flatMap takes a single path as well as an array of them, and the fallbacks drop
 * features or sub-features that have none. Order and duplicates are kept.
 */
const listedWorkflows = () =>
  Object.values(read<FeaturesDocument>(FEATURES))
    .flatMap(feature => feature.subFeatures ?? [])
    .flatMap(subFeature => subFeature.workflowTemplateFile ?? [])

/**
 * Folders are in the result too, so callers filter by file name. Backslashes, which Windows
 * yields, are replaced because the configuration's own paths are compared with these as plain
 * strings.
 */
export const readFiles = () =>
  (readdirSync('public', { recursive: true }) as string[]).map(path => path.replaceAll('\\', '/'))

/** Sub-feature → its workflow, of those that lie there and aren't listed. */
const unlistedWorkflows = (files: string[], listed: string[]) =>
  new Map(
    files
      .filter(path => /^navigation\/.+\/.+\.json$/.test(path) && !listed.includes(path))
      .map(path => [read<Partial<WorkflowDocument>>(path).subFeatureName, path]),
  )

/** All configuration documents, as the app's files hold them. */
export function readDocuments() {
  const files = readFiles()
  const listed = listedWorkflows()
  // A path that doesn't match yields an empty array, which flatMap drops:
  // "locale/Literals_en.json" gives "en", any other file nothing.
  const locales = files.flatMap(path => /^locale\/Literals_(\w+)\.json$/.exec(path)?.[1] ?? [])
  // "listed" keeps paths whose file is missing, while "workflows" leaves those out, so the two can
  // differ in length and mustn't be paired by index.
  return {
    files,
    app: read<AppConfiguration>('mobileAppConfig.json'),
    connection: read<ConnectionProperties>('bridgebuild/bridgeProps.json'),
    listed,
    unlisted: unlistedWorkflows(files, listed),
    workflows: listed.filter(path => files.includes(path)).map(path => read<WorkflowDocument>(path)),
    pages: read<PagesDocument>('navigation/PagesConfig.json'),
    brands: read<Record<string, Record<string, string>>>('js/utils/BrandCSSConfig.json'),
    plugins: read<{ plugins: string[] | Record<string, string> }>(
      'js/framework/StepupAuthentication/framework.json',
    ).plugins,
    validations: read<ValidationsDocument>('navigation/validationsConfig.json'),
    currencies: read<Record<string, object>>('js/utils/CurrencyConfig.json'),
    phones: read<Record<string, { COUNTRY_CODE: string }>>('js/utils/PhoneFormatConfig.json'),
    servers: read<ExternalServersDocument>('navigation/externalServersConfig.json'),
    menu: Object.values(read<{ menuItems: MenuItems }>('navigation/menuUIAccessConfig.json').menuItems),
    favorites: read<{ menuItems: FavoriteItem[] }>('navigation/menuProfileConfig.json').menuItems,
    literals: Object.fromEntries(
      // The app's own English stands in for all that a language lacks.
      locales.map(locale => [
        locale,
        { APP: {}, ...read<object>(`locale/Literals_${locale}.json`) } as AppLiterals,
      ]),
    ),
  }
}

export type Documents = ReturnType<typeof readDocuments>

/** Without these members nothing can be told of the others. */
const NEEDED: Record<string, string[]> = {
  'mobileAppConfig.json': ['subFeatureStart', 'defaultLocale'],
  'navigation/menuUIAccessConfig.json': ['menuItems'],
  'navigation/menuProfileConfig.json': ['menuItems'],
}
/**
 * Workflows are known by being listed, not by a fixed path, so their members can't be keyed in
 * NEEDED.
 */
const NEEDED_IN_WORKFLOW = ['subFeatureName', 'startPage', 'pageNavigation']

/** Why a document can't be read, if so. */
function faultOf(path: string, needed = NEEDED[path] ?? []): string | undefined {
  try {
    const document = read<object>(path)
    // Only presence counts, so a member that is null passes. On a document that is a bare number,
    // string or null, "in" throws, and the catch below turns that into a fault too.
    const lacking = needed.find(member => !(member in document))
    return lacking && `it has no "${lacking}"`
  } catch (failure) {
    const { message } = failure as Error
    const [, position] = /at position (\d+)$/.exec(message) ?? []
    // Only a message that ends in a position gets a line worked out. Any other, such as that of a
    // failed read, is returned as it stands.
    if (!position) return message
    const line = readFileSync(`public/${path}`, 'utf8').slice(0, Number(position)).split('\n').length
    return `${message}, in line ${line}`
  }
}

/** Documents without which nothing else can be told: those that the app asks for, and all that aren't proper JSON. */
export function unreadableDocuments({ texts }: Code): string[] {
  const files = readFiles()
  // Takes single-quoted paths out of the code's text, without their quotes. A path needs at least
  // one folder, except for mobileAppConfig.json, and its parts may hold word characters only, so
  // one put together from variables isn't found.
  const asked = [...texts.values()].flatMap(
    text => text.match(/(?<=')((\w+\/)+\w+|mobileAppConfig)\.json(?=')/g) ?? [],
  )
  // listedWorkflows would throw on an unreadable list. With an empty one the other checks still
  // run, and the broken file itself is reported by the last of them.
  const listed = faultOf(FEATURES) ? [] : listedWorkflows()
  const isMissing = (path: string) => !files.includes(path)
  // Looks for a file of the same name in another folder that no feature lists yet: for a missing
  // "navigation/a/x.json" it can offer "navigation/b/x.json".
  const moved = (path: string) =>
    files.find(other => !listed.includes(other) && basename(other) === basename(path))
  return [
    ...[...new Set(asked)].filter(isMissing).map(path => `public/${path} is missing`),
    ...listed.filter(isMissing).map(path => {
      const now = moved(path)
      return `public/${FEATURES} lists ${path}, which is missing${now ? `. Is "${now}" meant?` : ''}`
    }),
    ...files
      .filter(path => path.endsWith('.json'))
      .flatMap(path => {
        // Passing undefined lets the default parameter look the path up in NEEDED. An empty array
        // here would switch that lookup off.
        const fault = faultOf(path, listed.includes(path) ? NEEDED_IN_WORKFLOW : undefined)
        return fault ? [`public/${path} can't be read: ${fault}`] : []
      }),
  ]
}
