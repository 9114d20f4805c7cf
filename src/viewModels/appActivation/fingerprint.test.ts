import { beforeEach, expect, it, vi } from 'vitest'
import { LOCKED_OUT, NO_FINGER_ENROLLED } from '@/plugins/touchId'
import { startedContext } from '@tests/fixtures/context'

const OK = undefined
const NO_FINGER = { code: NO_FINGER_ENROLLED, localizedDescription: 'No finger is enrolled.' }
const NO_SENSOR = { code: -6, localizedDescription: 'There is no sensor.' }
const SECRET = 'Retail@123'
/** Not every bank has more in it. */
const LICENCE = [{ License: [{ userId: 'retail' }] }]

/** An iPhone, whose services fail with what is put here. */
async function onPhone(keychain: Record<string, string> = {}, buildKind = 'PWD') {
  const { root, services, page } = await startedContext(['appActivation'])
  const faults: Record<string, unknown> = {}
  window.cordova = {
    exec(success, failure, _service, action, args) {
      const [key, , value] = args as string[]
      const fault = faults[action] ?? (action === 'getForKey' && !(key! in keychain) ? 'none' : OK)
      if (fault !== OK) return failure(fault)
      if (action === 'setForKey') keychain[key!] = value!
      success(action === 'getForKey' ? keychain[key!] : '{"status":true,"clientID":"C1","otp":"99"}')
    },
  }
  window.device = { platform: 'iOS' } as typeof window.device
  vi.spyOn(services.MBaaS, 'isIPhoneEnv').mockReturnValue(true)
  root.appVersionDetails.appConfigParams[1].BUILDTYPE = buildKind
  Object.assign(root.fields, { corvaneUserCorporateId: 'retail', masterUserID: 'M1' })
  const events: string[] = []
  page.setEvent = event => void events.push(event.split('|')[0]!)
  const messages = vi.spyOn(services.UIControlsService, 'showDialogBox')
  const { appActivation } = root
  return { root, services, appActivation, keychain, faults, events, messages }
}

beforeEach(() => localStorage.clear())

it.each([
  [{ touchIDActivationStatus: 'true' }, OK, [true, true, true]],
  [{ touchIDActivationStatus: 'false' }, OK, [true, false, false]],
  [{}, OK, [true, false, false]],
  [{ touchIDActivationStatus: 'true' }, NO_FINGER, [true, false, false]],
  [{ touchIDActivationStatus: 'true' }, NO_SENSOR, [false, false, false]],
])(
  'signs in by finger when the keychain holds %o and the sensor answers %o: %o',
  async (held, answer, flags) => {
    const { root, appActivation, faults } = await onPhone(held)
    faults.isAvailable = answer
    await appActivation.checkTouchIDStatus()
    expect([appActivation.touchIdEnable, root.isTouchIDActivation, root.isTouchIDLogin]).toEqual(flags)
  },
)

it('tells whom the page has promised their finger when it can’t be used, and interrupts nobody who types', async () => {
  const held = { touchIDActivationStatus: 'true', username: 'retail' }
  const { root, appActivation, faults, messages } = await onPhone(held)
  root.fields.corvaneUserPassword = 'Ret'
  await appActivation.checkTouchIDStatus()
  expect([root.isTouchIDLogin, messages.mock.calls]).toEqual([false, []])

  root.isTouchIDLogin = true
  faults.isAvailable = NO_FINGER
  await appActivation.checkTouchIDStatus()
  expect([root.isTouchIDLogin, messages.mock.lastCall?.[1]]).toEqual([false, NO_FINGER.localizedDescription])

  // Who then signs in with the password has been told. The next finger signs in again.
  root.fields.corvaneUserPassword = SECRET
  await appActivation.releaseSecret()
  expect(root.isTouchIDLogin).toBe(false)
  delete faults.isAvailable
  root.fields.corvaneUserPassword = ''
  await appActivation.checkTouchIDStatus()
  expect(root.isTouchIDLogin).toBe(true)
})

it.each([
  [NO_SENSOR, ''],
  [OK, SECRET],
])('keeps the secret of a sign-in only where a finger may get to unlock it (%o)', async (answer, kept) => {
  const { root, appActivation, faults } = await onPhone()
  faults.isAvailable = answer
  appActivation.askSensor()
  root.fields.corvaneUserPassword = SECRET
  appActivation.userMPIN = SECRET
  root.isUserLoggedIn = true
  await expect.poll(() => root.fields.corvaneUserPassword).toBe(kept)
  expect(appActivation.userMPIN).toBe('')
})

