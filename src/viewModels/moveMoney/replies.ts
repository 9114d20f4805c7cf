/** What the bank's records for transfers hold, under the names that it gives them. */
import type { OwnAccount } from '@/utils/accounts/ownAccounts'
import type { ResponseRecord } from '@/utils/connection/messages'

export interface Currency {
  currencyCode: string
  currencyDesc: string
}

/** "WIB" within the bank, "NFT" NEFT, "IMF" IMPS, which can't be scheduled, "XFR" between own accounts. */
export interface Network {
  networkTypeCode: string
  networkTypeDesc: string
}

/** "O" once, "N" every so many days; every other code repeats too. */
export interface Frequency {
  frequencyTypeCode: string
  frequencyTypeDesc: string
}

/** What becomes of a transfer whose day is a holiday. */
export interface HolidayRule {
  holidayCode: string
  holidayDesc: string
}

export interface AccountType {
  accountTypeCode: string
  accountTypeDesc: string
}

/** `bankValue` is the IFSC. */
export interface BankBranch {
  bankName: string
  bankValue: string
}

export interface Beneficiary {
  /** What a request names the payee by. It is no place in a list. */
  beneficiaryIndex: string | number
  beneficiaryId: string
  beneficiaryNickName: string
  beneficiaryAccountNumber: string
  /** The IFSC. */
  BankIdentifier?: string
  networkID?: string
}

export interface Biller {
  billerIndex: string | number
  billerName: string
  billerNickName: string
  billerLogo?: string
}

/** Where the payee is told of the transfer. */
export interface NotificationField {
  notificationChannel: string
  notificationAddress: string
}

/** A registered payee's come with addresses; for anybody else the bank names the channels as `content`. */
export type NotificationDetails = Partial<NotificationField> & { content?: string }

/** A record that a transfer page is set up from. */
export interface TransferOffer extends ResponseRecord {
  fromAccountsList?: OwnAccount[]
  toXFRAccountsList?: OwnAccount[]
  toSingleAccountList?: OwnAccount[]
  beneficiaryList?: Beneficiary[]
  billerList?: Biller[]
  networkType?: Network[]
  currencyList?: Currency[]
  currencyOptions?: Currency[]
  frequencyType?: Frequency[]
  holidayList?: HolidayRule[]
  accountTypeList?: AccountType[]
  notificationDetailsList?: NotificationDetails[]
  bankDetails?: BankBranch[]
}

/** A scheduled transfer that is to be changed. Its month counts from 0. */
export interface ScheduleToEdit extends TransferOffer {
  fromAccount?: OwnAccount[]
  selectedFromAccount?: { index: string | number }
  toAccount?: Beneficiary[]
  selectedToAccount?: Beneficiary
  selectedCurrency?: string
  totalAmount?: string
  txnYear?: string
  txnMonth?: string
  txnDate?: string
  selectedNetwork?: string
  frequencyList?: Frequency[]
  selectedFrequency?: string
  selectednDays?: string
  selectedHolidayCriteria?: string
  noOfInstallments?: string
}

/** The transfer as the bank has understood it. */
export interface TransferPreview extends ResponseRecord {
  enteredAmt?: string
  recFreq?: string
  recNdays?: string
  recNoInstall?: string
  holCrit?: string
  exchangeRate?: string
  auth?: string
}

/** What was done, under a name that depends on the kind of transfer. */
export interface TransferResult extends ResponseRecord {
  transferBeneficiaryResponse?: string
  messagedescription?: string
  transferStatusMessage?: string
  adhocTransferResponse?: string
}

export interface ScheduledTransfer {
  billBeneficiaryName?: string
  toAccount?: string
  transAmount: string
  txnCurrency: string
  transDate: string
}

export interface PastTransfer {
  toAccount?: string
  nickName?: string
  txnAmount: string
  txnCurrency: string
  txnDate: string
  txnStatus?: string
}

interface Dated extends ResponseRecord {
  ServerDate?: string
  userDateFormat?: string
}

export interface ScheduleRecord extends Dated {
  scheduleList?: ScheduledTransfer[]
  fromDate?: string
  toDate?: string
}

/** The reply that leads to the transfer home page. After a result page's OK, one more record stands in front. */
export type LandingRecords = [
  bills?: Dated & { billerList?: Biller[]; rejectedbillList?: Biller[] },
  single?: ScheduleRecord,
  recurring?: ScheduleRecord,
  completed?: Dated & { completeTransferList?: PastTransfer[] },
  incomplete?: Dated & { inCompleteTransferList?: PastTransfer[] },
]
