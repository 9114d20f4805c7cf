import dayjs from 'dayjs'
import { Refusal } from '../adapter'
import type { Bank } from '../Bank'
import { billDestination, billersOf, type Biller } from '../billers/billers'
import type { Account, Customer } from '../customers'
import { today } from '../dates'
import { paise, type Paise } from '../money'
import { perCustomer } from '../state'
import { transfersOf, type Order } from '../transfers/transfers'

/** A bill that a provider has sent to the bank for one of its customers. */
export interface PresentedBill {
  /** Given once and never again. */
  readonly index: string
  readonly biller: Biller
  readonly amount: Paise
  readonly date: Date
  readonly due: Date
  state: 'pending' | 'paid' | 'rejected'
  /** The bank has tried to pay it by itself. */
  isTried?: boolean
}

class PresentedBills {
  readonly all: PresentedBill[] = []

  constructor(private readonly customer: Customer) {}

  present(biller: Biller, amount: string, daysToPay: number): PresentedBill {
    const due = dayjs(today()).add(daysToPay, 'day')
    const bill: PresentedBill = {
      index: String(9001 + this.all.length),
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

  /** Those that wait to be paid. A biller whom the customer has deleted is owed nothing through the bank. */
  get open(): PresentedBill[] {
    const billers = billersOf(this.customer)
    return this.in('pending').filter(({ biller }) => billers.includes(biller))
  }

  /** One that waits to be paid or rejected. */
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

export const orderFor = (
  payer: Customer,
  from: Account,
  { biller, amount }: PresentedBill,
  remarks = '',
): Order => ({
  payer,
  from,
  to: billDestination(biller),
  amount,
  remarks,
})

/** Pays on its due day, once, whatever its customer wants paid without being asked. */
export function payPresentedBills(bank: Bank): void {
  for (const customer of bank.customers) {
    for (const bill of presentedTo(customer).open) {
      const { biller, amount, due } = bill
      const { autoPay } = biller
      const isWanted = autoPay && autoPay.start <= due
      if (!isWanted || bill.isTried || due > today() || amount > (autoPay.limit ?? amount)) continue
      bill.isTried = true
      const payment = transfersOf(bank).attempt(orderFor(customer, autoPay.account, bill), due)
      if (payment.isCompleted) bill.state = 'paid'
    }
  }
}
