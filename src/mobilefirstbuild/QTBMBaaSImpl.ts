import {
  REALM,
  type SingleStepAuthRealmChallengeHandler,
} from '@/authenticators/SingleStepAuthRealmChallengeHandler'
import { readConnectionProperties, type ConnectionProperties } from '@/bridgebuild/properties'
import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { when } from '@/controllers/when'
import { SIGN_IN } from '@/processors/engine/EngineState'
import { inTime, limitAfterSending, SIGN_OUT_LIMIT } from '@/utils/connection/inTime'
import type { ActionReceiver, ClientInitOptions, MBaaSOperations } from '@/utils/connection/MBaaS'
import type { AdapterRequest, FailureRecord, InvocationResponse } from '@/utils/connection/messages'
import type { DocumentStore } from '@/utils/store/DocumentStore'
import type { Callbacks, MobileFirstClient } from './MobileFirstClient'

const TIME_LIMIT = 300_000
/** Its reply leads into the customer's accounts. */
const WAY_IN = 'AuthenticationService'
const NOT_ASKED: FailureRecord = { errorCode: 'UNEXPECTED_ERROR' }

type Root = Pick<RootScope, 'dialogBox' | 'showAlertFlag' | 'showProcessingOverlay' | 'isUserLoggedIn'>

/** The connection through IBM MobileFirst Foundation. Session, realm and device are the client's to keep. */
export class QTBMBaaSImpl implements MBaaSOperations {
  /** What every start of the client has in common. Each brings its own handlers, so that none replaces another's. */
  private readonly wlInitOptions: ClientInitOptions = {
    onConnectionFailure: () => this.client.logger.info('SERVER_NOT_CONNECTED'),
    logger: {
      enabled: true,
      level: 'debug',
      stringify: true,
      pretty: false,
      tag: { level: false, pkg: true },
      whitelist: [],
      blacklist: [],
    },
    timeout: TIME_LIMIT,
  }
  private isSignedOut = false

  constructor(
    private readonly root: Root,
    private readonly services: Uses<'ActionProcessor' | 'Logger' | 'PageRoute' | 'TemplateProcessor'>,
    private readonly client: MobileFirstClient,
  ) {}

  setupMbaasConnectivity(): Promise<void> {
    const { Logger } = this.services
    return new Promise((resolve, reject) =>
      this.platformInit({
        onSuccess() {
          Logger.fatal('Worklight initialized successfully')
          resolve()
        },
        onFailure() {
          Logger.fatal('Error initializing worklight')
          reject()
        },
      }),
    )
  }

  /** Every request waits for this, so none goes out between a sign-out and the new start. */
  platformInit(options: ClientInitOptions): void {
    if (!this.isSignedOut) this.client.start({ ...this.wlInitOptions, ...options })
  }

  /**
   * The server's session outlives the page, and a sign-out that never reached it: it would let the next customer in as the
   * last one. Such a session is ended first, and the realm then asks who is there.
   */
  async invokeService(request: AdapterRequest): Promise<InvocationResponse> {
    const isUnasked = () => request.adapter === WAY_IN && !this.root.isUserLoggedIn
    const reply = await this.invoke(request)
    if (!isUnasked()) return reply
    await this.endSession()
    const next = await this.invoke(request)
    return isUnasked() ? Promise.reject(NOT_ASKED) : next
  }

  private invoke(request: AdapterRequest): Promise<InvocationResponse> {
    const { Logger } = this.services
    Logger.info(`Invoking ${request.procedure} of ${request.adapter}`)
    return new Promise((resolve, reject) =>
      this.client.invokeProcedure(request, {
        // A large picture takes a slow line longer.
        timeout: Math.max(TIME_LIMIT, limitAfterSending(request)),
        onSuccess(reply) {
          Logger.info(`${request.adapter} has replied`)
          resolve(reply)
        },
        onFailure(failure) {
          Logger.info(`${request.adapter} has failed: ${failure.errorCode} ${failure.errorMsg}`)
          reject(failure)
        },
      }),
    )
  }

