/*
 * Puts further proofs of identity in the customer's way, at sign-in or in the middle of a request,
 * and checks that the request goes on where it stopped or that the session ends on both sides. A
 * table describes the kinds of challenge, and shared steps answer each of them wrongly, through
 * lost connections and at last rightly. Challenges and failures are queued at the bank for a named
 * adapter, so they must be set just before the request that should meet them. Some journeys alter
 * workflows or replies to act as another bank would.
 */
import { describe, expect, it, vi } from 'vitest'
import contactDetails from '../public/navigation/contactDetails/templates/ContactDetailsWorkflow.json'
import workflow from '../public/navigation/StepupAuthenticate/templates/StepupAuthWorkflow.json'
import type { AdapterName } from '../simulator/bank/adapters'
import { challenge, type ChallengeKind } from '../simulator/bank/signIn/stepUp'
import type { ResponseRecord } from '../src/utils/connection/messages'
import { ifTold, useApp } from './app'
import { editedWorkflow } from './fixtures/editedWorkflow'
import { inApp, inViewModel, memoryOf, sessionKey } from './inside'
import { cutOff, page, pressBackKey } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
  CODE,
  enterTransfer,
  field,
  fillIn,
  messageBox,
  openInProfile,
  PASSWORD,
  readResult,
  readRows,
  sees,
  submit,
  takeMessage,
  tap,
  tapRow,
  TOKEN,
  valueOf,
} from './words'

const app = useApp()

/**
 * The questions' fields share the label “Answer”, so each is found within the group of its
 * question.
 */
const answerTo = (question: string) => field('Answer', page.getByRole('group', { name: question }))

/**
 * Typing key by key adds to what is there, so the second field is emptied first. That lets a
 * corrected answer replace a refused one.
 */
async function answerQuestions(pet: string, street: string): Promise<void> {
  await answerTo('first pet').fill(pet)
  await answerTo('street').fill('')
  await answerTo('street').pressSequentially(street)
}

type Details = NonNullable<ResponseRecord['actionDetails']>

/**
 * One kind of challenge, with the adapter that takes its answer: failures queued for that adapter
 * hit the answer and not the request that was interrupted.
 */
interface Case {
  kind: ChallengeKind
  adapter: AdapterName
  /** Types a right answer, or a wrong one where there is one. */
  answer(isRight: boolean): Promise<unknown>
  /** The bank's words for the wrong one. */
  refusal?: string
}

/**
 * The code by SMS has to stay first, since journeys below take it as `CASES[0]`.
 */
const CASES: Case[] = [
  {
    kind: 'SMS_OTP',
    adapter: 'SMSOTPStepupAuthenticatorService',
    answer: isRight => fillIn({ OTP: isRight ? '123456' : '654321' }),
    refusal: 'not right',
  },
  {
    kind: 'SECURITY_QUESTIONS',
    adapter: 'SecurityQuestionsStepupAuthenticatorService',
    answer: isRight => answerQuestions('Rex', isRight ? 'Park' : 'Hill'),
    refusal: 'not right',
  },
  {
    kind: 'RSA_SECURE_ID',
    adapter: 'RSATokenStepupAuthenticatorService',
    answer: isRight => fillIn({ 'Token code': isRight ? '246810' : '654321' }),
    refusal: 'not right',
  },
  {
    kind: 'PASSWORD_CHALLENGE',
    adapter: 'PasswordChallengeStepupAuthenticatorService',
    answer: isRight => fillIn({ Password: isRight ? app.customer().password : '654321' }),
    refusal: 'not right',
  },
  {
    kind: 'TERMS_AND_CONDITIONS',
    adapter: 'TermsConditionsStepupAuthenticatorService',
    // There is nothing to type: the submit button is the consent. Without a `refusal`, the steps
    // for a wrong answer are skipped.
    answer: async () => {},
  },
]

/**
 * Kept out of `CASES` because a sign-in that sets questions ends with logging in again, not on the
 * dashboard. Within a session it behaves like the others.
 */
