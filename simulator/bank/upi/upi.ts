/** Money that goes by addresses such as "meera@dravelin", in place of account numbers. */
import dayjs from 'dayjs'
import type { SuccessRecord } from '../../../src/viewModels/payee/replies'
import type { CheckedParty } from '../../../src/viewModels/payee/upi/replies'
import { Refusal, RefusalForNow } from '../adapter'
import { listed } from '../answers'
import type { Bank } from '../Bank'
import type { Account, Customer } from '../customers'
import { sumOf } from '../ledger'
import { paise, writtenMoney, type Paise } from '../money'
import type { Sent } from '../sparse'
import { perBank, perCustomer } from '../state'
import { matterOf, transfersOf, type Order } from '../transfers/transfers'

/** How every address of this bank ends. */
export const HANDLE = '@dravelin'

/** One of a customer's own UPI addresses. */
export interface Address {
  id: string
  /** The account that pays, and is paid into. */
  account: Account
  /** Where the address was made. */
  channel: string
}

export interface AddressPayee {
  id: string
  nickName: string
  address: string
  name: string
}

export const upiOf = perCustomer(() => ({
  isRegistered: false,
  isBlocked: false,
  addresses: [] as Address[],
  payees: [] as AddressPayee[],
}))

/** Who had each address first. Nobody else ever gets it: who pays by an old one must not pay a stranger. */
export const firstHolders = perBank(() => new Map<string, Customer>())

export function addAddress(bank: Bank, holder: Customer, id: string, account: Account): Address {
  firstHolders(bank).set(id, holder)
  const address = { id, account, channel: 'Mobile app' }
  upiOf(holder).addresses.push(address)
  return address
}

/** Makes somebody one who pays by UPI already, from their first account. */
export function enrolForUpi(bank: Bank, customer: Customer, id: string): Address {
  upiOf(customer).isRegistered = true
  return addAddress(bank, customer, id, customer.accounts[0]!)
}

/** The customer's UPI, as long as it can be used. */
export function usableUpi(customer: Customer) {
  const upi = upiOf(customer)
  if (!upi.isRegistered) throw new Refusal('You have not registered for UPI.')
  if (upi.isBlocked) throw new Refusal('Your UPI is blocked. Unblock it to go on.')
  return upi
}

/** What the app reads after most requests that have to do with UPI and QR codes. */
export const answerSuccess = (SuccessMsg: string): Sent<SuccessRecord>[] => [{ SuccessMsg }]

/** Who stands at one end of a payment. */
export interface Party {
  address: string
  name: string
  accountNumber: string
  /** The customer, if it is one of this bank. */
  holder?: Customer
  account?: Account
}

/** People who bank elsewhere. */
const OUTSIDE: Party[] = [
  { address: 'ravi.kumar@kaverin', name: 'Ravi Kumar', accountNumber: '30771204712' },
  { address: 'seedshop@malvera', name: 'Palakkad Seed Shop', accountNumber: '11860045901' },
  { address: 'lakshmi.nair@sundel', name: 'Lakshmi Nair', accountNumber: '64120078316' },
  { address: 'krishna.stores@malvera', name: 'Krishna Stores', accountNumber: '11860052277' },
  { address: 'aswini.medicals@sundel', name: 'Aswini Medicals', accountNumber: '64120090143' },
]

export const partyOf = (holder: Customer, { id, account }: Address): Party => ({
  address: id,
  name: holder.name,
  accountNumber: account.number,
  holder,
  account,
})

/** Somebody as the customer is shown them before deciding. */
export const nameParty = ({ address, name }: Pick<Party, 'address' | 'name'>): Sent<CheckedParty> => ({
  payeeVPA: address,
  payeeName: name,
})

export function findParty(bank: Bank, address = ''): Party | undefined {
  const wanted = address.trim().toLowerCase()
  const ours = bank.customers.flatMap(holder => upiOf(holder).addresses.map(own => partyOf(holder, own)))
  return [...ours, ...OUTSIDE].find(party => party.address === wanted)
}

/** Whose an address is, as long as they can be paid by it. */
export function reachableParty(bank: Bank, address?: string): Party | undefined {
  const party = findParty(bank, address)
  return party?.holder && upiOf(party.holder).isBlocked ? undefined : party
}

