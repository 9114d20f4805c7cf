/*
 * Takes customers through registering for UPI, blocking and unblocking it, and leaving it, with
 * wrong codes, lost replies and a broken connection on the way. Steps go through the app's pages,
 * while `upiOf` gives the bank's own record of the customer, which shows whether a step has really
 * taken effect. Failures and unusual challenges are set on `app.bank` just before the request that
 * should meet them.
 */
import { expect, it } from 'vitest'
import { upiOf } from '../simulator/bank/upi/upi'
import { useApp } from './app'
import { holdBack, loseConnection, pressBackKey, regainConnection } from './phone'
import {
  authorise,
  chooseInMenu,
  chooseService,
  CODE,
  fillIn,
  PASSWORD,
  readList,
  readResult,
  readRows,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()
const TERMS = { 'I accept the terms and conditions': true }

it('registers for UPI once the terms, the password and the code are given', async () => {
  await app.signIn()
  const upi = upiOf(app.customer())
  await tap('Services')
  await chooseService('More services', 'UPI terms')
  await tap('Done')
  await seesHeading('Register for UPI')
  await submit()
  expect(await takeMessage()).toContain('terms and conditions')
  await fillIn(TERMS)
  await submit()
  // Who has cancelled the dialog can have it again.
  await tap('Cancel')
  await submit()
  await authorise(PASSWORD)
  await seesHeading('Check and confirm')
  // Going back from the code leads to the terms, which have to be accepted again, and the password
  // is asked for anew.
  await pressBackKey()
  await seesHeading('Register for UPI')
  await fillIn(TERMS)
  await submit()
  await authorise(PASSWORD)
  await seesHeading('Check and confirm')
  await authorise({ OTP: '000000' })
  expect(await takeMessage()).toContain('OTP is not right')
  // A wrong code must not register anybody, but it doesn't end the attempt either: the right one
  // is accepted on the same page.
  expect(upi.isRegistered).toBe(false)
  await authorise(CODE)
  expect(await readResult()).toContain('You are registered')
  await tap('OK')
  await seesHeading('UPI')
  expect(upi.isRegistered).toBe(true)
})

it('shows who goes back after a lost reply that they are registered', async () => {
  await app.signIn('sparse')
  await chooseInMenu('UPI')
  await fillIn(TERMS)
  await submit()
  await authorise(PASSWORD)
  await seesHeading('Check and confirm')
  await fillIn(CODE)
  // The bank registers the customer, but the phone never hears of it. Going back must therefore
  // ask the bank how things stand, and not show the form for registering again.
  app.bank.failNext('UPIRegisterSubmitService', 'replyLost')
  await submit()
  await takeMessage()
  await tap('Back')
  await seesHeading('UPI')
  expect(await readList()).toContain('Block UPI')
})

it('blocks UPI, which can then only be unblocked', async () => {
  await app.signIn('everything')
  const upi = upiOf(app.customer('everything'))
  await chooseInMenu('UPI')
  await tapRow('Block UPI')
  expect(await readRows()).toHaveProperty('Mobile number')
  await submit()
  // Nobody leaves while the bank is asked: its answer would lie over another page.
  const answer = await holdBack(/middleware/)
  await tap('Continue')
  await pressBackKey()
  answer()
  await fillIn(CODE)
  // The code is typed while there is still a connection, so that it is the sending that fails.
  await loseConnection()
  await submit()
  await takeMessage()
  await regainConnection()
  await authorise(CODE)
  expect(await readResult()).toContain('Your UPI is blocked')
  expect(upi.isBlocked).toBe(true)
  // UPI is blocked already; only the way back fails. The customer must still end up at a list that
  // offers nothing but unblocking.
  await loseConnection()
  await tap('Back to UPI')
  await takeMessage()
  await regainConnection()
  await tap('Close')
  expect(await takeMessage()).toContain('Your UPI is blocked')
  expect(await readList()).toEqual(['Unblock UPI'])
  await tapRow('Unblock UPI')
  await submit()
  await tap('Continue')
  await authorise(CODE)
  expect(await readResult()).toContain('unblocked')
  expect(upi.isBlocked).toBe(false)
})

it('leaves UPI once the password is right, and is asked to register again', async () => {
  await app.signIn('everything')
  await chooseInMenu('UPI')
  // Has the bank ask for a code before it even shows what leaving means. The password comes later,
  // for the leaving itself.
  app.bank.challengeNext('UPILeavePreviewService', 'SMS_OTP')
  await tapRow('Leave UPI')
  await authorise(CODE)
  await submit()
  await authorise(PASSWORD)
  expect(await readResult()).toContain('You have left UPI')
  expect(upiOf(app.customer('everything'))).toMatchObject({ isRegistered: false, addresses: [] })
  await tap('Home')
  await chooseInMenu('UPI')
  await seesHeading('Register for UPI')
})
