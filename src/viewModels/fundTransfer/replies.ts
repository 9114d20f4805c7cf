/** What the bank's records for the tabbed transfer hold, under the names that it gives them. */
import { maybe, needed, nickName, textOrNumber, type Read } from '@/utils/connection/blanks'
import { currency, frequency, network } from '../moveMoney/replies'

/** What may be done in one kind of transaction. Lists are codes with a bar between them, and "Y" is yes. */
export const txnTypeDefinition = {
  txnCurrency: needed(''),
  network: maybe(''),
  recurringFrequency: maybe(''),
  counterPartyAccountCurrency: maybe(''),
  counterPartyBankType: maybe(''),
  hotPayment: '',
  scheduledPayment: '',
  recurringPayment: '',
  paymentNotification: '',
  termsAndConditionsFlag: '',
}
export type TxnTypeDefinition = Read<typeof txnTypeDefinition>

/** One end of a transfer: an own account or card, or a payee. */
const transferAccount = {
  /** Where it stands in its list. */
  accountIndex: needed(textOrNumber),
  accountNickName: nickName,
  accountNumber: needed(''),
  accountBalance: '',
  /** What the bank says of the balance, if anything. */
  availableBalance: '',
  currency: '',
  /** "CCD" for a credit card. */
  productCategory: '',
  /** Where a payee has the account: "HBK" at this bank, "OBK" at another. */
  type: '',
}
export type TransferAccount = Read<typeof transferAccount>

/** A request names a payee by the account as well, so not every bank numbers them. */
const payee = { ...transferAccount, accountIndex: textOrNumber }

/** The record that a tab is filled from. */
export const tabOffer = {
  fromAccountList: maybe([transferAccount]),
  toAccountList: maybe([transferAccount]),
  beneficiaryList: maybe([payee]),
  frequencyList: maybe([frequency]),
  currencyList: maybe([currency]),
  networkType: maybe([network]),
}
export type TabOffer = Read<typeof tabOffer>

export const tabResult = { message: '', status: '' }
export type TabResult = Read<typeof tabResult>

export const rateRecord = { exchangeRate: '' }
export const termsRecord = { TermsAndCondition: '' }
