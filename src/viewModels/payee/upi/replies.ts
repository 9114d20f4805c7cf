import { maybe, needed, nickName, type Read } from '@/utils/connection/blanks'

/** What the bank answers about UPI. Each entry of a list names itself by its index. */

const ownVPA = { vpaIndex: needed(''), vpaId: needed(''), userChoosenId: '', channel: '' }
export type OwnVPA = Read<typeof ownVPA>
export const ownVPAs = { vpaList: [ownVPA] }
/** An address that the bank would make or delete. */
export const checkedVPA = { vpaId: '', userChoosenId: '' }

const vpaPayee = {
  vpaPayeeIndex: needed(''),
  beneficiaryNickName: nickName,
  beneficiaryAccount: needed(''),
  beneficiaryName: '',
  beneficiaryId: '',
}
export type VPAPayee = Read<typeof vpaPayee>
export const vpaPayees = { VPAPayeeAccountList: [vpaPayee] }

/** Between whom money can go: the customer's own addresses, and their payees. */
export const paymentEnds = { vpaList: maybe([ownVPA]), VPAPayeeAccountList: maybe([vpaPayee]) }
export type PaymentEnds = Read<typeof paymentEnds>

const collectRequest = {
  reqIndex: needed(''),
  refId: '',
  txnId: '',
  payerVPA: '',
  payerAccountNo: '',
  payeeVPA: '',
  /** Whose address `payeeVPA` is, where the bank says so. */
  requesterName: '',
  amount: '',
  expiryDate: '',
  remarks: '',
}
export type CollectRequestEntry = Read<typeof collectRequest>
export const collectRequests = { reqList: [collectRequest] }
/** What a result repeats of the request: it needn't say where that has stood. */
export const answeredRequest = { ...collectRequest, reqIndex: '' }

const upiTransaction = {
  vpaTxnIndex: needed(''),
  /** Who has paid the customer or was paid, where the bank says so. */
  otherParty: '',
  txnId: '',
  txnRefId: '',
  txnType: '',
  payeeVirAddr: '',
  payeeAccountNo: '',
  status: '',
  dateTime: '',
  amount: '',
  payerVirAddr: '',
  payerAccountNo: '',
}
export type UpiTransactionEntry = Read<typeof upiTransaction>
export const upiTransactions = { vpaTxnList: [upiTransaction] }
export type UpiTransactionList = Read<typeof upiTransactions>
/** How a payment stands by now. */
export const upiTransactionState = { txnId: '', status: '' }
export type UpiTransactionState = Read<typeof upiTransactionState>

const upiComplaint = { index: needed(''), complaintId: '', txnId: '', dateTime: '', status: '' }
export type UpiComplaintEntry = Read<typeof upiComplaint>
export const upiComplaints = { complaintList: [upiComplaint] }
export type UpiComplaintList = Read<typeof upiComplaints>

export const upiComplaintAnswer = { upiResponseToCustomer: '', upiComplaintComments: '' }
export type UpiComplaintAnswer = Read<typeof upiComplaintAnswer>

export const upiStatus = { ALREADY_REGISTERED: maybe(''), IS_BLOCKED: maybe('') }
export type UpiStatusRecord = Read<typeof upiStatus>

/** The number on which the bank reaches the customer. */
export const registeredMobile = { MobileNumber: '' }
export type RegisteredMobile = Read<typeof registeredMobile>

/** Whoever is at the other end of what the bank has checked, also when it is they who are to pay, and how much it is. */
export const checkedParty = { payeeVPA: '', payeeName: '', amount: '' }
export type CheckedParty = Read<typeof checkedParty>
