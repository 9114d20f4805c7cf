/*
 * Drives payments of the phone's bills through a whole Bank, so that the challenge, the ledger and
 * the wire format all take part. Each test signs in to a bank of its own, pays, confirms with the
 * code and then looks at what was booked.
 */
import { expect, it } from 'vitest'
import { ONE_TIME_PASSWORD } from '../../activations'
import type { AdapterName } from '../adapters'
import { Bank } from '../Bank'
import { book } from '../ledger'
import { textFields } from '../wire'

const BILL = { paidAmount: 1999, transactionNumber: 'T1', billerName: 'Library', billNumber: 'L-1' }

function signedIn() {
  const bank = new Bank()
  const customer = bank.customer('retail')
  const session = bank.sessions.begin(customer)
  bank.sessions.signIn(session)
  let mbparam: unknown
  const ask = (adapter: AdapterName, fields: object) => {
    // The mbParam of the last reply goes back with the next request, so the calls of one test have
    // to run in order.
    const sent = textFields({ mbparam, ...fields })
    const reply = bank.serve(adapter, { fields: sent }, session.sessKey).responsesList![0]!
    mbparam = reply.mbParam
    return reply
  }
  const [account] = customer.accounts
  // Entries from before the test are counted here, so that booked() shows only what the test
  // added.
  const known = account!.entries.length
  return {
    account: account!,
    pay: (bill: object, amount = '19.99') =>
      ask('PhoneBillPaymentService', { fromIndex: 0, currency: 'INR', amount, bill }),
    confirm: () => ask('SMSOTPStepupAuthenticatorService', { smsOTP: ONE_TIME_PASSWORD }),
    booked: () => account!.entries.slice(known).map(({ amount }) => amount),
  }
}

it('pays a bill of the phone’s component once, after its code', () => {
  const { account, pay, confirm, booked } = signedIn()
  expect(pay(BILL)).toMatchObject({ action: 'SMS_OTP' })
  expect(booked()).toEqual([])
  const told = { status: 'SUCCESS', AccountNo: account.number, BBPS_SDK_TXN_NO: 'T1' }
  expect(confirm()).toMatchObject(told)
  // The first answer may have been lost.
  expect([confirm(), pay(BILL)]).toMatchObject([told, told])
  // T2 is not among the paid transactions, so no earlier answer is repeated. The bill number L-1
  // is still the same, and that gets it refused.
  expect(pay({ ...BILL, transactionNumber: 'T2' }).errorMessage).toContain('paid already')
  expect(booked()).toEqual([-1999n])
})

// Each row fails in readBill, before any challenge: 1.99 rupees are 199 paise and not 1999, and
// 1999.5 equals no whole number of paise.
it.each([
  ['another amount', BILL, '1.99'],
  ['no transaction', { ...BILL, transactionNumber: '' }, '19.99'],
  ['no bill', '', '19.99'],
  ['part of a paisa', { ...BILL, paidAmount: 1999.5 }, '19.99'],
])('asks for no code for %s', (_, bill, amount) => {
  const { pay } = signedIn()
  expect(pay(bill as object, amount).errorMessage).toContain('could not be read')
})

it('takes the code, but pays nothing, when the money has gone before it came', () => {
  const { account, pay, confirm, booked } = signedIn()
  pay(BILL)
  const { balance } = account
  book(account, -balance, 'Withdrawal')
  // The code itself is accepted, and the refusal comes from the payment that follows it.
  expect(confirm()).toMatchObject({
    isAnswerAccepted: 'Y',
    errorMessage: 'There is not enough money in this account.',
  })
  expect(booked()).toEqual([-balance])
})
