import { maybe, needed, nickName, type Read } from '@/utils/connection/blanks'

/** What somebody has entered for a company, and others approve. Where the bank tells no `refId`, the whole record names it. */
export const pendingItem = {
  refId: '',
  txnType: '',
  txnName: '',
  txnAmount: '',
  txnCurrency: '',
  requestedBy: '',
  txnDate: '',
}
export type PendingItem = Read<typeof pendingItem>

export const pendingLists = {
  approvalsPaymentList: [pendingItem],
  approvalsBeneficiaryList: [pendingItem],
  approvalsFTList: [pendingItem],
  approvalsBillerList: [pendingItem],
  approvalsSRList: [pendingItem],
}
export type PendingLists = Read<typeof pendingLists>

/** Only the members of the item's own kind are there. */
export const approvalDetails = {
  refId: '',

  // Of a payment
  destinationId: '',
  txnAmount: '',
  txnCurrency: '',
  fromAccount: '',
  txnDate: '',
  noOfEntries: '',
  entryId: '',
  status: '',
  markedForStop: '',

  // Of a payee or a biller
  name: '',
  nickName,
  requestType: '',
  date: '',
  initiatedBy: '',
  autoPayMode: '',
  amount: '',
  currency: '',
  debitAccount: '',

  // Of both
  approvalRule: '',
  followsHierarchy: '',
  /** Those who have approved so far: "a,b". */
  approvalHistory: '',

  /** What the others have noted for the approvers. */
  remarks: '',

  /** Of any other request: "label^member|label^member". The members stand beside it. */
  labelKeySet: '',
}
export type ApprovalDetails = Read<typeof approvalDetails>

export const approvalAuthorisation = {
  auth: '',
  /** The levels that follow. Each holds its users under its own `roleDesc`. */
  roleDetailsList: maybe([{ roleDesc: needed(''), selectedApproverId: '' }]),
  authPwd: '',
  remarksText: '',
}

export const decisionResult = { ...approvalDetails, message: '' }
export type DecisionResult = Read<typeof decisionResult>
