import type { ResponseRecord } from '../../src/utils/connection/messages'
import type { ApprovalLevel, ApprovalRecord } from '../../src/viewModels/corpInit'
import { Refusal, type Adapter, type Call, type Fields, type OpenCall } from './adapter'
import type { Customer } from './customers'
import { proofs, TRIES, type ProofKind } from './proofs'
import type { Sent } from './sparse'

/** A transaction's own authorisations, each with the proof that it takes. */
const MODES = { 'SMS OTP': 'SMS_OTP', 'Transaction Password': 'Transaction Password' } as const

/** Whom a company's user may ask to approve: one person of each group, in turn. */
const RULES = {
  DIRECTOR: { ruleValue: 'One director', groups: ['directors'] },
  IN_TURN: { ruleValue: 'An accountant, then a director', groups: ['accountants', 'directors'] },
} as const
const GROUPS = { accountants: 'Accountant', directors: 'Director' }

type RuleId = keyof typeof RULES

/** Something that the bank does only when the customer has authorised it. */
export interface Request {
  /** Only the adapter that `authorises` this kind carries it out. */
  kind: string
  auth: keyof typeof MODES
  /** The rules that a company's user chooses from: one director, unless others are named. */
  rules?: RuleId[]
  /** May still refuse. `approvedBy` is a sentence to end the result with, and empty unless a company asks. */
  carryOut(approvedBy: string): ResponseRecord[]
  wrongTries?: number
  result?: ResponseRecord[]
}

export interface Approval {
  kind: string
  ruleId: string
  approvers: string[]
  remarks: string
}

const rulesOf = (request: Request | undefined): RuleId[] => request?.rules ?? ['DIRECTOR']

function levelsOf({ approvers }: Customer, ruleId: RuleId): Sent<ApprovalLevel>[] {
  return RULES[ruleId].groups.map(group => ({
    roleDetailDesc: GROUPS[group],
    userRole: approvers?.[group].map(userId => ({ userId, userIdValue: userId })),
  }))
}

/** Nobody is asked for the same thing twice. */
const secondProofOf = ({ secondProof }: Customer, { auth }: Request): ProofKind | undefined =>
  secondProof === MODES[auth] ? undefined : secondProof

/**
 * Holds a request until it is authorised, in place of any earlier one. Answers the records that ask for that: the
 * details with the proofs that are wanted, and for a company its rules after them.
 */
export function askToAuthorise(
  { session }: Call,
  request: Request,
  details: ResponseRecord,
): ResponseRecord[] {
  session.request = request
  const asking: ResponseRecord = { ...details, auth: request.auth }
  const second = secondProofOf(session.user, request)
  if (second) {
    asking.authorization_action = second
    asking.actionDetails = [{ params: proofs[second].params(session.user) }]
  }
  if (!session.customer.approvers) return [asking]

  const ids = rulesOf(request)
  const rules = ids.map(ruleId => ({
    ruleId,
    ruleValue: RULES[ruleId].ruleValue,
    followHierarchy: 'Y',
    noOfApprovers: String(RULES[ruleId].groups.length),
  }))
  const approval: Sent<ApprovalRecord> = { ruleAuthority: [{ rules }] }
  if (ids.length === 1) approval.userRoleDetails = levelsOf(session.customer, ids[0]!)
  return [asking, approval]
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

function readApproval(customer: Customer, request: Request, fields: Fields): Approval {
  const ruleId = ruleOf(request, fields)
  const levels = levelsOf(customer, ruleId)
  const approvers = (fields.approvers ?? '').split('|')
  const mayApprove = (userId: string, at: number) =>
    levels[at]?.userRole?.some(user => user.userIdValue === userId)
  if (approvers.length !== levels.length || !approvers.every(mayApprove)) {
    throw new Refusal('Please choose who must approve.')
  }
  return { kind: request.kind, ruleId, approvers, remarks: fields.approvalRemarks ?? '' }
}

function checkProofs({ session, fields }: Call, request: Request): void {
  const second = secondProofOf(session.user, request)
  const given: [ProofKind, string?][] = [[MODES[request.auth], fields.Mode]]
  if (second) given.push([second, second === 'SECURITY_QUESTIONS' ? fields.answers : fields.RSAorOTP])
  const [wrong] = given.find(([kind, text = '']) => !proofs[kind].isRight(text, session.user)) ?? []
  if (!wrong) return
  request.wrongTries = (request.wrongTries ?? 0) + 1
  const { name } = proofs[wrong]
  if (request.wrongTries < TRIES) throw new Refusal(`The ${name} is not right. Please try again.`)
  session.request = undefined
  throw new Refusal(`The ${name} was wrong ${TRIES} times. Please go back and start again.`)
}

/**
 * The adapter that carries out a request of one of these kinds, once: who asks again, because the reply was lost, gets
 * the same result. The approvers of this bank's companies approve at once.
 */
export function authorises(...kinds: string[]): Adapter {
  return call => {
    const { request, customer } = call.session
    if (!request || !kinds.includes(request.kind)) {
      throw new Refusal('This request is no longer open. Please go back and start again.')
    }
    const approval = customer.approvers && readApproval(customer, request, call.fields)
    checkProofs(call, request)
    if (!request.result) {
      request.result = request.carryOut(approval ? ` Approved by ${approval.approvers.join(' and ')}.` : '')
      if (approval) (customer.approvals ??= []).push(approval)
    }
    return request.result
  }
}

/** The code stays the same. */
export function sendNewCode(call: OpenCall): ResponseRecord[] {
  call.session = call.bank.sessions.continue(call.sessKey, call.fields.mbparam)
  return [{ message: 'A new one-time password was sent.' }]
}
