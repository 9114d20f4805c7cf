/*
 * Turns requests to add, change or delete an IMPS payee into requests that wait for authorisation,
 * and shows the details of a payee. Each kind supplies a check and a step that alters the list;
 * the shared helper runs the check before it holds the request and again before the list is
 * altered. The stamp that is shown with the details has to come back with a change, which is how a
 * stale one is noticed.
 */
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { ImpsPayeeRecord, ImpsResult } from '../../../src/viewModels/payee/replies'
import { Refusal, type Call } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import { checkNickName } from '../payees/payees'
import type { Sent } from '../sparse'
import {
  addImpsPayee,
  impsPayeeIn,
  impsPayeesOf,
  newStamp,
  stillImpsPayee,
  type ImpsDetails,
} from './impsPayees'
import { checkReach } from './reach'

/** What an approver is told, and where the app looks for the result. */
const KINDS = {
  addImpsPayee: { change: 'Add', field: 'messageDescription' },
  changeImpsPayee: { change: 'Change', field: 'successMessage' },
  deleteImpsPayee: { change: 'Delete', field: 'successMessage' },
} as const satisfies Record<string, { change: string; field: keyof ImpsResult }>

interface Change {
  /**
   * For a deletion this is the payee in the list itself, otherwise the details as they were
   * entered.
   */
  payee: ImpsDetails
  /** Refuses what can't be done: now, and again when a company's approvers have decided. */
  check(): void
  /**
   * Alters the list and returns the words that the customer reads.
   */
  carryOut(): string
}

/**
 * Checks first, so that a request which can't be done is refused before anybody is asked to
 * authorise it.
 */
function ask(call: Call, kind: keyof typeof KINDS, { payee, check, carryOut }: Change) {
  const { nickName, accountNo, mobileNo } = payee
  // Thankam is shown by account number, 0040221990; Fish Market has none and is shown by mobile
  // number, 9895120034.
  const number = accountNo || mobileNo
  const { change, field } = KINDS[kind]
  check()
  const request: Request = {
    kind,
    auth: 'SMS OTP',
    matter: { type: 'CPT', title: `IMPS payee ${nickName}`, change, name: nickName, nickName, number },
    carryOut() {
      check()
      // This is the function taken from the change, not the method around it, so nothing calls
      // itself.
      return carryOut()
    },
    answer: (words): Sent<ImpsResult>[] => [{ [field]: words }],
  }
  return askToAuthorise(call, request)
}

/**
 * Fields that are not sent become empty strings, which checkReach takes as not given.
 */
function readDetails({ bank, fields }: Call): ImpsDetails {
  const { nickName = '', accountNo = '', ifsc = '', mobileNo = '', mmid = '', reference = '' } = fields
  // Just these six are picked out of the request. A change is copied over the stored payee, so
  // anything else let through would land in it too.
  const details = { nickName, accountNo, ifsc, mobileNo, mmid, reference }
  checkReach(bank, details)
  return details
}

/**
 * The app sends dbTs back as timeStamp when it asks for a change.
 */
export function showImpsPayee(call: Call): Sent<ImpsPayeeRecord>[] {
  const payee = impsPayeeIn(call)
  return [
    {
      benNickName: payee.nickName,
      bnfAcid: payee.accountNo,
      ifscCode: payee.ifsc,
      bnfMobileNo: payee.mobileNo,
      bnfMmid: payee.mmid,
      merchantReferenceNo: payee.reference,
      dbTs: payee.stamp,
      bnfid: payee.id,
    },
  ]
}

export function askToAddImpsPayee(call: Call): ResponseRecord[] {
  const { customer } = call.session
  const details = readDetails(call)
  const { nickName } = details
  return ask(call, 'addImpsPayee', {
    payee: details,
    // As this runs again at the end, a nickname that was taken while the request waited is still
    // refused.
    check: () => checkNickName(impsPayeesOf(customer), nickName),
    carryOut() {
      addImpsPayee(call.bank, customer, details)
      return `${nickName} is now one of your payees.`
    },
  })
}

function checkReference({ reference }: { reference?: string }): void {
  if (!reference) throw new Refusal('Please enter the reference that the merchant has given you.')
}

/**
 * Past the reference, a merchant is checked and added like any other payee.
 */
export function askToAddMerchant(call: Call): ResponseRecord[] {
  checkReference(call.fields)
  return askToAddImpsPayee(call)
}

export function askToChangeImpsPayee(call: Call): ResponseRecord[] {
  const { customer } = call.session
  const { timeStamp } = call.fields
  const payee = impsPayeeIn(call)
  const details = readDetails(call)
  const { nickName } = details
  return ask(call, 'changeImpsPayee', {
    payee: details,
    check() {
      // A payee who has left the list is refused first. Handing over the payee lets an unchanged
      // nickname pass.
      checkNickName(impsPayeesOf(customer), nickName, stillImpsPayee(customer, payee))
      // A merchant can't lose the reference, but another payee may go without one.
      if (payee.reference) checkReference(details)
      if (timeStamp !== payee.stamp) {
        throw new Refusal('This payee has been changed meanwhile. Please open the details again.')
      }
    },
    carryOut() {
      // The payee is altered in place, so its id and its position in the list stay. The new stamp
      // makes records that were opened earlier stale.
      Object.assign(payee, details, { stamp: newStamp(call.bank) })
      return `Your changes to ${nickName} are saved.`
    },
  })
}

export function askToDeleteImpsPayee(call: Call): ResponseRecord[] {
  const { customer } = call.session
  const payee = impsPayeeIn(call)
  return ask(call, 'deleteImpsPayee', {
    payee,
    check: () => void stillImpsPayee(customer, payee),
    carryOut() {
      const payees = impsPayeesOf(customer)
      // Relies on the check that has just run: for a payee not in the list indexOf gives -1, and
      // splice would then remove the last one.
      payees.splice(payees.indexOf(payee), 1)
      return `${payee.nickName} is no longer one of your payees.`
    },
  })
}
