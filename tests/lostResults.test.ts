/*
 * Loses replies of the simulated bank on purpose and checks that the app says so, warns before a
 * repetition and shows no figures from before. The tables `journeys` and `changes` describe
 * requests that book money and requests that alter a list; a shared test runs through each table.
 * With 'replyLost' the bank has carried out the request, with 'dropped' it has not. `failNext`
 * therefore has to be set before the request it is meant for is confirmed, and the outcome is read
 * from `app.books` or from the list shown afterwards.
 */
import { expect, it } from 'vitest'
import creditCards from '../public/navigation/creditCards/templates/CreditCardWorkflow.json'
import type { AdapterName } from '../simulator/bank/adapters'
import type { CodeName } from '../simulator/codes'
import { ifTold, namedIfTold, useApp } from './app'
import { loseConnection, page, pressOnSheet, qrCode, regainConnection, showToPhone } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
  chooseService,
  CODE,
  enterTransfer,
  field,
  fillIn,
  heading,
  messageBox,
  openInUpi,
  optionsOf,
  PASSWORD,
  readList,
  readPage,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
  type Form,
} from './words'

const app = useApp()

/**
 * The account whose books the shared test reads unless a journey names another. A new journey
 * should pay from it or set `account`.
 */
const HARVEST = 'Harvest - 501004475538'
const FROM = { From: HARVEST }
const TERMS = { 'I accept the terms and conditions': true }

/**
 * The shared test calls `begin`, fills in `form`, submits, and confirms with `proof`. Without
 * `proof` it takes the transaction password, and without `userId` the customer who signs in by
 * default.
 */
interface Journey {
  userId?: string
  /** Where the way there leads by a page of its own, such as a list. */
  begin(): Promise<void>
  form?: Form
  proof?: Form
  /** Carries out the request. */
  adapter: AdapterName
  /**
   * The name by which `app.books` finds the account, not its number.
   */
  account?: string
  /** What the request puts on the account's statement. */
  booked: string
}

/**
 * Pages differ in the label of the first field but share that of the second. `twice('Account
 * number', '4471002981653')` fills both with the same number.
 */
const twice = (label: string, number: string) => ({ [label]: number, 'Account number again': number })
/**
 * Starts from the menu, so it also works from the page on which a lost request has left the
 * customer.
 */
async function quickPay(way: string): Promise<void> {
  await chooseInMenu('Send money')
  await tap('To somebody new')
  await tapRow(way)
}
/**
 * Stops on the form behind the terms, so that `form` holds nothing but the deposit itself.
 */
async function agreeTo(name: string): Promise<void> {
  await tap('Services')
  await tapRow(name)
  await fillIn(TERMS)
  await submit()
}

/**
 * The keys complete the name of the test. Each `begin` runs twice in one test, the second time
 * after the bank has booked the request, so it has to start from controls at hand on both
 * occasions and must not use up what it needs.
 */
