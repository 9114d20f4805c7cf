// @vitest-environment node
import dayjs from 'dayjs'
import { afterAll, beforeEach, describe, expect, it, vi } from 'vitest'
import type { ResponseRecord, ServerReply } from '../../src/utils/connection/messages'
import { MODE_REQUESTS } from '../../src/viewModels/modeRequests'
import { ONE_TIME_PASSWORD } from '../activations'
import type { Adapter } from './adapter'
import { adapters, type AdapterName } from './adapters'
import { approve, reject, waitingFor } from './approvals/waiting'
import { askToAuthorise, authorises, confirms, type Request } from './authorisation'
import { Bank } from './Bank'
import { billersOf } from './billers/billers'
import { DROPPED } from './failures'
import { TOKEN_CODE, TRANSACTION_PASSWORD } from './proofs'
import { transfersOf } from './transfers/transfers'
import { formOf } from './wire'

/**
 * Takes the place of the payment itself. Its calls tell how often something was paid and to whom,
 * and its text is what a successful reply is recognised by.
 */
const carryOut = vi.fn((_to?: string) => 'Paid.')
const stands = vi.fn(() => true)

/** A transaction, as features add them. */
const PAY = 'PaySubmitService' as AdapterName
/**
 * The same object under a wider type, so what is added here is added to the adapters themselves
 * and has to be deleted again after the last test.
 */
const known: Record<string, Adapter> = adapters
known.PayService = call => {
  const { to } = call.fields
  // A test picks the first proof through a field; without it, an SMS OTP is asked for.
  const auth = (call.fields.auth ?? 'SMS OTP') as Request['auth']
  const answer = (message: string) => [{ message }]
  const matter: Request['matter'] = { type: 'SR', title: 'Payment' }
  return askToAuthorise(
    call,
    {
      kind: 'pay',
      auth,
      rules: ['DIRECTOR', 'IN_TURN'],
      matter,
      // Keeps the payee of the moment when the payment was looked at. The tests of late
      // confirmations rest on this: the argument shows which of several looks was paid.
      carryOut: () => carryOut(to),
      stands,
      answer,
      isCodeLater: call.fields.isCodeLater === 'true',
    },
    {},
  )
}
known.PayConfirmService = confirms('pay')
known[PAY] = authorises('pay')
// No request of this kind is made in these tests. It is the wrong address to which a payment's
// proof is sent.
known.DeleteSubmitService = authorises('delete')
afterAll(() =>
  ['PayService', 'PayConfirmService', PAY, 'DeleteSubmitService'].forEach(name => delete known[name]),
)

let bank: Bank
/**
 * With mbparam, this is what the app remembers between two requests. Both live outside the tests,
 * so that ask can read and renew them.
 */
let sessKey: string
/** Comes back with every request, as the app sends it. */
let mbparam: string | undefined
// A new bank leaves no session, open request or approval of the test before. carryOut is shared by
// all tests, so its calls are cleared, while its answer stays.
beforeEach(() => {
  bank = new Bank()
  sessKey = ''
  mbparam = undefined
  carryOut.mockClear()
})

/** The first record of the reply, or nothing when that is lost. */
async function ask(adapter: string, fields: object = {}): Promise<ResponseRecord | undefined> {
  // The fields come after the token, so a test can send an older token in place of the current
  // one. An undefined one replaces it as well, and JSON.stringify then leaves it out.
  const request = formOf({ adapter, parameters: [JSON.stringify({ mbparam, ...fields })] })
  const reply = await bank.answer(request, sessKey)
  // Returns before the key and the token are renewed, as an app that has heard nothing goes on
  // with what it had.
  if (reply === DROPPED) return undefined
  const { responsesList, mbParam } = JSON.parse(reply.body) as ServerReply
  const [first] = responsesList!
  // The key stays when a reply brings none, whereas the token is replaced by whatever the reply
  // has.
  sessKey = first!.sessKey ?? sessKey
  mbparam = mbParam
  return first
}

/**
 * Builds the password from the user ID. This doesn't fit users such as anita.rao, whose passwords
 * leave out the surname, so the tests let them decide directly on the bank.
 */
