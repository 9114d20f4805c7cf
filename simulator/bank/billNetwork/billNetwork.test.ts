/*
 * Tests that one bill stays one debt, however many ways there are to pay it. Each way is a small
 * function that takes the same prepared customer and pays through requests, a standing instruction
 * or the autopay of a registered biller. After one of them has paid, others are tried on the same
 * bank, and the account must not lose any more. A second test pays a bill in two parts and follows
 * what is left.
 */
import dayjs from 'dayjs'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { Refusal, type Fields } from '../adapter'
import { Bank } from '../Bank'
import { addInstruction, followInstructions } from '../billInstructions/instructions'
import { addBiller, billersOf } from '../billers/billers'
import { bills } from '../bills/feature'
import { presentedTo } from '../bills/presented'
import { payPresentedBills } from '../bills/presentedPayments'
import { instantBills } from '../instantBills/feature'
import { networkBills } from '../networkBills/feature'
import { transfersOf } from '../transfers/transfers'
import { billFor, isPaid, networkPaymentsOf, orderFor } from './bills'
import { networkBillerOf } from './directory'

// Set before each bank is made, because the bills and the dates in the requests are reckoned from
// this day, 11 March 2025.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2025, 2, 11, 10) }))
afterEach(() => void vi.useRealTimers())

const power = networkBillerOf('PPS01')

/** Meera, whose power supply has presented a bill that is due in a week. */
function withBill() {
  const bank = new Bank()
  const meera = bank.customer('retail')
  const account = meera.accounts[0]!
  const biller = billersOf(meera).find(({ provider }) => provider.id === 'PPS01')!
  const [bill] = presentedTo(meera).open
  const code = { billerNumber: 'PPS01', billerId: 'PPS01', field1: biller.consumerCode }
  const adapters = { ...bills.adapters, ...instantBills.adapters, ...networkBills.adapters }
  // The amount has to be that of the presented bill, as the tests compare what leaves the account
  // with it.
  const payment = { fromIndex: '0', amount: '1240.50', currency: 'INR', txnDate: dayjs().format('D/M/YYYY') }
  const ask = askAs(bank, meera, adapters, { ...code, ...payment, toIndex: 'PPS01', Mode: '123456' })
  return { bank, meera, account, biller, bill: bill!, ask }
}
type Way = (given: ReturnType<typeof withBill>) => void

const PASSWORD: Fields = { Mode: 'Txn@1234' }
/**
 * These ways are used both to pay first and to try again afterwards. Those added further down only
 * pay first.
 */
const waysToPayOnce: Record<string, Way> = {
  'quick pay'({ ask }) {
    ask('NetworkPaymentPreviewService')
    ask('NetworkPaymentSubmitService')
  },
  repeat({ ask }) {
    ask('RepeatBillPreviewService')
    ask('RepeatBillConfirmService')
    ask('NetworkPaymentSubmitService')
  },
  'an instant bill'({ ask }) {
    ask('InstantBillFetchService')
    ask('InstantBillSubmitService')
  },
  'a standing instruction'({ bank, meera, account, biller }) {
    // The instruction is added on the 11th for the 12th, and then the clock moves. In the other
    // order the 12th would count as seen already, and nothing would be paid.
    const tomorrow = dayjs().add(1, 'day')
    const period = { start: new Date(), end: tomorrow.add(1, 'week').toDate(), day: tomorrow.date() }
    const terms = { frequency: 'Every month', autoPay: { account, ...period } } as const
    const subject = { biller: power, codes: biller.codes, nickName: 'Home', hasSms: false }
    addInstruction(bank, meera, { ...subject, ...terms })
    vi.setSystemTime(tomorrow.toDate())
    followInstructions(bank)
  },
  'the list of presented bills'({ ask, bill }) {
    ask('PendingBillPaymentPreviewService', { toIndex: bill.index })
    ask('PendingBillPaymentSubmitService', PASSWORD)
  },
  'autopay of the registered biller'({ bank, bill }) {
    // Autopay is run on the day the bill is due, so the clock is moved there first.
    vi.setSystemTime(bill.due)
    payPresentedBills(bank)
  },
}
const ways: Record<string, Way> = {
  ...waysToPayOnce,
  'a payment to the registered biller'({ ask, biller }) {
    ask('BillPaymentPreviewService', { billerConsumerCode: biller.consumerCode })
    ask('BillPaymentSubmitService', PASSWORD)
  },
  'a payment to any biller'({ ask, biller }) {
    ask('AdhocBillPaymentPreviewService', {
      billerName: biller.name,
      consumerCodes: `["${biller.consumerCode}"]`,
      consumerCodeCount: '0',
    })
    ask('AdhocBillPaymentSubmitService')
  },
}

it.each(Object.entries(ways))('%s pays a presented bill, which nothing pays again', (_, pay) => {
  const given = withBill()
  const { bank, account, biller, bill } = given
  const before = account.balance
  // The bill fetched over the network has to be the presented one, with the same amount and due
  // day, before anything is paid.
  expect(billFor(bank, power, biller.codes)).toMatchObject({ amount: bill.amount, due: bill.due })
  pay(given)
  expect(before - account.balance).toBe(bill.amount)
  for (const payAgain of Object.values(waysToPayOnce)) {
    // A way may refuse or quietly do nothing. Both are fine as long as no money moves, while an
    // error of another kind still fails the test.
    try {
      payAgain(given)
    } catch (error) {
      if (!(error instanceof Refusal)) throw error
    }
  }
  expect(before - account.balance).toBe(bill.amount)

  // Months count from zero, so 2 is March and 3 is April: paying one month must leave the next one
  // open.
  const isPaidIn = (month: number) => isPaid(billFor(bank, power, biller.codes, new Date(2025, month, 1)))
  expect([2, 3].map(isPaidIn)).toEqual([true, false])
})

it.each([false, true])('keeps the rest of a partly paid bill due: presented %s', isPresented => {
  const { bank, meera, account } = withBill()
  const telecom = networkBillerOf('GTC01')
  const codes = ['04912520418', 'GT7714']
  addBiller(bank, meera, { provider: telecom, nickName: 'Phone', codes, since: new Date() })
  // With a presented bill the debt is kept with that bill, and without one under a number made
  // from biller, month and code. Both have to behave alike.
  if (isPresented) presentedTo(meera).present(billersOf(meera).at(-1)!, '640', 7)

  const ordered = (amount?: bigint) => {
    const bill = billFor(bank, telecom, codes)
    return orderFor(bill, { payer: meera, from: account, amount: amount ?? bill.amount, remarks: '' })
  }
  const pay = (order: ReturnType<typeof ordered>) => transfersOf(bank).pay(order)
  const [before, known] = [account.balance, networkPaymentsOf(meera).length]
  // Made before the part is paid, so this order still asks for the whole amount. The debt behind
  // it is shared, which is how it notices that less is left.
  const whole = ordered()
  pay(ordered(12_050n))
  expect(() => pay(whole)).toThrow('of this bill is left to pay')
  // A bill fetched again asks for the rest, here the whole less 120.50.
  expect(ordered().amount).toBe(whole.amount - 12_050n)
  pay(ordered())
  expect(() => pay(ordered())).toThrow('paid already')
  expect(before - account.balance).toBe(whole.amount)
  // Both parts are payments of their own in the customer's list, although they belong to one bill.
  expect(networkPaymentsOf(meera)).toHaveLength(known + 2)
  // The one still open is the power bill from the start. The phone bill, if it was presented, is
  // gone from the open ones.
  expect(presentedTo(meera).open).toHaveLength(1)
})
