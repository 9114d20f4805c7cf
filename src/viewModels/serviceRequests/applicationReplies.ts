import { maybe, needed, nickName, type Read } from '@/utils/connection/blanks'

export const accountOffer = {
  branchList: [{ branchName: '', branchId: needed('') }],
  currencyList: [{ currencyDescription: '', currencyCode: needed('') }],
  countryList: [{ countryName: '', countryCode: needed('') }],
  /** The accounts that can pay for the new one. */
  accountsList: [{ accountNickName: nickName, accountNumber: '', accountId: needed('') }],
}
export type AccountOffer = Read<typeof accountOffer>

/** The new account as the bank has understood it, and as it was opened. */
export const accountDetails = {
  /** The account that pays. */
  accountNumber: '',
  branchName: '',
  processDate: '',
  /** The bank's host opens the account, not an officer. */
  isOnline: maybe(false),
  minOpeningAmount: '',
  operativeAccountOpeningResponse: '',
  /** "SUC" once the account is open. */
  responseStatus: '',
}
export type AccountDetails = Read<typeof accountDetails>

const mode = { Content: '', Value: needed('') }

export const carLoanOffer = {
  currency: [{ currencyDescription: '', currency: needed('') }],
  accountDetails: [{ accountNumber: '', accountNickName: nickName, accountNumberValue: needed('') }],
  DisbursementMode: [mode],
  PrincipalPaymentMode: [mode],
  InterestPaymentMode: [mode],
  /** Per cent a year. */
  interestRateValue: '',
}
export type CarLoanOffer = Read<typeof carLoanOffer>

export const carLoanDetails = {
  userChosenCurrencyDesc: '',
  userChosenCurrencyValue: '',
  userEnteredAmount: '',
  loanStartDate: '',
  interestRateValue: '',
  /** The bank may leave it out, or say that there is none. */
  purpose: maybe(''),
  /** A mode that is called "Account" has one beside it. */
  disbursementModeDesc: '',
  userChosenAccid: '',
  principalPayModeDesc: '',
  prinPayAcc: '',
  interestPayModeDesc: '',
  intPayAcc: '',
  success: '',
}
export type CarLoanDetails = Read<typeof carLoanDetails>

export const creditCardOffer = {
  country: [{ content: '', value: needed('') }],
  incomeList: [{ income: '', incomeDescriptionCode: needed('') }],
  occupationList: [{ occupation: '', occupationDescriptionCode: needed('') }],
  cardTypeList: [{ cardType: '', cardTypeDescriptionCode: needed('') }],
}
export type CreditCardOffer = Read<typeof creditCardOffer>

export const cardApplication = {
  name: '',
  dateOfBirth: '',
  income: '',
  occupation: '',
  cardType: '',
  mailingAddress: '',
  successMessage: '',
}
export type CardApplication = Read<typeof cardApplication>
