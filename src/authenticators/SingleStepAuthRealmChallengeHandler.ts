import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import type { ResponseRecord } from '@/utils/connection/messages'

export const REALM = 'SingleStepAuthRealm'

export type RealmEvent = 'authRequired' | 'authFailure' | 'authSuccess'

/** What the realm's server, or the connection in its place, answered to a sign-in. */
export interface ChallengeResponse {
  responseJSON?: { authRequired?: unknown; result?: ResponseRecord; [member: string]: unknown }
  responseText?: string | null
  [member: string]: unknown
}

type Payload = ChallengeResponse | ChallengeResponse['responseJSON']
type Listener = (payload: ChallengeResponse) => void

/** What a platform's client does for its login realm. The connection over plain HTTPS has none. */
export interface RealmClient {
  isUserAuthenticated(realm: string): boolean
  reportSuccess(): void
  reportFailure(): void
  answer(invocation: { adapter: string; procedure: string; parameters: unknown[] }, options: object): void
}

/** Carries the login realm's three events from the connection to the engine. */
export class SingleStepAuthRealmChallengeHandler {
  isChallengeInProgress = false
  client: RealmClient | undefined
  private readonly root: Pick<RootScope, 'isUserLoggedIn'>
  private readonly services: Uses<'Logger'>
  private readonly listeners: Record<RealmEvent, Listener[]> = {
    authRequired: [],
    authFailure: [],
    authSuccess: [],
  }

  constructor(root: Pick<RootScope, 'isUserLoggedIn'>, services: Uses<'Logger'>) {
    this.root = root
    this.services = services
  }

  initialize(): this {
    this.isChallengeInProgress = false
    return this
  }

  bind(event: RealmEvent, listener: Listener): void {
    this.listeners[event].push(listener)
  }

  trigger(event: RealmEvent, payload: Payload): void {
    for (const listener of this.listeners[event]) listener(payload as ChallengeResponse)
  }

  /** Whether the server's answer is a challenge of this realm. */
  isCustomResponse(response: ChallengeResponse | undefined): boolean {
    return response?.responseText !== null && response?.responseJSON?.authRequired !== undefined
  }

  handleChallenge(response: ChallengeResponse): void {
    const { authRequired, result } = response.responseJSON ?? {}
    if (authRequired === true) {
      this.isChallengeInProgress = true
      this.services.Logger.info('The login realm asks for a sign-in')
      this.trigger('authRequired', response.responseJSON)
      if (!result) return
      this.services.Logger.fatal('Invalid credentials.')
      this.trigger('authFailure', response)
    } else if (authRequired === false) {
      this.isChallengeInProgress = false
      this.services.Logger.info('The login realm accepted the sign-in')
      this.trigger('authSuccess', response.responseJSON)
      this.client?.reportSuccess()
    }
  }

  isUserLoggedIn(realm?: string): boolean {
    const name = realm || REALM
    const answer = this.client ? this.client.isUserAuthenticated(name) : this.root.isUserLoggedIn === true
    this.services.Logger.info(`Signed in to ${name}: ${answer}`)
    return answer
  }

  /** Answers the open challenge with the parameters of the sign-in event. */
  respondChallenge(parameters: unknown[], _callbacks?: unknown): void {
    const invocation = { adapter: 'AuthenticationService', procedure: 'submitAuthentication', parameters }
    this.client?.answer(invocation, {})
  }

  /** Gives the open challenge up: the requests that wait for it fail. */
  respondFailure(): void {
    this.client?.reportFailure()
  }
}
