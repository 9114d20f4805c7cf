import dayjs from 'dayjs'
import { afterEach, expect, it, vi } from 'vitest'
import { followInstructions } from '../simulator/bank/billInstructions/instructions'
import { useApp } from './app'
import { pressBackKey } from './phone'
import {
  authorise,
  chooseInMenu,
  chooseService,
  CODE,
  field,
  fillIn,
  PASSWORD,
  readList,
  readResult,
  readRows,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()
afterEach(() => void vi.useRealTimers())

const SHOP = 'XXXX3340 (Shop)'
const inDays = (days: number) => dayjs().add(days, 'day').format('DD-MM-YYYY')

async function openInstructions(userId?: string): Promise<void> {
  await app.signIn(userId)
  await tap('Services')
  await chooseService('More services', 'Standing instructions')
}

/** The bank works on, while the phone lies in a drawer. */
function passDays(days: number): void {
  vi.useFakeTimers({ toFake: ['Date'], now: dayjs().add(days, 'day').toDate() })
  followInstructions(app.bank)
  vi.useRealTimers()
}

async function chooseWaterBill(nickName: string): Promise<void> {
  await tap('New standing instruction')
  await tapRow('Water')
  await tapRow('Nila Water Works')
  await fillIn({
    'Connection number': 'NW204411',
    'Your name for this bill': nickName,
    'Pays the bills': true,
  })
  await submit()
}

it('has bills paid from their day on, in other ways when the customer wants that, and then no more', async () => {
  await openInstructions()
  await sees('You have no standing instructions')
  await tap('New standing instruction')
  await tapRow('Water')
  await tapRow('Nila Water Works')
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({
    'Connection number': 'NW2',
    'Your name for this bill': 'Field pump',
    'Pays the bills': true,
  })
  await submit()
  expect(await takeMessage()).toContain('4 to 8 characters')
  await fillIn({ 'Connection number': 'NW204411' })
  await submit()

  await seesHeading('New standing instruction')
  const bill = await field('Bill amount').inputValue()
  await submit()
  expect(await takeMessage()).toContain('accept the terms')
  await fillIn({ 'I accept the terms and conditions': true })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ 'How often': 'Every month', Account: SHOP, 'Day of the month': '20' })
  await fillIn({ From: inDays(30), Until: inDays(2), 'Pay bills up to': '5000' })
  await submit()
  expect(await takeMessage()).toContain('first day')
  await fillIn({ From: inDays(2), Until: inDays(200) })
  await tap('Read the terms and conditions')
  await pressBackKey()
  expect(await field('Pay bills up to').inputValue()).toBe('5000')
  await submit()
  expect(await readRows()).toMatchObject({ Account: SHOP, 'Pay bills up to': 'INR 5,000.00' })
  await authorise(PASSWORD)
  expect(await readResult()).toContain('We will pay these bills')

  passDays(8)
  expect(app.books('Shop').booked).toEqual([])
  passDays(10)
  expect(app.books('Shop').booked).toEqual([`-${bill} Bill payment to Nila Water Works`])
  passDays(11)
  expect(app.books('Shop').booked).toHaveLength(1)
})
