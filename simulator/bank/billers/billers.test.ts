/*
 * Tests the two steps of each change to a customer's billers: a Continue request checks and
 * describes it, and a Submit request with the proof carries it out. The adapters are called
 * through askAs, and a refusal arrives as a thrown error. The list that signedIn hands out is the
 * live one, so the tests see changes in it directly.
 */
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { billersOf } from './billers'
import { billers } from './feature'

const TELECOM = {
  biller: 'Ghat Telecom#GTC01#PHONE',
  nickName: 'Phone',
  label1: '04912577001',
  label2: 'G88',
  startDay: '5',
  startMonth: '3',
  startYear: '2025',
}
/**
 * The index counts from 0, so "1" is the account that signedIn calls harvest.
 */
const AUTO_PAY = { autoPayMode: 'L', limitAmount: '900.5', debitAccountIndex: '1', currency: 'INR' }

function signedIn() {
  const bank = new Bank()
  const meera = bank.customer('retail')
  const ask = askAs(bank, meera, billers.adapters)
  return { ask, own: billersOf(meera), harvest: meera.accounts[1] }
}

it('adds, changes and deletes a biller when it is authorised, and not before', () => {
  const { ask, own, harvest } = signedIn()
  const [power, water] = own
  ask('PayeeAutoPayBillerContinueService', { ...TELECOM, ...AUTO_PAY })
  expect(own).toEqual([power, water])
  // Adding with automatic payment takes the transaction password. The later steps have none to set
  // up, so the one-time code does.
  ask('PayeeBillerSubmitService', { Mode: 'Txn@1234' })
  // Months count from 0 in a Date, so 2 is the March that the request sends as "3".
  const start = new Date(2025, 2, 5)
  expect(own.at(-1)).toMatchObject({
    nickName: 'Phone',
    codes: ['04912577001', 'G88'],
    autoPay: { mode: 'L', limit: 90050n, account: harvest, start },
  })

  const { id } = own.at(-1)!
  // The service without automatic payment also ends an existing one, which is why autoPay is
  // undefined afterwards.
  ask('PayeeModifyBillerContinueService', { billerIndex: '2', nickName: 'Landline' })
  ask('PayeeModifyBillerSubmitService', { Mode: '123456' })
  expect(own.at(-1)).toMatchObject({ id, nickName: 'Landline', autoPay: undefined })

  // The index points at power but the code is that of water, and water is the one that goes: the
  // code decides.
  ask('PayeeDeleteBillerContinueService', { billerIndex: '0', billerConsumerCode: water!.consumerCode })
  ask('PayeeDeleteBillerSubmitService', { Mode: '123456' })
  expect(own).toMatchObject([power!, { nickName: 'Landline' }])
})

// Each row spoils one good request. The two for NWW01 show the order of checks: W2204519 is
// refused as a duplicate before automatic payment is looked at, while the unknown W1 gets that
// far.
it.each<[Fields, string]>([
  [{ biller: 'Ghat Telecom#GTC99#PHONE' }, 'no longer on offer'],
  [{ biller: 'Nila Water Works#NWW01#WATER', label1: 'W1' }, 'sends the bank no bills'],
  [{ biller: 'Nila Water Works#NWW01#WATER', label1: 'W2204519' }, 'already, as Water'],
  [{ nickName: '' }, 'a nickname'],
  [{ nickName: 'home power' }, 'another nickname'],
  [{ label1: '0491257700A' }, 'Telephone number with area code. It has up to 11 digits'],
  [{ label2: '' }, 'Account number'],
  [{ label2: '12345678901' }, 'Account number'],
  [{ startDay: '31', startMonth: '2' }, 'valid date'],
  [{ autoPayMode: '' }, 'how much'],
  [{ limitAmount: 'NaN' }, 'highest amount'],
  [{ limitAmount: '0.00' }, 'highest amount'],
  [{ debitAccountIndex: '7' }, 'not found'],
  [{ currency: '' }, 'in rupees'],
])('refuses %o', (fields, reason) => {
  const { ask } = signedIn()
  expect(() => ask('PayeeAutoPayBillerContinueService', { ...TELECOM, ...AUTO_PAY, ...fields })).toThrow(
    reason,
  )
})

it('changes nothing of a biller who has gone while approvers let the change wait', () => {
  const { ask, own } = signedIn()
  ask('PayeeModifyBillerContinueService', { billerIndex: '1', nickName: 'Tap' })
  // Takes out water, the last of the two and the one being changed, between the request and its
  // approval.
  own.pop()
  expect(() => ask('PayeeModifyBillerSubmitService', { Mode: '123456' })).toThrow('not in your list')
})