const signIn = (userId: string) =>
  ask('AuthenticationService', { userId, password: `${userId[0]!.toUpperCase()}${userId.slice(1)}@123` })

/**
 * The right proof where an SMS OTP is asked for, which is the default of PayService.
 */
const RIGHT = { Mode: ONE_TIME_PASSWORD }
const refusal = (text: string) => ({ errorMessage: expect.stringContaining(text) })

it('refuses a request under the names of another, or under none', async () => {
  await signIn('retail')
  // Asks to change a limit, first without names and then with those for deleting a payee. The
  // names that fit are used by the limit wish further down.
  for (const names of [{}, MODE_REQUESTS.deletePayee])
    expect(await ask('TransactionLimitPreviewService', { newLimit: 4000, ...names })).toMatchObject(
      refusal('knows no request'),
    )
})

describe('a transaction', () => {
  beforeEach(async () => {
    await signIn('retail')
    await ask('PayService')
  })

  it('takes its own proof at its own adapter, and no other', async () => {
    // Two wrong tries, no code at all and a proof of the wrong kind. A third would drop the
    // payment, as the next test shows.
    for (const fields of [{}, { Mode: TRANSACTION_PASSWORD }]) {
      expect(await ask(PAY, fields)).toMatchObject(refusal('OTP is not right'))
    }
    // The right code at the adapter of another kind finds nothing open there, yet does the payment
    // no harm: it still goes through below.
    expect(await ask('DeleteSubmitService', RIGHT)).toMatchObject(refusal('no longer open'))
    expect(carryOut).not.toHaveBeenCalled()
    expect(await ask(PAY, RIGHT)).toMatchObject({ message: 'Paid.' })
  })

  it('is dropped after three wrong tries', async () => {
    await ask(PAY)
    await ask(PAY)
    expect(await ask(PAY)).toMatchObject(refusal('3 times'))
    // Even the right code comes too late, so the payment has to be looked at again.
    expect(await ask(PAY, RIGHT)).toMatchObject(refusal('no longer open'))
    expect(carryOut).not.toHaveBeenCalled()
  })

  it('is carried out once when it is confirmed again after a lost reply', async () => {
    // Only the reply is lost: the payment itself is made, which is why carryOut has been called
    // although nothing came back.
    bank.failNext(PAY, 'replyLost')
    expect(await ask(PAY, { ...RIGHT, USER_REQUEST_ID: '1' })).toBeUndefined()
    expect(carryOut).toHaveBeenCalledOnce()
    // Once the payment is done, the code no longer matters: three wrong ones in a row also bring
    // back the first result. None of these repeats has a USER_REQUEST_ID, so they are not
    // recognised by it.
    for (const Mode of [ONE_TIME_PASSWORD, '1', '2', '3']) {
      expect(await ask(PAY, { Mode })).toMatchObject({ message: 'Paid.' })
    }
    expect(carryOut).toHaveBeenCalledOnce()
  })

  it('is told of, once, to who asks for the same before its result has arrived', async () => {
    bank.failNext(PAY, 'replyLost')
    await ask(PAY, RIGHT)
    // The customer is told of the lost result once. Asking a second time counts as wanting another
    // payment, which the next lines then make.
    expect(await ask('PayService')).toMatchObject(refusal('You have done this already: Paid.'))
    expect(await ask('PayService')).toHaveProperty('auth')
    await ask(PAY, RIGHT)
    expect(carryOut).toHaveBeenCalledTimes(2)
    // This time the result has arrived, so the same payment opens at once, without a word about
    // the one before.
    expect(await ask('PayService')).toHaveProperty('auth')
  })

  it('loses one try to a form that is posted three times', async () => {
    // Built once, so that the three posts agree in code, request ID and token. If each counted as
    // a try, the third would drop the payment and the right code below would be refused.
    const form = { Mode: '000000', USER_REQUEST_ID: '1', mbparam }
    const post = () => ask(PAY, form)
    const first = await post()
    expect([await post(), await post()]).toEqual([first, first])
    expect(await ask(PAY, RIGHT)).toMatchObject({ message: 'Paid.' })
  })

  it('waits for the answer to a challenge, which may come twice', async () => {
    bank.challengeNext(PAY, 'RSA_SECURE_ID')
    expect(await ask(PAY, RIGHT)).toMatchObject({ action: 'RSA_SECURE_ID' })
    // The answer to a challenge of another kind brings the open challenge again and pays nothing.
    const otherKind = await ask('TermsConditionsStepupAuthenticatorService', { acceptTerms: 'Y' })
    expect(otherKind).toMatchObject({ action: 'RSA_SECURE_ID' })
    expect(carryOut).not.toHaveBeenCalled()
    // The second answer gets the same reply as the first, and the count below shows that it
    // doesn't pay again.
    for (const _time of [1, 2]) {
      const reply = await ask('RSATokenStepupAuthenticatorService', { tokenCode: TOKEN_CODE })
      expect(reply).toMatchObject({ message: 'Paid.' })
    }
    expect(carryOut).toHaveBeenCalledOnce()
  })
})

