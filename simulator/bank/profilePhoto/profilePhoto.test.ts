/*
 * Tests that a profile photo is stored for its own customer, and that a refused upload leaves the
 * earlier one in place. signedIn sends the customer's id with each request unless a test gives
 * another, and shown reads the stored source back.
 */
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { Bank } from '../Bank'
import { profilePhoto } from './feature'

/** A JPEG, as far as its beginning tells. */
const jpeg = (kilobytes: number) => `/9j/${'A'.repeat((kilobytes * 1024 * 4) / 3 - 4)}`

function signedIn(userId: string, bank = new Bank()) {
  const customer = bank.customer(userId)
  const ask = askAs(bank, customer, profilePhoto.adapters, { custId: customer.id })
  return { bank, ask, shown: () => ask('LoadProfilePicService')[0]!.userProfilePic }
}

it('keeps the last good photo of each customer', () => {
  const meera = signedIn('retail')
  // Shares the first customer's bank, as a separate one could not show whether photos mix.
  const nisha = signedIn('everything', meera.bank)
  expect(meera.shown()).toBe('')
  meera.ask('UploadProfilePicService', { data: jpeg(3) })
  // The third text begins like a JPEG but holds characters outside Base64. The last two lie just
  // beyond the limits of 1 and 2048 kilobytes.
  for (const [data, reason] of [
    [undefined, 'not a picture'],
    [btoa('%PDF-1.7 a statement'), 'not a picture'],
    [`${jpeg(3)}" onerror="`, 'not a picture'],
    [jpeg(0.75), 'too small'],
    [jpeg(2049), 'too large'],
  ] as const) {
    expect(() => meera.ask('UploadProfilePicService', { data }), reason).toThrow(reason)
  }
  expect(meera.shown()).toBe(`data:image/jpeg;base64,${jpeg(3)}`)
  expect(nisha.shown()).toBe('')
})

it('neither shows nor changes a photo for a profile that is left', () => {
  const { ask } = signedIn('retail')
  const custId = '200007754'
  expect(() => ask('LoadProfilePicService', { custId })).toThrow('not open')
  expect(() => ask('UploadProfilePicService', { custId, data: jpeg(3) })).toThrow('not open')
})
