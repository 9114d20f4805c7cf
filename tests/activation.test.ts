import { expect, it } from 'vitest'
import { CARD_PIN, CVV } from '../simulator/bank/identity/cards'
import { devicesOf } from '../simulator/bank/identity/devices'
import { useApp } from './app'
import { inApp } from './inside'
import { loseConnection, regainConnection } from './phone'
import {
  cardNumber,
  CODE,
  fillIn,
  type Form,
  openInProfile,
  readResult,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp('MPIN')

async function send(form: Form): Promise<void> {
  await fillIn(form)
  await submit()
}

/** The card that the bank asks for when a phone is new, and the one for a forgotten MPIN. */
const cardOf = (userId: string, kind: 'debit' | 'credit'): Form => {
  const { id, name } = app.customer(userId)
  return {
    ...cardNumber(`${kind === 'debit' ? 652100 : 455900}${id}0`),
    ...(kind === 'debit'
      ? { 'Name on the card': name, 'Card PIN': CARD_PIN }
      : { MM: '8', YYYY: '2031', CVV }),
  }
}

const newMpin = (mpin: string): Form => ({ 'New MPIN': mpin, 'MPIN again': mpin })

async function beginActivation(userId: string, phone = 'android'): Promise<void> {
  await app.open(`?phone=${phone}`)
  await tap('I agree')
  await tap('New user')
  await tapRow('I have a user ID')
  await send({ 'User ID': userId })
}

async function signIn(userId: string, mpin: string): Promise<void> {
  await tap('I agree')
  await fillIn({ 'User ID': userId, MPIN: mpin })
  await tap('Sign in')
  await sees(app.customer(userId).name)
}

const change = (from: string, to: string) =>
  send({ 'Current MPIN': from, 'New MPIN': to, 'New MPIN again': to })

const phonesOf = (userId: string) => devicesOf(app.customer(userId)).map(({ deviceName }) => deviceName)

it('activates a phone, after mistakes and a lost connection, and changes its MPIN', async () => {
  await beginActivation('newphone')
  await sees('XXXXXX5014')
  await send({ 'One-time password': '111111' })
  expect(await takeMessage()).toContain('not right')
  await send(CODE)
  await send({ ...cardOf('newphone', 'debit'), 'Card number 2': '001' })
  expect(await takeMessage()).toContain('all 16 digits')
  await send(cardOf('newphone', 'debit'))

  await send({ ...newMpin('2580'), 'MPIN again': '2581', 'Name of this phone': 'Leela_s phone' })
  expect(await takeMessage()).toContain('not the same')
  await fillIn(newMpin('2580'))
  app.bank.failNext('AppActivationSubmitService', 'replyLost')
  await submit()
  await takeMessage()
  await submit()
  expect(await readResult()).toContain('activated')
  expect(phonesOf('newphone')).toEqual(['Leela_sphone'])
  await tap('OK')
  await signIn('newphone', '2580')

  await openInProfile('Change the MPIN')
  await change('2580', '2580')
  expect(await takeMessage()).toContain('last 3 MPINs')
  await change('1111', '3691')
  expect(await takeMessage()).toContain('check your current MPIN')
  await change('2580', '36')
  expect(await takeMessage()).toContain('at least 4')
  await fillIn({ 'Current MPIN': '2580', 'New MPIN': '3691', 'New MPIN again': '3691' })
  await loseConnection()
  await submit()
  expect(await takeMessage()).toContain('connection')
  await regainConnection()
  await submit()
  expect(await readResult()).toContain('Your MPIN is changed')
  const typed = await inApp(({ root }) => JSON.stringify({ ...root.appActivation, context: undefined }))
  expect(typed).not.toMatch(/2580|3691|123456|4321/)
})

it('activates a phone in the place of another, with a code', async () => {
  await beginActivation('phones', 'ios')
  await seesHeading('No place for this phone')
  await tap('Yes')
  await send(CODE)
  await send({ Old_phone: true })
  expect(await readResult()).toContain('Old_phone')
  await tap('OK')
  await send(cardOf('phones', 'debit'))
  await send({ ...newMpin('2580'), 'Name of this phone': 'New_phone' })
  expect(await readResult()).toContain('activated')
  expect(phonesOf('phones')).toEqual(['Work_phone', 'Tablet', 'New_phone'])
  await tap('OK')
  await signIn('phones', '2580')
})

it('gives a new MPIN for a forgotten one', async () => {
  await app.open('?phone=android')
  await tap('I agree')
  await tap('Forgot password?')
  await tapRow('New MPIN')
  await send({ 'User ID': 'retail' })
  await seesHeading('New MPIN')
  await send(CODE)
  await send(cardOf('retail', 'credit'))
  await send(newMpin('2580'))
  expect(await readResult()).toContain('activated')
  expect(phonesOf('retail')).toEqual(['My_phone'])
  await tap('OK')
  await signIn('retail', '2580')
})

it('has the bank confirm a new MPIN where the phone leaves that to it', async () => {
  await app.open('?phone=android&trouble=unconfirmed')
  await signIn('company', '1234')
  await openInProfile('Change the MPIN')
  app.bank.failNext('ChangeMpinSubmitService', 'businessError')
  await change('1234', '3691')
  expect(await takeMessage()).toContain('closed')
  await change('1234', '3691')
  expect(await readResult()).toContain('Your MPIN is changed')
})
