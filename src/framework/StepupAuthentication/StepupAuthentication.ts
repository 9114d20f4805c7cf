import type { RaisedEvent } from '@/processors/engine/events'
import type { EventEntry, PageTarget } from '@/processors/workflow'
import type { ResponseRecord } from '@/utils/connection/messages'

/** Where an action code's challenge is answered. */
export interface TemplateEntry {
  successPage: PageTarget
}

/** The state of a step-up: shared by the framework, the connection, the engine and the step-up pages. */
export interface StepupAuthentication {
  /** A challenge waits for its answer. */
  isEnabled: boolean
  /**
   * The bank has accepted an answer: every good reply to an event of the step-up pages is that, whichever adapter
   * sent it, unless it is the next challenge or only brings a new one-time password.
   */
  isCompleted: boolean
  /** The customer leaves the step-up with the event that follows. */
  isErrorPage: boolean
  /** The record of the challenge. */
  response: ResponseRecord | null
  /** Nothing for a challenge that no authenticator knows. */
  format?: TemplateEntry
  /** Where the event that met the challenge would have gone. */
  currentState?: EventEntry['successPage'] | null
  /** Where the event that met the challenge goes when the bank refuses it after all. */
  errorPage?: PageTarget
  /** The event that met the challenge: what the bank says after it is meant for that. */
  event?: Pick<RaisedEvent, 'eventName' | 'visit' | 'hasSecrets' | 'callback'>
  /** The user ID only where the bank asks for it, too. It stays until the phone's keychain has followed. */
  PASSWORD_CHALLENGE?: { strPasswordChallenge: string; strUserId?: string; formerUserId?: string }
  SMS_OTP?: { smsOTP: string }
  SECURITY_QUESTIONS?: { answer: string }
  SET_SECURITY_QUESTIONS?: { selectedQuestions: unknown[] }
  TERMS_AND_CONDITIONS?: { setTermsConditionsHTMLContent(): Promise<void> }
}
