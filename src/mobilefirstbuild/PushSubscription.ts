import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { read, textOrNumber } from '@/utils/connection/blanks'
import type { FailureRecord } from '@/utils/connection/messages'
import type { MobileFirstClient, NotificationCategory } from './MobileFirstClient'
import { NEVER_ASKED, PAUSED, SUBSCRIBED } from './pushStatus'

const ALIAS = 'QTBPush'
const ADAPTER = 'QTBNotificationService'
const EVENT_SOURCE = 'QTBEventSource'

const FOREGROUND = 1

/** Subscribes the phone to the bank's push messages. The messages themselves reach the dashboard's action receiver. */
export class PushSubscription {
  /** Hears that a change has been recorded, or has failed. */
  onOutcome = (): void => {}
  /** Messages come. */
  private pushSubStatus = false
  /** What the server has confirmed last. */
  private isRecorded = false
  /** The customer's last choice was no. A subscription that is still under way is then held back, too. */
  private isUnsubscribeRequested = false

  constructor(
    private readonly root: Pick<RootScope, 'fields' | 'appLiterals'>,
    private readonly services: Uses<'Logger'>,
    private readonly client: Pick<MobileFirstClient, 'push' | 'invokeProcedure' | 'showDialog'>,
  ) {}

  /** Subscribes a customer who has wanted that before, and asks one who was never asked. */
  initPush(): void {
    const { push } = this.client
    push?.whenReadyToSubscribe(() => {
      push.registerEventSource(ALIAS, ADAPTER, EVENT_SOURCE, () => this.pushNotificationReceived())
      this.invokeProcedure(ADAPTER, 'getSubscriptionStatus', '', false)
    })
  }

  getSubscriptionStatus(): boolean {
    return this.pushSubStatus
  }

  doSubscribe(): void {
    this.subscribe(false)
  }

  /** Has the server hold the messages back. The phone stays subscribed. */
  doTempUnSubscribe(): void {
    this.pushSubStatus = false
    this.isUnsubscribeRequested = true
    this.record(PAUSED)
  }

  /**
   * Takes the phone off the event source. What the server has recorded stays, so the next start subscribes it again.
   * @forBanks
   */
  doUnsubscribe(): void {
    const { Logger } = this.services
    this.client.push?.unsubscribe(ALIAS, {
      onSuccess: () => {
        this.pushSubStatus = this.isRecorded = false
        Logger.debug('doUnsubscribeSuccess')
      },
      onFailure: () => Logger.debug('doUnsubscribeFailure'),
    })
  }

  isPushSupported(): boolean {
    const answer = this.client.push?.isPushSupported() ?? false
    this.services.Logger.debug(`isPushSupported: ${answer}`)
    return answer
  }

  /** @forBanks */
  isPushSubscribed(): boolean {
    const answer = this.client.push?.isSubscribed(ALIAS) ?? false
    this.services.Logger.debug(`isPushSubscribed: ${answer}`)
    return answer
  }

  /** The event source wants a receiver, although the action receiver gets the same message. */
  pushNotificationReceived(): void {}

  doSubscribeSuccess(): void {
    this.services.Logger.debug('doSubscribeSuccess')
    if (this.isUnsubscribeRequested) this.doTempUnSubscribe()
    else this.record(SUBSCRIBED)
  }

  doSubscribeFailure(): void {
    this.services.Logger.debug('doSubscribeFailure')
    this.onOutcome()
  }

  invokeProcedure(adapter: string, procedure: string, setSubValue: string, isUpdate: boolean): void {
    const parameters = [this.root.fields.corvaneUserCorporateId, setSubValue]
    this.client.invokeProcedure(
      { adapter, procedure, parameters },
      {
        onSuccess: reply => {
          const { result } = read({ result: textOrNumber }, reply.invocationResult)
          const status = String(result)
          if (isUpdate) this.setSubscribeStatusSuccess(status)
          else this.getSubscribeStatusSuccess(status)
        },
        onFailure: failure => this.subscribeStatusFailure(failure),
      },
    )
  }

  getSubscribeStatusSuccess(status: string): void {
    if (status === NEVER_ASKED) this.ask()
    else if (status === SUBSCRIBED) this.doSubscribe()
  }

  setSubscribeStatusSuccess(status: string): void {
    if ([NEVER_ASKED, SUBSCRIBED, PAUSED].includes(status)) this.isRecorded = status === SUBSCRIBED
    this.settle()
  }

  subscribeStatusFailure({ errorCode }: FailureRecord): void {
    this.services.Logger.info(`The request for the subscription status has failed: ${errorCode}`)
    this.settle()
  }

  getInteractiveCategories(): NotificationCategory[] {
    // The phone may ask before the app's texts are here.
    const texts = this.root.appLiterals.APP?.PUSH ?? { PROCEED: 'Proceed', LINK: 'Link', CANCEL: 'Cancel' }
    return [category('app', texts.PROCEED, texts.CANCEL), category('link', texts.LINK, texts.CANCEL)]
  }

  /** "No" subscribes the phone too: the server then holds the messages back until the customer wants them. */
  private ask(): void {
    const { PUSH, COMMON } = this.root.appLiterals.APP
    this.client.showDialog(PUSH.TITLE, PUSH.QUESTION, [
      { text: COMMON.BUTTON.NO, handler: () => this.subscribe(true) },
      { text: COMMON.BUTTON.YES, handler: () => this.subscribe(false) },
    ])
  }

  private subscribe(isDeclined: boolean): void {
    this.isUnsubscribeRequested = isDeclined
    this.client.push?.subscribe(ALIAS, {
      onSuccess: () => this.doSubscribeSuccess(),
      onFailure: () => this.doSubscribeFailure(),
    })
  }

  private settle(): void {
    this.pushSubStatus = this.isRecorded
    this.onOutcome()
  }

  private record(wanted: string): void {
    this.invokeProcedure(ADAPTER, 'setSubscriptionStatus', wanted, true)
  }
}

function category(id: string, accept: string, refuse: string): NotificationCategory {
  const titles = { [`${id}_ok`]: accept, [`${id}_nok`]: refuse }
  const actions = Object.entries(titles).map(([id, title]) => ({
    id,
    title,
    mode: FOREGROUND,
    destructive: false,
    authenticationRequired: true,
  }))
  const ids = Object.keys(titles)
  return { id, actions, defaultContextActions: ids, minimalContextActions: ids }
}
