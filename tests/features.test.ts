/*
 * Checks how the app loads in pieces and how it copes with documents that a bank has edited.
 * Routes stand in for the network: they hold files back, cut them off or answer with a changed
 * copy of a real document. They have to be set between taking the phone and opening the app or
 * signing in, because much is fetched right at the start. The tests then drive the app as a
 * customer would, and look into its services where the screen can't tell.
 */
import { describe, expect, it } from 'vitest'
import configuration from '../public/mobileAppConfig.json'
import common from '../public/navigation/common/templates/CorvaneCommonWorkflow.json'
import menu from '../public/navigation/menuUIAccessConfig.json'
import pages from '../public/navigation/PagesConfig.json'
import payees from '../public/navigation/payee/templates/PayeeWorkflow.json'
import English from '@/locale/English.json'
import type { SimulatedClient } from '../simulator/mobilefirst/client/SimulatedClient'
import { useApp } from './app'
import { firstScriptBytes, SCRIPT_LIMIT } from './firstScript'
import { inApp } from './inside'
import { cutOff, holdBack, page, watchLog } from './phone'
import { button, chooseInMenu, field, fillIn, sees, seesHeading, takeMessage, tap, tapRow } from './words'

const app = useApp()

const RETAIL = { 'User ID': 'retail', Password: 'Retail@123' }
const NO_CONNECTION = 'Check your internet connection'

// Measures the built app in `dist`. The lower bound makes the test fail if the measuring finds
// next to nothing, which the upper bound alone would let pass.
it('has a small first script', () => {
  expect(firstScriptBytes('dist')).toBeGreaterThan(SCRIPT_LIMIT / 2)
  expect(firstScriptBytes('dist')).toBeLessThanOrEqual(SCRIPT_LIMIT)
})

it.each([
  ['some are missing', 'en', { ...English.APP, FRAME: {} }, ['English', 'en']],
  ['a bank adds a group of its own', 'en', { ...English.APP, LOCKERS: { TITLE: 'Lockers' } }, ['en']],
  ['some are missing in another language', 'es', { ...English.APP, FRAME: {} }, ['English', 'en', 'es']],
  ['another language has all', 'es', English.APP, ['es']],
])('fetches other texts only where some are missing: %s', async (_case, language, APP, fetched) => {
  await app.takePhone(language)
  const asked: string[] = []
  // Listens before the sign-in, so that the requests of the start are in the list too.
  page.on('request', request => asked.push(request.url()))
  await page.route(`**/Literals_${language}.json`, route => route.fulfill({ json: { ...English, APP } }))
  await app.signIn()
  await button('Menu').waitFor()
  // A URL with Literals_es gives "es" and one with /English- gives "English". The group that
  // didn't match is undefined and is filtered out. Capitals sort first, hence "English" before
  // "en" in the expected lists.
  const texts = asked.flatMap(url => /Literals_(\w+)|\/(English)-/.exec(url)?.slice(1) ?? [])
  expect(texts.filter(Boolean).sort()).toEqual(fetched)
})

it('shows the sign-in page before all else is here, and lets a customer in a hurry wait for it', async () => {
  await app.takePhone()
  // Holds back nearly everything but the first script, the icons and the template of the sign-in
  // page, so whatever shows before the release manages with those.
  const release = await holdBack(
    /assets\/(?!index-|icons-)|templates\/(?!RetailUserLogin)|navigation\/(validations|menu|external)|js\/utils/,
  )
  // The browser doesn't count the page as loaded while a style sheet is held back.
  await page.goto(app.url, { waitUntil: 'commit' })
  await tap('I agree')
  await sees('Contact Us')
  await fillIn({ 'User ID': 'retail' })
  // The password is still missing. The tap is kept while the loader shows, and the form is checked
  // after the release, hence the message about the marked fields.
  await tap('Log in')
  await page.locator('.loader').waitFor()
  release()
  expect(await takeMessage()).toContain('marked fields')

  await fillIn(RETAIL)
  await tap('Log in')
  await sees('48,250.75')
})

it('keeps the form when the rest of the app is out of reach, and goes on when it is back', async () => {
  await app.takePhone()
  const reconnect = await cutOff(/assets\/(?!index-|icons-)/)
  await app.open()
  await tap('I agree')
  await fillIn(RETAIL)
  // Both controls need code that is out of reach. Each tap has to end in a message, and neither
  // may cost the customer the password typed before.
  for (const control of ['Menu', 'Log in']) {
    await tap(control)
    expect(await takeMessage()).toContain(NO_CONNECTION)
  }
  expect(await field('Password').inputValue()).toBe(RETAIL.Password)

  reconnect()
  await tap('Log in')
  await sees('48,250.75')
  await chooseInMenu('Payees')
  await sees('Amma')
})

