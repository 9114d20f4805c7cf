/*
 * Builds the app with the extensions of a sample bank and checks that they take effect, also after
 * the session was lost. The hooks that are shipped with the app are checked in the same build. The
 * last group serves a campaign from a small local server, and looks at what of its markup reaches
 * the page. Requests to the usual campaign server are aborted in the other tests, so none depends
 * on a network.
 */
import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, describe, expect, it, onTestFinished } from 'vitest'
import servers from '../public/navigation/externalServersConfig.json'
import { useApp } from './app'
import { buildWithExtensions } from './buildWithExtensions'
import { inApp, inViewModel, loseSession } from './inside'
import { page } from './phone'
import { chooseInMenu, field, takeMessage, tap } from './words'

/**
 * The build goes into a directory of its own, which is removed after the tests, and the app is
 * served from there.
 */
const copy = mkdtempSync(join(tmpdir(), 'sample-bank-'))
beforeAll(() => buildWithExtensions('tests/sampleBank', copy))
afterAll(() => rmSync(copy, { recursive: true }))
const app = useApp('PWD', join(copy, 'dist'))

const CAMPAIGN_SERVER = 'https://campaigns.dravelinbank.example:8080/register?*'

it('another bank has its own validator, element and view model, also after the app has started anew', async () => {
  await app.takePhone()
  await page.route(CAMPAIGN_SERVER, route => route.abort())

  // Runs from the dashboard up to the code for a new payee, and is called twice: the second
  // sign-in has to find the same extensions.
  async function findsOverrides(): Promise<void> {
    await page.getByText('₹ 48,250.75').waitFor()
    await chooseInMenu('Payees')
    await tap('Add a payee')
    await tap('At another bank')
    expect(await field('IFSC').inputValue()).toBe('KVRN0')

    await field('IFSC').fill('KVRN0001207')
    await field('Name on the account').fill('Ravi Kumar')
    await field('Nickname').fill('NA')
    await field('Account number Field').fill('40221873')
    await field('Account number again').fill('40221873')
    await field('Transfer type').selectOption({ label: 'NEFT' })
    await page.locator('#submitButton').click()
    await takeMessage()
    // NA is refused as a nickname. The locator must fit exactly one element, so this also shows
    // that no other field was marked.
    expect(await page.locator('[aria-invalid=true]').inputValue()).toBe('NA')
    await field('Nickname').fill('Ravi')
    await page.locator('#submitButton').click()
    await field('OTP').waitFor()
  }

  await app.signIn()
  await findsOverrides()
  // The password alone is asked for now, on the same phone. What the extensions changed must
  // survive this new start.
  await loseSession(app.bank)
  await field('Password').fill('Retail@123')
  await page.locator('#signIn').click()
  await findsOverrides()
})

it('keeps the hooks that are shipped: the payee extension, and a second behaviour of the digits filter', async () => {
  await app.takeUnhurriedPhone()
  const log: string[] = []
  page.on('console', line => log.push(line.text()))
  await page.route(CAMPAIGN_SERVER, route => route.abort())
  await app.signIn('stepup')

  const code = page.locator('input[inputmode=numeric]')
  await code.pressSequentially('12a34')
  expect(await code.inputValue()).toBe('1234')
  // Five keys were pressed and four digits stayed. The second behaviour runs for each key, also
  // for the letter that was filtered out.
  await expect.poll(() => log.filter(line => line === 'extended keyup logic here')).toHaveLength(5)
  const extension = () => inViewModel('payee', payee => [payee.x?.extensionTest(), 'testOverride' in payee])
  expect(await extension()).toEqual([{ data: 'Extension works' }, true])
  await inApp(({ root }) => root.reinitialiseViewModel())
  // A fresh view model gets the extension again, but not the property that had been put on the old
  // one.
  expect(await extension()).toEqual([{ data: 'Extension works' }, false])
})

describe('a campaign', () => {
  const OFFER = 'https://www.dravelinbank.example/offer'
  // Markup that goes beyond texts and links: an id the app uses itself, a style that covers the
  // page, scripts, foreign styles, fields to type in, frames, and 200 line breaks that would push
  // the app out of sight.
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
    const server = createServer((_request, response) =>
      response
        .writeHead(200, { 'Access-Control-Allow-Origin': '*', Connection: 'close' })
        .end(JSON.stringify({ advertisements: [{ showtimePreferences }] })),
    )
    // Port 0 lets the system choose a free one, so the address can be read only once the server
    // listens.
    await once(server.listen(0, '127.0.0.1'), 'listening')
    onTestFinished(() => void server.close())
    const address = { protocol: 'http', host: '127.0.0.1', port: (server.address() as AddressInfo).port }
    // The shipped settings are kept apart from the address, which now leads to the local server.
    // This has to be in place before the app is opened.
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

    // Each element is written as its name followed by its attributes. Line breaks are left out, as
    // they would swamp the list.
    const left = await campaign
      .locator(':not(br)')
      .evaluateAll(all => all.map(one => [one.localName, ...one.getAttributeNames()].join(' ')))
    // One link keeps its address. The script, the path inside the app and the link to another app
    // remain as plain words, and the image has lost its source.
    expect(left).toEqual(['h1', 'a href', 'b', 'a', 'a', 'a', 'img', 'p'])
    expect(await campaign.innerText()).not.toContain('Log in again')
    // The 200 line breaks alone would be far taller, so the height of the campaign must be
    // limited.
    expect((await campaign.boundingBox())!.height).toBeLessThan(420)

    // Waiting begins before the click, or the new page could open unnoticed. The link asked for
    // the same window, yet the app has to stay where it is.
    const [outside] = await Promise.all([
      page.context().waitForEvent('page'),
      campaign.getByText('See the offer').click(),
    ])
    await outside.waitForURL(OFFER)
    expect(page.url()).toBe(`${app.url}/`)

    // The popup lies over the page and is closed first. After that the app must go on to its
    // sign-in as usual.
    if (type === 'POPUP') await takeMessage()
    await page.locator('#agree').click()
    await field('Password').waitFor()
  })
})
