/*
 * Holds a bank's documents against the app's code, its root scope and the simulated bank, and
 * tells in sentences what does not fit. Each check takes the same Whole and yields its problems;
 * one that yields nothing has found none. Many work in both directions: what one side names must
 * be there on the other, and what is there must be named. The table at the end gathers the checks
 * under their names, while unansweredEvents stands apart and yields places with event names
 * instead of sentences.
 */
import type { RootScope } from '@/controllers/RootScope'
import { callsAdapter } from '@/processors/engine/findEvent'
import { isSecret } from '@/processors/engine/secrets'
import { readActions } from '@/utils/expressions/actions'
import { assign, evaluate, pathSteps } from '@/utils/expressions/expressions'
import { validationTypes } from '@/utils/validation/validationTypes'
import type { EventEntry } from '@/processors/workflow'
import { helpDocument } from '@/processors/help'
import type { Code, Raised } from './code'
import type { Documents } from './documents'
import { COMMON, eventsOf, placesOf, targetsOf } from './events'
import { facts as known } from './facts'
import { features, type Alone } from './features'
import { ways } from './ways'

/** All that must fit together. */
export interface Whole {
  /**
   * What the bank configures: workflows, pages, menu, favourites, validations and texts, with the
   * paths of the files that are there.
   */
  documents: Documents
  /**
   * What was read from the sources: the events that each page raises, those raised by shared code,
   * and the texts of the files by path.
   */
  code: Code
  /** The root scope, as it is when every feature is here. */
  root: RootScope
  alone: Alone
  /** Every service that the simulated bank answers. */
  adapters: object
}

type Problems = Iterable<string>

/** Raised by the header, on the pages that show the help icon. */
const HELP_EVENT = 'onHelpClick'

/** Events that the workflow engine or the shell answers itself. */
const ANSWERED_BY_CODE = new Set(['onErrorPageOKClick', 'onSubjectEmptySendClick'])

/** Events that no control of the app raises. A bank's extension script may raise them. */
const WITHOUT_CONTROL = new Set([
  // Push messages name them.
  'BillPayNotification',
  'payCreditCardNotification',
  'registerWithCampaignServer',
])

const menuEvents = ({ menu, favorites }: Documents) => [
  ...menu.map(item => item.event.eventname),
  ...favorites.map(item => item.event),
]

const allRaised = ({ pages, shared }: Code): Raised[] => [
  ...Object.values(pages).map(page => page.raised),
  shared,
]

/** Events that are raised and that no workflow answers, each after the place that raises it. */
export function* unansweredEvents({ documents, code }: Whole): Problems {
  // The opposite of the check called events: that one starts from the workflows and looks for
  // somebody who raises an event, this one starts from what is raised and looks for an answer.
  const events = eventsOf(documents)
  const globals = new Set(events.filter(event => event.isGlobal).map(event => event.entry.eventName))
  const ofPages = events.filter(event => !event.isGlobal)
  const places = placesOf(documents)

  // A name is answered if any one of the sets has it. Names are made unique first, so that a place
  // tells each of them once.
  const missing = function* (names: Iterable<string>, place: string, ...answered: Set<string>[]): Problems {
    for (const name of new Set(names)) {
      if (![ANSWERED_BY_CODE, ...answered].some(known => known.has(name))) yield `${place} ${name}`
    }
  }

  const global = allRaised(code).flatMap(raised => [...raised.global])
  yield* missing([...global, ...menuEvents(documents)], COMMON, globals)

  // For code that lies over changing pages no single page can be asked, so an answer on any page
  // will do.
  const anywhere = new Set(ofPages.map(event => event.entry.eventName))
  for (const [page, { raised, isPartOfFrame }] of Object.entries(code.pages)) {
    // A dialog raises the events of whichever page it lies over.
    if (isPartOfFrame && !places.has(page)) {
      yield* missing(raised.page, 'any page', anywhere)
      yield* missing(raised.named, 'any page', anywhere, globals)
      continue
    }
    const help = documents.pages[page]?.showHelp ? [HELP_EVENT] : []
    // A page may stand in several sub-features, and each must answer its events: if A and B both
    // have the page and only A has the event, B/page is told. A page in no workflow gets the place
    // "nowhere", where nothing answers, so its events are told as well.
    for (const place of places.get(page) ?? ['nowhere']) {
      const here = ofPages.filter(event => event.page === page && event.subFeature === place)
      const answered = new Set(here.map(event => event.entry.eventName))
      yield* missing([...raised.page, ...help], `${place}/${page}`, answered)
      // An event that is merely named may also be a common one, so the common workflow counts as
      // an answer here, unlike in the line above.
      yield* missing(raised.named, `${place}/${page}`, answered, globals)
    }
  }

  // The help icon belongs to the header and so to shared code. Its event was asked for above on
  // the pages that show the icon, and would be told here without need.
  yield* missing(code.shared.page, 'any page', anywhere, new Set([HELP_EVENT]))
  // What an operation answers to a page was looked for there.
  const onPages = Object.values(code.pages).map(({ raised }) => raised.page)
  yield* missing(code.shared.named, 'any page', anywhere, globals, ...onPages)
}