it('fetches every feature ahead, so that none is missing when the connection gets worse', async () => {
  await app.takeUnhurriedPhone()
  await app.signIn()
  const areHere = () => inApp(({ services }) => services.FeatureLoader.isComplete())
  // Cutting the connection earlier would break features that are still being fetched, so the test
  // waits until the loader reports that it is done.
  await expect.poll(areHere).toBe(true)
  await cutOff(/feature-|templates\//)
  await chooseInMenu('Payees')
  await sees('Amma')
})

it.each([
  ['its own code', 'payee.feature-*'],
  ['a feature that it uses', 'moveMoney.feature-*'],
  ['code that its page shares with others', 'ListRow-*'],
  ['its workflow', 'PayeeWorkflow.json'],
])('offers to try a feature again when %s could not be fetched', async (_what, file) => {
  await app.takePhone()
  const reconnect = await cutOff(`**/${file}`)
  await app.signIn()
  await chooseInMenu('Payees')
  await sees(NO_CONNECTION)
  // Tried once in vain, while the file is still out of reach: a second failure has to offer the
  // button again, and a failed fetch must not be remembered as final.
  await tap('Try again')
  await sees(NO_CONNECTION)

  reconnect()
  await tap('Try again')
  await sees('Amma')
  // One of the cases cuts off the code for moving money, so that feature has to work as well after
  // the recovery.
  await chooseInMenu('Send money')
  await tap('To a saved payee or my account')
  await field('Amount').waitFor()
})

it('tells of a broken workflow where it is needed, and does everything else', async () => {
  await app.takePhone()
  const log = watchLog()
  // The document breaks off after its first key, so it can't be parsed. The rest of the app must
  // not suffer: the way home still leads to the balance.
  await page.route('**/PayeeWorkflow.json', route => route.fulfill({ body: '{ "subFeatureName": ' }))
  await app.signIn()
  await chooseInMenu('Payees')
  await sees("A part of the app can't be read")
  await expect.poll(() => log.join()).toContain('PayeeWorkflow.json is no JSON document')
  await page.locator('#wayHome').click()
  await sees('48,250.75')
})

it("finds pages and workflows that a bank's documents keep in other folders", async () => {
  const moved = 'navigation/services/templates/PayeeWorkflow.json'
  await app.takePhone()
  // Fetches the real document and changes one path in it, so that everything else stays as the
  // bank serves it.
  await page.route('**/featuresConfig.json', async route => {
    const text = await (await route.fetch()).text()
    await route.fulfill({ body: text.replace('navigation/payee/templates/PayeeWorkflow.json', moved) })
  })
  await page.route(`**/${moved}`, route => route.fulfill({ json: payees }))
  // Gives the pages another folder but leaves their names alone, so whatever opens them has to go
  // by the name.
  const elsewhere = Object.entries(pages).map(([name, one]) => [
    name,
    { ...one, templateUrl: `/pages/${name}.html` },
  ])
  await page.route('**/PagesConfig.json', route => route.fulfill({ json: Object.fromEntries(elsewhere) }))

  await app.signIn()
  await chooseInMenu('Payees')
  await tapRow('Amma')
  await sees('Kaverin Bank, Thrissur')
  await page.locator('#backButton').click()
  await tap('Add a payee')
  await tap('At another bank')
  await field('IFSC').waitFor()
})

it("follows a bank's edit of a document that names a view model which is not here yet", async () => {
  const edited = structuredClone(common)
  const entry = edited.pageNavigation[0]!.CorvaneCommonPage.find(one => one.eventName === 'onLocatorClick')!
  // The two parameters now name members of view models. The code of `moveMoney` is held back
  // below, so `isNew` can't be worked out until it has come.
  Object.assign(entry.parameters!, { isNew: 'moveMoney.NewTransfer', place: 'home.searchedPlace' })
  await app.takePhone()
  await page.route('**/CorvaneCommonWorkflow.json', route => route.fulfill({ json: edited }))
  const release = await holdBack('**/moveMoney.feature-*')
  await app.open()
  // Set up before the event but awaited after the release, so that the request can't slip by
  // unnoticed.
  const request = page.waitForRequest('**/middleware*')
  await expect.poll(() => inApp(({ services }) => services.FeatureLoader.isLoaded('common'))).toBe(true)
  // As a form does that sets a value for one request alone.
  await inApp(({ root, services }) => {
    // The place is set, the event raised and the place cleared again without a pause. The request
    // goes out much later, yet has to carry Palakkad, so the value must be taken when the event is
    // raised.
    root.home.searchedPlace = 'Palakkad'
    void services.ActionProcessor.setGlobalEvent('onLocatorClick')
    root.home.searchedPlace = ''
  })
  await page.locator('.loader').waitFor()
  release()
  // The parameters are JSON within a JSON string, so their quotes come with a backslash before
  // them. `String.raw` keeps that backslash in the expected text.
  const sent = decodeURIComponent((await request).postData()!)
  expect(sent).toContain(String.raw`isNew\":false`)
  expect(sent).toContain(String.raw`place\":\"Palakkad`)
})

it("opens a bank's own entry of the services, whose event only their page has", async () => {
  const { menuItems } = menu
  // Copies an existing entry and changes its id, text and event, so that it appears beside the
  // other deposits with all the members an entry needs.
  const taxSaver = {
    ...menuItems.find(({ menuId }) => menuId === 'BREAK_DEPOSIT')!,
    menuId: 'TAX_SAVER',
    menutext: 'APP.SERVICES.SERV_LANDPG.TAX_SAVER',
    event: { eventname: 'onNewDepositClick' },
  }
  await app.takePhone()
  await page.route('**/menuUIAccessConfig.json', route =>
    route.fulfill({ json: { menuItems: [...menuItems, taxSaver] } }),
  )
  await app.signIn()
  await tap('Services')
  await tapRow('Deposits')
  await tap('Tax saver')
  await seesHeading('Open a fixed deposit')
})

it('has the customer wait for what the extra action of a menu entry names, and then carries it out', async () => {
  const menuItems = structuredClone(menu.menuItems)
  const { Properties } = menuItems.find(({ menuId }) => menuId === 'SCHEDULE')!
  // The action sets members of `services`, whose code is held back below. The menu has to wait for
  // it, and the value read at the end shows that the action ran.
  Object.assign(Properties, { extraAction: "services.rqstId = 'FDA'; services.accountType = 'OPR'" })
  await app.takePhone()
  await page.route('**/menuUIAccessConfig.json', route => route.fulfill({ json: { menuItems } }))
  await app.signIn()
  const release = await holdBack('**/qrCards.feature-*')
  await chooseInMenu('Send money on a date')
  await page.locator('.loader').waitFor()
  release()
  await seesHeading('Whom to pay')
  expect(await inApp(({ root }) => root.services.rqstId)).toBe('FDA')
})

describe('a bank that keeps no photos', () => {
  // Works on a clone, because the imported document is shared by the tests of this file.
  const without = (eventName: string) => {
    const edited = structuredClone(common)
    const [{ CorvaneCommonPage: events }] = edited.pageNavigation as [(typeof edited.pageNavigation)[number]]
    events.splice(
      events.findIndex(one => one.eventName === eventName),
      1,
    )
    return edited
  }

  it.each([
    ['has no adapter for them', common],
    ['has no event for them either', without('loadProfilePic')],
  ])('lets everybody in, and on, when it %s', async (_title, workflow) => {
    // A reply whose first record has a photo format is turned into an error, as from a bank that
    // doesn't know the service. Other replies pass unchanged.
    app.editReplies(records => {
      if (records[0]?.PHOTO_FORMAT) records.splice(0, 1, { errorMessage: 'No such service' })
    })
    await app.takePhone()
    await page.route('**/CorvaneCommonWorkflow.json', route => route.fulfill({ json: workflow }))
    await app.signIn()
    // Asks for the photo once more after the sign-in. If the app let the failure through, this
    // call would reject and end the test.
    await inApp(({ root }) => root.myProfile.updateProfilePic())
    await chooseInMenu('Payees')
    await sees('Amma')
  })
})

it('opens with a configuration that tells only what the app has to know', async () => {
  // Takes three members out by name and keeps the rest as the configuration to serve. The
  // underscored names exist only to leave them out.
  const {
    addresses: _links,
    ownBank: _codes,
    aadhaarAuthentication: _ids,
    ...needed
  } = configuration as Record<string, unknown>
  await app.takePhone()
  await page.route('**/mobileAppConfig.json', route => route.fulfill({ json: needed }))
  await app.signIn()
  await chooseInMenu('Contact us')
  await sees('User manual')
})

it('counts a push message that comes before the dashboard', async () => {
  await app.takePhone()
  const release = await holdBack('**/dashboard.feature-*')
  await app.open('/mobilefirst/')
  await button('I agree').waitFor()
  // Waits until the app has registered its receiver and returns a handle to it. The brackets reach
  // a member that the type doesn't offer to outsiders.
  const receiver = await page.waitForFunction(() =>
    (window.mobileFirst as SimulatedClient)['receivers'].get('MyActionReceiverId'),
  )
  await receiver.evaluate(receive =>
    receive!({ action: 'pushJSONWriter', data: { type: 0, message: 'Early' } }),
  )
  release()
  // The message was delivered while the dashboard's code was held back, so it must have been kept
  // somewhere until it could be counted.
  await expect.poll(() => inApp(({ root }) => root.unreadCount)).toBe(1)
})
