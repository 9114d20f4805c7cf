import { markRaw } from 'vue'
import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import type { EngineReply } from '@/utils/connection/messages'
import { call } from '@/utils/expressions/expressions'
import type { EventEntry } from '../workflow'
import type { BankConnection, Outcome } from './BankConnection'
import type { RaisedEvent } from './events'
import type { Messages } from './Messages'
import type { RequestParameters } from './RequestParameters'

/** Carries an event to its adapter and back. The page that follows is the event's own matter. */
export class AdapterCalls {
  constructor(
    private readonly root: RootScope,
    private readonly services: Uses<'Logger' | 'MBaaS'>,
    private readonly parameters: RequestParameters,
    private readonly bank: BankConnection,
    private readonly messages: Messages,
  ) {}

  /** When the phone can't seal a request, nothing is sent. */
  async buildParameters(entry: EventEntry): Promise<unknown[]> {
    const encrypt = Boolean(entry.encryptionEnabled && this.services.MBaaS.enableEncryption())
    try {
      return await this.parameters.getModelParameters(entry, encrypt)
    } catch (failure) {
      this.messages.showError(this.messages.texts.CUSTOM_PROCEDURE_INVOCATION_ERROR)
      throw failure
    }
  }

  /** `onReady` runs when the request has been built and is about to go out. */
  async call(entry: EventEntry, event: RaisedEvent, onReady?: () => void): Promise<Outcome> {
    const parameters = await this.buildParameters(entry)
    onReady?.()
    const outcome = await this.bank.invokeMFPHTTPService({
      adapter: entry.action ?? '',
      procedure: 'processRequest',
      parameters,
    })
    if (!outcome) {
      event.list.next = undefined
      return undefined
    }

    event.isAnswered = true
    const { Logger } = this.services
    if (outcome.reply) this.parameters.setMbParam(markRaw(outcome.reply))
    this.root.currentResponseCount += 1
    if ('error' in outcome) {
      Logger.fatal('Error in MFP invocation :')
      Logger.fatal('Service invocation returned an error')
    } else {
      this.callBack(event, outcome.reply)
      Logger.info('Service invocation was successful')
    }
    return outcome
  }

  /** A call-back that fails keeps nobody from the page that follows. */
  private callBack({ eventName, callback }: RaisedEvent, reply: EngineReply): void {
    if (!callback) return
    const { Logger } = this.services
    Logger.info(` call Back envoked ${callback} for Event  ${eventName}`)
    try {
      call(this.root, callback.replace(/^[^.]*\./, ''), reply)
    } catch {
      Logger.fatal(`The call back ${callback} failed`)
    }
  }
}
