import type { RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import type { EngineReply } from '@/utils/connection/messages'

/** The workflow engine: turns an event into validation, a request and the next page. */
export declare class ActionProcessor {
  constructor(root: RootScope, services: Services)
  init(): Promise<unknown>
  isAppInitialized(): boolean
  isUserLoggedIn(): boolean
  registerNetworkReachability(callback?: () => void): void
  setGlobalEvent(
    eventName: string,
    timeout?: number,
    options?: unknown,
    eventListlength?: number,
    callback?: string,
    list?: EventList,
  ): Promise<EngineReply | undefined>
  setEvent(
    eventName: string,
    flag?: unknown,
    callback?: string,
    eventListlength?: number,
    list?: EventList,
  ): Promise<EngineReply | undefined>
  getSuccessResponse(): EngineReply
  getErrorResponse(): unknown
  getLocalizedLiterals(): { literals: object; direction: string }
  getCurrentPage(): string
  getHelpPageTemplate(pageName: string): string
  setMbParam(reply: EngineReply): void
  /** Pages that the current page's events can lead to, for loading them ahead. */
  getReachablePages(): string[]
  /** Drops the replies of the customer who has signed out. */
  forget(): void
}

/** The events that one event text raised together: the app routes once, after the last of their replies. */
export interface EventList {
  length: number
  replies: number
}
