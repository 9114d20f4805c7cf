/*
 * Reads the documents, the code and started contexts of the app once, at the top level, and holds
 * them against each other. The first tests expect that the checks find nothing in what is there,
 * and that the exceptions listed here are exactly those that occur. The later ones copy the
 * documents, spoil or trim one thing and look at what comes out: `checks` and `unansweredEvents`
 * have to notice it, and `findings` has to tell it to a bank in words, or to stay silent where the
 * change is a bank's free choice. All tests share one `whole`, so they may change only copies of
 * it.
 */
import { readFileSync } from 'node:fs'
import { describe, expect, it, vi } from 'vitest'
import { stepupAuthenticators } from '@/framework/StepupAuthentication/authenticators'
import type { EventEntry, MenuItem, PageTarget } from '@/processors/workflow'
import { validationTypes } from '@/utils/validation/validationTypes'
import { allIcons, ICON_FONT, readIcons, usedIcons } from '../../build/icons'
import { adapters } from '../../simulator/bank/adapters'
import { startedContext } from '../fixtures/context'
import { needs, readBegun } from './begun'
import { operationsWithoutCaller } from './callers'
import { checks, unansweredEvents, type Whole } from './checks'
import { readCode } from './code'
import { readDocuments, type Documents } from './documents'
import { COMMON, eventsOf, type ConfiguredEvent } from './events'
import { findings } from './findings'
import { NUMBERS, placesAlone } from './numbers'
import { subjectProblems } from './subjects'
import { allReached } from './ways'

// With the pages of developers.
vi.hoisted(() => vi.stubEnv('VITE_DEV_MODE', 'true'))

/**
 * Events without entries: operations raise them for pages that only some banks have, and those add them with their
 * events. Each stands after the place that raises it: the common workflow, a page in its sub-feature, or any page for
 * what view models and the frame raise.
 */
const OF_OTHER_BANKS = [
  'CorvaneCommon onGSTINRegistration',
  'any page onGSTINAccountFetchClick',
  'any page onLandingBackClick',
  'any page uploadProfilePic',
  'UPI/CreateVPAPayeeOTPPage onPPFTransferOTPBackClick',
  'UPI/CreateVPAPayeeOTPPage onPPFTransferOTPSubmitClick',
  'UPI/CreateVPAPayeeOTPPage onSSYTransferOTPBackClick',
  'UPI/CreateVPAPayeeOTPPage onSSYTransferOTPSubmitClick',
]

/**
 * Started before `readWhole` runs, which takes its root and services from here. `subjectProblems`
 * looks at this same context.
 */
const context = await startedContext()

/**
 * Gathers what every check gets: the documents, the parsed code, the root of the started app, one
 * context for each feature and the adapters of the simulator.
 */
async function readWhole(): Promise<Whole> {
  const documents = readDocuments()
  // Every plugin is initialised on the shared context before its root is handed on, so the checks
  // see the root as it is after `init`.
  for (const plugin of Object.values(stepupAuthenticators(context.root, context.services))) plugin.init()
  const alone = {} as Whole['alone']
  // Started with an empty list of features. It has to come first, because its `FeatureLoader`
  // gives the names for the loop below.
  alone.start = await startedContext([])
  // Each feature gets a context of its own, started with its name alone. A check can so tell what
  // one feature brings by itself, which a context with several of them would hide.
  for (const name of alone.start.services.FeatureLoader.names) alone[name] = await startedContext([name])
  return {
    documents,
    code: readCode(),
    root: context.root,
    alone,
    adapters,
  }
}

/**
 * Awaited outside of any test: if reading or starting fails, the whole file fails and not a single
 * test. The result is shared, and nothing restores it between tests.
 */
const whole = await readWhole()

describe('documents, pages and code fit together', () => {
  // Each member of `checks` becomes a test under its own name, so a new check runs here without
  // being added.
  it.each(Object.entries(checks))('%s', (_name, check) => {
    // The problems are spread into a list and compared with an empty one, rather than counted, so
    // that a failure prints their texts.
    expect([...check(whole)]).toEqual([])
  })

  it('subjects claim no name twice, and stand after those that they use', () => {
    expect([...subjectProblems(context)]).toEqual([])
  })

  it('an operation that nobody here calls says that it is for banks', () => {
    // Compares with an empty list, so every operation that has neither a caller nor a word about
    // banks shows up by name.
    expect([...operationsWithoutCaller(whole)]).toEqual([])
  })

  it('the icon font has no icon that nobody names: "npm run icons" takes it out', async () => {
    // `characterOf` turns the names in use into characters, as the font is compared by character.
    // What is left over is turned back into names, so that a failure says which icon to take out.
    const { characters, characterOf } = await readIcons(readFileSync(ICON_FONT))
    const named = usedIcons().map(characterOf)
    expect(characters.filter(character => !named.includes(character)).map(allIcons.nameOf)).toEqual([])
  })

  it('events have their entries, apart from those of other banks', () => {
    // Both lists are sorted, so only their content counts, and it counts in both directions: a new
    // event without an entry fails, and so does a line of `OF_OTHER_BANKS` whose event has got its
    // entry in the meantime.
    expect([...unansweredEvents(whole)].sort()).toEqual([...OF_OTHER_BANKS].sort())
  })
})

