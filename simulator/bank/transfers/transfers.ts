import dayjs from 'dayjs'
import { Refusal, RefusalForNow } from '../adapter'
import { withNumber, type PaymentMatter } from '../approvals/matters'
import type { Bank } from '../Bank'
import { settlePresented } from '../bills/presented'
import { NETWORKS, type Network } from '../branches'
import type { Account, Customer } from '../customers'
import { today } from '../dates'
import { book, lackOfFunds, sumOf } from '../ledger'
import { limitOf } from '../limits/limits'
import { writtenMoney, type Paise } from '../money'
import { perBank } from '../state'

/**
 * "BN" is a registered payee, "ABN" anybody else, "BL" a registered biller, "ABL" any other, "SL" an own account and
 * "CC" a credit card.
 */
export type PayeeType = 'BN' | 'ABN' | 'BL' | 'ABL' | 'SL' | 'CC'

export interface Destination {
  type: PayeeType
  /** Of one of the customer's payees, billers or cards. */
  id?: string
  name: string
  /** Of a biller, the consumer's number. */
  accountNumber: string
  /** Of a biller that the bank's directory has. */
  providerId?: string
  /** None for a bill. */
  network?: Network
  /** What statements and approvers call the payment, where it is no bill either. */
  way?: string
  /** When it is one of this bank. Of a credit card, the one on which it stands what is owed. */
  account?: Account
}

export const FREQUENCIES = { O: 'Once', W: 'Every week', M: 'Every month', N: 'Every few days' }
export const HOLIDAY_RULES = { NEXT: 'Pay the day after', PREV: 'Pay the day before' }

export interface Schedule {
  first: Date
  frequency: keyof typeof FREQUENCIES
  /** Between two payments of the frequency "N". */
  days: number
  payments: number
  /** How many of them have had their day, or were stopped before it. */
  tried: number
  holidayRule: keyof typeof HOLIDAY_RULES
  /** The day on which it was asked for: the day before that is over. */
  since?: Date
}

export interface Order {
  payer: Customer
  from: Account
  to: Destination
  amount: Paise
  remarks: string
  /** When it pays one bill, which may be paid meanwhile and whose amount is settled. */
  bill?: { obstacleTo(amount: Paise): string | undefined; onPaid(payment: Payment): void }
}

export interface ScheduledOrder extends Order {
  reference: string
  schedule: Schedule
  /** By the customer. It stays in the list until its next day would have come. */
  isStopped?: boolean
  /** Why the customer has stopped it, or a payment of it. */
  stopRemarks?: string
}

export interface Payment extends Order {
  at: Date
  reference: string
  isCompleted: boolean
  /** What stood in the way of one that was not completed. */
  obstacle?: string
  /** When it was a scheduled one. */
  schedule?: Schedule
}

/** The bank's only holiday is Sunday. */
export function nextDay({ first, frequency, days, tried, holidayRule, since }: Schedule): Date {
  const day =
    frequency === 'M'
      ? dayjs(first).add(tried, 'month')
      : dayjs(first).add(tried * (frequency === 'W' ? 7 : days), 'day')
  if (day.day() !== 0) return day.toDate()
  const isBefore = holidayRule === 'PREV' && !(since && day.isSame(since, 'day'))
  return day.add(isBefore ? -1 : 1, 'day').toDate()
}

/** What goes to an own account or card is not counted. */
const isToOthers = ({ payer, to }: Order): boolean =>
  to.type !== 'CC' && (!to.account || !payer.accounts.includes(to.account))

/** "Credit card payment" to a card, and by which network anybody else is paid. */
function wayTo({ type, account, network, way }: Destination): string {
  if (way) return way
  if (type === 'CC') return 'Credit card payment'
  return account ? 'Transfer' : network ? NETWORKS[network] : 'Bill payment'
}

/** "6, every month" */
const paymentsOf = ({ frequency, payments, tried }: Schedule) =>
  [payments - tried, ...(frequency === 'O' ? [] : [FREQUENCIES[frequency].toLowerCase()])].join(', ')

/** What an approver is told of it. */
export const matterOf = ({ from, to, amount }: Order, schedule?: Schedule): PaymentMatter => ({
  type: to.account && to.type !== 'CC' ? 'XFR' : 'PMT',
  title: `${to.network ? 'Transfer' : wayTo(to)} to ${to.name}`,
  to: withNumber(to.name, to.accountNumber),
  from,
  amount,
  ...(schedule && { due: nextDay(schedule), payments: paymentsOf(schedule) }),
})

