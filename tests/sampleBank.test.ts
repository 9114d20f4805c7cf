/*
 * Builds the app for a second bank, with that bank's own configuration, pages and scripts, into a
 * temporary folder, and runs the result against the simulator. The build comes first and all tests
 * but the first use its output in the browser. They cover the bank's look and workflows, payments
 * that need approval, scripts that change the app's parts, a start with an MPIN and campaigns from
 * another server. The simulator's table of adapters is extended once for the whole file, so that
 * the page for member shares gets answers.
 */
import { execFile } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { afterAll, beforeAll, describe, expect, it, onTestFinished } from 'vitest'
import { adapters } from '../simulator/bank/adapters'
import { TRANSACTION_PASSWORD } from '../simulator/bank/proofs'
import { useApp } from './app'
import { buildWithExtensions } from './buildWithExtensions'
import { inApp, inViewModel, loseSession } from './inside'
import { page } from './phone'
import servers from './sampleBank/public/navigation/externalServersConfig.json'
import { shares } from './sampleBank/simulator/extensions/shares'
import {
  authorise,
  button,
  chooseInMenu,
  field,
  fillIn,
  main,
  readResult,
  readRows,
  sees,
  signOut,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

/**
 * The folder has to exist when the tests are declared, since the app is given its path right away;
 * the build fills it later.
 */
const copy = mkdtempSync(join(tmpdir(), 'sample-bank-'))
beforeAll(() => buildWithExtensions('tests/sampleBank', copy))
afterAll(() => rmSync(copy, { recursive: true }))
const app = useApp('PWD', join(copy, 'dist'))

const CAMPAIGN_SERVER = 'https://campaigns.morvanibank.example/register?*'

// Changes the imported table itself and not a copy, so the simulator sees the additions.
Object.assign(adapters, shares.adapters)

/** A phone on which nobody has chosen a language: the bank's first one counts, with its style sheet. */
async function takeNewPhone(): Promise<void> {
  await app.takePhone()
  // Runs before the app's own scripts at each load of the page, so a language chosen in one load
  // is forgotten in the next. It has to be set before the app is opened.
  await page.addInitScript(() => localStorage.removeItem('MBLocale'))
  await page.route(CAMPAIGN_SERVER, route => route.abort())
}

it('the check of the configuration has nothing to tell it', async () => {
  // The check starts a second Vitest, which must not take over the variables by which this run
  // marks its own processes.
  const env = Object.fromEntries(Object.entries(process.env).filter(([name]) => !name.startsWith('VITEST')))
  const check = ['node_modules/vitest/vitest.mjs', 'run', '--project', 'alone', 'tests/configuration']
  // A check that ends with an error code rejects here, before its output is looked at.
  const { stdout } = await promisify(execFile)(process.execPath, check, { cwd: copy, env })
  expect(stdout).toContain('2 passed')
})

it('another bank has workflows, pages, words and a look of its own', async () => {
  await takeNewPhone()
  await app.signIn()
  await sees('Your last visit')
  expect(await page.title()).toBe('Morvani Cooperative Bank')
  expect(await page.evaluate(() => getComputedStyle(document.body).getPropertyValue('--primary'))).toBe(
    '#3b3486',
  )
  // What its workflows lack isn't offered.
  expect(await main().locator('.features').getByRole('button').allInnerTexts()).toEqual([
    expect.stringContaining('Pay someone'),
    expect.stringContaining('My contacts'),
    expect.stringContaining('Requests'),
  ])

  // The same again is another payment.
  for (const times of [1, 2]) {
    await chooseInMenu('Pay someone')
    await tapRow('to a contact')
    await fillIn({ 'Kind of payment': 'NEFT', 'Pay from': 'Household - 501004471926' })
    await fillIn({ 'Pay to': 'Amma - 30771204558', Sum: '125', 'Message, if any': 'Eggs' })
    await tap('Review')
    expect(await readRows()).toMatchObject({
      'Pay to': 'Amma - 30771204558',
      Sum: '₹ 125.00',
      Message: 'Eggs',
    })
    await authorise({ 'Payment passphrase': TRANSACTION_PASSWORD })
    expect(await readResult()).toContain('The money is sent')
    // One booking after the first round and two after the second. If the repeat were taken for the
    // first payment sent again, there would still be one.
    expect(app.books('Household').booked).toEqual(Array(times).fill(expect.stringMatching(/^-125.00 .*Eggs/)))
    await tap('Done')
  }

  await chooseInMenu('My member shares')
  expect(await readRows()).toMatchObject({ 'Shares that I hold': '5', 'Last dividend': '₹ 42.50' })
  await tap('Buy another share')
  expect(await readRows()).toMatchObject({ 'Price of a share': '₹ 100.00' })
  await authorise({ 'Payment passphrase': TRANSACTION_PASSWORD })
  expect(await readResult()).toContain('You now hold 6 shares.')
  await tap('Done')
  // Five shares and the one just bought; the page must not show the number it had before the
  // purchase.
  expect(await readRows()).toMatchObject({ 'Shares that I hold': '6' })

  await chooseInMenu('Language')
  await page.getByText('हिन्दी').click()
  await tap('Use this language')
  await sees('रोज़मर्रा के खाते')
  // A language without the texts of a page of the bank's own has those of its first one.
  await chooseInMenu('My member shares')
  // The label is still the English one although the rest of the app is in Hindi.
  expect(await readRows()).toMatchObject({ 'Shares that I hold': '6' })
  await signOut()
  await button('Sign in').waitFor()
})

it('a company’s payment waits for the approvers of the chosen rule', async () => {
  await takeNewPhone()
  await app.signIn('company')
  await chooseInMenu('Pay someone')
  await tapRow('to a contact')
  await fillIn({ 'Kind of payment': 'IMPS', 'Pay from': 'Wages - 502007754002' })
  await fillIn({ 'Pay to': 'Cattle Feed - 11860045273', Sum: '75000' })
  await tap('Review')
  await fillIn({ 'Approval rule': 'One director' })
  await authorise({ Director: 'vikram.joshi', 'Payment passphrase': TRANSACTION_PASSWORD })
  expect(await readResult()).toContain('Waits for approval by vikram.joshi.')
  // The result only told of a payment that waits. The booking is looked for after the approval,
  // and there must be just one.
  app.approveAll()
  expect(app.books('Wages', 'company').booked).toEqual([expect.stringMatching(/^-75000.00 /)])
})

it('its scripts change a validator, an element and a view model, also after the app has started anew', async () => {
  await takeNewPhone()
  // Collects from before the first load, so no line of the scripts is missed.
  const log: string[] = []
  page.on('console', line => log.push(line.text()))

  // Serves twice, after the first sign-in and after a lost session. It ends at the OTP field and
  // sends no code, so the contact isn't added and the second run can use the same input.
  async function findsExtensions(): Promise<void> {
    await page.getByText('₹ 48,').first().waitFor()
    await chooseInMenu('My contacts')
    await tap('New contact')
    await tap('At another bank')
    // The field isn't empty at first but holds the beginning of a code, which comes from the
    // changed element.
    expect(await field('IFSC').inputValue()).toBe('KVRN0')

    await field('IFSC').fill('KVRN0001207')
    await field('Account holder').fill('Ravi Kumar')
    // Two letters that the changed validator refuses as if the field were empty.
    await field('Short name').fill('NA')
    await field('Account number Field').fill('40221873')
    await field('Account number again').fill('40221873')
    await field('Transfer type').selectOption({ label: 'NEFT' })
    await submit()
    expect(await takeMessage()).toContain('Something is missing')
    // Playwright refuses to read from more than one match, so this also shows that no other field
    // is marked.
    expect(await page.locator('[aria-invalid=true]').inputValue()).toBe('NA')
    await field('Short name').fill('Ravi')
    await submit()
    await field('OTP').waitFor()
  }

  await app.signIn()
  await findsExtensions()
  // What ships as an extension stays beside them.
  await field('OTP').pressSequentially('12a34')
  expect(await field('OTP').inputValue()).toBe('1234')
  // Five keys give five lines, also for the two letters that the field drops.
  await expect.poll(() => log.filter(line => line === 'extended keyup logic here')).toHaveLength(5)
  // Gives two things: what the added method answers, and whether the view model has the member
  // testOverride.
  const extension = () => inViewModel('payee', payee => [payee.x?.extensionTest(), 'testOverride' in payee])
  expect(await extension()).toEqual([{ data: 'Extension works' }, true])
  // Starting the view model anew keeps the added method but drops testOverride.
  await inApp(({ root }) => root.reinitialiseViewModel())
  expect(await extension()).toEqual([{ data: 'Extension works' }, false])

  await loseSession(app.bank, 'My contacts')
  // Signs in on the page as it stands, since the point is the app after a lost session and not
  // after a fresh load.
  await field('Passphrase').fill('Retail@123')
  await page.locator('#signIn').click()
  await findsExtensions()
})

describe('with an MPIN', () => {
  // Hides the outer app of the same name, so the steps below run with an MPIN on the same build.
  const app = useApp('MPIN', join(copy, 'dist'))

  it('the app begins with a form, which has its lists', async () => {
    await takeNewPhone()
    // The form's first request for its lists fails during the start. Tapping Pay someone after the
    // message has to bring them after all.
    app.bank.failNext('FundsTransferInitService', 'notJson')
    await app.signIn('retail', '/?phone=android')
    await takeMessage()
    await tap('Pay someone')
    await fillIn({ 'Kind of payment': 'NEFT', 'Pay from': 'Household - 501004471926' })
    await fillIn({ 'Pay to': 'Amma - 30771204558', Sum: '80' })
    await tap('Review')
    await authorise({ 'Payment passphrase': TRANSACTION_PASSWORD })
    expect(await readResult()).toContain('The money is sent')
    expect(app.books('Household').booked).toEqual([expect.stringMatching(/^-80.00 /)])
  })
})

describe('a campaign', () => {
  const OFFER = 'https://www.dravelinbank.example/offer'
  // Mixes one ordinary heading and link with markup that could cover the page, run scripts, send
  // the user elsewhere or ask for input. The heading borrows an id and classes, and the long run
  // of line breaks tries to push the app out of sight.
  const HOSTILE = `
    <h1 id="signIn" class="overlay active" style="position: fixed; inset: 0">Harvest loans</h1>
    <a href="${OFFER}" target="_self" ping="https://evil.example/ping"><b>See the offer</b></a>
    <a href="javascript:alert(1)">Script</a> <a href="/?phone=ios">Inside</a> <a href="intent://pay">App</a>
    <img src="/middleware" onerror="alert(1)"><script>alert(1)</script>
    <style>body { display: none }</style><link rel="stylesheet" href="https://evil.example/look.css">
    <meta http-equiv="refresh" content="0; url=https://evil.example"><base href="https://evil.example">
    <form action="https://evil.example">Sign in again<input type="password"><button>Go</button></form>
    <input><textarea></textarea><p contenteditable>PIN</p><dialog open>Over</dialog>
    <iframe src="https://evil.example"></iframe><svg><a href="https://evil.example"><rect/></a></svg>
    ${'<br>'.repeat(200)}`

  async function open(impressionDisplayType: string): Promise<void> {
    await app.takePhone()
    const showtimePreferences = {
      impressionDisplayType,
      impressionContent: { payLoad: { content: HOSTILE } },
    }
    // Allows any origin, as the app is loaded from another one, and closes each connection so that
    // the server can shut down without waiting for idle ones.
    const server = createServer((_request, response) =>
      response
        .writeHead(200, { 'Access-Control-Allow-Origin': '*', Connection: 'close' })
        .end(JSON.stringify({ advertisements: [{ showtimePreferences }] })),
    )
    // Port 0 lets the system pick a free one, which is known only after the server listens.
    await once(server.listen(0, '127.0.0.1'), 'listening')
    onTestFinished(() => void server.close())
    // Spread last below, so it replaces the place of the server and leaves its other settings.
    const address = { protocol: 'http', host: '127.0.0.1', port: (server.address() as AddressInfo).port }
    await page.route('**/externalServersConfig.json', route =>
      route.fulfill({ json: { CampaignServer: { ...servers.CampaignServer, ...address } } }),
    )
    // Set on the context and not on the page, because the offer opens in a page of its own.
    await page.context().route(OFFER, route => route.fulfill({ body: 'The offer' }))
    await page.goto(app.url)
  }

  it.each([
    ['INLINE', '#campaignContainer'],
    ['POPUP', 'dialog .popup-campaign > *'],
  ])('%s shows its texts and its links, and nothing that could take the app over', async (type, place) => {
    await open(type)
    const campaign = page.locator(place)
    await campaign.getByRole('heading', { name: 'Harvest loans' }).waitFor()

    // Turns each element into its name and the names of its attributes, such as 'a href', and
    // skips the many line breaks.
    const left = await campaign
      .locator(':not(br)')
      .evaluateAll(all => all.map(one => [one.localName, ...one.getAttributeNames()].join(' ')))
    // Of the four links only the one to the offer keeps its target. The heading has lost its id
    // and classes, the picture its source and the paragraph its editing, while form, frame, dialog
    // and drawing are gone altogether.
    expect(left).toEqual(['h1', 'a href', 'b', 'a', 'a', 'a', 'img', 'p'])
    expect(await campaign.innerText()).not.toContain('Log in again')
    // Without a limit, 200 line breaks would make it far higher.
    expect((await campaign.boundingBox())!.height).toBeLessThan(420)

    // Waiting for the new page begins before the click, or its opening could be missed.
    const [outside] = await Promise.all([
      page.context().waitForEvent('page'),
      campaign.getByText('See the offer').click(),
    ])
    await outside.waitForURL(OFFER)
    expect(page.url()).toBe(`${app.url}/`)

    // The popup lies over the page and has to be closed before the button beneath can be clicked.
    if (type === 'POPUP') await takeMessage()
    await page.locator('#agree').click()
    await field('Passphrase').waitFor()
  })
})