/** Whom an address that the customer has entered names. */
export function partyAt(bank: Bank, address: string | undefined): Party {
  const party = reachableParty(bank, address)
  if (!party) throw new Refusal('Nobody can be reached at this UPI address. Please check it.')
  return party
}

/** One of the customer's own addresses, as a form names it. */
export function ownAddress(customer: Customer, place: string | undefined, id: string | undefined): Address {
  const address = listed(usableUpi(customer).addresses, place, id, one => [one.id])
  if (!address) throw new Refusal('Please choose one of your UPI addresses.')
  return address
}

export interface UpiPayment {
  /** The network's own number, and the reference of the bank. */
  id: string
  reference: string
  /** Whoever was to be paid has asked for it. */
  isAskedFor: boolean
  payer: Party
  payee: Party
  amount: Paise
  remarks: string
  at: Date
  /** A failed payment has left the payer's account and not arrived. Whoever complains gets the money back. */
  status: 'Success' | 'Failed' | 'Returned'
}

/** The payments of all customers, the latest last. */
export const paymentsOf = perBank<UpiPayment[]>(() => [])

/** The payments of one customer, whichever way the money went. */
export const paymentsWith = (bank: Bank, customer: Customer): UpiPayment[] =>
  paymentsOf(bank).filter(({ payer, payee }) => [payer.holder, payee.holder].includes(customer))

/** Somebody asks to be paid. */
export interface CollectRequest {
  id: string
  reference: string
  payer: Party
  payee: Party
  amount: Paise
  remarks: string
  /** The last day for an answer. */
  expires: Date
  answer?: 'paid' | 'rejected'
}

export const collectRequestsOf = perBank<CollectRequest[]>(() => [])

const numbers = perBank(() => ({ next: 1 }))

/** The numbers of the next payment or request. */
export function nextNumbers(bank: Bank, at = new Date()): { id: string; reference: string } {
  const number = String(numbers(bank).next++).padStart(4, '0')
  return {
    id: `DRB${dayjs(at).format('YYYYMMDD')}${number}`,
    reference: `${dayjs(at).format('YYMMDD')}55${number}`,
  }
}

export interface UpiOrder {
  customer: Customer
  from: Address
  to: Party
  amount: Paise
  remarks: string
}

const orderOf = ({ customer, from, to, amount, remarks }: UpiOrder): Order => ({
  payer: customer,
  from: from.account,
  to: { type: 'ABN', name: to.name, accountNumber: to.address, way: 'UPI payment', account: to.account },
  amount,
  remarks,
})

/** What a company's approvers are told of a payment. */
export const upiMatterOf = (order: UpiOrder) => matterOf(orderOf(order))

/** What a customer can pay in one day, as the app says where it shows the limits. */
const DAILY_LIMIT = paise('100000')

function checkLimit(bank: Bank, { customer, amount }: UpiOrder): void {
  const sent = paymentsOf(bank).filter(
    ({ payer, status, at }) =>
      payer.holder === customer && status === 'Success' && dayjs(at).isSame(dayjs(), 'day'),
  )
  if (sumOf(sent) + amount > DAILY_LIMIT)
    throw new RefusalForNow(`You can pay ${writtenMoney(DAILY_LIMIT)} a day by UPI. This would be more.`)
}

/** Refuses what could not be paid now. */
export function checkUpiOrder(bank: Bank, order: UpiOrder): void {
  if (!usableUpi(order.customer).addresses.includes(order.from)) {
    throw new Refusal('This UPI address is no longer yours.')
  }
  if (order.to.account === order.from.account) throw new Refusal('Please choose two different accounts.')
  if (order.amount <= 0n) throw new Refusal('Please enter an amount.')
  transfersOf(bank).check(orderOf(order))
  checkLimit(bank, order)
}

/** Pays, within the daily limit and on the statements as any other payment. What was asked for keeps its numbers. */
export function payByUpi(bank: Bank, order: UpiOrder, asked?: CollectRequest): UpiPayment {
  checkUpiOrder(bank, order)
  const { customer, from, to, amount, remarks } = order
  const { at } = transfersOf(bank).pay(orderOf(order))
  const payer = partyOf(customer, from)
  const payment: UpiPayment = {
    ...(asked ? { id: asked.id, reference: asked.reference } : nextNumbers(bank, at)),
    isAskedFor: asked !== undefined,
    payer,
    payee: to,
    amount,
    remarks,
    at,
    status: 'Success',
  }
  paymentsOf(bank).push(payment)
  return payment
}
