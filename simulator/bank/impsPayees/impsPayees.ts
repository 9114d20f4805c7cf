import type { PayeeListRecord } from '../../../src/viewModels/payee/replies'
import { Refusal } from '../adapter'
import type { Bank } from '../Bank'
import type { Customer } from '../customers'
import { perBank, perCustomer } from '../state'
import type { Reach } from './reach'

export interface ImpsPayee extends Reach {
  /** Given once and never again. No other kind of payee has it either. */
  readonly index: string
  nickName: string
  /** What the merchant knows the customer by. Nobody else has one. */
  reference: string
  /** A new one after each change: who changes an older record is told so. */
  stamp: string
}

export type ImpsDetails = Omit<ImpsPayee, 'index' | 'stamp'>

export const impsPayeesOf = perCustomer<ImpsPayee[]>(() => [])

const stampsOf = perBank(() => ({ last: 0 }))

export const newStamp = (bank: Bank): string => String(++stampsOf(bank).last)

export function addImpsPayee(bank: Bank, customer: Customer, details: ImpsDetails): void {
  const stamp = newStamp(bank)
  impsPayeesOf(customer).push({ ...details, stamp, index: `IMPS-${stamp}` })
}

export function impsPayeeOf(customer: Customer, index: string | undefined): ImpsPayee {
  const payee = impsPayeesOf(customer).find(one => one.index === index)
  if (!payee) throw new Refusal('This payee is not in your list any more.')
  return payee
}

export const listImpsPayees = (customer: Customer): PayeeListRecord['impsBeneficiaryList'] =>
  impsPayeesOf(customer).map(({ index, nickName, reference, accountNo, mobileNo }) => ({
    IMPSBenfIndex: index,
    benfType: reference ? 'Merchant' : accountNo || mobileNo,
    beneficiaryNickname: nickName,
  }))
