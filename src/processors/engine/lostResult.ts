import type { RootScope } from '@/controllers/RootScope'
import { TOO_LARGE } from '@/utils/connection/messages'
import type { Outcome } from './BankConnection'
import type { RaisedEvent } from './events'
import { COMMON } from './GlobalEventHandler'

/** A request that may have been carried out: no reply has told. */
export interface LostResult {
  eventName: string
  /** To the page that has sent it. */
  visit: number
  /** To the page where the next request is confirmed: there the customer is reminded, once. */
  toldOn?: number
  /** The global event that shows what has become of it, where the page names one. */
  shownBy?: string
}

/** Whether the message that a result is lost may still be unread: the customer was not reminded of it. */
export const isUntold = ({ lostResult }: Pick<RootScope, 'lostResult'>) =>
  Boolean(lostResult && !lostResult.toldOn)

/**
 * Keeps in mind that a result is lost, unless the same event brings it after all. Who was reminded of it may still go back
 * to a form with old balances. So it is forgotten only with the next request, or where the menu leads to new ones.
 */
export function noteResult(
  root: Pick<RootScope, 'lostResult' | 'isUserLoggedIn'>,
  event: RaisedEvent,
  outcome: NonNullable<Outcome>,
): void {
  if (!root.isUserLoggedIn) return
  const { mayChange, failure } = event
  const { eventName, visit } = event.answersFor ?? event
  if ('error' in outcome) {
    const isUnknown = mayChange && !failure?.isRefusal && outcome.error.status !== TOO_LARGE
    if (isUnknown) root.lostResult = { eventName, visit }
  } else if (root.lostResult && !outcome.isChallenge) {
    const { lostResult } = root
    const leadsOn = mayChange || (event.isCovering && event.subFeature === COMMON)
    const isOver = lostResult.toldOn ? leadsOn : mayChange && eventName === lostResult.eventName
    if (isOver) root.lostResult = null
  }
}
