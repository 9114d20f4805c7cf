/*
 * Seals values with the service and opens them again with Node's own crypto, so the format is
 * checked against a second implementation. Each case loads the ciphers first, since `encryption`
 * throws without them, then splits the text at its colons and checks the fields one by one. The
 * digest is compared with a fixed value.
 */
import { createDecipheriv, pbkdf2Sync } from 'node:crypto'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { EncryptDecryptService } from './EncryptDecryptService'

/** What the bank does: it needs nothing but the text. */
function decode(text: string): string {
  const [, , vector, cipherText, key] = text.split(':') as [string, string, string, string, string]
  const cipher = createDecipheriv('aes-256-cbc', Buffer.from(key, 'hex'), Buffer.from(vector, 'hex'))
  return Buffer.concat([cipher.update(cipherText, 'base64'), cipher.final()]).toString()
}

describe('EncryptDecryptService', () => {
  // The pass phrase is the time at which the service is built, so a frozen clock lets the test
  // derive the same key. Only `Date` is faked; timers stay real.
  beforeEach(() => void vi.useFakeTimers({ now: 1_700_000_000_000, toFake: ['Date'] }))
  afterEach(() => void vi.useRealTimers())

  // Padding always adds 1 to 16 bytes: 15 bytes fill one block, 24 characters in Base64, while 16
  // bytes need two, hence 44. The Arabic text has 17 bytes in UTF-8.
  it.each([
    ['nothing', '', 24],
    ['one byte less than a block', 'fifteen letters', 24],
    ['a whole block', 'sixteen letters!', 44],
    ['letters of several bytes', 'كلمة السر', 44],
  ])('seals %s so that the text alone opens it', async (_, value, length) => {
    const service = new EncryptDecryptService()
    await service.load()
    const text = service.encryption(value)
    const fields = text.split(':')

    expect(fields).toHaveLength(5)
    const [marker, salt, vector, cipherText, key] = fields as [string, string, string, string, string]
    expect(marker).toMatch(/^[0-9a-f]{40}$/)
    expect(vector).toMatch(/^[0-9a-f]{32}$/)
    expect(cipherText).toHaveLength(length)
    expect(key).toBe(pbkdf2Sync('1700000000000', Buffer.from(salt, 'hex'), 1, 32, 'sha1').toString('hex'))
    expect(decode(text)).toBe(value)

    const again = service.encryption(value).split(':')
    // Salt and vector are drawn anew for each call, which changes key and cipher text too, so just
    // the marker may recur.
    expect(again.filter(field => fields.includes(field))).toEqual([marker])
  })

  it('digests a text', async () => {
    expect(await new EncryptDecryptService().sha2('abc')).toBe(
      'ddaf35a193617abacc417349ae20413112e6fa4e89a97ea20a9eeee64b55d39a' +
        '2192992a274fc1a836ba3c23a3feebbd454d4423643ce80e2a9ac94fa54ca49f',
    )
  })
})
