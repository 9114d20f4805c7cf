import type { Services } from '@/controllers/Services'
import type { ResponseRecord } from '@/utils/connection/messages'

export type RealmEvent = 'authRequired' | 'authFailure' | 'authSuccess'

/** What the realm's server, or the connection in its place, answered to a sign-in. */
export interface ChallengeResponse {
  responseJSON?: { authRequired?: unknown; result?: ResponseRecord; [member: string]: unknown }
  responseText?: string | null
  [member: string]: unknown
}

/** Carries the login realm's three events from the connection to the engine. */
export declare class SingleStepAuthRealmChallengeHandler {
  constructor(services: Services)
  isChallengeInProgress: boolean
  initialize(): this
  bind(event: RealmEvent, listener: (payload: ChallengeResponse) => void): void
  trigger(event: RealmEvent, payload: ChallengeResponse | ChallengeResponse['responseJSON']): void
  isCustomResponse(response: ChallengeResponse | undefined): boolean
  handleChallenge(response: ChallengeResponse): void
  isUserLoggedIn(realm?: string): boolean
  respondChallenge(parameters: unknown[], callbacks?: unknown): void
  respondFailure(): void
}
