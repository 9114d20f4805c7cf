import type { EngineReply } from '@/utils/connection/messages'

/** What a page and the view models use of the root controller. */
export interface PageEvents {
  /** The reply that led to this page, and then the reply of the page's last event. */
  successResponse: EngineReply
  /** The last error before the page opened, and then that of its last event. */
  errorResponse: unknown
  /**
   * Raises events of the current page: names separated by ",", each optionally followed by "|" and the path
   * of the view-model member that receives its reply ("root.dashboard.updateBalance1").
   * Any given `quiet` keeps the loader page away; `refresh` false leaves the reply record as it is. The empty text
   * raises none.
   */
  setEvent(events: string, quiet?: unknown, refresh?: boolean): void
  /** Raises global events, after `delay` milliseconds under the loader page when one is given. */
  setGlobalEvent(events: string, delay?: number, options?: unknown): void
  /** Renews the id by which the bank tells one event of the customer from the next. The two above do so themselves. */
  genUserReqId(): void
}
