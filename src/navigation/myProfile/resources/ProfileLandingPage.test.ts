/*
 * Tests which entries the profile page offers and which password an entry selects. The entries are
 * recognised by the text of their avatar icons, in the order in which they are drawn.
 */
import { expect, it } from 'vitest'
import { openPage } from '@tests/fixtures/context'
import ProfileLandingPage from './ProfileLandingPage.vue'

// The build kind decides on the password and PIN entries, the sensor on `fingerprint`. In the last
// row the sensor is there, but the page lacks two events, and so `sms` and `fingerprint` both
// disappear.
it.each<[buildKind: string, hasSensor: boolean, icons: string[], lacking?: string[]]>([
  ['PWD', false, ['lock', 'key', 'sms']],
  ['OTP', false, ['key']],
  ['MPIN', true, ['pin', 'smartphone', 'fingerprint']],
  ['another', true, ['fingerprint']],
  ['PWD', true, ['lock', 'key'], ['onSMSChangePwdClick', 'onBioMatrixLoginClick']],
])(
  'with the build kind %s and a sensor: %s, it offers %j',
  async (BUILDTYPE, touchIdEnable, icons, lacking = []) => {
    await openPage(ProfileLandingPage, (root, { ActionProcessor }) => {
      root.appVersionDetails.appConfigParams[1] = { BUILDTYPE }
      root.appActivation.touchIdEnable = touchIdEnable
      // Stands in for the workflow lookup: every event counts as present on the page except those
      // the row lists as lacking.
      ActionProcessor.isOnPage = event => !lacking.includes(event)
    })
    expect(
      [...document.body.lastElementChild!.querySelectorAll('.avatar > i')].map(i => i.textContent),
    ).toEqual(icons)
  },
)

it('says which password is to be changed', async () => {
  const { root, events, tap } = await openPage(ProfileLandingPage, (_root, services) => {
    services.ActionProcessor.isOnPage = () => true
  })
  const { password } = root.myProfile
  // Both entries are tapped on the same page, so the second tap also shows that choosing the login
  // password clears the choice of the transaction password.
  for (const [name, login] of [
    ['transaction', false],
    ['login', true],
  ] as const) {
    await tap(`Change the ${name} password`)
    expect([password.changeLoginPassword, password.changeTransactionPassword]).toEqual([login, !login])
  }
  expect(events).toEqual(['onTxnPwdClick', 'onLoginPwdClick'])
})