describe('the documentation of a bank’s settings has', () => {
  // Cuts the document at the heading of the validations. Without that heading `validations` is
  // undefined, `rowsOf` then finds no rows, and the comparison with the known types fails.
  const [settings, validations] = readFileSync('docs/bank-settings.md', 'utf8').split(/^## validations/m)
  /** The names in the first two columns of the tables. */
  const rowsOf = (section = '') =>
    Array.from(section.matchAll(/^\| (`.*?)\|(.*?)\|/gm), ([, ...cells]) =>
      cells.map(cell => Array.from(cell.matchAll(/`(\w+)`/g), ([, name]) => name!)),
    )

  it('every member of the configuration', () => {
    // An interface is gone at run time, so its members are read from the source text.
    const text = whole.code.texts.get('src/processors/workflow.ts')!
    // The match ends at the first closing brace at the start of a line. Braces of nested objects
    // are indented and don't end it. If the interface isn't found, `exec` gives null and taking it
    // apart throws, so the test can't pass with nothing compared.
    const [, members = ''] = /interface AppConfiguration \{(.*?)\n\}/s.exec(text)!
    // Exactly two spaces before the name: members of nested objects stand further in, and are left
    // out.
    const known = Array.from(members.matchAll(/^ {2}(\w+)\??:/gm), ([, name]) => name)
    // Only the first column counts here. The order may differ from that of the interface, but a
    // name that the tables have twice makes the lists unequal.
    expect(
      rowsOf(settings)
        .flatMap(([names]) => names)
        .sort(),
    ).toEqual(known.sort())
  })

  it('every type of validation, with its arguments', () => {
    // A long list leaves out those in the middle.
    const ends = (list: unknown[]) => [list[0], list.at(-1)]
    // A row may name several types, and each gets the arguments of that row. Of those only the
    // first and the last are compared: a row with `a` and `d` fits a type that takes a, b, c and
    // d. With one argument both ends are the same, and with none both are undefined.
    const told = rowsOf(validations).flatMap(([types, args]) => types!.map(type => [type, ends(args!)]))
    // The first member of each type's value is passed over, and of the rest only the texts count
    // as names of arguments.
    const known = Array.from(validationTypes, ([type, [, ...args]]) => [
      type,
      ends(args.filter(one => typeof one === 'string')),
    ])
    // As objects, the two sides are compared without regard to order. A type in two rows counts
    // with its last one.
    expect(Object.fromEntries(told)).toEqual(Object.fromEntries(known))
  })
})

/**
 * Finds the first entry of that name on that page, in the order of the workflows. It is the entry
 * itself and no copy, so writing to it changes the documents it came from. The type hides two
 * things: without a match the result is undefined, and `successPage` may also be a single target,
 * as some tests below make it.
 */
const eventOn = ({ workflows }: Documents, page: string, eventName: string) =>
  workflows
    .flatMap(({ pageNavigation }) => pageNavigation)
    .flatMap(pages => pages[page] ?? [])
    .find(entry => entry.eventName === eventName) as EventEntry & { successPage: PageTarget[] }

/**
 * The entry that most of the changes below are made to. It is looked up by name each time, so once
 * a test has renamed it, a second call with the old name no longer finds it.
 */
const signIn = (documents: Documents, eventName = 'onLoginClick') =>
  eventOn(documents, 'RetailUserLoginPage', eventName)

/** The frame raises them, and those who approve and an extension do. */
const OF_NO_PAGE = ['onHelpClick', 'onRuleSelected', 'registerWithCampaignServer']

/** Ways of other banks, whose workflows lead otherwise. */
const NOT_BEGUN = [
  'onPayeeBeneficiaryHomeOtherBankModifyPayeeClick',
  'onPayeeBeneficiaryEditBackClick',
  'onAddBeneficiaryPageCloseClick',
  'onBeneficiaryAuthErrorOkClick',
  'onPayeeEditBillerClick',
  'onPayeeEditBillerAutoPayClick',
  'onEditBillerPageBackClick',
  'onAddBillerPageCloseClick',
  'onBillerAuthErrorOkClick',
  'onRejectBillMessageOkClick',
  'onErrorRejectOkClick',
  'onCancelClick',
  'onRegisterChannelSuccessOkClick',
  ...[
    'LinkCreditCard',
    'LockUnlock',
    'PMJJBY',
    'PreMatureFDClosure',
    'UpdateATMLimit',
    'UpdateEcomLimit',
    'UpdatePOSLimit',
  ].flatMap(request => [`on${request}OTPSubmitClick`, `on${request}OTPBackClick`]),
]

// Three things are proved of `needs` one after the other: every page event with an entry is known
// somewhere, every event with a way is spelled as in the documents, and every way really begins,
// apart from those in `NOT_BEGUN`.
it('knows what each page needs, and of each event that belongs to one of several ways what begins that', () => {
  const { code, documents } = whole
  const events = eventsOf(documents)
  // From page → event → way to a list of pairs for each page. An event may stand there without a
  // way: it then counts as known, but takes no part in the two later comparisons.
  const pages = new Map(Object.entries(needs).map(([page, all]) => [page, Object.entries(all)]))
  // An entry is known when the page's files raise it, name it or ask about it first, when `needs`
  // lists it, or when it is one of the few in `OF_NO_PAGE`. The page must have a component, as its
  // code is looked up without a test for undefined.
  const isKnown = ({ page, entry: { eventName } }: ConfiguredEvent) => {
    const { raised, optional } = code.pages[page]!
    const inFiles = [raised.page, raised.named, optional].some(names => names.has(eventName))
    return inFiles || eventName in (needs[page] ?? {}) || OF_NO_PAGE.includes(eventName)
  }
  // Common events are sorted out before `isKnown` is called, because that looks up the component
  // of a page, and they belong to no single one.
  expect(events.filter(event => !event.isGlobal && !isKnown(event)).map(({ name }) => name)).toEqual([])

  // One key for each entry, such as "RetailUserLoginPage onLoginClick". Common events stand under
  // `COMMON` instead of their page.
  const ours = new Set(
    events.map(({ isGlobal, page, entry }) => `${isGlobal ? COMMON : page} ${entry.eventName}`),
  )
  // One row for each page and event, so that the same event on two pages is judged twice.
  const known = [...pages].flatMap(([page, all]) => all.map(([event, way]) => ({ page, event, way })))
  // An entry of the common workflow answers on every page, so an event is ours if either place has
  // it.
  const isOurs = (page: string, event: string) => [page, COMMON].some(place => ours.has(`${place} ${event}`))
  const misspelled = known.filter(({ page, event, way }) => way && !isOurs(page, event))
  expect(misspelled.map(({ page, event }) => `${page} ${event}`)).toEqual([])

  // What can be reached is worked out once, from the documents as they are. Only the way to sign
  // in differs between the two runs below.
  const reached = allReached(whole)
  // Follows the ways as a bank with this kind of sign-in has them.
  const withSignIn = (BUILDTYPE: string) => {
    // Only `appConfigParams` is replaced, in a shallow copy, so the shared documents keep their
    // own. The position counts: `BUILD_TYPE` stands in the first member and `BUILDTYPE` in the
    // second, where other tests write to it too.
    const app: Documents['app'] = {
      ...documents.app,
      appConfigParams: [{ BUILD_TYPE: 'OTP' }, { BUILDTYPE }],
    }
    // A place is a sub-feature and a page: "UPI/CreateVPAPayeeOTPPage" gives
    // "CreateVPAPayeeOTPPage".
    const reachedPages = Array.from(reached.places, place => place.split('/')[1]!)
    return readBegun({ documents: { ...documents, app }, events: reached.events, pages: reachedPages })
  }
  // One configuration has one kind of sign-in, and each kind can begin ways that the other
  // doesn't. A way therefore counts as begun if either of the two begins it.
  const banks = ['PWD', 'MPIN'].map(withSignIn)
  const notBegun = known.filter(
    ({ page, event, way }) => way && !banks.some(({ isRaised }) => isRaised(page, event)),
  )
  // Compared by event alone and as sets, since one event can be unbegun on several pages. It fails
  // in both directions: for a new way that nothing begins, and for a name in `NOT_BEGUN` that is
  // begun on every page by now.
  expect(new Set(notBegun.map(({ event }) => event))).toEqual(new Set(NOT_BEGUN))
})

// Proves each pair in `NUMBERS` by taking the number away from a request: if `placesAlone` then
// reports just this pair, some request does send the two together.
it('knows which number goes with a place in a list from requests that send both', () => {
  const events = eventsOf(whole.documents)
  const isSent = ([place, number]: (typeof NUMBERS)[number]) =>
    events.some(event => {
      // Parameters are left out by the value they send, not by their name, as each request may
      // call the number something else.
      const parameters = Object.entries(event.entry.parameters ?? {}).filter(([, sent]) => sent !== number)
      const shortened = { ...event.entry, parameters: Object.fromEntries(parameters) }
      // The event and its entry are copied with the shortened parameters, so the shared documents
      // stay whole for the tests that follow.
      const alone = placesAlone({ ...event, entry: shortened }, whole.code)
      return alone.some(pair => pair[0] === place && pair[1] === number)
    })
  // Rows that no request bears out. By itself this would also accept a request that sends the
  // place and never had the number, which the next expectation rules out.
  expect(NUMBERS.filter(row => !isSent(row))).toEqual([])
  // With nothing taken away, no request may send a place without its number.
  expect(events.flatMap(event => placesAlone(event, whole.code))).toEqual([])
})

// Each row has a part of the expected text and the change that has to bring it about. One change
// can stand in two rows, as that of `onLoginClicked` does: it leaves the old event without an
// entry, and makes an entry that nobody raises.
describe('a mistake is found', () => {
  it.each<[problem: string, make: (documents: Documents) => unknown]>([
    ['an unknown "validaton"', d => Object.assign(signIn(d), { validaton: 'true' })],
    ['an unknown "servise"', d => Object.assign(signIn(d), { actionType: 'servise' })],
    ['an unknown "enableback"', d => Object.assign(d.pages.RetailUserLoginPage!, { enableback: 'x' })],
    ['LoginPage onLoginClick', d => (signIn(d).eventName = 'onLoginClicked')],
    ['nobody raises onLoginClicked', d => (signIn(d).eventName = 'onLoginClicked')],
    ['CorvaneCommon onNothing', d => (d.menu[0]!.event.eventname = 'onNothing')],
    ['Dashboard/RetailUserLoginPage onLoginClick', d => (signIn(d).errorPage!.subFeature = 'Dashboard')],
    ['unknown page __currentPage__', d => (signIn(d).successPage[0]!.pageName = '__currentPage__')],
    ['unknown sub-feature Nowhere', d => (signIn(d).successPage[0]!.subFeature = 'Nowhere')],
    ['no way leads to SetEventTestPage', d => d.menu.splice(0)],
    ['lacks RetailUserDashboardPage', d => delete d.pages.RetailUserDashboardPage],
    ['no component at /navigation/x', d => (d.pages.RetailUserLoginPage!.templateUrl = '/navigation/x')],
    ['no control "leave"', d => (d.pages.LandingPageAppVersion!.enableBack = 'leave')],
    ['no help at navigation/help/ar/x.html', d => (d.pages.RetailUserLoginPage!.helpTemplate = 'x.html')],
    ['RetailUserLoginPage onHelpClick', d => (d.pages.RetailUserLoginPage!.showHelp = true)],
    ['finds no help in PayeeLandingListPage', d => delete d.pages.PayeeLandingListPage!.helpTemplate],
    ['leads to the unknown page MoveMoneyHelp', d => delete d.pages.MoveMoneyHelp],
    ['has no errorPage', d => delete signIn(d).errorPage],
    ['shows old balances', d => (signIn(d).errorPage!.pageName = 'RetailUserDashboardPage')],
    [
      'say that it changes something',
      d => Object.assign(signIn(d), { action: 'MailSubmitService', sensitiveFields: [] }),
    ],
    [
      'does not say what it confirms',
      d => Object.assign(signIn(d), { action: 'FundsTransferSubmitService', parameters: {} }),
    ],
    ['not every bank puts there', d => (signIn(d).parameters!.mbparam = 'register.mbParam')],
    ['calls "Authentication"', d => (signIn(d).action = 'Authentication')],
    ['the unknown fields.nobody', d => (signIn(d).parameters!.userId = 'fields.nobody')],
    [
      'names payee.payeeModel, which dashboard does not bring',
      d => (signIn(d).parameters!.userId = 'payee.payeeModel.name'),
    ],
    [
      'names moveMoney.beginNewTransfer, which common',
      d => (d.menu[0]!.Properties.extraAction = 'moveMoney.beginNewTransfer()'),
    ],
    ['has events in Payee', d => (d.pages.PayeeLandingListPage!.templateUrl = '/navigation/appVersion/x')],
    ['protects fields.pin', d => (signIn(d).sensitiveFields = ['fields.pin'])],
    ['leaves password open', d => delete signIn(d).encryptionEnabled],
    ['calls the unknown fields.pin', d => (d.menu[0]!.Properties.extraAction = 'fields.pin()')],
    [
      'calls the unknown fields.nobody',
      d => (d.menu[0]!.Properties.extraAction = 'showHelpPage(); fields.nobody()'),
    ],
    ['sets the unknown fields.nobody', d => (d.menu[0]!.Properties.extraAction = 'fields.nobody = 1')],
    [
      'sets the unknown notifications.userId',
      d => (d.menu[0]!.Properties.extraAction = "notifications.userId = 'me'"),
    ],
    [
      'names the unknown fields.nobody',
      d => (d.menu[0]!.Properties.extraAction = 'fields.userName = fields.nobody'),
    ],
    [
      'asks for what no document can',
      d => (d.menu[0]!.Properties.extraAction = 'unreadCount = unreadCount + 1'),
    ],
    ['which has no validations', d => signIn(d).validationParams!.push('fields.custid')],
    ['refuses fields.corvaneUserCorporateId without a word', d => (signIn(d).validationErrorMessage = [])],
    ['does not take place', d => (signIn(d).validation = true)],
    ['unknown validation Required', d => (d.validations['fields.custid'] = [{ validationType: 'Required' }])],
    ['no texts for the language hi', d => (d.app.defaultLocale.locale = 'hi')],
    ['ar lacks APP.NEW', d => Object.assign(d.literals.en!.APP, { NEW: 'New' })],
    ['es has no text for APP.INDEX_TITLE', d => (d.literals.es!.APP.INDEX_TITLE = ' ')],
    ['es has another form of APP.INDEX_TITLE', d => (d.literals.es!.APP.INDEX_TITLE = 'Hola {name}')],
    ['APP.INDEX_TITLE puts in the unknown text NOTHING', d => (d.literals.en!.APP.INDEX_TITLE = '{NOTHING}')],
    ['StepMarks.vue leaves a place in STEP open', d => (d.literals.en!.APP.REGISTER.STEP = 'Step {number}')],
    ['another form of APP.CONSTANTS.DAYS', d => (d.literals.ar!.APP.CONSTANTS.DAYS = 'الأحد')],
    ['the favourite PAYEE is no entry', d => (d.menu.find(one => one.menuId === 'PAYEE')!.menuId = 'PAYEES')],
    ['no text APP.NOTHING', d => (d.menu[0]!.menutext = 'APP.NOTHING')],
  ])('%s', (problem, make) => {
    // A deep copy for each row, so no change reaches the next one. `structuredClone` also keeps
    // the Map in `unlisted`, but throws on functions, so the documents have to stay plain data.
    const documents = structuredClone(whole.documents)
    make(documents)
    // Only the documents are new. Code, root, contexts and adapters are those of `whole`, and
    // mustn't be changed here.
    const broken = { ...whole, documents }
    // `unansweredEvents` is added by hand: it can't be one of `checks`, which have to find
    // nothing, while it always has the events of other banks to report.
    const problems = [...Object.values(checks), unansweredEvents].flatMap(check => [...check(broken)])
    // A single change often brings several problems, so it is enough that one of them has the
    // text. This doesn't show that nothing else was reported.
    expect(problems).toContainEqual(expect.stringContaining(problem))
  })

  it.each([
    ['payee', 'dashboard', 'const { fields, payee } = this.context.root'],
    ['moveMoney', 'common', 'useRoot().moveMoney.beginNewTransfer()'],
    [
      'appVersion',
      'payee',
      '<script></script>\n<template>\n<p>{{ appVersion.releaseDetails }}</p></template>',
    ],
    [
      'openPayeeBenfDeleteConfirmDialogBox',
      'common',
      '<template>\n<a @click="openPayeeBenfDeleteConfirmDialogBox" />',
    ],
    ['home.clearSearch', 'start', 'root.home.clearSearch()'],
  ])('code that names %s in %s', (name, feature, text) => {
    // The feature is made of a single invented file. Only `features` is replaced, and the copy is
    // shallow, which is enough as nothing is written into it. The rows cover script, text between
    // braces and an attribute, since a template can name things in each of these.
    const code = { ...whole.code, features: { [feature]: new Map([['Page.vue', text]]) } }
    // The list has to be exactly this one line, so a name that the check takes for another, or
    // reports twice, fails too.
    expect([...checks.features!({ ...whole, code })]).toEqual([
      `Page.vue names ${name}, which ${feature} does not bring`,
    ])
  })
})

// Here `findings` is asked instead of the checks. Some changes have to leave it silent, others
// have to bring a certain sentence.
describe('a bank is told', () => {
  // `as const` makes it a pair, which TypeScript needs to accept `...PAY` as the two arguments of
  // `eventOn`.
  const PAY = ['MoveMoneyTransfersPayNowPage', 'onTransfersPayNowClick'] as const
  // What a bank with these changes would read. `make` has to change the copy it is given, as its
  // return value is dropped: giving its parameter a new value would do nothing.
  function toldOf(make: (documents: Documents) => unknown): string[] {
    const documents = structuredClone(whole.documents)
    make(documents)
    return findings({ ...whole, documents })
  }
  // Takes whole workflows out, but leaves the entries and menu items that lead to them. Where
  // those would be reported, use `leaveOutFeature`.
  const leaveOut = (documents: Documents, ...subFeatures: string[]) => {
    // Names are looked up by position in the untouched documents, so it works only while the copy
    // has its workflows in their first order. Call it once for each copy, with all names together:
    // after a first call the positions have moved, and a second one would take out others.
    const isLeft = (_: unknown, at: number) =>
      !subFeatures.includes(whole.documents.workflows[at]!.subFeatureName)
    // `listed` and `workflows` belong together by position: the file at a place is that of the
    // workflow at the same place. Both get the same filter, or messages would name the wrong file.
    documents.listed = documents.listed.filter(isLeft)
    documents.workflows = documents.workflows.filter(isLeft)
  }

  // Takes entries out by name, in every workflow it is given. The page stays, if need be with an
  // empty list. The pattern mustn't have the flag "g", since `test` would then go on from its last
  // match and skip names.
  const leaveOutEvents = ({ workflows }: Pick<Documents, 'workflows'>, names: RegExp) => {
    for (const pages of workflows.flatMap(({ pageNavigation }) => pageNavigation)) {
      // The entries are listed before the loop starts, so replacing the lists of the same object
      // meanwhile does no harm.
      for (const [page, entries] of Object.entries(pages))
        pages[page] = entries.filter(({ eventName }) => !names.test(eventName))
    }
  }

  /** A bank without a feature has neither its workflows nor a way there. */
  const leaveOutFeature = (documents: Documents, ...subFeatures: string[]) => {
    // The workflows go first. What follows then has to look only at the entries that remain.
    leaveOut(documents, ...subFeatures)
    // `successPage` may be a list, a single target or absent, and `flat` makes one form of these.
    // A target without a sub-feature counts as an empty name, which matches none of those left
    // out.
    const leadsThere = ({ successPage = [] }: EventEntry) =>
      [successPage].flat().some(({ subFeature = '' }) => subFeatures.includes(subFeature))
    for (const pages of documents.workflows.flatMap(({ pageNavigation }) => pageNavigation)) {
      for (const [page, entries] of Object.entries(pages))
        pages[page] = entries.filter(entry => !leadsThere(entry))
    }
    // Collected only after the entries are gone: a menu item stays if some remaining entry still
    // has its event.
    const left = new Set(eventsOf(documents).map(({ entry }) => entry.eventName))
    documents.menu = documents.menu.filter(({ event }) => left.has(event.eventname))
  }

  // Deletes the page from the workflows, not only its entries. It remains in `pages`, which is
  // what the findings about pages without events here rely on.
  const leaveOutPages = ({ workflows }: Documents, ...names: string[]) => {
    for (const pages of workflows.flatMap(({ pageNavigation }) => pageNavigation))
      for (const name of names) delete pages[name]
  }

  it.each<[what: string, make: (documents: Documents) => unknown]>([
    ['no changes of payees', d => leaveOutEvents(d, /PayeeEditBenef|Beneficiary\w*(Modify|Edit)/)],
    [
      'a sign-in with nothing but an MPIN',
      d => {
        // The other kind of sign-in alone would not do: a bank of this kind also has no entries
        // for passwords, and these are taken out below.
        d.app.appConfigParams = [{ BUILD_TYPE: 'OTP' }, { BUILDTYPE: 'MPIN' }]
        const [pages] = d.workflows.find(one => one.subFeatureName === 'RetailUserLogin')!.pageNavigation
        // Matches the start of the name, with or without "Pwd": `onLoginClick` and
        // `onPwdLoginClick` both go. The filter is applied to the sign-in page alone, so entries
        // of these names elsewhere stay.
        const isLeft = ({ eventName }: EventEntry) => !/^on(Pwd)?LoginClick/.test(eventName)
        pages!.RetailUserLoginPage = pages!.RetailUserLoginPage!.filter(isLeft)
        leaveOutEvents(
          d,
          /^on(Login|Txn|SMSChange|SetLogin|SetLoginAndTxn)PwdClick$|^onYesClick$|AndPWDClick$/,
        )
      },
    ],
    ['no UPI', d => leaveOutFeature(d, 'UPI', 'VirtualAddresses', 'CollectMoney', 'SendMoney', 'UPIHistory')],
    ['the ways to prove who somebody is in a record', d => (d.plugins = { ...d.plugins })],
    ['UPI by which nobody is asked for money', d => leaveOutFeature(d, 'CollectMoney')],
    ['no payees', d => leaveOutFeature(d, 'Payee', 'Billers', 'ImpsPayees')],
    ['no IMPS', d => leaveOutFeature(d, 'ImpsPayees', 'QuickPay', 'AdhocIMPS')],
    [
      'no billers',
      d => {
        // A feature has more than its own workflows: entries whose target isn't in one of these
        // remain, and are taken out by name in the next step.
        leaveOutFeature(d, 'Billers', 'BillPayment', 'PendingBills', 'RegisteredBillers')
        leaveOutEvents(d, /^(onBillerListClick|onPayeeUtilityListClick)$|DeleteBiller/)
      },
    ],
    [
      'no companies',
      d => {
        leaveOutFeature(d, 'PendingApproval')
        leaveOutEvents(d, /^onRuleSelected$/)
      },
    ],
    [
      'companies that nobody approves bills or payments by UPI and QR code for',
      ({ workflows }) => {
        const atOnce =
          /^(UPI|VirtualAddresses|CollectMoney|SendMoney|(Pending|Network|Phone|Instant)Bills|BillInstructions|RegisteredBillers|Recharge|QRCards|MerchantPay)$/
        // The list is new, but its workflows are those of the copy. Taking entries out of them
        // therefore changes the documents, and all other workflows keep their `onRuleSelected`.
        const left = workflows.filter(({ subFeatureName }) => atOnce.test(subFeatureName))
        leaveOutEvents({ workflows: left }, /^onRuleSelected$/)
      },
    ],
    ['a proof for every payment', d => leaveOutEvents(d, /NoPwdConfirm|SuccessNoAuth/)],
    [
      'UPI that goes on by itself, and stops that are all alike',
      d =>
        leaveOutEvents(
          d,
          /^on(SendMoney|CollectMoney)(Continue|Auth)Click|(Immediate|Complete|Single)\w*(Stop|Auth)Click$/,
        ),
    ],
    ['a shorter menu', d => d.menu.splice(10)],
    [
      'a menu with names of its own',
      d => {
        // `onAppVersionClick` becomes `openAppVersion`. Names that don't match come back
        // unchanged, so `own` can be applied to all of them.
        const ofMenu = /^on(AppVersion|BlockCreditCard|ManageAlert|RegisterChannel|ScheduleTransfer)Click$/
        const own = (name: string) => name.replace(ofMenu, 'open$1')
        // Entry, menu and favourites refer to each other by this name, so all three are renamed
        // alike. Entries of pages keep theirs, even if one should match.
        for (const { entry, isGlobal } of eventsOf(d)) if (isGlobal) entry.eventName = own(entry.eventName)
        for (const { event } of d.menu) event.eventname = own(event.eventname)
        for (const favourite of d.favorites) favourite.event = own(favourite.event)
      },
    ],
    [
      'a sign-in with nothing but passwords',
      d => {
        leaveOutEvents(d, /MPINFlow|ForMPIN|ForTouchIDAndMPIN|^(onMPINLogin|onChangeMPIN|onMngAc)Click$/)
        leaveOutEvents(d, /^(onEBFlowOTPAuthClick|onActivateTouchIDClick|ebPwdPage|setEBPassword)$/)
      },
    ],
    ['no channels for SMS and USSD', d => leaveOutEvents(d, /^(gotoSMS|gotoUSSD|smsPwd|ussdPin)/)],
    ['no deposits and no loans', d => leaveOutEvents(d, /^on(Loan|Deposit)AccountDetailsClick$/)],
    [
      'debit cards that can only be blocked',
      d => leaveOutEvents(d, /^on(GenGreenPin|EnableDisable|ChangeDC)Click$/),
    ],
    [
      'credit cards that can be given back, but not linked',
      d => {
        // Only the workflow goes here. The entries and the menu item that have to do with linking
        // are taken out by name, and the other workflows for credit cards stay.
        leaveOut(d, 'CreditCardLink')
        leaveOutEvents(d, /^onLinkCreditCard/)
        d.menu = d.menu.filter(({ event }) => event.eventname !== 'onLinkCreditCardClick')
      },
    ],
    ['a single language', d => ((d.literals = { en: d.literals.en! }), (d.app.testLocale = []))],
    ['texts without most groups', d => (d.literals.es = { APP: { INDEX_TITLE: 'Hola' } } as never)],
    [
      'adapters and request fields of its own',
      d => Object.assign(signIn(d), { action: 'LogOn', parameters: {} }),
    ],
    [
      'no way to say that a card is lost',
      d => {
        leaveOutEvents(d, /^onEmergencyClick$/)
        d.menu = d.menu.filter(({ event }) => event.eventname !== 'onEmergencyClick')
      },
    ],
    ['a switch that says yes in another way', d => Object.assign(d.connection, { certPinning: true })],
    [
      'no mails, which nothing leads to',
      d => {
        leaveOut(d, 'Mails')
        d.menu = d.menu.filter(({ event }) => !/mail/i.test(event.eventname))
      },
    ],
    [
      'transfers that the bank makes at once',
      d =>
        Object.assign(eventOn(d, ...PAY), {
          successPage: { pageName: 'MoveMoneyTransfersSuccessPage' },
          changes: true,
        }),
    ],
    [
      'payees that their account numbers tell apart, and addresses for UPI that need no proof',
      d => {
        // The parameter keeps its name and sends another field. Which of its fields tells payees
        // apart is left to the bank.
        const remove = eventOn(d, 'PayeeBeneficiaryDetailsPage', 'onDeletePayeeConfirmationYesClick')
        remove.parameters!.beneficiaryId = 'payee.beneficiaryDetails.beneficaryAccountNo'
        delete eventOn(d, 'CreateVPAConfirmationPage', 'onCreateVPAContinueClick').validation
        // The next page asks for a one-time password.
        const pay = eventOn(d, 'SendMoneyToAdhocPage', 'onSendMoneyAdhocAuthConfirmClick')
        delete pay.validation
        delete pay.validationParams
      },
    ],
    [
      'a value of its own that a menu entry sets and a request sends',
      d => {
        // The app itself has no such field. It counts as known because a menu entry sets it: a
        // request that sends `fields.nobody`, which nothing sets, is reported further below.
        d.menu[0]!.Properties.extraAction = "fields.cameFrom = 'MENU'"
        signIn(d).parameters!.cameFrom = 'fields.cameFrom'
      },
    ],
  ])('nothing of %s', (_what, make) => {
    // Even one line fails: a bank that has merely chosen otherwise should have nothing to read.
    expect(toldOf(make)).toEqual([])
  })

  // The start of a message: the document's path, then the page in it. The event follows where one
  // is concerned.
  const LOGIN = 'public/navigation/dashboard/templates/RetailUserLoginWorkflow.json, RetailUserLoginPage'
  // `HOME` is the first item of the menu, so the rows that go with this text change `d.menu[0]`.
  // Another item in first place would break them.
  const MENU = 'public/navigation/menuUIAccessConfig.json, HOME'
  it.each<[told: string, make: (documents: Documents) => unknown]>([
    [
      `${MENU}: a tap opens nothing: CorvaneCommon has no event onDashbordClick. Is "onDashboardClick" meant?`,
      d => (d.menu[0]!.event.eventname = 'onDashbordClick'),
    ],
    [
      `${MENU}: its extraAction calls the unknown openAll.`,
      d => (d.menu[0]!.Properties.extraAction = 'openAll()'),
    ],
    [
      `${LOGIN}: nothing raises the event onLoginClik. Is "onLoginClick" meant?`,
      d => (signIn(d).eventName = 'onLoginClik'),
    ],
    [
      `${LOGIN} onLoginClick: this leads to the page Welcome, which navigation/PagesConfig.json lacks.`,
      d => (signIn(d).successPage[0]!.pageName = 'Welcome'),
    ],
    [
      'public/navigation/featuresConfig.json, navigation/own/SignIn.json: only the workflow counts that is listed before it',
      d => {
        // Both lists grow together, as they match by position. The workflow added is the same
        // object as the earlier one, so only its file tells the two apart.
        d.listed.push('navigation/own/SignIn.json')
        d.workflows.push(d.workflows.find(one => one.subFeatureName === 'RetailUserLogin')!)
      },
    ],
    [
      'PagesConfig.json, MailsComposePage: nothing in the menu opens, as this page has no templateUrl.',
      d => (d.pages.MailsComposePage = {} as never),
    ],
    [
      "RetailUserAccountsPage onViewChequeClick: this leads to the sub-feature Cheques, which no workflow has: navigation/featuresConfig.json doesn't list x.json.",
      d => {
        // `leaveOut` and not `leaveOutFeature`: the entry that leads to the cheques has to remain,
        // as it is what gets reported. `unlisted` then gives the file that the message names.
        leaveOut(d, 'Cheques')
        d.unlisted.set('Cheques', 'x.json')
      },
    ],
    [
      `${LOGIN} onLoginClick: the bank gets no value for fields.nobody: the app has nothing of this name.`,
      d => (signIn(d).parameters!.userId = 'fields.nobody'),
    ],
    [
      `${LOGIN} onLoginClick: "validaton" means nothing. Is "validation" meant?`,
      d => Object.assign(signIn(d), { validaton: '' }),
    ],
    [
      `${LOGIN} onMPINLoginClick: nobody can log in with an MPIN`,
      d => {
        d.app.appConfigParams[1].BUILDTYPE = 'MPIN'
        delete signIn(d, 'onMPINLoginClick').action
      },
    ],
    [
      'onTransfersPayNowClick: this leads past the confirmation to its result, MoveMoneyTransfersSuccessPage.',
      d => Object.assign(eventOn(d, ...PAY), { successPage: { pageName: 'MoveMoneyTransfersSuccessPage' } }),
    ],
    [
      'onTransfersPayNowClick: MoveMoneyBillPayAuthenticatePage confirms something else',
      d =>
        Object.assign(eventOn(d, ...PAY), { successPage: { pageName: 'MoveMoneyBillPayAuthenticatePage' } }),
    ],
    ['onTransfersPayNowClick: nothing is checked', d => delete eventOn(d, ...PAY).validation],
    [
      // In a dialog.
      "onSFTPreviewTransferSubmit: the proof that the customer types isn't sent",
      d => delete eventOn(d, 'FundTransferInitiate', 'onSFTPreviewTransferSubmit').validation,
    ],
    [
      // Raised while the customer types.
      'onValidateIFSC: the bank is asked for nothing',
      d => delete eventOn(d, 'IMPSIFSCLandingPage', 'onValidateIFSC').action,
    ],
    [
      'PayeeAddBeneficiaryAuthPage: the event onBeneficiaryAuthErrorOkClick is missing',
      d => {
        // The entries are collected with their pages, as the event is looked for wherever it
        // stands and not on one page only.
        const confirmed = eventsOf(d).filter(
          ({ entry }) => entry.eventName === 'onPayeeBeneficiaryAuthConfirmClick',
        )
        // Success now leads back to the page that has the entry, so the customer is still there
        // when the request is done.
        for (const { page, entry } of confirmed) entry.successPage = { pageName: page }
        leaveOutEvents(d, /^onBeneficiaryAuthErrorOkClick$/)
      },
    ],
    [
      // A dialog asks for it.
      "onUPIUserDeRegConfirmClick: the proof that the customer types isn't sent",
      d => delete eventOn(d, 'UPIUserDeRegistrationPage', 'onUPIUserDeRegConfirmClick').validation,
    ],
    [
      // One of the two would do.
      'MoveMoneyScheduleTransfersAuthPage: the event onNoPwdConfirmClick is missing',
      d => leaveOutEvents(d, /^on(Submit|NoPwdConfirm)Click$/),
    ],
    [
      'PayeeAddBeneficiaryAuthPage: the event onPayeeBeneficiaryModifyAuthConfirmClick is missing',
      d => leaveOutEvents(d, /ModifyAuthConfirm/),
    ],
    [
      // Its neighbour, which has nearly the same name, is no misspelling of it.
      'Form15GHSubmitPage: the event onFORM15GHFetchAuth2 is missing',
      d => leaveOutEvents(d, /onFORM15GHFetchAuth2/),
    ],
    [
      'CardSwitchesWorkflow.json, EnableDisableDCTxnPage: the event onSubmitClick is missing',
      d => leaveOutEvents(d, /^onSubmitClick$/),
    ],
    [
      'CreditCardPayment: the event onCreditAuthClick is missing',
      d => leaveOutEvents(d, /^onCreditAuthClick$/),
    ],
    [
      'SendMoneyConfirmationPage: this page can open here, and has no events here',
      d => leaveOutPages(d, 'SendMoneyConfirmationPage'),
    ],
    [
      'ChequesLandingPage: this page can open here, and has no events here',
      d => leaveOutPages(d, 'ChequesLandingPage'),
    ],
    [
      // Both ways to it lead past it.
      'navigation/own/Cheques.json, ChequeSingleAuthenticate: no customer comes to this page: nothing leads here.',
      d => {
        // The file is replaced at the position of its workflow, so the message has to name the new
        // path. This shows that the path comes from `listed`.
        d.listed[d.workflows.findIndex(one => one.subFeatureName === 'Cheques')] =
          'navigation/own/Cheques.json'
        // Both ways have to be turned away: while one of them still led to the page, customers
        // would come to it.
        for (const event of ['onStopAuthClick', 'onStopSeriesAuthClick'])
          eventOn(d, 'ChequeSingleStop', event).successPage = [{ pageName: 'ChequeSingleSuccessful' }]
      },
    ],
    [
      "CreditCardAuth onCreditConfirmClick: a company's request comes without its approvers",
      d => (eventOn(d, 'CreditCardAuth', 'onCreditConfirmClick').parameters = {}),
    ],
    [
      'CreditCardAuth onCreditConfirmClick: nothing is carried out',
      d => (eventOn(d, 'CreditCardAuth', 'onCreditConfirmClick').actionType = 'navigation'),
    ],
    [
      'CreditCardPayment onCreditAuthClick: the bank isn\'t asked: "navigation" only opens a page',
      d => (eventOn(d, 'CreditCardPayment', 'onCreditAuthClick').actionType = 'navigation'),
    ],
    [
      'CreditCardPayment onCreditAuthClick: CreditCardAuth never opens: with "serviceNoNavigation" the page stays',
      d => (eventOn(d, 'CreditCardPayment', 'onCreditAuthClick').actionType = 'serviceNoNavigation'),
    ],
    [
      'StepupAuthenticateOTPPage: this page opens by itself, and no workflow has it',
      d => leaveOutPages(d, 'StepupAuthenticateOTPPage'),
    ],
    [
      // Either would do, as the bank's reply decides.
      'RegisterPasswordSet: the event onSetLoginPwdClick is missing',
      d => leaveOutEvents(d, /^onSetLogin(AndTxn)?PwdClick$/),
    ],
    [`${LOGIN}: the event onHelpClick is missing`, d => (d.pages.RetailUserLoginPage!.showHelp = true)],
    [
      `${LOGIN}: nothing raises the event onForgotMPINClik. Is "onForgotMPINClick" meant?`,
      d => (signIn(d, 'onForgotMPINClick').eventName = 'onForgotMPINClik'),
    ],
    [
      `${LOGIN} onLoginClick: nobody reads what is wrong: validationErrorMessage has no text for required.`,
      d => (signIn(d).validationErrorMessage = []),
    ],
    [
      'public/locale/Literals_en.json, APP.UPI.MANAGE_VPA.UPI_HANDLER: this is missing, and only the bank',
      d => delete (d.literals.en!.APP.UPI.MANAGE_VPA as Partial<Record<string, string>>).UPI_HANDLER,
    ],
    [`${MENU}: nobody sees it: no page shows the group ROOOT`, d => (d.menu[0]!.parentMenuId = 'ROOOT')],
    [
      'public/navigation/validationsConfig.json, fields.corvaneUserPassword: minLength lacks minLengthValue.',
      d => (d.validations['fields.corvaneUserPassword'] = [{ validationType: 'minLength' }]),
    ],
    [
      'corvaneUserPassword: pinAndCVVMinLength compares with nothing: its minLengthValue must be in quotes, as "4".',
      d =>
        (d.validations['fields.corvaneUserPassword'] = [
          { validationType: 'pinAndCVVMinLength', minLengthValue: 4 },
        ]),
    ],
    [
      'onLogoutClickOK: the bank isn\'t asked: the name of a common event\'s adapter must have "Service" in it',
      d => (eventOn(d, 'CorvaneCommonPage', 'onLogoutClickOK').action = 'SignOff'),
    ],
    [
      'public/mobileAppConfig.json, appConfigParams[0].BUILD_TYPE, appConfigParams[1].BUILDTYPE: this is missing, and the app needs it.',
      d => Reflect.deleteProperty(d.app, 'appConfigParams'),
    ],
    [
      'public/js/utils/BrandCSSConfig.json, corporate: there is no style sheet for hi, the first language.',
      d => (d.app.defaultLocale.locale = 'hi'),
    ],
    [
      'public/mobileAppConfig.json, its members: "enableUrlEncrypt" means nothing. Is "enableURLEncrypt" meant?',
      d => Object.assign(d.app, { enableUrlEncrypt: 'true' }),
    ],
    ['public/locale/Literals_ar.json, INDEX_TITLE, ', d => (d.literals.en!.APP.INDEX_TITLE = 'Kaverin Bank')],
    [
      'public/bridgebuild/bridgeProps.json, CONTEXT_URL: "bank.example/mw" is no address that begins with https://.',
      d => (d.connection.CONTEXT_URL = 'bank.example/mw'),
    ],
  ])('%s', (told, make) => {
    // Other findings may come along, as one change can have several consequences. The tests below
    // compare whole lists instead.
    expect(toldOf(make)).toContainEqual(expect.stringContaining(told))
  })

  // Several faults at once, to see that none hides another and in which order they come.
  it('what would send money or secrets where no customer wants them', () => {
    const told = toldOf(d => {
      d.connection.certPinning = 'on'
      d.app.appConfigParams[1].BUILDTYPE = 'Pwd'
      delete eventOn(d, ...PAY).parameters!.beneficiaryId
      delete eventOn(d, 'MoveMoneyTransfersAuthenticatePage', 'onTransfersAuthConfirmClick').validation
      Object.assign(signIn(d), {
        parameters: { word: 'fields.corvaneUserPassword' },
        encryptionEnabled: false,
      })
    })
    // The list is compared as a whole: five lines, each at its place, and no sixth. Their order is
    // that of `findings`, which needn't be the order of the changes.
    expect(told).toEqual([
      expect.stringContaining('certPinning: the app doesn\'t start: "on" is neither'),
      expect.stringContaining('BUILDTYPE: "Pwd" is no way to log in'),
      expect.stringMatching(
        /PayNowPage onTransfersPayNowClick: .* has to send moveMoney.transfers.paidPayeeId/,
      ),
      expect.stringMatching(/onTransfersAuthConfirmClick: the proof .* isn't sent/),
      expect.stringContaining(`${LOGIN} onLoginClick: the secret "word" is sent as it stands`),
    ])
  })

  // Slips that leave the documents readable, but make a part of them count for nothing: wrong
  // capitals, a letter too few, a member that is absent.
  it('what customers miss because of a slip', () => {
    const told = toldOf(d => {
      const pay = eventOn(d, ...PAY)
      Object.assign(pay, {
        validation: 'True',
        sensitiveFields: ['moveMoney.common.remark'],
        errorPage: { pagename: 'MoveMoneyTransfersPayNowPage' },
      })
      const pages = d.workflows.flatMap(({ pageNavigation }) => pageNavigation)
      // The second entry is copied after the first was changed, and differs from it only in
      // `action`. It is put at the end, so the changed one is still the first and the one that
      // counts.
      pages
        .find(one => one.MoveMoneyTransfersPayNowPage)!
        .MoveMoneyTransfersPayNowPage!.push({ ...pay, action: 'Pay' })
      eventOn(d, 'MoveMoneyLandingPage', 'onToAccountClick').actionType = 'serviceNoNavigaton' as never
      const home = eventOn(d, 'CorvaneCommonPage', 'onDashboardClick')
      home.action = 'Dashboard'
      // The cast goes against `eventOn`, which types `successPage` as a list: this entry is
      // treated as having a single target.
      delete (home.successPage as Partial<PageTarget>).subFeature
      Object.assign(eventOn(d, 'CorvaneCommonPage', 'onPayeeClick'), { actionType: 'Service' })
      Object.assign(d.app, { currency: 'Rs', defaultCountryCode: 'INDIA', displayDateFormat: 'UserFormat' })
      d.app.addresses.terms = 'www.bank.example/terms'
      Object.assign(d.literals.es!.APP, { COMMON: 'Común' })
      delete (d.menu[0] as Partial<MenuItem>).menuAccessString
    })
    // Fourteen lines in a fixed order, each compared with the text at its own place. A new kind of
    // finding that these changes also bring about has to be added here, at its place.
    expect(told).toEqual(
      [
        'HOME: nobody sees it: its menuAccessString is missing',
        'onDashboardClick: the bank isn\'t asked: the name of a common event\'s adapter must have "Service" in it',
        'onDashboardClick: nothing works on RetailUserDashboardPage, which opens without its events',
        'onPayeeClick: a tap does nothing: its actionType must be one of show, ',
        'the actionType "serviceNoNavigaton" is taken for "service". Is "serviceNoNavigation" meant?',
        'moveMoney.common.remarks is sent as it stands: "sensitiveFields" has moveMoney.common.remark instead',
        'onTransfersPayNowClick: it is there twice, and only the first one counts',
        'nothing is checked: "validation" must be the text "true"',
        'APP.COMMON: another language stands in for it: this must be a group of texts',
        '"UserFormat" means nothing. Is "USERFORMAT" meant?',
        'currency: js/utils/CurrencyConfig.json doesn\'t say how amounts in "Rs" are written',
        'defaultCountryCode: js/utils/PhoneFormatConfig.json has no telephone numbers of the country "INDIA"',
        'terms: "www.bank.example/terms" opens nothing',
        '"pagename" means nothing. Is "pageName" meant?',
      ].map(line => expect.stringContaining(line)),
    )
  })

  it('what has stayed from the bank of the product, where the name is another', () => {
    const told = toldOf(d => {
      // Replaces the name in every text of the documents by way of JSON, in both scripts and
      // whatever the capitals. What is reported afterwards is therefore not the name but other
      // values that still belong to that bank.
      const others = JSON.parse(JSON.stringify(d).replace(/Dravelin|درافلين/gi, 'Kaverin')) as Documents
      // Written into `d` member by member, because `toldOf` goes on with the object it has passed
      // in.
      Object.assign(d, others)
      // The name in braces has a letter that `\w` doesn't match. The place still has to be
      // noticed.
      d.literals.es!.APP.INDEX_TITLE = 'Banco {señor}'
    })
    // Five settings with the same fault make one line: three are named, the others are counted as
    // "2 more".
    expect(told).toEqual([
      expect.stringMatching(/mobileAppConfig.json, bankid, ifsc, shortName and 2 more: this is still that/),
      expect.stringContaining('APP.INDEX_TITLE: the app has nothing to put in for {señor}'),
    ])
  })

  it('the worst first, and one fault once, wherever it stands', () => {
    const told = toldOf(d => {
      d.literals.en!.APP.CONSTANTS.DAYS = 'Sunday'
      // Five items get the same fault. The expected line names three of them and counts the other
      // two.
      for (const item of d.menu.slice(0, 5)) item.event.eventname = 'onNothing'
      delete signIn(d).encryptionEnabled
    })
    // The open password comes first, although it is the last change made, and the names of the
    // days come last, although they are the first.
    expect(told).toEqual([
      expect.stringContaining('the secret "password" is sent as it stands'),
      expect.stringMatching(/menuUIAccessConfig.json, \w+, \w+, \w+ and 2 more: a tap opens nothing/),
      expect.stringContaining('APP.CONSTANTS.DAYS: this must be 7 names'),
    ])
  })
})
