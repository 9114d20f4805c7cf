// @vitest-environment node
import dayjs from 'dayjs'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Bank } from '../Bank'
import { billDestination, billersOf } from '../billers/billers'
import { paise } from '../money'
import { transfersOf } from '../transfers/transfers'
import { presentedTo } from './presented'
import { orderFor, payPresentedBills } from './presentedPayments'

// A bill presented now with 7 days to pay falls due on 18 March 2025, the day that the first test
// looks for.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2025, 2, 11, 10) }))
afterEach(() => void vi.useRealTimers())

// The columns are the amount, the days that pass, the state expected, the entries booked in paise
// and, if given, the balance to start from. The limit is the 2,500 rupees of the sample biller, so
// 2500.01 is one paisa above it.
it.each([
  ['on its due day', '2500', 7, 'paid', ['-250000']],
  ['not before', '2500', 6, 'pending', []],
  ['not above the limit', '2500.01', 7, 'pending', []],
  ['not without enough money', '2500', 7, 'pending', [], 0n],
] as const)('pays a bill without being asked: %s', (_case, amount, days, state, booked, balance?: bigint) => {
  const bank = new Bank()
  const meera = bank.customer('retail')
  const biller = billersOf(meera).find(({ autoPay }) => autoPay)!
  const { account } = biller.autoPay!
  if (balance !== undefined) account.balance = balance
  const bills = presentedTo(meera)
  // Clears the sample bills first: one of them is also due in 7 days and within the limit, and its
  // payment would spoil the entries.
  bills.all.length = account.entries.length = 0
  const bill = bills.present(biller, amount, 7)
  vi.setSystemTime(dayjs().add(days, 'day').toDate())
  payPresentedBills(bank)
  // A second run on the same day must not book anything more.
  payPresentedBills(bank)
  expect(bill.state).toBe(state)
  expect(account.entries.map(entry => String(entry.amount))).toEqual(booked)
  // This holds for an empty list too, so it tells something only where a payment was booked.
  expect(account.entries.every(({ at }) => at.getDate() === 18)).toBe(true)
})

it('asks for no bill once its biller is deleted', () => {
  const meera = new Bank().customer('retail')
  const bills = presentedTo(meera)
  const [bill] = bills.open
  // The bill keeps its own reference to the biller and stays pending; it is the missing entry in
  // this list that closes it.
  billersOf(meera).splice(billersOf(meera).indexOf(bill!.biller), 1)
  expect(bills.open).not.toContain(bill)
  expect(() => bills.pending(bill!.index)).toThrow('not open any more')
})

it('takes what is paid off the bill that is meant, or else off one of that amount or the oldest', () => {
  const bank = new Bank()
  const meera = bank.customer('retail')
  const [from] = meera.accounts
  const { biller } = presentedTo(meera).open[0]!
  const bills = presentedTo(meera)
  bills.all.length = 0
  // Takes the second of two equal bills, so that paying it shows that the order goes by the bill
  // and not by the amount.
  const [, second] = ['300', '300', '500'].map(amount => bills.present(biller, amount, 7))
  const left = () => bills.open.map(({ amount }) => Number(amount / 100n))

  transfersOf(bank).pay(orderFor(meera, from!, second!))
  expect(left()).toEqual([300, 500])
  const pay = (amount: string) =>
    transfersOf(bank).pay({
      payer: meera,
      from: from!,
      to: billDestination(biller),
      amount: paise(amount),
      remarks: '',
    })
  // An equal amount is matched before age counts: 500 closes the newer bill and leaves the older
  // one of 300.
  pay('500')
  expect(left()).toEqual([300])
  // No bill is of 120, so it comes off the oldest one: 300 less 120 leaves 180 open.
  pay('120')
  expect(left()).toEqual([180])
})
