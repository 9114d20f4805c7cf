/*
 * Checks how subjects are put together into one view model, with small classes whose sums are easy
 * to follow. A total starts from `fee`, adds the prices and may be doubled or get a tip. The
 * `computed` values show that changes made through the instance are noticed.
 */
import { computed } from 'vue'
import { expect, it } from 'vitest'
import { createContext } from '@/createContext'
import { addSubjects, compose, join, subject, type Together } from './subjects'

const context = createContext()

class Prices extends subject({ values: () => ({ prices: [] as number[] }) }) {
  fee = 1

  sum(): number {
    return this.prices.reduce((sum, price) => sum + price, this.fee)
  }
}

class Receipt extends subject({ values: () => ({ currency: 'INR' }), uses: [Prices] }) {
  printed = 0
  print = () => `${++this.printed}: ${this.total}`

  get total(): string {
    return `${this.sum()} ${this.currency}`
  }

  override forget(): void {
    super.forget()
    this.printed = 0
  }
}

class Bill extends compose(Prices, Receipt) {}

it('holds the values and fields of all its subjects, live, also for their arrow members', () => {
  const bill = new Bill(context)
  // Taken off the instance, `print` still has to count and read on the whole bill.
  const { print } = bill
  const shown = computed(() => [bill.total, bill.printed])
  expect(shown.value).toEqual(['1 INR', 0])
  bill.prices.push(5)
  expect(shown.value).toEqual(['6 INR', 0])
  bill.fee = 2
  expect(shown.value).toEqual(['7 INR', 0])
  expect(print()).toBe('1: 7 INR')
  expect(shown.value).toEqual(['7 INR', 1])
  expect(new Bill(context).total).toBe('1 INR')
})

it('lets each subject forget', () => {
  const bill = Object.assign(new Bill(context), { fee: 2, currency: 'USD', printed: 3 })
  bill.prices.push(5)
  const shown = computed(() => [bill.total, bill.printed])
  expect(shown.value).toEqual(['7 USD', 3])
  bill.forget()
  // The price and the currency are `values` and go back, while `fee` is a field and stays 2.
  // `printed` is a field too, but Receipt's own `forget` clears it.
  expect(shown.value).toEqual(['2 INR', 0])
})

class Doubled extends Bill {
  override sum(): number {
    return 2 * super.sum()
  }
}

it('lets an extension change an operation for the other subjects too', () => {
  // `total` comes from Receipt and calls `this.sum()`, which finds the doubled one: 2 * 1 = 2.
  expect([new Doubled(context).total, new Bill(context).total]).toEqual(['2 INR', '1 INR'])
})

it('takes more subjects later: the instance that is there, and those that are made from then on', () => {
  class Tip extends subject({ values: () => ({ tip: 10 }), uses: [Prices] }) {
    get withTip(): number {
      return this.sum() + this.tip
    }
  }
  class Longer extends Doubled {}
  const present = new Longer(context)
  present.prices.push(4)
  addSubjects(Longer, [Tip])
  // `addSubjects` gives `present` the operations through its prototype, but its constructor has
  // already run, so `join` has to add the value `tip`.
  join(present, context, [Tip])

  const bills = [present, new Longer(context)] as Together<[typeof Bill, typeof Tip]>[]
  const shown = computed(() => bills.map(bill => bill.withTip))
  // 2 * (1 + 4) + 10 = 20 for the one with a price, and 2 * 1 + 10 = 12 for the new one.
  expect(shown.value).toEqual([20, 12])
  for (const bill of bills) bill.tip = 1
  expect(shown.value).toEqual([11, 3])
  for (const bill of bills) bill.forget()
  expect(shown.value).toEqual([12, 12])
})