describe('a late confirmation', () => {
  const lookAt = (to: string) => ask('PayService', { to })

  // Each row tells what happens between looking at Amma's payment and confirming it, who has been
  // paid in the end, and what the late confirmation is told. In the last row only a new code is
  // sent, so Amma's payment is still the current one and goes through.
  it.each<[string, { meanwhile(): Promise<unknown>; paid: string[]; told: string }]>([
    ['only looked at', { meanwhile: () => lookAt('Ravi'), paid: [], told: 'no longer open' }],
    [
      'confirmed',
      {
        async meanwhile() {
          await lookAt('Ravi')
          await ask(PAY, RIGHT)
        },
        paid: ['Ravi'],
        told: 'too late',
      },
    ],
    ['not begun', { meanwhile: () => ask('RegenerateSMSOTP'), paid: ['Amma'], told: 'Paid.' }],
  ])('pays nothing else when the next payment was %s meanwhile', async (_, { meanwhile, paid, told }) => {
    await signIn('retail')
    await lookAt('Amma')
    // Keeps the token of Amma's payment, because ask replaces mbparam as soon as the next one is
    // looked at.
    const late = { ...RIGHT, mbparam }
    await meanwhile()
    // Searches the whole reply, since a result stands in message and a refusal in errorMessage.
    expect(JSON.stringify(await ask(PAY, late))).toContain(told)
    expect(carryOut.mock.calls.flat()).toEqual(paid)
    // The customer is still there.
    expect(await lookAt('Thankam')).toHaveProperty('auth')
  })

  it('without a token is about what was looked at last', async () => {
    await signIn('retail')
    await lookAt('Ravi')
    await lookAt('Amma')
    // Without a token nothing tells the two payments apart, so the later one is taken: Amma, not
    // Ravi.
    expect(await ask(PAY, { ...RIGHT, mbparam: undefined })).toMatchObject({ message: 'Paid.' })
    expect(carryOut.mock.calls).toEqual([['Amma']])
  })

  it('gets the first reply when it is sent again, whatever was looked at since', async () => {
    await signIn('retail')
    await lookAt('Amma')
    const confirmation = { ...RIGHT, mbparam }
    bank.failNext(PAY, 'replyLost')
    await ask(PAY, confirmation)
    await lookAt('Ravi')
    // The old token leads to the result that is kept for it. Ravi's payment is open at this moment
    // and must not be confirmed by it.
    expect(await ask(PAY, confirmation)).toMatchObject({ message: 'Paid.' })
    expect(carryOut.mock.calls).toEqual([['Amma']])
  })

  it.each(['before', 'after'])('pays nothing when its challenge is answered %s another one', async when => {
    await signIn('retail')
    await lookAt('Amma')
    bank.challengeNext(PAY, 'RSA_SECURE_ID')
    await ask(PAY, RIGHT)
    // The right answer to the challenge of Amma's payment, held back until Ravi's has been looked
    // at.
    const late = { tokenCode: TOKEN_CODE, mbparam }
    await lookAt('Ravi')
    // In this case Ravi's payment has an open challenge of the same kind, so the late answer would
    // fit it but for its token.
    if (when === 'after') {
      bank.challengeNext(PAY, 'RSA_SECURE_ID')
      await ask(PAY, RIGHT)
    }
    expect(await ask('RSATokenStepupAuthenticatorService', late)).toHaveProperty('errorMessage')
    expect(carryOut).not.toHaveBeenCalled()
  })
})

