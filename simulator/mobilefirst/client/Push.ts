/*
 * Receives push messages through one EventSource and hands each, parsed, to `deliver`. `subscribe`
 * opens the stream and `unsubscribe` closes it; the shared `subscription` promise keeps repeated
 * calls from opening a second one.
 */
import type { Callbacks, PushService } from '@/mobilefirstbuild/MobileFirstClient'
import { NOT_REACHED, type Server } from './Server'

/** Push messages come over a stream that is open while the app runs. */
export class Push implements PushService {
  private wasReady = false
  /**
   * Unset before the first attempt, after a failed one and after `unsubscribe`; in those states
   * the next `subscribe` opens a stream.
   */
  private subscription: Promise<void> | undefined
  private stream: EventSource | undefined
  private readonly sources = new Map<string, () => void>()

  constructor(
    private readonly server: Server,
    private readonly deliver: (notification: unknown) => void,
  ) {}

  whenReadyToSubscribe(handler: () => void): void {
    // Only the first handler is called, and only after the caller has finished.
    if (!this.wasReady) setTimeout(handler)
    this.wasReady = true
  }

  registerEventSource(alias: string, _adapter: string, _eventSource: string, receive: () => void): void {
    this.sources.set(alias, receive)
  }

  subscribe(alias: string, { onSuccess, onFailure }: Callbacks<void>): void {
    this.subscription ??= this.listen(alias)
    this.subscription.then(onSuccess, () => onFailure(NOT_REACHED))
  }

  unsubscribe(_alias: string, { onSuccess }: Callbacks<void>): void {
    this.stream?.close()
    this.stream = this.subscription = undefined
    setTimeout(onSuccess)
  }

  isPushSupported(): boolean {
    return true
  }

  isSubscribed(): boolean {
    // Also false while the browser is reconnecting.
    return this.stream?.readyState === EventSource.OPEN
  }

  private listen(alias: string): Promise<void> {
    const stream = (this.stream = new EventSource(this.server.addressOf('messages')))
    stream.onmessage = ({ data }: MessageEvent<string>) => {
      // Looked up with each message, so a source registered after subscribing is still told.
      this.sources.get(alias)?.()
      this.deliver(JSON.parse(data))
    }
    return new Promise((resolve, reject) => {
      stream.onopen = () => {
        // From now on the browser mends a broken stream by itself.
        stream.onerror = null
        resolve()
      }
      // Until the stream has opened, an error ends the attempt: closing stops the browser's own
      // retries, and clearing the promise lets a later `subscribe` try again.
      stream.onerror = () => {
        stream.close()
        this.subscription = undefined
        reject()
      }
    })
  }
}