const SET_QUESTIONS: Case = {
  kind: 'SET_SECURITY_QUESTIONS',
  adapter: 'SetSecurityQuestionsStepupAuthenticatorService',
  async answer() {
    // The questions have to be chosen before their answers can be typed.
    for (const question of ['first pet', 'street']) await page.getByText(question).click()
    await answerQuestions('Rex', 'Park')
  },
}

async function signInAndMeet(kind?: ChallengeKind): Promise<void> {
  // Done before signing in, when the bank decides what to ask. Without a kind, `stepUp` becomes
  // undefined and the sign-in meets no challenge. Answers saved earlier are removed as well.
  Object.assign(app.customer(), {
    stepUp: kind,
    secondProof: 'SECURITY_QUESTIONS',
    securityAnswers: undefined,
  })
  await app.signIn()
}

/** In the middle of a session, on the way to a page that reads the list of its reply. */
async function meetAtLocator(kind: ChallengeKind): Promise<void> {
  // Signs in without a challenge, so the one queued next is met by the request for locations.
  await signInAndMeet()
  app.bank.challengeNext('JSONLocationService', kind)
  await chooseInMenu('Branches and ATMs')
  await page.locator('#submitButton').waitFor()
}

const CHECK_FIRST = 'Check whether your request was carried out'
/** Who is signing in has requested nothing that could be checked. */
const TRY_AGAIN = "The bank can't be reached"

/** A wrong answer, a right one that doesn't arrive, one whose reply doesn't, and one that is accepted. */
async function answerAtLast({ adapter, answer, refusal }: Case, toldOfLoss = CHECK_FIRST): Promise<void> {
  // While a challenge is open there is no menu, and so no way round it to other pages.
  expect(await button('Menu').count()).toBe(0)
  if (refusal) {
    // An empty form is refused on the phone first, then the wrong answer by the bank.
    await submit()
    expect(await takeMessage()).toContain('marked fields')
    await answer(false)
    await submit()
    expect(await takeMessage()).toContain(refusal)
  }
  // Typed once for three submits: neither failure may empty the field. After `replyLost` the bank
  // has already taken the answer, so the last submit also shows that sending it again does no
  // harm.
  await answer(true)
  for (const failure of ['dropped', 'replyLost'] as const) {
    app.bank.failNext(adapter, failure)
    await submit()
    expect(await takeMessage()).toContain(toldOfLoss)
    expect(await button('Menu').count()).toBe(0)
  }
  await submit()
  await button('Menu').waitFor()
  // Memory is searched after the challenge's page has gone, when nothing needs the answer any
  // more.
  await page.locator('#submitButton').waitFor({ state: 'detached' })
  const inMemory = await inApp(({ root }) => {
    const { stepupAuthentication, StepupAuthenticate, varTemp, prevRequest } = root
    // Members named `context` are left out of the text that is searched.
    const without = (name: string, value: unknown) => (name === 'context' ? undefined : value)
    return JSON.stringify([stepupAuthentication, StepupAuthenticate, varTemp, prevRequest], without)
  })
  // The right answers of the cases and the two passwords: none may outlast the challenge in these
  // parts of memory.
  expect(inMemory).not.toMatch(/123456|246810|Rex|Park|Retail@123|Txn@1234/)
}

async function expectSignedOut(): Promise<void> {
  // Which of the two pages comes depends on how the session ended, so either will do.
  await page.locator('#agree, #signIn').waitFor()
  // There is nothing to go back to: the app only asks whether to close it.
  await pressBackKey()
  await messageBox().getByRole('button', { name: 'No' }).click()
  await tap('Menu')
  await page.getByRole('dialog').getByRole('button', { name: 'Log in' }).waitFor()
  // The menu must be that of somebody who is not signed in.
  expect(await page.getByRole('dialog').innerText()).not.toMatch(/Home|Log out/)
  expect(await sessionKey()).toBe('')
}