function* events({ documents, code }: Whole): Problems {
  const raisedGlobally = new Set([
    ...menuEvents(documents),
    ...allRaised(code).flatMap(({ global, named }) => [...global, ...named]),
  ])
  // A dialog raises the events of whichever page it lies over.
  const dialogs = Object.values(code.pages).filter(({ isPartOfFrame }) => isPartOfFrame)
  const everywhere = [code.shared, ...dialogs.map(({ raised }) => raised)]
  const seen = new Set<string>()
  for (const { name, page, isGlobal, entry } of eventsOf(documents)) {
    if (seen.has(name)) yield `${name} is there twice`
    seen.add(name)
    // The entry may belong to a page that the code doesn't have, which leaves the first raiser
    // undefined. The optional calls below pass over it.
    const raisers = [code.pages[page]?.raised, ...everywhere]
    const isRaised = isGlobal
      ? raisedGlobally.has(entry.eventName)
      : entry.eventName === HELP_EVENT ||
        raisers.some(by => by?.page.has(entry.eventName) || by?.named.has(entry.eventName))
    if (!isRaised && !WITHOUT_CONTROL.has(entry.eventName)) yield `nobody raises ${name}`
  }
}

function* pages({ documents, code }: Whole): Problems {
  // The control for the back key may stand in the header or in the page itself, so both sources
  // are searched together.
  const header = code.features.common!.get('src/components/frame/FrameHeader.vue')!
  // Without any help of its own, a language shows that of the first one.
  const withHelp = Object.keys(documents.literals).filter(
    locale =>
      locale === documents.app.defaultLocale.locale ||
      documents.files.some(path => path.startsWith(helpDocument(locale, ''))),
  )
  for (const [page, { templateUrl, enableBack, helpTemplate }] of Object.entries(documents.pages)) {
    const component = code.pages[page]
    // A page without any component fails this comparison too, so one message covers both cases.
    if (`src${templateUrl}.vue` !== component?.file) yield `${page} has no component at ${templateUrl}`
    if (enableBack && !(header + component?.text).includes(`id="${enableBack}"`)) {
      yield `${page} has no control "${enableBack}" for the back key`
    }
    for (const locale of helpTemplate ? withHelp : []) {
      const path = helpDocument(locale, helpTemplate!)
      if (!documents.files.includes(path)) yield `${page} has no help at ${path}`
    }
  }
  // The other direction: a component that is a page of its own needs its entry, while a part of
  // the frame needs none.
  for (const [page, { isPartOfFrame }] of Object.entries(code.pages)) {
    if (!isPartOfFrame && !documents.pages[page]) yield `PagesConfig.json lacks ${page}`
  }
}

