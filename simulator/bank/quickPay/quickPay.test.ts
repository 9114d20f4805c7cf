/*
 * Tests quick payments through the feature's adapters, from preview to submit, against a new bank
 * each time. They follow the money by balances in paise, and the saved payees by the lists they
 * should end up in. The last table collects forms that have to be refused at the first step.
 */
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { impsPayeesOf } from '../impsPayees/impsPayees'
import { payeesOf } from '../payees/payees'
import { transfersOf } from '../transfers/transfers'
import { quickPay } from './feature'

type Name = keyof typeof quickPay.adapters

/** Meera, whose shop has 9,075.20 and who pays Farida at the same bank. */
function signedIn() {
  const bank = new Bank()
  const [meera, farida] = [bank.customer('retail'), bank.customer('stepup')]
  // These fields go with every call unless a test overrides them. Index and number name the same
  // account, so both kinds of preview pay from the shop.
  const ask = askAs(bank, meera, quickPay.adapters, {
    fromIndex: '2',
    fromAccount: meera.accounts[2]!.number,
    amount: '500',
    currency: 'INR',
    Mode: '123456',
  })
  return { bank, meera, ask, from: meera.accounts[2]!, to: farida.accounts[0]! }
}

/**
 * One reach by account and IFSC and one by mobile and MMID; spreading them into a form and
 * replacing one value gives the wrong cases further down.
 */
const OUTSIDE = { accountNo: '4471002981653', ifsc: 'KVRN0001207' }
const MOBILE = { mobileNo: '9447033120', mmid: '9207114' }

it('pays an account of the bank once, and then has a payee more', () => {
  const { bank, meera, ask, from, to } = signedIn()
  const before = to.balance
  const fields = { accountNo: to.number, savePayee: 'true', nickName: 'Farida' }
  expect(ask('QuickPayAccountService', fields)).toEqual([
    { BENF_NAME: bank.customer('stepup').name, BNF_ACCT_NUMBER: to.number },
  ])
  ask('QuickPayPreviewService', fields)
  // The preview alone must not move money: 9,075.20 rupees are still 907520 paise.
  expect(from.balance).toBe(907520n)
  // The second submit stands for an impatient customer, and must not pay again.
  for (const _ of ['sent', 'sent again']) ask('QuickPaySubmitService')
  // 907520 less 50000 paise leaves 857520, so 500 rupees left once and arrived once.
  expect([from.balance, to.balance - before]).toEqual([857520n, 50000n])
  expect(payeesOf(meera).at(-1)).toMatchObject({
    nickName: 'Farida',
    accountNumber: to.number,
    network: 'WIB',
  })
  // The account was saved by the payment, so the same form is now refused as a duplicate.
  expect(() => ask('QuickPayPayeeService', fields)).toThrow('in your list already')
})

it.each<[Name, Name, Fields, object]>([
  [
    'AdhocIMPSAccountPreviewService',
    'AdhocIMPSAccountSubmitService',
    OUTSIDE,
    { accountNo: OUTSIDE.accountNo },
  ],
  ['AdhocIMPSMobilePreviewService', 'AdhocIMPSMobileSubmitService', MOBILE, MOBILE],
  [
    'AdhocIMPSMerchantPreviewService',
    'AdhocIMPSMerchantSubmitService',
    { ...MOBILE, reference: '0072' },
    { reference: '0072' },
  ],
  ['QuickIfscPreviewService', 'QuickIfscSubmitService', OUTSIDE, { ifsc: OUTSIDE.ifsc }],
])('pays by %s, and keeps the payee among those of IMPS', (preview, submit, fields, payee) => {
  // The columns are preview, submit, the form's fields and what the saved payee must hold of them.
  const { bank, meera, ask, from } = signedIn()
  ask(preview, { ...fields, savePayee: 'true', nickName: 'Ravi' })
  ask(submit)
  expect(from.balance).toBe(857520n)
  // No beneficiary name is sent, so the payment takes the nickname as its name.
  expect(transfersOf(bank).payments.at(-1)).toMatchObject({ to: { name: 'Ravi', network: 'IMF' } })
  expect(impsPayeesOf(meera).at(-1)).toMatchObject({ nickName: 'Ravi', ...payee })
})

it('asks for no proof for a small amount to a merchant', () => {
  const { ask } = signedIn()
  const merchant = { ...MOBILE, reference: '0072' }
  // The limit itself is still free of a proof, and one paisa more is not.
  const auths = ['100', '100.01'].map(
    amount => ask('AdhocIMPSMerchantPreviewService', { ...merchant, amount })[0],
  )
  expect(auths).toMatchObject([{ auth: '' }, { auth: 'SMS OTP' }])
})

// Some rows sit right at a border: 9075.21 is one paisa more than the shop has, and 501006119028
// differs from Farida's account in its last digit. 502001183340 is the paying account itself.
it.each<[Name, Fields, string]>([
  ['QuickPayAccountService', { accountNo: '501006119028' }, 'no such account'],
  ['QuickPayAccountService', { accountNo: '502001183340' }, 'two different accounts'],
  [
    'QuickPayPayeeService',
    { accountNo: '501004475538', savePayee: 'true', nickName: 'Me' },
    'your own account',
  ],
  ['QuickPayPayeeService', { accountNo: '501006119027', savePayee: 'true', nickName: 'amma' }, 'called amma'],
  ['QuickPayPreviewService', { accountNo: '501006119027', amount: '9075.21' }, 'not enough'],
  ['QuickIfscPreviewService', { ...OUTSIDE, ifsc: 'KVRN0009999' }, 'IFSC'],
  ['QuickIfscPreviewService', { ...OUTSIDE, amount: '-5' }, 'an amount'],
  ['QuickMobilePreviewService', { ...MOBILE, mobileNo: '7777777777' }, 'mobile number'],
  ['QuickMobilePreviewService', { ...MOBILE, mmid: '1111000' }, 'MMID'],
  ['AdhocIMPSAccountPreviewService', { ...OUTSIDE, fromAccount: '501006119027' }, 'not found'],
  ['AdhocIMPSMobilePreviewService', { ...MOBILE, savePayee: 'true', nickName: 'thankam' }, 'called thankam'],
  ['AdhocIMPSMerchantPreviewService', MOBILE, 'reference'],
])('%s refuses %o', (name, fields, reason) => {
  // Signing in inside the callback gives each row a bank of its own, so no row depends on another.
  expect(() => signedIn().ask(name, fields)).toThrow(reason)
})
