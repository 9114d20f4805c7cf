/*
 * Checks how a tester's settings are stored, shown and followed by a restart, with the platform's
 * dialog and reload replaced by spies. The helper started() gives a fresh context whose settings
 * are root.myProfile itself. Timers are faked, so the delay before a restart passes when a test
 * says so, and localStorage is emptied after each test. The last test runs the real startUp on a
 * context of its own.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { connect } from '@/bridgebuild/connect'
import { startUp } from '@/controllers/startUp'
import { createContext } from '@/createContext'
import { startedContext } from '@tests/fixtures/context'

// Hoisted code runs before the imports, so a module that reads the variable while it loads finds
// it set.
vi.hoisted(() => vi.stubEnv('VITE_DEV_MODE', 'true'))
beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  localStorage.clear()
})

async function started() {
  const { root, services } = await startedContext(['developerSettings'])
  const { MBaaS } = services
  const dialog = vi.spyOn(MBaaS, 'showSimpleDialog').mockReturnValue()
  const reload = vi.spyOn(MBaaS, 'reloadApp').mockReturnValue()
  return { MBaaS, dialog, reload, root, settings: root.myProfile }
}

// A blank or absent mode counts as "false" and gives REAL TIME. "TRUE" is no key of MODES, whose
// lookup minds the case, so the words already in currentAppType stay.
it.each([
  ['true', 'STUBBED'],
  ['false', 'REAL TIME'],
  ['', 'REAL TIME'],
  [undefined, 'REAL TIME'],
  ['TRUE', 'as before'],
])('the stored mode %s is shown as %s', async (stored, shown) => {
  const { settings } = await started()
  if (stored !== undefined) localStorage.setItem('isStubbed', stored)
  settings.currentAppType = 'as before'
  settings.getAppType()
  expect(settings.currentAppType).toBe(shown)
})

it('keeps the kind of build and the mode, says so, and starts the app again', async () => {
  const { settings, dialog, reload } = await started()
  Object.assign(settings, { buildType: 'MPIN', appType: 'false' })
  settings.setBuildType()
  settings.setAppType()
  expect(dialog.mock.calls.map(([, body]) => body)).toEqual(['Build Type  Updated', 'App Mode  Updated'])
  expect(reload).not.toHaveBeenCalled()
  vi.advanceTimersByTime(500)
  // Each setter starts its own timer and neither cancels the other: two settings, two reloads
  // after 500 ms.
  expect(reload).toHaveBeenCalledTimes(2)
  // Emptied first, so that MPIN can come back from the storage alone.
  settings.buildType = ''
  settings.getBuildType()
  expect([settings.buildType, localStorage.getItem('isStubbed')]).toEqual(['MPIN', 'false'])
})

it('tells of a server address that can’t be kept or read', async () => {
  const { settings, dialog, reload, MBaaS } = await started()
  vi.spyOn(MBaaS, 'setServerUrl').mockImplementation((_address, _onSuccess, onFailure) => onFailure())
  vi.spyOn(MBaaS, 'getServerUrl').mockImplementation((_onSuccess, onFailure) => onFailure())
  settings.setServerURL()
  settings.getServerURL()
  expect(dialog.mock.calls.map(([header, body]) => [header, body])).toEqual([
    ['Change Server URL', 'Failed setting Server URL'],
    ['Change MBAAS URL', 'Failed retrieving the server URL'],
  ])
  vi.advanceTimersByTime(500)
  expect(reload).not.toHaveBeenCalled()
})

it('starts the app though its server can’t be reached, so that a wrong address can be mended', async () => {
  const context = createContext()
  const { root, services } = context
  connect(context)
  // startUp has to absorb this rejection, or awaiting it below would throw before anything is
  // checked.
  vi.spyOn(services.QTBMBaaSImpl!, 'setupMbaasConnectivity').mockRejectedValue(new Error('No such server'))
  const init = vi.spyOn(services.ActionProcessor, 'init').mockResolvedValue(undefined)
  vi.spyOn(services.ActionProcessor, 'isAppInitialized').mockReturnValue(true)
  await startUp(context)
  expect(init).toHaveBeenCalled()
  expect(root.startFailed).toBe(false)
})