/** A page without a help document is shown in the help panel itself, where no event of its own would be answered. */
function* help({ documents, code }: Whole): Problems {
  for (const event of eventsOf(documents)) {
    if (event.entry.actionType !== 'helpNavigation') continue
    // Only the first target counts. An event without any gets an empty page name, which has
    // neither a help template nor a component, and is told.
    const { pageName = '' } = targetsOf(event)[0] ?? {}
    const isText = pageName !== event.page && code.pages[pageName]?.raised.page.size === 0
    if (!documents.pages[pageName]?.helpTemplate && !isText)
      yield `${event.name} finds no help in ${pageName}`
  }
}

function* workflows({ documents, code }: Whole): Problems {
  const { files, listed, workflows, pages, app } = documents
  const names = workflows.map(workflow => workflow.subFeatureName)
  // Files and lists must agree both ways: a listed path needs its file, and a file in a templates
  // folder needs a feature that lists it.
  for (const path of listed) if (!files.includes(path)) yield `there is no workflow at ${path}`
  for (const path of files) {
    if (/\/templates\/\w+\.json$/.test(path) && !listed.includes(path)) yield `no feature lists ${path}`
  }
  for (const name of new Set(names)) {
    if (names.filter(other => other === name).length > 1) yield `two workflows are called ${name}`
  }
  if (!names.includes(app.subFeatureStart)) yield `the app starts with the unknown ${app.subFeatureStart}`

  for (const { subFeatureName, startPage, pageNavigation } of workflows) {
    if (subFeatureName === COMMON) continue
    // The start page is added because the navigation need not have it. The keys of each record in
    // pageNavigation are names of pages.
    for (const page of new Set([startPage, ...pageNavigation.flatMap(Object.keys)])) {
      if (!pages[page]) yield `${subFeatureName} has the unknown page ${page}`
    }
  }
  for (const event of eventsOf(documents)) {
    for (const { pageName, subFeature } of targetsOf(event)) {
      if (pageName && !pages[pageName]) yield `${event.name} leads to the unknown page ${pageName}`
      if (subFeature && !names.includes(subFeature)) {
        yield `${event.name} leads to the unknown sub-feature ${subFeature}`
      }
      // A page that raises no events of its own may open without a sub-feature. One that does
      // raise some would find nobody to answer them.
      if (pageName && !subFeature && code.pages[pageName]?.raised.page.size) {
        yield `${event.name} leads to ${pageName} without its sub-feature`
      }
    }
  }
}

/** A misspelled member would be passed over in silence. */
function* members({ documents, code }: Whole): Problems {
  // Every word in the source of the workflow types counts as known, even one from a comment. So a
  // new member is accepted as soon as it is declared there, but a slip that happens to be another
  // word of that file passes.
  const known = new Set(code.texts.get('src/processors/workflow.ts')!.match(/\w+/g))
  const places: [name: string, record: object][] = [
    ...eventsOf(documents).map(({ name, entry }): [string, object] => [name, entry]),
    ...Object.entries(documents.pages),
    ...documents.menu.map((item): [string, object] => [item.menuId, { ...item, ...item.Properties }]),
  ]
  for (const [name, record] of places) {
    for (const member of Object.keys(record))
      if (!known.has(member)) yield `${name} has an unknown "${member}"`
  }
  for (const { name, entry } of eventsOf(documents)) {
    if (entry.actionType && !known.has(entry.actionType)) yield `${name} has an unknown "${entry.actionType}"`
  }
}

/** What the engine does not send to the bank. */
const WITHOUT_REQUEST = ['navigation', 'helpNavigation', 'serviceExternal', 'show', 'confirmCancel']
/**
 * After these no page opens, so a successPage may be left out. "navigation" and "helpNavigation"
 * are not among them: they ask the bank for nothing, yet must say where they lead.
 */
