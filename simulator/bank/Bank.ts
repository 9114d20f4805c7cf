import dayjs from 'dayjs'
import type { ResponseRecord, ServerReply } from '../../src/utils/connection/messages'
import { accessCodesFor } from './accessCodes'
import { noteActivity } from './activities/activities'
import { deedOf } from './activities/deeds'
import { Refusal, type Call, type OpenCall } from './adapter'
import { adapters, features, isAdapter, owners, type AdapterName } from './adapters'
import { checkRepeated } from './authorisation'
import { sampleCustomers, type Customer } from './customers'
import { asOf, today } from './dates'
import { DROPPED, failures, type FailureKind, type RawReply } from './failures'
import { strangeToHost } from './hostNames'
import { otherwise } from './otherwise'
import { Sessions, type Session } from './Sessions'
import { challenge, type ChallengeKind } from './signIn/stepUp'
import { sparsely } from './sparse'
import { transfers } from './transfers/feature'
import { readRequest, writeReply, type BankRequest } from './wire'

type Order = FailureKind | 'replyLost' | Promise<void>

/** Scheduled transfers end a day, before anything is done on the next. */
const turns = [transfers, ...features.filter(feature => feature !== transfers)]

/**
 * The bank's middleware, with customers and money of its own. What is to go wrong is ordered before the app asks:
 *
 *     bank.failNext('AuthenticationService', 'notJson')
 *     bank.failNext('SelfFundsTransferSubmitService', 'replyLost') // carried out, but the app never hears of it
 *     const release = bank.holdNext('AuthenticationService') // nothing happens until release() is called
 *     bank.challengeNext('JSONLocationService', 'SMS_OTP') // answered when the signed-in customer has given more proof
 */
export class Bank {
  readonly customers: Customer[] = []
  readonly sessions = new Sessions()
  private lastDay = today()
  private readonly orders = new Map<string, Order[]>()
  private readonly challenges = new Map<string, ChallengeKind>()
  /** A browser posts a form again, unasked, when it finds its connection cut: that is no second request. */
  private readonly lastReplies = new WeakMap<Session, { form: string; reply: RawReply }>()

  /** `speaksOtherwise`: as another bank may answer, in few words and in other forms. */
  constructor(private readonly speaksOtherwise = false) {
    const customers = [...sampleCustomers(), ...features.flatMap(feature => feature.customers?.() ?? [])]
    for (const customer of customers) this.enrol(customer)
    for (const feature of features) feature.samples?.(this)
  }

  enrol(customer: Customer): void {
    if (this.customers.some(({ userId }) => userId === customer.userId)) {
      throw new Refusal(`The user ID ${customer.userId} is taken.`)
    }
    customer.menuOptions = accessCodesFor(customer)
    this.customers.push(customer)
  }

  /** One who is known to be there, as the sample customers are. */
  customer(userId: string): Customer {
    const customer = this.customers.find(one => one.userId === userId)
    if (!customer) throw new Error(`The simulated bank has no customer "${userId}".`)
    return customer
  }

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
    if (!isAdapter(name)) {
      console.warn(`The simulated bank has no adapter "${name}".`)
      return failures.procedureError
    }

    sessKey ||= this.sessions.keyOfPasswordChallenge(request.fields.mbparam)
    const order = this.orders.get(name)?.shift()
    if (order instanceof Promise) await order
    else if (order && order !== 'replyLost') {
      const failure = failures[order]
      return Array.isArray(failure) ? send(writeReply(failure, this.sessions.find(sessKey))) : failure
    }

    const session = this.sessions.find(sessKey)
    const refusal = strangeToHost(name, request.fields)
    if (refusal) return send(writeReply(refusal, session))
    const last = session && this.lastReplies.get(session)
    if (last?.form === form) return last.reply
    const reply = send(this.serve(name, request, sessKey))
    if (session && request.fields.USER_REQUEST_ID) this.lastReplies.set(session, { form, reply })
    return order === 'replyLost' ? DROPPED : reply
  }

  /** The reply to a request that has arrived whole. */
  serve(name: AdapterName, request: Omit<BankRequest, 'adapter'>, sessKey: string): ServerReply {
    const reply = this.replyTo(name, request, sessKey)
    return this.speaksOtherwise ? otherwise(name, reply) : reply
  }

  private replyTo(name: AdapterName, request: Omit<BankRequest, 'adapter'>, sessKey: string): ServerReply {
    this.catchUp()
    const call: OpenCall = { bank: this, sessKey, ...request }
    this.sessions.noteArrival(sessKey, request.fields.mbparam)
    try {
      const records = this.challenged(name, call) ?? this.run(name, call)
      return writeReply(records, call.session)
    } catch (error) {
      if (!(error instanceof Refusal)) throw error
      return writeReply([error.record], call.session)
    }
  }

  /** Day by day, so that nothing is paid with money that came in later. */
  private catchUp(): void {
    const takeTurns = () => {
      for (const feature of turns) feature.catchUp?.(this)
    }
    for (; this.lastDay < today(); this.lastDay = dayjs(this.lastDay).add(1, 'day').toDate()) {
      asOf(dayjs(this.lastDay).add(1, 'day').toDate(), takeTurns)
    }
    takeTurns()
  }

  /** What is answered in place of an adapter for which a challenge is ordered. */
  private challenged(name: AdapterName, call: OpenCall): ResponseRecord[] | undefined {
    const kind = this.challenges.get(name)
    if (!kind) return undefined
    this.challenges.delete(name)
    // The request's token is an old one by the time that it goes on.
    const goOn = () => this.run(name, { ...call, fields: { ...call.fields, mbparam: undefined } })
    return challenge(this.signedIn(call).session, kind, goOn)
  }

  private run(name: AdapterName, call: OpenCall): ResponseRecord[] {
    const adapter = adapters[name]
    const records = typeof adapter === 'function' ? this.ask(adapter, call) : adapter.open(call)
    const deed = deedOf(name, records)
    if (deed && call.session) noteActivity(call.session.user, ...deed)
    return this.speaksOtherwise || call.session?.customer.isSparse
      ? sparsely(records, owners.get(name))
      : records
  }

  private ask(adapter: (call: Call) => ResponseRecord[], call: OpenCall): ResponseRecord[] {
    const own = this.signedIn(call)
    checkRepeated(adapter, own)
    return adapter(own)
  }

  private signedIn(call: OpenCall): Call {
    return Object.assign(call, { session: this.sessions.continueSignedIn(call) })
  }
}

const send = (reply: ServerReply): RawReply => ({ status: 200, body: JSON.stringify(reply) })
