/*
 * Walks through the bill pages in a browser against the simulated bank, and checks both what the
 * pages show and what the bank has booked. A test signs in, finds a biller or an earlier payment,
 * and goes on through amount, account and confirmation. The helpers act on whatever page is open,
 * so their calls must keep the order of the pages. Replies and workflows are changed before the
 * step that asks for them. The exact lists of bookings hold only where a test starts with nothing
 * booked.
 */
import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import workflow from '../public/navigation/networkBills/templates/NetworkBillsWorkflow.json'
import { networkPaymentsOf } from '../simulator/bank/billNetwork/bills'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import { useApp } from './app'
import { editedWorkflow } from './fixtures/editedWorkflow'
import { page } from './phone'
import {
  authorise,
  chooseInMenu,
  chooseService,
  CODE,
  field,
  fillIn,
  readList,
  readResult,
  readRows,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

/** On the sheet that lies over the kinds of bills. */
const tapBiller = (name: string) => page.getByRole('dialog').getByRole('button', { name }).first().click()

/**
 * Stops right after sending the codes, without waiting for an outcome. The caller must next read
 * either the message of a refusal or the page with the bill.
 */
async function fetchBill(kind: string, biller: string, codes: Record<string, string>): Promise<void> {
  await tapRow(kind)
  await tapBiller(biller)
  await fillIn(codes)
  await submit()
}

/**
 * Starts from Home, so that it serves both straight after signing in and from the result page of a
 * payment.
 */
async function openPayments(): Promise<void> {
  await chooseInMenu('Home')
  await tap('Services')
  await chooseService('More services', 'Pay a bill again')
}

it('fetches a bill, and pays it once and within the bounds of its biller', async () => {
  const codes = { 'Consumer number': '2204817730021', 'Section code': 'OT04' }
  // It is still yesterday there.
  await app.takePhoneIn('America/Los_Angeles')
  await app.signIn()
  await chooseInMenu('Pay a bill by its number')
  // '220' is one character short of the minimum of 4, but the section code is empty too. The
  // missing field is told first, and the length is told once both fields are filled.
  await fetchBill('Electricity', 'Nila Electricity Board', { 'Consumer number': '220' })
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ 'Section code': 'OT04' })
  await submit()
  expect(await takeMessage()).toBe('Consumer number: 4 to 13 characters')
  await fillIn(codes)
  await submit()
  expect(await readRows()).toMatchObject({
    Biller: 'Nila Electricity Board',
    'Consumer number': '2204817730021',
  })

  // The amount the page proposes, kept to work out what must be left of the bill after a part of
  // it is paid.
  const open = await field('Amount to pay').inputValue()
  // Each problem must show twice: on the page as soon as the amount is filled in, and as a message
  // when it is submitted all the same. 99 lies just below the lower bound of 100.
  for (const [amount, problem] of [
    ['99', 'Enter an amount from INR 100 to INR 25,000.'],
    ['1.2.3', 'Please check the amount. It can have only one decimal point.'],
  ] as const) {
    await fillIn({ 'Amount to pay': amount })
    await sees(problem)
    await submit()
    expect(await takeMessage()).toBe(problem)
  }
  await fillIn({ 'Amount to pay': '250.509' })
  await submit()
  expect(await takeMessage()).toBe('An amount in INR has at most 2 decimals.')
  // The app has led back to the field: typing still takes the place of what was refused.
  await field('Amount to pay').click()
  // Real keys are needed here. Were the refused 250.509 still in the field, old and new text would
  // run together and the next page could not show INR 250.50.
  await page.keyboard.type('250.50')
  await submit()
  expect(await readRows()).toMatchObject({ Amount: 'INR 250.50' })
  await tap('Back')
  expect(await field('Amount to pay').inputValue()).toBe('250.50')
  // The first submit leaves the amount page. The second sends the page after it with no account
  // chosen, and is refused.
  await submit()
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  // With 'Others' as the note, the own words take its place: the row Note reads 'March', and so
  // does the end of the booking.
  await fillIn({
    From: 'Shop - 502001183340',
    'Note (optional)': 'Others',
    'Your own words (optional)': 'March',
  })
  await submit()
  await tap('Back')
  expect(await field('Your own words (optional)').inputValue()).toBe('March')
  await submit()
  expect(await readRows()).toMatchObject({
    Request: 'Pay a bill',
    From: 'Shop - 502001183340',
    'Consumer number': '2204817730021',
    Amount: 'INR 250.50',
    Note: 'March',
  })

  // The reply to the payment is lost, so a message comes where the result should be. The submit
  // that follows gets the result without another code, and the single booking below shows that the
  // money left the account once.
  app.bank.failNext('NetworkPaymentSubmitService', 'replyLost')
  await authorise(CODE)
  await takeMessage()
  await submit()
  expect(await readResult()).toBe('INR 250.50 of the bill is paid.')
  expect(await readRows()).toMatchObject({
    'Paid from': 'Shop',
    'Your account number': '502001183340',
    'Consumer number': '2204817730021',
    'Reference number': networkPaymentsOf(app.customer()).at(-1)!.requestId,
  })
  expect(app.books('Shop').booked).toEqual(['-250.50 Bill payment to Nila Electricity Board: March'])

  await chooseInMenu('Pay a bill by its number')
  await fetchBill('Electricity', 'Nila Electricity Board', codes)
  await sees('Amount to pay')
  // A part payment lowers the open bill by what was paid: of 1,000.00 there would be 749.50 left.
  // The difference is one of floating-point numbers, so it is compared to within half a hundredth.
  expect(Number(await field('Amount to pay').inputValue())).toBeCloseTo(Number(open) - 250.5)
  // Back undoes one step at a time: from the amount to the codes, from there to the billers, and
  // at last to the kinds of bills.
  await tap('Back')
  await tap('Back')
  expect(await readList()).toEqual(['Nila Electricity Board', 'Palakkad Power Supply'])
  await tap('Back')
  await sees('What kind of bill is it?')
})

