import type { Services } from '@/controllers/Services'
import type { ExternalServer, ExternalServersDocument } from './workflow'

export declare class ServerConfigProcessor {
  constructor(services: Services)
  init(): Promise<ExternalServersDocument>
  getAllServerConfig(): ExternalServersDocument
  getServerConfigForServiceName(name: string): ExternalServer | undefined
}
