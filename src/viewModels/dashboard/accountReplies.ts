import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'

/** Credit or debit. */
export type AmountType = 'CR' | 'DR'

export interface StatementLine {
  date: string
  /** Without a sign, with its currency. */
  amount: string
  amountType: AmountType
  remarks: string
}

export interface StatementRecord extends ResponseRecord {
  /** The latest first. */
  transactions?: StatementLine[]
}

export interface AccountDetails extends ResponseRecord {
  accountType?: string
  accountStatus?: string
  /** After the latest line of the statement. */
  balance?: string
  interestRate?: string

  tenurePeriodMonths?: string
  tenurePeriodDays?: string
  maturityDate?: string
  autoRenewal?: string
  accountLedgerBalance?: string
  maturityAmount?: string

  loanPeriodMonths?: string
  loanPeriodDays?: string
  sanctionAmount?: string
  overDueAmount?: string
  loanSanctionDate?: string
  emiAmount?: string
  disbursedAmount?: string
  nextEMIDate?: string

  mmidFlag?: string
  mmidGenerated?: string
  /** Names the account in requests about its MMID. */
  accountValue?: string
}

export type AccountRecords = [StatementRecord, AccountDetails]

export interface AccountReply extends EngineReply {
  responsesList?: [StatementRecord, ...AccountDetails[]]
}

export interface FoundTransaction {
  transactionIndex: string | number
  transactionDate: string
  transactionAmount: string
  transactionAmtType: AmountType
  transactionRemarks: string
}

export interface SearchRecord extends ResponseRecord {
  transactionList?: FoundTransaction[]
}

export interface TransactionDetails extends ResponseRecord {
  /** The number of its cheque. */
  instrumentId?: string
  valueDate?: string
  transactionRemarks?: string
}

export interface MmidRecord extends ResponseRecord {
  mmid?: string
  mobileNo?: string
  accountId?: string
  successMessage?: string
}
