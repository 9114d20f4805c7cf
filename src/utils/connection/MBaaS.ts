import type { RootScope, SessionRecord } from '@/controllers/RootScope'
import type { DocumentStore } from '../store/DocumentStore'
import { facadeOf, nothing } from './facade'
import type { AdapterRequest, InvocationResponse } from './messages'

/** One start of the platform's client, made before every adapter call. */
export interface ClientInitOptions {
  onSuccess?: () => void
  onFailure?: (failure?: unknown) => void
  onConnectionFailure?: () => void
  timeout?: number
  [setting: string]: unknown
}

/** Takes the messages that the phone's native layer sends to the app. */
export type ActionReceiver = (received: { action: string; data: unknown }) => void

/** The connection to the bank's middleware, and the facts and actions of the phone that go with it. */
export interface MBaaSOperations {
  /** Makes the connection ready, once at the start. */
  setupMbaasConnectivity(): Promise<unknown>
  /**
   * Resolves with nothing when a sign-in reply asked for a new password: the realm event decides the page then. `session`
   * is the one that the request belongs to, where another may have begun.
   */
  invokeService(request: AdapterRequest, session?: SessionRecord): Promise<InvocationResponse | undefined>
  /** Asked after a call that failed: whether the connection counts as lost from then on. */
  disconnectMbaas(): boolean | void
  isAndroidEnv(): boolean
  isIPhoneEnv(): boolean
  isIPadEnv(): boolean
  /** Whether the app runs in a browser, not on a phone. */
  isMobileWEBEnv(): boolean
  /** Over plain HTTPS the phone's id is the result, otherwise a call-back receives it. @forBanks */
  getDeviceId(callbacks: {
    onSuccess(record: { deviceID: string }): void
    onFailure(error: unknown): void
  }): string | void
  /** Signs the customer out on this phone and shows the sign-in page. `told` settles when the bank has heard of it. */
  logoutFromQTBRealm(told?: Promise<unknown>): void
  /** Makes the client of the platform ready for one call. The options hear when it is. */
  platformInit(options: ClientInitOptions, messages: unknown, root: RootScope): void
  /** The encrypted document store of the phone. A browser has none. */
  getJSONStore(): DocumentStore | null
  showSimpleDialog(header: string, body: string, buttonText: string, handler: () => void): void
  /** Brings the app back to its start. */
  reloadApp(): void
  /** Keeps the address of a developer's server, which is called from then on. */
  setServerUrl(address: string, onSuccess: (...answer: unknown[]) => void, onFailure: () => void): void
  getServerUrl(onSuccess: (address: string) => void, onFailure: () => void): void
  /** With a login realm, the name of the document event that tells of a lost connection. */
  isServerConnected(): boolean | string
  /** Answers a challenge of the login realm, or makes the call where there is no realm. @forBanks */
  repondChallenge(handler: unknown, parameters: unknown, invokeProcedure: () => void): void
  /** Whether sensitive fields are encrypted one by one. */
  enableEncryption(): boolean
  /** Puts the phone's address in the network on the root scope, for the requests. */
  getIPInfo(root: RootScope): string | void
  /** @forBanks */
  isPreviewEnv(): boolean
  /** The name of the platform, such as "Android". */
  getEnvironment(): string
  /** Whether a login realm guards the adapters, and asks who is there. */
  isStepupRealmAvailable(): boolean
  addActionReceiver(name: string, receiver: ActionReceiver): void
  /** Makes the handler what the phone's back key does. */
  overrideBackButton(handler: () => void): void
  /** Whether the sign-in page asks the bank for something as it opens. */
  onLoadLoginCallReqd(): boolean
}

/** The app reaches the build's connection only through this. */
export class MBaaS extends facadeOf<MBaaSOperations>({
  setupMbaasConnectivity: nothing,
  invokeService: nothing,
  disconnectMbaas: nothing,
  isAndroidEnv: nothing,
  isIPhoneEnv: nothing,
  isIPadEnv: nothing,
  isMobileWEBEnv: nothing,
  getDeviceId: nothing,
  logoutFromQTBRealm: nothing,
  platformInit: nothing,
  getJSONStore: nothing,
  showSimpleDialog: nothing,
  reloadApp: nothing,
  setServerUrl: nothing,
  getServerUrl: nothing,
  isServerConnected: nothing,
  repondChallenge: nothing,
  enableEncryption: nothing,
  getIPInfo: nothing,
  isPreviewEnv: nothing,
  getEnvironment: nothing,
  isStepupRealmAvailable: nothing,
  addActionReceiver: nothing,
  overrideBackButton: nothing,
  onLoadLoginCallReqd: nothing,
}) {}
