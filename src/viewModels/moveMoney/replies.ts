/** What the bank's records for transfers hold, under the names that it gives them. */
import { ownAccount } from '@/utils/accounts/ownAccounts'
import { maybe, needed, nickName, textOrNumber, type Read } from '@/utils/connection/blanks'

export const currency = { currencyCode: needed(''), currencyDesc: '' }
export type Currency = Read<typeof currency>

/** "WIB" within the bank, "NFT" NEFT, "IMF" IMPS, which can't be scheduled, "XFR" between own accounts. */
export const network = { networkTypeCode: needed(''), networkTypeDesc: '' }
export type Network = Read<typeof network>

/** "O" once, "N" every so many days; every other code repeats too. */
export const frequency = { frequencyTypeCode: needed(''), frequencyTypeDesc: '' }
export type Frequency = Read<typeof frequency>

/** What becomes of a transfer whose day is a holiday. */
export const holidayRule = { holidayCode: needed(''), holidayDesc: '' }
export type HolidayRule = Read<typeof holidayRule>

export const accountType = { accountTypeCode: needed(''), accountTypeDesc: '' }
export type AccountType = Read<typeof accountType>

/** `bankValue` is the IFSC. */
export const bankBranch = { bankName: '', bankValue: needed('') }
export type BankBranch = Read<typeof bankBranch>

const beneficiary = {
  /** Where the payee stands in this list. The next one may count anew. */
  beneficiaryIndex: needed(textOrNumber),
  /** What names the payee for good. */
  beneficiaryId: '',
  beneficiaryNickName: nickName,
  beneficiaryAccountNumber: '',
  /** The IFSC. */
  BankIdentifier: '',
  networkID: '',
}
export type Beneficiary = Read<typeof beneficiary>

export const biller = {
  /** Where the biller stands in this list. */
  billerIndex: textOrNumber,
  billerName: '',
  billerNickName: nickName,
  billerLogo: '',
  /** The customer's number at the biller, which tells namesakes apart. */
  billerConsumerCode: '',
}
export type Biller = Read<typeof biller>

/** Where the payee is told of the transfer. */
export const notificationField = { notificationChannel: '', notificationAddress: '' }
export type NotificationField = Read<typeof notificationField> & {
  /** The address as the bank has written it. */
  told?: string
}

/** A record that a transfer page is set up from. */
export const transferOffer = {
  /** A reply without the accounts or the networks leaves those of an earlier step. */
  fromAccountsList: maybe([ownAccount]),
  networkType: maybe([network]),
  toXFRAccountsList: [ownAccount],
  toSingleAccountList: [ownAccount],
  beneficiaryList: [beneficiary],
  billerList: [biller],
  currencyList: [currency],
  /** The currencies, in the offer for a registered payee. */
  currencyOptions: [currency],
  frequencyType: [frequency],
  holidayList: [holidayRule],
  accountTypeList: [accountType],
  /** Where the payee can be told. A registered payee's come with addresses; for anybody else the bank names the channels as `content`. */
  notificationDetailsList: [{ ...notificationField, content: '' }],
  /** Makes the record the answer to a search for an IFSC. */
  bankDetails: maybe([bankBranch]),
}
export type TransferOffer = Read<typeof transferOffer>

/** The two records of the list of whom to pay. The reply of a form also has accounts. */
export const payeesAndBillers = {
  fromAccountsList: transferOffer.fromAccountsList,
  beneficiaryList: maybe([beneficiary]),
  billerList: maybe([biller]),
}

/** A scheduled transfer that is to be changed. Its month counts from 0. */
export const scheduleToEdit = {
  fromAccount: maybe([ownAccount]),
  selectedFromAccount: { index: '' },
  toAccount: [beneficiary],
  selectedToAccount: maybe(beneficiary),
  currencyList: [currency],
  selectedCurrency: '',
  totalAmount: '',
  /** The day. When a part of it is missing, there is none. */
  txnYear: NaN,
  txnMonth: NaN,
  txnDate: NaN,
  networkType: [network],
  selectedNetwork: '',
  frequencyList: [frequency],
  selectedFrequency: 'O',
  selectednDays: '',
  holidayList: [holidayRule],
  selectedHolidayCriteria: '',
  noOfInstallments: '',
}
export type ScheduleToEdit = Read<typeof scheduleToEdit>

