// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { dayParts } from '../../../src/utils/format/dates'
import { ONE_TIME_PASSWORD } from '../../activations'
import { adapters, type AdapterName } from '../adapters'
import { carriesOut } from '../authorisation'
import { Bank } from '../Bank'
import { billersOf } from '../billers/billers'
import { addImpsPayee, impsPayeesOf } from '../impsPayees/impsPayees'
import { payeesOf } from '../payees/payees'
import { TRANSACTION_PASSWORD } from '../proofs'
import { transfersOf } from '../transfers/transfers'
import { textFields } from '../wire'
import { approveAll, waitingFor } from './waiting'

/**
 * A new bank for each test undoes whatever the test before it changed. The session key is replaced
 * by `signIn`, so a test signs in before it asks for anything that needs a session.
 */
let bank: Bank
let sessKey: string
/** Shows that the last reply has arrived. */
let mbparam: string | undefined
beforeEach(() => (bank = new Bank()))

/**
 * Sends back the `mbParam` of the reply before and keeps the new one, so calls must run one after
 * another. `fields` is spread last and can override it. The first record of the reply is what the
 * tests look at.
 */
function ask(adapter: AdapterName, fields: object = {}): ResponseRecord {
  const reply = bank.serve(adapter, { fields: textFields({ mbparam, ...fields }) }, sessKey)
  mbparam = reply.mbParam
  return reply.responsesList![0]!
}

/**
 * The key is emptied first, so that signing in does not run in the session of the user before.
 * What waits for approval belongs to the bank and outlasts this change of user.
 */
function signIn(userId: string): void {
  sessKey = ''
  sessKey = ask('AuthenticationService', { userId, password: bank.customer(userId).password }).sessKey!
}

const PASSWORD = { Mode: TRANSACTION_PASSWORD }
/**
 * A function, because `bank` is replaced before each test. It is the account that `fromIndex: 1`
 * pays from.
 */
const wages = () => bank.customer('company').accounts[1]!
/**
 * The reply holds lists under several names, so its values are thrown together and whatever has no
 * `refId` is dropped.
 */
const waiting = () => Object.values(ask('PendingApprovalListService')).flat().filter(isItem)
/**
 * `Object(value)` turns null and undefined into an empty object, on which `Object.hasOwn` does not
 * throw.
 */
const isItem = (value: unknown): value is { refId: string } => Object.hasOwn(Object(value) as object, 'refId')
const refusal = (text: string) => ({ errorMessage: expect.stringContaining(text) })

/** Moves money between the company's accounts, and gives the reference under which that waits. */
function enter(approvers: string, amount = '1000'): string {
  ask('SelfFundsTransferPreviewService', { fromIndex: 1, toIndex: 0, amount, currency: 'INR' })
  // A bar between the names means two levels, as in 'latha.das|anita.rao', and so the rule with
  // two groups. A single name goes with the rule for one director.
  const ruleId = approvers.includes('|') ? 'IN_TURN' : 'DIRECTOR'
  const { transferStatusMessage } = ask('SelfFundsTransferSubmitService', { ...PASSWORD, ruleId, approvers })
  // The reference is found in the text of the message. Without one the request was not taken, and
  // throwing lets a test expect just that.
  const [reference] = /DRA\d+/.exec(String(transferStatusMessage)) ?? []
  if (!reference) throw new Error(`The bank has not let it wait for ${approvers}.`)
  return reference
}

/**
 * A refusal at the preview is returned as it is, and nothing is submitted then. `fields` comes
 * after the password, so a caller can give another `Mode`.
 */
function decide(decision: 'Approval' | 'Rejection', refId: string, fields: object = {}): ResponseRecord {
  const asked = ask(`${decision}PreviewService`, { refId })
  return asked.errorMessage ? asked : ask(`${decision}SubmitService`, { ...PASSWORD, ...fields })
}

