/*
 * Checks the help texts and the sample pages, then opening a page by its route. Help is fetched
 * when asked for, so the tests cut or reroute its files to tell a lost connection, which offers
 * another try, from a missing translation, which falls back to English. The sample pages are
 * reached as the customer `everything`, whose menu has entries that the usual customer must not
 * see.
 */
import { describe, expect, it } from 'vitest'
import { useApp } from './app'
import { inApp } from './inside'
import { cutOff, page } from './phone'
import { button, chooseInMenu, sees, takeMessage, tap, tapRow } from './words'

const app = useApp()

describe('help', () => {
  it.each([
    ['en', 'A payee is somebody'],
    ['ar', 'المستفيد هو'],
    ['es', 'Un beneficiario es'],
  ])('is a document in the customer’s language: %s', async (language, words) => {
    await app.takePhone(language)
    await app.signIn()
    await page.locator('.app-burger').click()
    await page.locator('.side-menu .icon-group').click()
    await page.locator('header button', { hasText: 'help' }).click()
    await page.locator('#helpContent').getByText(words).waitFor()
    // The bank's name has less room beside the help button.
    const name = page.locator('header b')
    // Runs in the browser and counts the name as cut when its content is wider or higher than its
    // box.
    const isCut = ({ scrollWidth, clientWidth, scrollHeight, clientHeight }: HTMLElement) =>
      scrollWidth > clientWidth || scrollHeight > clientHeight
    expect(await name.evaluate(isCut)).toBe(false)
  })

  it('comes in the first language where the customer’s has none, unless the connection is to blame', async () => {
    await app.takePhone('es')
    const reconnect = await cutOff('**/help/**')
    await app.signIn()
    await tap('Beneficiarios')
    await tap('Ayuda')
    await page.locator('#helpContent').getByText('Compruebe su conexión').waitFor()
    reconnect()
    // A 404 is an answer, namely that this language has no such text, so the app may turn to
    // English. The cut connection before it gave no answer and had to lead to the connection
    // message instead.
    await page.route('**/help/es/*', route => route.fulfill({ status: 404 }))
    await tap('Reintentar')
    await page.locator('#helpContent').getByText('A payee is somebody').waitFor()
  })

  it('is a page of texts, offers another try, and goes with the page that it explains', async () => {
    await app.takePhone()
    const reconnect = await cutOff('**/MoveMoneyHelp*')
    await app.signIn()
    await chooseInMenu('Send money')
    await tap('Help')
    await button('Try again').waitFor()
    reconnect()
    await tap('Try again')
    await sees('Sending money takes three steps.')
    // Going on to the next step leaves the explained page, and its help must vanish with it.
    await tap('To a saved payee or my account')
    await page.locator('#helpContent').waitFor({ state: 'detached' })
  })

  it('shows in a dialog, which says so when a page has none', async () => {
    await app.signIn('everything')
    await chooseInMenu('Help for this page')
    await page.getByRole('dialog').getByText('There is no help for this page.').waitFor()
    await tap('Done')
    await chooseInMenu('Payees')
    await sees('Payees')
    await chooseInMenu('Help for this page')
    await page.getByRole('dialog').getByText('A payee is somebody').waitFor()
    await tap('Done')
    // Here the help can be reached in two ways: through the menu entry above and through the
    // page's own button.
    await button('Help').waitFor()
  })
})

describe('the sample pages', () => {
  it('are not in the menu of a customer', async () => {
    await app.signIn()
    await tap('Menu')
    // The page behind has a log-out button too, so the last one is awaited. Without the wait, the
    // check for absent entries could pass on a menu that is not drawn yet.
    await button('Log out').last().waitFor()
    expect(await page.locator('.side-menu').innerText()).not.toMatch(/Timeline|Feedback|Help for/)
  })

  it('fold, wait for a “No”, lead on, write to the bank and lead home', async () => {
    await app.signIn('everything')
    await chooseInMenu('Timeline')
    await tapRow('This week')
    // Tapping the heading folds its group, which takes the entry off the page instead of just
    // hiding it.
    await page.getByText('On this phone').waitFor({ state: 'detached' })
    await chooseInMenu('Older log-out question')
    // The answer must leave the timeline in place, because the next tap is on one of its rows.
    await tap('No')
    await tapRow('Mobile recharge')
    await sees('Mobile number (10 digits)')
    await tap('Back')
    await sees('Nisha Varma')

    await chooseInMenu('Feedback')
    // In a `mailto:` link the address is the path and the text is a query parameter, so `URL` can
    // take both apart.
    const mail = new URL((await page.getByRole('link', { name: 'EMAIL' }).getAttribute('href'))!)
    expect([mail.pathname, mail.searchParams.get('body')]).toEqual([
      'support@dravelinbank.example',
      expect.stringContaining('App version: 1.'),
    ])
    await tap('CANCEL')
    await sees('Nisha Varma')
  })
})

it('opens a page by its route so that its events are answered, and stays for a route that is none', async () => {
  // The function runs inside the app's page and can't see variables of the test, so the path is
  // handed over as an argument.
  const goto = (path: string) => inApp(({ root }, to) => root.gotoPage(to), path)
  await app.signIn()
  await sees('Meera Pillai')
  // The menu is opened first so that its closing shows that the call to `gotoPage` has taken
  // effect.
  await inApp(({ root }) => root.toggleShowMenu())
  await page.locator('.side-menu').waitFor()
  await goto('/login')
  await page.locator('.side-menu').waitFor({ state: 'detached' })
  expect(await takeMessage()).toContain('read')
  await goto('/navigation/appVersion/resources/LandingPageAppVersion')
  // The button has to answer although the page was opened by route and not through the menu.
  await page.locator('#closeAppVersion').click()
  await sees('Meera Pillai')
})
