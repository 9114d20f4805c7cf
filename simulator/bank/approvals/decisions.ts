import type { DecisionResult } from '../../../src/viewModels/pendingApproval/replies'
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { Call } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import type { Sent } from '../sparse'
import { parse } from '../wire'
import { detailsOf, waitingOne } from './views'
import { approve, nextLevels, reject, type Approval } from './waiting'

/** A decision takes the proof that the one who entered the request has given. */
function ask(call: Call, approval: Approval, decision: Omit<Request, 'answer'>) {
  const answer = (message: string): Sent<DecisionResult>[] => [{ ...detailsOf(approval), message }]
  const roleDetailsList = nextLevels(approval).map(({ role, chosen, users }) => ({
    roleDesc: role,
    selectedApproverId: chosen,
    [role]: users.map(User => ({ User })),
  }))
  return askToAuthorise(call, { ...decision, answer }, { roleDetailsList })
}

export function askToApprove(call: Call): ResponseRecord[] {
  const approval = waitingOne(call)
  return ask(call, approval, {
    kind: 'approve',
    auth: approval.auth,
    matter: `Approval: ${approval.matter.title}`,
    carryOut({ session, fields }) {
      const chosen = nextLevels(approval).map(level => level.chosen)
      const next = fields.nextApprovalArr ? parse<string[]>(fields.nextApprovalArr) : chosen
      return approve(approval, session.user, next, fields.remarksText)
    },
  })
}

/** No money is at stake when anything but a payment is rejected. */
export function askToReject(call: Call): ResponseRecord[] {
  const approval = waitingOne(call)
  return ask(call, approval, {
    kind: 'reject',
    auth: 'amount' in approval.matter ? approval.auth : '',
    matter: `Rejection: ${approval.matter.title}`,
    carryOut: ({ session, fields }) => reject(approval, session.user, fields.reason ?? ''),
  })
}

/** Puts the details before what a decision takes, for the pages that show and ask in one. */
export const withDetails = (ask: (call: Call) => ResponseRecord[]) => (call: Call) => [
  detailsOf(waitingOne(call)),
  ...ask(call),
]
