import type { Page } from 'playwright-core'
import { describe, expect, it } from 'vitest'
import type { AdapterName } from '../simulator/bank/adapters'
import { challenge, type ChallengeKind } from '../simulator/bank/signIn/stepUp'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import { button, chooseInMenu, field, RETAIL, signIn, takeMessage, useApp } from './app'
import { pressBackKey } from './phone'

const app = useApp()
let page: Page

const submit = () => page.locator('#submitButton').click()
const answerTo = (question: string) => page.getByRole('group', { name: question }).getByLabel('Answer')

async function answerQuestions(pet: string, street: string): Promise<void> {
  await answerTo('first pet').fill(pet)
  await answerTo('street').fill('')
  await answerTo('street').pressSequentially(street)
}

interface Case {
  kind: ChallengeKind
  adapter: AdapterName
  /** Types a right answer, or a wrong one where there is one. */
  answer(isRight: boolean): Promise<unknown>
  /** The bank's words for the wrong one. */
  refusal?: string
}

const CASES: Case[] = [
  {
    kind: 'SMS_OTP',
    adapter: 'SMSOTPStepupAuthenticatorService',
    answer: isRight => field(page, 'One-time password').fill(isRight ? '123456' : '654321'),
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
    answer: isRight => field(page, 'Token code').fill(isRight ? '246810' : '654321'),
    refusal: 'not right',
  },
  {
    kind: 'PASSWORD_CHALLENGE',
    adapter: 'PasswordChallengeStepupAuthenticatorService',
    answer: isRight => field(page, 'Password').fill(isRight ? RETAIL.password : '654321'),
    refusal: 'not right',
  },
  {
    kind: 'TERMS_AND_CONDITIONS',
    adapter: 'TermsConditionsStepupAuthenticatorService',
    answer: async () => {},
  },
]

const SET_QUESTIONS: Case = {
  kind: 'SET_SECURITY_QUESTIONS',
  adapter: 'SetSecurityQuestionsStepupAuthenticatorService',
  async answer() {
    for (const question of ['first pet', 'street']) await page.getByText(question).click()
    await answerQuestions('Rex', 'Park')
  },
}

async function signInAndMeet(kind?: ChallengeKind): Promise<void> {
  Object.assign(app.bank.customers[0]!, {
    stepUp: kind,
    secondProof: 'SECURITY_QUESTIONS',
    securityAnswers: undefined,
  })
  page = await app.takePhone()
  await signIn(page, app.url)
}

/** In the middle of a session, on the way to a page that reads the list of its reply. */
async function meetAtLocator(kind: ChallengeKind): Promise<void> {
  await signInAndMeet()
  app.bank.challengeNext('JSONLocationService', kind)
  await chooseInMenu(page, 'Branches and ATMs')
  await page.locator('#submitButton').waitFor()
}

/** A wrong answer, a right one that doesn't arrive, one whose reply doesn't, and one that is accepted. */
async function answerAtLast({ adapter, answer, refusal }: Case): Promise<void> {
  expect(await button(page, 'Menu').count()).toBe(0)
  if (refusal) {
    await submit()
    expect(await takeMessage(page)).toContain('marked fields')
    await answer(false)
    await submit()
    expect(await takeMessage(page)).toContain(refusal)
  }
  await answer(true)
  for (const failure of ['dropped', 'replyLost'] as const) {
    app.bank.failNext(adapter, failure)
    await submit()
    await takeMessage(page)
    expect(await button(page, 'Menu').count()).toBe(0)
  }
  await submit()
  await button(page, 'Menu').waitFor()
  await page.locator('#submitButton').waitFor({ state: 'detached' })
  const inMemory = await page.evaluate(() => {
    const { stepupAuthentication, StepupAuthenticate, varTemp, prevRequest } = window.App.root
    const without = (name: string, value: unknown) => (name === 'context' ? undefined : value)
    return JSON.stringify([stepupAuthentication, StepupAuthenticate, varTemp, prevRequest], without)
  })
  expect(inMemory).not.toMatch(/123456|246810|Rex|Park|Retail@123|Txn@1234/)
}

