import { expect, it } from 'vitest'
import { startedContext } from '@tests/fixtures/context'

it('tells friends only of an address that the bank has', async () => {
  const { root } = await startedContext(['referrals'])
  const { referAndShare } = root.myProfile
  const told = (addresses: object) => {
    root.appVersionDetails.addresses = addresses
    referAndShare.getMessage()
    return referAndShare.message
  }
  expect(told({ appStore: 'https://apps.bank.example' })).toMatch(
    /Try it too\.\nhttps:\/\/apps\.bank\.example$/,
  )
  expect(told({})).toMatch(/Try it too\.$/)
})
