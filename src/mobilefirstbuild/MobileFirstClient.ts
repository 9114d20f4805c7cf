import type { ChallengeResponse, RealmClient } from '@/authenticators/SingleStepAuthRealmChallengeHandler'
import type { ActionReceiver, ClientInitOptions } from '@/utils/connection/MBaaS'
import type { FailureRecord, InvocationResponse } from '@/utils/connection/messages'
import type { LoggerOperations } from '@/utils/logging/Logger'
import type { DocumentStore } from '@/utils/store/DocumentStore'

/** All that the app expects of the client of IBM MobileFirst Foundation. Every answer comes later, never at once. */
export interface MobileFirstClient {
  readonly environment: Environment
  /** The document event by which the client tells that it has lost its server. */
  readonly disconnectionEvent: string
  readonly logger: LoggerOperations
  readonly jsonStore: DocumentStore
  readonly encryptedCache: EncryptedCache
  /** None where the phone takes no push messages. */
  readonly push?: PushService

  start(options: ClientInitOptions): void
  /** A request that meets the realm waits until its challenge is answered. That time does not count as `timeout`. */
  invokeProcedure(invocation: Invocation, options: Callbacks<InvocationResponse> & { timeout?: number }): void
  addChallengeHandler(realm: string, handler: ChallengeHandler): RealmClient
  logout(realm: string, callbacks: Callbacks<string>): void

  getDeviceId(callbacks: Callbacks<{ deviceID: string }>): void
  getNetworkInfo(onSuccess: (network: { ipAddress: string }) => void): void
  getServerUrl(onSuccess: (address: string) => void, onFailure: () => void): void
  setServerUrl(address: string, onSuccess: () => void, onFailure: () => void): void

  /** The phone's own dialog. */
  showDialog(title: string, text: string, buttons: DialogButton[]): void
  /** A receiver replaces the one that had its name. */
  addActionReceiver(name: string, receiver: ActionReceiver): void
  overrideBackButton(handler: () => void): void
  /** The phone's list of open apps then shows no picture of this one. */
  hideInBackground(): void
  reloadApp(): void

  /** Set by the app. Called once, when the client has started. */
  onStarted?(): void
  /** Set by the app. Called when the server has newer web content. */
  onDirectUpdate?(context: { start(): void }): void
}

export type Environment = 'android' | 'iphone' | 'ipad' | 'mobileweb' | 'desktop' | 'preview'

export interface Invocation {
  adapter: string
  procedure: string
  parameters: unknown[]
}

export interface Callbacks<Answer, Failure = FailureRecord> {
  onSuccess(answer: Answer): void
  onFailure(failure: Failure): void
}

export interface ChallengeHandler {
  isCustomResponse(response: ChallengeResponse): boolean
  handleChallenge(response: ChallengeResponse): void
}

export interface DialogButton {
  text: string
  handler(): void
}

/**
 * Small texts by their keys. They are encrypted with the password by which the cache was opened first. A failure is a
 * status such as "NO EOC".
 */
export interface EncryptedCache {
  open(password: string, createIfMissing: boolean, callbacks: Callbacks<void, string>): void
  close(callbacks: Callbacks<void, string>): void
  destroy(callbacks: Callbacks<void, string>): void
  write(key: string, value: string, callbacks: Callbacks<void, string>): void
  read(key: string, callbacks: Callbacks<string | null, string>): void
  remove(key: string, callbacks: Callbacks<void, string>): void
}

export interface PushService {
  /** Called once a run, as soon as a customer is signed in. */
  whenReadyToSubscribe(handler: () => void): void
  registerEventSource(alias: string, adapter: string, eventSource: string, receive: () => void): void
  subscribe(alias: string, callbacks: Callbacks<void>): void
  unsubscribe(alias: string, callbacks: Callbacks<void>): void
  isPushSupported(): boolean
  isSubscribed(alias: string): boolean
  /** Set by the app. */
  getInteractiveCategories?(): NotificationCategory[]
}

/** The buttons that the phone shows with a notification. */
export interface NotificationCategory {
  id: string
  actions: {
    id: string
    title: string
    mode: number
    destructive: boolean
    authenticationRequired: boolean
  }[]
  /** Ids of the actions under an alert. */
  defaultContextActions: string[]
  /** Ids of the actions in the notification centre and on the lock screen. */
  minimalContextActions: string[]
}

declare global {
  interface Window {
    mobileFirst?: MobileFirstClient
  }
}
