/*
 * Checks which style sheet a sign-in puts on the root scope, and which campaign flags the replies
 * leave there. The brand tests decide themselves when the documents are read, since a sign-in may
 * come before or after them. The campaign tests hand replies to the processor in order and then
 * look at the flags.
 */
import { describe, expect, it } from 'vitest'
import { readDocuments, startedContext } from '@tests/fixtures/context'
import type { CustomerInfo } from '@/viewModels/dashboard/customerInfo'

describe('brands', () => {
  // No brand has a sheet for "es": "gold" then falls back to its English one, a.css, while "gulf",
  // with only an Arabic one, gets none.
  const BRANDS = { gold: { en: 'a.css', ar: 'b.css' }, youth: { en: 'c.css' }, gulf: { ar: 'd.css' } }

  async function start(locale = 'en') {
    const { root, services } = await startedContext()
    const branding = services.ExtMultiBrandingService
    root.selectedLocale = { locale }
    function signIn(segment?: string): string {
      const record = { UserAppPrefrences: { Formatting: { otherAppParameters: { segment } } } }
      root.dashboard.setBrandForUser(record as CustomerInfo)
      return root.brandCSSPath
    }
    return { branding, signIn, read: () => readDocuments([branding], BRANDS) }
  }

  it.each([
    ['gold', 'ar', 'b.css'],
    ['gold', 'es', 'a.css'],
    ['gulf', 'es', ''],
    ['unknown', 'en', ''],
    [undefined, 'en', ''],
  ])('the segment %s in %s has the sheet %j', async (segment, locale, sheet) => {
    const { signIn, read } = await start(locale)
    await read()
    expect(signIn(segment)).toBe(sheet)
  })

  it('tries again when the document came late, and then keeps the first brand', async () => {
    const { signIn, read } = await start()
    // Without the document the path stays empty, which doesn't count as a first brand, so the next
    // sign-in may still set a.css.
    expect(signIn('gold')).toBe('')
    await read()
    expect([signIn('gold'), signIn('youth')]).toEqual(['a.css', 'a.css'])
  })

  it('goes by the key of a bank that has its own', async () => {
    const { branding, signIn, read } = await start()
    await read()
    // Replaced before the sign-in, which then ignores the segment "gold" and takes c.css.
    branding.getKeyForBranding = () => 'youth'
    expect(signIn('gold')).toBe('c.css')
  })
})

describe('campaigns', () => {
  const advertising = (impressionDisplayType: string, content: unknown = 'Offer') => ({
    advertisements: [
      { showtimePreferences: { impressionDisplayType, impressionContent: { payLoad: { content } } } },
    ],
  })

  async function receive(...bodies: unknown[]) {
    const { root, services } = await startedContext()
    // One processor takes all the bodies, so a later reply meets what an earlier one has left.
    for (const data of bodies) services.CampaignProcessor.init({ status: 200, data })
    return root
  }

  it.each([
    { advertisements: [] },
    { advertisements: [{}] },
    { advertisements: [null] },
    advertising('BANNER'),
    advertising('POPUP', ' '),
    advertising('INLINE', {}),
  ])('shows nothing for %j', async body => {
    const root = await receive(body)
    expect([root.showCampaignFlag, root.showCampaignOverlayFlag]).toEqual([false, false])
  })

  it.each([{}, null, '<html>'])('takes the inline campaign away for %j', async body => {
    expect((await receive(advertising('INLINE'), body)).showCampaignFlag).toBe(false)
  })

  it('does not show the campaigns of one customer to the next', async () => {
    // The second reply has only a popup, yet the inline campaign of the first stays.
    const root = await receive(advertising('INLINE'), advertising('POPUP'))
    const shown = () => [root.showCampaignFlag, root.showCampaignOverlayFlag]
    root.isUserLoggedIn = true
    expect(shown()).toEqual([true, true])
    root.isUserLoggedIn = false
    expect(shown()).toEqual([false, false])
  })
})