/** What a payment puts on the statements of this bank's accounts. */
export function linesOf({ payer, from, to, amount, remarks }: Order) {
  const way = wayTo(to)
  const note = remarks && `: ${remarks}`
  const sender = to.network === 'XFR' ? from.nickname || from.number : payer.name
  const paid = { account: from, amount: -amount, remarks: `${way} to ${to.name}${note}` }
  return to.account
    ? [paid, { account: to.account, amount, remarks: `${way} from ${sender}${note}` }]
    : [paid]
}

/** Every transfer and bill payment of every customer. */
class Transfers {
  constructor(private readonly bank: Bank) {}

  /** The latest last. */
  readonly payments: Payment[] = []
  scheduled: ScheduledOrder[] = []
  private schedules = 0

  schedule(order: Order, schedule: Schedule): ScheduledOrder {
    // The approvers of a payment may have taken too long.
    if (nextDay(schedule) < today()) throw new Refusal('The day of this payment has passed.')
    const scheduled = { ...order, schedule, reference: `DRS${730_001 + this.schedules++}` }
    this.scheduled.push(scheduled)
    return scheduled
  }

  /** Whether what was asked for goes on as it was, or is paid. That is so of a payment without a schedule. */
  holds(schedule: Schedule | undefined): boolean {
    const isIts = (order: { schedule?: Schedule }) => order.schedule === schedule
    return (
      !schedule ||
      this.scheduled.some(order => isIts(order) && !order.isStopped) ||
      this.payments.some(payment => isIts(payment) && payment.isCompleted)
    )
  }

  pay(order: Order): Payment {
    this.check(order)
    return this.attempt(order, new Date())
  }

  /** Refuses what could not be paid now. */
  check(order: Order): void {
    const obstacle = this.obstacleTo(order, new Date())
    if (obstacle) throw obstacle
  }

  private obstacleTo(order: Order, at: Date): Refusal | undefined {
    const { payer, from, amount, bill } = order
    const paid = bill?.obstacleTo(amount)
    if (paid) return new Refusal(paid)
    const lack = lackOfFunds(from, amount)
    if (lack) return lack
    const limit = limitOf(payer)
    if (!isToOthers(order) || this.sentOn(payer, at) + amount <= limit) return undefined
    return new RefusalForNow(
      `This payment goes beyond your limit of ${writtenMoney(limit)} a day. You can change the limit under “Services”.`,
    )
  }

  /** What a customer has sent to others on that day. */
  private sentOn(payer: Customer, day: Date): Paise {
    const sent = this.payments.filter(
      one => one.payer === payer && one.isCompleted && isToOthers(one) && dayjs(one.at).isSame(day, 'day'),
    )
    return sumOf(sent)
  }

  /** Ends a scheduled order, or leaves out its next payment. */
  stop(order: ScheduledOrder, onlyNext: boolean): void {
    const { schedule } = order
    if (onlyNext && schedule.tried + 1 < schedule.payments) schedule.tried += 1
    else order.isStopped = true
  }

  /** Scheduled transfers are paid when their day ends. One that finds too little money or limit stays incomplete. */
  payWhatIsDue(): void {
    for (const order of this.scheduled) {
      const { schedule, isStopped } = order
      if (isStopped) continue
      for (; schedule.tried < schedule.payments && nextDay(schedule) < today(); schedule.tried += 1) {
        this.attempt(order, dayjs(nextDay(schedule)).endOf('day').toDate())
      }
    }
    this.scheduled = this.scheduled.filter(({ schedule, isStopped }) =>
      isStopped ? nextDay(schedule) >= today() : schedule.tried < schedule.payments,
    )
  }

  /** Keeps a payment of which the accounts know already. */
  record(order: Order, at: Date, isCompleted = true): Payment {
    const payment = { ...order, at, reference: `DRB${480_001 + this.payments.length}`, isCompleted }
    this.payments.push(payment)
    return payment
  }

  /** Pays if nothing stands in the way, and else keeps the order as incomplete. */
  attempt(order: Order, at: Date): Payment {
    const obstacle = this.obstacleTo(order, at)
    const payment = this.record(order, at, !obstacle)
    payment.obstacle = obstacle && String(obstacle.record.errorMessage)
    if (payment.isCompleted) {
      for (const { account, amount, remarks } of linesOf(order)) book(account, amount, remarks, at)
      order.bill?.onPaid(payment)
      const { providerId, accountNumber } = order.to
      if (providerId) settlePresented(this.bank, order.amount, providerId, accountNumber)
    }
    return payment
  }
}

export const transfersOf = perBank(bank => new Transfers(bank))
