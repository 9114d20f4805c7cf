import type { EngineReply } from '@/utils/connection/messages'
import type { PageEvents } from './PageEvents'

/** The root controller: one instance for the host page's frame and one for every page that opens. */
export declare class AppController implements PageEvents {
  successResponse: EngineReply
  errorResponse: unknown
  setEvent(events: string, quiet?: unknown, refresh?: boolean): void
  setGlobalEvent(events: string, delay?: number, options?: unknown): void
}