  /**
   * Answers how it went. With `told` the bank's own session ends first, while the realm still lets the request for it
   * through. On a hanging line the client may never tell: the next sign-in then ends what is left.
   */
  private endSession(told?: Promise<unknown>): Promise<string> {
    const logout = () =>
      new Promise<string>((onSuccess, onFailure) => this.client.logout(REALM, { onSuccess, onFailure }))
    const answer = told ? told.then(logout) : logout()
    return inTime(answer, SIGN_OUT_LIMIT).then(
      realm => `success : ${realm}`,
      (failure?: FailureRecord) => `failed : ${failure?.errorCode}`,
    )
  }

  /** A failed call never counts as a lost connection: the client tells of that itself. */
  disconnectMbaas(): void {}

  /** No state, but the name of the document event that tells of a lost connection. */
  isServerConnected(): string {
    return this.client.disconnectionEvent
  }

  isStepupRealmAvailable(): boolean {
    return true
  }

  onLoadLoginCallReqd(): boolean {
    return true
  }

  enableEncryption(): boolean {
    return true
  }

  repondChallenge(handler: SingleStepAuthRealmChallengeHandler, parameters: unknown[]): void {
    handler.respondChallenge(parameters)
  }

  /**
   * Whatever the server says, the app is loaded anew and knows nobody. It first lets the customer read a message that
   * is on screen, which tells why the session has ended. Only the sign-in page can be seen behind it.
   */
  logoutFromQTBRealm(told?: Promise<unknown>): void {
    const { root, services } = this
    const isRead = () => !root.dialogBox && !root.showAlertFlag
    this.isSignedOut = true
    root.isUserLoggedIn = false
    // It may be shown right after the sign-out.
    queueMicrotask(() => when(isRead, () => (root.showProcessingOverlay = true)))
    services.PageRoute.goBack(services.TemplateProcessor.getUrlForPage(SIGN_IN.pageName))
    void this.endSession(told).then(outcome => {
      services.Logger.info(`Logout triggered ${outcome}`)
      when(isRead, () => setTimeout(() => this.reloadApp(), 1))
    })
  }

  /** Ends the session of who is signed in while the app is about to be loaded anew. */
  async leave(): Promise<void> {
    if (!this.root.isUserLoggedIn) return
    this.root.showProcessingOverlay = true
    await this.endSession(this.services.ActionProcessor.leaveBank())
  }

  reloadApp(): void {
    this.client.reloadApp()
  }

  getEnvironment(): string {
    return this.client.environment
  }

  isAndroidEnv(): boolean {
    return this.client.environment === 'android'
  }

  isIPhoneEnv(): boolean {
    return this.client.environment === 'iphone'
  }

  isIPadEnv(): boolean {
    return this.client.environment === 'ipad'
  }

  isMobileWEBEnv(): boolean {
    return ['mobileweb', 'desktop'].includes(this.client.environment)
  }

  isPreviewEnv(): boolean {
    return this.client.environment === 'preview'
  }

  getDeviceId(callbacks: Callbacks<{ deviceID: string }>): void {
    this.client.getDeviceId(callbacks)
  }

  getIPInfo(root: Pick<RootScope, 'IPADDRESS'>): void {
    if (!this.isAndroidEnv() && !this.isIPhoneEnv() && !this.isIPadEnv()) return
    this.client.getNetworkInfo(({ ipAddress }) => (root.IPADDRESS = ipAddress))
  }

  /**
   * A property of the connection over plain HTTPS. This build does without them, so they are read when asked for.
   * @forBanks
   */
  async getValue(key: keyof ConnectionProperties): Promise<string | undefined> {
    return (await readConnectionProperties())[key]
  }

  getJSONStore(): DocumentStore {
    return this.client.jsonStore
  }

  showSimpleDialog(header: string, body: string, buttonText: string, handler: () => void): void {
    this.client.showDialog(header, body, [{ text: buttonText, handler }])
  }

  setServerUrl(address: string, onSuccess: () => void, onFailure: () => void): void {
    this.client.setServerUrl(address, onSuccess, onFailure)
  }

  getServerUrl(onSuccess: (address: string) => void, onFailure: () => void): void {
    this.client.getServerUrl(onSuccess, onFailure)
  }

  addActionReceiver(name: string, receiver: ActionReceiver): void {
    this.client.addActionReceiver(name, receiver)
  }

  overrideBackButton(handler: () => void): void {
    this.client.overrideBackButton(handler)
  }
}
