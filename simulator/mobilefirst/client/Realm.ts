/*
 * Sends invocations to the server and lets the challenge handler judge each answer. A challenged
 * request waits in `held` until the handler reports success, which sends it again, or failure,
 * which rejects it. The sign-in itself goes through `answer`, whose reply returns to the handler.
 */
import type { RealmClient } from '@/authenticators/SingleStepAuthRealmChallengeHandler'
import type { ChallengeHandler, Invocation } from '@/mobilefirstbuild/MobileFirstClient'
import type { FailureRecord, InvocationResponse } from '@/utils/connection/messages'
import type { JsonRecord } from '@/utils/connection/records'
import { NOT_REACHED, type Server } from './Server'

/** Invokes adapters. A request that the realm challenges is held back, and sent again when the customer is signed in. */
export class Realm implements RealmClient {
  handler: ChallengeHandler | undefined
  private isAuthenticated = false
  private held: { goOn(): void; fail(failure: FailureRecord): void }[] = []

  constructor(
    private readonly server: Server,
    private readonly onDisconnection: () => void,
  ) {}

  async invoke(invocation: Invocation, timeout?: number): Promise<InvocationResponse> {
    const answer = await this.server.call('invoke', invocation, timeout)
    const challenge = challengeOf(answer)
    // Without a handler, even a challenge is returned as an ordinary answer.
    if (!this.handler?.isCustomResponse(challenge)) return answer as unknown as InvocationResponse
    this.isAuthenticated = false
    // Held before the handler is told, since it may report at once, and a request held after that
    // report would go on waiting.
    const signedIn = new Promise<void>((goOn, fail) => this.held.push({ goOn, fail }))
    this.handler.handleChallenge(challenge)
    await signedIn
    // A second challenge holds the request again.
    return this.invoke(invocation, timeout)
  }

  /** Nobody listens for the failure of an answer: the requests that wait for it fail in its place. */
  answer(invocation: Invocation): void {
    this.server.call('invoke', invocation).then(
      answer => this.handler?.handleChallenge(challengeOf(answer)),
      (failure: FailureRecord) => {
        // Compared by identity: timeouts and error statuses arrive as other objects, so they fail
        // the held requests without counting as a disconnection.
        if (failure === NOT_REACHED) this.onDisconnection()
        this.failHeld(failure)
      },
    )
  }

  reportSuccess(): void {
    this.isAuthenticated = true
    // `splice(0)` empties the list as it hands it over, so no request is settled by two reports.
    for (const { goOn } of this.held.splice(0)) goOn()
  }

  reportFailure(): void {
    this.failHeld({ errorCode: 'CHALLENGE_FAILED', errorMsg: 'Please log in first.' })
  }

  isUserAuthenticated(): boolean {
    return this.isAuthenticated
  }

  private failHeld(failure: FailureRecord): void {
    for (const { fail } of this.held.splice(0)) fail(failure)
  }
}

const challengeOf = (answer: JsonRecord) => ({ responseJSON: answer, responseText: JSON.stringify(answer) })
