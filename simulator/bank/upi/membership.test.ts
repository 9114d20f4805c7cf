/*
 * Checks what the membership previews refuse, and how a company leaves UPI. signedIn makes a fresh
 * bank for each case and merges the given state into the customer's UPI record. It returns that
 * same record, so a test sees later changes in it.
 */
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { approveAll } from '../approvals/waiting'
import { Bank } from '../Bank'
import { TRANSACTION_PASSWORD } from '../proofs'
import { upi } from './feature'
import { upiOf } from './upi'

function signedIn(userId: string, state: object) {
  const bank = new Bank()
  const customer = bank.customer(userId)
  const membership = Object.assign(upiOf(customer), state)
  return { bank, membership, ask: askAs(bank, customer, upi.adapters) }
}

// Each row holds a service, its fields, the state merged over the defaults, and part of the
// expected message. An empty state leaves 'retail' unregistered.
it.each([
  ['UPIRegisterPreviewService', {}, { isRegistered: true }, 'registered for UPI already'],
  ['UPIBlockPreviewService', { mode: '1' }, {}, 'have not registered'],
  ['UPIBlockPreviewService', { mode: '1' }, { isRegistered: true, isBlocked: true }, 'is blocked'],
  ['UPIBlockPreviewService', { mode: '2' }, { isRegistered: true }, 'is not blocked'],
  ['UPIBlockPreviewService', {}, { isRegistered: true }, 'whether to block or unblock'],
  ['UPILeavePreviewService', {}, { isRegistered: true, isBlocked: true }, 'is blocked'],
] as const)('refuses %s with %j to a customer whose UPI is %j', (adapter, fields, state, reason) => {
  expect(() => signedIn('retail', state).ask(adapter, fields)).toThrow(reason)
})

it('lets a company leave UPI, with all its addresses, once its approvers agree', () => {
  const { bank, membership, ask } = signedIn('company', { isRegistered: true })
  ask('UPILeavePreviewService')
  ask('UPILeaveSubmitService', { Mode: TRANSACTION_PASSWORD, ruleId: 'DIRECTOR', approvers: 'anita.rao' })
  // Submitting only leaves the request with the approvers; carryOut runs in approveAll.
  expect(membership.isRegistered).toBe(true)
  approveAll(bank)
  expect(membership.isRegistered).toBe(false)
})
