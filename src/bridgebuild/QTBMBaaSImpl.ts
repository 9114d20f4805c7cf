import type { RootScope, SessionRecord } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import { deviceFacts, deviceStarted, whenDeviceReady } from '@/plugins/device'
import { SIGN_IN } from '@/processors/engine/EngineState'
import type { ClientInitOptions, MBaaSOperations } from '@/utils/connection/MBaaS'
import type { AdapterRequest, InvocationResponse } from '@/utils/connection/messages'
import type { DocumentStore } from '@/utils/store/DocumentStore'
import type { DeveloperAddress } from './DeveloperAddress'
import { MiddlewareTransport } from './MiddlewareTransport'
import { ReplyProcessor } from './ReplyProcessor'

const NO_ADDRESS = '127.0.0.0'

/** The connection over plain HTTPS. Until the phone is ready the app counts as running in a browser. */
export class QTBMBaaSImpl implements MBaaSOperations {
  private readonly root: RootScope
  private readonly services: Services
  private developerAddress: DeveloperAddress | undefined
  private readonly transport: MiddlewareTransport
  private readonly replies: ReplyProcessor
  private pressBack: (() => void) | undefined

  constructor(root: RootScope, services: Services) {
    this.root = root
    this.services = services
    this.transport = new MiddlewareTransport(root, services, () => this.developerAddress?.current)
    this.replies = new ReplyProcessor(root, services)

    // The key must not leave the app by itself: it acts as the page's own back control.
    document.addEventListener('backbutton', event => {
      event.preventDefault()
      this.pressBack?.()
    })
    whenDeviceReady(() => {
      if (root.devMode) void this.loadDeveloperAddress().then(stored => stored.read())
    })
  }

  async setupMbaasConnectivity(): Promise<unknown> {
    const [properties] = await Promise.all([this.transport.prepare(), deviceStarted()])
    return properties
  }

  async invokeService(
    request: AdapterRequest,
    session: SessionRecord = this.root.fields,
  ): Promise<InvocationResponse | undefined> {
    return this.replies.process(await this.transport.send(request, session), request, session)
  }

  /** A failed call never counts as a lost connection. */
  disconnectMbaas(): boolean {
    return false
  }

  isServerConnected(): boolean {
    return true
  }

  /** There is no client to start before a call. */
  platformInit(options: ClientInitOptions): void {
    options.onSuccess?.()
  }

  isAndroidEnv(): boolean {
    return deviceFacts()?.platform === 'Android'
  }

  isIPhoneEnv(): boolean {
    return ['iOS', 'iPhone'].includes(this.getEnvironment())
  }

  isIPadEnv(): boolean {
    return this.isIPhoneEnv()
  }

  isMobileWEBEnv(): boolean {
    return this.getEnvironment() === 'browser'
  }

  isPreviewEnv(): boolean {
    return false
  }

  getEnvironment(): string {
    return deviceFacts()?.platform ?? 'browser'
  }

  getDeviceId(): string {
    return deviceFacts()?.uuid ?? ''
  }

  getIPInfo(root: RootScope): string | undefined {
    const device = deviceFacts()
    root.IPADDRESS = device?.ipAddress || NO_ADDRESS
    root.enableIPFetch = !device?.ipAddress
    return device ? device.ipAddress : 'Not found'
  }

  getJSONStore(): DocumentStore | null {
    return window.documentStore ?? null
  }

  logoutFromQTBRealm(): void {
    this.root.isUserLoggedIn = false
    this.services.PageRoute.goBack(this.services.TemplateProcessor.getUrlForPage(SIGN_IN.pageName))
  }

  /** Leads to the sign-in page. Who is on it keeps what was typed. From any other the engine has to lead, as no event has. */
  reloadApp(): void {
    const { ActionProcessor, TemplateProcessor } = this.services
    if (ActionProcessor.getCurrentPage() === SIGN_IN.pageName) return this.logoutFromQTBRealm()
    ActionProcessor.gotoPage(TemplateProcessor.getUrlForPage(SIGN_IN.pageName))
    this.root.isUserLoggedIn = false
  }

  showSimpleDialog(_header: string, body: string, buttonText: string): void {
    this.services.UIControlsService.showAlertOverlayScreen(body, buttonText)
  }

  setServerUrl(address: string, onSuccess: (...answer: unknown[]) => void, onFailure: () => void): void {
    this.loadDeveloperAddress().then(stored => stored.set(address, onSuccess, onFailure), onFailure)
  }

  getServerUrl(onSuccess: (address: string) => void, onFailure: () => void): void {
    this.loadDeveloperAddress().then(stored => stored.read(onSuccess, onFailure), onFailure)
  }

  overrideBackButton(handler: () => void): void {
    this.pressBack = handler
  }

  /** No realm guards this connection: there is no challenge to answer before a call. */
  isStepupRealmAvailable(): boolean {
    return false
  }

  repondChallenge(_handler: unknown, _parameters: unknown, invokeProcedure: () => void): void {
    invokeProcedure()
  }

  onLoadLoginCallReqd(): boolean {
    return false
  }

  /** The phone seals the whole request instead of single fields. */
  enableEncryption(): boolean {
    return false
  }

  /** No native action message reaches this build. */
  addActionReceiver(): void {}

  /** Tells a bank's script when the phone's plug-ins can be used. @forBanks */
  addEventListener(receiver: () => void): void {
    whenDeviceReady(receiver)
  }

  /** Fetches the code with its first use: customers never need it. */
  private async loadDeveloperAddress(): Promise<DeveloperAddress> {
    const { DeveloperAddress } = await import('./DeveloperAddress')
    return (this.developerAddress ??= new DeveloperAddress(this.services))
  }
}
