import type { StepupAuthentication } from '@/framework/StepupAuthentication/StepupAuthentication'
import type { EngineReply, FailureRecord } from '@/utils/connection/messages'

/** The events that one event text raised together: the app routes once, after the last of their replies. */
export interface EventList {
  length: number
  replies: number
  /** The page that the latest reply led to. */
  next?: string
}

/** One event on its way through the engine. */
export interface RaisedEvent {
  eventName: string
  /** Where the event was raised. */
  page: string
  subFeature: string
  visit: number
  /** Who raised it: the engine counts the customers. */
  customer: number
  /** Any given value keeps the loader page away. */
  flag?: unknown
  /** Path of the operation that receives the reply. */
  callback?: string
  /** What its request would have sent when it was raised, where it has waited since. */
  values?: Record<string, unknown>
  /** The proof that the page or its dialog had asked for is among them. */
  hasProof?: boolean
  list: EventList
  /** The loader lies over the page for the event. */
  isCovering?: boolean
  /** The event signs the customer out, whatever the bank answers. */
  isCancel?: boolean
  /** The count of its request. None where the reply is the newest whenever it comes. */
  request?: number
  /** The event's reply has come: a call-back may raise the same event anew. */
  isAnswered?: boolean
  /** The event changes no page, whatever the bank answers. */
  isStaying?: boolean
  /** The page has nothing to do with it, and doesn't hear of its failure. */
  isBesidePage?: boolean
  /** The customer hasn't asked for it, and isn't told of its failure. */
  isSilent?: boolean
  /** Sends what the customer has just confirmed. */
  isConfirmed?: boolean
  /** The event's request holds a password, a code or another proof. */
  hasSecrets?: boolean
  /** The event may have changed something at the bank, also when no reply comes. */
  mayChange?: boolean
  /** Whether the event would ask the bank for something else by now. Only one that may be replaced can tell. */
  isOutdated?: () => boolean
  /** The event was raised anew with other values: nobody wants its reply any more. */
  isReplaced?: boolean
  /** The event that had met the challenge which this one answers. */
  answersFor?: StepupAuthentication['event']
  /** Why it came to nothing. The customer has been told. */
  failure?: Pick<Failure, 'error' | 'isRefusal'>
}

/** An event of the page on screen has come to nothing, and the page stays. */
export interface Failure {
  eventName: string
  /** The bank's reply, or what went wrong on the way. */
  error: EngineReply | FailureRecord
  /** The bank has said no. Otherwise nobody may know what became of the request. */
  isRefusal: boolean
  /** What the bank has refused was sent with a password, a code or another proof. */
  refusesSecrets: boolean
}

/** The documents know nothing of what an event needs. */
export class NotConfigured extends Error {}

/**
 * Events that are raised together belong to the page that raised them: each waits here until the others have been
 * looked up, before it can move on.
 */
export const othersAreLookedUp = () => Promise.resolve()
