/*
 * Turns an adapter request into a form post and gives back the reply as text. `prepare` has to
 * finish first: it reads the connection properties and chooses between the plain and the pinned
 * way of posting. `send` then puts together address, form and headers, and logs a reason when the
 * post fails. `postPlainly` can also be used alone and keeps no state between calls.
 */
import type { RootScope, SessionRecord } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { deviceFacts } from '@/plugins/device'
import '@/plugins/QTBSSLPlugin'
import { REPLY_LIMIT } from '@/utils/connection/inTime'
import { TOO_LARGE, type AdapterRequest, type FailureRecord } from '@/utils/connection/messages'
import { readRecord } from '@/utils/connection/records'
import { saysYes } from '@/utils/documents/saysYes'
import { notReached } from './failures'
import { pinsCertificate, readConnectionProperties, type ConnectionProperties } from './properties'

type Fields = Record<string, string>

export const FORM = { 'Content-Type': 'application/x-www-form-urlencoded; charset=utf-8;' }

/** Carries one adapter request to the bank's middleware and brings back the text of its reply. */
export class MiddlewareTransport {
  private readonly root: RootScope
  private readonly services: Uses<'Logger' | 'MBaaS'>
  /**
   * A function, so an address that changes later counts from the next request on.
   */
  private readonly developerAddress: () => string | undefined
  private properties: ConnectionProperties | undefined
  private post = postPlainly

  constructor(
    root: RootScope,
    services: Uses<'Logger' | 'MBaaS'>,
    developerAddress: () => string | undefined,
  ) {
    this.root = root
    this.services = services
    this.developerAddress = developerAddress
  }

  async prepare(): Promise<ConnectionProperties> {
    const properties = await readConnectionProperties()
    // The module for pinning is loaded only when it is needed. Once the pinned post is in place,
    // later calls of `prepare` keep it.
    if (pinsCertificate(properties) && this.post === postPlainly)
      this.post = (await import('./pinnedPost')).pinnedPost()
    // Set last, so `send` refuses to work until the right way of posting is in place.
    return (this.properties = properties)
  }

  /** Rejected with a failure record when no reply came. */
  async send(request: AdapterRequest, session: SessionRecord): Promise<string> {
    if (!this.properties) throw notReached()
    const address = this.address(this.properties, session)
    try {
      return await this.post(address, this.form(request), this.headers())
    } catch (failure) {
      // A failure without a status means that no HTTP answer came, so the log can only list likely
      // causes.
      const { status } = failure as FailureRecord
      // Where the browser lets nothing through, it is the only one to know why.
      const reason = status
        ? `status ${status}`
        : 'offline, a wrong CONTEXT_URL, no leave for this origin, or no answer in time'
      // The part after `;` holds the session id, which is kept out of the log.
      this.services.Logger.info(`No reply from ${address.split(';')[0]}: ${reason}`)
      throw failure
    }
  }

  private address({ CONTEXT_URL }: ConnectionProperties, session: SessionRecord): string {
    const { devMode, appVersionDetails } = this.root
    // The developer's address counts only in `devMode`, and an empty one falls back to
    // `CONTEXT_URL`.
    const address = (devMode && this.developerAddress()) || CONTEXT_URL
    const sessionId = session.corvaneUserSessionId
    // Needs both a session id and the setting: `/middleware` with the id `abc` becomes
    // `/middleware;jsessionid=abc`.
    return sessionId && saysYes(appVersionDetails.enableURLEncrypt)
      ? `${address};jsessionid=${sessionId}`
      : address
  }

  private form(request: AdapterRequest): Fields {
    if (request.adapter !== 'UploadProfilePicService') return { parameters: JSON.stringify(request) }
    // The photo travels beside the request, not in it as well.
    const [first, ...others] = request.parameters
    // Parses a copy and leaves `data` out of it, so the caller's request keeps its photo. The one
    // sent is taken from the profile.
    const { data: _photo, ...fields } = JSON.parse(String(first)) as Record<string, unknown>
    return {
      parameters: JSON.stringify({ ...request, parameters: [JSON.stringify(fields), ...others] }),
      data: this.root.myProfile.userProfilePicTemp,
    }
  }

  private headers(): Fields {
    return {
      ...FORM,
      deviceOS: this.services.MBaaS.isAndroidEnv() ? 'android' : 'iOS',
      osversion: deviceFacts()?.version ?? '',
    }
  }
}

/** A slow line may take as long as it needs. Only a request that doesn't get on, on its way there or back, is given up. */
export function postPlainly(address: string, form: Fields, headers: Fields): Promise<string> {
  // Only values are encoded, so names must be plain words. A value `A&B` goes out as `A%26B` and
  // can't be read as two fields.
  const body = Object.entries(form)
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join('&')
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest()
    let limit: ReturnType<typeof setTimeout> | undefined
    // Each sign of progress starts the limit anew, so it measures silence and not the whole
    // duration.
    const wait = () => {
      clearTimeout(limit)
      // `abort` also ends in `onloadend`, where the status is then 0 and the promise is rejected.
      limit = setTimeout(() => request.abort(), REPLY_LIMIT)
    }
    request.upload.onprogress = request.onprogress = wait
    // Runs after success, error and abort alike, so the promise is settled in this one place.
    request.onloadend = () => {
      clearTimeout(limit)
      // A reply that is cut short leaves neither.
      const { status, responseText: text } = request
      // Rejected with the status alone, whatever the body says.
      if (status === TOO_LARGE) reject({ status })
      else if (status >= 200 && status < 300) resolve(text)
      else reject({ ...(readRecord(text) ?? notReached()), ...(status && { status }) })
    }
    // Headers can be set only after `open`.
    request.open('POST', address)
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value)
    // Started before sending, so a connection that never gets going is given up too.
    wait()
    request.send(body)
  })
}
