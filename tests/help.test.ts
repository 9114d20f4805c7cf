import { describe, expect, it } from 'vitest'
import { button, chooseInMenu, signIn, takeMessage, useApp } from './app'

const app = useApp()
const EVERYTHING = { userId: 'everything', password: 'Everything@123' }

describe('help', () => {
  it.each([
    ['en', 'A payee is somebody'],
    ['ar', 'المستفيد هو'],
    ['es', 'Un beneficiario es'],
  ])('is a document in the customer’s language: %s', async (language, words) => {
    const page = await app.takePhone(language)
    await signIn(page, app.url)
    await page.locator('.app-burger').click()
    await page.locator('.side-menu .icon-group').click()
    await page.locator('header button', { hasText: 'help' }).click()
    await page.locator('#helpContent').getByText(words).waitFor()
  })

  it('is a page of texts, offers another try, and goes with the page that it explains', async () => {
    const page = await app.takePhone()
    await page.route('**/MoveMoneyHelp*', route => route.abort())
    await signIn(page, app.url)
    await chooseInMenu(page, 'Transfers')
    await button(page, 'Help').click()
    await button(page, 'Try again').waitFor()
    await page.unroute('**/MoveMoneyHelp*')
    await button(page, 'Try again').click()
    await page.getByText('Sending money takes three steps.').waitFor()
    await button(page, 'New transfer').click()
    await page.locator('#helpContent').waitFor({ state: 'detached' })
  })

  it('shows in a dialog, which says so when a page has none', async () => {
    const page = await app.takePhone()
    await signIn(page, app.url, EVERYTHING)
    await chooseInMenu(page, 'Help for this page')
    await page.getByText('There is no help for this page.').waitFor()
    await button(page, 'Done').click()
    await chooseInMenu(page, 'Payees')
    await page.getByText('My payees').waitFor()
    await chooseInMenu(page, 'Help for this page')
    await page.getByRole('dialog').getByText('A payee is somebody').waitFor()
    await button(page, 'Done').click()
    await button(page, 'Help').waitFor()
  })
})

describe('the sample pages', () => {
  it('are not in the menu of a customer', async () => {
    const page = await app.takePhone()
    await signIn(page, app.url)
    await button(page, 'Menu').click()
    await button(page, 'Log out').last().waitFor()
    expect(await page.locator('.side-menu').innerText()).not.toMatch(/Timeline|Feedback|Help for/)
  })

  it('fold, lead on, write to the bank and lead home', async () => {
    const page = await app.takePhone()
    await signIn(page, app.url, EVERYTHING)
    await chooseInMenu(page, 'Timeline')
    await page.getByRole('button', { name: 'This week' }).click()
    await page.getByText('On this phone').waitFor({ state: 'detached' })
    await page.getByRole('button', { name: 'Mobile recharge' }).click()
    expect(await takeMessage(page)).toContain('not available')
    await button(page, 'Back').click()
    await page.getByText('Nisha Varma').waitFor()

    await chooseInMenu(page, 'Feedback')
    const mail = new URL((await page.getByRole('link', { name: 'EMAIL' }).getAttribute('href'))!)
    expect([mail.pathname, mail.searchParams.get('body')]).toEqual([
      'support@dravelinbank.example',
      expect.stringContaining('App version: 1.'),
    ])
    await button(page, 'CANCEL').click()
    await page.getByText('Nisha Varma').waitFor()
  })
})

it('opens a page by its route so that its events are answered, and stays for a route that is none', async () => {
  const page = await app.takePhone()
  const goto = (path: string) => page.evaluate(to => window.App.root.gotoPage(to), path)
  await signIn(page, app.url)
  await page.getByText('Meera Pillai').waitFor()
  await page.evaluate(() => window.App.root.toggleShowMenu())
  await page.locator('.side-menu').waitFor()
  await goto('/login')
  await page.locator('.side-menu').waitFor({ state: 'detached' })
  expect(await takeMessage(page)).toContain('not available')
  await goto('/navigation/appVersion/resources/LandingPageAppVersion')
  await page.locator('#closeAppVersion').click()
  await page.getByText('Meera Pillai').waitFor()
})
