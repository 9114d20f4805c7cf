import { shallowRef } from 'vue'
import type { Uses } from '@/controllers/Services'
import { readDocument, type DocumentError } from '@/utils/documents/readDocument'

/** A table that nobody waits for. It is empty until it is read; what was drawn from it meanwhile is drawn anew. */
export class BackgroundDocument<Entry> {
  private readonly table = shallowRef<Record<string, Entry>>({})

  constructor(
    private readonly services: Uses<'Logger'>,
    private readonly path: string,
    /** What the log calls it. */
    private readonly name: string,
  ) {}

  async load(): Promise<Record<string, Entry>> {
    const { Logger } = this.services
    try {
      this.table.value = await readDocument(this.path)
    } catch (failure) {
      const { message, status } = failure as DocumentError
      Logger.debug(`Error in processing ${this.name} configuration::msg:: ${message}, code:: ${status}`)
      throw failure
    }
    Logger.debug(`Finished processing ${this.name} configuration`)
    return this.table.value
  }

  /** Keys come from outside: "constructor" is none. */
  get(key: string): Entry | undefined {
    return Object.hasOwn(this.table.value, key) ? this.table.value[key] : undefined
  }

  /** Keys that are numbers come in rising order. */
  entries(): [key: string, entry: Entry][] {
    return Object.entries(this.table.value)
  }
}
