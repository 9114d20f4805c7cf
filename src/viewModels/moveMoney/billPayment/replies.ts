import { maybe, needed, nickName, textOrNumber, type Read } from '@/utils/connection/blanks'
import { currency } from '../replies'

/** A biller whom anybody can pay without registering. Not every bank has an index for them: requests also tell the name. */
export const adhocBiller = { billerIndex: textOrNumber, billerName: needed(''), billerDesc: '' }
export type AdhocBiller = Read<typeof adhocBiller>

/** What a biller knows a consumer by. */
const consumerCode = { billerFieldsKey: '', billerFieldsTagType: '', billerFieldsTagSize: '' }

export const adhocBillerOffer = {
  billersList: [adhocBiller],
  /** The codes to ask for. A reply without them leaves those of an earlier step. */
  billerFields: maybe([consumerCode]),
}
export type AdhocBillerOffer = Read<typeof adhocBillerOffer>

/** The bill that the customer has scanned. Its codes follow as `billerCode0`, `billerCode1` … */
export const scannedBill = { billerName: '', billerIndex: textOrNumber, billerAmount: '', billerCurrency: '' }

/** An account that can pay a presented bill. It is chosen by the one identifier, and sent by the other. */
export const billAccount = {
  fromAccountIndex: needed(textOrNumber),
  value: '',
  accountNumber: '',
  accountNickName: nickName,
  accountBalance: '',
}

/** Those accounts as fields offer them. */
export const asOwnAccounts = (accounts: readonly Read<typeof billAccount>[]) =>
  accounts.map(account => ({ ...account, accountIndex: account.fromAccountIndex }))

/** What a bill that was presented can be paid from, and what it comes to. */
export const pendingBillOffer = {
  currencyList: [currency],
  fromAccountDetails: [billAccount],
  billerCurrency: '',
  billerAmount: '',
}
export type PendingBillOffer = Read<typeof pendingBillOffer>

/** A payment as the bank has understood it. Each member is shown when the bank has sent it. */
export const billPreview = { frequency: '', nDays: '', instalments: '', holidays: '', remarks: '' }
export type BillPreview = Read<typeof billPreview>

/** What was done, under a name that depends on the kind of payment. */
export const billResult = {
  billerPayResponse: '',
  ebMessage: '',
  adhocTransferResponse: '',
  transferBeneficiaryResponse: '',
}
export type BillResult = Read<typeof billResult>
