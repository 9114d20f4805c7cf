/*
 * Checks a bank's configuration documents against the code that uses them and turns what it finds
 * into lines of text. The input is first narrowed to the workflows that count and to the events
 * and pages a customer can reach. That one record then goes to a row of generators, which yield a
 * document, an entry and a fault, or nothing. Their order decides the order of the output. Equal
 * faults in one document are joined into one line at the end, so a fault's wording also serves as
 * its key.
 */
import english from '@/locale/English.json'
import { SIGN_IN } from '@/processors/engine/EngineState'
import { helpDocument } from '@/processors/help'
import { pageNameIn } from '@/processors/PageProcessor'
import type { EventEntry } from '@/processors/workflow'
import { saysYes } from '@/utils/documents/saysYes'
import { evaluate, pathsIn, readExpression } from '@/utils/expressions/expressions'
import { validationTypes } from '@/utils/validation/validationTypes'
import {
  actionProblems,
  hasPath,
  isPlain,
  openSecrets,
  textsOf,
  WITHOUT_NEXT_PAGE,
  type Whole,
} from './checks'
import { isConfirmation, withoutComments } from './code'
import { CONNECTION, identity } from './identity'
import { needs, OF_COMPANIES, pagesBegunBy, RARELY_APPROVED, readBegun } from './begun'
import { PAGES_OF_WAYS } from './needs/common'
import { calls } from './calls'
import { meant } from './meant'
import { placesAlone } from './numbers'
import { confirmedReader } from './proofs'
import { facts } from './facts'
import { COMMON, eventsOf, placesOf, targetsOf, type ConfiguredEvent } from './events'
import { allReached } from './ways'

/** Something that breaks or gets lost for a bank's customers: at which entry of which document, and why. */
export type Finding = [document: string, entry: string, fault: string]
type Findings = Iterable<Finding>

/**
 * These name documents for the reader: `findings` puts `public/` before the one a fault belongs
 * to, while inside a fault's own text they stand without it.
 */
const CONFIGURATION = 'mobileAppConfig.json'
const FEATURES = 'navigation/featuresConfig.json'
const PAGES = 'navigation/PagesConfig.json'
const MENU = 'navigation/menuUIAccessConfig.json'
const FAVOURITES = 'navigation/menuProfileConfig.json'
const SERVERS = 'navigation/externalServersConfig.json'
const BRANDS = 'js/utils/BrandCSSConfig.json'
const CURRENCIES = 'js/utils/CurrencyConfig.json'
const PHONES = 'js/utils/PhoneFormatConfig.json'
const VALIDATIONS = 'navigation/validationsConfig.json'

type Given = Pick<Whole, 'documents' | 'code' | 'root'>
export interface PlacedEvent extends ConfiguredEvent {
  /**
   * Path of the workflow that has the event, or `FEATURES` where no workflow has its sub-feature.
   */
  document: string
  /** What a finding calls it. */
  at: string
}

/** What a bank's customers can meet, and where it stands. */
export interface Bank extends Given {
  /** Those that somebody can raise. */
  events: PlacedEvent[]
  /** Page → the sub-features in which somebody can come to it. */
  reached: Map<string, string[]>
  /**
   * Takes any name: a sub-feature without a workflow gives `FEATURES`, the list in which it would
   * have to stand.
   */
  documentOf(subFeature: string): string
}

/** An event that a page raises only where the workflow has it. */
const isOptional = ({ pages }: Given['code'], page: string, event: string) =>
  pages[page]?.optional.has(event) || needs[page]?.[event] === false

/**
 * Cuts at whatever isn't a letter, digit or underscore, so "corpModel.selectedRoles" gives two
 * words. A name with a dot or hyphen is therefore never found as one word in the result.
 */
const wordsOf = (texts: Iterable<string>) => new Set([...texts].flatMap(text => text.match(/\w+/g) ?? []))

/** The words of each file, without those of its comments. Reading the code takes long, and it is the same for all documents. */
const codeWords = new WeakMap<Given['code'], Set<string>[]>()
/**
 * Keeps one set for each file instead of one for all, because `unknownIn` asks whether two names
 * stand together in the same file.
 */
function wordsIn(code: Given['code']): Set<string>[] {
  // The cache goes by the identity of `code`: a changed copy is read anew, but texts changed
  // within the same object would still give the old words.
  const words =
    codeWords.get(code) ?? Array.from(code.texts.values(), text => wordsOf([withoutComments(text)]))
  codeWords.set(code, words)
  return words
}
/**
 * Finds a name wherever it stands as a whole word outside comments, in strings too. A name that
 * the code puts together from pieces counts as not named.
 */
const isNamedIn = (code: Given['code'], name: string) => wordsIn(code).some(words => words.has(name))

