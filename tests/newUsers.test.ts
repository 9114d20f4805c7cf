import { expect, it } from 'vitest'
import { useApp } from './app'
import { page } from './phone'
import { button, CODE, fillIn, readResult, seesHeading, submit, takeMessage, tap, tapRow } from './words'

const app = useApp()

const CARD = {
  'Debit card number 1': '6521',
  'Debit card number 2': '0010',
  'Debit card number 3': '0080',
  'Debit card number 4': '1170',
  'ATM PIN': '4321',
}
const PASSWORDS = {
  'New login password': 'Monsoon@24',
  'New login password again': 'Monsoon@24',
  'New transaction password': 'Harvest@24',
  'New transaction password again': 'Harvest@24',
}

let n = 0
const shot = () => page.screenshot({ path: `/tmp/nu/${String(++n).padStart(2, '0')}.png`, fullPage: true })

async function begin(way: string): Promise<void> {
  await app.open()
  await tap('I agree')
  await tap('New user')
  await seesHeading('New user')
  await shot()
  await tapRow(way)
}

it('registers with an account, a code and a card, and signs in with the new password', async () => {
  await begin('I have an account')
  await seesHeading('Register for the app')
  await shot()
  await fillIn({ 'Account number': '501008011702', 'What you want to do': 'See accounts and move money' })
  await submit()
  await fillIn({ 'One-time password': '11111' })
  expect(await button('Proceed').isDisabled()).toBe(true)
  await shot()
  await fillIn(CODE)
  await submit()
  await fillIn(CARD)
  await shot()
  await submit()
  await fillIn(PASSWORDS)
  await shot()
  await submit()
  expect(await readResult()).toContain('anil.kumar')
  await shot()
})
