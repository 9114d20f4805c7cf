import type { OwnAccount } from '@/utils/accounts/ownAccounts'
import type { ResponseRecord } from '@/utils/connection/messages'
import type { AccountType, BankBranch, Currency, Network } from '../moveMoney/replies'

/** Billers and beneficiaries stand in the first record of the reply, IMPS payees in the second. */
export interface PayeeListRecord extends ResponseRecord {
  billersList?: { billerIndex: string; billerName: string; billerNickName: string; billerLogo?: string }[]
  beneficiaryList?: {
    beneficiaryIndex: string
    beneficiaryAccountNumber: string
    beneficiaryNickname: string
    networkID: string
  }[]
  impsBeneficiaryList?: { IMPSBenfIndex: string; benfType: string; beneficiaryNickname: string }[]
}

export interface BeneficiaryDetails {
  /** What the bank knows the beneficiary by. */
  beneficiaryId?: string
  beneficaryName?: string
  beneficaryNickName?: string
  beneficaryAccountNo?: string
  beneficaryBankName?: string
  /** The IFSC. */
  beneficarybranchIden?: string
  beneficaryAccountCurrency?: string
  notificationChannel1?: string
  notificationAddress1?: string
  notificationChannel2?: string
  notificationAddress2?: string
  /** "HBK" for an account at this bank. */
  bankType?: string
}

export interface BillerDetails {
  billerNickName?: string
  billerName?: string
  billerType?: string
  billerSubscriptionDate?: string
  billerConsumerCode?: string
  autoPayRequired?: string
  billerPayMode?: string
  /** Amount, a blank, currency code. */
  billerLimitAmount?: string
  billerDebitAccount?: string
}

export interface DetailsRecord extends ResponseRecord {
  beneficiaryDetails?: BeneficiaryDetails
  billerDetails?: BillerDetails
  fromAccountsList?: OwnAccount[]
}

export interface CategoriesRecord extends ResponseRecord {
  businessCategoryList?: { value: string; content: string }[]
}

/** What the form for a new beneficiary offers. */
export interface AddSetUpRecord extends ResponseRecord {
  currencyList?: Currency[]
  networkType?: Network[]
  accountTypeList?: AccountType[]
}

/** What the form for a change begins with. */
export interface EditSetUpRecord extends ResponseRecord {
  beneficiaryNickName?: string
  beneficiaryName?: string
  beneficiaryAccountNo?: string
  beneficiaryRoutingNumber?: string
  notificationChannel1?: string
  notificationChannel1Address?: string
  notificationChannel2?: string
  notificationChannel2Address?: string
}

export interface BranchesRecord extends ResponseRecord {
  bankDetails?: BankBranch[]
}

export interface Notification {
  beneficiaryNotificationChannel?: string
  beneficiaryNotificationAddress?: string
}

/** The beneficiary whom the bank is about to add, change or delete. */
export interface BeneficiaryAuthDetails extends ResponseRecord {
  beneficiaryName?: string
  beneficiaryNickName?: string
  beneficiaryAccountNumber?: string
  beneficiaryAccountType?: string
  beneficiaryNetworkType?: string
  beneficiaryRoutingNo?: string
  beneficiaryNotificationList?: Notification[]
  auth?: string
}

export interface ResultRecord extends ResponseRecord {
  addBeneficiaryResponse?: string
  editBeneficiaryResponse?: string
  /** Of a deletion, or the status of any authorised request. */
  message?: string
}