/** Without what the engine passes over: the second workflow of one name, and the second list of a page's events. */
function counted({
  listed,
  workflows,
  ...others
}: Given['documents']): [Given['documents'], Map<string, string>] {
  // Serves twice: its keys tell which names have come already, and its values become the answers
  // of `documentOf`.
  const files = new Map<string, string>()
  const first = workflows.flatMap((workflow, at) => {
    if (files.has(workflow.subFeatureName)) return []
    // `at` is the place in the full list, where `listed` and `workflows` still run side by side.
    // It has to be read here, before any workflow is dropped.
    files.set(workflow.subFeatureName, listed[at]!)
    const seen = new Set<string>([workflow.startPage])
    // The start page may have several lists. With start page A, the lists A, B, B, A keep both of
    // A and lose the second B.
    const isFirst = (page: string) => page === workflow.startPage || !seen.has(page)
    const pageNavigation = workflow.pageNavigation.filter(pages => {
      // A record that names several pages stands or falls as a whole: after B, a record with B and
      // C is dropped, and C with it.
      const counts = Object.keys(pages).every(isFirst)
      // Runs for dropped records as well, so in that example a later list of C alone is dropped,
      // too.
      for (const page of Object.keys(pages)) seen.add(page)
      return counts
    })
    return [{ ...workflow, pageNavigation }]
  })
  // `listed` stays complete while `workflows` may have become shorter, so from here on their
  // places don't match. Use the map to get from a sub-feature to its file.
  return [{ ...others, listed, workflows: first }, files]
}

/**
 * Drops the duplicates first, since what can be reached has to be worked out from the workflows
 * that count. The checks below rely on this having been done.
 */
function readBank(given: Given): Bank {
  const { code } = given
  const [documents, files] = counted(given.documents)
  const documentOf = (subFeature: string) => files.get(subFeature) ?? FEATURES
  const places = placesOf(documents)
  const found = allReached({ documents, code })
  const reached = new Map<string, string[]>()
  for (const place of found.places) {
    // A place is written as "subFeature/page". With nothing before the slash, the page is reached
    // outside any workflow.
    const [subFeature, page] = place.split('/') as [string, string]
    // A sub-feature counts for a page only if it has a workflow and that workflow has the page. A
    // place that fails this is left out, unless its sub-feature is empty: then the page is kept
    // with an empty list.
    const isThere = files.has(subFeature) && places.get(page)?.has(subFeature)
    // Some have no events of their own, and so no workflow.
    if (isThere || !subFeature)
      reached.set(page, [...(reached.get(page) ?? []), ...(isThere ? [subFeature] : [])])
  }
  const events = Array.from(found.events, event => {
    const { entry, isGlobal, page, subFeature } = event
    // A common event goes by its name alone, another one by page and name, as in "Home
    // onPayClick".
    const at = isGlobal ? entry.eventName : `${page} ${entry.eventName}`
    return { ...event, at, document: documentOf(subFeature) }
  })
  // `documents` has to come after `given` here: it replaces the full documents by the counted
  // ones.
  return { ...given, documents, events, reached, documentOf }
}

/**
 * Gives an empty text where no known name is close, so callers can append it without asking.
 * Otherwise the fault ends with a question mark, which `findings` takes into account.
 */
function hint(name: string, known: Iterable<string>): string {
  const other = meant(name, known)
  return other ? `. Is "${other}" meant?` : ''
}

/** Without these the app doesn't get to its first page, or no request is complete. */
const REQUIRED = [
  'appConfigParams[0].BUILD_TYPE',
  'appConfigParams[1].BUILDTYPE',
  'defaultLocale.locale',
  'appDetails.appVersion',
  'multiEntity.bankid',
  // Collections without a name are one, and write over each other.
  ...['COR_COLLECTION', 'M_PINS', 'PUSH', 'LOCALE', 'BANK_ID', 'BUILD_TYPE'],
]

function* start({ documents }: Bank): Findings {
  const { app, workflows, pages } = documents
  for (const entry of REQUIRED) {
    // Only `undefined` counts as missing; an entry that is there but empty passes.
    if (evaluate(app, entry) === undefined)
      yield [CONFIGURATION, entry, 'this is missing, and the app needs it']
  }
  const names = workflows.map(({ subFeatureName }) => subFeatureName)
  for (const name of [app.subFeatureStart, COMMON]) {
    if (!names.includes(name))
      yield [
        FEATURES,
        name,
        `the app needs this workflow to start, and none has this subFeatureName${hint(name, names)}`,
      ]
  }
  // If the start workflow itself is missing, the loop above has said so. The empty record then
  // keeps this step silent instead of failing.
  const { startPage } = workflows.find(one => one.subFeatureName === app.subFeatureStart) ?? {}
  if (startPage && !pages[startPage])
    yield [PAGES, startPage, 'this is missing, and the app starts with this page']
  for (const [name, { templateUrl }] of Object.entries(pages)) {
    if (!templateUrl) yield [PAGES, name, 'nothing in the menu opens, as this page has no templateUrl']
  }
}

/** Choices that the app would take for another one. */
function* settings({ documents: { app, connection } }: Bank): Findings {
  const { certPinning } = connection
  // `saysYes` has three outcomes here: yes, no, and `undefined` for a value that is neither. Only
  // the last is a fault, so a clear "N" passes.
  if (saysYes(certPinning) === undefined)
    yield [CONNECTION, 'certPinning', `the app doesn't start: "${certPinning}" is neither "Y" nor "N"`]
  const { enableURLEncrypt, appConfigParams } = app
  if (saysYes(enableURLEncrypt) === undefined)
    yield [
      CONFIGURATION,
      'enableURLEncrypt',
      `no address names the session: "${enableURLEncrypt}" is neither "true" nor "false"`,
    ]
  const { BUILDTYPE } = appConfigParams?.[1] ?? {}
  // A missing BUILDTYPE is left to `start`, which has it among the required entries; otherwise it
  // would be told twice.
  if (BUILDTYPE !== undefined && !['PWD', 'MPIN', 'OTP'].includes(BUILDTYPE))
    yield [
      CONFIGURATION,
      'BUILDTYPE',
      `"${BUILDTYPE}" is no way to log in: it must be "PWD" for a password or "MPIN"`,
    ]
}