export const WITHOUT_NEXT_PAGE = ['serviceNoNavigation', 'serviceExternal', 'show', 'confirmCancel']

/** The page of the balances. */
const HOME = 'RetailUserDashboardPage'
/** With the token of the last reply the bank knows what was on screen, and does nothing else. */
const CONFIRMATION = /(Submit|Confirm|Officer|Authenticator)Service$/
/** Where the engine puts it, wherever in the reply it was. */
const LATEST_TOKEN = 'fields.corvaneMbParam'

function* requests({ documents, adapters }: Whole): Problems {
  for (const { name, page, isGlobal, entry } of eventsOf(documents)) {
    const { action = '', actionType = '', apiEndpoint = '', sensitiveFields } = entry
    // What the entry itself says about changes wins over what the app knows of the event, because
    // it is spread last.
    const { changes } = { ...known.get(`${page}/${entry.eventName}`), ...entry }
    const { mbparam } = entry.parameters ?? {}
    // An event of a page counts as a request even without an actionType, since an empty one is not
    // in the list. A common event must also call an adapter.
    const isRequest = !WITHOUT_REQUEST.includes(actionType) && (!isGlobal || callsAdapter(entry))
    if (isRequest && !entry.errorPage) yield `${name} has no errorPage`
    if (isRequest && !(action in adapters)) yield `${name} calls "${action}", which the bank does not answer`
    // Either is enough: a mark that the event changes something, or fields to protect. For a
    // preview with such fields it is the other way round, and only an explicit false will do.
    if (action.endsWith('SubmitService') && !changes && !sensitiveFields?.length) {
      yield `${name} does not say that it changes something`
    }
    if (action.endsWith('PreviewService') && sensitiveFields?.length && changes !== false) {
      yield `${name} is no more than a look`
    }
    if (page !== HOME && entry.errorPage?.pageName === HOME)
      yield `${name} shows old balances after a failure`
    if (mbparam && mbparam !== LATEST_TOKEN) yield `${name} sends a token that not every bank puts there`
    // The line above passes an event without any token; this one asks for it where the bank must
    // know what was confirmed. ComplaintSubmitService needs one, ComplaintAccountsService doesn't.
    if (CONFIRMATION.test(action) && !mbparam) yield `${name} does not say what it confirms`
    if (!entry.successPage && !WITHOUT_NEXT_PAGE.includes(actionType)) yield `${name} has no successPage`
    if (actionType === 'serviceExternal' && !documents.servers[action]?.apiEndpoints[apiEndpoint]) {
      yield `${name} calls the unknown server ${action} ${apiEndpoint}`
    }
  }
}

/** Whether documents can name a value so. */
function isKnown(root: object, expression: string): boolean {
  // What is no path is evaluated and must give a value. For a path it is enough that its steps
  // exist, so a member that holds undefined for now is still known.
  const steps = pathSteps(expression)
  if (!steps || expression === 'undefined') return evaluate(root, expression) !== undefined
  return hasPath(root, steps)
}

/** What a record or list holds that is still empty can't be told. */
export function hasPath(root: object, steps: readonly (string | number)[]): boolean {
  // For the steps a, b, c the root { a: { b: null } } passes, since nothing can be told beyond
  // null, and so does { a: {} }. But { a: { x: 1 } } fails at b, because a record with other
  // members shows that b isn't one of them.
  let holder: unknown = root
  for (const step of steps) {
    if (holder === null || holder === undefined) return true
    // Object() is needed because "in" throws on a plain text or number. Such a value has no
    // further members to wait for, so typeof makes an unknown step on it fail.
    if (!(step in Object(holder))) return typeof holder === 'object' && Object.keys(holder).length === 0
    holder = (holder as Record<string | number, unknown>)[step]
  }
  return true
}

const isOperation = (root: object, path: string) => typeof evaluate(root, path) === 'function'

