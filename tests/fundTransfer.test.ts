/*
 * Sends money through the older form with its tabs and checks the result in the simulated bank's
 * books. Each test opens the form with `openTabs`, picks the two ends with `choose`, fills in the
 * rest, submits, answers the question that follows and authorises. On the way replies are lost and
 * the connection is cut, to show that money leaves once and that typed values survive.
 */
import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import { payeesOf } from '../simulator/bank/payees/payees'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import { asTold, useApp } from './app'
import { loseConnection, page, regainConnection } from './phone'
import {
  authorise,
  chooseInMenu,
  chooseTab,
  fillIn,
  PASSWORD,
  readResult,
  readRows,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
  valueOf,
} from './words'

const app = useApp()
const transfers = () => transfersOf(app.bank)
const TERMS = { 'I accept the terms for transfers': true }

/** Chooses one end of a transfer from its sheet. */
async function choose(end: string, name: string): Promise<void> {
  // `end` is the row's text together with its present choice, such as `From Household`. The name
  // is then sought inside the dialog alone, since the form behind it may show the same name.
  await tapRow(end)
  await page.getByRole('dialog').getByRole('button', { name }).click()
}

async function openTabs(): Promise<void> {
  await app.signIn('everything')
  await chooseInMenu('Older way to send money')
  await seesHeading('Send money')
}

it('pays in each tab, once, and begins the next transfer where the last one ended', async () => {
  await openTabs()
  await sees('INR 73,400.00')
  // Submitted while still empty, to fix the order of the complaints: first the terms, and the
  // marked fields only once the terms are accepted.
  await submit()
  expect(await takeMessage()).toContain('accept the terms')
  await fillIn(TERMS)
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await tap('Read the terms')
  await page.getByText('called back').waitFor()
  await tap('Done')
  await choose('To Choose a payee', 'Joseph')
  await fillIn({ Amount: '1250.5', 'Note (optional)': 'Well pump' })
  await submit()
  await page.getByRole('dialog', { name: /^Send .*1,250\.50 to Joseph\?$/ }).waitFor()
  await tap('Cancel')
  // The typed `1250.5` has become `1,250.50`, and cancelling the question must not clear it.
  expect(await valueOf('Amount')).toBe('1,250.50')
  await submit()
  // The reply to the next submit gets lost, so the customer authorises twice. The single booking
  // checked below proves that the repeat did not pay again.
  app.bank.failNext('TabbedWithinBankTransferSubmitService', 'replyLost')
  await authorise(PASSWORD)
  expect(await takeMessage()).toContain('Check whether')
  await authorise(PASSWORD)
  expect(await readResult()).toContain('The money is sent')
  expect(await readRows()).toMatchObject({ To: 'Joseph - 501005880114', Amount: asTold('INR 1,250.50') })
  expect(app.books('Household', 'everything').booked).toEqual(['-1250.50 Transfer to Joseph: Well pump'])

  await tap('OK')
  // 73,400.00 less 1,250.50 leaves 72,149.50, so the form shows the new balance without being
  // opened again.
  await sees('INR 72,149.50')
  expect(await valueOf('Amount')).toBe('')
  await chooseTab('My accounts')
  await choose('From Household', 'Workshop')
  await choose('To Choose an account', 'Household')
  await fillIn({ Currency: 'USD', Amount: '10' })
  await tap('Show the exchange rate')
  await sees('USD 1 = INR 83.10')
  await submit()
  await page.getByRole('dialog').getByText('USD 1 = INR 83.10').waitFor()
  await authorise(PASSWORD)
  expect(await readResult()).toContain('The money is sent')
  // The account is charged in rupees: 10 dollars at 83.10 make 831.00.
  expect(app.books('Workshop', 'everything').booked).toEqual(['-831.00 Transfer to Household'])
})

it('schedules a payment to another bank, and keeps the form when the connection is lost', async () => {
  // What a tab asks for may come with more records than it needs.
  app.editReplies(records => void (records[0]?.fromAccountList && records.push({})))
  await openTabs()
  // Cut after the form has opened but before the tab is chosen, so that it is the tab's own data
  // that fails to load and `Try again` has something to fetch.
  await loseConnection()
  await chooseTab('Other banks')
  await takeMessage()
  await sees('could not be loaded')
  await regainConnection()
  await tap('Try again')
  const day = dayjs().add(8, 'day').format('DD-MM-YYYY')
  await choose('To Choose a payee', 'Amma')
  // Elsewhere, Joseph is deleted. Amma is the first in the list now.
  payeesOf(app.customer('everything')).shift()
  await fillIn({
    NEFT: true,
    Amount: '300',
    'Send it on a date': true,
    Date: day,
    'How many times': 'More than once',
    'How often': 'Every few days',
    'Days in between': '10',
    'Number of payments': '3',
    ...TERMS,
  })
  // Cut again just before submitting. The form must keep its values, since the second `submit`
  // sends them without anything being typed anew.
  await loseConnection()
  await submit()
  await takeMessage()
  await regainConnection()
  expect(await valueOf('Days in between')).toBe('10')
  await submit()
  const question = page.getByRole('dialog', { name: /^Send .*300\.00 to Amma\?$/ })
  await question.waitFor()
  // Each row reads as its label, a line break and its value. The holiday rule is listed although
  // the test never fills it in, so the form must bring a choice of its own.
  expect(await question.locator('.detail-rows > div').allInnerTexts()).toEqual([
    'From\nHousehold - 501005226801',
    'To\nAmma - 30771204558',
    `Date\n${day}`,
    'How often\nEvery few days',
    'Days in between\n10',
    'Number of payments\n3',
    'On a holiday\nPay the day after',
  ])
  await authorise(PASSWORD)
  expect(await readResult()).toContain('The transfer is scheduled from')
  // The amount is in hundredths, so 300 becomes `30000n`. The name shows that the payment still
  // goes to Amma after the list has shifted beneath the choice.
  expect(transfers().scheduled.at(-1)).toMatchObject({
    amount: 30000n,
    to: { name: 'Amma', network: 'NFT' },
    schedule: { frequency: 'N', days: 10, payments: 3 },
  })
})
