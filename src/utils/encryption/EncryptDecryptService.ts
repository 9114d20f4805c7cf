import { importAnew } from '../documents/importAnew'

/** Turns one sensitive value into the text that the bank decodes. */
export class EncryptDecryptService {
  private readonly passPhrase = String(Date.now())
  private ciphers?: typeof import('./fieldCipher')

  /** Brings the ciphers, which the first pages do without. Await it before `encryption`, which answers at once. */
  async load(): Promise<typeof import('./fieldCipher')> {
    this.ciphers ??= await importAnew(() => import('./fieldCipher'))
    return this.ciphers
  }

  encryption(value: string): string {
    if (!this.ciphers) throw new Error('The ciphers are not loaded')
    return this.ciphers.encryptField(value, this.passPhrase, import.meta.env.VITE_ENCRYPTION_MARKER)
  }

  /** The SHA-512 digest of a text, in hexadecimal digits. @forBanks */
  async sha2(value: string): Promise<string> {
    return (await this.load()).sha512Hex(value)
  }
}
