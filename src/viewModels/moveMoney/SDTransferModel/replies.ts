import { maybe, needed, nickName, type Read } from '@/utils/connection/blanks'
import { currency, frequency, holidayRule, network, notificationField } from '../replies'

/** An account that can pay. Each comes once for every type of transaction for which it can. */
const debitAccount = { index: needed(''), txnType: needed(''), accountNumber: '', accountBalance: '' }
export type DebitAccount = Read<typeof debitAccount>

/**
 * Somebody who can be paid. `toType` is "O" for an own account, "C" a credit card, "P" a payee, "S" a biller, and "A" and
 * "H" for a payee and a biller who are not registered.
 */
const destination = {
  ...debitAccount,
  toType: needed(''),
  toAccountArrayName: '',
  accountNickName: nickName,
  /** By which the payee can be reached. */
  networkID: '',
}
export type Destination = Read<typeof destination>

/** The scheduled transfer as it is now. */
export const scheduledValues = {
  selectedTxnCurrency: '',
  selectedTxnAmount: '',
  selectedTxnDate: '',
  selectedNetworkId: '',
  selectedFrequencyType: '',
  selectedEveryNdays: '',
  selectedHolidayCriteria: '',
  selectedNoOfInstallments: '',
  selectedFromAccountIndex: '',
  selectedFromTxnType: '',
  selectedToAccountIndex: '',
  selectedToTxnType: '',
  selectedToAccountArray: '',
  selectedToType: '',
  selectedRemarks: '',
  notificationList: [notificationField],
  isAdhoc: false,
  adhocDetail: maybe(destination),
}

/** What the form for a change is set up from. */
export const changeOffer = {
  currencyOptions: [currency],
  networkType: [network],
  frequencyType: [frequency],
  holidayList: [holidayRule],
  toAccount1: [destination],
  toAccount2: [destination],
  toAccount3: [destination],
  fromAccount1: [debitAccount],
  selectedDetails: maybe(scheduledValues),
}
export type ChangeOffer = Read<typeof changeOffer>

/** The scheduled transfer with its changes: as the bank has understood them, and as they were carried out. */
export const changedSchedule = {
  toAccount: '',
  fromAccount: '',
  entryAmount: '',
  txnCurrency: '',
  exchangeRate: '',
  txnDate: '',
  frequency: '',
  noOfDays: '',
  noOfInstallments: '',
  holiday: '',
  remarks: '',
  /** The proof that is asked for, empty for none. */
  auth: maybe(''),
  /** For a bank's own workflow: what was typed to confirm the change. */
  authValue: '',
  message: '',
}
export type ChangedSchedule = Read<typeof changedSchedule>
