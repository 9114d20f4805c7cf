/** Aadhaar numbers that customers have linked to their accounts. */
import type { Bank } from '../Bank'
import { Refusal } from '../adapter'
import type { Account, Customer } from '../customers'
import { perCustomer } from '../state'

export interface AadhaarLink {
  account: Account
  number: string
  /** The account or the number has got another link since. */
  isDelinked?: boolean
  /** Whoever has this Aadhaar number can pay from the account with a finger, at a shop or an agent of the bank. */
  allowsPayments?: boolean
}

/** What a customer has linked, the latest last. */
export const linksOf = perCustomer<AadhaarLink[]>(() => [])

export const linkOf = (customer: Customer, account: Account): AadhaarLink | undefined =>
  linksOf(customer).find(link => link.account === account && !link.isDelinked)

/** Refuses a number that is somebody else's, or that the account has already. */
export function checkNumber(bank: Bank, customer: Customer, account: Account, number: string): void {
  if (linkOf(customer, account)?.number === number) {
    throw new Refusal('This Aadhaar number is linked to this account already.')
  }
  const others = bank.customers.filter(one => one !== customer).flatMap(linksOf)
  if (others.some(link => link.number === number && !link.isDelinked)) {
    throw new Refusal("This Aadhaar number is linked to another customer's account.")
  }
}

/** An account has one number, and a number one account: what either was linked to before is delinked. */
export function linkAadhaar(customer: Customer, account: Account, number: string): void {
  const links = linksOf(customer)
  const earlier = links.findIndex(link => link.account === account && link.number === number)
  if (earlier >= 0) links.splice(earlier, 1)
  for (const link of links) {
    if (link.account === account || link.number === number)
      Object.assign(link, { isDelinked: true, allowsPayments: false })
  }
  links.push({ account, number })
}
