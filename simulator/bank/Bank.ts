import type { ResponseRecord } from '../../src/utils/connection/messages'
import { Refusal, type Adapter, type OpenCall } from './adapter'
import { adapters, type AdapterName } from './adapters'
import { sampleCustomers } from './customers'
import { failures, type DROPPED, type FailureKind, type RawReply } from './failures'
import { Sessions } from './Sessions'
import { readRequest, writeReply } from './wire'

/**
 * The bank's middleware, with customers and money of its own. What is to go wrong is ordered before the app asks:
 *
 *     bank.failNext('AuthenticationService', 'notJson')
 *     const release = bank.holdNext('AuthenticationService') // nothing happens until release() is called
 */
export class Bank {
  readonly customers = sampleCustomers()
  readonly sessions = new Sessions()
  private readonly orders = new Map<string, (FailureKind | Promise<void>)[]>()

  failNext(adapter: AdapterName, kind: FailureKind): void {
    this.order(adapter, kind)
  }

  holdNext(adapter: AdapterName): () => void {
    let release = () => {}
    this.order(adapter, new Promise(resolve => (release = resolve)))
    return release
  }

  private order(adapter: AdapterName, order: FailureKind | Promise<void>): void {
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

    const order = this.orders.get(name)?.shift()
    if (order instanceof Promise) await order
    else if (order) {
      const failure = failures[order]
      return Array.isArray(failure) ? send(failure, this.sessions.find(sessKey)) : failure
    }

    const call: OpenCall = { bank: this, sessKey, ...request }
    try {
      return send(this.run(adapter, call), call.session)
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
