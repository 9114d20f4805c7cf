import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import type { EngineReply, ExternalServiceResponse } from '@/utils/connection/messages'
import type { EventEntry } from '../workflow'
import type { AdapterCalls } from './AdapterCalls'
import type { RaisedEvent } from './events'

/** Takes in the replies of one server outside the bank. */
interface ReplyHandler {
  init(reply: ExternalServiceResponse, apiEndpoint: string): void
}

/** Calls servers that are not the bank's. The page stays and nothing is shown. */
export class ExternalCalls {
  constructor(
    private readonly root: Pick<RootScope, 'analytics'>,
    private readonly services: Uses<'Logger' | 'TemplateProcessor' | 'HTTPConnector'>,
    private readonly adapters: AdapterCalls,
  ) {}

  async call(entry: EventEntry, event: RaisedEvent): Promise<EngineReply> {
    const { Logger, TemplateProcessor, HTTPConnector } = this.services
    const { action = '', apiEndpoint = '', method = '' } = entry
    const [fields] = await this.adapters.buildParameters(entry, event)
    const server = TemplateProcessor.getServerConfigForServiceName(action)
    if (!server) {
      Logger.fatal(`Server configuration missing for the action :${action}`)
      Logger.fatal(
        'Aborting action now. Check your configuration in navigation/externalServersConfig.json and try again',
      )
      return Promise.reject()
    }
    const { protocol, host, port, apiEndpoints, serviceFactoryHandler } = server
    const { deviceProfile, userProfile } = this.root.analytics
    let reply: ExternalServiceResponse
    try {
      reply = await HTTPConnector.invokeService({
        service: { protocol, host, port, apiEndpoint: apiEndpoints[apiEndpoint] ?? '' },
        method,
        data: { ...(fields as object), analytics: [deviceProfile, userProfile] },
      })
    } catch (failure) {
      Logger.info('HTTP service invocation failed : ')
      throw failure
    }
    Logger.info('Invoked HTTP service successfuly : ')
    const handler = Reflect.get(this.services, serviceFactoryHandler[0] ?? '') as ReplyHandler | undefined
    handler?.init(reply, apiEndpoint)
    return reply as ExternalServiceResponse & EngineReply
  }
}
