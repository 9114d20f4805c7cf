import { Refusal } from '../adapter'
import type { Bank } from '../Bank'
import type { Account, Customer } from '../customers'
import type { Paise } from '../money'
import { nameOf } from '../payees/payees'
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
  /** Given once and never again: a list that is out of date can't name another biller by it. */
  readonly index: string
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

const indexesOf = perBank(() => ({ last: 70 }))

export function addBiller(
  bank: Bank,
  customer: Customer,
  details: Pick<Biller, 'provider' | 'nickName' | 'codes' | 'since' | 'autoPay'>,
): void {
  const { provider, codes } = details
  const index = String(++indexesOf(bank).last)
  billersOf(customer).push({ ...details, index, name: provider.name, consumerCode: codes[0]! })
}

export function billerOf(customer: Customer, index: string | undefined): Biller {
  const biller = billersOf(customer).find(one => one.index === index)
  if (!biller) throw new Refusal('This biller is not in your list any more.')
  return biller
}

/** The biller as a payment names it. */
export const billDestination = (biller: Biller): Destination => ({
  type: 'BL',
  index: biller.index,
  name: nameOf(biller),
  accountNumber: biller.consumerCode,
  providerId: biller.provider.id,
})
