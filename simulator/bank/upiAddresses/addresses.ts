import type { OwnVPA, VPAPayee } from '../../../src/viewModels/payee/upi/replies'
import { Refusal } from '../adapter'
import type { Bank } from '../Bank'
import type { Customer } from '../customers'
import { accountName } from '../ledger'
import type { Sent } from '../sparse'
import { perBank } from '../state'
import { findParty, HANDLE, usableUpi, type AddressPayee } from '../upi/upi'

/** An address is its own index: a list that is out of date can't name another one by it. */
export const listOwnAddresses = (customer: Customer): Sent<OwnVPA>[] =>
  usableUpi(customer).addresses.map(({ id, account, channel }) => ({
    vpaIndex: id,
    vpaId: id,
    userChoosenId: accountName(account),
    channel,
  }))

export const describePayee = ({ id, nickName, address, name }: AddressPayee): Sent<VPAPayee> => ({
  vpaPayeeIndex: id,
  beneficiaryNickName: nickName,
  beneficiaryAccount: address,
  beneficiaryName: name,
  beneficiaryId: id,
})

export const listAddressPayees = (customer: Customer): Sent<VPAPayee>[] =>
  usableUpi(customer).payees.map(describePayee)

/** One of the customer's payees, by the index that the list gives. */
export function addressPayee(customer: Customer, index: string | undefined): AddressPayee {
  const payee = usableUpi(customer).payees.find(({ id }) => id === index)
  if (!payee) throw new Refusal('This payee is not in your list any more.')
  return payee
}

const numbers = perBank(() => ({ next: 1001 }))

export function addAddressPayee(bank: Bank, customer: Customer, details: Omit<AddressPayee, 'id'>): void {
  usableUpi(customer).payees.push({ id: `UP${numbers(bank).next++}`, ...details })
}

/** What a customer has typed in front of the bank's handle, as a whole address that nobody has yet. */
export function newAddress(bank: Bank, typed = ''): string {
  const name = typed.trim().toLowerCase()
  if (!/^[a-z\d.]{3,32}$/.test(name)) {
    throw new Refusal('Please choose an address of 3 to 32 letters, digits and dots.')
  }
  const address = name + HANDLE
  if (findParty(bank, address))
    throw new Refusal(`${address} is taken already. Please choose another address.`)
  return address
}
