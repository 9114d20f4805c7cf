import type { StepupAuthentication } from '@/framework/StepupAuthentication/StepupAuthentication'
import type { EventEntry } from '../workflow'
import { STEPUP } from './EngineState'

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
): EventEntry['successPage'] {
  if (eventName === NEW_CODE) return successPage
  const isAnswer = raisedIn === STEPUP
  if (isAnswer && !isChallenge) {
    stepup.isEnabled = false
    stepup.isCompleted = true
  }
  if (stepup.isEnabled) {
    if (!isAnswer) stepup.currentState = successPage
    return stepup.format?.successPage
  }
  if (!stepup.isCompleted) return successPage
  const saved = stepup.currentState
  stepup.currentState = null
  stepup.isCompleted = false
  return saved ?? successPage
}
