import type { Call } from '../adapter'
import { listed } from '../answers'
import type { Bank } from '../Bank'
import type { Account, Customer } from '../customers'
import type { Paise } from '../money'
import { nameOf, stillIn } from '../payees/payees'
import { perBank, perCustomer } from '../state'
import type { Destination } from '../transfers/transfers'
import type { Provider } from './directory'

export const AUTO_PAY_MODES = { F: 'The whole bill', L: 'Up to a limit' }

/** How the bank pays the bills that a provider presents, without asking the customer. */
export interface AutoPay {
  mode: keyof typeof AUTO_PAY_MODES
  /** Of the mode "L". A higher bill waits for the customer. */
  limit?: Paise
  account: Account
  /** No bill is paid before this day. */
  start: Date
}

/** A provider whom a customer has registered. */
export interface Biller {
  /** Given once and never again. */
  readonly id: string
  readonly provider: Provider
  readonly name: string
  nickName: string
  /** The customer's number at the provider. */
  readonly consumerCode: string
  /** All that the provider knows the customer by, in the order of its labels. The consumer code is the first. */
  readonly codes: string[]
  readonly since: Date
  autoPay?: AutoPay
}

export const billersOf = perCustomer<Biller[]>(() => [])

const idsOf = perBank(() => ({ last: 70 }))

export function addBiller(
  bank: Bank,
  customer: Customer,
  details: Pick<Biller, 'provider' | 'nickName' | 'codes' | 'since' | 'autoPay'>,
): void {
  const { provider, codes } = details
  const id = String(++idsOf(bank).last)
  billersOf(customer).push({ ...details, id, name: provider.name, consumerCode: codes[0]! })
}

export const stillBiller = (customer: Customer, biller: Biller | undefined): Biller =>
  stillIn(billersOf(customer), biller, 'biller')

/** The biller that a request names. */
export function billerIn({ session: { customer }, fields }: Call): Biller {
  const { billerIndex, toIndex = billerIndex, billerConsumerCode } = fields
  const found = listed(billersOf(customer), toIndex, billerConsumerCode, ({ consumerCode }) => [consumerCode])
  return stillBiller(customer, found)
}

/** The biller as a payment names it. */
export const billDestination = (biller: Biller): Destination => ({
  type: 'BL',
  id: biller.id,
  name: nameOf(biller),
  accountNumber: biller.consumerCode,
  providerId: biller.provider.id,
})