const journeys: Record<string, Journey> = {
  'a transfer': {
    async begin() {
      await enterTransfer({ 'Transfer type': 'NEFT' })
    },
    form: { ...FROM, To: 'Amma - 30771204558', Amount: '75' },
    adapter: 'FundsTransferSubmitService',
    booked: '-75.00 NEFT to Amma',
  },
  'a transfer of the older page': {
    userId: 'everything',
    // The payee is picked within the dialog, so that a button with the same name on the page
    // beneath can't be hit.
    async begin() {
      await chooseInMenu('Older way to send money')
      await tapRow('To Choose a payee')
      await page.getByRole('dialog').getByRole('button', { name: 'Joseph' }).click()
    },
    form: { 'I accept the terms for transfers': true, Amount: '75' },
    adapter: 'TabbedWithinBankTransferSubmitService',
    account: 'Household',
    booked: '-75.00 Transfer to Joseph',
  },
  'the bill of a registered biller': {
    async begin() {
      await chooseInMenu('Send money on a date')
      await tapRow('Home Power')
    },
    form: { ...FROM, Amount: '75' },
    adapter: 'BillPaymentSubmitService',
    booked: '-75.00 Bill payment to Home Power',
  },
  'a quick payment at this bank': {
    // The first submit sends the account number and the second leaves the page after it, so only
    // the amount is left for `form`.
    async begin() {
      await quickPay('To an account at our bank')
      await fillIn({ ...FROM, ...twice("Payee's account number", '501006119027') })
      await submit()
      await submit()
    },
    form: { Amount: '75' },
    proof: CODE,
    adapter: 'QuickPaySubmitService',
    booked: '-75.00 Transfer to Farida Khan',
  },
  'a quick payment at another bank': {
    begin: () => quickPay('To an account at another bank'),
    form: {
      ...FROM,
      ...twice('Account number', '4471002981653'),
      IFSC: 'KVRN0001207',
      'Name on the account': 'Ravi Kumar',
      Amount: '75',
    },
    proof: CODE,
    adapter: 'QuickIfscSubmitService',
    booked: '-75.00 IMPS to Ravi Kumar',
  },
  'a quick payment to a mobile number': {
    // No name is entered here, so the statement carries the mobile number instead.
    begin: () => chooseInMenu('Send money to a mobile number'),
    form: { ...FROM, "Payee's mobile number": '9447033120', "Payee's bank": 'Sundel Bank', Amount: '75' },
    proof: CODE,
    adapter: 'QuickMobileSubmitService',
    booked: '-75.00 IMPS to 9447033120',
  },
  'IMPS to somebody new': {
    // The way leads through a payment to an existing payee, where the customer then changes to
    // somebody new. The statement shows the account number, as no name is entered.
    async begin() {
      await chooseInMenu('Send money on a date')
      await tapRow('Joseph')
      await tap('To somebody new')
      await tapRow('IMPS')
    },
    form: {
      "Payee's account number": '30771209914',
      IFSC: 'KVRN0001207',
      Amount: '750',
      ...FROM,
    },
    proof: CODE,
    adapter: 'AdhocIMPSAccountSubmitService',
    booked: '-750.00 IMPS to 30771209914',
  },
  'IMPS to a payee': {
    async begin() {
      await chooseInMenu('Payees')
      await tapRow('Thankam')
      await tap('Send money')
    },
    form: { ...FROM, Amount: '75' },
    adapter: 'IMPSTransferSubmitService',
    booked: '-75.00 IMPS to Thankam',
  },
  'a credit card': {
    async begin() {
      await chooseInMenu('Credit cards')
      await tap('Pay the card')
    },
    form: { ...FROM, Amount: '75' },
    adapter: 'CreditCardPaymentSubmitService',
    booked: '-75.00 Credit card payment to Everyday',
  },
  'a merchant': {
    userId: 'everything',
    // The scanned code leaves the amount open, so it comes from `form`. `satisfies` lets the
    // compiler check the code's name. The purpose 'Milk' has to reappear in the booked line.
    async begin() {
      await chooseInMenu('Scan and pay')
      await tapRow('Pay a shop')
      await pressOnSheet('openAmount' satisfies CodeName)
    },
    form: { 'Pay with card': 'XXXX2680', Amount: '75', 'Purpose (optional)': 'Milk' },
    proof: CODE,
    adapter: 'MerchantPaymentSubmitService',
    account: 'Household',
    booked: '-75.00 Merchant payment to Green Valley Dairy: Milk, store Market Road',
  },
  'a bill of the network': {
    // Number and amount have pages of their own, hence two submits here, and the 250 is not part
    // of `form`. The customer's own words, 'March', end up on the statement.
    async begin() {
      await chooseInMenu('Pay a bill by its number')
      await tapRow('Electricity')
      await page.getByRole('dialog').getByRole('button', { name: 'Nila Electricity Board' }).first().click()
      await fillIn({ 'Consumer number': '2204817730021', 'Section code': 'OT04' })
      await submit()
      await fillIn({ 'Amount to pay': '250' })
      await submit()
    },
    form: { ...FROM, 'Note (optional)': 'Others', 'Your own words (optional)': 'March' },
    proof: CODE,
    adapter: 'NetworkPaymentSubmitService',
    booked: '-250.00 Bill payment to Nila Electricity Board: March',
  },
  'a scanned bill': {
    // The code itself names the biller and the 75.00, so `form` adds no more than the account.
    async begin() {
      await chooseInMenu('Scan a bill')
      const billPayment = {
        billerName: 'Sahya Dish TV',
        billerAmount: '75.00',
        billerCurrency: 'INR',
        billerCode0: '20348817755',
      }
      await showToPhone(qrCode(JSON.stringify({ billPayment })))
      await submit()
    },
    form: FROM,
    proof: CODE,
    adapter: 'AdhocBillPaymentSubmitService',
    booked: '-75.00 Bill payment to Sahya Dish TV',
  },
  'a recharge': {
    begin: () => chooseInMenu('Recharge a mobile'),
    form: {
      'Mobile number (10 digits)': '9847012345',
      Operator: 'VODAFONE PREPAID',
      'Region (circle)': 'Kerala',
      Amount: '75',
      ...FROM,
    },
    proof: CODE,
    adapter: 'RechargeSubmitService',
    booked: '-75.00 Mobile recharge to VODAFONE PREPAID',
  },
  'a fixed deposit': {
    // Opening the deposit takes the whole 20000 from the account at once, which is the line to
    // look for.
    begin: () => agreeTo('Open a fixed deposit'),
    form: {
      'Pay from': namedIfTold('XXXX5538', 'Harvest'),
      'Kind of deposit': 'Normal',
      'At maturity': 'Pay it out',
      Amount: '20000',
      Months: '12',
      Interest: 'Paid out regularly',
      'Interest is paid': 'Every three months',
      'Same nominee': 'Yes',
    },
    adapter: 'FixedDepositSubmitService',
    booked: '-20000.00 Deposit',
  },
  'a recurring deposit': {
    // The first instalment of 1500 is booked when the deposit is opened, although later ones fall
    // on the 5th.
    begin: () => agreeTo('Open a recurring deposit'),
    form: {
      'Monthly instalment': '1500',
      Years: '1',
      'Pay from': namedIfTold('XXXX5538', 'Harvest'),
      'Same nominee': 'No',
      'Pay automatically': 'Yes',
      'Day of the month': '5',
    },
    adapter: 'RecurringDepositSubmitService',
    booked: '-1500.00 Deposit',
  },
  'a withdrawal': {
    // Money comes into the account here, so the line has no minus sign.
    async begin() {
      await tap('Services')
      await chooseService('Deposits', 'Withdraw part of a deposit')
    },
    form: {
      Deposit: namedIfTold('601000927715', 'School fees'),
      'Amount to withdraw': '1000',
      'How you get the money': 'To my account',
      'Paid into': namedIfTold('501004475538', 'Harvest'),
    },
    adapter: 'BreakDepositSubmitService',
    booked: '1000.00 Deposit',
  },
}