/** These mean something in one form only. */
const CHOICES = { amountFormatMode: 'INPUT', displayDateFormat: 'USERFORMAT' } as const
/**
 * Members of `addresses` that may hold something other than a link, and so aren't parsed as one.
 */
const NO_LINKS = ['customerCare', 'supportMail', 'headOffice', 'regionalOffice']

/** What the app would leave out, or open in vain. */
function* options({ documents: { app, currencies, phones } }: Bank): Findings {
  for (const [member, choice] of Object.entries(CHOICES)) {
    const given = app[member as keyof typeof CHOICES] ?? ''
    // Reports near misses only. Something quite different from the choice, or nothing at all, is
    // taken as a decision against it.
    if (given !== choice && meant(given, [choice]))
      yield [CONFIGURATION, member, `"${given}" means nothing. Is "${choice}" meant?`]
  }
  const { currency, defaultCountryCode: country, addresses = {}, testLocale = [] } = app
  if (currency && !currencies[currency])
    yield [CONFIGURATION, 'currency', `${CURRENCIES} doesn't say how amounts in "${currency}" are written`]
  // Currencies are found by their key, but a country by the COUNTRY_CODE within the records, so
  // the keys of `phones` play no part.
  if (country && !Object.values(phones).some(({ COUNTRY_CODE }) => COUNTRY_CODE === country))
    yield [
      CONFIGURATION,
      'defaultCountryCode',
      `${PHONES} has no telephone numbers of the country "${country}"`,
    ]
  for (const [member, address] of Object.entries(addresses)) {
    // Parsed without a base, so a relative address is refused.
    if (!NO_LINKS.includes(member) && !URL.canParse(String(address)))
      yield [CONFIGURATION, member, `"${String(address)}" opens nothing: it has to begin with https://`]
  }
  for (const { locale, language } of testLocale) {
    if (!language)
      yield [CONFIGURATION, locale, 'this language can\'t be told from others: its "language" is missing']
  }
}

/** With an MPIN another event signs in, which a bank with passwords may lack, or have as a mere check. */
function* signIn({ documents: { app }, events, documentOf }: Bank): Findings {
  if (app.appConfigParams?.[1]?.BUILDTYPE !== 'MPIN') return
  const { pageName, subFeature } = SIGN_IN
  // Searches the events that somebody can raise, and wants an `action` as well: an entry that
  // stands there without one doesn't count as a login.
  const isAsked = events.some(
    ({ page, entry }) => page === pageName && entry.eventName === 'onMPINLoginClick' && entry.action,
  )
  if (!isAsked)
    yield [
      documentOf(subFeature),
      `${pageName} onMPINLoginClick`,
      'nobody can log in with an MPIN: this event is missing, or calls no adapter',
    ]
}

/** Whom or what a request means, where it isn't who the customer sees. */
function* places({ events, code }: Bank): Findings {
  for (const event of events) {
    // One event can give several pairs. The fault names the place and the number but not the
    // event, so events with the same pair end up in one line.
    for (const [place, number] of placesAlone(event, code)) {
      const fault = `who has moved to this place in the bank's list meanwhile is taken for the customer's choice`
      yield [event.document, event.at, `${fault}: with ${place} it has to send ${number}`]
    }
  }
}

/** What a company's user has chosen goes to the bank with the proof. */
const APPROVERS = 'corpInit.corpModel.selectedRoleasString'

function* proofs({ events, code }: Bank): Findings {
  const isConfirmed = confirmedReader(code)
  const placeOf = ({ subFeature, page }: ConfiguredEvent) => `${subFeature}/${page}`
  // Places whose page has the event for companies' approval rules, without the pages in
  // `RARELY_APPROVED`. Sub-feature and page make the key together, as one page can have the event
  // in one workflow and lack it in another.
  const offersRules = new Set(
    events
      .filter(({ page, entry }) => entry.eventName === OF_COMPANIES && !RARELY_APPROVED.has(page))
      .map(placeOf),
  )
  for (const event of events) {
    const { document, at, entry } = event
    const { action, actionType, parameters = {}, validation, encryptionEnabled } = entry
    // From here on each event is one that `confirmedReader` takes for a confirmation; the faults
    // below would mean nothing for others.
    if (!isConfirmed(event)) continue
    if (actionType === 'navigation')
      yield [document, at, 'nothing is carried out: "navigation" asks the bank for nothing']
    if (!action) continue
    // Encryption is looked at only once the proof is sent at all, so an event gets one of these
    // two faults, never both.
    if (!saysYes(validation))
      yield [document, at, 'the proof that the customer types isn\'t sent: it needs "validation": "true"']
    else if (!encryptionEnabled)
      yield [document, at, 'the proof is sent as it stands: it needs "encryptionEnabled": true']
    // Independent of the two checks before: an event may lack its approvers and its proof. The
    // expression has to stand among the parameters as it is, on its own or as an item of a list.
    if (offersRules.has(placeOf(event)) && !Object.values(parameters).flat().includes(APPROVERS))
      yield [document, at, `a company's request comes without its approvers: it has to send ${APPROVERS}`]
  }
}

