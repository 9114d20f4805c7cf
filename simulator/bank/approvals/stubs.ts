/*
 * Plays through the approval services as three users in turn, so that each kind of request is
 * shown, approved and rejected. The order matters: a request has to be entered by the company
 * before its approver can sign in and decide on it.
 */
import type { Visit } from '../Feature'
import { RUPEES } from '../money'
import { payeesOf } from '../payees/payees'
import { waitingFor } from './waiting'

export function stubs({ bank, ask, signIn }: Visit): void {
  const payees = payeesOf(bank.customer('company'))
  const payee = payees[1]!
  const amount = { fromIndex: 0, amount: '500', currency: RUPEES }
  const decisions = [
    'ApprovalPreviewService',
    'ApprovalWithDetailsService',
    'RejectionPreviewService',
    'RejectionWithDetailsService',
  ] as const
  const anita = bank.customer('anita.rao')

  signIn('everything')
  for (const { reference } of waitingFor(bank, bank.customer('everything'))) {
    ask('PendingApprovalDetailsService', { refId: reference })
    ask('ApprovalWithDetailsService', { refId: reference })
  }

  signIn('company')
  ask('ApprovalRuleService', { ruleId: 'DIRECTOR' })
  // One round for each decision, so that each of them later has a full set of requests to work on.
  for (const at of decisions.keys()) {
    ask('BeneficiaryTransferPreviewService', {
      ...amount,
      beneficiaryId: payee.id,
      networkId: payee.network,
    })
    ask('SelfFundsTransferPreviewService', { ...amount, toIndex: 1 })
    // Nobody can be deleted twice, or paid afterwards.
    ask('PayeeDeleteBeneficiaryContinueService', { beneficiaryId: payees[at % 2]!.id })
    ask('SMSPasswordPreviewService', { newPassword: '2580' })
  }
  // Taken once, before anything is decided: waitingFor leaves out what is decided, and the
  // positions used below would shift.
  const entered = waitingFor(bank, anita)

  signIn('anita.rao')
  ask('PendingApprovalListService')
  for (const { reference } of entered.slice(0, 4)) ask('PendingApprovalDetailsService', { refId: reference })
  // A round enters four requests, so the position divided by four picks the decision: position 5
  // gives 1, ApprovalWithDetailsService.
  entered.forEach(({ reference }, at) => ask(decisions[Math.floor(at / 4)]!, { refId: reference }))

  signIn('company')
  ask('SelfFundsTransferPreviewService', { ...amount, toIndex: 1 })
  // The recording only knows the rule of one director.
  const last = waitingFor(bank, anita)[0]!
  // With no approvals yet, latha.das is first in turn and anita.rao follows, so this approval has
  // a next level.
  Object.assign(last, { ruleId: 'IN_TURN', approvers: ['latha.das', 'anita.rao'] })
  signIn('latha.das')
  ask('ApprovalWithDetailsService', { refId: last.reference })
}