// Asks for the same thing twice. The first request is booked but its reply is lost, and the
// customer leaves. The second is stopped before its confirmation by a notice of what was done
// already, and on submitting by the reminder that a result never came.
it.each(Object.entries(journeys))(
  '%s whose result is lost is told of before it is asked for again',
  async (_, { userId, begin, form = {}, proof = PASSWORD, adapter, account = 'Harvest', booked: line }) => {
    const booked = () => app.books(account, userId).booked
    // Has to repeat the request with the very same entries, as the notice is about having done
    // this already.
    async function ask(): Promise<void> {
      await begin()
      await fillIn(form)
      await submit()
    }
    await app.signIn(userId, '?phone=android')
    await ask()
    app.bank.failNext(adapter, 'replyLost')
    await authorise(proof)
    expect(await takeMessage()).toContain('Check whether')
    // Some confirmations are pages with a 'Back' and others are dialogs with a button of their
    // own. The last match is taken, and 'Yes' then agrees to leave.
    await button('Back').or(page.locator('.confirmation-dialog button[type=button]')).last().click()
    await tap('Yes')
    await sees(/Last login/)
    // The list must hold exactly one entry: none would mean that the request was never carried
    // out, two that it was sent twice. `stringContaining` allows for further text in the line.
    expect(booked()).toEqual([expect.stringContaining(line)])

    // The earlier message has been taken and the page left, so what comes now has to be the app's
    // own memory of the request.
    await ask()
    expect(await takeMessage()).toContain('You have done this already: ')
    await submit()
    expect(await takeMessage()).toContain('The result of your last request never came')
  },
)

