import dayjs from 'dayjs'
import type { Bank } from '../Bank'
import { billFor, isPaid, orderFor } from '../billNetwork/bills'
import type { NetworkBiller } from '../billNetwork/directory'
import type { Account, Customer } from '../customers'
import { dateText, today } from '../dates'
import { deliver } from '../mails/mails'
import { writtenMoney, type Paise } from '../money'
import { perBank, perCustomer } from '../state'
import { transfersOf } from '../transfers/transfers'

/** How many months lie between two bills that are paid or told of. */
export const FREQUENCIES = { 'Every month': 1, 'Every two months': 2, 'Every three months': 3 }

/** The days that every month has. */
export const DAYS = Array.from({ length: 28 }, (_, at) => String(at + 1))

export interface AutoPay {
  account: Account
  /** The first and the last day on which a bill can be paid. */
  start: Date
  end: Date
  day: number
  /** A higher bill isn't paid. */
  most?: Paise
}

export interface Terms {
  frequency: keyof typeof FREQUENCIES
  /** What a biller gets who isn't asked for a bill. */
  amount?: Paise
  /** Without it the customer is only told of the bills. */
  autoPay?: AutoPay
}

export interface Instruction extends Terms {
  readonly id: string
  readonly biller: NetworkBiller
  readonly codes: string[]
  readonly nickName: string
  /** The customer is also told of bills by SMS. */
  readonly hasSms: boolean
  readonly since: Date
  /** The last day that has been looked at, and the last on which something was done. */
  seen: Date
  done?: Date
}

export const instructionsOf = perCustomer<Instruction[]>(() => [])

const numbers = perBank(() => ({ last: 610_000 }))

export function addInstruction(
  bank: Bank,
  customer: Customer,
  instruction: Omit<Instruction, 'id' | 'since' | 'seen' | 'done'>,
): Instruction {
  const added = { ...instruction, id: `DRI${++numbers(bank).last}`, since: new Date(), seen: today() }
  instructionsOf(customer).push(added)
  return added
}

/** Bills come on the first day of a month. */
const dayOf = ({ autoPay }: Terms) => autoPay?.day ?? 1

/** The days after the last one that was looked at, up to today, on which something is to be done. */
function* dueDays(instruction: Instruction): Generator<Date> {
  const { seen, frequency, autoPay } = instruction
  const end = autoPay && autoPay.end < today() ? autoPay.end : today()
  for (let month = dayjs(seen).startOf('month'); !month.isAfter(end); month = month.add(1, 'month')) {
    const day = month.date(dayOf(instruction))
    const isOpen = day.isAfter(seen) && !day.isAfter(end) && !(autoPay && day.isBefore(autoPay.start, 'day'))
    const last = instruction.done && dayjs(instruction.done).startOf('month')
    if (isOpen && !(last && month.diff(last, 'month') < FREQUENCIES[frequency])) yield day.toDate()
  }
}

/** Pays a bill, or says why it could not be paid. Nobody pays a bill twice, nor more than the customer has allowed. */
function settle(bank: Bank, customer: Customer, instruction: Instruction, at: Date): string | undefined {
  const { biller, codes, autoPay } = instruction
  const bill = billFor(bank, biller, codes, at)
  const amount = instruction.amount ?? bill.amount
  const money = writtenMoney(amount)
  if (isPaid(bill)) return undefined
  if (!autoPay)
    return `The bill of ${biller.name} is ${money}. Please pay it by ${dateText(customer, bill.due)}.`
  if (amount > (autoPay.most ?? amount)) {
    return `The bill of ${biller.name} is ${money}. That is more than you let us pay, so please pay it yourself.`
  }
  const order = orderFor(bill, { payer: customer, from: autoPay.account, amount, remarks: '' })
  if (transfersOf(bank).attempt(order, at).isCompleted) return undefined
  return `We could not pay the bill of ${biller.name} of ${money}. Please check your account and your daily limit, and pay it yourself.`
}

/** Does what has become due. What the customer has to know is in their mails. */
export function followInstructions(bank: Bank): void {
  for (const customer of bank.customers) {
    for (const instruction of instructionsOf(customer)) {
      for (const at of dueDays(instruction)) {
        const text = settle(bank, customer, instruction, at)
        instruction.done = at
        if (!text) continue
        const subject = `Your bill: ${instruction.nickName}`
        deliver(customer, {
          folder: 'IB',
          from: 'Bill payments',
          to: customer.name,
          at,
          subject,
          text,
          isUnread: true,
        })
      }
      instruction.seen = today()
    }
  }
}
