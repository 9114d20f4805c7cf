import { ownAccount } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe, needed, nickName, textOrNumber, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { accountType, bankBranch, currency, network } from '../moveMoney/replies'

const listedBiller = {
  billerIndex: '',
  billerName: '',
  billerNickName: nickName,
  billerLogo: '',
  billerConsumerCode: '',
}
export type ListedBiller = Read<typeof listedBiller>
const listedBeneficiary = {
  beneficiaryIndex: '',
  beneficiaryId: '',
  beneficiaryAccountNumber: '',
  beneficiaryNickname: nickName,
  networkID: '',
}
export type ListedBeneficiary = Read<typeof listedBeneficiary>
const listedImpsPayee = { IMPSBenfIndex: '', bnfid: '', benfType: '', beneficiaryNickname: nickName }
export type ListedImpsPayee = Read<typeof listedImpsPayee>
/** The lists may stand in one record of the reply, or in several. */
export const payeeListRecord = {
  billersList: [listedBiller],
  beneficiaryList: [listedBeneficiary],
  impsBeneficiaryList: [listedImpsPayee],
}
export type PayeeListRecord = Read<typeof payeeListRecord>

export const beneficiaryDetails = {
  /** What names the payee in every list of the bank. */
  beneficiaryId: '',
  beneficaryName: '',
  beneficaryNickName: nickName,
  beneficaryAccountNo: '',
  beneficaryBankName: '',
  /** The IFSC. */
  beneficarybranchIden: '',
  beneficaryAccountCurrency: '',
  notificationChannel1: '',
  notificationAddress1: '',
  notificationChannel2: '',
  notificationAddress2: '',
  /** "HBK" for an account at this bank. */
  bankType: '',
}
export type BeneficiaryDetails = Read<typeof beneficiaryDetails>

export const billerDetails = {
  billerNickName: nickName,
  billerName: '',
  billerType: '',
  billerSubscriptionDate: '',
  billerConsumerCode: '',
  autoPayRequired: '',
  billerPayMode: '',
  /** Amount, a blank, currency code. */
  billerLimitAmount: '',
  billerDebitAccount: '',
}

/** A page that is opened again with some other reply finds none of these, and shows what it had. */
export const detailsRecord = {
  beneficiaryDetails: maybe(beneficiaryDetails),
  billerDetails: maybe(billerDetails),
  /** They are only looked at. */
  fromAccountsList: maybe([{ ...ownAccount, accountIndex: textOrNumber }]),
}
export type DetailsRecord = Read<typeof detailsRecord>

export const businessCategory = { value: needed(''), content: '' }
export type BusinessCategory = Read<typeof businessCategory>
export const categoriesRecord = { businessCategoryList: maybe([businessCategory]) }
export type CategoriesRecord = Read<typeof categoriesRecord>

/** What the form for a new beneficiary offers. */
export const addSetUpRecord = {
  currencyList: maybe([currency]),
  networkType: [network],
  accountTypeList: [accountType],
}
export type AddSetUpRecord = Read<typeof addSetUpRecord>

/** What the form for a change begins with. */
export const editSetUpRecord = {
  beneficiaryNickName: nickName,
  beneficiaryName: '',
  beneficiaryAccountNo: '',
  beneficiaryRoutingNumber: '',
  notificationChannel1: '',
  notificationChannel1Address: '',
  notificationChannel2: '',
  notificationChannel2Address: '',
}
export type EditSetUpRecord = Read<typeof editSetUpRecord>

export const branchesRecord = { bankDetails: maybe([bankBranch]) }
export type BranchesRecord = Read<typeof branchesRecord>

/** An IMPS payee has whatever the money can go by. A merchant has a reference as well. */
export const impsPayeeRecord = {
  benNickName: needed(nickName),
  bnfAcid: '',
  ifscCode: '',
  bnfMobileNo: '',
  bnfMmid: '',
  merchantReferenceNo: '',
  /** Time stamp and identifier of the bank's record. */
  dbTs: '',
  bnfid: '',
}
export type ImpsPayeeRecord = Read<typeof impsPayeeRecord>

/** The result of adding an IMPS payee, and that of a change or a deletion. */
export const impsResult = { messageDescription: '', successMessage: '', errorMessage: '' }
export type ImpsResult = Read<typeof impsResult>

/** `MMID` stands for every account of the bank. */
const mmidBank = { BankName: '', MMID: needed('') }
export type MmidBank = Read<typeof mmidBank>

export const mmidBanksRecord = { BankList: maybe([mmidBank]) }
export type MmidBanksRecord = Read<typeof mmidBanksRecord>

/** Whether a channel leads to a mobile number. Every other one leads to an e-mail address. */
export const isSms = (channel: string): boolean => channel.toUpperCase() === 'SMS'

const notification = { beneficiaryNotificationChannel: '', beneficiaryNotificationAddress: '' }
export type Notification = Read<typeof notification>

/** The beneficiary whom the bank is about to add, change or delete. */
export const beneficiaryAuthDetails = {
  beneficiaryName: '',
  beneficiaryNickName: nickName,
  beneficiaryAccountNumber: '',
  /** Sent empty, as the network is, for an account that has no type to show. */
  beneficiaryAccountType: maybe(''),
  beneficiaryNetworkType: maybe(''),
  beneficiaryRoutingNo: '',
  beneficiaryNotificationList: [notification],
}
export type BeneficiaryAuthDetails = Read<typeof beneficiaryAuthDetails>

export const resultRecord = {
  addBeneficiaryResponse: '',
  editBeneficiaryResponse: '',
  /** Of a deletion, or the status of any authorised request. */
  message: '',
  errorMessage: '',
}
export type ResultRecord = Read<typeof resultRecord>

/** The result of a UPI or QR request. */
export const successRecord = { SuccessMsg: '', status: '' }
export type SuccessRecord = Read<typeof successRecord>

/** The bank's words on what it has done. Those of an earlier request never take the place of missing ones. */
export const successWords = (records?: ResponseRecord[]): string => firstOf(records, successRecord).SuccessMsg

/** What a beneficiary is called where there is room for one name. */
export const nameOf = (details: BeneficiaryDetails): string =>
  details.beneficaryNickName || details.beneficaryName || details.beneficaryAccountNo
