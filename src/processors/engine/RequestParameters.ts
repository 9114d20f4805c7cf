import type { RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import type { EngineReply } from '@/utils/connection/messages'
import type { EventEntry } from '../workflow'

/** Builds the one parameter of every request, and keeps the rolling request token of every reply. */
export declare class RequestParameters {
  constructor(root: RootScope, services: Services)
  /** `encrypt`: the event's sensitive fields go out encrypted one by one. */
  getModelParameters(entry: EventEntry, encrypt: boolean): Promise<unknown[]>
  setMbParam(reply: EngineReply): void
}
