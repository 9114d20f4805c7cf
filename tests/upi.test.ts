import { expect, it } from 'vitest'
import { upiOf } from '../simulator/bank/upi/upi'
import { useApp } from './app'
import { authorise, chooseInMenu, PASSWORD, readResult, submit, tap, tapRow } from './words'

const app = useApp()

it('leaves UPI once the password is right, and is asked to register again', async () => {
  await app.signIn('everything')
  await chooseInMenu('UPI')
  await tapRow('Leave UPI')
  await submit()
  await authorise(PASSWORD)
  expect(await readResult()).toContain('You have left UPI')
  expect(upiOf(app.customer('everything'))).toMatchObject({ isRegistered: false, addresses: [] })
  await tap('Home')
})
