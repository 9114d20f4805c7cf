import { maybe, needed, nickName, textOrNumber, type Read } from '@/utils/connection/blanks'

/** Amounts are in `currencyCode`. */
export const cardDetails = {
  creditCardNickName: nickName,
  creditCardNumber: '',
  cardType: '',
  currencyCode: '',
  totalOutstandingAmount: '',
  statementDate: '',
  dueDate: '',
  availableCashLimit: '',
  rewardPoints: '',
  cardIssuer: '',
  totalCreditLimit: '',
  purchases: '',
  cashAdvance: '',
  latePaymentCharges: '',
  billingDate: '',
  availableCreditLimit: '',
  status: '',
  lastBilledAmount: '',
  previousBalances: '',
  paymentCredit: '',
  serviceCharges: '',
  /** What the points are worth. */
  rewardPointsClosingBalance: '',
}
export type CardDetails = Read<typeof cardDetails>

/** The card of a push message that asks for its payment. */
export const notifiedCard = { ...cardDetails, ccAmount: '' }

const cardTransaction = {
  txnDate: '',
  remarks: '',
  /** With its currency. */
  originalAmt: '',
  /** "CR" for a credit, "DR" for a debit. */
  txnTypeDescCode: '',
}
export type CardTransaction = Read<typeof cardTransaction>

export const cardHistory = { ccTxnDetailsList: maybe([cardTransaction]) }
export type CardHistory = Read<typeof cardHistory>

const payingAccount = {
  index: needed(textOrNumber),
  accountNumber: '',
  accountNickName: nickName,
  accountBalance: '',
}
export type PayingAccount = Read<typeof payingAccount>

/** What the form of a payment is set up from. */
export const paymentOffer = {
  fromAccounts: [payingAccount],
  currencyCode: [{ currencyCode: needed(''), currencyDescription: '' }],
  holidayList: [{ holidayCode: needed(''), description: '' }],
  /** "O" once, "N" every so many days; every other code repeats too. */
  paymentFrequency: [{ paymentCode: needed(''), description: '' }],
}
export type PaymentOffer = Read<typeof paymentOffer>

/** The payment as the bank has understood it. */
export const cardPayment = {
  creditCardNo: '',
  accountNumber: '',
  entryAmt: '',
  txnCurrency: '',
  exchangeRate: '',
  txnDate: '',
  frequency: '',
  holCrit: '',
}
export type CardPayment = Read<typeof cardPayment>

export const paymentResult = { ebResponseMsg: '' }
export type PaymentResult = Read<typeof paymentResult>
