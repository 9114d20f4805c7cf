import { Refusal, RefusalForNow, type Call } from '../adapter'
import type { Request } from '../authorisation'
import type { Bank } from '../Bank'
import type { Customer } from '../customers'
import { masterIdOf } from '../identity/userIds'
import { perBank } from '../state'
import type { Matter } from './matters'
import { approversIn, GROUPS, RULES, type Choice } from './rules'

/** What a company's user has entered, and others approve. */
export interface Approval extends Choice, Pick<Request, 'auth' | 'onRejection'> {
  reference: string
  company: Customer
  enteredBy: Customer
  at: Date
  matter: Matter
  /** Does what was entered. May refuse, and has then done nothing. */
  carryOut(): string
  /** How many of the approvers have approved. Nothing is done before the last one has. */
  approvals: number
  /** What the bank has said when it did it. */
  done?: string
  rejection?: { by: string; reason: string }
}

/** All that companies' users have entered for approval, the latest last. */
export const approvalsOf = perBank<Approval[]>(() => [])

const FIRST_REFERENCE = 910_001

export function addApproval(
  bank: Bank,
  asked: Omit<Approval, 'reference' | 'at' | 'approvals' | 'done' | 'rejection'>,
): Approval {
  const reference = `DRA${FIRST_REFERENCE + approvalsOf(bank).length}`
  const approval: Approval = { ...asked, reference, at: new Date(), approvals: 0 }
  approvalsOf(bank).push(approval)
  return approval
}

/** What the one who has entered it is told: for whom it waits, or what was decided. */
export function outcomeOf({ reference, approvers, approvals, done, rejection }: Approval): string {
  if (rejection) return `Rejected by ${rejection.by}. ${rejection.reason}`.trim()
  if (done !== undefined) return `Approved by ${approvers.join(' and ')}. ${done}`
  return `Waits for approval by ${approvers.slice(approvals).join(', then ')}. Your reference number is ${reference}.`
}

/** Holds a request until its approvers have decided. */
export function letWait(call: Call, request: Request, choice: Choice): Approval {
  const { session } = call
  const { customer, user } = session
  function carryOut(): string {
    // Who has entered it may be in another profile by now.
    const { customer: current } = session
    session.customer = customer
    try {
      return request.carryOut(call)
    } finally {
      session.customer = current
    }
  }
  const approval = addApproval(call.bank, {
    ...choice,
    company: request.company ?? customer,
    enteredBy: user,
    auth: request.auth,
    matter: request.matter as Matter,
    carryOut,
    onRejection: request.onRejection,
  })
  request.onWait?.(approval.reference)
  return approval
}

const isWaitingFor = (user: Customer) => (approval: Approval) =>
  !approval.rejection && approval.approvers[approval.approvals] === masterIdOf(user)

export const waitingFor = (bank: Bank, user: Customer): Approval[] =>
  approvalsOf(bank).filter(isWaitingFor(user))

/** Nobody sees or decides what doesn't wait for them. */
export function refuseOthers(approval: Approval | undefined, user: Customer): Approval {
  if (!approval || !isWaitingFor(user)(approval)) {
    throw new Refusal('This request is not waiting for you. Please look at your list again.')
  }
  return approval
}

/** The levels after the one that is being decided, each with those who may approve there. */
export const nextLevels = ({ company, enteredBy, ruleId, approvers, approvals }: Approval) =>
  RULES[ruleId].groups
    .map((group, at) => ({
      role: GROUPS[group],
      chosen: approvers[at]!,
      // Nobody approves twice.
      users: approversIn(company, group, enteredBy).filter(
        user => !approvers.slice(0, approvals + 1).includes(user),
      ),
    }))
    .slice(approvals + 1)

/** What has become impossible while it waited is rejected, so that nobody has to. What may succeed later waits on. */
function carryOut(approval: Approval): string {
  try {
    return approval.carryOut()
  } catch (error) {
    if (!(error instanceof Refusal) || error instanceof RefusalForNow) throw error
    const reason = String(error.record.errorMessage)
    end(approval, 'Dravelin Bank', reason)
    throw new Refusal(`${reason} The request was rejected, and nothing was done.`)
  }
}

function end(approval: Approval, by: string, reason: string): void {
  approval.rejection = { by, reason }
  approval.onRejection?.()
}

/** `next` are the approvers of the levels that follow, where they are to be others than before. */
export function approve(approval: Approval, by: Customer, next: string[], note = ''): string {
  refuseOthers(approval, by)
  const levels = nextLevels(approval)
  if (levels.some(({ users }, at) => !users.includes(next[at] ?? ''))) {
    throw new Refusal('Please choose who approves next.')
  }
  if (!levels.length) approval.done = carryOut(approval)
  approval.approvals += 1
  // Whoever approves next reads the note.
  if (note) approval.remarks = [approval.remarks, `${masterIdOf(by)}: ${note}`].filter(Boolean).join(' – ')
  approval.approvers.splice(approval.approvals, levels.length, ...next.slice(0, levels.length))
  const { done, approvers, approvals } = approval
  return `Approved. ${done ?? `Now waits for ${approvers[approvals]}.`}`
}

export function reject(approval: Approval, by: Customer, reason: string): string {
  refuseOthers(approval, by)
  end(approval, masterIdOf(by), reason)
  return 'Rejected. Nothing was done.'
}

/**
 * The company's own approvers approve all that waits for them, one level after the other, and change nobody. Throws
 * when the bank can't do something of it any more.
 */
export function approveAll(bank: Bank): void {
  for (const approver of bank.customers.filter(one => one.worksFor)) {
    for (const approval of waitingFor(bank, approver)) {
      const next = nextLevels(approval).map(level => level.chosen)
      approve(approval, approver, next)
    }
  }
}
