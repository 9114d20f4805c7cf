/*
 * Runs the IMPS services against a new bank for each case: what is refused when a payee is added,
 * how a stale change is stopped, and what a payment does to both balances. Requests go through the
 * adapters as the app's would, so a Continue or Preview must come before its Submit.
 */
import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { impsOf } from '../accounts/mmid'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { detailsOf } from '../identity/people'
import { impsPayees } from './feature'
import { impsPayeesOf } from './impsPayees'

const BY_ACCOUNT = { nickName: 'Weaver', accountNo: '0040221873', ifsc: 'KVRN0001207' }
/**
 * The digits 0451 are those of a listed bank, so this pair passes without an account being looked
 * up.
 */
const BY_MOBILE = { nickName: 'Weaver', mobileNo: '9447033121', mmid: '0451300' }
const THANKAM = 0

/**
 * The list of payees is the live one: a payee added later shows up in it, which the payment test
 * relies on for its index.
 */
function signedIn() {
  const bank = new Bank()
  const meera = bank.customer('retail')
  const payees = impsPayeesOf(meera)
  const ask = askAs(bank, meera, impsPayees.adapters, { Mode: '123456' })
  const [date, month, year] = dayjs().format('D-M-YYYY').split('-')
  const payment = { date, month, year, fromIndex: '2', amount: '75', currency: 'INR' }
  return { bank, ask, payees, meera, payment: { ...payment, payeeIndex: String(THANKAM) } }
}

// Each row breaks one rule. 'thankam' shows that nicknames are compared without regard to case,
// '4444444444' is ten digits but all the same, '451300' is a digit short, and 0000 names no listed
// bank.
it.each<[Fields, string]>([
  [{ nickName: 'Weaver' }, 'how this payee is paid'],
  [{ ...BY_ACCOUNT, nickName: 'thankam' }, 'another nickname'],
  [{ ...BY_ACCOUNT, accountNo: '' }, 'whole account number'],
  [{ ...BY_ACCOUNT, ifsc: 'KVRN0009999' }, 'No branch'],
  [{ ...BY_ACCOUNT, ifsc: 'HVLB0RRBDRB' }, 'no such account'],
  [{ ...BY_MOBILE, mobileNo: '4444444444' }, 'mobile number'],
  [{ ...BY_MOBILE, mobileNo: '' }, 'mobile number'],
  [{ ...BY_MOBILE, mmid: '451300' }, 'MMID'],
  [{ ...BY_MOBILE, mmid: '0000300' }, 'MMID'],
])('adds nobody with %o', (fields, reason) => {
  expect(() => signedIn().ask('IMPSAddPayeeContinueService', fields)).toThrow(reason)
})

it('lets nobody overwrite a change that they have not seen', () => {
  const { ask, payees } = signedIn()
  // The stamp is kept from before the first change, so the second request still carries the old
  // one.
  const { id, stamp, ...details } = payees[THANKAM]!
  const change = { ...details, payeeId: id, timeStamp: stamp }
  ask('IMPSModifyPayeeContinueService', { ...change, nickName: 'Aunt' })
  ask('IMPSModifyPayeeSubmitService', {})
  expect(() => ask('IMPSModifyPayeeContinueService', change)).toThrow('changed meanwhile')
  expect(payees[THANKAM]).toMatchObject({ nickName: 'Aunt', mobileNo: details.mobileNo })
})

it('pays whoever has an MMID at this bank into their account, and nobody with another number', () => {
  const { bank, ask, payees, payment, meera } = signedIn()
  const neighbour = bank.customer('everything')
  const account = neighbour.accounts[1]!
  impsOf(account).mmid = '9362047'
  // No listed bank has 9362, so this MMID is accepted just when an account has it and its owner
  // has the mobile number.
  const wrong = { ...BY_MOBILE, mmid: '9362047' }
  expect(() => ask('IMPSAddPayeeContinueService', wrong)).toThrow('MMID')
  // A mobile number must have exactly ten digits here, hence the last ten of the stored one.
  ask('IMPSAddPayeeContinueService', { ...wrong, mobileNo: detailsOf(neighbour).mobile.slice(-10) })
  ask('IMPSAddPayeeSubmitService', {})
  const before = account.balance
  ask('IMPSTransferPreviewService', { ...payment, payeeIndex: String(payees.length - 1) })
  // The second submission must not pay again.
  for (const _ of ['first', 'again']) ask('IMPSTransferSubmitService', { Mode: 'Txn@1234' })
  // INR 75 is 7500 paise. The payer had 907520 paise, INR 9,075.20, and keeps 900020.
  expect([account.balance - before, meera.accounts[2]!.balance]).toEqual([7500n, 900020n])
})

// The second row asks for one paisa more than the INR 9,075.20 in the account, and the third for
// one paisa over the limit.
it.each<[Fields, string]>([
  [{ payeeIndex: '11' }, 'not in your list'],
  [{ amount: '9075.21' }, 'not enough'],
  [{ fromIndex: '1', amount: '500000.01' }, 'no more than'],
  [{ year: '2099' }, 'only be paid now'],
])('pays nothing with %o', (fields, reason) => {
  const { ask, payment } = signedIn()
  expect(() => ask('IMPSTransferPreviewService', { ...payment, ...fields })).toThrow(reason)
})
