/*
 * Takes, chooses and replaces the customer's photo through the simulated phone. Plain red and blue
 * pictures are used, so that one look at a photo's colour tells which picture is shown. The tests
 * cover a photo's tie to one profile, an upload on a slow line, the menu of the MobileFirst build
 * with its failures, and the same menu on a wide screen. Where a photo must be missing or
 * unchanged, the code first waits for the event that could have altered it.
 */
import { expect, it } from 'vitest'
import { useApp } from './app'
import {
  holdBack,
  loseConnection,
  page,
  passTime,
  picture,
  pressOnSheet,
  qrCode,
  regainConnection,
  showToPhone,
  swipe,
  watchLog,
} from './phone'
import { chooseInMenu, declineFinger, fillIn, main, messageBox, sees, signOut, tap, tapRow } from './words'

const app = useApp()

const dialog = () => page.getByRole('dialog', { name: 'My photo' })
const choose = (way: string) => dialog().getByRole('button', { name: way }).click()
/** The colour in the middle of the customer's photo, once there is one. */
const colourIn = (place: string) =>
  page.locator(`${place} .profile-picture img`).evaluate(async (photo: HTMLImageElement) => {
    // Drawing a picture that is not decoded yet would put nothing on the canvas.
    await photo.decode()
    // One pixel is enough, because the whole photo is shrunk into it and has a single colour.
    const canvas = Object.assign(document.createElement('canvas'), { width: 1, height: 1 })
    const context = canvas.getContext('2d')!
    context.drawImage(photo, 0, 0, 1, 1)
    // The pixel comes as red, green, blue and opacity; green is skipped. Strong red with little
    // blue, say 250 and 5, gives red, and all else counts as blue.
    const [red = 0, , blue = 0] = context.getImageData(0, 0, 1, 1).data
    return red > blue ? 'red' : 'blue'
  })
/** Reads a message that lies above other dialogs, and closes it. */
async function takeUppermost(): Promise<string> {
  // Read before OK is pressed, since the text goes away with the box.
  const text = await messageBox().innerText()
  await messageBox().getByRole('button', { name: 'OK' }).click()
  return text
}
const saved = () => page.getByText('Your photo is saved.').waitFor()

async function signInAgain(profile: string): Promise<void> {
  await signOut()
  await fillIn({ Password: 'Linked@123' })
  await tap('Log in')
  await tapRow(profile)
  // Waits for the greeting, so that callers can look for the photo straight away.
  await main().locator('.greeting').waitFor()
}

it('a photo belongs to one profile, and is there at the next sign-in', async () => {
  await app.signIn('linked', '?phone=android')
  await tapRow('Personal')
  await chooseInMenu('My details and settings')
  await tapRow('My photo')
  await sees('DM')
  await tap('My photo')
  await choose('Choose from your photos')
  await showToPhone(await picture('blue'))
  await saved()
  await tap('Back')
  expect(await colourIn('.greeting')).toBe('blue')

  // Starts listening before the sign-in, as the reply may arrive while signing in is still under
  // way. It is awaited only afterwards.
  const loaded = page.waitForResponse(
    reply => reply.request().postData()?.includes('LoadProfilePic') ?? false,
  )
  await signInAgain('Green Valley Dairy')
  // The first wait is for the reply, the second for its whole body. Only then does a missing
  // picture mean that this profile has none.
  await (await loaded).finished()
  expect(await page.locator('.greeting img').count()).toBe(0)
  await signInAgain('Personal')
  expect(await colourIn('.greeting')).toBe('blue')
})

it('a photo takes a slow line as long as it needs, and the customer stays signed in', async () => {
  await app.signIn('retail', '?phone=android')
  await chooseInMenu('My details and settings')
  await tapRow('My photo')
  await tap('My photo')
  await choose('Take a photo')
  // The browser's own debugging protocol can slow the line down, which works in Chromium only.
  const line = await page.context().newCDPSession(page)
  // Older browsers take an unlimited download for a line that brings nothing.
  const speed = { latency: 0, downloadThroughput: 10_000_000, uploadThroughput: 50_000 }
  await line.send('Network.emulateNetworkConditions', { offline: false, ...speed })
  const log = watchLog()
  // Wraps the sending of requests so that every reported part of an upload leaves a line in the
  // log and moves the page's time on by 100,000. The listener has to be added before the real
  // send, or progress would not be reported. A normal function is used because this must be the
  // request.
  await page.evaluate(() => {
    const { send } = XMLHttpRequest.prototype
    XMLHttpRequest.prototype.send = function (form) {
      this.upload.addEventListener('progress', () => {
        console.log('A part has left')
        window.passTime(100_000)
      })
      send.call(this, form)
    }
  })
  // Time also passes while the camera is open, before anything is sent.
  await passTime(200_000)
  // With more detail than a picture of one colour.
  await showToPhone(qrCode('x'.repeat(300)))
  await saved()
  // More than three parts means that at least 400,000 went by during the upload, on top of the
  // 200,000 before it.
  expect(log.filter(text => text === 'A part has left').length).toBeGreaterThan(3)
})

it('the menu of the MobileFirst build shows the photo, and changes it unless something goes wrong', async () => {
  await app.signIn('retail', '/mobilefirst/?phone=ios')
  await declineFinger()
  await tap('Menu')
  await tap('My photo')
  await choose('Take a photo')
  // Holds the replies back before the picture is sent; otherwise the waiting text might be gone
  // before it could be seen.
  const answer = await holdBack('**/*')
  await showToPhone(await picture('red'))
  await dialog().getByText('Please wait').waitFor()
  answer()
  await saved()
  expect(await colourIn('.side-menu')).toBe('red')

  await choose('Take a photo')
  // The first of three failures: the phone refuses, then the picture is too small, then the
  // connection is missing. The red photo has to outlast them all.
  await pressOnSheet('fail')
  expect(await takeUppermost()).toContain('The phone could not do this.')
  await choose('Choose from your photos')
  await showToPhone(await picture('blue', 10))
  expect(await takeUppermost()).toMatch(/at least 1 KB|too small/)
  // The same picture serves the failed and the successful attempt, so the connection is all that
  // differs.
  const blue = await picture('blue')
  await choose('Take a photo')
  await loseConnection()
  await showToPhone(blue)
  expect(await takeUppermost()).toContain('connection')
  await regainConnection()
  expect(await colourIn('#ProfilePicPop')).toBe('red')
  await choose('Take a photo')
  await showToPhone(blue)
  // Polls because the old red photo stays in place until the new one has arrived.
  await expect.poll(() => colourIn('#ProfilePicPop')).toBe('blue')
  await dialog().getByRole('button', { name: 'Close' }).click()
  expect(await colourIn('.side-menu')).toBe('blue')
})

it('on a wide screen the menu of the MobileFirst build stays open', async () => {
  await app.takePhone()
  // Sized before signing in, so the menu is open from the start and needs no tap on a menu button.
  await page.setViewportSize({ width: 1100, height: 700 })
  await app.signIn('retail', '/mobilefirst/')
  const menu = page.getByRole('complementary', { name: 'Menu' })
  await menu.getByRole('button', { name: 'My details and settings' }).click()
  await tapRow('My photo')
  await sees('Tap the picture')
  await swipe(500, 600)
  await page.setViewportSize({ width: 500, height: 700 })
  // On the narrow screen the menu is taken out of the page, and the next choice has to open it
  // again.
  await menu.waitFor({ state: 'detached' })
  await chooseInMenu('Home')
  await sees('Meera Pillai')
})