// A payment for a later day can't be proved by the statement. Its date in the list of scheduled
// transfers, to which 'Yes' leads, takes the place of the booked line.
it('a payment on a date whose result is lost stands among the scheduled transfers', async () => {
  await app.signIn()
  await chooseInMenu('Send money on a date')
  await tapRow('Amma')
  await fillIn({
    ...FROM,
    Amount: '75',
    'How often': 'Once',
    Date: '20-03-2025',
    'On a holiday': 'Pay the day after',
  })
  await submit()
  await sees('Transaction password')
  // While the form can't be had, the way back leaves the transfer as it is.
  await loseConnection()
  await tap('Back')
  await takeMessage()
  await regainConnection()
  // The attempt to go back without a connection must have left the confirmation intact, or there
  // would be nothing to authorise here.
  app.bank.failNext('ScheduledTransferSubmitService', 'replyLost')
  await authorise(PASSWORD)
  await takeMessage()
  await tap('Back')
  await tap('Yes')
  await sees('20-03-2025')
})

/**
 * Holds the account as well as the date, so it can be filled in where a journey's own `form` is
 * left out.
 */
const LATER = { ...FROM, 'Payment date': '20-03-2025' }

// The two journeys differ in their way to the form but confirm through the same adapter, so the
// test below fails that one for both.
it.each([
  [
    'a bill of the network',
    async () => {
      // Takes over the way of the journey above but not its `form`, since the date has to be set
      // before the confirmation.
      await journeys['a bill of the network']!.begin()
      await fillIn(LATER)
    },
  ],
  [
    'a bill that is paid again',
    async () => {
      // This way has one page more, hence a submit here and another in the test.
      await tap('Services')
      await chooseService('More services', 'Pay a bill again')
      await tapRow('Palakkad Power Supply')
      await tap('Pay again')
      await fillIn(LATER)
      await submit()
    },
  ],
])('%s for a later date leads to the scheduled transfers when its result is lost', async (_, fill) => {
  await app.signIn()
  await fill()
  await submit()
  app.bank.failNext('NetworkPaymentSubmitService', 'replyLost')
  await authorise(CODE)
  await takeMessage()
  await tap('Back')
  await tap('Yes')
  await sees('20-03-2025')
  // The payment is scheduled, so the account must not have been charged yet.
  expect(app.books('Harvest').booked).toEqual([])
})

it('no old balance is shown after a payment when the accounts can’t be had', async () => {
  await app.signIn()
  await enterTransfer({ 'Transfer type': 'NEFT', ...FROM, To: 'Amma - 30771204558', Amount: '75' })
  await submit()
  await authorise(PASSWORD)
  await sees('The money is sent')
  // The payment has changed the balance, and now the accounts can't be fetched. The customer has
  // to stay on the result page, because the home page could only show the balance from before.
  app.bank.failNext('RefreshAccountDetailsService', 'httpError')
  await chooseInMenu('Home')
  await takeMessage()
  await sees('The money is sent')
})

