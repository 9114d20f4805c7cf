import { maybe, textOrNumber, type Read } from '@/utils/connection/blanks'

const statementLine = {
  date: '',
  /** Without a sign, with its currency. */
  amount: '',
  /** "CR" for a credit, "DR" for a debit. */
  amountType: '',
  remarks: '',
}
export type StatementLine = Read<typeof statementLine>

/** The first record of an account's reply. The latest line comes first. */
export const statementRecord = { transactions: [statementLine] }
export type StatementRecord = Read<typeof statementRecord>

/** The second record of an account's reply. */
export const accountDetails = {
  accountType: '',
  accountStatus: '',
  /** After the latest line of the statement. */
  balance: '',
  interestRate: '',

  tenurePeriodMonths: '',
  tenurePeriodDays: '',
  maturityDate: '',
  autoRenewal: '',
  accountLedgerBalance: '',
  maturityAmount: '',

  loanPeriodMonths: '',
  loanPeriodDays: '',
  sanctionAmount: '',
  overDueAmount: '',
  loanSanctionDate: '',
  emiAmount: '',
  disbursedAmount: '',
  nextEMIDate: '',

  /** "Y" when the account can have an MMID. */
  mmidFlag: maybe(''),
  mmidGenerated: '',
  /** Names the account in requests about its MMID. */
  accountValue: '',
}
export type AccountDetails = Read<typeof accountDetails>

const foundTransaction = {
  transactionIndex: textOrNumber,
  transactionDate: '',
  transactionAmount: '',
  transactionAmtType: '',
  transactionRemarks: '',
}
export type FoundTransaction = Read<typeof foundTransaction>

export const searchRecord = { transactionList: [foundTransaction] }
export type SearchRecord = Read<typeof searchRecord>

export const transactionDetails = {
  /** The number of its cheque. */
  instrumentId: '',
  valueDate: '',
  transactionRemarks: '',
}
export type TransactionDetails = Read<typeof transactionDetails>

export const mmidRecord = { mmid: '', mobileNo: '', accountId: '', successMessage: '' }
export type MmidRecord = Read<typeof mmidRecord>

export const cardDetails = { currencyCode: '', statementDate: '', ccTxnDetailsList: maybe([{}]) }
export type CardDetails = Read<typeof cardDetails>