// The first value completes the name of the test. The second replaces the bank's list of payees,
// with nothing or with a payee who is not the biller. In both cases the money must go to the
// biller.
it.each([
  ['offers no account of its biller', []],
  [
    'sends the customer’s own payees',
    [{ beneficiaryIndex: 0, beneficiaryNickName: 'Ravi Kumar', networkID: 'WIB' }],
  ],
])('pays a bill to its biller also where the bank %s', async (_, beneficiaryList) => {
  const rows = { Biller: 'Sahya Dish TV', Amount: 'INR 300.00' }
  await app.signIn()
  // Changes just the records that carry a list of payees, in place. The check of `record` lets
  // replies without one pass.
  app.editReplies(
    ([record]) => record && 'beneficiaryList' in record && Object.assign(record, { beneficiaryList }),
  )
  await chooseInMenu('Pay a bill by its number')
  await fetchBill('Television', 'Sahya Dish TV', { 'Smart card number': '20348817755' })
  await fillIn({ 'Amount to pay': '300' })
  await submit()
  expect(await readRows()).toMatchObject({ To: 'Sahya Dish TV' })
  await fillIn({ From: 'Shop - 502001183340' })
  await submit()
  expect(await readRows()).toMatchObject(rows)
  // toMatchObject ignores rows it was not asked about, so the absence of this one needs a check of
  // its own.
  expect(await readRows()).not.toHaveProperty('Paid to')
  await authorise(CODE)
  await readResult()
  expect(await readRows()).toMatchObject(rows)
  expect(app.books('Shop').booked).toEqual(['-300.00 Bill payment to Sahya Dish TV'])

  await openPayments()
  await tapRow('Sahya Dish TV')
  await tap('Pay again')
  // Biller and amount are not typed again. The row of INR 300.00 must come about without them.
  await fillIn({ From: 'Shop - 502001183340' })
  await submit()
  expect(await readRows()).toMatchObject(rows)
})

it('repeats a payment with the bill that is open now, and never the same one', async () => {
  // The callback reads `told` anew for each reply. Giving it another value therefore changes the
  // replies from then on, and an empty object leaves them as they are.
  let told = {}
  app.editReplies(([first]) => first && Object.assign(first, told))
  await app.signIn()
  await openPayments()
  const repeat = async () => {
    await tapRow('Palakkad Power Supply')
    expect(await readRows()).toMatchObject({ Amount: 'INR 742.00', 'Paid from': 'Household - 501004471926' })
    await tap('Pay again')
  }
  await repeat()
  await fillIn({
    From: 'Shop - 502001183340',
    'Note (optional)': 'An older bill',
    'Paid for (optional)': 'Home',
  })
  // The charge is told while the payment is being checked and is gone from the replies after that.
  // The row 'Bank charge' beside the OTP, reached twice, thus shows that the app has kept it.
  told = { CHARGE_AMT: 'INR|5.00' }
  await submit()
  // The consumer number is that of the old payment, but the amount is the bill of now: INR
  // 1,593.71, not the 742.00 paid then.
  expect(await readRows()).toMatchObject({
    'Consumer number': '1150048817301',
    Amount: 'INR 1,593.71',
    Note: 'An older bill',
    'Paid for': 'Home',
  })
  told = {}
  await tap('Continue')
  await field('OTP').waitFor()
  await tap('Back')
  await tap('Continue')
  await field('OTP').waitFor()
  expect(await readRows()).toMatchObject({ 'Bank charge': 'INR 5.00' })
  await authorise({ OTP: '000000' })
  expect(await takeMessage()).toContain('not right')
  await authorise(CODE)
  expect(await readResult()).toBe('The bill is paid.')
  expect(app.books('Shop').booked).toEqual([
    '-1593.71 Bill payment to Palakkad Power Supply: An older bill, Home',
  ])

  await openPayments()
  // The payment just made stands in the list under the same biller, so the older one is picked by
  // its date.
  await page.getByRole('button', { name: '02-03-2025' }).click()
  await tap('Pay again')
  expect(await takeMessage()).toBe('This bill is paid already.')
  await seesHeading('Palakkad Power Supply')
})

