/*
 * Checks the list of activities that a customer sees in the app, by working through the bank's
 * adapters as the app does. The tests share one fixed date and a helper that signs somebody in and
 * reads the list, newest first. They establish that a deed is listed once even if its request is
 * repeated, that failures leave no trace, and that a later decision changes the outcome of an
 * activity already listed.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ONE_TIME_PASSWORD } from '../../activations'
import type { AdapterName } from '../adapters'
import { Bank } from '../Bank'
import { boxesOf, cardsOf } from '../identity/cards'
import { TRANSACTION_PASSWORD } from '../proofs'
import { textFields } from '../wire'
import { activitiesOf } from './activities'

// Months count from 0, so this is 11 March 2025, 10:00. Just the date is faked; timers run as
// usual.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: new Date(2025, 2, 11, 10) }))
afterEach(() => vi.useRealTimers())

/** Somebody with the app in hand. */
function signIn(bank: Bank, userId: string) {
  // The password is read from the bank at this moment, so signing in still works after it was
  // changed.
  const fields = { userId, password: bank.customer(userId).password }
  let last = bank.serve('AuthenticationService', { fields }, '').responsesList![0]!
  const { sessKey = '' } = last
  // Requests carry the mbparam of the reply before, so they have to be made one after another
  // through this function.
  const ask = (adapter: AdapterName, fields: Record<string, string> = {}) =>
    (last = bank.serve(adapter, { fields: textFields({ mbparam: last.mbParam, ...fields }) }, sessKey)
      .responsesList![0]!)
  const list = (fields?: Record<string, string>) =>
    ask('ActivityListService', fields).selfAuditList as Record<string, string>[]
  const titles = (fields?: Record<string, string>) => list(fields).map(one => one.selfAuditRecordDesc)
  return { ask, list, titles }
}

/**
 * What the sample customers have in their list before a test begins, newest first.
 */
const SAMPLES = ['Login', 'Download of a statement', 'Login']

it('tells what was done, once, and nothing that came to nothing', () => {
  const { ask, list, titles } = signIn(new Bank(), 'retail')
  // This fails, as does the wrong password below, and neither shows up in the list. The limit is
  // then submitted twice and listed once.
  ask('RenameDeviceService', { deviceName: 'no such phone' })
  ask('MailSendService', { toId: 'CARDS', subject: 'My card', mailText: 'Is it ready?' })
  ask('TransactionLimitPreviewService', { newLimit: '4000' })
  ask('TransactionLimitSubmitService', { Mode: 'wrong' })
  for (const _ of 'ab') ask('TransactionLimitSubmitService', { Mode: TRANSACTION_PASSWORD })
  expect(titles()).toEqual(['Daily payment limit', 'Mail to the bank', 'Login', ...SAMPLES])
  expect(list()[0]).toEqual({
    selfAuditRecordDesc: 'Daily payment limit',
    selfAuditRecordTime: '10:00',
    date: '11-03-2025',
    selfAuditData: 'New limit: INR 4,000.00\nYou can now send up to INR 4,000.00 a day.',
    selfAuditChannel: 'This app',
  })
})

it('tells a company’s users what each of them has done, and what has come of it', () => {
  const bank = new Bank()
  const company = signIn(bank, 'company')
  const choice = { Mode: TRANSACTION_PASSWORD, ruleId: 'DIRECTOR', approvers: 'anita.rao' }
  // Both requests wait for the same approver, so that one can be approved and the other rejected.
  for (const newLimit of ['4000', '9000']) {
    company.ask('TransactionLimitPreviewService', { newLimit })
    company.ask('TransactionLimitSubmitService', choice)
  }
  // The second line of the data tells the outcome, the first what was asked for.
  const outcomes = () => company.list().map(one => one.selfAuditData!.split('\n')[1])
  expect(outcomes()[0]).toContain('Waits for approval by anita.rao')

  const director = signIn(bank, 'anita.rao')
  // The approver gets the oldest request first: `first` is the limit of 4000, `second` that of
  // 9000.
  const [first, second] = director.ask('PendingApprovalListService').approvalsSRList as { refId: string }[]
  director.ask('ApprovalPreviewService', { refId: first!.refId })
  director.ask('ApprovalSubmitService', { Mode: TRANSACTION_PASSWORD })
  director.ask('RejectionPreviewService', { refId: second!.refId })
  director.ask('RejectionSubmitService', { reason: 'Too high' })
  expect(director.titles()).toEqual([
    'Rejection: Daily payment limit',
    'Approval: Daily payment limit',
    'Login',
  ])
  // The decisions add nothing to the company's own list. They replace the outcome of the two
  // entries that were there, where the newer one, rejected, stands first.
  expect(company.titles()).toEqual(['Daily payment limit', 'Daily payment limit', 'Login', ...SAMPLES])
  expect(outcomes().slice(0, 2)).toEqual([
    'Rejected by anita.rao. Too high',
    'Approved by anita.rao. You can now send up to INR 4,000.00 a day.',
  ])
})

