/*
 * Checks recharge amounts and the state around them: what the checks refuse, how typed amounts are
 * rewritten, and what outlives a reply. The tests share one started context, so values set in one
 * are still there in the next, and the order matters where a feature must not be loaded yet.
 */
import { describe, expect, it, vi } from 'vitest'
import { loadFeatures, startedContext } from '@tests/fixtures/context'
import { amountVerdict } from './mobileRecharge/BillerForm'

const context = await startedContext(['billNetwork'])
const { root, services } = context
const { mobileRecharge } = root
const { common } = mobileRecharge

describe('tells what can be paid from what can’t', () => {
  // An empty maximum parses to NaN, and no amount is greater than that, so only the basic check
  // remains.
  it.each<[check: (amount: string) => boolean, right: string[], wrong: string[]]>([
    [
      common.checkAmount,
      ['', '1', '.5', '0.05', '1234567.55'],
      ['0', '0.00', '.0', '-1', '1,000', '1.2.3', '5.', '1.005', '12345678', '12345678.5', '00000001'],
    ],
    [amount => common.checkMaxAmount(amount, '500'), ['', '500'], ['500.01', '0']],
    [amount => common.checkMaxAmount(amount, ''), ['500'], ['0']],
    [common.checkAmount1, ['1.00'], ['0.5']],
    [common.checkAmount4, ['0', '0.00', '.0', '.00'], ['-1', '12a']],
    [common.checkRechargeBillAmount, ['1', '50000.00'], ['0.99', '50000.01', '1.', '1.234', '1,000']],
  ])('%#', (check, right, wrong) => {
    // Each filter keeps the amounts that were misjudged, so a failure names them.
    expect([right.filter(one => check(one)), wrong.filter(one => !check(one))]).toEqual([[], []])
  })

  it('takes the commas out of the amount that it holds', () => {
    const checked = ['1,234.50', '00', '0.0', '1.2.3'].map(amount => {
      common.amount = amount
      return [common.checkAmount2(), common.amount]
    })
    // Only 0, .0, .00, 0.0 and 0.00 count as zero here, so '00' passes. The amount loses its
    // commas even when it is refused.
    expect(checked).toEqual([
      [false, '1234.50'],
      [false, '00'],
      [true, '0.0'],
      [true, '1.2.3'],
    ])
  })
})

it.each([
  ['100', undefined],
  ['2500.5', undefined],
  ['99.99', 'validateAmountFlag'],
  ['2500.51', 'validateAmountFlag'],
  ['0.5', 'invalidAmountFlag'],
  ['12.', 'invalidAmountFlag'],
  ['1e3', 'invalidAmountFlag'],
  ['', 'invalidAmountFlag'],
  ['1.2.3', 'decimalFlag'],
  ['1..5', 'decimalFlag'],
])('finds out about %s for a biller who takes 100 to 2,500.50', (amount, flag) => {
  // Both limits are themselves allowed: 100 and 2500.5 give no flag, while 99.99 and 2500.51 do.
  expect(amountVerdict(amount, { MIN_AMOUNT: '100', MAX_AMOUNT: '2500.50' })).toBe(flag)
})

it('refuses an amount above what somebody is to earn, and says so', () => {
  const message = vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()
  expect(['500', '499'].map(estimated => common.validateEligibleAmount(estimated, '500'))).toEqual([
    true,
    false,
  ])
  // Of the two estimates only 499 falls short of 500, so one dialog is expected.
  expect(message).toHaveBeenCalledOnce()
})

it('pays bills without the services, which only the limit of a debit card needs', async () => {
  const isLoaded = () => services.FeatureLoader.isLoaded('services')
  // Must hold before loadFeatures runs; an earlier test that loaded this feature would break it.
  expect(isLoaded()).toBe(false)
  await loadFeatures(context, ['cardLimits'])
  root.services.changeDCLimit.newUserLimit = '12345.6789'
  await common.checkAmount3()
  // The point goes first, then seven digits are kept: 12345.6789 becomes 123456789, then 1234567.
  expect([isLoaded(), root.services.changeDCLimit.newUserLimit]).toEqual([true, '1234567'])
})

it('turns what amount fields hold into what is sent', () => {
  Object.assign(mobileRecharge, { homeCurrecy: 'INR', amtEntered: '1,234.50' })
  mobileRecharge.unFormatNumbers()
  // The field in continueAuth was empty and stays so, rather than turning into a zero.
  expect([mobileRecharge.amtEntered, mobileRecharge.continueAuth.amtEntered]).toEqual(['1234.5', ''])
})

it('keeps the recharge after the reply to another request, but no proof', () => {
  mobileRecharge.mobileRechargeContinueSuccessResponse({ serviceProvider: 'Nila', mobileNo: '9447033120' })
  mobileRecharge.continueAuth.auth = '123456'
  mobileRecharge.mobileRechargeContinueSuccessResponse({ creditCardNo: 'XXXX 1111' })
  // The second reply brings no mobileNo, so the number from the first remains, while auth is
  // emptied.
  expect(mobileRecharge.continueAuth).toMatchObject({ mobileNumber: '9447033120', auth: '' })
})