/** The transfer as the bank has understood it. */
export const transferPreview = {
  enteredAmt: '',
  recFreq: '',
  recNdays: '',
  recNoInstall: '',
  holCrit: '',
  exchangeRate: '',
}
export type TransferPreview = Read<typeof transferPreview>

/** What was done, under a name that depends on the kind of transfer. */
export const transferResult = {
  transferBeneficiaryResponse: '',
  messagedescription: '',
  transferStatusMessage: '',
  adhocTransferResponse: '',
}
export type TransferResult = Read<typeof transferResult>

const scheduledTransfer = {
  /** What a request names the scheduled transfer by. */
  referenceID: '',
  /**
   * "BN" to a registered payee, "ABN" to anybody else, "BL" to a registered biller, "ABL" to any other, "CC" to a credit
   * card, "SL" to an own account.
   */
  type: '',
  /** "R" when it repeats. */
  existingFreqType: '',
  billBeneficiaryName: '',
  toAccount: '',
  fromAccount: '',
  transAmount: textOrNumber,
  txnCurrency: '',
  /** Of the next payment. */
  transDate: '',
  txnFrequency: '',
  /** A transfer that is "Cancelled" can't be stopped. */
  transStatusDesc: '',
}
export type ScheduledTransfer = Read<typeof scheduledTransfer>

/** What the list doesn't say of a scheduled transfer. Only a record with a frequency tells of one. */
export const scheduleDetails = {
  recurringFrequency: '',
  nDays: '',
  noOfInstallments: '',
  selectedHolCriteriaDesc: '',
}
export type ScheduleDetails = Read<typeof scheduleDetails>

/** What is told of a transfer that is over or stopped. */
const endedTransfer = {
  txnReferenceId: '',
  toAccount: '',
  nickName,
  fromAccount: '',
  txnAmount: textOrNumber,
  txnCurrency: '',
  txnDate: '',
  txnStatus: '',
}

/** What has come of the wish to stop a scheduled transfer. */
export const stopResult = { ...endedTransfer, message: '', errorMessage: '' }

const pastTransfer = {
  ...endedTransfer,
  /** Why it was not completed. */
  message: '',
  /** Of one that repeats. */
  txnFrequency: '',
  txnNoInstallments: '',
}
export type PastTransfer = Read<typeof pastTransfer>

const searchAccount = {
  accountNumber: '',
  accountNickName: nickName,
  accountBalance: '',
  subAccountTypeDesc: '',
  index: needed(textOrNumber),
}
export type SearchAccount = Read<typeof searchAccount>

/** `toType` is "O" for an own account, "P" for a payee, "S" for a biller. The first one is for all of them. */
const searchDestination = { description: needed(''), toType: '', txnType: '', index: textOrNumber }
export type SearchDestination = Read<typeof searchDestination>

/** The accounts by which transfers can be searched. */
export const searchChoices = { fromAccount: maybe([searchAccount]), toAccount: [searchDestination] }
export type SearchChoices = Read<typeof searchChoices>

/** A bill that a provider has presented and nobody has paid. */
const pendingBill = {
  billIndex: textOrNumber,
  billBeneficiaryName: '',
  billAmount: '',
  billDueDate: '',
}
export type PendingBill = Read<typeof pendingBill>

const rejectedBill = {
  billerName: '',
  billerNickName: nickName,
  consumerCode: '',
  amount: '',
  billDate: '',
  dueDate: '',
}
export type RejectedBill = Read<typeof rejectedBill>

/** A pending bill in full. `amount` is what is due of `billerAmount`. */
export const presentedBill = { ...rejectedBill, billerAmount: '', mobileNumber: '' }
export type PresentedBillRecord = Read<typeof presentedBill>

/**
 * The reply that leads to the transfer home page has five of these, each with its own list: bills, single and recurring
 * scheduled transfers, completed and incomplete ones. After a result page's OK, one more record stands in front.
 */
export const landingRecord = {
  ServerDate: '',
  userDateFormat: '',
  billerList: maybe([pendingBill]),
  rejectedbillList: [rejectedBill],
  scheduleList: maybe([scheduledTransfer]),
  /** The period of the record's list. */
  fromDate: '',
  toDate: '',
  completeTransferList: maybe([pastTransfer]),
  inCompleteTransferList: maybe([pastTransfer]),
}
export type LandingRecord = Read<typeof landingRecord>
