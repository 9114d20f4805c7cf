/*
 * Takes in complaints and service requests and lists them again with their state. Raising one
 * first reads the whole form into its particulars, so a refused field leaves nothing behind. Only
 * then does it look for the same particulars still pending, and files a new request with the bank
 * if there are none. The list of each customer pairs the filed request with what was written. The
 * history takes status and answer from that request at the time of asking, so it shows what has
 * happened since.
 */
import type { ComplaintDetails } from '../../../src/viewModels/serviceRequests/complaintReplies'
import { Refusal, type Call, type Fields } from '../adapter'
import { readChoice, readEmail, readText } from '../answers'
import { dateText, readSentPeriod } from '../dates'
import { accountName, numberedAccount } from '../ledger'
import { fileRequest, type ServiceRequest } from '../requests/requests'
import { remarksOn } from '../requests/status'
import type { Sent } from '../sparse'
import { perCustomer } from '../state'
import { branchWith } from './branches'
import { readTopic } from './topics'

/** What a customer has written. */
type Particulars = Omit<ComplaintDetails, 'complaintReferenceNo' | 'date' | 'status' | 'answer'>

/** What a customer has written, the latest last. */
export const complaintsOf = perCustomer<{ request: ServiceRequest; particulars: Particulars }[]>(() => [])

const INDIA = 91

/**
 * Answers code and number with a blank between them, such as "+91 9447004231". An empty country
 * code counts as 91, which needs ten digits, the first from 6 to 9. Other codes take 7 to 10
 * digits. A code that is 0 or not a number is refused.
 */
function readMobile({ countryCode, mobileNumber = '' }: Fields): string {
  const code = Number(countryCode || INDIA)
  const isNumber = (code === INDIA ? /^[6-9]\d{9}$/ : /^\d{7,10}$/).test(mobileNumber)
  if (!code || !isNumber) throw new Refusal('Please check your mobile number.')
  return `+${code} ${mobileNumber}`
}

/** "O" names an own account, "F" one of another kind. */
function readAccount({ session, fields }: Call): string {
  const kind = readChoice(['O', 'F'], fields.sendAccount, 'an account')
  if (kind === 'O') return accountName(numberedAccount(session.customer, fields.accountNumber))
  const { otherAccountNumber = '' } = fields
  // This account need not belong to the customer, so only its shape is checked: 9 to 16 digits
  // without blanks.
  if (!/^\d{9,16}$/.test(otherAccountNumber)) throw new Refusal('Please check the account number.')
  return otherAccountNumber
}

/**
 * raiseComplaint compares particulars as JSON text, which depends on the order of members. Build
 * them here alone, in one fixed order, or a repeated complaint is no longer recognised.
 */
function readParticulars(call: Call): Particulars {
  const { fields } = call
  const { type, texts } = readTopic(fields, 'category', 'categoryType', 'categorySubType')
  // The cast holds because readTopic answers one text for each field asked, or throws.
  const [category, categoryType, categorySubType] = texts as [string, string, string]
  const { pinCode = '', state } = fields
  const email = readEmail(fields.email)
  if (!/^[1-9]\d{5}$/.test(pinCode)) throw new Refusal('Please check the PIN code of the branch.')
  const branch = branchWith(fields.branchId)
  // Catches a form whose state was changed after the branch had been chosen.
  if (branch.state !== state) throw new Refusal(`This branch is in ${branch.state}. Please check the state.`)
  return {
    requestType: type,
    category,
    categoryType,
    categorySubType,
    accountNumber: readAccount(call),
    mobileNumber: readMobile(fields),
    email,
    branch: `${branch.branchName}, ${branch.branchAddress}`,
    remarks: readText(fields.remarks, 'what the bank should know'),
  }
}

/** Who sends the same again before it is answered has lost the reply, and gets the same number. */
export function raiseComplaint(call: Call) {
  const { bank, session } = call
  const { customer } = session
  const particulars = readParticulars(call)
  const { requestType, categorySubType, branch, mobileNumber } = particulars
  const isComplaint = requestType === 'Complaint'
  const complaints = complaintsOf(customer)
  // The same words count as new once the earlier request is no longer pending, so a customer can
  // complain again after an answer.
  const isSame = (one: (typeof complaints)[0]) =>
    one.request.status === 'Pending' && JSON.stringify(one.particulars) === JSON.stringify(particulars)

  let request = complaints.find(isSame)?.request
  if (!request) {
    // The callback uses `filed`, which has no value until fileRequest has returned, so it must not
    // run during that call.
    const filed = fileRequest(bank, customer, `${requestType}: ${categorySubType}`, () => {
      filed.answer = isComplaint
        ? `We are sorry. We have looked into this, and will call you on ${mobileNumber} within two working days.`
        : `Everything is prepared. Please bring your passbook and an identity card to ${branch}.`
    })
    complaints.push({ request: filed, particulars })
    request = filed
  }
  const what = isComplaint ? 'complaint' : 'request'
  return [{ successMessage: `We have received your ${what}. Your reference number is ${request.reference}.` }]
}

/** The latest first. */
export function listComplaints({
  session,
  fields,
}: Call): [{ complaintHistoryList: Sent<ComplaintDetails>[] }] {
  const { customer } = session
  const { includes } = readSentPeriod(fields)
  // filter makes a new array, so the reverse below turns round this copy and leaves the stored
  // list with its latest last.
  const found = complaintsOf(customer).filter(({ request }) => includes(request.at))
  return [
    {
      complaintHistoryList: found.reverse().map(({ request, particulars }) => ({
        complaintReferenceNo: request.reference,
        date: dateText(customer, request.at),
        status: request.status,
        answer: remarksOn(customer, request),
        ...particulars,
      })),
    },
  ]
}
