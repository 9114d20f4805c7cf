import { expect, it } from 'vitest'
import { useApp } from './app'
import { inApp } from './inside'
import { cutOff, page, pressBackKey, swipe } from './phone'
import { chooseInMenu, messageBox, sees, takeMessage, tap } from './words'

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
  expect(await menuButton().evaluate(one => one === document.activeElement)).toBe(true)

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
  await page.evaluate(() => window.scrollTo(0, document.documentElement.scrollHeight))
  const { y, height } = (await last.boundingBox())!
  expect(y + height).toBeLessThanOrEqual(740 - 34)
  expect((await menuButton().boundingBox())!.y).toBeGreaterThanOrEqual(47)
  await menuButton().click()
  expect((await menu().getByRole('button').first().boundingBox())!.y).toBeGreaterThanOrEqual(47)
})

it('tells whoever listens which page has opened, and which field a message is about', async () => {
  const focused = () => page.locator(':focus')
  await start()
  await page.locator('#agree').click()
  await page.locator('#signIn').click()
  await takeMessage()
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
  await inApp(({ root }) => {
    root.isUserLoggedIn = true
    root.showLogoutConfirmation()
  })
  await messageBox().waitFor()
  await pressBackKey()
  await messageBox().waitFor({ state: 'detached' })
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
  const asks = async (question: string) => {
    await pressBackKey()
    await messageBox().getByText(question).waitFor()
    await tap('No')
    await messageBox().waitFor({ state: 'detached' })
  }
  await start('en', '?phone=android')
  await asks('want to close')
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
  await swipe(to, from)
  expect(await isOpen()).toBe(false)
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
  expect(await arrow.evaluate(icon => getComputedStyle(icon).transform)).toContain('matrix(-1')
})

it('keeps a thumb that bounces from pressing what its first tap has opened', async () => {
  await app.takeUnhurriedPhone()
  await page.addInitScript(() => localStorage.setItem('userId', 'retail'))
  await app.open()
  const more = page.getByRole('button', { name: 'More' })
  await more.click({ trial: true })
  const box = (await more.boundingBox())!
  // The back button of the next page, right under the thumb.
  await page.addStyleTag({
    content: '#backButton { position: fixed; inset: 0; z-index: 9; inline-size: 100%; block-size: 100% }',
  })
  // The next page settles by an animation, which stands still until the thumb has come down again.
  const phone = await page.context().newCDPSession(page)
  await phone.send('Animation.setPlaybackRate', { playbackRate: 0 })
  const thumb = () => page.mouse.click(box.x + box.width / 2, box.y + box.height / 2)
  await thumb()
  await page.locator('#backButton').waitFor()
  await thumb()
  const current = () => inApp(({ services }) => services.ActionProcessor.getCurrentPage())
  expect(await current()).toBe('RetailUserLoginMorePage')
  await phone.send('Animation.setPlaybackRate', { playbackRate: 1 })
  await page.locator('#backButton').click()
  await expect.poll(current).toBe('RetailUserLoginPage')
})

it.each(['PagesConfig.json', '*.json'])('starts at the second try when %s was out of reach', async files => {
  await app.takePhone('es')
  const reconnect = await cutOff(`**/${files}`)
  await app.open()
  const again = page.getByRole('button', { name: 'Reintentar' })
  await again.waitFor()
  reconnect()
  await again.click()
  await page.locator('.page-area :is(form, article)').first().waitFor()
  expect(await again.count()).toBe(0)
})
