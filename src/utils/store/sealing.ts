/** What lies on the disk in place of a value. */
export interface Sealed {
  vector: Uint8Array<ArrayBuffer>
  cipherText: ArrayBuffer
}

const ITERATIONS = 600_000

const encoder = new TextEncoder()
const decoder = new TextDecoder()

/** The ciphers of the browser, which it offers to safe pages only. Without them nothing is stored. */
function ciphers(): SubtleCrypto {
  const { subtle } = crypto as Partial<Crypto>
  if (!subtle) throw new Error('Only pages from https or localhost have ciphers')
  return subtle
}

const materialOf = (secret: string) =>
  ciphers().importKey('raw', encoder.encode(secret), 'PBKDF2', false, ['deriveKey', 'deriveBits'])

/** Stands for a secret that is to be recognised, never read. */
export async function slowDigest(
  secret: string,
  salt: Uint8Array<ArrayBuffer>,
  iterations: number,
): Promise<Uint8Array> {
  const algorithm = { name: 'PBKDF2', hash: 'SHA-256', salt, iterations }
  return new Uint8Array(await ciphers().deriveBits(algorithm, await materialOf(secret), 256))
}

export async function deriveKey(password: string, salt: Uint8Array<ArrayBuffer>): Promise<CryptoKey> {
  return ciphers().deriveKey(
    { name: 'PBKDF2', hash: 'SHA-256', salt, iterations: ITERATIONS },
    await materialOf(password),
    { name: 'AES-GCM', length: 256 },
    false,
    ['encrypt', 'decrypt'],
  )
}

export async function seal(key: CryptoKey, value: unknown): Promise<Sealed> {
  const vector = crypto.getRandomValues(new Uint8Array(12))
  const text = encoder.encode(JSON.stringify(value))
  return { vector, cipherText: await ciphers().encrypt({ name: 'AES-GCM', iv: vector }, key, text) }
}

/** Fails when the value was sealed with another key, or was changed. */
export async function unseal(key: CryptoKey, { vector, cipherText }: Sealed): Promise<unknown> {
  const text = await ciphers().decrypt({ name: 'AES-GCM', iv: vector }, key, cipherText)
  return JSON.parse(decoder.decode(text))
}
