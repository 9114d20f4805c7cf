import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { REPLY_LIMIT } from '@/utils/connection/inTime'
import { SIGN_IN, type EngineState } from './EngineState'
import type { Navigator } from './Navigator'

/** Raised by the sign-in page as it opens. */
export const LOGIN_LOAD = 'onLoginLoad'

/**
 * Signing in through a login realm takes two requests. The realm holds the page's own one back and asks who is there;
 * the sign-in event answers; the reply to the first request then leads on.
 */
export class RealmSignIn {
  /** What has become of the page's request. */
  private stage: 'none' | 'sent' | 'asked' | 'answered' = 'none'
  private attempt: { answer: unknown[]; refuse(): void } | undefined

  constructor(
    private readonly root: Pick<RootScope, 'isUserLoggedIn'>,
    private readonly services: Uses<'ActionProcessor' | 'singleStepAuthRealmChallengeHandler'>,
    private readonly state: EngineState,
    private readonly navigator: Navigator,
  ) {}

  async follow<Reply>(request: Promise<Reply | undefined>): Promise<Reply | undefined> {
    this.stage = 'sent'
    let reply: Reply | undefined
    try {
      return (reply = await request)
    } finally {
      this.stage = 'none'
      // The realm has let the customer in, and no page has followed: it would let the next one in without a word.
      const hasLedOn = reply && this.state.currentPage !== SIGN_IN.pageName
      if (this.root.isUserLoggedIn && !hasLedOn) this.navigator.logoutFromMFPRealm()
    }
  }

  /**
   * Settles when the realm has decided. The customer may be quicker than its question, and the page's request may
   * have failed: the answer waits for the one, and the other is raised anew.
   */
  async respond(answer: unknown[]): Promise<void> {
    const refusal = new Promise<void>(refuse => (this.attempt = { answer, refuse }))
    const request = this.services.ActionProcessor.setEvent(LOGIN_LOAD, true)
    this.sendWhenAsked()
    await Promise.race([request, refusal]).finally(() => (this.attempt = undefined))
  }

  /**
   * The realm asks who is there, and may tell why the last answer was no good. Answers whether the question is the
   * sign-in page's.
   */
  takeQuestion(reason?: unknown): boolean {
    const { stage } = this
    if (stage !== 'sent' && stage !== 'answered') return false
    this.stage = 'asked'
    if (stage === 'sent') this.sendWhenAsked()
    else {
      this.attempt?.refuse()
      if (!reason) this.services.singleStepAuthRealmChallengeHandler.trigger('authFailure', {})
    }
    return true
  }

  /**
   * The realm has let somebody in: the customer who has answered it, and nobody else. Whoever has left the sign-in page
   * meanwhile is let out again.
   */
  takeAdmission(): void {
    if (this.stage === 'answered') this.root.isUserLoggedIn = true
    else if (this.stage === 'none' && !this.root.isUserLoggedIn) this.navigator.logoutFromMFPRealm()
  }

  private sendWhenAsked(): void {
    const { attempt } = this
    if (this.stage !== 'asked' || !attempt) return
    this.stage = 'answered'
    this.services.singleStepAuthRealmChallengeHandler.respondChallenge(attempt.answer)
    // Nobody tells of an answer that gets no reply, or one that says nothing: the question is then still open.
    setTimeout(() => {
      if (this.attempt === attempt && !this.root.isUserLoggedIn) this.takeQuestion()
    }, REPLY_LIMIT)
  }
}