const PLAIN_ARGUMENTS = new Set([
  'validationType',
  'valueEqual',
  'maxLengthValue',
  'minLengthValue',
  'length',
  'mobileLength',
  'dateLessThan',
  'dateGreaterThan',
  'field',
  'value',
])

/** Whether an argument of a validation is taken as it stands. The others are expressions. */
export const isPlain = (validationType: string, argument: string) =>
  PLAIN_ARGUMENTS.has(argument) && validationType !== 'pinAndCVVMinLength'

/** Request fields that hold a secret, whatever the app calls it. The MobileFirst build encrypts them one by one. */
const SECRET = /(password|otp|mpin|answers|tokenCode)(?!\w*(flag|type)$)/i

/** The secrets that an event doesn't protect: each field with its expression. */
export function openSecrets(entry: EventEntry): [field: string, expression: string][] {
  const { parameters = {}, encryptionEnabled, sensitiveFields = [], encryptedSensitiveFields = [] } = entry
  // The lists hold expressions, not names of fields. Those in sensitiveFields count only while
  // encryptionEnabled is set; the others count without it.
  const covered = [...(encryptionEnabled ? sensitiveFields : []), ...encryptedSensitiveFields]
  // A field is a secret by its own name or by what it sends. By name, otpValue is one and otpType
  // isn't, since a name that goes on to end in "flag" or "type" only describes the secret.
  return Object.entries(parameters)
    .map(([field, expression]): [string, string] => [field, String(expression)])
    .filter(([field, expression]) => SECRET.test(field) || isSecret(expression))
    .filter(([, expression]) => !covered.includes(expression))
}

function* secrets({ documents }: Whole): Problems {
  for (const { name, entry } of eventsOf(documents)) {
    for (const [field] of openSecrets(entry)) yield `${name} leaves ${field} open`
  }
}

function* expressions({ documents, code, root }: Whole): Problems {
  for (const { name, entry } of eventsOf(documents)) {
    // DYNAMIC_VARS is no field to send as it stands: it is one text or a list of them, and the
    // expression is the part of each before the first comma. The remaining parameters are checked
    // whole.
    const { DYNAMIC_VARS = [], ...parameters } = entry.parameters ?? {}
    const lists = [DYNAMIC_VARS].flat().map(text => text.split(',')[0]!)
    const values = Object.values(parameters).flat()
    for (const expression of [...lists, ...values, ...(entry.validationParams ?? [])]) {
      if (!isKnown(root, expression)) yield `${name} names the unknown ${expression}`
    }
    // Protection is matched by expression, so one that differs from the sent expression in a
    // single letter would protect nothing.
    for (const field of [...(entry.sensitiveFields ?? []), ...(entry.encryptedSensitiveFields ?? [])]) {
      if (!values.includes(field)) yield `${name} protects ${field}, which it does not send`
    }
  }
  // These paths begin with the root itself, hence the record around it; expressions in documents
  // begin one step further in.
  for (const path of allRaised(code).flatMap(raised => [...raised.callbacks])) {
    if (!isOperation({ root }, path)) yield `a reply goes to the unknown operation ${path}`
  }
  for (const { menuId, Properties } of documents.menu) {
    for (const text of [Properties.extraAction, Properties.shownIf]) {
      for (const problem of actionProblems(root, text ?? '')) yield `the menu entry ${menuId} ${problem}`
    }
  }
}

