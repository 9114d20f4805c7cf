/*
 * Follows a biller through their whole life: added, given a bill, paid and deleted, with the app's
 * pages checked against the simulator's own list of billers and the booked payments. The steps of
 * the first test build on each other, since the biller it adds is the one it later pays and
 * removes. The second test pays a bill that is there from the start and loses the reply. Wrong
 * input comes before right input at most steps, to show that nothing is done too early.
 */
import { expect, it } from 'vitest'
import { billersOf } from '../simulator/bank/billers/billers'
import { presentedTo } from '../simulator/bank/bills/presented'
import type { ResponseRecord } from '../src/utils/connection/messages'
import { useApp } from './app'
import {
  authorise,
  chooseInMenu,
  CODE,
  field,
  fillIn,
  PASSWORD,
  readList,
  readPage,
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

/**
 * Waits for the heading that bears the same words as the row, so the next step can't act on the
 * page before.
 */
async function choose(way: string): Promise<void> {
  await chooseInMenu('My billers and their bills')
  await tapRow(way)
  await seesHeading(way)
}

it('adds a biller, pays their bill once and as a whole, and deletes them', async () => {
  const customer = app.customer('everything')
  // Reads the bank's list anew at each call, so it can be asked before and after a deletion.
  const nickNames = () => billersOf(customer).map(({ nickName }) => nickName)
  await app.signIn('everything')
  await choose('Add a biller')
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ Category: 'Donation' })
  await sees('no billers of this kind')
  // Three things are wrong at once: no account number, a letter in the telephone number and a
  // nickname in use. They are told one after the other, the missing field first.
  await fillIn({
    Category: 'Landline',
    Biller: 'Ghat Telecom',
    Nickname: 'water',
    'Telephone number with area code': '0491257700A',
  })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ 'Account number': 'G88' })
  await submit()
  expect(await takeMessage()).toContain('up to 11 digits')
  await fillIn({ 'Telephone number with area code': '04912577001' })
  await submit()
  // The nickname in use is written Water at the bank, so the comparison ignores case.
  expect(await takeMessage()).toContain('a payee called water already')
  await fillIn({ Nickname: 'Phone' })
  await submit()
  await seesHeading('Check and confirm')
  await tap('Back')
  expect(await field('Account number').inputValue()).toBe('G88')
  await submit()
  expect(await readRows()).toMatchObject({
    Category: 'Landline',
    Biller: 'Ghat Telecom',
    'Added on': '11-03-2025',
    Nickname: 'Phone',
    'Telephone number with area code': '04912577001',
  })
  await authorise(CODE)
  expect(await readResult()).toContain('Phone is now one of your billers')
  await tap('OK')
  await chooseInMenu('Payees')
  expect(await readList()).toContain('Ghat Telecom')

  // The last biller is the one just added. The bill falls due in 7 days, which makes 11-03-2025
  // into 18-03-2025 on the confirmation page.
  presentedTo(customer).present(billersOf(customer).at(-1)!, '640', 7)
  await choose('See and pay bills')
  await tapRow('Phone')
  await tap('Back')
  await tapRow('Phone')
  expect(await field('Amount').inputValue()).toBe('640.00')
  await fillIn({ Amount: '' })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ Amount: '600', From: 'Workshop - 502005226802' })
  await submit()
  expect(await takeMessage()).toContain('only be paid as a whole')
  await fillIn({ Amount: '640' })
  await submit()
  expect(await readRows()).toMatchObject({
    Biller: 'Phone',
    'Due date': '18-03-2025',
    'Bill amount': 'INR 640.00',
    From: 'Workshop - 502005226802',
  })
  // The payment is made though its reply is lost, so confirming again must lead to its result. The
  // single booking of 640.00 shows that it wasn't made twice.
  app.bank.failNext('PendingBillPaymentSubmitService', 'replyLost')
  await authorise(PASSWORD)
  await takeMessage()
  await tap('Confirm')
  expect(await readResult()).toContain('The bill is paid')
  expect(await readRows()).toMatchObject({ Biller: 'Phone', 'Bill amount': 'INR 640.00' })
  expect(app.books('Workshop', 'everything').booked).toEqual(['-640.00 Bill payment to Phone'])
  await choose('See and pay bills')
  expect(await readList()).toEqual(['Home Power'])
  app.bank.failNext('OpenBillListService', 'unknownMembers')
  await choose('See and pay bills')
  expect(await readPage()).not.toContain('Home Power')

  // Without this member the app has to know a biller by something other than an index from the
  // bank.
  app.editReplies(([first]) => {
    for (const biller of (first?.billerList ?? []) as ResponseRecord[]) delete biller.billerIndex
  })
  await choose('Delete a biller')
  // The bank has them in another order by now.
  billersOf(customer).reverse()
  // The row comes from the list loaded before the reversal, so a choice by position would open the
  // wrong biller.
  await tapRow('Phone')
  expect(await readRows()).toMatchObject({ Nickname: 'Phone', 'Consumer number': '04912577001' })
  await tap('Back')
  await tapRow('Phone')
  await authorise({ OTP: '111111' })
  expect(await takeMessage()).toContain('not right')
  expect(nickNames()).toContain('Phone')
  await authorise(CODE)
  expect(await readResult()).toContain('Phone is no longer one of your billers')
  // Home Power, Water, Phone became Phone, Water, Home Power by the reversal, and only Phone has
  // gone.
  expect(nickNames()).toEqual(['Water', 'Home Power'])
})

it('shows no bill as open whose payment may be done, where the bank lists none any more', async () => {
  await app.signIn('everything')
  await choose('See and pay bills')
  await tapRow('Home Power')
  await submit()
  app.bank.failNext('PendingBillPaymentSubmitService', 'replyLost')
  await authorise(PASSWORD)
  await takeMessage()
  // The page can't get a usable list now, and must not fall back on the earlier one, which still
  // has the bill.
  app.bank.failNext('OpenBillListService', 'unknownMembers')
  await tap('Back')
  await seesHeading('See and pay bills')
  expect(await readPage()).not.toContain('Home Power')
})
