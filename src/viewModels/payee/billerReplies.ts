import { maybe, needed, nickName, textOrNumber, type Read } from '@/utils/connection/blanks'

/** Somebody whom the customer can make one of their billers. */
export const registeredBiller = {
  billerID: '',
  billerType: '',
  billerName: '',
  billerDesc: '',
  /** The address of a picture. */
  billerLogo: '',
}
export type RegisteredBiller = Read<typeof registeredBiller>

export const registeredBillersRecord = { billerList: maybe([registeredBiller]) }
export type RegisteredBillersRecord = Read<typeof registeredBillersRecord>

const debitAccount = {
  accountIndex: needed(textOrNumber),
  accountID: '',
  debitAccountNickName: nickName,
  debitAccountCurrencyCode: '',
}
export type DebitAccount = Read<typeof debitAccount>

/** "L" pays up to a limit. */
const autoPayMode = { autoPayModeCode: needed(''), autoPayModeDesc: '' }
export type AutoPayMode = Read<typeof autoPayMode>

const offer = {
  billerName: '',
  billerType: '',
  /** The accounts that automatic payments may debit. */
  debitAccount: [debitAccount],
  /** Only of a biller that presents bills. */
  autoPayMode: maybe([autoPayMode]),
}

/** What the biller knows its customers by, "numeric" or "alphanumeric". */
const label = { payeeLabelName: '', payeeLabelType: '', payeeInputSize: '' }

export const addBillerSetUp = { ...offer, billerID: '', billerTypeDesc: '', payeeLabel: maybe([label]) }
export type AddBillerSetUp = Read<typeof addBillerSetUp>

const filledLabel = { ...label, payeeLabelValue: '', consumerCode: '' }
export type FilledLabel = Read<typeof filledLabel>

export const editBillerSetUp = {
  ...offer,
  billerNickName: nickName,
  payeeFormat: maybe([filledLabel]),
  /** "yes", in capitals or not. */
  billerAutoPay: '',
  billerAutoPayMode: '',
  /** Amount, a blank, currency code. */
  limitAmount: '',
  selectedAccountIndex: '',
  /** The start date, if not `subscriptionDate` holds it. */
  billerSubscriptionDate: '',
  subscriptionDate: '',
}
export type EditBillerSetUp = Read<typeof editBillerSetUp>

/** The biller whom the bank is about to add, change or delete. Each request names some of it, under names of its own. */
export const billerAuthDetails = {
  billerName: needed(''),
  billerNickName: nickName,
  payeeStatusMessage: '',
  billerTypeDesc: '',
  billerType: '',
  /** A label and its value. */
  field: [{ field: '', fieldName: '' }],
  billerConsumerCode: '',
  autoPayRequired: '',
  billerPayMode: '',
  autoPayMode: '',
  /** Amount, a blank, currency code. */
  billerLimitAmount: '',
  debitAccount: '',
  billerDebitAccount: '',
  subscriptionDate: '',
  billerSubscriptionDate: '',
}
export type BillerAuthDetails = Read<typeof billerAuthDetails>
