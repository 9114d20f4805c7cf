import type { OwnVPA, VPAPayee } from '../../../src/viewModels/payee/upi/replies'
import { Refusal, type Call } from '../adapter'
import { listed } from '../answers'
import type { Bank } from '../Bank'
import type { Customer } from '../customers'
import { accountName } from '../ledger'
import type { Sent } from '../sparse'
import { perBank } from '../state'
import {
  findParty,
  firstHolders,
  HANDLE,
  partyAt,
  usableUpi,
  type AddressPayee,
  type Party,
} from '../upi/upi'

export const listOwnAddresses = (customer: Customer): Sent<OwnVPA>[] =>
  usableUpi(customer).addresses.map(({ id, account, channel }, at) => ({
    vpaIndex: String(at),
    vpaId: id,
    userChoosenId: accountName(account),
    channel,
  }))

export const listAddressPayees = (customer: Customer): Sent<VPAPayee>[] =>
  usableUpi(customer).payees.map(({ id, nickName, address, name }, at) => ({
    vpaPayeeIndex: String(at),
    beneficiaryNickName: nickName,
    beneficiaryAccount: address,
    beneficiaryName: name,
    beneficiaryId: id,
  }))

/** One of the customer's payees, as a form names them: by their ID or their address. */
export function addressPayee(
  customer: Customer,
  place: string | undefined,
  reference: string | undefined,
): AddressPayee {
  const payee = listed(usableUpi(customer).payees, place, reference, one => [one.id, one.address])
  if (!payee) throw new Refusal('This payee is not in your list any more.')
  return payee
}

const numbers = perBank(() => ({ next: 1001 }))

export function addAddressPayee(bank: Bank, customer: Customer, details: Omit<AddressPayee, 'id'>): void {
  usableUpi(customer).payees.push({ id: `UP${numbers(bank).next++}`, ...details })
}

/** Others must be able to type the whole address. */
const LONGEST_NAME = 32 - HANDLE.length

/** What a customer has typed in front of the bank's handle, as a whole address that nobody else has or had. */
export function newAddress(bank: Bank, customer: Customer, typed = ''): string {
  const name = typed.trim().toLowerCase()
  if (!/^[a-z\d][a-z\d.]{2,}$/.test(name) || name.length > LONGEST_NAME) {
    throw new Refusal(
      `Please choose an address of 3 to ${LONGEST_NAME} letters, digits and dots, which doesn't begin with a dot.`,
    )
  }
  const address = name + HANDLE
  const party = findParty(bank, address)
  if (party?.holder === customer) throw new Refusal(`You have the address ${address} already.`)
  const holder = party?.holder ?? firstHolders(bank).get(address) ?? customer
  if (holder !== customer) throw new Refusal(`${address} is taken already. Please choose another address.`)
  return address
}

/**
 * Who is at the other end of a payment: one of the customer's payees, as long as they are in the list, or anybody by
 * their address.
 */
export const otherParty = ({ bank, session, fields }: Call, address: string | undefined): Party =>
  partyAt(
    bank,
    fields.payeeIndex ? addressPayee(session.customer, fields.payeeIndex, address).address : address,
  )
