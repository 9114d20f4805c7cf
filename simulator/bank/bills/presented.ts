import dayjs from 'dayjs'
import { Refusal } from '../adapter'
import type { Bank } from '../Bank'
import { billersOf, type Biller } from '../billers/billers'
import type { Customer } from '../customers'
import { today } from '../dates'
import { paise, type Paise } from '../money'
import { perCustomer } from '../state'

/** How much a biller still asks for, or has got last. */
export interface Claim {
  amount: Paise
  state: 'pending' | 'paid' | 'rejected'
}

/** What is left of it can be paid later. */
export function payOff(claim: Claim, amount: Paise): void {
  if (amount < claim.amount) claim.amount -= amount
  else claim.state = 'paid'
}

/** A bill that a provider has sent to the bank for one of its customers. */
export interface PresentedBill extends Claim {
  /** Given once and never again. */
  readonly index: string
  /** The provider's own. */
  readonly number: string
  readonly biller: Biller
  readonly date: Date
  readonly due: Date
  /** The bank has tried to pay it by itself. */
  isTried?: boolean
}

class PresentedBills {
  readonly all: PresentedBill[] = []

  constructor(private readonly customer: Customer) {}

  present(biller: Biller, amount: string, daysToPay: number): PresentedBill {
    const due = dayjs(today()).add(daysToPay, 'day')
    const index = String(9001 + this.all.length)
    const bill: PresentedBill = {
      index,
      number: `${biller.provider.id}${biller.consumerCode}${index}`,
      biller,
      amount: paise(amount),
      date: due.subtract(2, 'week').toDate(),
      due: due.toDate(),
      state: 'pending',
    }
    this.all.push(bill)
    return bill
  }

  in(state: PresentedBill['state']): PresentedBill[] {
    return this.all.filter(bill => bill.state === state)
  }

  /** The bills that wait to be paid. A biller whom the customer has deleted is owed nothing through the bank. */
  get open(): PresentedBill[] {
    const billers = billersOf(this.customer)
    return this.in('pending').filter(({ biller }) => billers.includes(biller))
  }

  /** A bill that waits to be paid or rejected. */
  pending(index: string | undefined): PresentedBill {
    const bill = this.open.find(one => one.index === index)
    if (!bill) throw new Refusal('This bill is not open any more.')
    return bill
  }
}

/** The power supply has sent everybody whom it serves a bill, and before that a wrong one. */
export const presentedTo = perCustomer(customer => {
  const bills = new PresentedBills(customer)
  for (const biller of billersOf(customer).filter(({ provider }) => provider.id === 'PPS01')) {
    bills.present(biller, '12405', -21).state = 'rejected'
    bills.present(biller, '1240.50', 7)
  }
  return bills
})

/** Whom a provider asks for money: it knows them by this number. */
type Consumer = [providerId: string, code: string]

const presentedFor = (bank: Bank, [providerId, code]: Consumer) =>
  bank.customers
    .flatMap(customer => presentedTo(customer).all)
    .filter(({ biller }) => biller.provider.id === providerId && biller.consumerCode === code)

/** The oldest bill that is open, or else the one that was paid for this month. */
export function presentedOn(bank: Bank, day: Date, ...consumer: Consumer): PresentedBill | undefined {
  const bills = presentedFor(bank, consumer)
  const isPaidFor = ({ state, date, due }: PresentedBill) =>
    state === 'paid' && dayjs(date).startOf('month') <= dayjs(day) && dayjs(due).endOf('month') >= dayjs(day)
  return bills.find(({ state }) => state === 'pending') ?? bills.findLast(isPaidFor)
}

/** Who pays a provider without naming a bill pays the one of that amount, or else the oldest, perhaps in part. */
export function settlePresented(bank: Bank, amount: Paise, ...consumer: Consumer): void {
  const open = presentedFor(bank, consumer).filter(({ state }) => state === 'pending')
  const bill = open.find(one => one.amount === amount) ?? open[0]
  if (bill) payOff(bill, amount)
}
