/*
 * Checks how the daily transfer limit is read from bank replies, how a newly typed limit is judged
 * against the highest one, and how results and failures are told. One started context serves the
 * whole run, so limits, flags and messages stay from test to test, and a test that needs a fresh
 * start has to make it.
 */
import { expect, it } from 'vitest'
import type { ResponseRecord } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'

const { root } = await startedContext()
const { services } = root
root.homeCurrencyCode = 'INR'
const read = (record: ResponseRecord) => services.parseSetLimitLandingResp({ responsesList: [record] })
const LIMITS = {
  overall_user_limits: 'INR|2,00,000.00',
  default_user_limits: 'INR|5,00,000.00',
  max_user_limits: 'INR|40,00,000.00',
}

// A limit counts as set unless its number is 0, so "0.00" gives way to the usual limit or to ten
// lakh. "up to 40 lakh" becomes NaN, which is not 0, and so stays as it came.
it.each([
  ['as the customer has chosen them', {}, '2,00,000', '4000000.00'],
  ['the usual one, until there is a choice', { overall_user_limits: 'INR|0.00' }, '5,00,000', '4000000.00'],
  [
    'amounts of any form',
    { overall_user_limits: 200000, max_user_limits: '4000000.00 INR' },
    '2,00,000',
    '4000000.00',
  ],
  ['what can’t be read as it is', { max_user_limits: 'up to 40 lakh' }, '2,00,000', 'up to 40 lakh'],
  ['a limit whose currency touches it', { max_user_limits: '₹40,00,000' }, '2,00,000', '4000000'],
  ['ten lakh, where the highest is zero', { max_user_limits: '0.00' }, '2,00,000', '1000000.00'],
  ['ten lakh, where the highest is missing', { max_user_limits: null }, '2,00,000', '1000000.00'],
])('shows %s', (_, sent, rs, highest) => {
  read({ ...LIMITS, ...sent })
  expect(services).toMatchObject({ totalLimitAmount: { rs }, maxUserLimits: highest })
})

it('lets a limit be chosen where the bank names none', () => {
  // Drops the limits that the rows above left, so that the highest is the starting 1000000.00.
  services.forgetLimits()
  read({ message: 'Welcome.' })
  services.updatedLimitAmount = '5000'
  services.checkLimit()
  expect(services).toMatchObject({ maxUserLimits: '1000000.00', invalidAmountFlag: false })
})

it('shows what each reply tells, and keeps that and the new limit for who comes back from another page', () => {
  read(LIMITS)
  services.updatedLimitAmount = '4000'
  const reply = { responsesList: [{ ...LIMITS, overall_user_limits: 'INR|3,00,000.00' }] }
  services.parseSetLimitLandingResp(reply)
  expect(services.updatedLimitAmount).toBe('')
  services.updatedLimitAmount = '7000'
  services.limitForm.isBack = true
  services.parseSetLimitLandingResp(reply)
  // The second reply carries 2,00,000, so the 3,00,000 expected below shows that it changed
  // nothing.
  for (const record of [{ message: 'A code was sent.' }, { ...LIMITS, errorMessage: 'No.' }]) read(record)
  expect(services).toMatchObject({
    totalLimitAmount: { rs: '3,00,000' },
    maxUserLimits: '4000000.00',
    updatedLimitAmount: '7000',
  })
})

// The highest itself passes, since only more is refused: 1000000 does, 1000000.01 doesn't. Groups
// and a point at the end are taken off first.
it.each([
  ['0', true],
  ['0.00', true],
  ['.', true],
  ['1', false],
  ['5000.', false],
  ['10,00,000.00', false],
  ['1000000', false],
  ['1000000.01', true],
  ['10000000', true],
])('refuses %s: %s', (amount, isRefused) => {
  read({ ...LIMITS, max_user_limits: 'INR|10,00,000.00' })
  services.updatedLimitAmount = amount
  services.checkLimit()
  expect(services.invalidAmountFlag).toBe(isRefused)
})

it('tells a failure as one, without the words of the last result', () => {
  expect(services.parseSetLimitSuccessResp({ responsesList: [{ successMessage: 'Done.' }] })).toBe(false)
  expect(services.message).toBe('Done.')
  // The missing success text empties the message before the failure's words fill it.
  expect(services.parseSetLimitSuccessResp({ responsesList: [{ errorMessage: 'No.' }] })).toBe(true)
  expect(services.message).toBe('No.')
})