async function expectSignedOut(): Promise<void> {
  await page.locator('#agree, #signIn').waitFor()
  await pressBackKey(page)
  await button(page, 'Menu').click()
  await page.getByRole('dialog').getByRole('button', { name: 'Sign in' }).waitFor()
  expect(await page.getByRole('dialog').innerText()).not.toMatch(/Home|Log out/)
  expect(await page.evaluate(() => window.App.root.fields.corvaneUserSessionId)).toBe('')
}

describe.each(CASES)('the challenge $kind', one => {
  it('lets the customer sign in when it is answered', async () => {
    await signInAndMeet(one.kind)
    await answerAtLast(one)
    await page.getByText('Meera Pillai').waitFor()
  })

  it('signs out who leaves it by the back key, also at the bank', async () => {
    await signInAndMeet(one.kind)
    const sessKey = await page.evaluate(() => window.App.root.fields.corvaneUserSessionId!)
    expect(app.bank.sessions.find(sessKey)).toBeDefined()
    await pressBackKey(page)
    await expectSignedOut()
    expect(app.bank.sessions.find(sessKey)).toBeUndefined()
  })
})

it.each([...CASES, SET_QUESTIONS])(
  'a request that met $kind goes on to its page, and the session too',
  async one => {
    await meetAtLocator(one.kind)
    await answerAtLast(one)
    await page.getByRole('tabpanel').getByRole('button').first().click()
    await button(page, 'Get directions').waitFor()
  },
)

it('takes a transfer through two challenges and the proofs of its own page, and pays it once', async () => {
  await signInAndMeet()
  await chooseInMenu(page, 'Transfers')
  await button(page, 'New transfer').click()
  const choices = {
    'Transfer type': 'Between my accounts',
    From: '501004475538 (Harvest)',
    To: '502001183340 (Shop)',
    When: 'Now',
  }
  for (const [name, label] of Object.entries(choices)) await field(page, name).selectOption({ label })
  await field(page, 'Amount').fill('250')
  app.bank.challengeNext('SelfFundsTransferPreviewService', 'RSA_SECURE_ID')
  await button(page, 'Pay').click()
  await field(page, 'Token code').fill('246810')
  await submit()

  const before = transfersOf(app.bank).payments.length
  await field(page, 'Transaction password').fill('Txn@1234')
  await answerQuestions('Rex', 'Hill')
  await submit()
  expect(await takeMessage(page)).toContain('not right')
  for (const proof of await page.locator('main input').all()) expect(await proof.inputValue()).toBe('')
  await field(page, 'Transaction password').fill('Txn@1234')
  await answerQuestions('Rex', 'Park')
  app.bank.challengeNext('SelfFundsTransferSubmitService', 'SMS_OTP')
  await submit()
  await field(page, 'One-time password').waitFor()
  await answerAtLast(CASES[0]!)
  await page.getByText('The money is sent').waitFor()
  expect(transfersOf(app.bank).payments.slice(before)).toMatchObject([{ amount: 25000n }])
  await button(page, 'OK').click()
  await page.getByText('Completed transfers').waitFor()
})

it('signs out who cancels in a session while the bank is out of reach', async () => {
  await meetAtLocator('RSA_SECURE_ID')
  app.bank.failNext('LogoutService', 'dropped')
  await button(page, 'Back').click()
  expect(await takeMessage(page)).toContain('signed out on this phone')
  await expectSignedOut()
})

it('signs out who answers wrongly three times', async () => {
  await signInAndMeet('SMS_OTP')
  for (const message of ['not right', 'not right', '3 times']) {
    await field(page, 'One-time password').fill('654321')
    await submit()
    expect(await takeMessage(page)).toContain(message)
  }
  await expectSignedOut()
})

it('sends a new code, and the challenge goes on', async () => {
  await signInAndMeet('SMS_OTP')
  await field(page, 'One-time password').fill('654321')
  app.bank.failNext('RegenerateSMSOTP', 'dropped')
  await button(page, 'Send a new code').click()
  await takeMessage(page)
  await button(page, 'Send a new code').click()
  await page.getByText('A new code was sent').waitFor()
  expect(await button(page, 'Send a new code').isDisabled()).toBe(true)
  expect(await field(page, 'One-time password').inputValue()).toBe('')
  await answerAtLast(CASES[0]!)
})

