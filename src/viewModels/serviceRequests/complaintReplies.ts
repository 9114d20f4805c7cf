/** What the bank sends for complaints. */
import { maybe, needed, nickName, type Read } from '@/utils/connection/blanks'

export const complaintAccounts = {
  accountList: [{ accountNumber: '', accountNumberValue: needed(''), accountNickName: nickName }],
}
export type ComplaintAccounts = Read<typeof complaintAccounts>

/** What can be chosen: a code, and what it says. */
const codes = maybe([{ Content: needed(''), Value: '' }])
/** Each reply has one of these lists. */
export const codeLists = { categoryList: codes, categoryTypeList: codes, categorySubTypeList: codes }
export type CodeLists = Read<typeof codeLists>
export type Code = NonNullable<CodeLists['categoryList']>[0]

export const states = { statesList: maybe([{ Value: needed('') }]) }
export type States = Read<typeof states>

export const pinCode = { zipCode: '' }

const branch = { branchId: needed(''), branchName: '', branchAddress: '', district: '', state: '' }
export type ComplaintBranch = Read<typeof branch>
export const branchList = { crmBranchDetailsList: [branch] }
export type BranchList = Read<typeof branchList>

const complaint = {
  complaintReferenceNo: '',
  date: '',
  status: '',
  /** The bank's answer, or when it will come. */
  answer: '',
  requestType: '',
  category: '',
  categoryType: '',
  categorySubType: '',
  accountNumber: '',
  mobileNumber: '',
  email: '',
  branch: '',
  remarks: '',
}
export type ComplaintDetails = Read<typeof complaint>
export const complaintHistory = { complaintHistoryList: [complaint] }