it('tells the numbers of a payment that has failed', async () => {
  // A failed payment is led to the page that otherwise tells of success, so that its rows can be
  // read.
  const json = editedWorkflow(workflow, {
    onQuickPaySubmitClick: { errorPage: { pageName: 'BBPSQuickPaySuccessPage' } },
  })
  // Adds the two numbers to failures alone. The wrong OTP below brings one about, and toEqual then
  // allows no row besides these two.
  app.editReplies(([first]) => {
    if (first?.errorMessage) Object.assign(first, { txnRefId: 'NBP77', invoiceNo: 'B12' })
  })
  await app.takePhone()
  // The route must stand before the app asks for its workflow, or the unchanged one is loaded.
  await page.route('**/NetworkBillsWorkflow.json', route => route.fulfill({ json }))
  await app.signIn()
  await chooseInMenu('Pay a bill by its number')
  await fetchBill('Television', 'Sahya Dish TV', { 'Smart card number': '20348817755' })
  await fillIn({ 'Amount to pay': '300' })
  await submit()
  await fillIn({ From: 'Shop - 502001183340' })
  await submit()
  await authorise({ OTP: '000000' })
  await takeMessage()
  expect(await readRows()).toEqual({ 'Bill number': 'B12', 'Reference number': 'NBP77' })
  expect(app.books('Shop').booked).toEqual([])
})

it('lets a company’s payment wait for its approvers, and pays the next one on its day', async () => {
  const day = dayjs().add(3, 'day')
  const approver = { Director: 'anita.rao' }
  await app.signIn('company')
  await chooseInMenu('Pay a bill by its number')
  await fetchBill('Television', 'Sahya Dish TV', { 'Smart card number': '20348817755' })
  await fillIn({ 'Amount to pay': '300' })
  await submit()
  await fillIn({ From: 'Wages - 502007754002' })
  await submit()
  await authorise(CODE, approver)
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  // The approval is what moves the money: before approveAll the books stay empty, after it they
  // hold the payment.
  expect(app.books('Wages', 'company').booked).toEqual([])
  app.approveAll()
  expect(app.books('Wages', 'company').booked).toEqual(['-300.00 Bill payment to Sahya Dish TV'])

  await openPayments()
  await tapRow('Sahya Dish TV')
  await tap('Pay again')
  await fillIn({ From: 'Wages - 502007754002', 'Payment date': day.format('DD-MM-YYYY') })
  await submit()
  await tap('Continue')
  // With a payment date, the approver is asked for in a dialog before the code, so the two are
  // given one after the other.
  await page.getByRole('dialog').waitFor()
  await authorise(approver)
  await authorise(CODE)
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  app.approveAll()
  // The amount is in hundredths, so INR 300.00 is 30000n. The page takes a date without a time,
  // hence the start of that day.
  expect(transfersOf(app.bank).scheduled.at(-1)).toMatchObject({
    to: { name: 'Sahya Dish TV' },
    amount: 30000n,
    schedule: { first: day.startOf('day').toDate() },
  })
})

it('scrolls through a hundred billers as far as a swipe carries', async () => {
  await app.signIn()
  app.editReplies(([record]) => {
    if (!record || !('billerList' in record)) return
    const names = Array.from({ length: 100 }, (_, at) => `Biller ${at + 101}`)
    record.billerList = names.map(billerName => ({ billerNumber: billerName, billerName }))
  })
  await chooseInMenu('Pay a bill by its number')
  await tapRow('Electricity')
  const sheet = page.getByRole('dialog')
  // Waits until the long list is laid out. Over three times the height of the sheet leaves more
  // than two heights to scroll.
  await expect.poll(() => sheet.evaluate(one => one.scrollHeight / one.clientHeight)).toBeGreaterThan(3)
  await sheet.hover()
  // A busy browser can lose the swipe. One that has moved the sheet is never repeated.
  await expect
    .poll(async () => {
      // The position is read before the wheel turns, so a swipe shows its effect in the next round
      // of the poll. A sheet at 0 is swiped again.
      const scrolled = await sheet.evaluate(one => one.scrollTop)
      if (!scrolled) await page.mouse.wheel(0, 1400)
      return scrolled
    })
    .toBeGreaterThanOrEqual(1400)
})