it.each([
  ['PWD', 'onPwdLoginClickforTouchID'],
  ['MPIN', 'onMPINLoginClick'],
])('signs in with what the keychain holds (%s), until wrong fingers have locked it', async (kind, event) => {
  const held = { touchIDActivationStatus: 'true', username: 'meera', MPIN: 'kept' }
  const { root, appActivation, keychain, faults, events, messages } = await onPhone(held, kind)
  root.isTouchIDLogin = true
  // The page names somebody else.
  await appActivation.signInByFinger()
  expect([events, root.isTouchIDLogin]).toEqual([[], false])

  root.fields.corvaneUserCorporateId = 'Meera'
  root.isTouchIDLogin = true
  await appActivation.signInByFinger()
  expect(events).toEqual([event])
  expect(root.fields).toMatchObject({ corvaneUserCorporateId: 'meera', corvaneUserPassword: 'kept' })

  faults.verifyFingerprintWithCustomPasswordFallback = LOCKED_OUT
  await appActivation.signInByFinger()
  expect(messages.mock.lastCall?.[1]).toContain('five times')
  expect([root.isTouchIDLogin, keychain.touchIDActivationStatus]).toEqual([false, 'false'])
  expect(events).toHaveLength(1)
})

it.each([
  ['PWD', 'onAppActivationSetMPINSubmitClick', /^[\da-f]{40}:/],
  ['MPIN', 'onActivateTouchIDClick', /^Retail@123$/],
])('lets a finger unlock the secret once the bank has agreed (%s)', async (kind, event, secret) => {
  const { root, appActivation, keychain, events } = await onPhone({}, kind)
  root.fields.corvaneUserPassword = SECRET
  await appActivation.initAppActivationSetMPINPageForTouchID(LICENCE)
  expect(events).toEqual([event])
  expect(keychain).toEqual({
    touchIDActivationStatus: 'false',
    masterUserID: 'M1',
    username: 'retail',
    MPIN: expect.stringMatching(secret) as string,
  })
  appActivation.beginTouchIDLogin()
  expect(keychain).toMatchObject({ touchIDActivationStatus: 'true', isResignedActivation: 'true' })
  expect(root).toMatchObject({ isTouchIDActivation: true, isTouchIDLogin: true })
})

it.each([
  ['PWD', 'active', ''],
  ['PWD', 'setForKey', SECRET],
  ['MPIN', 'setForKey', SECRET],
])('sends nothing and says so once when the phone fails (%s, %s)', async (kind, action, left) => {
  const { root, appActivation, faults, events, messages } = await onPhone({}, kind)
  root.fields.corvaneUserPassword = SECRET
  faults[action] = 'broken'
  await appActivation.initAppActivationSetMPINPageForTouchID(LICENCE)
  expect([events, messages.mock.calls.length, root.showProcessingOverlay]).toEqual([[], 1, false])
  expect(root.fields.corvaneUserPassword).toBe(left)
})

it.each([true, false])(
  'is offered after the sign-in only where the workflow can go on with it (%s)',
  async isOnPage => {
    const { root, services, appActivation, messages } = await onPhone()
    vi.spyOn(services.ActionProcessor, 'isOnPage').mockReturnValue(isOnPage)
    appActivation.askSensor()
    root.fields.corvaneUserPassword = SECRET
    await appActivation.offerTouchID()
    expect(messages.mock.calls).toHaveLength(Number(isOnPage))
  },
)

it('belongs to one customer, who alone can switch it off', async () => {
  const held = { touchIDActivationStatus: 'true', username: 'RETAIL' }
  const { root, appActivation, keychain, faults, messages } = await onPhone(held)
  root.saveUserId('retail', 'Meera', '100042317')
  await appActivation.checkTouchIDStatus()
  root.fields.corvaneUserPassword = SECRET
  const look = async (userId: string) => {
    root.fields.corvaneUserCorporateId = userId
    await appActivation.checkForTouchIDStatusOfUser()
    return appActivation.isTouchIDActivationModel
  }
  expect([await look('company'), await look('100042317'), await look('retail')]).toEqual(['No', 'Yes', 'Yes'])

  faults.setForKey = 'broken'
  appActivation.isTouchIDActivationModel = 'No'
  await appActivation.toggleClick()
  expect([appActivation.isTouchIDActivationModel, root.isTouchIDActivation]).toEqual(['Yes', true])
  root.dialogBox?.onOk()

  delete faults.setForKey
  appActivation.isTouchIDActivationModel = 'No'
  await appActivation.toggleClick()
  expect([keychain.touchIDActivationStatus, root.isTouchIDActivation]).toEqual(['false', false])

  await look('company')
  appActivation.isTouchIDActivationModel = 'Yes'
  await appActivation.toggleClick()
  expect(messages.mock.lastCall?.[1]).toContain('somebody else')
  expect(appActivation.isTouchIDActivationModel).toBe('No')
})