describe('who has lost the result and asks again', () => {
  const day = dayjs().add(7, 'day')
  // A week ahead, so the day is in the future whenever the tests run. The months of dayjs start at
  // 0, hence the 1 that is added.
  const on = { date: day.date(), month: day.month() + 1, year: day.year(), holidayCriteria: 'NEXT' }
  const order = { fromIndex: 0, toIndex: 1, currency: 'INR', amount: '75', remarks: 'Milk' }
  const now = (fields = {}) => ['SelfFundsTransfer', { ...order, ...fields }] as const
  const later = ['SelfFundsScheduledTransfer', { ...order, ...on }] as const
  const limit = (newLimit: number) => ['TransactionLimit', { newLimit, ...MODE_REQUESTS.limit }] as const
  // A wish is the stem of a service's name with its fields. SelfFundsTransfer becomes
  // SelfFundsTransferPreviewService here and SelfFundsTransferSubmitService in lose.
  const look = ([service, fields]: readonly [string, object]) => ask(`${service}PreviewService`, fields)

  /** No reply to a confirmation ever comes. */
  async function lose(wish: readonly [string, object]): Promise<void> {
    const { auth } = (await look(wish))!
    const submit = `${wish[0]}SubmitService` as AdapterName
    // The proof follows what the preview has asked for, so lose works for each wish, whichever
    // kind its service wants.
    const Mode = auth === 'SMS OTP' ? ONE_TIME_PASSWORD : TRANSACTION_PASSWORD
    bank.failNext(submit, 'replyLost')
    // A company's request needs the rule and the approver. They go along for the other users too,
    // so that one function does for all.
    await ask(submit, { Mode, ruleId: 'DIRECTOR', approvers: 'anita.rao' })
  }
  const stop = () =>
    lose(['ScheduledTransferStop', { referenceID: transfersOf(bank).scheduled.at(-1)!.reference }])
  // Decides on the bank itself, without signing in as anita.rao, so the session of whoever has
  // entered the request goes on. No next approvers are needed, since the rule of one director has
  // a single level.
  function decide(decision: typeof approve | typeof reject): void {
    const anita = bank.customer('anita.rao')
    for (const approval of waitingFor(bank, anita)) {
      if (decision === reject) reject(approval, anita, 'Too much')
      else approve(approval, anita, [])
    }
  }

  // In a row, since is what happens after the lost reply, and again holds the fields that differ
  // when the customer asks once more. The differences in these rows must not make it another
  // payment.
  it.each<[string, { userId?: string; since?(): unknown; wish: readonly [string, object]; again?: object }]>([
    ['a payment', { wish: now() }],
    [
      'one in another language, on another day',
      { wish: now(), again: { MBLocale: 'ar', mmid: '', date: '5' } },
    ],
    ['one after another one', { wish: now(), since: () => lose(now({ amount: '80' })) }],
    ['a scheduled one', { wish: later }],
    [
      'one to a biller who has moved up in the list',
      {
        wish: ['BillPayment', { ...order, billerConsumerCode: 'W2204519' }],
        // Takes the first biller off the list, so the one paid at index 1 now stands at 0, where
        // again asks for it.
        since: () => billersOf(bank.customer('retail')).shift(),
        again: { toIndex: 0 },
      },
    ],
    ['one that waits for approval', { userId: 'company', wish: now() }],
    ['one that was approved', { userId: 'company', wish: now(), since: () => decide(approve) }],
  ])('is told that it is done: %s', async (_, { userId = 'retail', since, wish, again }) => {
    await signIn(userId)
    await lose(wish)
    await since?.()
    const same = [wish[0], { ...wish[1], ...again }] as const
    expect(await look(same)).toMatchObject(refusal('You have done this already'))
    // Told once, the customer may go on: the second look opens a new payment.
    expect(await look(same)).toHaveProperty('auth')
  })

  it('is told at the confirmation what was chosen there', async () => {
    await signIn('everything')
    // The amount is sent only with the confirmation. Fetching the bill therefore opens every time,
    // and a repeat can be noticed no earlier than at the submit.
    const pay = async (amount: string) => {
      const bill = { billerId: 'NEB02', field1: '2200731188402', field2: 'OTP1', fromIndex: 0 }
      expect(await ask('InstantBillFetchService', bill)).toHaveProperty('auth')
      return ask('InstantBillSubmitService', { ...RIGHT, amount })
    }
    bank.failNext('InstantBillSubmitService', 'replyLost')
    await pay('100')
    // Another amount is another payment, so it goes through although the result for 100 is still
    // untold.
    expect(await pay('150')).toHaveProperty('adhocTransferResponse')
    expect(await pay('100')).toMatchObject(refusal('You have done this already: INR 100.00 of the bill'))
    expect(await pay('100')).toHaveProperty('adhocTransferResponse')
  })

  // The opposite of the table above: something real is different, or what was done no longer
  // holds, so asking again has to open as usual. Other remarks are enough to make it another
  // payment.
  it.each<[string, { userId?: string; since?(): unknown; wish: readonly [string, object]; again?: object }]>([
    ['a payment for something else', { wish: now(), again: { remarks: 'Eggs' } }],
    ['a scheduled one that was stopped', { wish: later, since: stop }],
    ['one that was rejected', { userId: 'company', wish: now(), since: () => decide(reject) }],
    ['a setting that was changed since', { wish: limit(4000), since: () => lose(limit(9000)) }],
  ])('is not told of what is not done: %s', async (_, { userId = 'retail', since, wish, again }) => {
    await signIn(userId)
    await lose(wish)
    await since?.()
    expect(await look([wish[0], { ...wish[1], ...again }])).toHaveProperty('auth')
  })
})