it('moves the money when the last level has approved, whom the first may change', () => {
  signIn('company')
  const refId = enter('latha.das|anita.rao')
  signIn('anita.rao')
  // The director is named for the second level, so nothing waits for her until the accountant has
  // approved.
  expect([waiting(), decide('Approval', refId)]).toMatchObject([[], refusal('not waiting for you')])

  signIn('latha.das')
  expect(waiting()).toMatchObject([{ refId, txnType: 'XFR', requestedBy: 'company' }])
  // Neither a placeholder, nor a user who may not approve at this level, nor an empty list will
  // do. The refusals leave the request where it was, as the approval after them shows.
  for (const next of [['-1'], ['suresh.menon'], []]) {
    expect(decide('Approval', refId, { nextApprovalArr: next })).toMatchObject(refusal('approves next'))
  }
  expect(decide('Approval', refId, { nextApprovalArr: ['vikram.joshi'] })).toMatchObject({ refId })
  expect(decide('Approval', refId), 'nobody approves twice').toMatchObject(refusal('not waiting for you'))
  // One level of two has approved, so no money has moved. Balances are in paise: 61200040 is
  // 612000.40 rupees.
  expect(wages().balance).toBe(61200040n)

  signIn('vikram.joshi')
  expect(ask('PendingApprovalDetailsService', { refId })).toMatchObject({ approvalHistory: 'latha.das' })
  expect(decide('Approval', refId)).toMatchObject({ message: expect.stringContaining('money is sent') })
  // Submitting again without a new preview gives the same answer and does not pay twice. The
  // balance falls once, by 1000 rupees: 61200040 - 100000 = 61100040.
  expect(ask('ApprovalSubmitService', PASSWORD), 'again, after a lost reply').toMatchObject({ refId })
  expect([wages().balance, waiting()]).toEqual([61100040n, []])
})

it('lets nobody approve what they have entered, and keeps a rejection', () => {
  signIn('anita.rao')
  // Naming oneself as approver is refused on entry, so `enter` finds no reference and throws.
  expect(() => enter('anita.rao')).toThrow()
  const refId = enter('vikram.joshi')
  expect(decide('Approval', refId)).toMatchObject(refusal('not waiting for you'))
  signIn('vikram.joshi')
  expect(decide('Rejection', refId, { reason: 'Paid already' })).toMatchObject({ refId, status: 'Rejected' })
  expect(decide('Approval', refId)).toMatchObject(refusal('not waiting for you'))
  expect(wages().balance).toBe(61200040n)
})

it('refuses the last approval when the money is gone, and lets the request wait on', () => {
  signIn('company')
  // Both can be entered because nothing is set aside for them. Each takes 40000000 paise, so the
  // first leaves 21200040, too little for the second.
  const [first, second] = [enter('anita.rao', '400000'), enter('anita.rao', '400000')]
  signIn('anita.rao')
  expect(decide('Approval', first)).not.toHaveProperty('errorMessage')
  expect(decide('Approval', second)).toMatchObject(refusal('not enough money'))
  // Unlike a request that has become impossible, this one stays in the list, as money may come in
  // later.
  expect([wages().balance, waiting()]).toMatchObject([21200040n, [{ refId: second }]])
})

it('adds a payee once when two requests for one account are approved', () => {
  const company = bank.customer('company')
  const payee = { name: 'Ravi Kumar', accountNumber: bank.customer('stepup').accounts[0]!.number }
  signIn('company')
  // Same account, different nicknames. Neither is a duplicate yet on entry, since the payee is
  // added on approval.
  for (const nickName of ['Ravi', 'Ravi Vet']) {
    ask('PayeeHomeBankBeneficiaryContinueService', { ...payee, nickName })
    const proof = { Mode: ONE_TIME_PASSWORD, ruleId: 'DIRECTOR', approvers: 'anita.rao' }
    ask('PayeeHomeBankBeneficiarySubmitService', proof)
  }
  expect(payeesOf(company)).toHaveLength(2)

  signIn('anita.rao')
  // `map` decides them in turn, so the second finds the account already added by the first. The
  // approver gives a one-time password because the one who entered it did.
  const [first, second] = waiting().map(({ refId }) => decide('Approval', refId, { Mode: ONE_TIME_PASSWORD }))
  expect(first).toMatchObject({ requestType: 'Add payee', initiatedBy: 'company' })
  expect(second).toMatchObject(refusal('as Ravi. The request was rejected'))
  expect(payeesOf(company).map(one => one.nickName)).toEqual(['Milk Supplier', 'Cattle Feed', 'Ravi'])
})

