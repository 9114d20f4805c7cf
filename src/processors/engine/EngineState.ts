import type { EngineReply } from '@/utils/connection/messages'
import type { RaisedEvent } from './events'

export const SIGN_IN = { pageName: 'RetailUserLoginPage', subFeature: 'RetailUserLogin' }
export const NEW_PASSWORD = { pageName: 'ForcePasswordLoginTransaction', subFeature: 'MyProfile' }
/** The sub-feature of the pages on which a step-up challenge is answered. */
export const STEPUP = 'StepupAuth'

/** What the engine remembers from one event to the next. */
export class EngineState {
  currentPage = ''
  currentSubFeature = ''
  currentSuccessResponse: EngineReply = {}
  currentErrorResponse: unknown = {}
  /** What the page on screen has opened with. The pages of a challenge leave it to the page that they interrupt. */
  openingResponse: EngineReply = {}
  /** Its name. */
  openedPage = ''
  appInitialized = false
  /** The login realm has refused a sign-in, and the page that follows has not raised an event yet. */
  invokedFromLoginFlow = false
  isMbaasConnected = true
  /** Before the sign-in: a request of which nobody knows what became. Sent again, it may be refused. */
  unanswered?: Pick<RaisedEvent, 'eventName' | 'visit'>
  /** What is raised now sends a request that the customer has just confirmed. */
  isConfirming = false
  /** Rises at every sign-out: a request knows by it whether its reply still has somebody to go to. */
  customer = 0

  /** The next page opens with this reply. */
  openWith(reply: EngineReply): void {
    this.currentSuccessResponse = this.openingResponse = reply
    this.openedPage = this.currentPage
  }
}