it.each([
  ['SMS_OTP', 'Transaction Password', { RSAorOTP: ONE_TIME_PASSWORD }],
  ['RSA_SECURE_ID', 'SMS OTP', { RSAorOTP: TOKEN_CODE }],
  ['Transaction Password', 'SMS OTP', { RSAorOTP: TRANSACTION_PASSWORD }],
  ['SECURITY_QUESTIONS', 'SMS OTP', { answers: '100,rex|103,Park' }],
] as const)('the second proof %s is needed beside the %s', async (secondProof, auth, second) => {
  // Set before signing in. It has to be the first customer, as that is the one who signs in as
  // retail below.
  bank.customers[0]!.secondProof = secondProof
  await signIn('retail')
  expect(await ask('PayService', { auth })).toMatchObject({ auth, authorization_action: secondProof })
  const first = { Mode: auth === 'SMS OTP' ? ONE_TIME_PASSWORD : TRANSACTION_PASSWORD }
  // First the right first proof with only one security answer, then the second proof alone. These
  // are two wrong tries, so the third, with both proofs, is still allowed.
  for (const half of [{ ...first, answers: '100,Rex' }, second]) {
    expect(await ask(PAY, half)).toMatchObject(refusal('not right'))
  }
  expect(await ask(PAY, { ...first, ...second })).toMatchObject({ message: 'Paid.' })
})

it('a company names approvers who fit the rule, and waits for them', async () => {
  await signIn('company')
  await ask('PayService')
  // Among the rows are an accountant where a director is due, two approvers for one level, a name
  // that no group has, and the right two in the wrong order.
  for (const [ruleId, approvers] of [
    ['', 'anita.rao'],
    ['DIRECTOR', ''],
    ['DIRECTOR', 'latha.das'],
    ['DIRECTOR', 'anita.rao|vikram.joshi'],
    ['IN_TURN', '-|anita.rao'],
    ['IN_TURN', 'anita.rao|latha.das'],
  ]) {
    // Six refusals in a row, twice as many as the wrong codes that drop a payment, and the request
    // is still open: a wrong choice costs no try.
    expect(await ask(PAY, { ...RIGHT, ruleId, approvers })).toMatchObject(refusal('Please choose'))
  }
  const choice = { ...RIGHT, ruleId: 'IN_TURN', approvers: 'latha.das|anita.rao' }
  const reply = await ask(PAY, choice)
  expect(reply).toMatchObject({ message: expect.stringContaining('latha.das, then anita.rao') })
  // Sent once more after a lost reply, it waits once.
  expect(await ask(PAY, choice)).toMatchObject({ message: reply!.message })
  // The message holds the reference number, so the same text twice means the same approval, and
  // latha.das finds it once.
  expect(waitingFor(bank, bank.customer('latha.das'))).toHaveLength(1)
  expect(carryOut).not.toHaveBeenCalled()
})

