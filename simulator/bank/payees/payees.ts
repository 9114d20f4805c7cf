import { Refusal } from '../adapter'
import { OWN_BANK, type Network } from '../branches'
import type { Customer } from '../customers'

export interface Payee {
  /** Given once and never again: a list that is out of date can't name somebody else by it. */
  readonly index: string
  name: string
  nickName: string
  accountNumber: string
  /** A code of `ACCOUNT_TYPES`. */
  accountType: string
  ifsc: string
  /** None for a payee who was registered before the bank asked for it. */
  network?: Exclude<Network, 'XFR'>
  email: string
  /** Three digits of dialling code and the number. */
  mobile: string
}

let lastIndex = 10

export function newPayee(details: Omit<Payee, 'index'>): Payee {
  return { ...details, index: String(++lastIndex) }
}

export const nameOf = (payee: Payee): string => payee.nickName || payee.name

export function payeeOf(customer: Customer, index: string | undefined): Payee {
  const payee = customer.payees.find(one => one.index === index)
  if (!payee) throw new Refusal('This payee is not in your list.')
  return payee
}

const SAMPLES = {
  retail: [
    ['Joseph Mathew', 'Joseph', '501005880114', OWN_BANK.bankValue, '', ''],
    ['Lakshmi Pillai', 'Amma', '30771204558', 'KVRN0001311', 'lakshmi@mail.example', '0919447012345'],
    ['Nila Agro Supplies', 'Seed Merchant', '77410023690', 'SNDL0004520', 'accounts@nila.example', ''],
  ],
  company: [
    ['Meera Pillai', 'Milk Supplier', '502001183340', OWN_BANK.bankValue, '', ''],
    ['Periyar Cattle Feed', 'Cattle Feed', '11860045273', 'MLVC0000045', 'billing@periyar.example', ''],
  ],
  sparse: [
    ['Joseph Mathew', '', '501005880114', OWN_BANK.bankValue, '', ''],
    ['Zainaba Rahman', 'Umma', '30771209914', 'KVRN0001311', '', '9876543210', 'no network'],
    ['Nila Agro Supplies', 'Seeds', '77410023690', 'SNDL0004520', '', ''],
  ],
} as const

export const samplePayees = (userId: keyof typeof SAMPLES): Payee[] =>
  SAMPLES[userId].map(([name, nickName, accountNumber, ifsc, email, mobile, hasNoNetwork]) => {
    const network = hasNoNetwork ? undefined : ifsc === OWN_BANK.bankValue ? 'WIB' : 'NFT'
    return newPayee({ name, nickName, accountNumber, accountType: 'SBA', ifsc, network, email, mobile })
  })
