/*
 * Posts JSON to the simulated server and returns the record it replies with. Every kind of failure
 * is rejected as a record with an error code or the server's own fields, so callers need not tell
 * exceptions apart.
 */
import type { FailureRecord } from '@/utils/connection/messages'
import { readRecord, type JsonRecord } from '@/utils/connection/records'
import { phoneStorage } from '@/utils/store/phoneStorage'

const ADDRESS = 'mobilefirst.server'
/**
 * In milliseconds: five minutes.
 */
const DEFAULT_LIMIT = 300_000

/**
 * One shared object, which `Realm` recognises by identity, so it must be thrown as it is.
 */
export const NOT_REACHED: FailureRecord = {
  errorCode: 'UNRESPONSIVE_HOST',
  errorMsg: 'The server is not reached',
}

/** The client's line to its server, which knows the phone by a cookie. */
export class Server {
  get address(): string {
    // Without a saved address, `api` is resolved against the page's own address.
    return phoneStorage.get(ADDRESS) ?? new URL('api', location.href).href
  }

  set address(address: string) {
    phoneStorage.set(ADDRESS, address)
  }

  addressOf(call: string): string {
    return `${this.address}/${call}`
  }

  /** Rejected with a failure record. */
  async call(name: string, content = {}, timeout = DEFAULT_LIMIT): Promise<JsonRecord> {
    let response: Response, text: string
    try {
      // The signal also covers reading the body, not just the wait for headers.
      const request = { method: 'POST', body: JSON.stringify(content), signal: AbortSignal.timeout(timeout) }
      response = await fetch(this.addressOf(name), request)
      text = await response.text()
    } catch (reason) {
      if ((reason as Error).name !== 'TimeoutError') throw NOT_REACHED
      throw { errorCode: 'REQUEST_TIMEOUT', errorMsg: `${this.address} has not replied`, isSuccessful: false }
    }
    const answer = readRecord(text)
    // The copy leaves `NOT_REACHED` unchanged. An error status of 500 without a readable record
    // gives its code and message plus `status: 500`.
    if (!response.ok || !answer) throw { ...(answer ?? NOT_REACHED), status: response.status }
    return answer
  }
}
