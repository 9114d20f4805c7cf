import type { Locator, Page } from 'playwright-core'
import { ONE_TIME_PASSWORD } from '../simulator/activations'
import { TOKEN_CODE, TRANSACTION_PASSWORD } from '../simulator/bank/proofs'
import { page } from './phone'

/** What a customer does and reads in the app. Every word waits until the loader has gone and its own thing is there. */

/** The page, once no loader lies over it. */
export const main = () => page.locator('main:not([inert])')
/** What can be used now: what lies under the loader still belongs to the last page. */
const atHand = () => page.locator(':not([inert] *)')
export const field = (label: string, within: Page | Locator = page) =>
  within.getByLabel(label, { exact: true }).and(atHand())
/** Fields that stand together below a title, such as those of one address. */
export const section = (title: string) => main().getByRole('group', { name: title })
/** What a field holds, or the value of the option that is chosen. */
export const valueOf = (label: string, within?: Locator) => field(label, within).inputValue()
/** What a drop-down offers, once it is there. */
export async function optionsOf(label: string): Promise<string[]> {
  await field(label).waitFor()
  return field(label).locator('option:enabled').allInnerTexts()
}
export const button = (name: string) => page.getByRole('button', { name, exact: true }).and(atHand())
export const heading = (name: string) => main().getByRole('heading', { name, exact: true })
/** A message or a question. */
export const messageBox = () => page.locator('.message-box:not(.confirmation-dialog)')

export const tap = (name: string) => button(name).click()
/** Says no to sign-in by finger, which iPhones offer on the dashboard once in each run. */
export const declineFinger = () => messageBox().getByRole('button', { name: 'Cancel' }).click()
/** The first row or card of the page that has these words among its own. */
export const tapRow = (words: string) => main().getByRole('button', { name: words }).first().click()
export const chooseTab = (name: string) => main().getByRole('tab', { name, exact: true }).click()
/** The one button of a form, whatever it is called. */
export const submit = () =>
  page.locator('#submitButton, .confirmation-dialog button:not([type])').last().click()

export async function chooseInMenu(name: string): Promise<void> {
  await tap('Menu')
  await page.getByRole('dialog').getByRole('button', { name, exact: true }).click()
}

/** Opens a page that is called like its row on the page of a menu entry. */
async function openIn(entry: string, name: string): Promise<void> {
  await chooseInMenu(entry)
  await tapRow(name)
  await seesHeading(name)
}
export const openInProfile = (name: string) => openIn('My details and settings', name)
export const openInUpi = (name: string) => openIn('UPI', name)

/** Fills in a transfer for today. */
export async function enterTransfer(form: Form): Promise<void> {
  await chooseInMenu('Send money')
  await tap('To a saved payee or my account')
  await fillIn({ ...form, When: 'Now' })
}

/** Opens what lies under a row of the services page. */
export async function chooseService(group: string, name: string): Promise<void> {
  await tapRow(group)
  // By its whole name: what lies behind a group is told beside it.
  await tap(name)
  await seesHeading(name)
}

/** Finds a request among all that were made, from the services page, and goes home. */
export async function findRequest(description: string): Promise<void> {
  await chooseService('More services', 'My requests')
  await tap('Search')
  await submit()
  await sees(description)
  await tap('Close')
  await tap('Back')
}

export async function signOut(): Promise<void> {
  await tap('Log out')
  await tap('Yes')
}

/** What goes into the fields, by their labels: what is typed, the option that is chosen, or whether a box is ticked. */
export type Form = Record<string, string | boolean>

export async function fillIn(form: Form, within?: Locator): Promise<void> {
  for (const [label, value] of Object.entries(form)) {
    // Under the loader a field would lose what is typed, and take a choice that no customer could make.
    await main().waitFor()
    const control = field(label, within)
    if (typeof value === 'boolean') {
      // What is wrong with a field shows a moment after it is left, and pushes away what is below.
      await page
        .locator('.field-fault')
        .evaluateAll(faults =>
          Promise.allSettled(faults.flatMap(one => one.getAnimations()).map(one => one.finished)),
        )
      await control.setChecked(value)
    } else if (await control.evaluate(one => one.localName === 'select'))
      await control.selectOption({ label: value })
    else {
      // An amount changes its text when it gets the focus.
      await control.focus()
      await control.fill(value)
    }
  }
}

/** The four boxes of a card's number. */
export const cardNumber = (number: string, label = 'Card number'): Form =>
  Object.fromEntries(number.match(/\d{4}/g)!.map((digits, at) => [`${label} ${at + 1}`, digits]))

/** The boxes of a PIN, which take a digit each. */
export const pinBoxes = (label: string, pin: string): Form =>
  Object.fromEntries(Array.from(pin, (digit, at) => [`${label} ${at + 1}`, digit]))

export const PASSWORD = { 'Transaction password': TRANSACTION_PASSWORD }
export const CODE = { OTP: ONE_TIME_PASSWORD }
export const TOKEN = { 'Token code': TOKEN_CODE }

/** Gives the proofs and approvers that a confirmation or a challenge must ask for, and sends them. */
export async function authorise(...answers: Form[]): Promise<void> {
  for (const form of answers) await fillIn(form)
  await submit()
}

export const sees = (text: string | RegExp) => main().getByText(text).first().waitFor()
export const seesHeading = (name: string) => heading(name).waitFor()
/** All texts on the page. Those of a long list are there once the browser has drawn it. */
export const readPage = () =>
  main().evaluate(async (page: HTMLElement) => {
    await new Promise(requestAnimationFrame)
    await new Promise(requestAnimationFrame)
    return page.innerText
  })

/** Waits for something on the page, and doesn't wait on when the app has a message instead. */
async function awaited(what: string, selector: string) {
  const wanted = main().locator(selector)
  await wanted.or(messageBox()).first().waitFor()
  if (!(await wanted.count())) throw new Error(`A message has come in place of ${what}.`)
  return wanted
}

/** The rows of a confirmation, a result or a page of details, by their labels. Two of one label are two lines. */
export async function readRows(): Promise<Record<string, string>> {
  const found = await awaited('the rows', '.detail-rows > div')
  const pairs = await found.evaluateAll(all =>
    all.map(row => Array.from(row.children, part => (part as HTMLElement).innerText)),
  )
  const rows: Record<string, string> = {}
  for (const [label = '', value = ''] of pairs)
    rows[label] = label in rows ? `${rows[label]}\n${value}` : value
  return rows
}

/** The titles of a list's rows, once all are drawn. */
export async function readList(): Promise<string[]> {
  const titles = await awaited('the list', '.names > b')
  await main().locator('.long-list + div:empty').first().waitFor({ state: 'detached' })
  return titles.allTextContents()
}

/** The bank's words on a result page. */
export const readResult = async () => (await awaited('the result', '#successMessage')).innerText()

/** Reads the one message on screen, and closes it. */
export async function takeMessage(): Promise<string> {
  await messageBox().waitFor()
  // Fails when there are two dialogs. Only the one that asks for proofs may lie under a message.
  const dialog = page.getByRole('dialog').and(page.locator(':not(.confirmation-dialog)'))
  const texts = await dialog.evaluate(box =>
    Array.from(box.querySelectorAll<HTMLElement>(':scope > :is(h2, .message)'), part => part.innerText),
  )
  await dialog.getByRole('button', { name: 'OK' }).click()
  await dialog.waitFor({ state: 'detached' })
  return texts.join('\n')
}