/** What leads to another confirmation than its own, or to the same result as one, but confirms nothing itself. */
function* results({ events, code }: Bank): Findings {
  const isConfirmed = confirmedReader(code)
  // `successPage` may be missing, one record or a list of them; all three become a list of names,
  // empty in the first case.
  const pagesAfter = ({ entry }: PlacedEvent) =>
    [entry.successPage ?? []].flat().map(({ pageName }) => pageName)
  const confirmed = events.filter(isConfirmed)
  // Pages that follow a real confirmation. An unconfirmed event that leads to one of them is what
  // the second half of the loop looks for.
  const ofResults = new Set(confirmed.flatMap(pagesAfter))
  const confirms = (name: string) => isConfirmation(code, name)
  // Judged by the component's text: it shows a `ResultPage` and doesn't itself confirm. Without
  // the second condition, a page that does both would count as a result.
  const isResult = (name: string) => code.pages[name]?.text.includes('<ResultPage') && !confirms(name)
  for (const event of events) {
    const { document, at, page, entry } = event
    const own = pagesBegunBy(page, entry.eventName).filter(confirms)
    // With no confirmation of its own, `own.length` is 0 and nothing is reported. Otherwise the
    // first following page that confirms, but isn't in `own`, is at fault.
    const other = own.length && pagesAfter(event).find(name => confirms(name) && !own.includes(name))
    if (other) yield [document, at, `${other} confirms something else: this must lead to ${own.join(' or ')}`]
    // The entry is spread last, so `changes` in the bank's document wins over what the app knows.
    // An event without facts spreads `undefined`, which adds nothing.
    const { changes } = { ...facts.get(`${page}/${entry.eventName}`), ...entry }
    // `includes` compares by identity. That works because `filter` has put the same event objects
    // into `confirmed`.
    if (!entry.action || changes || entry.sensitiveFields?.length || confirmed.includes(event)) continue
    const result = pagesAfter(event).find(name => ofResults.has(name) && isResult(name))
    if (result)
      yield [
        document,
        at,
        `this leads past the confirmation to its result, ${result}. If the bank does it at once, it needs "changes": true`,
      ]
  }
}

function* secrets({ events }: Bank): Findings {
  for (const { document, at, entry } of events) {
    // The remedy names the expression and not the field, since that is what `sensitiveFields` has
    // to hold.
    for (const [field, expression] of openSecrets(entry)) {
      const remedy = `Name ${expression} in "sensitiveFields", with "encryptionEnabled": true`
      yield [document, at, `the secret "${field}" is sent as it stands. ${remedy}`]
    }
  }
}

const ownEnglish = new Map(textsOf(english))

/**
 * A text counts if either the app's English or the bank's first language has it. The test for a
 * string keeps a group of texts from passing as one.
 */
const hasText = ({ app, literals }: Bank['documents'], path: string) =>
  ownEnglish.has(path) || typeof evaluate(literals[app.defaultLocale.locale] ?? {}, path) === 'string'

const namesOf = (events: ConfiguredEvent[]) => new Set(events.map(({ entry }) => entry.eventName))
/**
 * Taken from all configured events, not from those that can be reached, so a common event that
 * nobody raises yet still answers a menu entry.
 */
const globalsOf = (documents: Bank['documents']) =>
  namesOf(eventsOf(documents).filter(({ isGlobal }) => isGlobal))

function* menus({ documents, code, events, root }: Bank): Findings {
  // The expressions that reachable events send. `actionProblems` gets them as a test of whether a
  // path is read anywhere.
  const read = new Set(events.flatMap(({ entry }) => Object.values(entry.parameters ?? {}).flat()))
  const globals = globalsOf(documents)
  // The page of an account that was just opened knows its entries by their names.
  const isGroup = (name: string) => name === 'NEWACC' || isNamedIn(code, name)
  const all = namesOf(eventsOf(documents))
  for (const item of documents.menu) {
    const { menuId, menutext, menuAccessibility, parentMenuId, event, Properties } = item
    const { eventname } = event
    // An entry directly under ROOT needs a common event. One in a group is content with an event
    // of that name in any workflow.
    const [lacking, answered] =
      parentMenuId === 'ROOT' ? [`${COMMON} has no event`, globals] : ['no workflow has the event', all]
    if (!answered.has(eventname))
      yield [MENU, menuId, `a tap opens nothing: ${lacking} ${eventname}${hint(eventname, answered)}`]
    // Only a missing member is a fault; an empty text passes.
    if (item.menuAccessString === undefined)
      yield [MENU, menuId, 'nobody sees it: its menuAccessString is missing, which is "BASIC" for all']
    if (!['LGN', 'NGN', 'BOTH'].includes(menuAccessibility))
      yield [MENU, menuId, 'nobody sees it: its menuAccessibility must be "LGN", "NGN" or "BOTH"']
    if (!isGroup(parentMenuId))
      yield [MENU, menuId, `nobody sees it: no page shows the group ${parentMenuId}, its parentMenuId`]
    for (const member of ['extraAction', 'shownIf'] as const) {
      // A member that is missing is read as an empty text, and each problem becomes a finding of
      // its own.
      for (const problem of actionProblems(root, Properties[member] ?? '', path => read.has(path)))
        yield [MENU, menuId, `its ${member} ${problem}`]
    }
    if (!hasText(documents, menutext)) yield [MENU, menuId, `it has no name: there is no text ${menutext}`]
  }
  const listed = new Set(documents.menu.map(({ menuId }) => menuId))
  const ofFavourites = new Set(documents.favorites.map(({ event }) => event))
  // Leaves out the events that favourites already have, so the hint doesn't propose one that is
  // taken.
  const others = [...globals].filter(name => !ofFavourites.has(name))
  for (const { menuId, event } of documents.favorites) {
    // Nobody has a favourite that the bank doesn't offer.
    if (!globals.has(event) && (listed.has(menuId) || meant(event, others)))
      yield [FAVOURITES, menuId, `a tap opens nothing: ${COMMON} has no event ${event}${hint(event, others)}`]
  }
}

