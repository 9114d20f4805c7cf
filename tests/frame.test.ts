/*
 * Drives what surrounds the pages in a real browser page: the menu, dialogs, focus, the back key,
 * swipes and the first load. Tests that need no customer begin with `start`, which stops at the
 * page with `#agree`; the others sign in. Results are read partly from the screen and partly from
 * the app's own state through `inApp`. Focus, dialogs and page changes may lag behind an action,
 * so the tests wait or poll for them before they go on.
 */
import { expect, it } from 'vitest'
import { useApp } from './app'
import { inApp } from './inside'
import { cutOff, page, passTime, pressBackKey, swipe } from './phone'
import { button, chooseInMenu, messageBox, sees, takeMessage, tap, tapRow } from './words'

const app = useApp()

const menuButton = () => page.locator('.app-burger')
const menu = () => page.locator('dialog.side-menu')

/** The frame can be on screen before the app has started. */
async function start(language?: string, query = ''): Promise<void> {
  await app.takePhone(language)
  await app.open(query)
  await page.locator('#agree').waitFor()
}

it('lists in the menu what the customer can do, and gives the focus back', async () => {
  await start()
  // As on an iPhone, where a tapped button gets no focus.
  await page.evaluate(() =>
    document.addEventListener('mouseup', () => (document.activeElement as HTMLElement).blur()),
  )
  await menuButton().click()
  await menu().waitFor()
  expect(await menu().locator('li span').allInnerTexts()).toEqual([
    'Log in',
    'Notifications',
    'Branches and ATMs',
    'Contact us',
    'Language',
    'About this app',
  ])
  await page.keyboard.press('Escape')
  await menu().waitFor({ state: 'detached' })
  // The listener above has taken the focus off the button before the menu opens, so the menu can't
  // rely on the element that was focused at that time.
  expect(await menuButton().evaluate(one => one === document.activeElement)).toBe(true)

  // Emptied before signing in, so the list below is what a customer gets when the bank grants no
  // menu options of its own.
  app.customer().menuOptions = []
  await app.signIn()
  await menuButton().click()
  expect(await menu().innerText()).toContain('Meera Pillai')
  expect(await menu().locator('li span').allInnerTexts()).toEqual([
    'Home',
    'Lost card or cheque',
    'Debit cards',
    'Passbook',
    'Services',
    'Favourites',
    'Notifications',
    'My details and settings',
    'Branches and ATMs',
    'Contact us',
    'Refer a friend',
    'Language',
    'About this app',
    'Log out',
  ])
  await menu().getByText('About this app').click()
  await page.locator('#closeAppVersion').waitFor()
  expect(await menu().count()).toBe(0)
})

it('leaves the notch of an iPhone and the bar at its end free', async () => {
  await start()
  await page.addStyleTag({ content: ':root { --top: 47px; --bottom: 34px }' })
  await page.locator('#agree').click()
  const last = page.getByRole('button', { name: 'More' })
  await last.waitFor()
  // A bounding box is measured from the top of the visible area, so the page must be at its very
  // end before the last button is measured.
  await page.evaluate(() => window.scrollTo(0, document.documentElement.scrollHeight))
  const { y, height } = (await last.boundingBox())!
  // Of a height of 740, the last 34 stay free, so the button may reach down to 706 at most.
  expect(y + height).toBeLessThanOrEqual(740 - 34)
  expect((await menuButton().boundingBox())!.y).toBeGreaterThanOrEqual(47)
  await menuButton().click()
  expect((await menu().getByRole('button').first().boundingBox())!.y).toBeGreaterThanOrEqual(47)
})

it('tells whoever listens which page has opened, and which field a message is about', async () => {
  // The locator is looked up anew at each poll, so it follows the focus as it moves.
  const focused = () => page.locator(':focus')
  await start()
  await page.locator('#agree').click()
  await page.locator('#signIn').click()
  await takeMessage()
  // Nothing was typed, so signing in brings a message. Once that is taken, the focus has to land
  // on the field it was about.
  await expect.poll(() => focused().getAttribute('name')).toBe('fields.corvaneUserCorporateId')
  // A later message is about something else, though the field is still marked.
  await menuButton().focus()
  await inApp(App => App.root.showAlertReturnSamePage('We are closed today.'))
  await takeMessage()
  await expect.poll(() => menuButton().evaluate(button => button === document.activeElement)).toBe(true)
  await chooseInMenu('Contact us')
  await expect.poll(() => focused().innerText()).toBe('Contact us')
})

