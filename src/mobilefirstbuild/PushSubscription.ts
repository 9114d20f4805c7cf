import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import type { MobileFirstClient, NotificationCategory } from './MobileFirstClient'
import { NEVER_ASKED, PAUSED, SUBSCRIBED } from './pushStatus'

const ALIAS = 'QTBPush'
const ADAPTER = 'QTBNotificationService'
const EVENT_SOURCE = 'QTBEventSource'

const FOREGROUND = 1

/** Subscribes the phone to the bank's push messages. The messages themselves reach the dashboard's action receiver. */
export class PushSubscription {
  /** The server has recorded the subscription. */
  private pushSubStatus = false
  /** The customer has said no, and the server has not been told yet. */
  private isUnsubscribeRequested = false

  constructor(
    private readonly root: Pick<RootScope, 'fields' | 'appLiterals'>,
    private readonly services: Uses<'Logger'>,
    private readonly client: Pick<MobileFirstClient, 'push' | 'invokeProcedure' | 'showDialog'>,
  ) {}

  initPush(): void {
    const { push } = this.client
    push?.whenReadyToSubscribe(() => {
      push.registerEventSource(ALIAS, ADAPTER, EVENT_SOURCE, () => {})
      this.invokeProcedure('getSubscriptionStatus', '', status => {
        if (status === NEVER_ASKED) this.ask()
        else if (status === SUBSCRIBED) this.doSubscribe()
      })
    })
  }

  getSubscriptionStatus(): boolean {
    return this.pushSubStatus
  }

  doSubscribe(): void {
    this.subscribe(false)
  }

  doTempUnSubscribe(): void {
    this.pushSubStatus = false
    this.isUnsubscribeRequested = false
    this.record(PAUSED)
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
    const { Logger } = this.services
    this.isUnsubscribeRequested = isDeclined
    this.client.push?.subscribe(ALIAS, {
      onSuccess: () => {
        Logger.debug('doSubscribeSuccess')
        if (this.isUnsubscribeRequested) this.doTempUnSubscribe()
        else this.record(SUBSCRIBED)
      },
      onFailure: () => Logger.debug('doSubscribeFailure'),
    })
  }

  private record(wanted: string): void {
    this.invokeProcedure('setSubscriptionStatus', wanted, status => {
      if ([NEVER_ASKED, SUBSCRIBED, PAUSED].includes(status)) this.pushSubStatus = status === SUBSCRIBED
    })
  }

  private invokeProcedure(procedure: string, value: string, receive: (status: string) => void): void {
    const parameters = [this.root.fields.corvaneUserCorporateId, value]
    this.client.invokeProcedure(
      { adapter: ADAPTER, procedure, parameters },
      {
        onSuccess: ({ invocationResult }) => receive(String(invocationResult.result)),
        onFailure: ({ errorCode }) => this.services.Logger.info(`${procedure} has failed: ${errorCode}`),
      },
    )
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