/** The product's documents may stay behind the bank's, and lead nowhere. */
const isOfProduct = ({ texts }: Given['code'], path: string) =>
  texts.has(path.replace(/^navigation\/(\w+)\/.*/, 'src/navigation/$1/feature.ts'))

/** Workflows that are passed over, and pages that nothing leads to. */
function* lists({ documents, code, documentOf, reached }: Bank): Findings {
  // The files whose workflow was kept. `documents.listed` still has the dropped ones too, and the
  // difference is what the next loop reports.
  const counting = new Set(documents.workflows.map(({ subFeatureName }) => documentOf(subFeatureName)))
  for (const path of documents.listed) {
    // For "navigation/pay/x.json", `isOfProduct` looks for "src/navigation/pay/feature.ts" in the
    // code; if that exists, the document may stay behind.
    if (!isOfProduct(code, path) && !counting.has(path))
      yield [FEATURES, path, 'only the workflow counts that is listed before it with the same subFeatureName']
  }
  for (const { subFeatureName, pageNavigation } of documents.workflows) {
    const document = documentOf(subFeatureName)
    if (subFeatureName === COMMON || isOfProduct(code, document)) continue
    for (const [page, events] of pageNavigation.flatMap(Object.entries<EventEntry[]>)) {
      // An empty list of events is no fault. The page must be reached in this very sub-feature;
      // being reached in another one doesn't help.
      if (events.length && !reached.get(page)?.includes(subFeatureName))
        yield [document, page, 'no customer comes to this page: nothing leads here']
    }
  }
}

function* ways({ documents, events, code }: Bank): Findings {
  const { menu, pages, servers, workflows } = documents
  const chosen = new Set(menu.map(({ event }) => event.eventname))
  const names = workflows.map(({ subFeatureName }) => subFeatureName)
  for (const event of events) {
    const { document, at, entry, isGlobal } = event
    const { action = '', actionType = '', apiEndpoint = '' } = entry
    for (const { pageName, subFeature } of targetsOf(event)) {
      if (pageName && !pages[pageName])
        yield [
          document,
          at,
          `this leads to the page ${pageName}, which ${PAGES} lacks${hint(pageName, Object.keys(pages))}`,
        ]
      // The faults below are about sub-features without a workflow. A target without a sub-feature
      // has nothing to look up.
      if (!subFeature || names.includes(subFeature)) continue
      const unlisted = documents.unlisted.get(subFeature)
      // Journeys share some pages, which know by a table what each of them raises. This one may not be there at all.
      const isInTable =
        code.pages[event.page]?.raised.named.has(entry.eventName) && !chosen.has(entry.eventName)
      // An event from a shared table is passed over, with two exceptions: a page raises an
      // optional event just because the workflow has it, so its target matters, and a name close
      // to a known one is a slip.
      if (!isInTable || isOptional(code, event.page, entry.eventName) || meant(subFeature, names))
        yield [
          document,
          at,
          `this leads to the sub-feature ${subFeature}, which no workflow has${unlisted ? `: ${FEATURES} doesn't list ${unlisted}` : hint(subFeature, names)}`,
        ]
    }
    // An empty list counts like a missing `successPage`. Common events and the action types in
    // `WITHOUT_NEXT_PAGE` may do without.
    if (!isGlobal && !WITHOUT_NEXT_PAGE.includes(actionType) && ![entry.successPage ?? []].flat().length)
      yield [document, at, 'nothing follows: it has no successPage']
    // An unknown server and an unknown endpoint of a known server give the same fault, as the
    // optional chain ends in `undefined` for both.
    if (actionType === 'serviceExternal' && !servers[action]?.apiEndpoints[apiEndpoint])
      yield [document, at, `nothing is asked: ${SERVERS} lacks ${action} with ${apiEndpoint}`]
  }
}

