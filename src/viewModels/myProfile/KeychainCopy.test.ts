/*
 * Checks that the user ID and password in the phone's keychain follow the customer's changes, and
 * stay when the finger belongs to somebody else. A plain object plays the keychain behind a
 * stubbed cordova.exec, so the real code of the app reads and writes it. The helper
 * enrolledPhone() signs Meera in with the finger already in use; each test then changes the
 * fields, calls a method of the profile and looks at the object.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import { textFields } from '../../../simulator/bank/wire'

afterEach(() => vi.unstubAllGlobals())

/** A phone on which Meera signs in with her finger. */
async function enrolledPhone() {
  const keychain: Record<string, string> = { username: 'Meera', masterUserID: 'M1', MPIN: 'old' }
  const exec = (
    done: (text?: string) => void,
    fail: () => void,
    _service: string,
    action: string,
    args: string[],
  ) => {
    // The arguments are key, service name and value; the service name is skipped, as there is one
    // keychain here. Reading an absent key takes the failure path, as touchIDActivationStatus does
    // unless a test sets it.
    const [key = '', , value = ''] = args
    if (action === 'setForKey') keychain[key] = value
    else if (!(key in keychain)) return fail()
    done(keychain[key])
  }
  vi.stubGlobal('cordova', { exec })
  const { root } = await startedContext(['userIds'])
  root.isTouchIDActivation = true
  Object.assign(root.fields, {
    corvaneUserCorporateId: 'meera',
    corvaneUserPassword: 'Old@123',
    masterUserID: 'M1',
  })
  return { keychain, root }
}

// A transaction password is not among the secrets that are copied, so "old" stays. MEERA still
// counts as the owner, since the user ID is compared without regard to case; joseph doesn't. An
// absent activation status lets the copy go on, and "false" alone stops it.
it.each([
  ['a forced change', { confirmForceLoginPassword: 'New@123' }, 'meera', 'New@123'],
  ['a change', { confirmPassword: 'New@123' }, 'MEERA', 'New@123'],
  ['a new transaction password', { txnConfirmPassword: 'New@123' }, 'meera', 'old'],
  ['a change by somebody else', { confirmPassword: 'New@123' }, 'joseph', 'old'],
  ['a recovery with the finger switched off', { confirmPassword: 'New@123' }, 'meera', 'old', 'false'],
])('after %s the finger unlocks the right password', async (_case, typed, userId, expected, status?) => {
  const { keychain, root } = await enrolledPhone()
  if (status) keychain.touchIDActivationStatus = status
  root.fields.corvaneUserCorporateId = userId
  Object.assign(root.myProfile, typed)
  await root.myProfile.addPwdToKeychain()
  expect(textFields(keychain).MPIN).toBe(expected)
})

it('copies the password of a customer who was asked for it again', async () => {
  const { keychain, root } = await enrolledPhone()
  // With strUserId set, the keychain's user ID is renewed first, which the matching master ID M1
  // allows. Only then does the finger count as that of meera2, so the password can follow. In the
  // other order the check would still compare with Meera and end the copy.
  root.stepupAuthentication.PASSWORD_CHALLENGE = { strPasswordChallenge: 'Old@123', strUserId: 'meera2' }
  root.fields.corvaneUserCorporateId = 'meera2'
  await root.myProfile.addPwdToKeychain()
  expect(textFields(keychain)).toMatchObject({ username: 'meera2', MPIN: 'Old@123' })
})

it.each([
  ['PWD', 'New@123', 'New@123'],
  ['MPIN', 'Old@123', 'old'],
])('goes on after a new password (%s), and forgets what was typed', async (buildKind, secret, unlocked) => {
  const { keychain, root } = await enrolledPhone()
  root.appVersionDetails.appConfigParams[1].BUILDTYPE = buildKind
  root.appActivation.touchIdEnable = true
  root.myProfile.confirmPassword = 'New@123'
  root.myProfile.keepNewPassword()
  // The typed fields are already empty while the copy is still running. It loses nothing by that,
  // because addPwdToKeychain picks its secret before it first waits.
  expect([root.myProfile.confirmPassword, root.fields.corvaneUserPassword]).toEqual(['', secret])
  // The copy isn't awaited by keepNewPassword. Without this pause the MPIN row would find "old" at
  // once and pass before a wrong write could happen.
  await new Promise(resolve => setTimeout(resolve))
  await vi.waitFor(() => expect(textFields(keychain).MPIN).toBe(unlocked))
})

it('knows the customer by a new user ID, unless the finger is somebody else’s', async () => {
  const { keychain, root } = await enrolledPhone()
  root.fields.corvaneUserCorporateId = 'meera.pillai'
  await root.myProfile.updateKeychainUserId()
  expect(keychain.username).toBe('meera.pillai')
  // M2 differs from the M1 in the keychain, so the name written a moment ago stays.
  Object.assign(root.fields, { corvaneUserCorporateId: 'joseph', masterUserID: 'M2' })
  await root.myProfile.updateKeychainUserId()
  expect(keychain.username).toBe('meera.pillai')
})

it.each([
  ['G', 'meera', 'M1', 'meera.p'],
  ['I', 'meera', 'M1', 'Meera'],
  ['G', 'meera', '', 'meera.p'],
  ['G', 'joseph', '', 'Meera'],
])('after a new user ID for the channel %s of %s (master "%s") the finger signs in as %s', async (...row) => {
  const [CHANNEL_ID, corvaneUserCorporateId, masterUserID, expected] = row
  const { keychain, root } = await enrolledPhone()
  keychain.masterUserID = masterUserID
  Object.assign(root.fields, { corvaneUserCorporateId, masterUserID })
  const remembered = vi.spyOn(root.jsonStore, 'addDoc').mockReturnValue()
  root.jsonStore.removeDoc = vi.fn()
  root.myProfile.rememberUserID.rememberUserIDChk = true
  root.myProfile.initUpdateIdSuccesspage([{ CHANNEL_ID, USER_ID: 'meera.p' }])
  await new Promise(resolve => setTimeout(resolve))
  expect([keychain.username, remembered.mock.calls.flat()]).toEqual([
    expected,
    CHANNEL_ID === 'G' ? ['meera.p'] : [],
  ])
})
