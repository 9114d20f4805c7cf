/*
 * Checks what the preview of a recharge refuses, and what it reads out of a biller ID. Each case
 * is laid over the same default fields and asked as the retail customer.
 */
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { Bank } from '../Bank'
import { recharge } from './feature'

/**
 * The region's name has a hyphen of its own, so the circle's id must be read from the end of the
 * text.
 */
const PHONE = { billerCategory: '000010', billerId: 'AIRTEL PREPAID-2818-North-eastregion-16' }
const JIO = { billerCategory: '000010', billerId: 'JIO PREPAID-127407-Kerala-11' }
const DISH = { billerCategory: '000011', billerId: 'SUNTV-2822', number: '41190077231' }

const bank = new Bank()
const ask = askAs(bank, bank.customer('retail'), recharge.adapters, {
  number: '9847012345',
  amount: '100',
  currency: 'INR',
  fromIndex: '0',
})

// The default amount of 100 matters for the last plan case: PLAN199 exists, but costs 199, and a
// plan must fit by both its id and its amount.
it.each([
  [{ ...PHONE, amount: '0.99' }, 'from INR 1.00 to INR 50,000.00'],
  [{ ...PHONE, amount: '50000.01' }, 'from INR 1.00'],
  [{ ...PHONE, amount: '1e2' }, 'from INR 1.00'],
  [{ ...PHONE, number: '2222222222' }, 'No phone has this number'],
  [{ ...PHONE, billerId: 'UNINOR PREPAID-2809-Kerala-11' }, 'choose an operator'],
  [{ ...JIO, planId: 'DEF' }, 'one of the plans'],
  [{ ...JIO, planId: 'PLAN199' }, 'one of the plans'],
  [{ ...DISH, number: '1234567' }, 'does not know this subscriber'],
  [{ ...DISH, billerId: 'AIRTEL PREPAID-2818-Kerala-11' }, 'choose an operator'],
])('refuses to recharge %o', (fields, reason) => {
  expect(() => ask('RechargePreviewService', fields)).toThrow(reason)
})

it.each([
  [PHONE, { serviceProvider: 'AIRTEL PREPAID', circle: 'North East' }],
  [{ ...JIO, planId: 'PLAN100' }, { serviceProvider: 'JIO PREPAID' }],
  [DISH, { serviceProvider: 'SUN TV' }],
])('understands %o', (fields, understood) => {
  expect(ask('RechargePreviewService', fields)[0]).toMatchObject(understood)
})
