import { maybe, textOrNumber, type Read } from '@/utils/connection/blanks'

/** How far back a search begins, and how many days it may cover. */
export const searchLimits = { initialDate: maybe(0), totalDays: maybe(textOrNumber) }
export type SearchLimits = Read<typeof searchLimits>

const payment = {
  /** What the app names the payment by. */
  vpaTxnIndex: '',
  /** The network's reference, and the bank's. */
  requestId: '',
  txnRefId: '',
  billerName: '',
  /** "INR|1,250.00" */
  amount: '',
  /** A time may stand behind it. */
  date: '',
  txnStatus: '',
  debitAccount: '',
}
export type BillPayment = Read<typeof payment>
export const paymentHistory = { vpaTxnList: [payment] }
export type PaymentHistory = Read<typeof paymentHistory>

const complaint = {
  complaintId: '',
  complaintType: '',
  disposition: '',
  complaintDesc: '',
  complaintStatus: '',
  assigned: '',
  /** A time may stand behind it. */
  complaintDate: '',
}
export type BillComplaint = Read<typeof complaint>
export const complaintList = { bbpsComplaintList: maybe([complaint]), ruleAuthority: '' }
export type ComplaintList = Read<typeof complaintList>

export const complaintState = {
  COMPLAINT_STATUS: '',
  COMPLAINT_TYPE: '',
  ASSIGNED_TO: '',
  REMARKS: '',
  DISPOSITION: '',
}
export type ComplaintState = Read<typeof complaintState>
