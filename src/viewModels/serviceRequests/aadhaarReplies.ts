import { maybe, needed, nickName, type Read } from '@/utils/connection/blanks'
import { offeredAccount } from './RequestFields'

/** What the form for a new link opens with. */
export const aadhaarLinks = {
  account: [offeredAccount],
  /** The Aadhaar numbers that are linked already. */
  aadharList: [{ customerId: '', aadhar: '', accountNumber: '', status: '' }],
}
export type AadhaarLinks = Read<typeof aadhaarLinks>

/** A link that is there now. */
export const aadhaarLink = { msg_desc: '', account_id: '', aadhar_id: '' }
export type AadhaarLink = Read<typeof aadhaarLink>

/** An account on which payments with Aadhaar can be switched on and off. */
const aepsAccount = { accountNumber: needed(''), accountNickName: nickName }
export type AepsAccount = Read<typeof aepsAccount>

export const aepsAccounts = { account: [aepsAccount] }
export type AepsAccounts = Read<typeof aepsAccounts>

/** Whether payments are on, and whether the account has this Aadhaar number. Then the bank tells whose it is. */
export const aepsStatus = {
  KYC_STATUS: maybe(''),
  AADHAR_STATUS: '',
  AADHAAR_NO: '',
  CUST_NAME: '',
  GENDER: '',
  /** "05-03-1990" */
  DOB: '',
}
export type AepsStatus = Read<typeof aepsStatus>

/** What the Aadhaar service says of the person, before payments go on. */
export const aepsPreview = { RESPONSE: '' }
export type AepsPreview = Read<typeof aepsPreview>

/** Whether payments are switched. There is no number while approvers are waited for. */
export const aepsResult = { message: '', referenceNumber: '' }
export type AepsResult = Read<typeof aepsResult>

export const kycState = {
  KYC_STATUS: '',
  DATE: '',
  CKYC_NUMBER: '',
  KYC_DUE_DATE: '',
  /** "N" when nothing can be updated from the app, for this reason. */
  FLAGCHECK: '',
  REASON: '',
  /** Who the customer is, for a service that updates it, and the bank's signature of that. */
  ENCRYPT_CUSTID: '',
  ENCRYPT_CUSTID_SIGN: '',
}
export type KycState = Read<typeof kycState>

export const gstCustomer = { primaryCustId: '' }

/** Accounts under which a business can be registered for the goods and services tax. */
export const gstAccounts = {
  GSTINACCOUNTLIST: [
    { GSTIN_AccountNumber: '', GSTIN_AccountNumberUnmask: needed(''), GSTIN_AccountNickname: nickName },
  ],
}
export type GstAccounts = Read<typeof gstAccounts>
