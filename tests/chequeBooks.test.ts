/*
 * Drives the app by the words on its screens and compares the outcome with the simulated bank,
 * where orders, bookings and cheque books can be read directly. The tests share `app` and two sets
 * of texts, and sign in for themselves. Faults and edited replies are set up before the step that
 * meets them, so moving such a line changes what is tested. Going back, failing and trying again
 * are themselves what is checked.
 */
import { expect, it } from 'vitest'
import workflow from '../public/navigation/cheques/templates/ChequesWorkflow.json'
import { booksOf } from '../simulator/bank/cheques/cheques'
import { requestsOf } from '../simulator/bank/requests/requests'
import { useApp } from './app'
import { page, pressBackKey } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
  CODE,
  field,
  fillIn,
  readList,
  readResult,
  readRows,
  sees,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

/**
 * The PIN code and state are absent, so a form filled with this alone is refused for its marked
 * fields.
 */
const ORDER = {
  'For the account': 'Household - XXXX1926',
  'Number of cheques': '25 (INR 75.00)',
  'Charge the fee to': 'Harvest - XXXX5538',
  Addressee: 'Meera Pillai',
  'House and street': '3 Canal Road',
  'Town or village': 'Ottapalam',
}
const CHEQUE = { Account: 'Household - XXXX1926', 'Cheque number': '000417', Status: 'Paid' }

/** The picture is there, and shows something. */
const seesPicture = () =>
  expect
    .poll(() =>
      page
        .getByAltText('Front of the cheque')
        .last()
        .evaluate((one: HTMLImageElement) => one.naturalWidth),
    )
    .toBeGreaterThan(0)

it('orders a cheque book once, which comes the day after and is paid for then', async () => {
  // This list is read again after the order, so it has to be the bank's own growing list and not a
  // copy.
  const requests = requestsOf(app.customer())
  const [household] = app.customer().accounts
  const books = booksOf(household!).length
  const filed = requests.length
  // At another bank the way on from the result is a request.
  const onCancelClick = {
    eventName: 'onCancelClick',
    action: 'RefreshAccountDetailsService',
    actionType: 'service',
    successPage: { pageName: 'ChequesLandingPage' },
  }
  const body = JSON.stringify(workflow, (key, value) =>
    key === 'ChequeCommunicationSuccessful' ? [onCancelClick] : value,
  )
  await app.takePhone()
  // Has to stand before signing in, so that the app can't load the real workflow first.
  await page.route('**/ChequesWorkflow.json', route => route.fulfill({ body }))
  await app.signIn()
  await chooseInMenu('Cheques')
  await tapRow('Order a cheque book')
  await fillIn(ORDER)
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ 'PIN code and state': '67910 Kerala' })
  await submit()
  expect(await takeMessage()).toContain('6 digits')
  await fillIn({ 'PIN code and state': '679101 Kerala' })
  await submit()
  expect(await readRows()).toMatchObject({
    'Number of cheques': '25 (INR 75.00)',
    Address: '3 Canal Road, Ottapalam, 679101 Kerala, INDIA',
  })
  await tap('Back')
  expect(await field('Town or village').inputValue()).toBe('Ottapalam')
  await submit()

  // The bank files the order but its answer is lost. Submitting again has to find that same
  // request: the count ends at `filed + 1`, not `filed + 2`.
  app.bank.failNext('ChequeBookSubmitService', 'replyLost')
  await authorise(CODE)
  await takeMessage()
  await submit()
  expect(await readResult()).toContain(requests.at(-1)!.reference)
  expect(requests).toHaveLength(filed + 1)
  expect(app.books('Harvest').booked).toEqual([])
  // OK now runs the service named in the substituted workflow. Its failure has to leave the result
  // on screen, so that a second OK can succeed.
  app.bank.failNext('RefreshAccountDetailsService', 'httpError')
  await tap('OK')
  await takeMessage()
  expect(await readResult()).toContain(requests.at(-1)!.reference)
  expect(await readRows()).toMatchObject({ Addressee: 'Meera Pillai' })
  await tap('OK')
  await tapRow('My requests')
  await sees('Cheque book for 501004471926')

  requests.at(-1)!.carryOut!()
  expect(app.books('Harvest').booked).toEqual(['-75.00 Cheque book'])
  // The count taken at the start cuts off the older books, so one new book of 25 leaves remains.
  expect(booksOf(household!).slice(books)).toMatchObject([{ leaves: 25 }])

  await chooseInMenu('Cheques')
  await tapRow('Order a cheque book')
  expect(await field('Addressee').inputValue()).toBe('')
  await tap('Back')
  await tapRow('Cheque status')
  await fillIn({ Account: 'Household - XXXX1926' })
  await submit()
  // The newest book comes first. The old one has 25 leaves, 000417 to 000441, so the new one
  // begins at 000442.
  expect(await readList()).toEqual(['000442', '000417'])
  await tapRow('000417')
  await tap('View 000417')
  expect(await readRows()).toEqual(CHEQUE)
  await tap('Back')
  await sees('000441')
})