describe.each(CASES)('the challenge $kind', one => {
  it('lets the customer sign in when it is answered', async () => {
    await signInAndMeet(one.kind)
    await answerAtLast(one, TRY_AGAIN)
    await sees('Meera Pillai')
  })

  it('signs out who leaves it by the back key, also at the bank', async () => {
    await signInAndMeet(one.kind)
    // Read before leaving, because the app forgets the key when it signs out, and the bank is
    // asked about it afterwards.
    const sessKey = await sessionKey()
    expect(app.bank.sessions.find(sessKey)).toBeDefined()
    await pressBackKey()
    await expectSignedOut()
    expect(app.bank.sessions.find(sessKey)).toBeUndefined()
  })
})

it.each([...CASES, SET_QUESTIONS])(
  'a request that met $kind goes on to its page, and the session too',
  async one => {
    await meetAtLocator(one.kind)
    await answerAtLast(one)
    // The list comes from the reply that the challenge delayed. Opening one of its entries proves
    // that the page got that reply and that the session still works.
    await page.getByRole('tabpanel').getByRole('button').first().click()
    await button('Get directions').waitFor()
  },
)

it('takes a transfer through two challenges and the proofs of its own page, and pays it once', async () => {
  await signInAndMeet()
  await enterTransfer({
    'Transfer type': 'Between my accounts',
    From: 'Harvest - 501004475538',
    To: 'Shop - 502001183340',
    Amount: '250',
  })
  // Interrupts the preview; the submit gets a challenge of its own further down.
  app.bank.challengeNext('SelfFundsTransferPreviewService', 'RSA_SECURE_ID')
  await tap('Continue')
  await authorise(TOKEN)

  await fillIn(PASSWORD)
  // “Hill” is wrong on purpose. The code that the submit then meets is answered rightly, so the
  // refusal that follows can only be about the transfer's own proof.
  await answerQuestions('Rex', 'Hill')
  app.bank.challengeNext('SelfFundsTransferSubmitService', 'SMS_OTP')
  await submit()
  await field('OTP').waitFor()
  await CASES[0]!.answer(true)
  await submit()
  expect(await takeMessage()).toContain('not right')
  // The answer was, the transfer's own proof was not: the customer is back where that is typed.
  await sees('250.00')
  // Refused proofs must be typed anew, so none of the fields may still hold one.
  for (const proof of await page.locator('main input').all()) expect(await proof.inputValue()).toBe('')
  await fillIn(PASSWORD)
  await answerQuestions('Rex', 'Park')
  // This submit doesn't reach the bank. The next one meets a challenge, whose answers are lost
  // twice in turn before one goes through.
  app.bank.failNext('SelfFundsTransferSubmitService', 'dropped')
  await submit()
  expect(await takeMessage()).toContain(CHECK_FIRST)
  app.bank.challengeNext('SelfFundsTransferSubmitService', 'SMS_OTP')
  await submit()
  await field('OTP').waitFor()
  await answerAtLast(CASES[0]!)
  expect(await readResult()).toContain(ifTold('The money is sent'))
  // The transfer was in doubt for a while. Once its result is known, nothing may be left to check.
  expect(await inApp(({ root }) => root.lostResult)).toBeNull()
  // One booking, in spite of all the submits above.
  expect(app.books('Harvest').booked).toEqual(['-250.00 Transfer to Shop'])
  await tap('OK')
  await sees('Completed transfers')
})

it('brings a form back as it was filled in when what it has asked the bank meets a challenge', async () => {
  await app.signIn('everything')
  await chooseInMenu('Older way to send money')
  await tapRow('To Choose a payee')
  await page.getByRole('dialog').getByRole('button', { name: 'Joseph' }).click()
  await fillIn({ 'Note (optional)': 'Well pump', 'I accept the terms for transfers': true })
  // The first amount is more than the account holds, so the bank refuses it after the challenge.
  // The second changes the amount alone: payee, note and consent must have come back by
  // themselves, or the payment couldn't go through.
  for (const Amount of ['7500000', '75']) {
    await fillIn({ Amount })
    app.bank.challengeNext('TabbedWithinBankTransferPreviewService', 'RSA_SECURE_ID')
    await submit()
    await authorise(TOKEN)
    if (Amount !== '75') expect(await takeMessage()).toContain('not enough')
  }
  await authorise(PASSWORD)
  await readResult()
  expect(app.books('Household', 'everything').booked).toEqual(['-75.00 Transfer to Joseph: Well pump'])
})

