/*
 * Reads the document of external servers into memory and answers from that copy, whole or by
 * service name; until init has resolved, the answers come from an empty document.
 */
import { markRaw } from 'vue'
import type { Uses } from '@/controllers/Services'
import { readDocument } from '@/utils/documents/readDocument'
import type { ExternalServer, ExternalServersDocument } from './workflow'

/** Knows the servers outside the bank. */
export class ServerConfigProcessor {
  private readonly services: Uses<'Logger'>
  private servers: ExternalServersDocument = {}

  constructor(services: Uses<'Logger'>) {
    this.services = services
  }

  async init(): Promise<ExternalServersDocument> {
    // A failed read rejects before the assignment, so the servers held until then stay. markRaw
    // keeps Vue from making the document reactive: changing it would redraw nothing.
    this.servers = markRaw(
      await readDocument<ExternalServersDocument>('navigation/externalServersConfig.json'),
    )
    this.services.Logger.debug('Finished processing Server configuration')
    return this.servers
  }

  getAllServerConfig(): ExternalServersDocument {
    this.log()
    return this.servers
  }

  getServerConfigForServiceName(name: string): ExternalServer | undefined {
    this.log()
    return this.servers[name]
  }

  private log(): void {
    this.services.Logger.fatal(`getServerConfigForField json: ${JSON.stringify(this.servers)}`)
  }
}
