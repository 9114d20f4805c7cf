/*
 * Checks what customers can do about bills they have paid already: complain about a payment,
 * follow the complaint, and look up what became of a payment. Both tests pick a payment from the
 * simulated bank's own records and find it in the app by its request number. On the way they leave
 * pages and return to them, to see what is kept and what is loaded again. The complaint is finally
 * counted at the bank, because a lost reply must not lead to a second one.
 */
import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import { networkPaymentsOf } from '../simulator/bank/billNetwork/bills'
import { requestsOf } from '../simulator/bank/requests/requests'
import type { ResponseRecord } from '../src/utils/connection/messages'
import { ifTold, useApp } from './app'
import { page } from './phone'
import {
  button,
  chooseInMenu,
  chooseService,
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

async function openService(name: string): Promise<void> {
  await app.signIn()
  await tap('Services')
  await chooseService('More services', name)
}

it('complains about a payment, once, and reads the answer on the next day', async () => {
  const { requestId, reference } = networkPaymentsOf(app.customer()).at(-1)!
  // The periods can't be loaded at the first opening. Opening the service again asks for them
  // anew, and the search by period further down depends on that.
  app.bank.failNext('BillPaymentPeriodsService', 'dropped')
  await openService('Complain about a bill payment')
  await takeMessage()
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await tap('Back')
  await chooseService('More services', 'Complain about a bill payment')
  // The first day is one day after the last, which is refused.
  await fillIn({ From: '11-03-2025', To: '10-03-2025' })
  await submit()
  expect(await takeMessage()).toContain('must not be after')
  // From 1 January 2024 to 10 March 2025 it is 434 days, more than the 365 allowed.
  await fillIn({ From: '01-01-2024' })
  await submit()
  expect(await takeMessage()).toContain('365 days or less')

  // Switching to the periods chooses none by itself, so searching at once is refused.
  await fillIn({ 'In a period of the list': true })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await sees('Choose a period.')
  await fillIn({ Period: 'Last 90 days' })
  await submit()
  await sees(requestId)
  await tap('Back')
  // Reads the label of the chosen option, because that is what the customer sees, while the value
  // may be something else.
  expect(await field('Period').evaluate((one: HTMLSelectElement) => one.selectedOptions[0]!.label)).toBe(
    'Last 90 days',
  )
  await submit()
  await fillIn({ Search: 'nothing' })
  await sees('Nothing was found')
  // The search covers the bank's reference and ignores case, so the reference in small letters
  // finds just this payment.
  await fillIn({ Search: reference.toLowerCase() })
  expect(await readList()).toHaveLength(1)
  await tapRow(requestId)

  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await sees('Choose what is wrong.')
  await tap('Back')
  expect(await readList()).not.toHaveLength(0)
  await tapRow(requestId)
  const complaint = {
    'What is wrong?': 'The biller says that I have not paid',
    'In your own words': 'They have called me',
  }
  await fillIn(complaint)
  await submit()
  expect(await readRows()).toMatchObject({ 'Reference number': requestId, ...complaint })
  // Going back from the check must keep the customer's own words.
  await tap('Back')
  expect(await field('In your own words').inputValue()).toBe('They have called me')
  await submit()
  // The bank files the complaint, but its reply is lost. Submitting again has to give the
  // reference of that complaint, and the filter below must count one.
  app.bank.failNext('BillComplaintSubmitService', 'replyLost')
  await submit()
  await takeMessage()
  await submit()
  const request = requestsOf(app.customer()).at(-1)!
  expect(await readResult()).toContain(request.reference)
  expect(
    requestsOf(app.customer()).filter(({ description }) => description.includes(requestId)),
  ).toHaveLength(1)

  await tap('OK')
  await seesHeading('Bills')
  await tap('Back')
  await tap('Services')
  await chooseService('More services', 'Complain about a bill payment')
  await submit()
  // A payment that has a complaint already answers with its reference instead of opening the form.
  await tapRow(requestId)
  expect(await takeMessage()).toContain(request.reference)

  await chooseInMenu('Home')
  await tap('Services')
  await chooseService('More services', 'My bill complaints')
  expect(await readList()).toEqual([request.reference])
  await tapRow(request.reference)
  expect(await readRows()).toMatchObject({ Status: 'Pending', 'In your own words': 'They have called me' })
  await tap('Back')
  // The complaint is answered while the list is open. Opening it again must show the new status,
  // not the one read before.
  app.letOfficersAct()
  await tapRow(request.reference)
  const { Status: status, "The bank's answer": answer } = await readRows()
  expect([status, answer]).toEqual(['Completed', expect.stringContaining(requestId)])
})

it('looks up what became of a payment', async () => {
  const { requestId, biller, reference, at } = networkPaymentsOf(app.customer()).at(-2)!
  // Not every bank gives its payments an index.
  app.editReplies(([record]) => {
    // The list may be missing, a single record or an array. Wrapping and flattening turns each of
    // these into an array that the loop can take.
    for (const payment of [record?.vpaTxnList ?? []].flat()) delete (payment as ResponseRecord).vpaTxnIndex
  })
  await openService('My bill payments')
  await fillIn({ From: '' })
  // Without a first day there is nothing to search for, so the button is disabled. The same holds
  // below until a period is chosen.
  expect(await button('Search').isDisabled()).toBe(true)
  await fillIn({ From: '12-03-2025' })
  await submit()
  await takeMessage()
  await fillIn({ 'In a period of the list': true })
  expect(await button('Search').isDisabled()).toBe(true)
  await page.getByRole('combobox').selectOption('Last 7 days')
  await submit()
  // The payment is older than a week, so this search has to come back empty.
  await sees('Nothing was found')
  // Starting over from Home brings back the search by dates, with a first day early enough to
  // include the payment.
  await chooseInMenu('Home')
  await tap('Services')
  await chooseService('More services', 'My bill payments')
  await fillIn({ From: '01-01-2025' })
  await submit()
  await tapRow(requestId)
  expect(await readRows()).toMatchObject({
    ...ifTold({ Status: 'Confirmed by the biller', Account: 'Household - 501004471926' }),
    Biller: biller,
    Date: expect.stringContaining(dayjs(at).format('DD-MM-YYYY')) as string,
    "Bank's reference number": reference,
  })
  await tap('Close')
  await sees(requestId)
})