it('lets the back key close the uppermost dialog by the answer that changes nothing', async () => {
  await start('en', '?phone=android')
  await menuButton().click()
  await menu().waitFor()
  // The flag is set by hand, without a sign-in. That it is still true after the back key shows
  // that the question was not answered with a yes.
  await inApp(({ root }) => {
    root.isUserLoggedIn = true
    root.showLogoutConfirmation()
  })
  await messageBox().waitFor()
  await pressBackKey()
  await messageBox().waitFor({ state: 'detached' })
  // One press closes one dialog: the menu beneath the question has to stay until the next press.
  expect(await menu().count()).toBe(1)
  expect(await inApp(({ root }) => root.isUserLoggedIn)).toBe(true)
  await pressBackKey()
  await menu().waitFor({ state: 'detached' })

  await inApp(({ services }) => services.UIControlsService.showConfirmationScreen('Leave', 'Are you sure?'))
  await sees('Are you sure?')
  await pressBackKey()
  await page.locator('#agree').waitFor()
})

it('asks before the back key leaves the app, on pages that have no arrow', async () => {
  // Declines the question each time, so that the app and the session are still there for the next
  // step. Waiting until the box is gone keeps the next press from meeting the old one.
  const asks = async (question: string) => {
    await pressBackKey()
    await messageBox().getByText(question).waitFor()
    await tap('No')
    await messageBox().waitFor({ state: 'detached' })
  }
  await start('en', '?phone=android')
  await asks('want to close')
  // The query is given again because signing in takes an address of its own, and the back key test
  // needs the Android phone there too.
  await app.signIn('retail', '?phone=android')
  await sees('Meera Pillai')
  await asks('want to logout')
  await sees('Meera Pillai')
})

it.each([
  ['en', 60, 260],
  ['ar', 300, 100],
])('opens the menu with a swipe from where a line begins (%s)', async (language, from, to) => {
  await start(language)
  const isOpen = () => inApp(({ root }) => root.isSidenavOpen)
  // The opposite direction comes first, while the menu is closed, and must leave it closed. In
  // Arabic the numbers are mirrored: 300 to 100 opens, 100 to 300 does not.
  await swipe(to, from)
  expect(await isOpen()).toBe(false)
  // The same path with these two further arguments must not count as opening the menu, whereas the
  // plain call after it must.
  await swipe(from, to, 600, 1)
  expect(await isOpen()).toBe(false)
  await swipe(from, to)
  await menu().waitFor()
  await swipe(to, from)
  await menu().waitFor({ state: 'detached' })
})

it('points an icon the way that lines run, also in a row', async () => {
  await start('ar')
  await page.locator('#agree').click()
  await tap('نسيت كلمة المرور؟')
  const arrow = page.locator('.list-row i', { hasText: 'login' })
  // A computed transform that begins with `matrix(-1` is mirrored from left to right.
  expect(await arrow.evaluate(icon => getComputedStyle(icon).transform)).toContain('matrix(-1')
})

it('lets nothing be pressed, by a second tap or a key, that the first has only just brought under it', async () => {
  await app.signIn()
  await sees('Meera Pillai')
  // Clicks at bare coordinates, because a click through the locator would first wait until the
  // button can be pressed, and that would hide the very moment under test. Enter then tries the
  // same by key.
  const pressAtOnce = async (name: string) => {
    const { x, y, width, height } = (await button(name).boundingBox())!
    await page.mouse.click(x + width / 2, y + height / 2)
    await button(name).press('Enter')
  }
  const isSettling = () => page.evaluate(() => document.body.classList.contains('settling'))
  // Each poll moves the time on by 1000, the length given to a moment below, until the page no
  // longer counts as settling.
  const waitAMoment = () => expect.poll(() => passTime(1000).then(isSettling)).toBe(false)
  // Lets the settling that followed the sign-in run out before the moment is made longer.
  await expect.poll(isSettling).toBe(false)
  // So long a moment ends only by `passTime`.
  await inApp(({ services }) => void (services.PageRoute.settling.moment = 1000))

  await tap('Log out')
  await messageBox().waitFor()
  // If this press got through, the customer would be logged out and the `No` below would not be
  // there to tap.
  await pressAtOnce('Yes')
  await waitAMoment()
  await tap('No')
  await messageBox().waitFor({ state: 'detached' })
  await pressAtOnce('Log out')
  expect(await messageBox().count()).toBe(0)
  await waitAMoment()
  await tapRow('Household')
  await button('Back').waitFor()
  // This press must be ignored as well: the ordinary `Back` further down still needs the page to
  // be open.
  await pressAtOnce('Back')
  await waitAMoment()
  await tap('Back')
  await sees('Meera Pillai')
})

it.each(['PagesConfig.json', '*.json'])('starts at the second try when %s was out of reach', async files => {
  await app.takePhone('es')
  // With `*.json` every JSON file is out of reach, and yet the button is in Spanish, so its text
  // can't depend on any of those files.
  const reconnect = await cutOff(`**/${files}`)
  await app.open()
  const again = page.getByRole('button', { name: 'Reintentar' })
  await again.waitFor()
  // The connection has to be back before the tap, or the second try would fail like the first.
  reconnect()
  await again.click()
  await page.locator('.page-area :is(form, article)').first().waitFor()
  expect(await again.count()).toBe(0)
})
