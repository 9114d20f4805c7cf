import type { RootScope } from '@/controllers/RootScope'
import { TOO_LARGE } from '@/utils/connection/messages'
import type { Outcome } from './BankConnection'
import type { RaisedEvent } from './events'

/** A request that may have been carried out: no reply has told. */
export interface LostResult {
  eventName: string
  /** To the page that has sent it. */
  visit: number
  /** The customer is reminded of it where the next request is confirmed, and then it is forgotten. */
  isTold: boolean
}

/** Keeps in mind that a result is lost, unless the same event brings it after all. */
export function noteResult(
  root: Pick<RootScope, 'lostResult' | 'isUserLoggedIn'>,
  { eventName, visit, mayChange, failure }: RaisedEvent,
  outcome: NonNullable<Outcome>,
): void {
  if (!mayChange || !root.isUserLoggedIn) return
  if (!('error' in outcome)) {
    if (!outcome.isChallenge && root.lostResult?.eventName === eventName) root.lostResult = null
  } else if (!failure?.isRefusal && outcome.error.status !== TOO_LARGE) {
    root.lostResult = { eventName, visit, isTold: false }
  }
}
