import { isSameNumber } from '../../../src/utils/accounts/spellings'
import { Refusal, type Call } from '../adapter'
import { listed } from '../answers'
import type { Bank } from '../Bank'
import type { Network } from '../branches'
import type { Customer } from '../customers'
import { perBank, perCustomer } from '../state'

export interface Payee {
  /** Given once and never again. The places in the lists, which the app is told as indexes, are counted anew for each. */
  readonly id: string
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

export const payeesOf = perCustomer<Payee[]>(() => [])

const idsOf = perBank(() => ({ last: 10 }))

export function addPayee(bank: Bank, customer: Customer, details: Omit<Payee, 'id'>): void {
  payeesOf(customer).push({ ...details, id: String(++idsOf(bank).last) })
}

/** Refuses a nick name that somebody else in the list has. `own` may have it already. */
export function checkNickName<One extends { nickName: string }>(
  payees: One[],
  nickName: string,
  own?: One,
): void {
  if (!nickName || nickName.includes('|')) throw new Refusal('Please enter a nickname of letters and digits.')
  if (payees.some(one => one !== own && one.nickName.toLowerCase() === nickName.toLowerCase())) {
    throw new Refusal(`You have a payee called ${nickName} already. Please choose another nickname.`)
  }
}

/** What the customer calls a payee or a biller. */
export const nameOf = ({ nickName, name }: Pick<Payee, 'nickName' | 'name'>): string => nickName || name

/** Refuses an account that is in the list, and a nick name that is taken. */
export function checkNewPayee(
  customer: Customer,
  { accountNumber, ifsc, nickName }: Omit<Payee, 'id'>,
): void {
  const known = payeesOf(customer).find(one => one.accountNumber === accountNumber && one.ifsc === ifsc)
  if (known) throw new Refusal(`This account is in your list already, as ${nameOf(known)}.`)
  checkNickName(payeesOf(customer), nickName)
}

/** One of the customer's payees or billers, as long as they are in the list. */
export function stillIn<One>(list: readonly One[], one: One | undefined, what = 'payee'): One {
  if (one && list.includes(one)) return one
  throw new Refusal(`This ${what} is not in your list any more.`)
}

/** The payee whom a request names. Some lists know them only by their account, of which they may hide a part. */
export function payeeIn({ session: { customer }, fields }: Call): Payee {
  const { beneficiaryIndex, toIndex = beneficiaryIndex, beneficiaryId } = fields
  const payees = payeesOf(customer)
  return stillIn(
    payees,
    listed(payees, toIndex, beneficiaryId, ({ id, accountNumber }) =>
      isSameNumber(accountNumber, beneficiaryId ?? '') ? [beneficiaryId!] : [id],
    ),
  )
}