it('no balance from before a lost result comes back with the reminder', async () => {
  // The amount is a parameter because the second request differs from the lost one: 76 instead of
  // 75 must still bring the reminder.
  const sendAgain = async (Amount: string) => {
    await fillIn({ "Payee's mobile number": '9447033120', "Payee's bank": 'Sundel Bank', Amount })
    await submit()
  }
  // 'No' leads back to the form, where 'Yes' would leave it. Waiting for the amount makes sure
  // that the page read afterwards is the form.
  const goBack = async () => {
    await tap('Back')
    await tap('No')
    await field('Amount').waitFor()
  }
  await app.signIn()
  await chooseInMenu('Send money to a mobile number')
  // The balance has to be seen once before the request; otherwise its absence later would prove
  // nothing.
  await sees('Available balance')
  await sendAgain('75')
  app.bank.failNext('QuickMobileSubmitService', 'replyLost')
  await authorise(CODE)
  await takeMessage()
  await goBack()
  await sendAgain('76')
  expect(await takeMessage()).toContain('The result of your last request never came')
  await goBack()
  // The bank has booked the 75, so the balance fetched before is no longer true. The form has to
  // do without one until the accounts are read again.
  expect(await readPage()).not.toContain('Available balance')
  // Going home fetches the accounts anew, after which the form may show a balance again, and it
  // must be the one in the books. Commas are removed because the books have none.
  await chooseInMenu('Home')
  await chooseInMenu('Send money to a mobile number')
  await sees('Available balance')
  expect((await readPage()).replaceAll(',', '')).toContain(app.books('Household').balance)
})

// Each row names the page to which the changed workflow leads after the failure, the service that
// fills this page, the menu entry that opens it, and the amount to pay.
it.each([
  ['card', { pageName: 'CreditCardLandingPage' }, 'CreditCardOverviewService', 'Credit cards', '78'],
  [
    'dashboard',
    { pageName: 'RetailUserDashboardPage', subFeature: 'Dashboard' },
    'RefreshAccountDetailsService',
    'Home',
    '79',
  ],
  [
    'list of past transfers',
    { pageName: 'MoveMoneyCompleteTransfersListPage', subFeature: 'PastTransfers' },
    'MoveMoneyLandingService',
    'Send money',
    '80',
  ],
  [
    'account',
    { pageName: 'RetailUserAccountsPage', subFeature: 'Dashboard' },
    'OperativeAccountService',
    'Home',
    '81',
  ],
] as const)(
  'no figure from before a lost result stands on the %s where a workflow leads there then',
  async (name, errorPage, adapter, entry, Amount) => {
    // Replaces the error page of the one step that confirms the card payment. The function is
    // called for every value in the file, null and plain strings included, hence `?.`.
    const body = JSON.stringify(creditCards, (_key, value) =>
      value?.eventName === 'onCreditConfirmClick' ? { ...value, errorPage } : value,
    )
    await app.takePhone()
    await page.route('**/CreditCardWorkflow.json', route => route.fulfill({ body }))
    await app.signIn()
    // The page is visited before the payment, so that the app holds old figures which could
    // wrongly come back.
    await chooseInMenu(entry)
    // An account's transactions lie one step behind the home page, so that row has to be opened
    // for its figures to be loaded.
    if (name === 'account') {
      await tapRow('Household')
      await sees('Transactions')
    } else await sees(/\d\.\d\d/)
    await chooseInMenu('Credit cards')
    await tap('Pay the card')
    await fillIn({ Amount })
    await submit()
    app.bank.failNext('CreditCardPaymentSubmitService', 'replyLost')
    // Two failures in a row: the payment loses its reply, and then the page to which the workflow
    // leads can't fetch its figures. It must show none, rather than the old ones.
    app.bank.failNext(adapter, 'dropped')
    await authorise(PASSWORD)
    // The next message may stand there as soon as this one is gone.
    await messageBox().filter({ hasText: 'Check whether' }).getByRole('button', { name: 'OK' }).click()
    // Waits for the second message, told apart by its text. Without this, `takeMessage` might
    // still find the first one.
    await messageBox().filter({ hasNotText: 'Check whether' }).waitFor()
    await takeMessage()
    // Any number with two decimals counts as a figure from before, wherever it stands on the page.
    expect(await readPage()).not.toMatch(/\d\.\d\d/)
    await chooseInMenu(entry)
    await sees(/\d\.\d\d/)
    // From the home page the new balance of the account is expected. The other pages have to show
    // the payment itself, such as `78.00` for the card.
    const told = entry === 'Home' ? app.books('Household').balance : `${Amount}.00`
    expect((await readPage()).replaceAll(',', '')).toContain(told)
  },
)

