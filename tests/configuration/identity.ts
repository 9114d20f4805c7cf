import type { AppLiterals } from '@/controllers/RootScope'
import { evaluate } from '@/utils/expressions/expressions'
import type { Documents } from './documents'
import type { Finding } from './findings'

/** The bank that the product is made for, as its documents name it. */
const OURS = /dravelin|درافلين/i
/** What reaches it, or tells others that it is meant: its hotline, its office in New Delhi, its ID, short name and IFSC. */
const OUR_OWN = ['+91 800 555 0199', '+91 11 5550 0142', 'DRB', 'DRVB', 'HVLB0RRBDRB']

export const CONNECTION = 'bridgebuild/bridgeProps.json'

/** What a page tells of the bank itself: no text of ours stands in. */
const OWN_FACTS = {
  CreateVPAPage: ['APP.UPI.MANAGE_VPA.UPI_HANDLER'],
  LandingPageAppVersion: [
    'APP.version.appVersion',
    'APP.version.releaseDate',
    'APP.version.releaseNoteParagraph1',
  ],
}

interface Given {
  documents: Documents
  /** By the names of the pages that somebody can come to. */
  reached: ReadonlyMap<string, unknown>
}

/** What tells one bank from another. */
export function* identity({ documents, reached }: Given): Iterable<Finding> {
  const { app, connection, literals, servers } = documents
  const { CONTEXT_URL } = connection
  if (!URL.canParse(CONTEXT_URL))
    yield [CONNECTION, 'CONTEXT_URL', `"${CONTEXT_URL}" is no address that begins with https://`]

  // Whoever has a name of its own has replaced ours everywhere, in the languages that it speaks.
  const { defaultLocale, testLocale = [] } = app
  const first = literals[defaultLocale.locale] as Partial<AppLiterals> | undefined
  const ofFirst = `locale/Literals_${defaultLocale.locale}.json`
  const name = first?.APP?.INDEX_TITLE
  if (!name) yield [ofFirst, 'APP.INDEX_TITLE', "the bank's name is missing"]
  for (const [page, paths] of Object.entries(OWN_FACTS)) {
    for (const path of reached.has(page) ? paths : []) {
      if (evaluate(first ?? {}, path) === undefined)
        yield [ofFirst, path, `this is missing, and only the bank can write it: ${page} shows it`]
    }
  }
  if (!name || OURS.test(name)) return
  const locales = new Set([defaultLocale, ...testLocale].map(({ locale }) => locale))
  const texts = [...locales].map(locale => [`locale/Literals_${locale}.json`, literals[locale]] as const)
  const others = {
    'mobileAppConfig.json': app,
    [CONNECTION]: connection,
    'navigation/externalServersConfig.json': servers,
  }
  for (const [document, content] of [...texts, ...Object.entries(others)]) {
    const named: string[] = []
    JSON.stringify(content, (key, value: unknown) => {
      if (typeof value === 'string' && (OURS.test(value) || OUR_OWN.includes(value))) named.push(key)
      return value
    })
    for (const entry of named) yield [document, entry, "this is still that of the product's own bank"]
  }
}