it('leaves a company’s order to the approvers of this one, and to no earlier ones', async () => {
  await app.signIn('company')
  await tap('Services')
  await tapRow('Savings and current accounts')
  await tapRow('Order a cheque book')
  await fillIn({
    ...ORDER,
    'For the account': 'Wages - XXXX4002',
    'Charge the fee to': 'Operations - XXXX4001',
    Addressee: 'Chittur Taluk Dairy Farmers’ Cooperative Society Ltd',
    'PIN code and state': '679101 Kerala',
  })
  await submit()
  // Going back drops this choice. The order must then wait for the director chosen the second
  // time.
  await fillIn({ Director: 'anita.rao' })
  await tap('Back')
  await submit()
  await authorise(CODE, { Director: 'vikram.joshi' })
  expect(await readResult()).toContain('Waits for approval by vikram.joshi')
  app.approveAll()
  expect(requestsOf(app.customer('company')).at(-1)).toMatchObject({
    description: 'Cheque book for 502007754002',
  })
})

it('shows the image of a paid cheque, and keeps the search when there is none', async () => {
  await app.signIn()
  await chooseInMenu('Cheques')
  await tapRow('View a cheque')
  // The form stays open after a refusal, so the next round can fill it in at once. 421 lies within
  // the book from 417 to 441 but is unpaid, which is refused differently from a number outside it.
  for (const [number, reason] of [
    ['', 'marked fields'],
    ['421', 'not been paid'],
    ['104522', 'not from a cheque book'],
  ] as const) {
    await fillIn({ Account: 'Household - XXXX1926', 'Cheque number': number })
    await submit()
    expect(await takeMessage()).toContain(reason)
  }
  await fillIn({ 'Cheque number': '417' })
  await submit()
  expect(await readRows()).toEqual(CHEQUE)
  await tap('Enlarge')
  await seesPicture()
  // The page behind has a picture with the same alternative text, so the search is limited to the
  // dialog.
  const enlarged = page.getByRole('dialog').getByAltText('Front of the cheque')
  await enlarged.press('ArrowRight')
  await expect.poll(() => enlarged.evaluate(picture => picture.parentElement!.scrollLeft)).toBeGreaterThan(0)
  await tap('Close')
  await tap('Back')
  expect(await field('Cheque number').inputValue()).toBe('417')
  await fillIn({ 'Cheque number': '418' })
  await submit()
  expect(await readRows()).toMatchObject({ Status: 'Unpaid' })
  await seesPicture()
})

it('leads from a transaction to its cheque, and back to the same list', async () => {
  await app.signIn('retail', '?phone=android')
  await tapRow('Household')
  await tapRow('Cheque to Nila')
  // After this failure the list must still page forwards and back, and the second attempt must
  // open the cheque.
  app.bank.failNext('ChequesDashboardViewService', 'httpError')
  await tap('View the cheque')
  await takeMessage()
  await tap('Next')
  await sees('Paddy procurement')
  await tap('Previous')
  await tapRow('Cheque to Nila')
  await tap('View the cheque')
  expect(await readRows()).toEqual(CHEQUE)
  await seesPicture()
  // Both before the page has changed.
  await button('Back').evaluate((one: HTMLElement) => [one.click(), one.click()])
  // This row stands on the list, so the second click did not lead a page further back.
  await sees('Krishna Stores')

  await tap('Search')
  await submit()
  await sees('Search results')
  await tapRow('Cheque to Nila')
  await tap('View the cheque')
  await seesPicture()
  await pressBackKey()
  await sees('Search results')

  await tapRow('Cheque to Nila')
  await tap('View the cheque')
  await seesPicture()
  // Leaves the image by the menu. Back must then lead to the search form for cheques, no longer to
  // the transactions.
  await chooseInMenu('Cheques')
  await tapRow('View a cheque')
  expect(await field('Cheque number').inputValue()).toBe('')
  await fillIn({ Account: 'Household - XXXX1926', 'Cheque number': '417' })
  await submit()
  await seesPicture()
  await tap('Back')
  await field('Cheque number').waitFor()
})

it('shows no cheque of the first account from the transactions of a loan', async () => {
  // Gives the loan's transaction the number of a cheque that does exist, but on Household. Replies
  // without remarks stay as they are.
  app.editReplies(([details]) => {
    if (details?.transactionRemarks) details.instrumentId = '000417'
  })
  await app.signIn()
  await tapRow('XXXX0082')
  await tapRow('Monthly instalment')
  await tap('View the cheque')
  expect(await takeMessage()).toContain('not from a cheque book of this account')
})
