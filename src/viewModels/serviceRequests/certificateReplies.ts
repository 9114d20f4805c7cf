import { maybe, needed, nickName, type Read } from '@/utils/connection/blanks'

export const loanAccounts = { certFilterAccList: maybe([{ accID: needed('') }]) }
export type LoanAccounts = Read<typeof loanAccounts>

/** By whom, to whom and when a certificate is given. */
const certificate = {
  msg_desc: '',
  solDesc: '',
  accHolderName: '',
  addressLine1: '',
  addressLine2: '',
  pinCode: '',
  sysdate: '',
}
export type Certificate = Read<typeof certificate>

/** Amounts, words and dates are printed as the bank has written them. */
const loanCertificate = {
  ...certificate,
  endDate: '',

  // Only of a whole financial year.
  fatherName: '',
  sanctionLimit: '',
  amountInWords: '',
  startDate: '',
  accID: '',
  totalInterestDebitAmount: '',
  totalIntDebitAmntWords: '',
  recoveryPrincipalComponent: '',
  recoveryPrincipalComponentWords: '',

  // Only of the current one, whose last months are foreseen.
  initiatorAcct: '',
  /** "2024-2025" */
  currFinancialYear: '',
  totalInterestChargedAmnt: '',
  provisionalIntCharged: '',
  totalChargeDebAmount: '',
  totalRecoveryAmount: '',
  provisionalRecoveryRecoveredAmnt: '',
}

export const housingCertificate = {
  ...loanCertificate,
  bal: '',
  balWords: '',
  cityCode: '',
  totalSumAmount: '',
  totalSumWords: '',
  totRecoveryAmntWords: '',
  totRecoveryRecoveredAmnt: '',
  endYear: '',
}
export type HousingCertificate = Read<typeof housingCertificate>

export const educationCertificate = {
  ...loanCertificate,
  provisionalRecoveryAmntWords: '',
  repayableAmount: '',
  repayableAmountInWords: '',
  provisionalAmtRecovered: '',
}
export type EducationCertificate = Read<typeof educationCertificate>

export const certificateCustomers = { custIdList: maybe([{ CUST_ID_LIST: needed('') }]) }
export type CertificateCustomers = Read<typeof certificateCustomers>

/** The amounts are such as "INR|1,000.50". */
const depositInterest = { accountID: '', interestAmount: '', taxDeductedAtSource: '' }
export type DepositInterest = Read<typeof depositInterest>

export const depositCertificate = {
  /** Without deposits there is nothing to certify. */
  account: needed([depositInterest]),
  custName: '',
  addressLine1: '',
  addressLine2: '',
  city: '',
  zip: '',
  addressLine3: '',
  state: '',
  solID: '',
}
export type DepositCertificate = Read<typeof depositCertificate>

const balanceAccount = { accountNumber: needed(''), accountNickName: nickName, accountBalance: '' }
export type BalanceAccount = Read<typeof balanceAccount>

export const balanceAccounts = { accountList: maybe([balanceAccount]) }
export type BalanceAccounts = Read<typeof balanceAccounts>

export const balanceCertificate = {
  ...certificate,
  /** A balance is such as "INR|48,250.75". */
  balanceList: [{ accountNumber: needed(''), accountType: '', balance: needed('') }],
}
export type BalanceCertificate = Read<typeof balanceCertificate>
