import { maybe, needed, read, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { tellsOfError, toldProof } from '@/utils/connection/records'
import { withValues } from './ViewModel'

const securityQuestion = { questionId: needed(''), questionDescription: '', answer: maybe('') }
export type SecurityQuestion = Read<typeof securityQuestion>

/** What the bank says about a proof that it asks for. */
const challengeParams = {
  regenerateOTPTimeoutInSeconds: 0,
  SMSOTPMessage: '',
  RSASecureIDMessage: '',
  Questions: maybe([securityQuestion]),
  TermsAndConditionsContent: '',
  isUserIdUpdated: '',
}
export type ChallengeParams = Read<typeof challengeParams>

/** A challenge names its proof as `action`, a transaction's own reply as `auth` and `authorization_action`. */
const askingRecord = {
  action: '',
  authorization_action: maybe(''),
  actionDetails: [{ params: challengeParams }],
  setSecQuestMessage: '',
}

/** The second proofs that a transaction's own page can ask for. */
export const SECONDARY_MODES = ['SECURITY_QUESTIONS', 'RSA_SECURE_ID', 'SMS_OTP', 'Transaction Password']

/** The name under which the answer to a question is marked. */
export const answerModel = (at: number) => `StepupAuthenticate.actionDetails[0].params.Questions[${at}]`

/** Seconds until another one-time password may be asked for. */
const PRIMARY_WAIT = 120

type Reply = ResponseRecord[] | ResponseRecord

const nothingAsked = () => ({
  /** The transaction's own authorisation: "SMS OTP" or "Transaction Password". */
  primaryAuthMode: '',
  /** What was typed for the transaction's own authorisation. The engine sends it as `Mode`. */
  primaryAuthModeVal: '',
  primaryAuthModeValidation: false,
  secondaryAuthMode: '',
  secondaryAuthModeVal: '',
  /** The proof that the bank asks for in addition, and its details. */
  authorization_action: '',
  actionDetails: [] as { params: ChallengeParams }[],
  /** The token code, one-time password or transaction password that was typed for the additional proof. */
  RSAorOTP: '',
  questionIds: '',
  /** The answers to security questions as the bank takes them: "100,Rex|103,Park". */
  answers: '',
  /** Which of the questions on offer the customer has ticked. */
  selectedQuestions: [] as boolean[],
})

/** The proofs that a customer gives: on a transaction's own page, and on the pages of a challenge. */
export class StepupAuthenticate extends withValues(nothingAsked) {
  secondaryAuthModeValidation = false
  /** How many answers `answers` holds. */
  loopcount = ''
  /** Another one-time password may be asked for. */
  otpLinkenable = true
  acceptTermscondition: 'Y' | 'N' = 'N'
  successMessage = ''

  get params(): ChallengeParams | undefined {
    return this.actionDetails[0]?.params
  }

  get questions(): SecurityQuestion[] {
    return this.params?.Questions ?? []
  }

  /** What was typed as the proof of a transaction, or of who the customer is. */
  get typedProof(): string {
    return this.primaryAuthModeVal || this.RSAorOTP
  }

  reset(): void {
    Object.assign(this, nothingAsked())
  }

  /** Finds out what a reply asks for, and has the engine check and send it. False for a reply that tells of an error. */
  initResponse(reply: Reply): boolean {
    const { root } = this.context
    const [itself, records] = Array.isArray(reply) ? [undefined, reply.slice(0, 2)] : [reply, []]
    root.isAuthorizationFlow = root.isSecondaryAuthModeVal = false
    if ([itself, ...records].some(tellsOfError)) {
      this.clearFields()
      return false
    }

    this.setNormalAuthorizationModes(reply)
    const asking = itself
      ? read(askingRecord, itself)
      : read([askingRecord], records).find(record => record.authorization_action)
    this.authorization_action = (itself ? asking?.action : asking?.authorization_action) ?? ''
    this.actionDetails = asking && this.authorization_action ? asking.actionDetails : []
    if (this.authorization_action) {
      this.secondaryAuthModeValidation = root.isSecondaryAuthModeVal = true
      root.secondaryAuthModeVal = this.authorization_action
    }
    return true
  }

  setNormalAuthorizationModes(reply: Reply): void {
    const proof = toldProof(read([{}], [reply].flat().slice(0, 3)))
    if (proof !== undefined) {
      this.primaryAuthMode = proof
      this.secondaryAuthMode = ''
    }
    if (this.primaryAuthMode) this.primaryAuthModeValidation = this.context.root.isAuthorizationFlow = true
    this.primaryAuthModeVal = this.secondaryAuthModeVal = ''
  }

  /** Empties what was typed. What the bank asks for stays. */
  clearFields(): void {
    this.RSAorOTP = this.questionIds = this.answers = this.primaryAuthModeVal = this.secondaryAuthModeVal = ''
    for (const question of this.questions) question.answer = ''
    if (!this.primaryAuthMode) this.primaryAuthModeValidation = false
  }

  /** The fields of the transaction's own page that are still empty. */
  missingProofs(): string[] {
    const missing =
      this.primaryAuthMode && !this.primaryAuthModeVal ? ['StepupAuthenticate.primaryAuthModeVal'] : []
    if (this.authorization_action === 'SECURITY_QUESTIONS') missing.push(...this.missingAnswers())
    else if (SECONDARY_MODES.includes(this.authorization_action) && !this.RSAorOTP) {
      missing.push('StepupAuthenticate.RSAorOTP')
    }
    return missing
  }

  /** The fields of the questions that have no answer yet. */
  missingAnswers(isAsked: (at: number) => unknown = () => true): string[] {
    return this.questions.flatMap(({ answer }, at) => (isAsked(at) && !answer ? answerModel(at) : []))
  }

  /** Rests the link for another code for as long as the bank has said. */
  disableOTPClick(): void {
    this.restLink(this.params?.regenerateOTPTimeoutInSeconds ?? 1)
  }

  disablePrimaryOTPClick(): void {
    this.restLink(PRIMARY_WAIT)
  }

  /** Joins the answers to the ticked questions. */
  selectedQuestionHandler(): string {
    return this.join(this.questions.filter((_, at) => this.selectedQuestions[at]))
  }

  /** Joins the answers to all questions. */
  onContinueClick(): string {
    return this.params?.Questions ? this.join(this.questions) : this.answers
  }

  /** For pages that ask for a one-time password in a field of their own. */
  custInitEnableReadOTP(): void {
    const { root } = this.context
    root.isAuthorizationFlow = root.isSecondaryAuthModeVal = false
    this.authorization_action = ''
    this.actionDetails = []
  }

  initSuccessPage(record: ResponseRecord): void {
    this.successMessage = read(askingRecord, record).setSecQuestMessage
  }

  /** Goes on when the terms are accepted, and otherwise asks for that. */
  checkTermsAndConditionFlg(): void {
    const { root, page } = this.context
    if (this.acceptTermscondition === 'Y') page.setEvent('onStepupAuthenticateTermAndConditionProceedClick')
    else root.showErrorPopup(root.appLiterals.APP.STEPUP_AUTHENTICATION.SELECTTERMSANDCONDITION)
  }

  private restLink(seconds: number): void {
    this.context.root.restCodeLink(seconds, isOpen => (this.otpLinkenable = isOpen))
  }

  private join(questions: SecurityQuestion[]): string {
    this.loopcount = String(questions.length)
    return (this.answers = questions
      .map(({ questionId, answer }) => `${questionId},${answer ?? ''}`)
      .join('|'))
  }
}
