import type { ResponseRecord } from '../../src/utils/connection/messages'
import { Refusal, type Adapter, type OpenCall } from './adapter'
import { adapters, type AdapterName } from './adapters'
import { sampleCustomers } from './customers'
import { DROPPED, failures, type FailureKind, type RawReply } from './failures'
import { Sessions, type Session } from './Sessions'
import { challenge, type ChallengeKind } from './signIn/stepUp'
import { sparsely } from './sparse'
import { Transfers } from './transfers/transfers'
import { readRequest, writeReply } from './wire'

type Order = FailureKind | 'replyLost' | Promise<void>

/**
 * The bank's middleware, with customers and money of its own. What is to go wrong is ordered before the app asks:
 *
 *     bank.failNext('AuthenticationService', 'notJson')
 *     bank.failNext('SelfFundsTransferSubmitService', 'replyLost') // carried out, but the app never hears of it
 *     const release = bank.holdNext('AuthenticationService') // nothing happens until release() is called
 *     bank.challengeNext('JSONLocationService', 'SMS_OTP') // answered when the signed-in customer has given more proof
 */
export class Bank {
  readonly customers = sampleCustomers()
  readonly sessions = new Sessions()
  readonly transfers = new Transfers()
  private readonly orders = new Map<string, Order[]>()
  private readonly challenges = new Map<string, ChallengeKind>()
  /** A browser posts a form again, unasked, when it finds its connection cut: that is no second request. */
  private readonly lastReplies = new WeakMap<Session, { form: string; reply: RawReply }>()

  failNext(adapter: AdapterName, kind: FailureKind | 'replyLost'): void {
    this.order(adapter, kind)
  }

  holdNext(adapter: AdapterName): () => void {
    let release = () => {}
    this.order(adapter, new Promise(resolve => (release = resolve)))
    return release
  }

  challengeNext(adapter: AdapterName, kind: ChallengeKind): void {
    this.challenges.set(adapter, kind)
  }

  private order(adapter: AdapterName, order: Order): void {
    this.orders.set(adapter, [...(this.orders.get(adapter) ?? []), order])
  }

  /** Answers one form that the app has posted to the address of a session. */
  async answer(form: string, sessKey: string): Promise<RawReply | typeof DROPPED> {
    const { adapter: name, ...request } = await readRequest(form)
    const adapter: Adapter | undefined = Object.hasOwn(adapters, name)
      ? adapters[name as AdapterName]
      : undefined
    if (!adapter) {
      console.warn(`The simulated bank has no adapter "${name}".`)
      return failures.procedureError
    }

    sessKey ||= this.sessions.keyOfPasswordChallenge(request.fields.mbparam)
    const order = this.orders.get(name)?.shift()
    if (order instanceof Promise) await order
    else if (order && order !== 'replyLost') {
      const failure = failures[order]
      return Array.isArray(failure) ? send(failure, this.sessions.find(sessKey)) : failure
    }

    const session = this.sessions.find(sessKey)
    const last = session && this.lastReplies.get(session)
    if (last?.form === form) return last.reply
    this.transfers.payWhatIsDue()
    const reply = this.reply(this.afterChallenge(name) ?? adapter, { bank: this, sessKey, ...request })
    if (session && request.fields.USER_REQUEST_ID) this.lastReplies.set(session, { form, reply })
    return order === 'replyLost' ? DROPPED : reply
  }

  /** What stands in for an adapter while a challenge is ordered for it. */
  private afterChallenge(name: string): Adapter | undefined {
    const kind = this.challenges.get(name)
    if (!kind) return undefined
    this.challenges.delete(name)
    // The request's token is an old one by the time that it goes on.
    const goOn = (call: OpenCall) =>
      this.run(adapters[name as AdapterName], { ...call, fields: { ...call.fields, mbparam: undefined } })
    return call => challenge(call.session, kind, () => goOn(call))
  }

  private reply(adapter: Adapter, call: OpenCall): RawReply {
    try {
      const records = this.run(adapter, call)
      return send(call.session?.customer.isSparse ? sparsely(records) : records, call.session)
    } catch (error) {
      if (!(error instanceof Refusal)) throw error
      return send([error.record], call.session)
    }
  }

  private run(adapter: Adapter, call: OpenCall): ResponseRecord[] {
    if (typeof adapter !== 'function') return adapter.open(call)
    const session = this.sessions.continueSignedIn(call.sessKey, call.fields.mbparam)
    return adapter(Object.assign(call, { session }))
  }
}

function send(...reply: Parameters<typeof writeReply>): RawReply {
  return { status: 200, body: JSON.stringify(writeReply(...reply)) }
}
