import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { SIGN_IN, type EngineState } from './EngineState'

/** Raised by the sign-in page as it opens. */
export const LOGIN_LOAD = 'onLoginLoad'

/**
 * Signing in through a login realm takes two requests. The realm holds the page's own one back and asks who is there;
 * the sign-in event answers; the reply to the first request then leads on.
 */
export class RealmSignIn {
  /** The page's request is on its way, or held back. */
  isWaiting = false
  private isAsked = false
  private answer: unknown[] | undefined

  constructor(
    private readonly root: Pick<RootScope, 'isUserLoggedIn'>,
    private readonly services: Uses<'ActionProcessor' | 'singleStepAuthRealmChallengeHandler'>,
    private readonly state: EngineState,
  ) {}

  /** An answer does not outlive the request that it is meant for. */
  async follow<Reply>(request: Promise<Reply>): Promise<Reply> {
    this.isWaiting = true
    try {
      return await request
    } finally {
      this.isWaiting = this.isAsked = false
      this.answer = undefined
      // The realm may have let the customer in, and the reply that leads on got lost.
      if (this.state.currentPage === SIGN_IN.pageName) this.root.isUserLoggedIn = false
    }
  }

  /** The customer may be quicker than the realm, and the page's request may have failed: the answer waits for its question. */
  respond(answer: unknown[]): void {
    this.answer = answer
    if (this.isAsked) this.send()
    else this.services.ActionProcessor.setEvent(LOGIN_LOAD, true).catch(() => undefined)
  }

  /** The realm asks who is there. Answers whether it has been told. */
  takeQuestion(): boolean {
    this.isAsked = this.isWaiting
    return this.send()
  }

  private send(): boolean {
    const { answer } = this
    this.answer = undefined
    if (answer) this.services.singleStepAuthRealmChallengeHandler.respondChallenge(answer)
    return Boolean(answer)
  }
}
