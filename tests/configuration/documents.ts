import { readdirSync, readFileSync } from 'node:fs'
import type { AppLiterals } from '@/controllers/RootScope'
import type { ConnectionProperties } from '@/bridgebuild/properties'
import type { ValidationsDocument } from '@/processors/ValidationProcessor'
import type {
  AppConfiguration,
  ExternalServersDocument,
  FavoriteItem,
  FeaturesDocument,
  MenuItem,
  PagesDocument,
  WorkflowDocument,
} from '@/processors/workflow'

const read = <T>(path: string): T => JSON.parse(readFileSync(`public/${path}`, 'utf8')) as T

/** All configuration documents, as the app's files hold them. */
export function readDocuments() {
  const files = (readdirSync('public', { recursive: true }) as string[]).map(path =>
    path.replaceAll('\\', '/'),
  )
  const listed = Object.values(read<FeaturesDocument>('navigation/featuresConfig.json'))
    .flatMap(feature => feature.subFeatures ?? [])
    .map(subFeature => subFeature.workflowTemplateFile)
  const locales = files.flatMap(path => /^locale\/Literals_(\w+)\.json$/.exec(path)?.[1] ?? [])
  return {
    files,
    app: read<AppConfiguration>('mobileAppConfig.json'),
    connection: read<ConnectionProperties>('bridgebuild/bridgeProps.json'),
    listed,
    workflows: listed.filter(path => files.includes(path)).map(path => read<WorkflowDocument>(path)),
    pages: read<PagesDocument>('navigation/PagesConfig.json'),
    validations: read<ValidationsDocument>('navigation/validationsConfig.json'),
    servers: read<ExternalServersDocument>('navigation/externalServersConfig.json'),
    menu: read<{ menuItems: MenuItem[] }>('navigation/menuUIAccessConfig.json').menuItems,
    favorites: read<{ menuItems: FavoriteItem[] }>('navigation/menuProfileConfig.json').menuItems,
    literals: Object.fromEntries(
      locales.map(locale => [locale, read<AppLiterals>(`locale/Literals_${locale}.json`)]),
    ),
  }
}

export type Documents = ReturnType<typeof readDocuments>