it('leaves a form as it was filled in when the bank refuses it after its challenge', async () => {
  // At another bank a confirmation that is refused leads to the form.
  const body = JSON.stringify(contactDetails, (_, value) =>
    value?.eventName === 'onCCSuccessClick'
      ? { ...value, errorPage: { pageName: 'UpdateContactDetailPage' } }
      : value,
  )
  // The altered workflow has to be in place before the app loads it, so the phone is taken before
  // signing in.
  await app.takePhone()
  await page.route('**/ContactDetailsWorkflow.json', route => route.fulfill({ body }))
  await signInAndMeet()
  await openInProfile('Phones and e-mails')
  // The bank refuses this work number, but not before the challenge is answered. The message
  // therefore has to find its way back to the form.
  await fillIn({ 'Work e-mail': 'meera@dairy.example', 'Work number': '49125' })
  const goOn = async () => {
    app.bank.challengeNext('ContactDetailsPreviewService', 'RSA_SECURE_ID')
    await submit()
    await authorise(TOKEN)
  }
  await goOn()
  expect(await takeMessage()).toContain('check your work number')
  await fillIn({ 'Work number': '4912527364' })
  await goOn()
  expect(await readRows()).toMatchObject({ Work: '+91 49125 27364', 'Work e-mail': 'meera@dairy.example' })
  // Queued before the proofs are typed. The wrong OTP goes out with the submit, the token answers
  // the challenge in between, and only then does the bank refuse the OTP.
  app.bank.challengeNext('ContactDetailsSubmitService', 'RSA_SECURE_ID')
  await answerQuestions('Rex', 'Park')
  await authorise({ OTP: '654321' })
  await authorise(TOKEN)
  expect(await takeMessage()).toContain('not right')
  // The changed workflow leads to the form here, which must still show what was typed.
  expect(await valueOf('Work e-mail')).toBe('meera@dairy.example')
})

// Each row changes the details that come with a challenge: one leaves a single record with empty
// parameters, the other sends the record itself in place of a list.
it.each<[string, ChallengeKind, (details: Details) => Details]>([
  ['a password alone', 'PASSWORD_CHALLENGE', () => [{ params: {} }]],
  ['a consent to terms in a single record', 'TERMS_AND_CONDITIONS', ([only]) => only as never],
])('takes the answer where the bank asks for %s', async (_title, kind, edit) => {
  // Taken before the spy replaces it, or the replacement would call itself without end.
  const serve = app.bank.serve.bind(app.bank)
  vi.spyOn(app.bank, 'serve').mockImplementation((name, { fields, ...request }, session) => {
    // The bank knows by itself who it is, unless it is told otherwise.
    const reply = serve(name, { ...request, fields: { userId: 'retail', ...fields } }, session)
    // Replies without such details pass unchanged, so the other services answer as usual.
    for (const record of reply.responsesList ?? [])
      if (record.actionDetails) record.actionDetails = edit(record.actionDetails)
    return reply
  })
  await signInAndMeet(kind)
  await CASES.find(one => one.kind === kind)!.answer(true)
  await submit()
  await sees('Meera Pillai')
})

it('signs out who cancels in a session while the bank is out of reach', async () => {
  await meetAtLocator('RSA_SECURE_ID')
  // The bank doesn't hear of the sign-out. The phone must still forget the session, and say that
  // this holds for the phone.
  app.bank.failNext('LogoutService', 'dropped')
  await tap('Back')
  expect(await takeMessage()).toContain('logged out on this phone')
  await expectSignedOut()
})

it('signs out who answers wrongly three times', async () => {
  await signInAndMeet('SMS_OTP')
  // The third refusal has other words than the first two, and ends the session.
  for (const message of ['not right', 'not right', '3 times']) {
    await authorise({ OTP: '654321' })
    expect(await takeMessage()).toContain(message)
  }
  await expectSignedOut()
})

