/*
 * Works out who may approve what a company's user enters, and checks the approvers that a request
 * names. A rule is an ordered list of groups, and each group is one level, filled with its users
 * except whoever entered the request. The same levels are offered to the app and used again to
 * check what comes back, so an offer and its check can't drift apart.
 */
import type { ApprovalLevel, ApprovalRecord } from '../../../src/viewModels/corpInit'
import { Refusal, type Call, type Fields } from '../adapter'
import type { Request } from '../authorisation'
import type { Customer } from '../customers'
import { masterIdOf } from '../identity/userIds'
import type { Session } from '../Sessions'
import type { Sent } from '../sparse'

/** Whom a company's user may ask to approve: one person of each group, in turn. */
export const RULES = {
  DIRECTOR: { ruleValue: 'One director', groups: ['directors'] },
  IN_TURN: { ruleValue: 'Accountant, then director', groups: ['accountants', 'directors'] },
} as const
export const GROUPS = { accountants: 'Accountant', directors: 'Director' }

export type RuleId = keyof typeof RULES

/** Who is to approve under a rule, one person a level. */
export interface Choice {
  ruleId: RuleId
  /**
   * In the order of the rule's groups: the position in this list is the level.
   */
  approvers: string[]
  remarks: string
}

/**
 * A request without rules of its own, or no request at all, falls back to one director.
 */
const rulesOf = (request: Pick<Request, 'rules'> | undefined): RuleId[] => request?.rules ?? ['DIRECTOR']

/** The users of a group who may approve what somebody else has entered. */
export const approversIn = ({ approvers }: Customer, group: keyof typeof GROUPS, enteredBy: Customer) =>
  (approvers?.[group] ?? []).filter(userId => userId !== masterIdOf(enteredBy))

type Approved = Pick<Request, 'rules' | 'company'>

const levelsOf = (
  { customer, user }: Session,
  { company = customer }: Approved,
  ruleId: RuleId,
): Sent<ApprovalLevel>[] =>
  RULES[ruleId].groups.map(group => ({
    roleDetailDesc: GROUPS[group],
    userRole: approversIn(company, group, user).map(userId => ({ userId, userIdValue: userId })),
  }))

export function offerRules(session: Session, request: Approved): Sent<ApprovalRecord> {
  const ids = rulesOf(request)
  const rules = ids.map(ruleId => ({
    ruleId,
    ruleValue: RULES[ruleId].ruleValue,
    followHierarchy: 'Y',
    noOfApprovers: String(RULES[ruleId].groups.length),
  }))
  const approval: Sent<ApprovalRecord> = { ruleAuthority: [{ rules }] }
  // With a single rule there is nothing to choose, so its levels go along at once. With several,
  // the app asks for them through chooseRule.
  if (ids.length === 1) approval.userRoleDetails = levelsOf(session, request, ids[0]!)
  return approval
}

function ruleOf(request: Request | undefined, fields: Fields): RuleId {
  const ruleId = rulesOf(request).find(id => id === fields.ruleId)
  if (!ruleId) throw new Refusal('Please choose an approval rule.')
  return ruleId
}

/**
 * Works without an open request too: the rule is then DIRECTOR and the company is the session's
 * customer.
 */
export function chooseRule({ session, fields }: Call): Sent<ApprovalRecord>[] {
  const userRoleDetails = levelsOf(session, session.request ?? {}, ruleOf(session.request, fields))
  return [{ userRoleDetails, LookUpCount: String(userRoleDetails.length) }]
}

export function readChoice(session: Session, request: Request, fields: Fields): Choice {
  const ruleId = ruleOf(request, fields)
  const levels = levelsOf(session, request, ruleId)
  const approvers = (fields.approvers ?? '').split('|')
  const mayApprove = (userId: string, at: number) =>
    levels[at]?.userRole?.some(user => user.userIdValue === userId)
  // Nobody approves twice.
  if (new Set(approvers).size !== levels.length || !approvers.every(mayApprove)) {
    // The set counts different names, so one person named for both levels of IN_TURN gives 1
    // against 2. Each name must also be found at its own level, so the right two in the wrong
    // order fail, and so does a third name.
    throw new Refusal('Please choose who must approve.')
  }
  return { ruleId, approvers, remarks: fields.approvalRemarks ?? '' }
}
