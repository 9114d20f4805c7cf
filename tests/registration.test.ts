import { expect, it } from 'vitest'
import { ONE_TIME_PASSWORD } from '../simulator/activations'
import type { Customer } from '../simulator/bank/customers'
import { cardsOf, type Card } from '../simulator/bank/identity/cards'
import { detailsOf, findPerson } from '../simulator/bank/identity/people'
import { requestsOf } from '../simulator/bank/registration/requests'
import { useApp } from './app'
import { untilFormatsAreRead } from './inside'
import { page, passTime } from './phone'
import {
  CODE,
  field,
  fillIn,
  readResult,
  readRows,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
  type Form,
} from './words'

const app = useApp()

const PASSWORDS = {
  'Login password': 'Monsoon@24',
  'Login password again': 'Monsoon@24',
}
const BOTH = {
  ...PASSWORDS,
  'Transaction password': 'Harvest@24',
  'Transaction password again': 'Harvest@24',
}

let who: Customer

async function openForm(id: string, way: 'Online' | 'At my branch'): Promise<void> {
  who = findPerson(app.bank, id)!
  await app.open()
  await tap('I agree')
  await untilFormatsAreRead()
  await tap('New user')
  await tapRow('Enrol with a form')
  await tapRow(way)
  await seesHeading('About you')
}

async function sendForm(more: Form = {}): Promise<void> {
  const [firstName, lastName] = who.name.split(' ')
  await fillIn({
    'Customer ID': who.id,
    Title: 'MR.',
    'First name': firstName!,
    'Last name': lastName!,
    'Date of birth': '05-03-1990',
    'Mobile number': detailsOf(who).mobile.slice(3),
    'E-mail address': 'me@example.com',
    ...more,
  })
  await submit()
}

async function sendCard(kind: Card['kind'], secret?: string): Promise<void> {
  const card = cardsOf(who).find(one => one.kind === kind)!
  const boxes = card.number.match(/\d{4}/g)!.map((digits, at) => [`Card number ${at + 1}`, digits])
  await fillIn(Object.fromEntries(boxes) as Form)
  await fillIn(
    kind === 'DEBIT'
      ? { 'Name on the card': card.name, 'ATM PIN': secret ?? card.pin }
      : { MM: card.expiryMonth, YYYY: card.expiryYear, CVV: secret ?? card.cvv },
  )
  await submit()
}

let shots = 0
const shot = async (name: string) => {
  await page.waitForTimeout(400)
  await page.screenshot({ path: `/tmp/shots-reg/${String(shots++).padStart(2, '0')}-${name}.png` })
}

it('registers with a code, a card and two passwords, and signs in', async () => {
  await openForm('100080117', 'Online')
  await sendForm()
  await fillIn(CODE)
  await submit()
  await sendCard('DEBIT', '1111')
  console.log(await takeMessage())
  await shot('card-wrong')
  await fillIn({ 'ATM PIN': '4321' })
  await submit()
  await seesHeading('Your accounts')
  await shot('accounts')
  await page.getByLabel(/Current/).uncheck()
  await submit()
  await seesHeading('Choose your password')
  await shot('passwords')
  await fillIn({ ...BOTH, 'Login password again': 'Monsoon@25' })
  await shot('passwords-filled')
  await submit()
  console.log(await takeMessage())
  await fillIn(BOTH)
  await submit()
  console.log(await readResult(), await readRows())
  await shot('result')
})
it('credit', async () => {
  await openForm('100080665', 'Online')
  await sendForm()
  await page.getByLabel('CVV').waitFor()
  await shot('credit')
})
it('offline', async () => {
  await openForm('100080391', 'At my branch')
  await sendForm({Title:'DR.', Gender:'Female'})
  await readResult()
  await shot('offline')
  console.log(requestsOf(app.bank))
})
