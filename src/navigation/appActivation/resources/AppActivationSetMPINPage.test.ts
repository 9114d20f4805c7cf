/*
 * Opens the page for a customer who is signed in, with no sensor set up, and expects the MPIN
 * field.
 */
import { expect, it } from 'vitest'
import { openPage } from '@tests/fixtures/context'
import AppActivationSetMPINPage from './AppActivationSetMPINPage.vue'

it('asks also who is signed in for an MPIN where the phone has no sensor for a finger', async () => {
  const { find } = await openPage(AppActivationSetMPINPage, root => (root.isUserLoggedIn = true))
  expect(find('[id="appActivation.userMPIN"]')).toBeTruthy()
})