function* pages({ documents, code, events: raised, reached, documentOf }: Bank): Findings {
  // All configured events, while `raised` holds those that can be reached. An event that is
  // configured but never raised still counts as an answer here.
  const events = eventsOf(documents)
  const { isRaised, opened } = readBegun({ documents, events: raised, pages: reached.keys() })
  const globals = globalsOf(documents)
  const raisedAnywhere = [code.shared, ...Object.values(code.pages).map(({ raised }) => raised)]
  // Every event name that the code raises on some page or in its shared part. It serves below to
  // find the name that a misspelt one stands for.
  const raisedNames = new Set(raisedAnywhere.flatMap(({ page, named: others }) => [...page, ...others]))
  /** Common event → the pages that raise it. */
  const lacking = new Map<string, string[]>()
  for (const [page, places] of reached) {
    const component = code.pages[page]
    if (!component) {
      const file = pageNameIn(documents.pages[page]?.templateUrl ?? '')
      // Silent if the file exists: then the page merely goes by another name than its component.
      // In both cases there is no component under this name, and the rest is skipped.
      if (file && !code.pages[file])
        yield [PAGES, page, `this page can't open: no folder "resources" has a file ${file}.vue`]
      continue
    }
    for (const place of places) {
      const here = events.filter(event => event.page === page && event.subFeature === place)
      const answered = namesOf(here)
      // Three conditions make an event missing: the workflow has no entry for it, the component
      // doesn't treat it as optional, and `isRaised` says that it comes up on this page.
      const isMissing = (name: string) =>
        !answered.has(name) && !component.optional.has(name) && isRaised(page, name)
      const help = documents.pages[page]?.showHelp ? ['onHelpClick'] : []
      // Names in a shared table may be those of common events. These are answered elsewhere, and
      // so aren't asked of the page.
      const inTables = [...component.raised.named].filter(name => !globals.has(name))
      const ofPage = Object.keys(needs[page] ?? {}).filter(name => !component.raised.global.has(name))
      const raisedHere = [...component.raised.page, ...inTables, ...ofPage, ...help]
      // The sources overlap, for a name can stand in the component and in `needs`. The set keeps
      // it from being reported twice.
      const missing = [...new Set(raisedHere)].filter(isMissing)
      const document = documentOf(place)
      // One finding takes the place of one for each missing event. A page in `PAGES_OF_WAYS` gets
      // it even if no event is known to be missing.
      if (!here.length && (missing.length || PAGES_OF_WAYS.has(page))) {
        yield [document, page, 'this page can open here, and has no events here: nothing on it works']
        continue
      }
      // Configured here, but named nowhere in the code. By itself that is no fault; it becomes one
      // only if an unanswered name is close to it.
      const unknown = [...answered].filter(name => !isNamedIn(code, name))
      const unanswered = [...raisedNames].filter(name => !answered.has(name))
      for (const name of unknown) {
        const other = meant(name, unanswered)
        if (other) yield [document, page, `nothing raises the event ${name}. Is "${other}" meant?`]
      }
      for (const name of missing) {
        // Tells a misspelling once. If the page has "onPayClik" and the code raises "onPayClick",
        // the loop above has reported the former with a hint, and the latter isn't called missing
        // as well.
        if (!meant(name, unknown))
          yield [document, page, `the event ${name} is missing: its control doesn't work`]
      }
    }
    for (const name of component.raised.global) {
      // Gathers the pages first, so that a common event missing on ten pages gives one finding
      // that lists them, not ten.
      if (!globals.has(name) && !isOptional(code, page, name) && isRaised(page, name))
        lacking.set(name, [...(lacking.get(name) ?? []), page])
    }
  }
  for (const [name, on] of lacking)
    yield [documentOf(COMMON), name, `this event is missing: its control doesn't work on ${listOf(on)}`]
  for (const name of Object.keys(needs[COMMON]!)) {
    // An event in `lacking` has been reported with its pages just before, and is left out here.
    if (!globals.has(name) && !lacking.has(name) && isRaised(COMMON, name))
      yield [documentOf(COMMON), name, 'this event is missing: who comes to need it reads an error']
  }
  for (const page of opened) {
    // Covers a page that isn't reached at all and one that is reached outside any workflow, whose
    // list is empty.
    if (!reached.get(page)?.length)
      yield [FEATURES, page, 'this page opens by itself, and no workflow has it: nothing on it works']
  }
}

/** Tells which names in expressions nothing brings. What code or a menu entry gives a record later is there, too. */
function unknownIn({ code, documents, root }: Given): (expression: unknown) => string[] {
  const actions = documents.menu.map(({ Properties }) => String(Properties.extraAction))
  // Menu actions join the files as further sets, each by itself, so two names from different
  // actions don't make a match.
  const scripts = [...wordsIn(code), ...actions.map(text => wordsOf([text]))]
  const isSetLater = (steps: readonly (string | number)[]) => {
    // Numbers are dropped and the last two names kept: the steps rows, 0, id ask for "rows" and
    // "id" in one file. The last name alone could be a common word and would match too easily.
    const names = steps.filter(step => typeof step === 'string').slice(-2)
    return scripts.some(words => names.every(name => words.has(name)))
  }
  return text => {
    const [expression, rest] = readExpression(String(text)) ?? []
    // A text that can't be read, or only in part, is returned whole, so it is reported as it
    // stands in the document.
    if (!expression || rest) return [String(text)]
    const unknown = pathsIn(expression).filter(steps => !hasPath(root, steps) && !isSetLater(steps))
    return unknown.map(steps => steps.join('.'))
  }
}

