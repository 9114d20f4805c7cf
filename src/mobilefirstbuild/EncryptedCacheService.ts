import type { Uses } from '@/controllers/Services'
import type { Callbacks, MobileFirstClient } from './MobileFirstClient'

/** Statuses of every client. A phone may have others. */
const KNOWN = [
  'KEY CREATION IN PROGRESS',
  'LOCAL STORAGE NOT SUPPORTED',
  'NO EOC',
  'COULD NOT GENERATE KEY',
  'CREDENTIALS MISMATCH',
]

/** The client's encrypted cache of small texts, for a bank's script that has some to keep. */
export class EncryptedCacheService {
  private readonly onlyFailures = { onSuccess() {}, onFailure: (status: string) => this.tell(status) }

  constructor(
    private readonly services: Uses<'Logger'>,
    private readonly client: Pick<MobileFirstClient, 'encryptedCache'>,
  ) {}

  /** Until the cache is open, it can be neither read nor written. @forBanks */
  openCache(): void {
    const { Logger } = this.services
    this.client.encryptedCache.open(import.meta.env.VITE_CACHE_KEY, true, {
      onSuccess: () => Logger.info('Cache opened successfully'),
      onFailure: status => this.onErrorHandler(status),
    })
  }

  /** @forBanks */
  closeCache(): void {
    this.client.encryptedCache.close(this.onlyFailures)
  }

  /** @forBanks */
  destoryCache(): void {
    this.client.encryptedCache.destroy(this.onlyFailures)
  }

  /** @forBanks */
  writeCache(customKey: string, value: string): Promise<void> {
    return this.ask(callbacks => this.client.encryptedCache.write(customKey, value, callbacks))
  }

  /** Null when nothing is kept under the key. @forBanks */
  readCache(customKey: string): Promise<string | null> {
    return this.ask(callbacks => this.client.encryptedCache.read(customKey, callbacks))
  }

  /** @forBanks */
  removeCache(key: string): Promise<void> {
    return this.ask(callbacks => this.client.encryptedCache.remove(key, callbacks))
  }

  onErrorHandler(status: string): void {
    if (KNOWN.includes(status)) this.services.Logger.fatal(`ERROR: ${status}`)
    else this.tell(status)
  }

  private tell(status: string): void {
    this.services.Logger.fatal(`AN ERROR HAS OCCURED. STATUS :: ${status}`)
  }

  private ask<Answer>(request: (callbacks: Callbacks<Answer, string>) => void): Promise<Answer> {
    return new Promise((resolve, reject) =>
      request({
        onSuccess: resolve,
        onFailure: status => {
          this.onErrorHandler(status)
          reject(new Error(status))
        },
      }),
    )
  }
}