it('does what was entered for the company, also when its user has gone on to another profile', () => {
  const company = bank.customer('company')
  const to = { type: 'ABN', name: 'Feed', accountNumber: '40221873', network: 'NFT' } as const
  const order = { payer: company, from: wages(), to, amount: 100n, remarks: '' }
  const first = new Date(Date.now() + 7 * 24 * 60 * 60 * 1000)
  const schedule = { first, frequency: 'O', days: 0, payments: 1, tried: 0, holidayRule: 'NEXT' } as const
  const scheduled = transfersOf(bank).schedule(order, schedule)

  signIn('linked')
  ask('SwitchLinkedAccountDetailsService', { relationshipId: 'company' })
  ask('ScheduledTransferStopPreviewService', { referenceID: scheduled.reference, onlyNext: false })
  ask('ScheduledTransferStopSubmitService', { ...PASSWORD, ruleId: 'DIRECTOR', approvers: 'anita.rao' })
  // Back to the user's own profile before anyone approves. The request must still act on the
  // company's transfer, not on whichever customer the session shows by then.
  ask('SwitchLinkedAccountDetailsService')
  expect(scheduled.isStopped).toBeFalsy()
  approveAll(bank)
  expect(scheduled.isStopped).toBe(true)
  expect(ask('RefreshAccountDetailsService')).toMatchObject({ customerName: 'Devika Menon' })
})

/** Enters any request, with whatever authorises it. */
function letWait(preview: AdapterName, fields: object): void {
  ask(preview, fields)
  // The preview leaves its request in the session, and from that the Submit adapter and the kind
  // of proof are worked out. So a caller names just the preview.
  const request = bank.sessions.find(sessKey)!.request!
  const submit = (Object.keys(adapters) as AdapterName[]).find(name => carriesOut(adapters[name], request))
  const Mode = request.auth === 'SMS OTP' ? ONE_TIME_PASSWORD : TRANSACTION_PASSWORD
  const answer = ask(submit!, { Mode, ruleId: 'DIRECTOR', approvers: 'anita.rao' })
  // The whole answer is searched as text, because the field that holds the message differs between
  // adapters.
  expect(JSON.stringify(answer)).toContain('Waits for approval by anita.rao')
}

it('rejects what has become impossible while it waited, and moves no money', () => {
  const company = bank.customer('company')
  const mill = { nickName: 'Mill', accountNo: '', ifsc: '', mobileNo: '9895120099', mmid: '0451777' }
  addImpsPayee(bank, company, { ...mill, reference: '0815' })
  const { id: beneficiaryId } = payeesOf(company)[0]!
  const { id: payeeId } = impsPayeesOf(company)[0]!
  const { consumerCode: billerConsumerCode } = billersOf(company)[0]!
  const money = { fromIndex: 1, amount: '500', currency: 'INR', ...dayParts(new Date()) }

  signIn('company')
  letWait('PayeeDeleteBeneficiaryContinueService', { beneficiaryId })
  letWait('IMPSDeletePayeeContinueService', { payeeId })
  letWait('PayeeDeleteBillerContinueService', { billerConsumerCode })
  // Two changes that are each allowed alone. Once the first is approved, the second would take
  // away the last way that is left, so it is refused.
  ask('ChannelChangeService', { deselectedChannels: 'G' })
  letWait('ChannelPreviewService', {})

  letWait('BeneficiaryTransferPreviewService', { ...money, toIndex: '0', beneficiaryId, networkId: 'WIB' })
  letWait('IMPSTransferPreviewService', { ...money, payeeId })
  letWait('BillPaymentPreviewService', { ...money, billerConsumerCode })
  ask('ChannelChangeService', { deselectedChannels: 'I' })
  letWait('ChannelPreviewService', {})

  signIn('anita.rao')
  const entered = waitingFor(bank, bank.customer('anita.rao'))
  // The order of entry matters: the three deletions and the first channel change are decided
  // before the payments and the second change that they make impossible.
  const answers = entered.map(({ reference, auth }) =>
    decide('Approval', reference, auth === 'SMS OTP' ? { Mode: ONE_TIME_PASSWORD } : {}),
  )
  expect(answers.slice(0, 4).map(answer => answer.message)).toEqual(Array(4).fill(expect.any(String)))
  expect(answers.slice(4)).toMatchObject([
    refusal('not in your list any more'),
    refusal('not in your list any more'),
    refusal('not in your list any more'),
    refusal('at least one way'),
  ])
  // The four refused requests are gone from the list as well, so they were rejected and do not
  // wait on.
  expect([wages().balance, waiting()]).toEqual([61200040n, []])
})
