/*
 * Plays the platform's client for the app, with browser means and the simulated server. `start`
 * connects once and compares the server's web content with the one stored on the phone.
 * Invocations and challenges then run through one shared realm, and push messages go to the
 * registered action receivers. Failures to reach the server come back through the options of the
 * latest start and a document event.
 */
import { REALM, type RealmClient } from '@/authenticators/SingleStepAuthRealmChallengeHandler'
import type {
  Callbacks,
  ChallengeHandler,
  Environment,
  Invocation,
  MobileFirstClient,
} from '@/mobilefirstbuild/MobileFirstClient'
import { deviceFacts, deviceStarted } from '@/plugins/device'
import type { ActionReceiver, ClientInitOptions } from '@/utils/connection/MBaaS'
import type { InvocationResponse } from '@/utils/connection/messages'
import { BrowserDocumentStore } from '@/utils/store/BrowserDocumentStore'
import { phoneStorage } from '@/utils/store/phoneStorage'
import { showDialog } from './dialog'
import { Cache } from './Cache'
import { Push } from './Push'
import { Realm } from './Realm'
import { Server } from './Server'

/**
 * Where the phone keeps the web content it last took over.
 */
const WEB_CONTENT = 'mobilefirst.webContent'
/**
 * In milliseconds, so that signing out does not wait for the long default limit.
 */
const LOGOUT_LIMIT = 5000

const logAt = (level: string) => (message: string) => console.log(`[${level}] ${message}`)

function environment(): Environment {
  // Null without the query, but an empty text for a bare `?phone`, which counts as Android; only
  // `ios` gives an iPhone.
  const phone = new URLSearchParams(location.search).get('phone')
  if (phone === null) return matchMedia('(pointer: coarse)').matches ? 'mobileweb' : 'desktop'
  return phone === 'ios' ? 'iphone' : 'android'
}

/** The client of the MobileFirst build, made of what a browser can do. */
export class SimulatedClient implements MobileFirstClient {
  readonly environment = environment()
  readonly disconnectionEvent = 'mobilefirst-disconnected'
  readonly logger = { info: logAt('info'), debug: logAt('debug'), fatal: logAt('fatal') }
  /**
   * A store that the page already offers is preferred to the browser's own.
   */
  readonly jsonStore = window.documentStore ?? new BrowserDocumentStore()
  readonly encryptedCache = new Cache()
  readonly showDialog = showDialog
  onStarted?: MobileFirstClient['onStarted']
  onDirectUpdate?: MobileFirstClient['onDirectUpdate']

  private readonly server = new Server()
  /**
   * Fields are set in order, so `server` must stand before `realm` and `push`. The arrow function
   * reads `options` only when the line is lost, and so finds those of the latest start.
   */
  private readonly realm = new Realm(this.server, () => this.tellDisconnected())
  private readonly receivers = new Map<string, ActionReceiver>()
  /**
   * Shared by all starts while it is pending or has succeeded.
   */
  private connection: Promise<void> | undefined
  private options: ClientInitOptions = {}
  private pressBack: (() => void) | undefined

  readonly push = new Push(this.server, data => {
    for (const receive of this.receivers.values()) receive({ action: 'pushJSONWriter', data })
  })

  constructor() {
    // The default is prevented even while no handler is set.
    document.addEventListener('backbutton', event => {
      event.preventDefault()
      this.pressBack?.()
    })
  }

  /** Only the first start that succeeds asks the server: a request must not cost two journeys. */
  start(options: ClientInitOptions): void {
    this.options = options
    // A later start joins the connection already under way, so its own timeout has no effect,
    // though its callbacks are called.
    this.connection ??= this.connect(options.timeout)
    this.connection.then(options.onSuccess, (failure: unknown) => {
      // Cleared so that the next start connects again instead of meeting the old failure.
      this.connection = undefined
      options.onConnectionFailure?.()
      options.onFailure?.(failure)
    })
  }

  invokeProcedure(
    invocation: Invocation,
    options: Callbacks<InvocationResponse> & { timeout?: number },
  ): void {
    this.realm.invoke(invocation, options.timeout).then(options.onSuccess, options.onFailure)
  }

  addChallengeHandler(realm: string, handler: ChallengeHandler): RealmClient {
    // The server has one realm: no request ever meets another.
    if (realm !== REALM) return new Realm(this.server, () => {})
    // A later handler replaces the earlier one, while the realm and its held requests stay the
    // same.
    this.realm.handler = handler
    return this.realm
  }

  logout(realm: string, { onSuccess, onFailure }: Callbacks<string>): void {
    this.server.call('logout', {}, LOGOUT_LIMIT).then(() => onSuccess(realm), onFailure)
  }

  getDeviceId({ onSuccess, onFailure }: Callbacks<{ deviceID: string }>): void {
    // The answer comes by a timer, so callbacks run after the caller has finished, as they would
    // with a real request.
    const deviceID = deviceFacts()?.uuid
    setTimeout(() => (deviceID ? onSuccess({ deviceID }) : onFailure({ errorMsg: 'A browser has no id' })))
  }

  getNetworkInfo(onSuccess: (network: { ipAddress: string }) => void): void {
    const ipAddress = deviceFacts()?.ipAddress
    // Without a known address the callback is not called at all.
    if (ipAddress) setTimeout(onSuccess, 0, { ipAddress })
  }

  getServerUrl(onSuccess: (address: string) => void): void {
    setTimeout(onSuccess, 0, this.server.address)
  }

  setServerUrl(address: string, onSuccess: () => void, onFailure: () => void): void {
    // Needs the http or https scheme and no white space; anything else leaves the saved address
    // alone and reports failure.
    const isAddress = /^https?:\/\/\S+$/.test(address)
    if (isAddress) this.server.address = address
    setTimeout(isAddress ? onSuccess : onFailure)
  }

  addActionReceiver(name: string, receiver: ActionReceiver): void {
    // Registering a name again replaces its receiver.
    this.receivers.set(name, receiver)
  }

  overrideBackButton(handler: () => void): void {
    this.pressBack = handler
  }

  hideInBackground(): void {
    document.addEventListener('visibilitychange', () => {
      document.body.style.opacity = document.hidden ? '0' : ''
    })
  }

  reloadApp(): void {
    location.reload()
  }

  private async connect(timeout?: number): Promise<void> {
    // The call and the device's start run side by side, and the start fails if either does. The
    // timeout limits only the call.
    const [{ webContent }] = await Promise.all([this.server.call('connect', {}, timeout), deviceStarted()])
    const install = () => phoneStorage.set(WEB_CONTENT, String(webContent))
    // The new content is recorded before the reload; otherwise the reloaded page would find the
    // same update again.
    const start = () => {
      install()
      this.reloadApp()
    }
    // Told before the contents are compared, so the app has started when an update is offered.
    this.onStarted?.()
    const installed = phoneStorage.get(WEB_CONTENT)
    // A first run has nothing to compare and just records the content. If `/0` is stored and `/1`
    // arrives, the update is offered, and again at later connects until `start` is called.
    if (!installed) install()
    else if (installed !== webContent) this.onDirectUpdate?.({ start })
  }

  private tellDisconnected(): void {
    this.options.onConnectionFailure?.()
    document.dispatchEvent(new Event(this.disconnectionEvent))
  }
}