it('takes one challenge after another', async () => {
  await meetAtLocator('SMS_OTP')
  const sessKey = await page.evaluate(() => window.App.root.fields.corvaneUserSessionId!)
  const session = app.bank.sessions.find(sessKey)!
  const { goOn } = session.challenge!
  session.challenge!.goOn = () => challenge(session, 'TERMS_AND_CONDITIONS', goOn)
  await CASES[0]!.answer(true)
  await submit()
  await button(page, 'I agree').click()
  await page.getByRole('tabpanel').getByRole('button').first().waitFor()
})

it('has questions set, and asks them at the next sign-in', async () => {
  await signInAndMeet('SET_SECURITY_QUESTIONS')
  await pressBackKey(page)
  await page.getByText('first pet').click()
  await answerTo('first pet').fill('Rex')
  await submit()
  expect(await takeMessage(page)).toContain('at least 2')
  await page.getByText('street').click()
  await submit()
  expect(await takeMessage(page)).toContain('marked fields')
  await answerQuestions('Rex', 'Park|Hill')
  await submit()
  expect(await takeMessage(page)).toContain('"|"')
  await answerQuestions('Rex', 'Park Street, Kolkata')
  await submit()
  await page.getByText('Your security questions are saved').waitFor()
  expect(await button(page, 'Menu').count()).toBe(0)
  await button(page, 'Sign in again').click()
  await expectSignedOut()

  await signIn(page, app.url)
  await answerQuestions('Rex', 'Park Street, Kolkata')
  await submit()
  await page.getByText('Meera Pillai').waitFor()
})

it('lets nobody agree to terms that could not be shown, and lets nothing in them take the app over', async () => {
  await signInAndMeet()
  await page.route('**/purify*', route => route.abort(), { times: 2 })
  app.bank.challengeNext('JSONLocationService', 'TERMS_AND_CONDITIONS')
  await chooseInMenu(page, 'Branches and ATMs')
  await button(page, 'Try again').waitFor()
  expect(await button(page, 'I agree').isDisabled()).toBe(true)

  async function tryAgainWith(terms: string): Promise<void> {
    await page.evaluate(markup => {
      const { params } = window.App.root.stepupAuthentication.response!.actionDetails![0]!
      params.TermsAndConditionsContent = markup
    }, terms)
    await button(page, 'Try again').click()
  }
  const FORM = '<form action="https://evil.example">Your PIN<input type="password"></form>'
  const FEES = 'https://www.dravelinbank.example/fees'

  const cleaner = page.waitForResponse('**/purify*')
  await tryAgainWith(FORM)
  await cleaner
  const fill = () =>
    window.App.root.stepupAuthentication.TERMS_AND_CONDITIONS!.setTermsConditionsHTMLContent()
  await expect(page.evaluate(fill)).rejects.toThrow('no text')
  expect(await button(page, 'I agree').isDisabled()).toBe(true)

  await tryAgainWith(`${FORM}<style>nav { display: none }</style><img src="none" onerror="document.body.remove()">
    <table style="position: fixed"><thead><tr><th colspan="2">Fees<tbody><tr><td>IMPS<td>5.00</table>
    <a href="${FEES}" target="_self">All fees</a>`)
  const terms = page.locator('#termsConditions')
  await terms.getByText('All fees').waitFor()
  expect((await terms.innerHTML()).replace(/>\s+</g, '><')).toBe(
    '<img><table><thead><tr><th colspan="2">Fees</th></tr></thead><tbody><tr><td>IMPS</td><td>5.00</td></tr></tbody>' +
      `</table><a href="${FEES}">All fees</a>`,
  )
  await page.context().route(FEES, route => route.fulfill({ body: 'Fees' }))
  const [outside] = await Promise.all([
    page.context().waitForEvent('page'),
    page.getByText('All fees').click(),
  ])
  await outside.waitForURL(FEES)
  expect(await button(page, 'I agree').isDisabled()).toBe(false)
})
