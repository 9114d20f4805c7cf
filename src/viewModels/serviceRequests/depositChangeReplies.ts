import { maskedAccounts, type OwnAccount } from '@/utils/accounts/ownAccounts'
import { maybe, needed, nickName, type Read } from '@/utils/connection/blanks'

/** An account as forms offer it: one text to show, and what the bank knows it by. */
const offeredAccount = { accountId: '', accountIdValue: needed(''), accountNickName: nickName }
export type OfferedAccount = Read<typeof offeredAccount>

/** `balance` is currency, a blank and amount, or the other way round. */
const offeredDeposit = { ...offeredAccount, balance: '' }
export type OfferedDeposit = Read<typeof offeredDeposit>

/** The accounts for the field that shows what one holds, unless that has changed since. */
export const asOwnAccounts = (
  accounts: readonly (OfferedAccount & { balance?: string })[],
  areOld = false,
): OwnAccount[] =>
  maskedAccounts(accounts, 'accountId', 'accountIdValue', ({ balance }) => (areOld ? undefined : balance))

const code = { Content: '', Value: needed('') }

export const breakOffer = {
  depositAccountsList: [offeredDeposit],
  Account: [offeredAccount],
  TransferTo: [code],
}
export type BreakOffer = Read<typeof breakOffer>

/** What is paid back of a deposit. */
export const breakDetails = {
  depositAccount: '',
  amount: '',
  date: '',
  transferType: '',
  /** The account that gets the money, if one does. */
  INITOR_ID: '',
  requestMode: '',
  fixedDepositBreakSuccessResponse: '',
}
export type BreakDetails = Read<typeof breakDetails>

export const renewalOffer = {
  depositAccountsList: [offeredDeposit],
  accountsList: [offeredAccount],
  renewalList: [{ renewalDescription: '', renewalCode: needed('') }],
  inflow: [{ inflowDescription: '', inflowCode: needed('') }],
  outflow: [{ outFlowDescription: '', outFlowCode: needed('') }],
  InstructionType: [code],
}
export type RenewalOffer = Read<typeof renewalOffer>

export const renewalDetails = {
  depositAccount: '',
  renewalDisplay: '',
  durationMonths: '',
  durationDays: '',
  instructionType: '',
  inOutFlow: '',
  transferTo: '',
  redeemAccount: '',
  /** "Y" or "N" */
  online: '',
  offline: '',
  successMessage: '',
}
export type RenewalDetails = Read<typeof renewalDetails>

/** The accounts of whoever holds a deposit: the first record of the form that closes one. */
export const closureAccounts = {
  account: maybe([{ accountNumberMasked: '', accountID: needed(''), accountNickName: nickName }]),
  fdAccountName: '',
}
export type ClosureAccounts = Read<typeof closureAccounts>

/** The deposits that can be closed: the second record of that form. */
export const closableDeposits = {
  otherAccount: [{ accountNumber: '', accountNumberUnmasked: needed(''), accountNickName: nickName }],
}
export type ClosableDeposits = Read<typeof closableDeposits>

/** What a deposit was to yield, and what it yields when it is closed today. */
export const closurePenalty = {
  OriginalFDAmt: '',
  OriginalMatDate: '',
  OriginalMatAmt: '',
  OriginalIntRate: '',
  MaturityAmt: '',
  AppIntRate: '',
}
export type ClosurePenalty = Read<typeof closurePenalty>

export const closureResult = { SuccessMsg: '', FDAccount: '', accountId: '' }
export type ClosureResult = Read<typeof closureResult>
