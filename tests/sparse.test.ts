/*
 * Pays with a customer whose replies leave out what the bank need not send: first a saved payee at
 * once, then an own account on a later date in another currency. Both payments use the same
 * `confirm` steps, which end on the page where the next one starts. At the end the account's
 * entries are compared with what was sent.
 */
import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import { useApp } from './app'
import { page } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
  enterTransfer,
  field,
  fillIn,
  main,
  PASSWORD,
  readList,
  readResult,
  sees,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

it('a customer whose replies lack their optional members pays payees and an own account, and finds it in the books', async () => {
  // Wednesday of next week, so the payment stays scheduled and doesn't touch the balance yet.
  const day = dayjs().add(1, 'week').day(3)

  // Waits for the starting page after “OK”, so that the next payment doesn't begin on a page that
  // is about to go.
  async function confirm(result: string): Promise<void> {
    await authorise(PASSWORD)
    expect(await readResult()).toContain(result)
    await tap('OK')
    await button('To a saved payee or my account').waitFor()
  }

  await app.signIn('sparse')
  await sees('74,210.00')
  await chooseInMenu('Payees')
  await sees('Umma')
  // The first payee is listed by account number, though the books later name Joseph Mathew. “Umma”
  // stands without a network.
  expect(await readList()).toEqual([
    '501005880114 - Within Dravelin Bank',
    'Seeds - NEFT',
    'Umma',
    'My accounts',
  ])

  await enterTransfer({
    'Transfer type': 'Within Dravelin Bank',
    From: '501007260413',
    To: '501005880114',
    Amount: '210',
  })
  await tap('Continue')
  await confirm('The money is sent')

  // The payee who is looked at first has one network, and the reply for an own account names none.
  await chooseInMenu('Send money on a date')
  await tapRow('501005880114')
  await field('Currency').waitFor()
  await tap('Back')
  await tapRow('My accounts')
  await tapRow('501007260588')
  await fillIn({ Amount: '1500', 'How often': 'Once' })
  await field('Date').clear()
  // Typed as eight digits without separators, key by key, as somebody would on a phone.
  await field('Date').pressSequentially(day.format('DDMMYYYY'))
  await main().locator('[id="moveMoney.common.holidayCriteria"]').selectOption('NEXT')
  await submit()
  expect(await takeMessage()).toContain('choose the currency')
  // The amount is typed anew with the currency: 15 dollars at 83.10 make 1,246.50 rupees, kept as
  // 124650n hundredths.
  await fillIn({ Currency: 'USD', Amount: '15' })
  await submit()
  await sees('USD 1 = INR 83.10')
  await confirm('The bank has accepted your request.')
  expect(transfersOf(app.bank).scheduled.at(-1)).toMatchObject({ amount: 124650n, to: { network: 'XFR' } })
  await sees(day.format('DD/MM/YYYY'))

  await tap('Back')
  // 74,210.00 less the 210.00 sent at once. The scheduled payment has taken nothing from it.
  await tapRow('74,000.00')
  expect(await page.locator('.transaction').first().textContent()).toMatch(
    new RegExp(`Transfer to Joseph Mathew.*\\d\\d/\\d\\d/\\d{4}.*210.00`, 's'),
  )
})
