/*
 * Checks that the profile can restore the chosen language and that a sign-out clears what it holds
 * of the customer. The helper withLanguage() replaces the loading of texts by a recorder, so a
 * test sees which locale record was asked for.
 */
import { expect, it } from 'vitest'
import type { LocaleRecord } from '@/processors/workflow'
import { startedContext } from '@tests/fixtures/context'

async function withLanguage(chosen: string) {
  const { root, services } = await startedContext(['myProfile'])
  const turns: LocaleRecord[] = []
  root.setLocalizedLiteralsForLocale = async locale => {
    turns.push(locale)
    return {}
  }
  // A start knows no more of the language than its code.
  root.selectedLocale = { locale: chosen }
  return { root, services, turns }
}

it('goes back to the language of the phone, with its direction and its menu', async () => {
  const { root, turns } = await withLanguage('ar')
  root.menuProfile.menulistnotInitialized = false
  await root.myProfile.resettouserLocale()
  // The code "ar" alone was selected; direction and stylesheet come from the configured locale
  // with the same code.
  expect(turns).toMatchObject([{ locale: 'ar', isRTL: true, css: 'rtl.css' }])
  expect(root.menuProfile.menulistnotInitialized).toBe(true)
})

it('nothing of the profile outlives the sign-out', async () => {
  const { root, services } = await withLanguage('en')
  const { myProfile } = root
  const ofCustomer = {
    userProfilePic: 'data:image/jpeg;base64,AAAA',
    userProfilePicPresent: true,
    isSubscribed: true,
    newPassword: 'Retail@123',
    resendOtpCustId: '48250',
  }
  // Read before anything is set, so the comparison is with the real starting values.
  const before = Object.fromEntries(
    Object.keys(ofCustomer).map(name => [name, myProfile[name as keyof typeof ofCustomer]]),
  )
  Object.assign(myProfile, ofCustomer)
  // Ticks the current language, so that there is something to forget.
  myProfile.openLanguages()
  myProfile.password.choose({ login: true, transaction: true })
  services.FeatureLoader.forget()
  expect(myProfile).toMatchObject({ ...before, tickedLocale: undefined })
  expect(myProfile.password.changeTransactionPassword).toBe(false)
})