/** A bank may carry something of its own in a record of the app's, where its requests read it: `isRead` tells. */
export function* actionProblems(
  root: object,
  text: string,
  isRead: (path: string) => boolean = () => false,
): Problems {
  const actions = readActions(text)
  if (!actions) yield `asks for what no document can: ${text}`
  for (const { target, value } of actions ?? []) {
    // Cuts off the arguments: "a.b(c)" becomes "a.b". Where nothing was cut, path equals value,
    // and the text is no call.
    const path = value.replace(/\s*\(.*$/s, '')
    // A target that the root lacks is accepted if a request of the bank reads it. By default
    // isRead accepts none.
    const isOwn = target && !isKnown(root, target) && isRead(target)
    if (target && !isOwn && !isPlace(root, target)) yield `sets the unknown ${target}`
    // With a target, a plain value must be known. A call, and anything without a target, must name
    // an operation.
    if (target && path === value) {
      if (!isKnown(root, value)) yield `names the unknown ${value}`
    } else if (!isOperation(root, path)) yield `calls the unknown ${path}`
  }
}

/** Whether an action can put a value there: some members only tell what others hold. */
function isPlace(root: object, path: string): boolean {
  if (!isKnown(root, path)) return false
  try {
    // Trying is the test: a member that has no setter throws. The value just read is written back,
    // so that the root, which the other checks share, keeps what it holds.
    assign(root, path, evaluate(root, path))
    return true
  } catch {
    return false
  }
}

function* validations({ documents, root }: Whole): Problems {
  for (const [field, records] of Object.entries(documents.validations)) {
    if (!isKnown(root, field)) yield `the unknown ${field} is validated`
    for (const { validationType, ...record } of records) {
      if (!validationTypes.has(validationType)) yield `${field} has the unknown validation ${validationType}`
      for (const [argument, text] of Object.entries(record)) {
        if (isPlain(validationType, argument)) continue
        // One argument may name several expressions: "a,b" is split, and both must be known. An
        // argument that is no text gives an empty list and is told.
        const parts = typeof text === 'string' ? text.split(',') : []
        if (!parts.length || !parts.every(part => isKnown(root, part))) {
          yield `${validationType} of ${field} has the unknown ${argument} ${text}`
        }
      }
    }
  }
  for (const { name, entry } of eventsOf(documents)) {
    // The value true is told in any case, the text "true" only if no validationParams go with it.
    if (entry.validation === true || (entry.validation === 'true' && !entry.validationParams)) {
      yield `${name} asks for a validation that does not take place`
    }
    // The types for which this event has a message. Every validation of every field in
    // validationParams must be among them, or the customer would be stopped without a reason.
    const told = (entry.validationErrorMessage ?? []).flatMap(Object.keys)
    for (const field of entry.validationParams ?? []) {
      const records = documents.validations[field]
      if (!records) yield `${name} validates ${field}, which has no validations`
      for (const { validationType } of records ?? []) {
        if (!told.includes(validationType)) yield `${name} refuses ${field} without a word: ${validationType}`
      }
    }
    for (const type of told) {
      if (!validationTypes.has(type)) yield `${name} has a message for the unknown validation ${type}`
    }
  }
}

/**
 * Flattens a tree of texts: { APP: { OK: 'Yes' } } becomes the pair "APP.OK" and "Yes". A list is
 * flattened too, with its indexes as names.
 */
export function textsOf(tree: object, path = ''): [path: string, text: string][] {
  return Object.entries(tree).flatMap(([name, value]): [string, string][] =>
    typeof value === 'object' ? textsOf(value as object, `${path}${name}.`) : [[path + name, String(value)]],
  )
}

/** What must be the same in every language: the places for values, and the length of a list in one text. */
const formOf = (path: string, text: string) =>
  path.startsWith('APP.CONSTANTS.')
    ? text.split(',').length
    : text
        .match(/\{\w*\}/g)
        ?.sort()
        .join()

function* texts({ documents, code }: Whole): Problems {
  const { defaultLocale, testLocale = [] } = documents.app
  for (const { locale, css } of [defaultLocale, ...testLocale]) {
    if (!documents.literals[locale]) yield `there are no texts for the language ${locale}`
    if (!documents.files.includes(`styles/${css}`)) yield `there is no style sheet ${css}`
  }
  // English is the measure for the others, and goes through the same loop itself, where an empty
  // text of its own comes to light.
  const { en = {}, ...others } = documents.literals
  const english = new Map(textsOf(en))
  for (const [locale, tree] of Object.entries({ en, ...others })) {
    const translated = new Map(textsOf(tree))
    for (const path of english.keys()) if (!translated.has(path)) yield `${locale} lacks ${path}`
    // Each path gets one problem at most, the first that applies. Places are sorted before they
    // are compared, so "{a} of {b}" and "{b}: {a}" have the same form, while "{a}" alone has
    // another.
    for (const [path, text] of translated) {
      const original = english.get(path)
      if (original === undefined) yield `${locale} has ${path}, which English lacks`
      else if (!text.trim()) yield `${locale} has no text for ${path}`
      else if (formOf(path, text) !== formOf(path, original)) yield `${locale} has another form of ${path}`
    }
  }
  const named = [
    ...code.literalPaths,
    ...documents.menu.map(item => item.menutext),
    ...eventsOf(documents).flatMap(({ entry }) =>
      (entry.validationErrorMessage ?? []).flatMap(Object.values<string>),
    ),
  ]
  for (const path of named) if (!english.has(path)) yield `there is no text ${path}`

  // A place in capitals is filled with another text.
  const names = new Set([...english.keys()].map(path => path.split('.').at(-1)))
  // The name in such a place is the last part of a path. English is enough here, as the comparison
  // of forms above holds the places of other languages to it.
  for (const [path, text] of english) {
    for (const [, name] of text.matchAll(/\{([A-Z]\w*)\}/g)) {
      if (!names.has(name)) yield `${path} puts in the unknown text ${name}`
    }
  }
}

/** Whoever fills in a text gives each of its places a value, or an element in the slot of that name. */
function* filledTexts({ documents, code }: Whole): Problems {
  const english = textsOf(documents.literals.en!)
  for (const [file, script] of code.texts) {
    // Finds calls that give the name of a text and a record written out on the spot, without
    // braces inside it. Other calls are passed over.
    for (const [, name, values] of script.matchAll(/\bfilled\(\s*(?:[\w.]+\.)?([A-Z]\w*),\s*\{([^{}]*)\}/g)) {
      const isGiven = (place: string) =>
        new RegExp(`\\b${place}\\b`).test(values!) || script.includes(`#${place}`)
      // Several texts may end in the same name, and the call doesn't tell which is meant, so one
      // whose places are all given is enough.
      const fits = ([path, text]: [path: string, text: string]) =>
        path.endsWith(`.${name}`) &&
        [...text.matchAll(/\{([a-z]\w*)\}/g)].every(([, place]) => isGiven(place!))
      if (!english.some(fits)) yield `${file} leaves a place in ${name} open`
    }
  }
}

/** What a feature says of an event would be lost with the event's name. */
function* facts({ documents }: Whole): Problems {
  // The keys are built just as requests builds them to look up a fact: page, slash, event name.
  const names = new Set(eventsOf(documents).map(({ page, entry }) => `${page}/${entry.eventName}`))
  for (const name of known.keys()) {
    if (!names.has(name)) yield `no workflow has the event ${name}, of which the app knows something`
  }
}

/** A favourite opens what the same entry of the menu does. */
function* favourites({ documents: { menu, favorites } }: Whole): Problems {
  for (const { menuId, event } of favorites) {
    // An entry that isn't there and one with another event are told alike, since the comparison
    // fails for both.
    const entry = menu.find(item => item.menuId === menuId)
    if (entry?.event.eventname !== event) yield `the favourite ${menuId} is no entry of the menu for ${event}`
  }
}

/**
 * A new check takes effect once it is entered here. Those written above are generators, so calling
 * one does nothing until its problems are read.
 */
export const checks: Record<string, (whole: Whole) => Problems> = {
  members,
  events,
  pages,
  help,
  workflows,
  ways,
  features,
  requests,
  expressions,
  secrets,
  validations,
  texts,
  filledTexts,
  facts,
  favourites,
}
