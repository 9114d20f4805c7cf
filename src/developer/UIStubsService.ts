import type { RootScope } from '@/controllers/RootScope'
import type { AdapterRequest } from '@/utils/connection/messages'
import { isRecord } from '@/utils/connection/records'

/** One canned reply, and the request that it answers. */
export interface StubEntry {
  REQUEST: { adapter: string; procedure?: string; parameters?: object[] }
  /** As a connection would deliver it. */
  RESPONSE: object
}

/** Stands in for the bank: answers requests from a table. */
export class UIStubsService {
  constructor(
    private readonly root: Pick<RootScope, 'stubdata'>,
    readonly messageList: readonly StubEntry[],
  ) {}

  /** The first entry for the adapter answers. A developer's own table takes the place of the whole built-in one. */
  getResponse({ adapter, parameters }: AdapterRequest): object | undefined {
    const table = this.root.stubdata ?? this.messageList
    if (!Array.isArray(table)) return undefined
    const isSearch = adapter === 'JSONLocationService' && String(parameters[0]).includes('searchString')
    // A table that was written by hand may hold anything.
    return (table as (Partial<StubEntry> | null)[]).find(
      entry => entry?.REQUEST?.adapter === adapter && (!isSearch || searches(entry.REQUEST.parameters?.[0])),
    )?.RESPONSE
  }
}

const searches = (fields: unknown) => isRecord(fields) && 'searchString' in fields
