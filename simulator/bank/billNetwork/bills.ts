import dayjs from 'dayjs'
import { Refusal } from '../adapter'
import type { Bank } from '../Bank'
import { presentedBills, presentedOn } from '../bills/presented'
import type { Account, Customer } from '../customers'
import { today } from '../dates'
import { accountsOf } from '../ledger'
import { paise, typedPaise, writtenMoney, type Paise } from '../money'
import { perBank, perCustomer } from '../state'
import { transfersOf, type Order, type Schedule } from '../transfers/transfers'
import { networkBillerOf, type NetworkBiller } from './directory'

/** What a biller asks of one of its customers for this month. */
export interface NetworkBill {
  number: string
  biller: NetworkBiller
  /** All that the biller knows the customer by. */
  codes: string[]
  amount: Paise
  date: Date
  due: Date
}

/**
 * Always the same bill for the same customer and month: the one that the biller has presented to the bank, if it has. Who
 * pays without one is asked for the least that is taken.
 */
export function billFor(bank: Bank, biller: NetworkBiller, codes: string[], day = today()): NetworkBill {
  const [code = ''] = codes
  const presented = presentedOn(bank, day, biller.id, code)
  if (presented) {
    const { number, amount, date, due } = presented
    return { number, biller, codes, amount, date, due }
  }
  if (/^0+$/.test(code)) throw new Refusal(`${biller.name} does not know this number. Please check it.`)
  const month = dayjs(day).startOf('month')
  const spread = Array.from(code + month.format('M')).reduce(
    (sum, sign) => (sum * 31 + sign.charCodeAt(0)) % 179_900,
    7,
  )
  return {
    number: `${biller.id}${month.format('YYMM')}${code}`,
    biller,
    codes,
    amount: biller.asks === 'NOT_SUPPORTED' ? biller.least : paise('150') + BigInt(spread),
    date: month.toDate(),
    due: month.add(20, 'day').toDate(),
  }
}

/** How much is paid of a bill. Some billers take less or more than it comes to. */
export function readBillAmount({ biller, amount }: NetworkBill, text = ''): Paise {
  const entered = typedPaise(text)
  const [least, most] = biller.isAdhoc ? [biller.least, biller.most] : [amount, amount]
  if (entered >= least && entered <= most) return entered
  throw new Refusal(
    biller.isAdhoc
      ? `${biller.name} takes ${writtenMoney(least)} to ${writtenMoney(most)}.`
      : `This bill comes to ${writtenMoney(amount)}. It can only be paid as a whole.`,
  )
}

/** A payment over the network, which the customer can repeat, ask about and complain of. */
export interface NetworkPayment {
  /** By which the customer's phone names it. */
  index: string
  /** The network's own reference. */
  requestId: string
  /** The bank's reference. */
  reference: string
  biller: string
  /** Unless it was made outside the bank's own list of billers. */
  billerId?: string
  codes: string[]
  billNumber: string
  amount: Paise
  account: Account
  at: Date
}

/** The latest last. The statements tell of the electricity bills of the last months. */
export const networkPaymentsOf = perCustomer<NetworkPayment[]>(customer =>
  accountsOf(customer, 'OPR')
    .flatMap(account => account.entries.map(entry => ({ account, ...entry })))
    .filter(({ remarks }) => remarks === 'Electricity bill')
    .map(({ account, amount, at }, place) =>
      numbered(place, {
        reference: `DRB${470_001 + place}`,
        biller: networkBillerOf('PPS01').name,
        billerId: 'PPS01',
        codes: ['1150048817301'],
        billNumber: `PPS01${dayjs(at).format('YYMM')}1150048817301`,
        amount: -amount,
        account,
        at,
      }),
    ),
)

const numbered = (place: number, payment: Omit<NetworkPayment, 'index' | 'requestId'>): NetworkPayment => ({
  ...payment,
  index: String(place + 1),
  requestId: `NBP${dayjs(payment.at).format('YYMMDD')}${String(place + 1).padStart(4, '0')}`,
})

const paidBills = perBank(() => new Set<string>())

export const isPaid = (bank: Bank, billNumber: string): boolean =>
  paidBills(bank).has(billNumber) ||
  presentedBills(bank).some(({ number, state }) => number === billNumber && state === 'paid')

/** Refuses a bill that somebody has paid already. */
export function checkUnpaid(bank: Bank, billNumber: string): void {
  if (isPaid(bank, billNumber)) throw new Refusal('This bill is paid already.')
}

/** What the bank pays for a bill: within its daily limit, and on its statements and lists as any other payment. */
export const orderFor = (
  payer: Customer,
  from: Account,
  { biller, codes: [accountNumber = ''] }: { biller: { id?: string; name: string }; codes: string[] },
  amount: Paise,
  remarks = '',
): Order => ({
  payer,
  from,
  to: { type: 'ABL', name: biller.name, accountNumber, providerId: biller.id },
  amount,
  remarks,
})

type Details = Pick<NetworkPayment, 'codes' | 'billNumber' | 'billerId'>

/** A bill is paid once. One that is paid as often as the customer likes has no number. */
export const asBill = (bank: Bank, order: Order, details: Details): Order => ({
  ...order,
  bill: {
    isPaid: () => isPaid(bank, details.billNumber),
    onPaid({ payer, from: account, to, amount, reference, at }) {
      if (details.billNumber) paidBills(bank).add(details.billNumber)
      const payments = networkPaymentsOf(payer)
      payments.push(
        numbered(payments.length, { ...details, reference, biller: to.name, amount, account, at }),
      )
    },
  },
})

export function payOverNetwork(bank: Bank, order: Order, details: Details): NetworkPayment {
  transfersOf(bank).pay(asBill(bank, order, details))
  return networkPaymentsOf(order.payer).at(-1)!
}

/** The bill is paid on its day, unless somebody has paid it before. */
export const scheduleOverNetwork = (bank: Bank, order: Order, details: Details, schedule: Schedule) =>
  transfersOf(bank).schedule(asBill(bank, order, details), schedule)
