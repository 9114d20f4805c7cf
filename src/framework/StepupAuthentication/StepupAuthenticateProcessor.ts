import type { RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import type { StepupAuthentication, TemplateEntry } from './StepupAuthentication'

export declare class StepupAuthenticateProcessor {
  constructor(root: RootScope, services: Services)
  /** Set and read by the engine. */
  _isInitialized: boolean
  readonly template: Record<string, TemplateEntry>
  init(): Promise<unknown>
  /** Resolves with the step-up record when the reply is a challenge, rejects with nothing when it is none. */
  processRequest(reply: unknown): Promise<StepupAuthentication>
}
