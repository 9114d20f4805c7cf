import { shallowRef } from 'vue'
import type { Uses } from '@/controllers/Services'
import { readDocument, type DocumentError } from '@/utils/documents/readDocument'

/** A table that nobody waits for. It is empty until it is read; what was drawn from it meanwhile is drawn anew. */
export class BackgroundDocument<Entry> {
  private readonly table = shallowRef<Record<string, Entry>>({})
  private isOutOfReach = false

  constructor(
    private readonly services: Uses<'Logger'>,
    private readonly path: string,
    /** What the log calls it. */
    private readonly name: string,
  ) {}

  async load(): Promise<Record<string, Entry>> {
    const { Logger } = this.services
    this.isOutOfReach = false
    try {
      this.table.value = await readDocument(this.path)
    } catch (failure) {
      const { message, status, isBroken } = failure as DocumentError
      this.isOutOfReach = !isBroken
      Logger.debug(`Error in processing ${this.name} configuration::msg:: ${message}, code:: ${status}`)
      throw failure
    }
    Logger.debug(`Finished processing ${this.name} configuration`)
    return this.table.value
  }

  /** Keys come from outside: "constructor" is none. */
  get(key: string): Entry | undefined {
    const rows = this.read()
    return Object.hasOwn(rows, key) ? rows[key] : undefined
  }

  /** Keys that are numbers come in rising order. */
  entries(): [key: string, entry: Entry][] {
    return Object.entries(this.read())
  }

  /** A connection that was lost at the start is not missed for the whole run: whoever needs the table fetches it. */
  private read(): Record<string, Entry> {
    if (this.isOutOfReach) this.load().catch(() => undefined)
    return this.table.value
  }
}
