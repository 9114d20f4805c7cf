/** What the bank's records for payments to somebody who is no payee hold, under the names that it gives them. */
import { maybe, needed, nickName, textOrNumber, type Read } from '@/utils/connection/blanks'

const impsAccount = {
  accountNumber: '',
  /** What a drop-down chooses the account by. It is no place in the list. */
  index: needed(textOrNumber),
  /** What a request names the account by. */
  accountNumberValue: needed(''),
  /** Amount, a blank, currency code. */
  accountBalance: '',
}
export type ImpsAccount = Read<typeof impsAccount>

/** The accounts that can pay by IMPS. */
export const impsAccounts = { impsRegisteredAccounts: maybe([impsAccount]) }
export type ImpsAccounts = Read<typeof impsAccounts>

/** A payment by IMPS as the bank has understood it. Each way to pay has names of its own for who is paid. */
export const impsPayment = {
  beneficiaryAccountNo: maybe(''),
  beneficiaryIFSC: '',
  mmid: maybe(''),
  mobileNumber: '',
  beneficiaryMMID: maybe(''),
  beneficiaryMobileNo: '',
  merchantReferenceNo: '',
  amount: textOrNumber,
  /** A merchant's amount. */
  entryAmount: textOrNumber,
  fromAccount: '',
  savePayee: '',
  bnfNickname: nickName,
  auth: '',
  successMessage: '',
  /** The reference of the payment. */
  transactionDetails: '',
}
export type ImpsPayment = Read<typeof impsPayment>

/** Whose account a number is. */
export const accountHolder = { BENF_NAME: maybe(''), BNF_ACCT_NUMBER: maybe('') }
export type AccountHolder = Read<typeof accountHolder>

/** A payment to a mobile number as the bank has understood it, beside what every preview says. */
export const mobilePreview = { mobileNo: '' }
export type MobilePreview = Read<typeof mobilePreview>

export const paymentResult = { messagedescription: '' }
export type PaymentResult = Read<typeof paymentResult>
