import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { deviceFacts, whenDeviceReady } from '@/plugins/device'
import { inTime } from '@/utils/connection/inTime'
import type { AdapterRequest } from '@/utils/connection/messages'
import { readDocument } from '@/utils/documents/readDocument'
import type { DeveloperAddress } from './DeveloperAddress'
import { isRecord, readRecord, serviceError } from './wire'

/** "bridgebuild/bridgeProps.json". */
interface ConnectionProperties {
  CONTEXT_URL: string
  /** "Y": requests go through the phone's own HTTP service, which trusts only the bank's certificate. */
  certPinning?: string
}

type Headers = Record<string, string>
type Form = Record<string, string>

/** Longer than the bank takes on a slow network, shorter than a session. */
const REPLY_LIMIT = 120_000

/** Carries one adapter request to the bank's middleware and brings back the text of its reply. */
export class MiddlewareTransport {
  private readonly root: RootScope
  private readonly services: Uses<'Logger' | 'MBaaS'>
  private readonly developerAddress: DeveloperAddress
  private properties: ConnectionProperties | undefined
  private pinning: 'off' | 'asked' | 'refused' = 'off'

  constructor(root: RootScope, services: Uses<'Logger' | 'MBaaS'>, developerAddress: DeveloperAddress) {
    this.root = root
    this.services = services
    this.developerAddress = developerAddress
  }

  async prepare(): Promise<ConnectionProperties> {
    this.properties = await readDocument<ConnectionProperties>('bridgebuild/bridgeProps.json')
    if (this.properties.certPinning === 'Y' && this.pinning === 'off') whenDeviceReady(() => this.pin())
    return this.properties
  }

  /** Rejected with a failure record when no reply came. */
  async send(request: AdapterRequest): Promise<string> {
    if (!this.properties || this.pinning === 'refused') throw serviceError('UNRESPONSIVE_HOST')
    const post = this.properties.certPinning === 'Y' ? postPinned : postPlainly
    return post(this.address(this.properties), this.form(request), this.headers())
  }

  /** Asked for once a run. A phone that refuses sends nothing from then on. */
  private pin(): void {
    const refuse = () => {
      this.pinning = 'refused'
    }
    this.pinning = 'asked'
    if (window.qtbHTTPS) window.qtbHTTPS.enableSSLPinning(true, () => undefined, refuse)
    else refuse()
  }

  private address({ CONTEXT_URL }: ConnectionProperties): string {
    const { devMode, fields, appVersionDetails } = this.root
    const address = (devMode && this.developerAddress.current) || CONTEXT_URL
    const sessionId = fields.corvaneUserSessionId
    return sessionId && appVersionDetails.enableURLEncrypt === 'true'
      ? `${address};jsessionid=${encodeURIComponent(sessionId)}`
      : address
  }

  private form(request: AdapterRequest): Form {
    if (request.adapter !== 'UploadProfilePicService') return { parameters: JSON.stringify(request) }
    // The photo travels beside the request, not in it as well.
    const [first, ...others] = request.parameters
    const { data: _photo, ...fields } = JSON.parse(String(first)) as Record<string, unknown>
    return {
      parameters: JSON.stringify({ ...request, parameters: [JSON.stringify(fields), ...others] }),
      data: this.root.myProfile.userProfilePicTemp,
    }
  }

  private headers(): Headers {
    return {
      'Content-Type': 'application/x-www-form-urlencoded; charset=utf-8;',
      deviceOS: this.services.MBaaS.isAndroidEnv() ? 'android' : 'iOS',
      osversion: deviceFacts()?.version ?? '',
    }
  }
}

async function postPlainly(address: string, form: Form, headers: Headers): Promise<string> {
  const body = Object.entries(form)
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join('&')
  const exchange = async () => {
    const response = await fetch(address, { method: 'POST', headers, body })
    return { ok: response.ok, text: await response.text() }
  }
  const reply = await inTime(exchange(), REPLY_LIMIT).catch(() => {
    throw serviceError('UNRESPONSIVE_HOST')
  })
  if (!reply.ok) throw readRecord(reply.text) ?? serviceError('UNEXPECTED_ERROR')
  return reply.text
}

async function postPinned(address: string, form: Form, headers: Headers): Promise<string> {
  const answer = new Promise<{ data: string }>((resolve, reject) => {
    if (!window.qtbHTTPS) throw new Error('The phone has no pinned HTTP service')
    window.qtbHTTPS.post(address, form, headers, resolve, reject)
  })
  const reply = await inTime(answer, REPLY_LIMIT).catch((failure: unknown) => {
    throw isRecord(failure) && !(failure instanceof Error) ? failure : serviceError('UNRESPONSIVE_HOST')
  })
  return reply.data
}
