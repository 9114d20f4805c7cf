import type { Uses } from '@/controllers/Services'
import type { HTTPConnectorOperations } from '@/utils/connection/HTTPConnector'
import { inTime } from '@/utils/connection/inTime'
import type { ExternalServiceRequest, ExternalServiceResponse } from '@/utils/connection/messages'

const CAMPAIGN_SERVER = {
  protocol: 'https',
  host: import.meta.env.VITE_CAMPAIGN_HOST,
  port: 8080,
  apiEndpoint: '/',
}

const REPLY_LIMIT = 60_000
const NO_RESPONSE: ExternalServiceResponse = { status: 0, data: null }

/** Plain requests to servers outside the bank. The caller gets the response as it came. */
export class HTTPMiddlewareImpl implements HTTPConnectorOperations {
  private readonly services: Uses<'Logger'>

  constructor(services: Uses<'Logger'>) {
    this.services = services
  }

  /** Tries out the campaign server. Nobody has to wait for its answer. @forBanks */
  async setupHTTPConnectivity(): Promise<void> {
    const { Logger } = this.services
    this.invokeService({ service: CAMPAIGN_SERVER, method: 'GET', data: {} }).then(
      ({ status }) => Logger.info(`Campaign server ping: ${status}`),
      ({ status }: ExternalServiceResponse) => Logger.info(`Campaign server ping error: ${status}`),
    )
  }

  /** Rejected with the response of a failure; its status is 0 when none came. */
  async invokeService({ service, method, data }: ExternalServiceRequest): Promise<ExternalServiceResponse> {
    const { protocol, host, port, apiEndpoint } = service
    const address = `${protocol}://${host}:${port}${apiEndpoint}${queryOf(data)}`
    const response = await inTime(exchange(address, method), REPLY_LIMIT).catch(() => NO_RESPONSE)
    if (response.status < 200 || response.status > 299) throw response
    return response
  }

  disconnect(): void {}
}

async function exchange(address: string, method: string): Promise<ExternalServiceResponse> {
  const response = await fetch(address, { method })
  return { status: response.status, data: decoded(await response.text()) }
}

function decoded(body: string): unknown {
  try {
    return JSON.parse(body)
  } catch {
    return body
  }
}

/** Every member is one parameter; a record or a list goes as JSON text. */
function queryOf(data: unknown): string {
  const query = new URLSearchParams()
  for (const [name, value] of Object.entries(data ?? {})) {
    if (value === undefined || value === null) continue
    query.set(name, typeof value === 'object' ? JSON.stringify(value) : String(value))
  }
  const text = query.toString()
  return text && `?${text}`
}