it('tells of passwords once, also where they were changed before signing in', () => {
  const bank = new Bank()
  const { ask, titles } = signIn(bank, 'retail')
  // The old password is read once, before the change, so the second request is an exact repetition
  // of the first.
  const change = { oldLoginPassword: bank.customer('retail').password, newLoginPassword: 'Monsoon@26' }
  ask('PasswordChangeInitService')
  for (const _ of 'ab') ask('LoginPasswordChangeService', change)
  expect(titles()).toEqual(['New login password', 'Login', ...SAMPLES])
  ask('LogoutService')

  const loginPwdChk = 'Y'
  const card = cardsOf(bank.customer('retail'))[0]!
  // Recovery starts without a session. The reply brings the key under which the remaining steps
  // run, in the order of code, card and new password.
  const [{ sessKey }] = bank.serve('RecoveryUserIdService', { fields: { userId: 'retail', loginPwdChk } }, '')
    .responsesList as [{ sessKey: string }]
  const recover = (adapter: AdapterName, fields: Record<string, string>) =>
    bank.serve(adapter, { fields }, sessKey)
  const proofs = {
    userId: 'retail',
    otp: ONE_TIME_PASSWORD,
    accountId: 'retail',
    ...boxesOf(card),
    pin: card.pin,
  }
  recover('RecoveryCodeService', proofs)
  recover('RecoveryCardService', proofs)
  recover('RecoveryPasswordsService', { ...proofs, loginPwdChk, loginPassword: 'Monsoon@27' })
  // The change made outside a signed-in session stands between the logout before it and the login
  // after it.
  expect(signIn(bank, 'retail').titles().slice(0, 3)).toEqual(['Login', 'New login password', 'Logout'])
})

it('tells of security questions that were set on the way in', () => {
  const bank = new Bank()
  const { userId, password } = bank.customer('newcomer')
  const [{ sessKey, mbParam: mbparam }] = bank.serve(
    'AuthenticationService',
    { fields: { userId, password } },
    '',
  ).responsesList as [{ sessKey: string; mbParam: string }]
  // One question is sent first, then the same two questions twice. A single activity comes of the
  // three requests.
  for (const answers of ['100,Rex', '100,Rex|103,Park', '100,Rex|103,Park'])
    bank.serve('SetSecurityQuestionsStepupAuthenticatorService', { fields: { answers, mbparam } }, sessKey)
  // Read directly from the customer, activities stand oldest first, the reverse of what the app is
  // shown. No login is among the new ones.
  expect(activitiesOf(bank.customer(userId)).map(({ title }) => title)).toEqual([
    ...SAMPLES.toReversed(),
    'New security questions',
  ])
})

it('searches by day and by channel', () => {
  const { ask, titles } = signIn(new Bank(), 'retail')
  const period = (from: string, to: string) => ({
    isDays: 'N',
    ...{ fromDay: from, fromMonth: '3', fromYear: '2025' },
    ...{ toDay: to, toMonth: '3', toYear: '2025' },
  })
  // One login is the one just made, the other a sample. The older samples lie before the 10th, but
  // not before the 8th, as the last search shows.
  expect(titles(period('10', '11'))).toEqual(['Login', 'Login'])
  expect(titles({ ...period('1', '11'), channel: 'I' })).toEqual(['Download of a statement', 'Login'])
  // A blank channel means all of them: the login just made and the three samples.
  expect(titles({ ...period('1', '11'), channel: ' ' })).toHaveLength(4)
  expect(titles(period('1', '7'))).toEqual([])
  expect(ask('ActivityListService', period('11', '10')).errorMessage).toContain('before it begins')
})
