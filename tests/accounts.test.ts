/*
 * Looks at accounts the way a customer browses them: balances, transactions, particulars,
 * searches, MMIDs and linked profiles. The tests book entries or make requests fail at the
 * simulated bank while a page is open, then check that the page still belongs to the account it
 * names. Arrows move between accounts within a page, so much of the work is in checking that
 * details, searches and later requests follow them. Failures are set up just before the step that
 * should meet them.
 */
import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import { book } from '../simulator/bank/ledger'
import { paise } from '../simulator/bank/money'
import { ifTold, useApp } from './app'
import { inApp } from './inside'
import { page } from './phone'
import {
  button,
  chooseInMenu,
  fillIn,
  readList,
  readPage,
  readRows,
  sees,
  signOut,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

/** Says below the latest transactions where the others are. */
const EARLIER = 'look for earlier transactions'
/**
 * A negative number gives a day to come: -1 is tomorrow.
 */
const daysAgo = (days: number) => dayjs().subtract(days, 'day').format('DD-MM-YYYY')

it('shows balances that agree with the statements, whatever is booked meanwhile', async () => {
  await app.signIn('company')
  const [operations] = app.customer('company').accounts
  await sees('18,40,300.00')
  const greeting = await page.locator('.greeting').innerText()
  // Booked while the home page is open: 18,40,300.00 less 300 leaves 18,40,000.00, which the page
  // of the account must show with the new entry.
  book(operations!, paise('-300'), 'Diesel')
  await tapRow('Operations')
  await sees('Diesel')
  expect(await readPage()).toContain(ifTold('18,40,000.00'))

  // Booked behind the open page. Going back must fetch balances anew: 18,40,000.00 and 25 make
  // 18,40,025.00.
  book(operations!, paise('25'), 'Refund')
  await tapRow('Diesel')
  expect(await page.locator('.opened').innerText()).toContain('Diesel')
  await tap('Back')
  await sees('18,40,025.00')
  // Coming back refreshes the amounts but must not change the greeting.
  expect(await page.locator('.greeting').innerText()).toBe(greeting)

  await tapRow('Operations')
  // When the refresh on the way back fails, the customer stays with the transactions, which
  // include the refund by now.
  app.bank.failNext('RefreshAccountDetailsService', 'httpError')
  await tap('Back')
  await takeMessage()
  await sees('Refund')

  // Home is reached by another way this time, through the menu and OK, and has to be just as
  // fresh: 18,40,050.00.
  book(operations!, paise('25'), 'Refund')
  await chooseInMenu('About this app')
  await tap('OK')
  await sees('18,40,050.00')
})

it('asks about the account on screen, wherever the arrows have led and also when they fail', async () => {
  await app.signIn()
  await tapRow('Household')
  await page.locator('.transaction').first().waitFor()
  app.bank.failNext('OperativeAccountService', 'businessError')
  await tap('Next')
  await takeMessage()
  // The arrow failed, so the card must still show the first of three accounts. The pattern [^]*
  // also runs across line breaks.
  expect(await page.locator('.account-card').innerText()).toMatch(/Household[^]*1 \/ 3/)
  await tapRow('Cheque to Nila')
  await sees('000417')
  // Whichever way the request fails, the transaction opened before stays open, and its details
  // must not appear under another one.
  for (const failure of ['businessError', 'httpError'] as const) {
    app.bank.failNext('MiniStatementDetailsService', failure)
    await tapRow('Electricity bill')
    await takeMessage()
    expect(await page.locator('.transaction:has(.opened) .names').innerText()).toContain('Cheque to Nila')
  }

  await tap('Details')
  await sees('Total balance')
  // The arrow is used on the details here. The list of transactions opened next must have moved to
  // the second account as well.
  await tap('Next')
  await sees('Harvest')
  await tap('Transactions')
  await tapRow('Paddy procurement')
  expect(await page.locator('.opened').innerText()).toContain('Paddy procurement')
  // The cheque opened on the first account must leave no button behind on an entry that has none.
  expect(await button('View the cheque').count()).toBe(0)
  await tap('Next')
  await sees('no recent transactions')

  await tap('Back')
  await tapRow('Household')
  await sees('Krishna Stores')
})

it('searches by period, and says what is wrong with the dates', async () => {
  await app.signIn()
  await tapRow('Household')
  await tap('Search')
  await fillIn({ Period: 'Between two dates' })
  // The period starts 23 days ago. The ends tried are none, a day missing from the calendar, one
  // day before the start, and tomorrow, each with its own message.
  for (const [to, message] of [
    ['', 'enter a date in each marked field'],
    ['31-02-2020', 'a date that exists'],
    [daysAgo(24), 'must not be after'],
    [daysAgo(-1), 'or an earlier date'],
  ] as const) {
    await fillIn({ From: daysAgo(23), To: to })
    await submit()
    expect(await takeMessage()).toContain(message)
  }

  await fillIn({ To: daysAgo(5) })
  // Moves to the next account with the search form open. The dates stay, and the search must ask
  // about the new account.
  await tap('Next')
  await sees('Harvest')
  app.bank.failNext('OperativeAccountSearchService', 'httpError')
  await submit()
  await takeMessage()
  // The same search is sent again after the failure, with nothing typed anew.
  await submit()
  await sees('Search results')
  expect(await readList()).toEqual(['Hire of a harvester', 'Paddy procurement'])
  // The note on earlier transactions belongs to the latest ones, so it is missing from these
  // results and returns when the search is closed.
  expect(await readPage()).not.toContain(EARLIER)
  await tapRow('Paddy procurement')
  expect(await page.locator('.opened').innerText()).toContain('Paddy procurement')
  await tap('Close')
  await sees('Seed and fertiliser')
  await sees(EARLIER)

  await tap('Search')
  await fillIn({ Period: 'One day', Date: daysAgo(6) })
  await submit()
  await sees('No transactions were found')
  await tap('Next')
  await sees('no recent transactions')
})

// A deposit and a loan, which show other particulars than a savings account does.
it.each([
  ['School fees', 'Deposit opened', { Term: '24 months', 'Amount at maturity': 'INR 2,30,228.00' }],
  ['XXXX0082', 'Monthly instalment', { 'Amount granted': 'INR 3,30,000.00', 'Interest rate': '9.60%' }],
])('shows the particulars and the latest transactions of %s', async (account, transaction, particulars) => {
  await app.signIn()
  await tapRow(account)
  await tap('Details')
  expect(await readRows()).toMatchObject(particulars)
  await tap('Search')
  // Sent without choosing a period, the search gives the latest transactions, so the note on
  // earlier ones is expected here.
  await submit()
  await sees('Search results')
  expect(await readList()).toContain(transaction)
  await sees(EARLIER)
})

it('shows what the bank can give of an account, and asks for the rest again', async () => {
  // Read anew for each reply, so a test step can change which record fails. Undefined leaves the
  // replies whole.
  let missing: number | undefined
  app.editReplies(records => {
    // Picks out the replies that carry transactions, and lets the others through untouched.
    if (!records[0]?.transactions || missing === undefined) return
    // The session's key comes with the first record, whatever that tells.
    const { sessKey } = records[missing]!
    records[missing] = { sessKey, errorMessage: 'Try later.' }
  })
  await app.signIn()
  // Set after the sign-in. Record 0 brings the transactions: without it their list is missing,
  // while the details can still be read.
  missing = 0
  await tapRow('School fees')
  expect(await takeMessage()).toContain('Try later')
  await sees('could not be loaded')
  await tap('Details')
  expect(await readRows()).toMatchObject({ Term: '24 months' })
  // Now the particulars are missing and the transactions are there. The switch comes before the
  // arrow, because that asks for the next account.
  missing = 1
  await tap('Next')
  await takeMessage()
  await sees('could not be loaded')
  await tap('Transactions')
  await readList()
  await tap('Details')
  missing = undefined
  await tap('Try again')
  expect(await readRows()).toHaveProperty('Term')
})

it('keeps an MMID for the account that was browsed to', async () => {
  // Waits for a transaction of the second account first, so that each choice is made from that
  // account's page.
  const choose = async (name: string) => {
    await sees('Paddy procurement')
    await tap('MMID')
    await tapRow(name)
  }
  await app.signIn()
  await tapRow('Household')
  await tap('Next')
  await choose('Get an MMID')
  const details = await readRows()
  // The ending 5538 is that of the second account, reached by the arrow, not of the first one,
  // which was opened from home.
  expect(details).toMatchObject({ MMID: expect.stringMatching(/^\d{7}$/), Account: 'XXXX5538' })
  await tap('OK')
  await choose('View the MMID')
  expect(await readRows()).toEqual(details)
  await tapRow('by SMS')
  await tap('OK')
  await choose('Cancel the MMID')
  await tap('OK')
  await choose('View the MMID')
  // Asking the bank once more proves that the MMID is gone there, not just from the page.
  expect(await takeMessage()).toContain('no MMID')
})

it('opens the profile that the user chooses, and nothing of the other', async () => {
  await app.signIn('linked')
  app.bank.failNext('SwitchLinkedAccountDetailsService', 'businessError')
  await tapRow('Green Valley Dairy')
  await takeMessage()
  // With the switch refused, no profile is open yet, so there must be no menu to act from.
  expect(await button('Menu').count()).toBe(0)
  await tapRow('Green Valley Dairy')
  await tapRow('Operations')
  await sees('Milk union settlement')
  await chooseInMenu('Home')
  await sees('Green Valley Dairy')

  await signOut()
  await sees('Devika Menon')
  await fillIn({ Password: 'Linked@123' })
  await tap('Log in')
  await tapRow('Personal')
  await sees('61,340.00')
  // Reads the view models themselves, since data of the first profile could stay in them without
  // showing on a page.
  const inMemory = await inApp(({ root: { fields, dashboard } }) =>
    JSON.stringify([fields, dashboard.currSuccessResponse, dashboard.prevSuccessResponse]),
  )
  expect(inMemory).not.toMatch(/Operations|Milk union/)
})

it('opens the older search with an account chosen, and leads on to its transactions and details', async () => {
  await app.signIn('everything')
  const open = () => chooseInMenu('Older transaction search')
  // The search has an account and its balance without any choice by the user, and the details
  // opened from it concern the same account.
  await open()
  await sees('Household')
  await sees('73,400.00')
  await tap('Details')
  expect(await readRows()).toMatchObject(ifTold({ Status: 'Active' }))
  await open()
  await submit()
  await sees('Krishna Stores')
})