it('a bill and a change whose results are lost lead back to no list from before', async () => {
  // Loses the reply and then goes back twice: 'No' leads from the confirmation to the form, and
  // the next 'Back' to the list. Both uses below end on the page with the rejected bills.
  const loseAndLeave = async (adapter: AdapterName) => {
    app.bank.failNext(adapter, 'replyLost')
    await authorise(PASSWORD)
    await takeMessage()
    await tap('Back')
    await tap('No')
    await field('Amount').waitFor()
    await tap('Back')
    await seesHeading('Rejected bills')
  }
  await app.signIn()
  await chooseInMenu('Send money')
  await tap('View')
  await tap('Pay')
  await fillIn({ From: 'Shop - 502001183340' })
  await submit()
  await loseAndLeave('PendingBillPaymentSubmitService')
  // The bank has taken the payment, so the bill must be gone. If its heading were still there, the
  // list would be the one from before.
  expect(await heading('Bills to pay').count()).toBe(0)

  await tapRow('Next:')
  await tapRow('Seed Merchant')
  await tap('Edit')
  await fillIn({ Amount: '2600' })
  await submit()
  // The lost result of the bill is still open, so a message has to be taken before the change can
  // be confirmed.
  await takeMessage()
  await loseAndLeave('ScheduledTransferEditSubmitService')
  await tapRow('Next:')
  // Only a list fetched again can show the new amount, as the app was never told that the change
  // had succeeded.
  await sees('INR 2,600.00')
})

/**
 * One row of the table `changes`. The shared test goes back from the confirmation, waits for
 * `heading` and looks for `thing` in what `list` returns.
 */
interface Change {
  userId?: string
  /** The way to the confirmation, from any page. */
  begin(): Promise<void>
  /** What the confirmation asks for. One that asks in a dialog has a button before it. */
  proof?: Form
  /**
   * Makes the test press that button first, as `proof` can't be entered until the dialog is open.
   */
  hasDialog?: true
  adapter: AdapterName
  /** Where the way back leads. */
  heading: string
  /**
   * Needed where the page shows no ordinary list; without it `readList` is used.
   */
  list?: () => Promise<string[]>
  /** It stands there until the bank has carried out the change. */
  thing: RegExp
}

/**
 * The buttons are tapped in the order given, so a question is answered by naming its button next,
 * as in 'Delete payee', 'Yes'.
 */
async function openPayee(name: string, ...buttons: string[]): Promise<void> {
  await chooseInMenu('Payees')
  await tapRow(name)
  for (const one of buttons) await tap(one)
}

/**
 * Each `begin` runs twice: once before the request is dropped and once before it is carried out.
 * `thing` has to match as long as the bank has not made the change and must not match afterwards.
 */
