import { expect, it } from 'vitest'
import { startedContext } from '@tests/fixtures/context'

const { mobileRecharge } = (await startedContext(['common'])).root

it.each([
  ['', '1', '.5', '0.05', '1234567', '1234567.55'],
  ['0', '0.00', '.0', '-1', '1,000', '1.2.3', '5.', '1.005', '12345678', '12345678.5', '00000001'],
])('tells what can be paid from what can’t', (...amounts) => {
  const isWrong = amounts[0] === '0'
  expect(amounts.map(amount => mobileRecharge.common.checkAmount(amount))).toEqual(amounts.map(() => isWrong))
})

it('keeps the recharge after the reply to another request, but no proof', () => {
  mobileRecharge.mobileRechargeContinueSuccessResponse({ serviceProvider: 'Nila', mobileNo: '9447033120' })
  mobileRecharge.continueAuth.auth = '123456'
  mobileRecharge.mobileRechargeContinueSuccessResponse({ creditCardNo: 'XXXX 1111' })
  expect(mobileRecharge.continueAuth).toMatchObject({ mobileNumber: '9447033120', auth: '' })
})