function* values(bank: Bank): Findings {
  const unknown = unknownIn(bank)
  for (const { document, at, entry } of bank.events) {
    const { DYNAMIC_VARS = [], ...parameters } = entry.parameters ?? {}
    // Of an item in DYNAMIC_VARS only the part before the first comma is checked as an expression.
    const lists = [DYNAMIC_VARS].flat().map(text => text.split(',')[0]!)
    const lost = [...Object.values(parameters).flat(), ...lists].flatMap(unknown)
    if (lost.length)
      yield [document, at, `the bank gets no value for ${listOf(lost)}: the app has nothing of this name`]
  }
}

function* validations(bank: Bank): Findings {
  const { documents, events } = bank
  const unknown = unknownIn(bank)
  // Filled by the events and read after them, so a field that many events check is examined once,
  // and one that none checks not at all.
  const used = new Set<string>()
  for (const { document, at, entry } of events) {
    const { validation, validationParams = [], validationErrorMessage = [] } = entry
    if (validation !== 'true') {
      // The text "true" is what turns the check on. Reported are other ways of saying yes, and a
      // missing `validation` where fields are named; a clear no is respected.
      if (saysYes(validation) || (validation === undefined && validationParams.length))
        yield [document, at, 'nothing is checked: "validation" must be the text "true"']
      continue
    }
    for (const field of validationParams) {
      used.add(field)
      if (!documents.validations[field])
        yield [document, at, `${field} isn't checked: ${VALIDATIONS} lacks it`]
    }
    const told = validationErrorMessage.flatMap(Object.keys)
    // A field without a record adds nothing here, having been reported just above.
    const refused = validationParams.flatMap(field => documents.validations[field] ?? [])
    const silent = refused.map(one => one.validationType).filter(type => !told.includes(type))
    if (silent.length)
      yield [
        document,
        at,
        `nobody reads what is wrong: validationErrorMessage has no text for ${listOf(silent)}`,
      ]
    for (const text of validationErrorMessage.flatMap(Object.values<string>)) {
      if (!hasText(documents, text))
        yield [document, at, `there is no text ${text} for who has filled in something wrong`]
    }
  }
  for (const field of used) {
    for (const { validationType, ...record } of documents.validations[field] ?? []) {
      if (!validationTypes.has(validationType))
        yield [
          VALIDATIONS,
          field,
          `there is no validation ${validationType}${hint(validationType, validationTypes.keys())}`,
        ]
      // The first item of a validation type is skipped; what follows names its arguments. An
      // unknown type gives an empty list, so it isn't also said to lack something.
      const [, ...needed] = validationTypes.get(validationType) ?? []
      const lacking = needed.filter(one => typeof one === 'string' && !(one in record))
      if (lacking.length) yield [VALIDATIONS, field, `${validationType} lacks ${lacking.join(', ')}`]
      const expressions = Object.entries(record).filter(([argument]) => !isPlain(validationType, argument))
      for (const [argument, value] of expressions) {
        // A bare 5 in the document is a number, not a text, and is reported with the form it
        // should have, "5". Arguments that `isPlain` accepts were taken out before.
        if (needed.includes(argument) && typeof value !== 'string')
          yield [
            VALIDATIONS,
            field,
            `${validationType} compares with nothing: its ${argument} must be in quotes, as "${String(value)}"`,
          ]
      }
      // One argument may hold several expressions with commas between them, and each is looked up
      // separately.
      const lost = expressions.flatMap(([, text]) => String(text).split(',')).flatMap(unknown)
      if (lost.length)
        yield [
          VALIDATIONS,
          field,
          `${validationType} compares with ${listOf(lost)}: the app has nothing of this name`,
        ]
    }
  }
}

/** Where a language has a group for a text, or the other way round. */
function* otherForms(tree: object, own: object, path = ''): Iterable<[path: string, wanted: string]> {
  // Walks both trees side by side and carries the path along. If English has a text at A.B and the
  // bank a group, it yields "A.B" with "a text"; where both have groups, it goes on inside them.
  for (const [name, value] of Object.entries(tree) as [string, unknown][]) {
    const wanted = (own as Record<string, unknown>)[name]
    // A name that English lacks has no form to compare with. `null` has to be sorted out here,
    // since `typeof` calls it an object.
    if (wanted === undefined || value === null) continue
    if (typeof wanted === 'string') {
      if (typeof value === 'object') yield [path + name, 'a text']
    } else if (typeof value !== 'object') yield [path + name, 'a group of texts']
    else yield* otherForms(value, wanted as object, `${path}${name}.`)
  }
}