const changes: Record<string, Change> = {
  'a payee who is deleted': {
    begin: () => openPayee('Joseph', 'Delete payee', 'Yes'),
    proof: CODE,
    adapter: 'PayeeDeleteBeneficiarySubmitService',
    heading: 'Payees',
    thing: /Joseph/,
  },
  'an IMPS payee who is deleted': {
    // No 'Yes' is given here: this deletion goes straight on to the code.
    begin: () => openPayee('Thankam', 'Delete payee'),
    proof: CODE,
    adapter: 'IMPSDeletePayeeSubmitService',
    heading: 'Payees',
    thing: /Thankam/,
  },
  'a biller who is deleted': {
    begin: () => openPayee('Home Power', 'Delete biller', 'Yes'),
    proof: CODE,
    adapter: 'PayeeDeleteBillerSubmitService',
    heading: 'Payees',
    thing: /Palakkad Power Supply/,
  },
  'a UPI request that is paid': {
    userId: 'everything',
    // Where `ifTold` yields nothing, the row is found by its UPI address instead of the name.
    // `thing` ignores case so that it matches either.
    async begin() {
      await openInUpi('Requests to pay')
      await tapRow(ifTold('Lakshmi Nair') || 'lakshmi.nair@sundel')
      await tap('Pay')
    },
    hasDialog: true,
    adapter: 'UPIRequestApproveSubmitService',
    heading: 'Requests to pay',
    thing: /Lakshmi/i,
  },
  'a complaint about a UPI payment': {
    userId: 'everything',
    // The payment is searched for from 01-03-2025 on, so the form of the search has to be
    // submitted before its row can be tapped.
    async begin() {
      await openInUpi('UPI payments')
      await fillIn({ From: '01-03-2025' })
      await submit()
      await tapRow(ifTold('Ravi Kumar') || 'ravi.kumar@kaverin')
      await tap('Complain about this payment')
    },
    proof: { 'What is wrong?': 'It has not come' },
    adapter: 'UPIDisputeService',
    heading: 'Complaints about payments',
    // The complaints appear after a submit, and either outcome ends the wait. `thing` is the
    // sentence that there are none, so it disappears when the complaint has arrived, as a deleted
    // payee does elsewhere.
    async list() {
      await submit()
      await sees(/You made no complaint|DSR/)
      return [await readPage()]
    },
    thing: /You made no complaint/,
  },
  'a credit card that is blocked': {
    // Goes home first, because the second run starts on the page for blocking a card.
    async begin() {
      await chooseInMenu('Home')
      await tap('Services')
      await chooseService('Credit cards', 'Block a credit card')
      await fillIn({ 'Credit card': 'Everyday - XXXX3170', 'What happened?': 'Lost' })
      await submit()
    },
    proof: CODE,
    adapter: 'CreditCardBlockSubmitService',
    heading: 'Block a credit card',
    // The cards stand in a field to choose from, so its options are read; a blocked card is no
    // longer among them.
    list: () => optionsOf('Credit card'),
    thing: /Everyday/,
  },
}

// The order of the two failures matters. The dropped request leaves everything in place, so
// `begin` can be repeated; once the reply is lost, the bank has made the change and there would be
// nothing left to start from.
it.each(Object.entries(changes))(
  'the way back from %s shows what the bank has, whether or not a lost request has reached it',
  async (_, { userId, begin, proof = PASSWORD, hasDialog, adapter, heading, list = readList, thing }) => {
    // Confirms under the given failure, goes back and returns the list as one string, so that a
    // single pattern can be tried on it.
    async function lose(failure: 'dropped' | 'replyLost'): Promise<string> {
      if (hasDialog) await submit()
      app.bank.failNext(adapter, failure)
      await authorise(proof)
      expect(await takeMessage()).toContain('Check whether')
      await button('Back').or(page.locator('.confirmation-dialog button[type=button]')).last().click()
      await seesHeading(heading)
      return (await list()).join()
    }
    await app.signIn(userId)
    await begin()
    expect(await lose('dropped')).toMatch(thing)
    await begin()
    // The result of the dropped request is still unknown to the app, so the second attempt is met
    // by a message that has to be taken before confirming.
    await takeMessage()
    expect(await lose('replyLost')).not.toMatch(thing)
  },
)
