import dayjs from 'dayjs'
import { Refusal } from '../adapter'
import type { Bank } from '../Bank'
import { payOff, presentedOn, type Claim } from '../bills/presented'
import type { Account, Customer } from '../customers'
import { today } from '../dates'
import { accountsOf } from '../ledger'
import { paise, typedPaise, writtenMoney, type Paise } from '../money'
import { perBank, perCustomer } from '../state'
import type { Order } from '../transfers/transfers'
import { networkBillerOf, type NetworkBiller } from './directory'

/** What a biller asks of one of its customers for this month. */
export interface NetworkBill {
  /** None of a biller who sends no bills, and takes money as often as the customer likes. */
  number: string
  biller: NetworkBiller
  /** All that the biller knows the customer by. */
  codes: string[]
  /** What was left to pay when the bill was fetched. */
  amount: Paise
  date: Date
  due: Date
  /** What has become of it since. */
  claim?: Claim
}

const claimsOf = perBank(() => new Map<string, Claim>())

/** What is left to pay of a bill that the bank knows only by its number. */
export function claimOf(bank: Bank, number: string, amount: Paise): Claim {
  const claims = claimsOf(bank)
  const claim = claims.get(number) ?? { amount, state: 'pending' }
  claims.set(number, claim)
  return claim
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
    return { number, biller, codes, amount, date, due, claim: presented }
  }
  if (/^0+$/.test(code)) throw new Refusal(`${biller.name} does not know this number. Please check it.`)
  const month = dayjs(day).startOf('month')
  const days = { date: month.toDate(), due: month.add(20, 'day').toDate() }
  if (biller.asks === 'NOT_SUPPORTED') return { number: '', biller, codes, amount: biller.least, ...days }
  const spread = Array.from(code + month.format('M')).reduce(
    (sum, sign) => (sum * 31 + sign.charCodeAt(0)) % 179_900,
    7,
  )
  const number = `${biller.id}${month.format('YYMM')}${code}`
  const claim = claimOf(bank, number, paise('150') + BigInt(spread))
  return { number, biller, codes, amount: claim.amount, ...days, claim }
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

export const paidText = ({ amount }: NetworkBill, paid: Paise): string =>
  paid < amount ? `${writtenMoney(paid)} of the bill is paid.` : 'The bill is paid.'

/** A payment over the network, which the customer can repeat, ask about and complain of. */
export interface NetworkPayment {
  /** The network's own reference. */
  requestId: string
  /** The bank's reference. */
  reference: string
  biller: string
  /** Unless it was made outside the bank's own list of billers. */
  billerId?: string
  codes: string[]
  amount: Paise
  account: Account
  at: Date
}

/** The latest last. The statements tell of the electricity bills of the last months. */
export const networkPaymentsOf = perCustomer<NetworkPayment[]>(customer =>
  accountsOf(customer, 'OPR')
    .flatMap(account => account.entries.map(entry => ({ account, ...entry })))
    .filter(({ remarks }) => remarks === 'Electricity bill')
    .map(({ account, amount, at }, place) => ({
      requestId: requestIdOf(place, at),
      reference: `DRB${470_001 + place}`,
      biller: networkBillerOf('PPS01').name,
      billerId: 'PPS01',
      codes: ['1150048817301'],
      amount: -amount,
      account,
      at,
    })),
)

export function networkPaymentOf(customer: Customer, requestId: string | undefined): NetworkPayment {
  const payment = networkPaymentsOf(customer).find(one => one.requestId === requestId)
  if (!payment) throw new Refusal('You have made no payment with this reference.')
  return payment
}

const requestIdOf = (place: number, at: Date): string =>
  `NBP${dayjs(at).format('YYMMDD')}${String(place + 1).padStart(4, '0')}`

const PAID = 'This bill is paid already.'

export const isPaid = ({ claim }: Pick<NetworkBill, 'claim'>): boolean => claim?.state === 'paid'

/** Refuses a bill that somebody has paid already. */
export function checkUnpaid(bill: NetworkBill): void {
  if (isPaid(bill)) throw new Refusal(PAID)
}

/** A bill of the bank's own list of billers, or any other that the customer's phone has named. */
type Payable = Pick<NetworkBill, 'codes' | 'amount' | 'claim'> & { biller: { id?: string; name: string } }

/** What the bank pays for a bill: within its daily limit, and on its statements and lists as any other payment. */
export function orderFor(bill: Payable, order: Omit<Order, 'to' | 'bill'>): Order {
  const { biller, codes, claim } = bill
  return {
    ...order,
    to: { type: 'ABL', name: biller.name, accountNumber: codes[0] ?? '' },
    bill: {
      // Somebody may have paid the bill, or a part of it, since it was fetched.
      obstacleTo(amount) {
        if (isPaid(bill)) return PAID
        if (!claim || claim.amount === bill.amount || claim.amount >= amount) return undefined
        return `Only ${writtenMoney(claim.amount)} of this bill is left to pay.`
      },
      onPaid({ payer, from: account, amount, reference, at }) {
        if (claim) payOff(claim, amount)
        const payments = networkPaymentsOf(payer)
        const requestId = requestIdOf(payments.length, at)
        const { id: billerId, name } = biller
        payments.push({ requestId, reference, biller: name, billerId, codes, amount, account, at })
      },
    },
  }
}
