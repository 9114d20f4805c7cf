import { accountIn } from '@/utils/accounts/chosen'
import { maskedAccounts, type OwnAccount } from '@/utils/accounts/ownAccounts'
import { nickName, type Read } from '@/utils/connection/blanks'
import { offeredAccount } from './RequestFields'

/** An account that can pay for a deposit. It shows only in part. */
const debitAccount = { ...offeredAccount, accountNickName: nickName, accountBalance: '' }
export type DebitAccount = Read<typeof debitAccount>

/** What the form of a new deposit is set up from. */
export const openingSetUp = { account: [debitAccount] }
export type OpeningSetUp = Read<typeof openingSetUp>

/** The accounts as drop-downs show them, chosen by their numbers. */
export const accountChoices = (accounts: readonly DebitAccount[]): OwnAccount[] =>
  maskedAccounts(accounts, 'accountNumberMasked', 'accountNumber', one => one.accountBalance)

/** What the customer reads of the account that a reply names, or has chosen. */
export const debitAccountName = (accounts: readonly DebitAccount[], told: string, chosen = told): string =>
  accountIn(accountChoices(accounts), told, chosen)

/** What the bank offers for the deposit that was asked for. */
export const openingOffer = {
  interestRate: '',
  /** The interest rate of recurring deposits. */
  rateInterest: '',
  maturityAmt: '',
  frequency: '',
  online: '',
}
export type OpeningOffer = Read<typeof openingOffer>

export const openedFixedDeposit = {
  successMessage: '',
  depositeAccount: '',
  amount: '',
  years: '',
  months: '',
  days: '',
  depositScheme: '',
  userChosenId: '',
  maturityAmount: '',
  fdMaturityDate: '',
  customerName: '',
  interestRate: '',
  fdType: '',
  renew: '',
}
export type OpenedFixedDeposit = Read<typeof openedFixedDeposit>

export const openedRecurringDeposit = {
  successMessage: '',
  depositAccount: '',
  amount: '',
  years: '',
  months: '',
  userChosenId: '',
  customerName: '',
  maturityAmount: '',
  interestRate: '',
  rdMaturityDate: '',
  installmentSchedule: '',
  dayOfMonth: '',
}
export type OpenedRecurringDeposit = Read<typeof openedRecurringDeposit>
