/*
 * Tests standing instructions from the request to the payments and mails that follow from them.
 * Each case starts with a new bank on a fixed day, asks through the same adapters as the app, then
 * moves the clock and lets the instructions catch up. Payments show in the customer's network
 * payments, and failures or reminders in the mails from "Bill payments". The cases cover which
 * days are paid, refusals, bills paid by other means and approval in a company.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { approveAll } from '../approvals/waiting'
import { Bank } from '../Bank'
import { billFor, networkPaymentsOf, orderFor } from '../billNetwork/bills'
import { networkBillerOf } from '../billNetwork/directory'
import { book } from '../ledger'
import { mailsIn } from '../mails/mails'
import { amountText } from '../money'
import { transfersOf } from '../transfers/transfers'
import { billInstructions } from './feature'
import { instructionsOf } from './instructions'

const { adapters, catchUp } = billInstructions
const CODE = 'NW204411'
const biller = networkBillerOf('NWW01')

// Months count from zero here, so this is 10 March 2026 at 10:00. The dates in the cases below are
// chosen around it.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 2, 10, 10) }))
afterEach(() => void vi.useRealTimers())

function begin(userId = 'retail') {
  const bank = new Bank()
  const customer = bank.customer(userId)
  const [account] = customer.accounts
  const usual = {
    billerNumber: biller.id,
    field1: CODE,
    nickName: 'Pump',
    type: 'Autopay',
    isSmsWanted: 'false',
  }
  const terms = { frequency: 'M1', accountNumber: account!.number, day: '5', maximum: '9000' }
  const period = { startDate: '11/3/2026', endDate: '6/7/2026' }
  const ask = askAs(bank, customer, adapters, { ...usual, ...terms, ...period, Mode: 'Txn@1234' })
  // A customer can start with payments taken from the statements. Their number is kept so that
  // until() leaves them out.
  const known = networkPaymentsOf(customer).length
  return {
    bank,
    customer,
    account: account!,
    ask,
    /** The days on which bills were paid, and what the customer was told. */
    until(month: number, day: number) {
      // The clock has to move before catching up, since the instructions act up to the current
      // day.
      vi.setSystemTime(new Date(2026, month - 1, day, 10))
      catchUp(bank)
      const paid = networkPaymentsOf(customer).slice(known)
      return {
        paid: paid.map(({ at }) => `${at.getDate()}/${at.getMonth() + 1}`),
        told: mailsIn(customer, 'IB')
          .filter(({ from }) => from === 'Bill payments')
          .map(({ text }) => text),
      }
    },
  }
}

// The period runs from 11 March to 6 July, so the fifth of March is too early and the fifth of
// July is the last. With M2 the payment of April leaves out May, and that of June leaves out July.
// A limit of 1 turns the four payments into four mails. A reminder has no period and comes on the
// first of a month, so April to August gives five.
it.each<[string, Fields, paid: string[], told: number]>([
  ['every month within its period', {}, ['5/4', '5/5', '5/6', '5/7'], 0],
  ['every two months', { frequency: 'M2' }, ['5/4', '5/6'], 0],
  ['nothing beyond the limit', { maximum: '1' }, [], 4],
  ['nothing when it only reminds', { type: 'Notification', Mode: '123456' }, [], 5],
])('pays %s', (_, fields, paid, told) => {
  const { ask, until } = begin()
  ask('BillInstructionPreviewService', fields)
  ask('BillInstructionSubmitService', fields)
  // Sending the request twice must not make two instructions, or the mails counted below would
  // double.
  ask('BillInstructionSubmitService', fields)
  expect(until(3, 31).paid).toEqual([])
  // Catching up twice on one day must pay once, as the first run has marked the day as seen.
  until(4, 5)
  until(4, 5)
  const all = until(8, 2)
  expect([all.paid, all.told.length]).toEqual([paid, told])
})

it('pays no bill twice, and tells when the money is missing', () => {
  const { bank, customer, account, ask, until } = begin()
  ask('BillInstructionPreviewService')
  ask('BillInstructionSubmitService')
  // The bill of April is paid by hand on the second, so on the fifth the instruction finds it paid
  // and neither pays nor writes.
  vi.setSystemTime(new Date(2026, 3, 2))
  const bill = billFor(bank, biller, [CODE])
  const { amount } = bill
  transfersOf(bank).pay(orderFor(bill, { payer: customer, from: account, amount, remarks: '' }))
  // Another instruction can still be begun with it.
  expect(ask('BillInstructionBillService')).toEqual([{ AMOUNT_2: amountText(amount) }])
  expect(until(4, 6)).toEqual({ paid: ['2/4'], told: [] })

  // Leaves a single paisa in the account, so the payment of 5 May fails and the customer gets a
  // mail instead.
  book(account, 1n - account.balance, 'Spent')
  const { paid, told } = until(5, 6)
  expect([paid, told]).toEqual([['2/4'], [expect.stringContaining('could not pay')]])
  expect(amountText(account.balance)).toBe('0.01')
})

// Each case spoils one field of a valid request. The period starts on 11/3/2026, so 12/3/2027 is
// 366 days later, one too many.
it.each<[Fields, string]>([
  [{ maximum: '0' }, 'highest bill'],
  [{ startDate: '9/3/2026' }, 'still to come'],
  [{ endDate: '10/3/2026' }, 'within a year'],
  [{ endDate: '12/3/2027' }, 'within a year'],
  [{ accountNumber: '1' }, 'one of your accounts'],
  [{ day: '29' }, 'day of the month'],
  [{ nickName: ' ' }, 'a name'],
  [{ field1: '0000' }, 'does not know'],
])('refuses %o', (fields, message) => {
  expect(() => begin().ask('BillInstructionPreviewService', fields)).toThrow(message)
})

it('lets an instruction of a company wait for its approver, and takes one for each bill', () => {
  const { bank, customer, ask } = begin('company')
  ask('BillInstructionPreviewService')
  const approval = { ruleId: 'DIRECTOR', approvers: 'anita.rao' }
  expect(ask('BillInstructionSubmitService', approval)).toMatchObject([
    { successMessage: expect.stringContaining('anita.rao') },
  ])
  // Nothing is added while the request waits. It is added when the approver agrees, and from then
  // on a second one for the same bill is refused.
  expect(instructionsOf(customer)).toEqual([])
  approveAll(bank)
  expect(instructionsOf(customer)).toHaveLength(1)
  expect(() => ask('BillInstructionPreviewService')).toThrow('already: Pump')
})
