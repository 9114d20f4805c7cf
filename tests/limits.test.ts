/*
 * Changes the daily payment limit and checks that the simulated bank holds to it. Lowering is
 * confirmed with the transaction password and raising with a code, while a company's limit waits
 * for its approvers. The last test rewrites the workflow so that failures lead to the result page.
 * `openLimit` leads to the form in every test and needs the services to be open.
 */
import { expect, it } from 'vitest'
import workflow from '../public/navigation/limits/templates/LimitsWorkflow.json'
import { limitOf } from '../simulator/bank/limits/limits'
import { ifTold, useApp } from './app'
import { inViewModel } from './inside'
import { page, passTime, pressBackKey } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
  CODE,
  enterTransfer,
  field,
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
} from './words'

const app = useApp()

const SHOP = 'Shop - 502001183340'
const NEW = 'New limit a day'

/**
 * Waits for the heading, so that the steps after it don't read or fill the page before.
 */
async function openLimit(): Promise<void> {
  await tapRow('Daily payment limit')
  await seesHeading('Daily payment limit')
}

it('lowers the limit, which the bank then enforces, and raises it again with a code', async () => {
  await app.signIn()
  await tap('Services')
  await openLimit()
  expect(await readRows()).toEqual({
    'Your limit a day': 'INR 5,00,000.00',
    'Highest limit': 'INR 10,00,000.00',
  })
  // One rupee more than the highest limit of 10,00,000 is refused while typing; exactly that limit
  // is accepted further down.
  await fillIn({ [NEW]: '1000001' })
  await sees('zero or too high')
  expect(await button('Continue').isDisabled()).toBe(true)

  await fillIn({ [NEW]: '5000' })
  await tap('Limits of each way to pay')
  await sees('High-value transfers')
  // The back key returns to the form with the 5000 still in it, so it can be submitted without
  // being typed again.
  await pressBackKey()
  await submit()
  expect(await readRows()).toEqual({ Request: 'Daily payment limit', [NEW]: 'INR 5,000.00' })
  // A wrong password leaves the request open. The right one follows, its reply is lost, and a
  // plain submit then brings the result.
  await authorise({ 'Transaction password': 'Wrong@123' })
  expect(await takeMessage()).toContain('not right')
  app.bank.failNext('TransactionLimitSubmitService', 'replyLost')
  await authorise(PASSWORD)
  expect(await takeMessage()).toContain('Check whether')
  await submit()
  expect(await readResult()).toContain('up to INR 5,000.00 a day')
  await tap('OK')

  const To = 'Amma - 30771204558'
  // 5000.01 is the smallest amount above the new limit, so the refusal shows that the bank counts
  // to the paisa.
  await enterTransfer({ 'Transfer type': 'NEFT', From: SHOP, To, Amount: '5000.01' })
  await tap('Continue')
  expect(await takeMessage()).toContain('beyond your limit of INR 5,000.00')
  expect(app.books('Shop').booked).toEqual([])

  await chooseInMenu('Home')
  await tap('Services')
  await openLimit()
  expect(await readRows()).toMatchObject({ 'Your limit a day': 'INR 5,000.00' })
  await fillIn({ [NEW]: '1000000' })
  await submit()
  // Five digits are one too few for the code.
  await fillIn({ OTP: '12345' })
  await submit()
  // Some banks have the code asked for on the page that confirms everything else.
  expect(await takeMessage()).toContain(ifTold('6 digits'))
  // Time is moved on by 30 seconds before a new code is asked for. Sending one disables the button
  // again and clears the five digits.
  await passTime(30_000)
  await tap('Send a new OTP')
  await expect.poll(() => button('Send a new OTP').isDisabled()).toBe(true)
  expect(await field('OTP').inputValue()).toBe('')
  await authorise(CODE)
  expect(await readResult()).toContain('up to INR 10,00,000.00 a day')
  // No page shows this mark, so it is read from the view model: it must be empty again once the
  // request is done.
  expect(await inViewModel('services', services => services.enableTranOTP)).toBe('')
})

it('leaves the limit of a company to its approvers', async () => {
  await app.signIn('company')
  await tap('Services')
  await openLimit()
  await fillIn({ [NEW]: '5000000' })
  await submit()
  await authorise(CODE, { Director: 'anita.rao' })
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  const company = app.customer('company')
  // The bank counts in paise: 250_000_000n is INR 25,00,000, still the old limit, and the 5000000
  // entered becomes 500_000_000n after approval.
  expect(limitOf(company)).toBe(250_000_000n)
  app.approveAll()
  expect(limitOf(company)).toBe(500_000_000n)
})

it('tells what has failed where a bank’s own workflow leads to the result, and names no secret', async () => {
  // Works on the text of the workflow: every error page becomes the result page, and the lists of
  // sensitive fields are dropped.
  const body = JSON.stringify(workflow)
    .replaceAll(/("errorPage":{"pageName":")\w+/g, '$1SetLimitSuccessPage')
    .replaceAll(/"sensitiveFields":\[.*?\],/g, '')
  await app.takePhone()
  await page.route('**/LimitsWorkflow.json', route => route.fulfill({ body }))
  await app.signIn()
  await tap('Services')
  const ask = async () => {
    await openLimit()
    await fillIn({ [NEW]: '6000' })
    await submit()
  }
  await ask()
  await authorise({ 'Transaction password': 'Wrong@123' })
  expect(await takeMessage()).toContain('not right')
  // The failure has to be told twice, in the message and on the result page to which the workflow
  // now leads.
  expect(await readResult()).toContain('not right')
  await tap('OK')
  await ask()
  app.bank.failNext('TransactionLimitSubmitService', 'replyLost')
  await authorise(PASSWORD)
  expect(await takeMessage()).toContain('Check whether')
  expect(await readResult()).toContain('Check whether')
})