function* texts({ documents }: Bank): Findings {
  const { app, brands, files, literals } = documents
  for (const { locale, css } of [app.defaultLocale, ...(app.testLocale ?? [])]) {
    if (!literals[locale])
      yield [CONFIGURATION, locale, `this language has no texts: locale/Literals_${locale}.json is missing`]
    if (!files.includes(`styles/${css}`))
      yield [CONFIGURATION, locale, `this language has no look: styles/${css} is missing`]
  }
  for (const [segment, looks] of Object.entries(brands)) {
    const css = looks[app.defaultLocale.locale]
    if (!css)
      yield [BRANDS, segment, `there is no style sheet for ${app.defaultLocale.locale}, the first language`]
    // Several languages may share a sheet; the set reports a missing one once for each segment.
    for (const sheet of new Set(Object.values(looks))) {
      if (!files.includes(`styles/${sheet}`)) yield [BRANDS, segment, `styles/${sheet} is missing`]
    }
  }
  // The last step of each English path, "TITLE" for "APP.HOME.TITLE". Placeholders that refer to
  // another text are recognised by it.
  const names = new Set([...ownEnglish.keys()].map(path => path.split('.').at(-1)))
  for (const [locale, tree] of Object.entries(literals)) {
    const document = `locale/Literals_${locale}.json`
    for (const [path, wanted] of otherForms(tree, english))
      yield [document, path, `another language stands in for it: this must be ${wanted}`]
    for (const [path, text] of textsOf(tree)) {
      const own = ownEnglish.get(path)
      if (own === undefined) continue
      const count = own.split(',').length
      // Such a text is a list in one string: "Jan,Feb,Mar" counts as 3, and a translation must
      // have the same number of parts.
      if (path.startsWith('APP.CONSTANTS.') && text.split(',').length !== count)
        yield [document, path, `this must be ${count} names with commas between them`]
      for (const [place, name] of text.matchAll(/\{([^{}]+)\}/g)) {
        const isText = /^[A-Z]/.test(name!) && names.has(name)
        // A placeholder is fine if the English text has it too, braces included, or if it begins
        // with a capital and is the last step of an English path.
        if (!own.includes(place) && !isText)
          yield [document, path, `the app has nothing to put in for ${place}`]
      }
    }
  }
}

/** What the app would pass over in silence. */
function* slips({ documents, events, code, reached }: Bank): Findings {
  // Any word in that source counts as a known member, even one in a comment, as the comments
  // aren't removed here. The file has to be among `code.texts`, or this fails.
  const known = wordsOf([code.texts.get('src/processors/workflow.ts')!])
  const records: [document: string, entry: string, record: object][] = [
    [CONFIGURATION, 'its members', documents.app],
    ...events.flatMap(({ document, at, entry }) =>
      [entry, entry.successPage ?? [], entry.errorPage ?? [], entry.message ?? []]
        .flat()
        .map((record): [string, string, object] => [document, at, record]),
    ),
    ...Array.from(reached.keys(), (page): [string, string, object] => [
      PAGES,
      page,
      documents.pages[page] ?? {},
    ]),
    ...documents.menu.map((item): [string, string, object] => [
      MENU,
      item.menuId,
      { ...item, ...item.Properties },
    ]),
  ]
  for (const [document, entry, record] of records) {
    for (const member of Object.keys(record)) {
      // Speaks up only for a member that is close to a known word. One that resembles nothing is
      // passed over, since a document may carry members of its own.
      const other = known.has(member) ? undefined : meant(member, known)
      if (other) yield [document, entry, `"${member}" means nothing. Is "${other}" meant?`]
    }
  }
  const header = code.texts.get('src/components/frame/FrameHeader.vue')!
  for (const page of reached.keys()) {
    const { enableBack, showHelp, helpTemplate } = documents.pages[page] ?? {}
    const text = code.pages[page]?.text
    // Searches header and page together, as the control may stand in either. It looks for the id
    // written out as plain text.
    if (enableBack && text && !(header + text).includes(`id="${enableBack}"`))
      yield [PAGES, page, `the back key does nothing: no control there has the id ${enableBack}`]
    // Where the customer's language has none, the first one's is shown, and then the English.
    const help = [documents.app.defaultLocale.locale, 'en'].map(one => helpDocument(one, helpTemplate ?? ''))
    // One existing document is enough, in the first language or in English. The fault names the
    // first language's path.
    if (showHelp && helpTemplate && !help.some(path => documents.files.includes(path)))
      yield [PAGES, page, `the help is empty: ${help[0]} is missing`]
  }
}

const MOST_NAMES = 3

/**
 * Drops duplicates before it counts: five different names give "a, b, c and 2 more", and three are
 * listed in full.
 */
function listOf(names: Iterable<string>): string {
  const all = [...new Set(names)]
  const others = all.length - MOST_NAMES
  return all.slice(0, MOST_NAMES).join(', ') + (others > 0 ? ` and ${others} more` : '')
}

/** The worst first. */
const kinds = [
  start,
  settings,
  signIn,
  identity,
  places,
  proofs,
  results,
  secrets,
  menus,
  lists,
  ways,
  calls,
  pages,
  values,
  validations,
  texts,
  options,
  slips,
]

/** What breaks or gets lost for a bank's customers, the worst first: one line for a fault, wherever it stands. */
export function findings(given: Given): string[] {
  const whole = readBank(given)
  const entries = new Map<string, string[]>()
  // Runs the checks in the order of `kinds`. A map keeps its keys in the order they were first
  // set, so a joined line stands where its fault first came up.
  for (const [document, entry, fault] of kinds.flatMap(kind => [...kind(whole)])) {
    // The line break parts the two again below, so neither may contain one: whatever followed a
    // second break would be lost.
    const key = `${document}\n${fault}`
    entries.set(key, [...(entries.get(key) ?? []), entry])
  }
  return Array.from(entries, ([key, at]) => {
    const [document, fault] = key.split('\n')
    // A fault that ends in a hint already has its question mark, so the "?." that would result
    // becomes "?".
    return `public/${document}, ${listOf(at)}: ${fault}.`.replace(/\?\.$/, '?')
  })
}
