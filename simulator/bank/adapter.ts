import type { ResponseRecord } from '../../src/utils/connection/messages'
import type { Bank } from './Bank'
import type { Session, Shown } from './Sessions'

/** The fields of a request, each as text. */
export type Fields = Partial<Record<string, string>>

export interface OpenCall {
  bank: Bank
  fields: Fields
  /** The photo of a picture upload, in Base64. */
  photo?: string
  /** The session that the request names, which may be over. */
  sessKey: string
  /** The session that the reply carries on, if the adapter gives one. */
  session?: Session
  /** What the customer had on screen, by the token of the request. */
  shown?: Shown
}

export interface Call extends OpenCall {
  session: Session
}

/**
 * One service of the bank: gives the records of its reply, or throws a `Refusal`. It is called for signed-in
 * customers only, unless it is `open`.
 */
export type Adapter = ((call: Call) => ResponseRecord[]) | { open(call: OpenCall): ResponseRecord[] }

/** Why the bank doesn't do what was asked. The record tells the app, a text the customer. */
export class Refusal extends Error {
  readonly record: ResponseRecord

  constructor(reason: string | ResponseRecord) {
    super(typeof reason === 'string' ? reason : 'Refused')
    this.record = typeof reason === 'string' ? { errorMessage: reason } : reason
  }
}

/** The same request may succeed later. */
export class RefusalForNow extends Refusal {}
