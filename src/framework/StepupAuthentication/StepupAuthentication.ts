import type { EventEntry, PageTarget } from '@/processors/workflow'
import type { ResponseRecord } from '@/utils/connection/messages'

/** Where an action code's challenge is answered. */
export interface TemplateEntry {
  successPage: PageTarget
}

/** The state of a step-up: shared by the framework, the connection, the engine and the step-up pages. */
export interface StepupAuthentication {
  isEnabled: boolean
  isCompleted: boolean
  isErrorPage: boolean
  response: ResponseRecord | null
  format?: TemplateEntry
  /** Where the event that met the challenge would have gone. */
  currentState?: EventEntry['successPage'] | null
  PASSWORD_CHALLENGE?: { strPasswordChallenge: string; strUserId?: string }
  SMS_OTP?: { smsOTP: string }
  SECURITY_QUESTIONS?: { answer: string }
  SET_SECURITY_QUESTIONS?: { selectedQuestions: unknown[] }
  TERMS_AND_CONDITIONS?: { setTermsConditionsHTMLContent(): Promise<void> }
}
