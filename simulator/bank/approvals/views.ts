/*
 * Turns waiting approvals into the records that the app shows: rows sorted into lists by kind, and
 * the details of a single one. Rows come from itemOf and details from detailsOf, and neither
 * changes the approval. The row has a second use: a request without a reference is matched by
 * building the rows again and comparing them with the one sent back, so a change to itemOf also
 * changes how approvals are found.
 */
import type {
  ApprovalDetails,
  PendingItem,
  PendingLists,
} from '../../../src/viewModels/pendingApproval/replies'
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { JsonRecord } from '../../../src/utils/connection/records'
import type { Call } from '../adapter'
import type { Customer } from '../customers'
import { dateText } from '../dates'
import { masterIdOf } from '../identity/userIds'
import { accountName } from '../ledger'
import { amountText, RUPEES } from '../money'
import type { Session } from '../Sessions'
import type { Sent } from '../sparse'
import { withNumber, type Matter } from './matters'
import { RULES } from './rules'
import { parse } from '../wire'
import { approvalsOf, refuseOthers, waitingFor, type Approval } from './waiting'

/**
 * A new type of matter without a list here doesn't compile.
 */
const LISTS = {
  PMT: 'approvalsPaymentList',
  CPT: 'approvalsBeneficiaryList',
  XFR: 'approvalsFTList',
  BIL: 'approvalsBillerList',
  SR: 'approvalsSRList',
} as const satisfies Record<Matter['type'], keyof PendingLists>

/** Whether a customer has the sample pages, among them the older page of details. */
export const seesSamples = ({ menuOptions }: Customer) => menuOptions.includes('SAMPLES')

/**
 * The matter's own due date goes first; without one, the moment of entry counts.
 */
const dueOf = ({ at, matter }: Approval): Date => ('due' in matter && matter.due) || at

function itemOf(approval: Approval, { customer }: Session): Sent<PendingItem> {
  const { reference, enteredBy, matter } = approval
  return {
    refId: reference,
    txnType: matter.type,
    txnName: matter.title,
    ...('amount' in matter && { txnAmount: amountText(matter.amount), txnCurrency: RUPEES }),
    requestedBy: masterIdOf(enteredBy),
    txnDate: dateText(customer, dueOf(approval)),
  }
}

/** What waits for the user who is signed in, and nothing else. */
export function listWaiting({ bank, session }: Call): Sent<PendingLists>[] {
  // A list is made when its first item comes, so a kind of which nothing waits is missing from the
  // reply, not empty.
  const lists: Sent<PendingLists> = {}
  for (const approval of waitingFor(bank, session.user)) {
    ;(lists[LISTS[approval.matter.type]] ??= []).push(itemOf(approval, session))
  }
  return [lists]
}

/** The approval that a request names: by its reference, or by all that the list has told of it. */
export function waitingOne({ bank, session, fields }: Call): Approval {
  const { refId, item } = fields
  // Compares as text and without commas, so 1,000.00 and 1000.00 are the same amount.
  const plain = (value: unknown) => String(value).replaceAll(',', '')
  const told = parse<JsonRecord>(item ?? '{}')
  // Each field of the row has to agree, while further fields in the item are ignored. When two
  // approvals look alike, the one entered first is found.
  const isListedSo = (approval: Approval) =>
    Object.entries({ ...itemOf(approval, session), refId: '' }).every(
      ([name, value]) => plain(told[name]) === plain(value),
    )
  // A reference is looked up among all approvals, also decided ones and those of others. It is
  // refuseOthers below that turns these away, as well as a reference that isn't known.
  const found = refId
    ? approvalsOf(bank).find(({ reference }) => reference === refId)
    : waitingFor(bank, session.user).find(isListedSo)
  return refuseOthers(found, session.user)
}

function ownDetails(approval: Approval): Sent<ApprovalDetails> {
  const { company, enteredBy, at, matter } = approval
  if ('amount' in matter) {
    return {
      destinationId: matter.to,
      txnAmount: amountText(matter.amount),
      txnCurrency: RUPEES,
      fromAccount: accountName(matter.from),
      txnDate: dateText(company, dueOf(approval)),
      noOfEntries: matter.payments ?? '1',
      entryId: '1',
      status: statusOf(approval),
      markedForStop: matter.isStop ? 'Yes' : 'No',
    }
  }
  const entered = { date: dateText(company, at), initiatedBy: masterIdOf(enteredBy) }
  // Such a request has no fixed fields, so its rows are sent under made-up keys, with a list that
  // tells the label of each.
  if (matter.type === 'SR') {
    const rows = {
      Request: matter.title,
      ...matter.rows,
      'Entered by': masterIdOf(enteredBy),
      Date: entered.date,
    }
    // Without rows of its own, a request gives Request^row0|Entered by^row1|Date^row2 as
    // labelKeySet, and row0 holds its title.
    const values = Object.entries(rows).map(([label, text], row) => ({ label, key: `row${row}`, text }))
    return {
      labelKeySet: values.map(({ label, key }) => `${label}^${key}`).join('|'),
      ...Object.fromEntries(values.map(({ key, text }) => [key, text])),
    }
  }
  // What is left here is a change to a payee or a biller. The limit is compared with undefined, so
  // that a limit of zero would still be shown.
  const { name, number, nickName, change, autoPay } = matter
  return {
    ...entered,
    name: withNumber(name, number),
    nickName,
    requestType: `${change} ${matter.type === 'BIL' ? 'biller' : 'payee'}`,
    ...(autoPay && {
      autoPayMode: autoPay.mode,
      debitAccount: autoPay.account,
      ...(autoPay.limit !== undefined && { amount: amountText(autoPay.limit), currency: RUPEES }),
    }),
  }
}

/**
 * The rejection is looked at first, because a rejected approval keeps the count it had and would
 * otherwise seem to wait.
 */
function statusOf({ approvers, approvals, rejection }: Approval): string {
  if (rejection) return 'Rejected'
  return approvals === approvers.length ? 'Approved' : 'Waiting for approval'
}

/**
 * The count splits the approvers into those who have approved and those still to come: with
 * latha.das, anita.rao and a count of 1, the history is latha.das.
 */
export const detailsOf = (approval: Approval): Sent<ApprovalDetails> => ({
  ...ownDetails(approval),
  refId: approval.reference,
  approvalRule: RULES[approval.ruleId].ruleValue,
  followsHierarchy: 'Yes',
  remarks: approval.remarks,
  approvalHistory: approval.approvers.slice(0, approval.approvals).join(','),
})

/**
 * The isSample field is left out for other users, not sent as false.
 */
export function showWaiting(call: Call): ResponseRecord[] {
  const isSample = seesSamples(call.session.user)
  return [{ ...detailsOf(waitingOne(call)), ...(isSample && { isSample }) }]
}
