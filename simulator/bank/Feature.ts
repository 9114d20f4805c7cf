import type { ResponseRecord } from '../../src/utils/connection/messages'
import type { Adapter } from './adapter'
import type { AdapterName } from './adapters'
import type { Bank } from './Bank'
import type { Customer } from './customers'

/**
 * All that the bank knows of a feature, which `features.ts` names. Features use each other's state (`state.ts`) and
 * functions, but never this record. They have their turns by the alphabet, after the scheduled transfers of the day before.
 */
export interface Feature {
  /** Under the names by which the app's workflows call them. */
  adapters: Record<string, Adapter>
  /** The codes of its menu entries, which every customer holds. */
  accessCodes?: string[]
  /** The codes of its menu entries for companies, whose requests have approvers. */
  companyAccessCodes?: string[]
  /** Members of its replies without which a customer can still do everything. `sparse` isn't sent them, nor is anybody by the other bank. */
  optionalMembers?: string[]
  /** Members that also say something when they are empty: they are sent all the same. */
  tellingMembers?: string[]
  /** Sample customers who are there for this feature's sake. */
  customers?(): Customer[]
  /** Fills its state when the bank opens. Every sample customer is there by then. */
  samples?(bank: Bank): void
  /** Does what has become due since the last request. */
  catchUp?(bank: Bank): void
  /**
   * Asks its adapters for the replies that stand in for them where there is no bank. Only those need naming that take
   * fields or come after another: the others are asked anyway.
   */
  stubs?(visit: Visit): void
}

/** A visit to a bank that has just opened, and that no other feature sees. */
export interface Visit {
  bank: Bank
  /** `retail`, who is signed in when it begins. */
  customer: Customer
  /** Gives the records of the reply, and fails on a refusal. What the bank wants authorised is then authorised. */
  ask(adapter: AdapterName | (string & {}), fields?: object): ResponseRecord[]
  signIn(userId: string): void
}
