import type { EngineReply } from '@/utils/connection/messages'

type Settled = Promise<EngineReply | undefined>

/** One tap, one request: knows the events that are being prepared or wait for their reply. */
export class EventsUnderWay {
  private readonly events = new Map<string, Settled>()

  get(key: string): Settled | undefined {
    return this.events.get(key)
  }

  add(key: string, event: Settled): void {
    this.events.set(key, event)
  }

  remove(key: string, event: Settled): void {
    if (this.events.get(key) === event) this.events.delete(key)
  }

  get isEmpty(): boolean {
    return this.events.size === 0
  }

  forget(): void {
    this.events.clear()
  }
}
