import type { StepupAuthentication } from '@/framework/StepupAuthentication/StepupAuthentication'
import type { EventEntry, PageTarget } from '../workflow'
import { STEPUP } from './EngineState'
import type { RaisedEvent } from './events'

type SuccessPage = EventEntry['successPage']

/** Asks for a new one-time password: the challenge goes on as it was. */
const NEW_CODE = 'onGenerateOTPClick'

/**
 * Where a good reply leads. The bank may answer with a challenge: then its page comes first, and the event's own
 * next page when the challenge has been answered. `raisedIn` is the sub-feature that the event was raised in.
 */
export function successPageAfter(
  { eventName, successPage }: EventEntry,
  stepup: StepupAuthentication,
  raisedIn: string,
  isChallenge: boolean,
): SuccessPage {
  if (eventName === NEW_CODE) return successPage
  const isAnswer = raisedIn === STEPUP
  if (isAnswer && !isChallenge) {
    stepup.isEnabled = false
    stepup.isCompleted = true
  }
  if (stepup.isEnabled) {
    // A reply that comes in the background meanwhile does not take the place of the event that waits.
    if (!isAnswer && (isChallenge || !stepup.currentState))
      stepup.currentState = within(raisedIn, successPage)
    return stepup.format?.successPage
  }
  if (!stepup.isCompleted) return successPage
  const saved = stepup.currentState
  Object.assign(stepup, { currentState: null, response: null, isCompleted: false })
  return saved ?? successPage
}

/** A page that names no sub-feature lies in that of its event, not in that of the challenge. */
function within(subFeature: string, successPage: SuccessPage): SuccessPage {
  const place = <Target extends PageTarget>(target: Target) => ({ subFeature, ...target })
  return Array.isArray(successPage) ? successPage.map(place) : successPage && place(successPage)
}

/** Who receives a good reply. The call-back of an event that met a challenge waits for the reply that it asked for. */
export function callbackAfter(
  { eventName, subFeature, callback, isCancel }: RaisedEvent,
  stepup: StepupAuthentication,
  isChallenge: boolean,
): string | undefined {
  const isAnswer = subFeature === STEPUP && eventName !== NEW_CODE && !isCancel
  if (!isChallenge) return (isAnswer && stepup.callback) || callback
  if (!isAnswer) stepup.callback = callback
  return undefined
}
