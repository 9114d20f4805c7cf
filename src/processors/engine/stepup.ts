import type { StepupAuthentication } from '@/framework/StepupAuthentication/StepupAuthentication'
import type { EngineReply } from '@/utils/connection/messages'
import type { EventEntry, PageTarget } from '../workflow'
import { SIGN_IN, STEPUP } from './EngineState'
import type { RaisedEvent } from './events'

type SuccessPage = EventEntry['successPage']

/** Asks for a new one-time password: the challenge goes on as it was. */
export const NEW_CODE = 'onGenerateOTPClick'

/** Whether the event answers a challenge: the bank may then carry out what has waited for that. */
export const answersChallenge = ({ eventName, subFeature, isCancel }: RaisedEvent) =>
  subFeature === STEPUP && eventName !== NEW_CODE && !isCancel

/** Whether the event belongs to a challenge of the sign-in, behind which no request of the customer waits. */
export const completesSignIn = ({ subFeature }: RaisedEvent, { errorPage }: StepupAuthentication) =>
  subFeature === STEPUP && errorPage?.pageName === SIGN_IN.pageName

/**
 * Where a good reply leads. The bank may answer with a challenge: then its page comes first, and the event's own
 * next page when the challenge has been answered. `raisedIn` is the sub-feature that the event was raised in.
 */
export function successPageAfter(
  { eventName, successPage, errorPage }: EventEntry,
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
    if (!isAnswer && (isChallenge || !stepup.currentState)) {
      stepup.currentState = within(raisedIn, successPage)
      stepup.errorPage = errorPage && { subFeature: raisedIn, ...errorPage }
    }
    return stepup.format?.successPage
  }
  if (!stepup.isCompleted) return successPage
  const saved = stepup.currentState
  Object.assign(stepup, { currentState: null, response: null, isCompleted: false, event: undefined })
  return saved ?? successPage
}

/** A page that names no sub-feature lies in that of its event, not in that of the challenge. */
function within(subFeature: string, successPage: SuccessPage): SuccessPage {
  const place = <Target extends PageTarget>(target: Target) => ({ subFeature, ...target })
  return Array.isArray(successPage) ? successPage.map(place) : successPage && place(successPage)
}

/**
 * The error page of the event that met the challenge, when the bank has taken the answer and then refused what had
 * waited for it. The challenge is over. Nothing while the answer itself is at fault: its page stays.
 */
export function errorPageAfterAnswer(
  event: RaisedEvent,
  stepup: StepupAuthentication,
  refusal: EngineReply | undefined,
): PageTarget | undefined {
  const { errorPage } = stepup
  const isTaken = refusal?.responsesList?.some(record => record.isAnswerAccepted === 'Y')
  if (!isTaken || !answersChallenge(event) || !errorPage) return undefined
  Object.assign(stepup, { isEnabled: false, currentState: null, response: null, event: undefined })
  return errorPage
}

/** Who receives a good reply. The call-back of an event that met a challenge waits for the reply that it asked for. */
export function callbackAfter(
  event: RaisedEvent,
  stepup: StepupAuthentication,
  isChallenge: boolean,
): string | undefined {
  const { eventName, visit, hasSecrets, callback, answersFor } = event
  if (!isChallenge) return answersFor?.callback || callback
  if (!answersChallenge(event)) stepup.event = { eventName, visit, hasSecrets, callback }
  return undefined
}
