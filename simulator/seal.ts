/** How the simulated phone seals a request for the simulated bank. Both sides know the key. */

const KEY = 'a key of the simulator, 32 bytes'
const IV_LENGTH = 12

const bytesOf = (text: string) => new TextEncoder().encode(text)

const key = () => crypto.subtle.importKey('raw', bytesOf(KEY), 'AES-GCM', false, ['encrypt', 'decrypt'])

export async function hashOf(text: string): Promise<string> {
  const digest = await crypto.subtle.digest('SHA-256', bytesOf(text))
  return Array.from(new Uint8Array(digest), byte => byte.toString(16).padStart(2, '0')).join('')
}

/** The two parts in which a request travels: its cipher text and its hash. */
export interface Sealed {
  cdata: string
  hdata: string
}

export async function seal(text: string): Promise<Sealed> {
  const iv = crypto.getRandomValues(new Uint8Array(IV_LENGTH))
  const cipher = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await key(), bytesOf(text))
  const all = [...iv, ...new Uint8Array(cipher)]
  return { cdata: btoa(all.map(byte => String.fromCharCode(byte)).join('')), hdata: await hashOf(text) }
}

/** Fails when the text was not sealed with the key, or was changed on the way. */
export async function unseal({ cdata, hdata }: Sealed): Promise<string> {
  const all = Uint8Array.from(atob(cdata), character => character.charCodeAt(0))
  const iv = all.subarray(0, IV_LENGTH)
  const plain = await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, await key(), all.subarray(IV_LENGTH))
  const text = new TextDecoder().decode(plain)
  if (hdata !== (await hashOf(text))) throw new Error('The hash is not that of the request')
  return text
}
