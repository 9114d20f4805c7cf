/*
 * Follows UPI payments in the list of past ones, from the search by dates and words to the
 * details, a complaint and its answer. The first test is one long path: each step starts on the
 * page the step before has left, so the order can't be changed. What the pages show is compared
 * with what the simulated bank holds, and at the end with its bookings.
 */
import { expect, it } from 'vitest'
import { paymentsWith } from '../simulator/bank/upi/upi'
import type { ResponseRecord } from '../src/utils/connection/messages'
import { ifTold, useApp } from './app'
import {
  button,
  field,
  fillIn,
  openInUpi,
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
/** Not every bank names who is at the other end. */
const RAVI = ifTold('Ravi Kumar') || 'From nisha@dravelin to ravi.kumar@kaverin'

it('finds a payment that has not arrived, complains about it once, and gets the money back', async () => {
  // The customer needs a payment with the status Failed, or this stops here. Its ID and reference
  // are looked for on the pages below.
  const failed = paymentsWith(app.bank, app.customer('everything')).find(({ status }) => status === 'Failed')!
  await app.signIn('everything')
  await openInUpi('UPI payments')
  await submit()
  await sees('Nothing was found')
  await tap('Back')

  await fillIn({ From: '' })
  expect(await button('Continue').isDisabled()).toBe(true)
  // The 12th is refused as the end of the range, while the 11th is accepted further down.
  await fillIn({ From: '11-03-2025', To: '12-03-2025' })
  await submit()
  expect(await takeMessage()).toContain('or an earlier date')
  // Only the end moves. From is still 11-03-2025, so the range would end a day before it starts.
  await fillIn({ To: '10-03-2025' })
  await submit()
  expect(await takeMessage()).toContain('must not be after')
  await fillIn({ From: '01-03-2025', To: '11-03-2025' })
  await submit()
  await sees(RAVI)
  await fillIn({ Search: 'nobody' })
  await sees('Nothing was found')
  for (const words of [failed.reference, 'ravi.kumar']) {
    await fillIn({ Search: words })
    // Polled, as the list may still show the earlier search right after the box is filled.
    await expect.poll(readList).toEqual([RAVI])
  }
  // How it stands by now can't be had: the list has told enough.
  app.bank.failNext('UPIPaymentStateService', 'replyLost')
  await tapRow(RAVI)
  const payment = {
    'Payment ID': failed.id,
    'Paid to': 'ravi.kumar@kaverin',
    Status: 'Failed',
    Amount: 'INR 650.00',
  }
  expect(await readRows()).toMatchObject(payment)

  await tap('Complain about this payment')
  await seesHeading('Complain about this payment')
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await sees('Please write a few words')
  await fillIn({ 'What is wrong?': 'Left behind' })
  await tap('Cancel')
  await sees('Complain about this payment')
  expect(await readRows()).toMatchObject(payment)
  await tap('Complain about this payment')
  await seesHeading('Complain about this payment')
  // Cancel has dropped "Left behind". A lost reply, further down, must keep what was typed.
  expect(await field('What is wrong?').inputValue()).toBe('')

  const remarks = "Ravi hasn't got it <b>"
  await fillIn({ 'What is wrong?': remarks })
  app.bank.failNext('UPIDisputeService', 'replyLost')
  await submit()
  await takeMessage()
  expect(await field('What is wrong?').inputValue()).toBe(remarks)
  // Sends the same complaint again. The list below may hold one number only.
  await submit()
  const [complaintId = ''] = /DSR\d+/.exec(await readResult()) ?? []
  await tap('Back to UPI')

  await tapRow('Complaints about payments')
  await submit()
  await sees(complaintId)
  expect(await readList()).toEqual([complaintId])
  await tapRow(complaintId)
  expect(await readRows()).toMatchObject({ 'Payment ID': failed.id, Status: 'Pending' })
  await tap('Close')
  // The bank answers while the complaint is closed, so the list is fetched anew: Pending before,
  // Completed after.
  app.letOfficersAct()
  await tap('Back')
  await submit()
  await tapRow(complaintId)
  expect(await readRows()).toMatchObject({
    Status: 'Completed',
    "The bank's answer": expect.stringContaining('INR 650.00 back into your account'),
  })
  expect(app.books('Household', 'everything').booked).toEqual(['650.00 UPI payment to Ravi Kumar returned'])
})

it('opens a payment to which the bank gives no ID', async () => {
  app.editReplies(([first]) => {
    // Replies without such a list pass through unchanged.
    for (const payment of (first?.vpaTxnList ?? []) as ResponseRecord[]) delete payment.txnId
  })
  await app.signIn('everything')
  await openInUpi('UPI payments')
  await fillIn({ From: '01-03-2025' })
  await submit()
  await tapRow(RAVI)
  expect(await readRows()).toMatchObject({ 'Paid to': 'ravi.kumar@kaverin', Amount: 'INR 650.00' })
})
