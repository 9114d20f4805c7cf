import { cbc } from '@noble/ciphers/aes.js'
import { sha1 } from '@noble/hashes/legacy.js'
import { pbkdf2 } from '@noble/hashes/pbkdf2.js'
import { sha512 } from '@noble/hashes/sha2.js'
import { bytesToHex, randomBytes, utf8ToBytes } from '@noble/hashes/utils.js'

function toBase64(bytes: Uint8Array): string {
  return btoa(Array.from(bytes, byte => String.fromCharCode(byte)).join(''))
}

/**
 * The bank decodes a field from its text alone: salt, initialisation vector and key stand beside the cipher text.
 * So this keeps a value from being read by chance; what keeps it secret on its way is the connection.
 */
export function encryptField(value: string, passPhrase: string, marker: string): string {
  // What a finger has unlocked comes encrypted.
  if (value.startsWith(`${marker}:`)) return value
  const salt = randomBytes(16)
  const vector = randomBytes(16)
  const key = pbkdf2(sha1, utf8ToBytes(passPhrase), salt, { c: 1, dkLen: 32 })
  const cipherText = cbc(key, vector).encrypt(utf8ToBytes(value))
  return [marker, bytesToHex(salt), bytesToHex(vector), toBase64(cipherText), bytesToHex(key)].join(':')
}

export function sha512Hex(value: string): string {
  return bytesToHex(sha512(utf8ToBytes(value)))
}