it('sends a new code, and the challenge goes on', async () => {
  await signInAndMeet('SMS_OTP')
  // A wrong code is typed first, to see that the new one empties the field.
  await fillIn({ OTP: '654321' })
  app.bank.failNext('RegenerateSMSOTP', 'dropped')
  await tap('Send a new OTP')
  await takeMessage()
  // The first request for a code was lost, so the button must still work. After the one that
  // succeeds it is disabled.
  await tap('Send a new OTP')
  await page.getByRole('status').getByText('A new OTP was sent').waitFor()
  expect(await button('Send a new OTP').isDisabled()).toBe(true)
  expect(await field('OTP').inputValue()).toBe('')
  await answerAtLast(CASES[0]!, TRY_AGAIN)
})

it('takes one challenge after another', async () => {
  await meetAtLocator('SMS_OTP')
  const session = app.bank.sessions.find(await sessionKey())!
  // Keeps the first challenge's way on before replacing it. Answering the code then opens the
  // consent to terms, and agreeing to that takes the kept way to the page. Read later, `goOn`
  // would lead back to the second challenge.
  const { goOn } = session.challenge!
  session.challenge!.goOn = () => challenge(session, 'TERMS_AND_CONDITIONS', goOn)
  await CASES[0]!.answer(true)
  await submit()
  await tap('I agree')
  await page.getByRole('tabpanel').getByRole('button').first().waitFor()
})

it('confirms the questions with a code, and leads to the dashboard', async () => {
  await app.signIn('everything')
  await chooseInMenu('Confirm your questions')
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  // After the refusal the code alone is given again: the questions are not asked anew.
  await authorise({ OTP: '654321' })
  expect(await takeMessage()).toContain('not right')
  await authorise(CODE)
  await sees('Household')
  await tapRow('Household')
  await sees('Available balance')
})

it('sends the answers with the code that confirms them', async () => {
  // At another bank they wait for that.
  const confirmed = editedWorkflow(workflow, {
    onStepupAuthenticateQuestionContinueClick: {
      actionType: 'navigation',
      successPage: { pageName: 'StepupAuthenticateQuestionConfirmPage' },
    },
    onStepupAuthenticateQuestionConfirmClick: {
      action: 'SecurityQuestionsStepupAuthenticatorService',
      parameters: {
        answers: 'StepupAuthenticate.answers',
        smsOTP: 'varTemp',
        mbparam: 'fields.corvaneMbParam',
      },
    },
  })
  // The route is set before the app starts, so that it loads the altered workflow.
  await app.takePhone()
  await page.route('**/StepupAuthWorkflow.json', route => route.fulfill({ json: confirmed }))
  await signInAndMeet('SECURITY_QUESTIONS')
  await answerQuestions('Rex', 'Park')
  // Only leads to the page for the code. The answers wait in memory until both are sent together.
  await submit()
  await authorise(CODE)
  await sees('Meera Pillai')
  // Once they are sent, the answers must be gone from the memory where they waited.
  expect(await memoryOf('StepupAuthenticate')).not.toContain('Rex')
})

it('has questions set, and asks them at the next sign-in', async () => {
  await signInAndMeet('SET_SECURITY_QUESTIONS')
  // The back key has no effect here, unlike in the other challenges: the next line still finds the
  // questions.
  await pressBackKey()
  await page.getByText('first pet').click()
  await answerTo('first pet').fill('Rex')
  // One question is not enough; the second is then chosen but left empty, which marks it instead.
  await submit()
  expect(await takeMessage()).toContain('at least 2')
  await page.getByText('street').click()
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  // An answer may not contain “|”. The one that replaces it has a comma and spaces, which must
  // come through to the next sign-in unchanged.
  await answerQuestions('Rex', 'Park|Hill')
  await submit()
  expect(await takeMessage()).toContain('“|”')
  await answerQuestions('Rex', 'Park Street, Kolkata')
  await submit()
  await sees('Your security questions are saved')
  expect(await button('Menu').count()).toBe(0)
  await tap('Log in again')
  await expectSignedOut()

  // Signs in directly, because `signInAndMeet` would remove the answers that were just saved.
  await app.signIn()
  await answerQuestions('Rex', 'Park Street, Kolkata')
  await submit()
  await sees('Meera Pillai')
})

