import type { RootScope } from '@/controllers/RootScope'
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
  setupMbaasConnectivity(): Promise<unknown>
  /** Resolves with nothing when a sign-in reply asked for a new password: the realm event decides the page then. */
  invokeService(request: AdapterRequest): Promise<InvocationResponse | undefined>
  disconnectMbaas(): boolean | void
  isAndroidEnv(): boolean
  isIPhoneEnv(): boolean
  isIPadEnv(): boolean
  isMobileWEBEnv(): boolean
  /** Over plain HTTPS the phone's id is the result, otherwise a call-back receives it. @forBanks */
  getDeviceId(callbacks: {
    onSuccess(record: { deviceID: string }): void
    onFailure(error: unknown): void
  }): string | void
  logoutFromQTBRealm(): void
  platformInit(options: ClientInitOptions, messages: unknown, root: RootScope): void
  getJSONStore(): DocumentStore | null
  showSimpleDialog(header: string, body: string, buttonText: string, handler: () => void): void
  reloadApp(): void
  setServerUrl(address: string, onSuccess: (...answer: unknown[]) => void, onFailure: () => void): void
  getServerUrl(onSuccess: (address: string) => void, onFailure: () => void): void
  isServerConnected(): boolean | string
  /** Answers a challenge of the login realm, or makes the call where there is no realm. @forBanks */
  repondChallenge(handler: unknown, parameters: unknown, invokeProcedure: () => void): void
  enableEncryption(): boolean
  getIPInfo(root: RootScope): string | void
  /** @forBanks */
  isPreviewEnv(): boolean
  getEnvironment(): string
  isStepupRealmAvailable(): boolean
  addActionReceiver(name: string, receiver: ActionReceiver): void
  overrideBackButton(handler: () => void): void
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
