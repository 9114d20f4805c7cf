import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { deviceFacts, whenDeviceReady } from '@/plugins/device'
import '@/plugins/QTBSSLPlugin'
import { inTime } from '@/utils/connection/inTime'
import { TOO_LARGE, type AdapterRequest } from '@/utils/connection/messages'
import { isRecord, readRecord } from '@/utils/connection/records'
import { noResult, notReached } from './failures'
import { readConnectionProperties, type ConnectionProperties } from './properties'

type Fields = Record<string, string>

export const FORM = { 'Content-Type': 'application/x-www-form-urlencoded; charset=utf-8;' }

/** Longer than the bank takes on a slow network, shorter than a session. */
const REPLY_LIMIT = 120_000

/** Carries one adapter request to the bank's middleware and brings back the text of its reply. */
export class MiddlewareTransport {
  private readonly root: RootScope
  private readonly services: Uses<'Logger' | 'MBaaS'>
  private readonly developerAddress: () => string | undefined
  private properties: ConnectionProperties | undefined
  private pinning: 'off' | 'asked' | 'refused' = 'off'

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
    this.properties = await readConnectionProperties()
    if (this.properties.certPinning === 'Y' && this.pinning === 'off') whenDeviceReady(() => this.pin())
    return this.properties
  }

  /** Rejected with a failure record when no reply came. */
  async send(request: AdapterRequest): Promise<string> {
    if (!this.properties || this.pinning === 'refused') throw notReached()
    const post = this.properties.certPinning === 'Y' ? postPinned : postPlainly
    const answer = post(this.address(this.properties), this.form(request), this.headers())
    return inTime(answer, REPLY_LIMIT, noResult(this.root))
  }

  /** Asked for once a run. A phone that refuses sends nothing from then on. */
  private pin(): void {
    this.pinning = 'asked'
    const refuse = () => {
      this.pinning = 'refused'
    }
    window.qtbHTTPS.enableSSLPinning(true, () => undefined, refuse)
  }

  private address({ CONTEXT_URL }: ConnectionProperties): string {
    const { devMode, fields, appVersionDetails } = this.root
    const address = (devMode && this.developerAddress()) || CONTEXT_URL
    const sessionId = fields.corvaneUserSessionId
    return sessionId && appVersionDetails.enableURLEncrypt === 'true'
      ? `${address};jsessionid=${sessionId}`
      : address
  }

  private form(request: AdapterRequest): Fields {
    if (request.adapter !== 'UploadProfilePicService') return { parameters: JSON.stringify(request) }
    // The photo travels beside the request, not in it as well.
    const [first, ...others] = request.parameters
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

export async function postPlainly(address: string, form: Fields, headers: Fields): Promise<string> {
  const body = Object.entries(form)
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join('&')
  const response = await fetch(address, { method: 'POST', headers, body }).catch(() => {
    throw notReached()
  })
  // A reply that is cut short is read as none.
  const text = await response.text().catch(() => '')
  if (response.status === TOO_LARGE) throw { status: TOO_LARGE }
  if (!response.ok) throw readRecord(text) ?? notReached()
  return text
}

function postPinned(address: string, form: Fields, headers: Fields): Promise<string> {
  return new Promise((resolve, reject) => {
    const fail = (failure: unknown) =>
      reject(isRecord(failure) && !(failure instanceof Error) ? failure : notReached())
    window.qtbHTTPS.post(address, form, headers, ({ data }) => resolve(data), fail)
  })
}
