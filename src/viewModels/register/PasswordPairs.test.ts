import { expect, it } from 'vitest'
import { startedContext } from '@tests/fixtures/context'

const { root } = await startedContext(['register'])
const { register, myProfile } = root

const LOGIN = { newForceLoginPassword: 'Field@1', confirmForceLoginPassword: 'Field@1' }
const TRANSACTION = { newForceTxnPassword: 'Money@1', confirmForceTxnPassword: 'Money@1' }

it.each<[facility: string, typed: object, mustWait: boolean]>([
  ['', {}, true],
  ['', LOGIN, false],
  ['', { ...LOGIN, confirmForceLoginPassword: 'Field@2' }, true],
  ['T', LOGIN, true],
  ['T', { ...LOGIN, ...TRANSACTION, confirmForceTxnPassword: '' }, true],
  ['T', { ...LOGIN, ...TRANSACTION }, false],
])('of a new user with the facility %j and %j wait: %s', (facilityOption, typed, mustWait) => {
  register.clearPwd()
  Object.assign(register, { facilityOption })
  Object.assign(myProfile, typed)
  expect(register.checkUserPwd()).toBe(mustWait)
})

it.each<[loginPwdChk: string, txnPwdChk: string, typed: object, mustWait: boolean]>([
  ['N', 'N', { ...LOGIN, ...TRANSACTION }, true],
  ['Y', 'N', LOGIN, false],
  ['N', 'Y', LOGIN, true],
  ['N', 'Y', TRANSACTION, false],
  ['Y', 'Y', LOGIN, true],
  ['Y', 'Y', { ...LOGIN, ...TRANSACTION }, false],
])('that were forgotten (%s, %s) and are now %j wait: %s', (loginPwdChk, txnPwdChk, typed, mustWait) => {
  register.clearPwd()
  Object.assign(myProfile, { loginPwdChk, txnPwdChk }, typed)
  expect(register.checkForgotPwd()).toBe(mustWait)
})
