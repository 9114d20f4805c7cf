import type { PayeeListRecord } from '../../../src/viewModels/payee/replies'
import type { Call } from '../adapter'
import { listed } from '../answers'
import type { Bank } from '../Bank'
import type { Customer } from '../customers'
import { stillIn } from '../payees/payees'
import { perBank, perCustomer } from '../state'
import type { Reach } from './reach'

export interface ImpsPayee extends Reach {
  /** Given once and never again. No other kind of payee has it either. */
  readonly id: string
  nickName: string
  /** What the merchant knows the customer by. Nobody else has one. */
  reference: string
  /** A new one after each change: who changes an older record is told so. */
  stamp: string
}

export type ImpsDetails = Omit<ImpsPayee, 'id' | 'stamp'>

export const impsPayeesOf = perCustomer<ImpsPayee[]>(() => [])

const stampsOf = perBank(() => ({ last: 0 }))

export const newStamp = (bank: Bank): string => String(++stampsOf(bank).last)

export function addImpsPayee(bank: Bank, customer: Customer, details: ImpsDetails): void {
  const stamp = newStamp(bank)
  impsPayeesOf(customer).push({ ...details, stamp, id: `IMPS-${stamp}` })
}

export const stillImpsPayee = (customer: Customer, payee: ImpsPayee | undefined): ImpsPayee =>
  stillIn(impsPayeesOf(customer), payee)

/** The payee whom a request names. */
export function impsPayeeIn({ session: { customer }, fields }: Call): ImpsPayee {
  const found = listed(impsPayeesOf(customer), fields.payeeIndex, fields.payeeId, ({ id }) => [id])
  return stillImpsPayee(customer, found)
}

export const listImpsPayees = (customer: Customer): PayeeListRecord['impsBeneficiaryList'] =>
  impsPayeesOf(customer).map(({ id, nickName, reference, accountNo, mobileNo }, at) => ({
    IMPSBenfIndex: String(at),
    bnfid: id,
    benfType: reference ? 'Merchant' : accountNo || mobileNo,
    beneficiaryNickname: nickName,
  }))