it('lets nobody agree to terms that could not be shown, and lets nothing in them take the app over', async () => {
  await signInAndMeet()
  // The terms can't be cleaned without this module, so they are not shown, and the consent stays
  // disabled.
  const reconnect = await cutOff('**/purify*')
  app.bank.challengeNext('JSONLocationService', 'TERMS_AND_CONDITIONS')
  await chooseInMenu('Branches and ATMs')
  await button('Try again').waitFor()
  expect(await button('I agree').isDisabled()).toBe(true)

  async function tryAgainWith(terms: string): Promise<void> {
    // The function runs inside the app, where it can't see variables from here, so the markup is
    // handed over as an argument. It replaces the terms in the stored reply, from which “Try
    // again” reads them.
    await inViewModel(
      'stepupAuthentication',
      ({ response }, markup) => {
        const { params } = response!.actionDetails![0]!
        params.TermsAndConditionsContent = markup
      },
      terms,
    )
    await tap('Try again')
  }
  const FORM = '<form action="https://evil.example">Your PIN<input type="password"></form>'
  const FEES = 'https://www.dravelinbank.example/fees'

  reconnect()
  // Set up before the tap, and awaited after it: the module must be there, so that what follows
  // depends on the terms and no longer on the connection.
  const cleaner = page.waitForResponse('**/purify*')
  await tryAgainWith(FORM)
  await cleaner
  // Calls the step directly to see its error: with the form taken out, no text is left to agree
  // to.
  const filled = inViewModel('stepupAuthentication', steps =>
    steps.TERMS_AND_CONDITIONS!.setTermsConditionsHTMLContent(),
  )
  await expect(filled).rejects.toThrow('no text')
  expect(await button('I agree').isDisabled()).toBe(true)

  // The same form, now followed by real terms, among a style for the whole page, a script in an
  // attribute and a table that would cover the screen.
  await tryAgainWith(`${FORM}<style>nav { display: none }</style><img src="none" onerror="document.body.remove()">
    <table style="position: fixed"><thead><tr><th colspan="2">Fees<tbody><tr><td>IMPS<td>5.00</table>
    <a href="${FEES}" target="_self">All fees</a>`)
  const terms = page.locator('#termsConditions')
  await terms.getByText('All fees').waitFor()
  // The table, its `colspan` and the link's address stay. Form, style, image source, script,
  // position and link target are gone, and the parser has closed the open cells. Space between
  // tags is ignored.
  expect((await terms.innerHTML()).replace(/>\s+</g, '><')).toBe(
    '<img><table><thead><tr><th colspan="2">Fees</th></tr></thead><tbody><tr><td>IMPS</td><td>5.00</td></tr></tbody>' +
      `</table><a href="${FEES}">All fees</a>`,
  )
  // Set on the context, as the link opens a page of its own, and answered here so that no network
  // is needed.
  await page.context().route(FEES, route => route.fulfill({ body: 'Fees' }))
  const [outside] = await Promise.all([
    page.context().waitForEvent('page'),
    page.getByText('All fees').click(),
  ])
  await outside.waitForURL(FEES)
  expect(await button('I agree').isDisabled()).toBe(false)
})

it('asks for the proofs of a transfer anew after a “No” to logging out, which a bank asks on a page', async () => {
  // Gives the transfer a second proof besides the password, typed on its confirmation.
  app.customer('everything').secondProof = 'SECURITY_QUESTIONS'
  await app.signIn('everything')
  await enterTransfer({
    'Transfer type': 'Between my accounts',
    From: 'Household - 501005226801',
    To: 'Workshop - 502005226802',
    Amount: '250',
  })
  await submit()
  await answerQuestions('Rex', 'Park')
  // This older question is a page and not a dialog, so it takes the place of the confirmation.
  // “No” leads back there, with the answers emptied.
  await chooseInMenu('Older log-out question')
  await tap('No')
  expect(await answerTo('street').inputValue()).toBe('')
  // With both proofs typed again the transfer goes through, so the detour has cost the proofs but
  // not the request.
  await answerQuestions('Rex', 'Park')
  await authorise(PASSWORD)
  expect(await readResult()).toContain(ifTold('The money is sent'))
})
