/*
 * Knows the rules by which a company's requests are approved, and reads the user's choice of
 * approvers. A request may name the rules it allows; `offerRules` shows them, `chooseRule` gives
 * the people for the one picked, and `readApproval` checks the names sent back against those same
 * levels.
 */
import type { ApprovalLevel, ApprovalRecord } from '../../../src/viewModels/corpInit'
import { Refusal, type Call, type Fields } from '../adapter'
import type { Request } from '../authorisation'
import type { Customer } from '../customers'
import type { Sent } from '../sparse'
import { perCustomer } from '../state'

/** Whom a company's user may ask to approve: one person of each group, in turn. */
const RULES = {
  DIRECTOR: { ruleValue: 'One director', groups: ['directors'] },
  IN_TURN: { ruleValue: 'An accountant, then a director', groups: ['accountants', 'directors'] },
} as const
const GROUPS = { accountants: 'Accountant', directors: 'Director' }

export type RuleId = keyof typeof RULES

export interface Approval {
  kind: string
  ruleId: string
  approvers: string[]
  remarks: string
}

/** Whom a company's users have asked to approve what, the latest last. */
export const approvalsOf = perCustomer<Approval[]>(() => [])

/**
 * A request that names no rules, or no request at all, falls to one director.
 */
const rulesOf = (request: Request | undefined): RuleId[] => request?.rules ?? ['DIRECTOR']

/**
 * The levels come in the order of the rule's groups. For a customer without approvers `userRole`
 * stays undefined, so `readApproval` accepts nobody.
 */
function levelsOf({ approvers }: Customer, ruleId: RuleId): Sent<ApprovalLevel>[] {
  return RULES[ruleId].groups.map(group => ({
    roleDetailDesc: GROUPS[group],
    userRole: approvers?.[group].map(userId => ({ userId, userIdValue: userId })),
  }))
}

export function offerRules(customer: Customer, request: Request): Sent<ApprovalRecord> {
  const ids = rulesOf(request)
  const rules = ids.map(ruleId => ({
    ruleId,
    ruleValue: RULES[ruleId].ruleValue,
    followHierarchy: 'Y',
    noOfApprovers: String(RULES[ruleId].groups.length),
  }))
  const approval: Sent<ApprovalRecord> = { ruleAuthority: [{ rules }] }
  // With a single rule there is nothing to choose, so its people are sent along. Otherwise they
  // follow through `chooseRule`.
  if (ids.length === 1) approval.userRoleDetails = levelsOf(customer, ids[0]!)
  return approval
}

function ruleOf(request: Request | undefined, fields: Fields): RuleId {
  const ruleId = rulesOf(request).find(id => id === fields.ruleId)
  if (!ruleId) throw new Refusal('Please choose an approval rule.')
  return ruleId
}

export function chooseRule({ session, fields }: Call): Sent<ApprovalRecord>[] {
  const userRoleDetails = levelsOf(session.customer, ruleOf(session.request, fields))
  return [{ userRoleDetails, LookUpCount: String(userRoleDetails.length) }]
}

export function readApproval(customer: Customer, request: Request, fields: Fields): Approval {
  const ruleId = ruleOf(request, fields)
  const levels = levelsOf(customer, ruleId)
  const approvers = (fields.approvers ?? '').split('|')
  const mayApprove = (userId: string, at: number) =>
    levels[at]?.userRole?.some(user => user.userIdValue === userId)
  // Position counts: under IN_TURN the first name must be an accountant and the second a director.
  // The lengths are compared too, since `every` alone would let a list with too few names pass.
  if (approvers.length !== levels.length || !approvers.every(mayApprove)) {
    throw new Refusal('Please choose who must approve.')
  }
  return { kind: request.kind, ruleId, approvers, remarks: fields.approvalRemarks ?? '' }
}