it('a code that is asked for later counts only after the confirmation, which has brought all else', async () => {
  bank.customer('company').secondProof = 'RSA_SECURE_ID'
  await signIn('company')
  // With a later code the first reply leaves auth empty and asks for the second proof alone.
  const asking = await ask('PayService', { isCodeLater: 'true' })
  expect(asking).toMatchObject({ auth: '', authorization_action: 'RSA_SECURE_ID' })
  const choice = { ruleId: 'DIRECTOR', approvers: 'anita.rao' }
  expect(await ask(PAY, RIGHT)).toMatchObject(refusal('Please choose'))
  // The choice is complete now, but the code can't take the place of the token that is asked for
  // beside it.
  expect(await ask(PAY, { ...RIGHT, ...choice })).toMatchObject(refusal('token code is not right'))
  const confirmation = { ...choice, RSAorOTP: TOKEN_CODE }
  // Sent once more after a lost reply, it is the same.
  for (const _time of [1, 2])
    expect(await ask('PayConfirmService', confirmation)).toMatchObject({ message: expect.any(String) })
  // The confirmation is accepted and only the code is still missing. The last line sends nothing
  // but the code, so the approver it names was kept from the confirmation.
  expect(await ask(PAY)).toMatchObject(refusal('OTP is not right'))
  expect(await ask(PAY, RIGHT)).toMatchObject({ message: expect.stringContaining('anita.rao') })
})

describe('a challenge at sign-in', () => {
  // Each user ID belongs to a customer who meets one kind of challenge. A row gives that kind with
  // a wrong and a right answer to it.
  it.each([
    ['stepup', 'SMSOTP', { smsOTP: '654321' }, { smsOTP: ONE_TIME_PASSWORD }],
    ['questions', 'SecurityQuestions', { answers: '100,Rex' }, { answers: '100,rex|103,Park' }],
    ['token', 'RSAToken', { tokenCode: ONE_TIME_PASSWORD }, { tokenCode: TOKEN_CODE }],
    ['again', 'PasswordChallenge', { password: 'Again@123' }, { userId: 'again', password: 'Again@123' }],
    ['terms', 'TermsConditions', { acceptTerms: 'N' }, { acceptTerms: 'Y' }],
  ])('keeps %s out until it is answered', async (userId, kind, wrong, right) => {
    const adapter = `${kind}StepupAuthenticatorService`
    // The reply with the challenge must not give away the answers to the security questions.
    expect(JSON.stringify(await signIn(userId))).not.toMatch(/Rex|Park/)
    expect(await ask(adapter, wrong)).toMatchObject(refusal('not right'))
    // Between the wrong and the right answer the session counts as not signed in, so a payment
    // can't even be looked at.
    expect(await ask('PayService')).toMatchObject({ errorCode: 101 })
    expect(await ask(adapter, right)).toHaveProperty('customerName')
    expect(await ask('PayService')).toHaveProperty('auth')
  })

  it('ends the session at the third wrong answer', async () => {
    await signIn('stepup')
    // Three wrong codes use up the session itself, not just a request. The right one afterwards
    // gets errorCode 101, as a customer who isn't signed in does.
    for (const smsOTP of ['1', '2', '3']) await ask('SMSOTPStepupAuthenticatorService', { smsOTP })
    const reply = await ask('SMSOTPStepupAuthenticatorService', { smsOTP: ONE_TIME_PASSWORD })
    expect(reply).toMatchObject({ errorCode: 101 })
  })
})
