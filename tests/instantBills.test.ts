/*
 * Pays bills at once through the app's own controls and compares what the customer reads with what
 * the simulated bank has booked. Each test signs in the same customer, enters a biller and a
 * number, and confirms with a code. Replies are lost or thinned out on the way to show that a
 * payment is booked once and that no account or amount is made up where the bank names none.
 */
import { expect, it } from 'vitest'
import { networkPaymentsOf } from '../simulator/bank/billNetwork/bills'
import { ifTold, useApp } from './app'
import {
  authorise,
  chooseInMenu,
  CODE,
  field,
  fillIn,
  readResult,
  readRows,
  sees,
  submit,
  takeMessage,
  tap,
} from './words'

const app = useApp()

it('pays a bill once, after a wrong number was put right', async () => {
  await app.signIn('everything')
  await chooseInMenu('Pay a bill at once')
  // Gas is entered and then replaced by electricity without a submit between them, so the first
  // submit is judged by the new biller, whose number is still empty.
  await fillIn({ Category: 'Gas', Biller: 'Valley Gas Service', 'Customer ID': '4480012973' })
  await fillIn({ Category: 'Electricity', Biller: 'Palakkad Power Supply' })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ 'Consumer number': '0000000000000', From: 'Workshop - 502005226802' })
  await submit()
  expect(await takeMessage()).toContain('does not know this number')
  expect(await field('Consumer number').inputValue()).toBe('0000000000000')
  await fillIn({ 'Consumer number': '1150048817301' })
  await submit()
  // The bank sets the amount, so it is taken out of the fixed comparison and checked against the
  // result page and the books further down.
  const { 'Bill amount': amount = '', ...rows } = await readRows()
  expect(rows).toMatchObject({
    Biller: 'Palakkad Power Supply',
    'Consumer number': '1150048817301',
    From: 'Workshop - 502005226802',
    ...ifTold({ 'Bill Date': '01-03-2025' }),
  })

  // The first reply is lost and the plain submit asks again. Since the whole list of entries is
  // compared, a second booking would fail the test.
  app.bank.failNext('InstantBillSubmitService', 'replyLost')
  await authorise(CODE)
  await takeMessage()
  await submit()
  expect(await readResult()).toContain('The bill is paid')
  expect(await readRows()).toMatchObject({ Amount: amount })
  // The books write amounts without grouping, so `INR 1,234.50` has to become `1234.50`. One comma
  // is removed, which is enough below 1,00,000.
  const paid = amount.replace('INR ', '').replace(',', '')
  expect(app.books('Workshop', 'everything').booked).toEqual([
    `-${paid} Bill payment to Palakkad Power Supply`,
  ])

  // A finished payment must leave nothing behind: the next form opens without a category.
  await tap('OK')
  await chooseInMenu('Pay a bill at once')
  expect(await field('Category').inputValue()).toBe('')
})

it('pays a part of a bill, and as much as was shown', async () => {
  await app.signIn('everything')
  await chooseInMenu('Pay a bill at once')
  await fillIn({ Category: 'Landline', Biller: 'Ghat Telecom' })
  await fillIn({ 'Telephone number with area code': '0491 252 0418', 'Account number': 'GT7714' })
  await submit()
  await fillIn(CODE)
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  // 9 is less than the 10.00 this biller takes. The refusal keeps the entry and shows it as
  // `9.00`, while going back and on again empties it.
  await fillIn({ Amount: '9' })
  await authorise(CODE)
  expect(await takeMessage()).toContain('takes INR 10.00 to')
  expect(await field('Amount').inputValue()).toBe('9.00')
  await tap('Back')
  expect(await field('Account number').inputValue()).toBe('GT7714')
  await submit()
  await sees('GT7714')
  expect(await field('Amount').inputValue()).toBe('')
  await fillIn({ Amount: '120.50' })
  await authorise(CODE)
  expect(await readResult()).toContain('INR 120.50 of the bill is paid')
  expect(await readRows()).toMatchObject({ Amount: 'INR 120.50' })
  expect(app.books('Household', 'everything').booked).toEqual(['-120.50 Bill payment to Ghat Telecom'])
  expect(networkPaymentsOf(app.customer('everything')).at(-1)).toMatchObject({ billerId: 'GTC01' })
})

it('is paid from no account that was not on offer, and as much as the customer says where the biller does not', async () => {
  // The callback reads `left` each time it runs, so a later assignment changes which field the
  // replies lack.
  let left = 'fromAccountsList'
  app.editReplies(records => {
    for (const record of records) delete record[left]
  })
  await app.signIn('everything')
  await chooseInMenu('Recharge TV (DTH)')
  await fillIn({ Operator: 'SUN TV', 'Subscriber ID': '41190077231', Amount: '450.50' })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  const bill = {
    Category: 'Electricity',
    Biller: 'Palakkad Power Supply',
    'Consumer number': '1150048817302',
  }
  await chooseInMenu('Pay a bill at once')
  await fillIn(bill)
  await submit()
  expect(await takeMessage()).toContain('marked fields')

  // From here the accounts are on offer again and the bill comes without its amount.
  left = 'bill_amount'
  await chooseInMenu('Pay a bill at once')
  await fillIn(bill)
  await submit()
  await fillIn({ Amount: '20' })
  await authorise(CODE)
  // The refusal of INR 20 names an amount. The pattern keeps its figures without the currency, and
  // paying exactly that settles the bill.
  const [, due = ''] = /INR ([\d,]+\.\d\d)/.exec(await takeMessage()) ?? []
  await fillIn({ Amount: due })
  await authorise(CODE)
  expect(await readResult()).toContain('The bill is paid')
  expect(app.books('Household', 'everything').booked).toEqual([
    `-${due.replace(',', '')} Bill payment to Palakkad Power Supply`,
  ])
})
