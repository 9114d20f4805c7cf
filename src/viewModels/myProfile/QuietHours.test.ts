import { beforeEach, expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'

const { root, page } = await startedContext(['quietHours'])
const { myProfile } = root
const setEvent = vi.spyOn(page, 'setEvent').mockReturnValue()

const option = (value: string | number) => ({ content: `${value}:00`, value })
const reply = {
  userAlertRegFlag: 'Y',
  DND_Enabled: 'Y',
  fromTime: 22,
  toTime: '6',
  cocdDNDSettingsTimeDropdown: [option(6), option(22)],
}

beforeEach(() => {
  myProfile.forget()
  setEvent.mockClear()
})

it.each<[choices: object, isModified: boolean]>([
  [{}, false],
  [{ dndEnabled: 'N' }, true],
  [{ dndFromTime: '6' }, true],
  [{ dndToTime: '22' }, true],
  [{ dndFromTime: '22', dndToTime: '6' }, false],
])('a choice of %j counts as a change: %s', (choices, isModified) => {
  myProfile.initDNDSettings([reply])
  Object.assign(myProfile.dndSettings, choices)
  myProfile.dndSettings.inputModified([reply])
  expect(myProfile.dndSettings.isInputModified).toBe(isModified)
})

it('an error changes nothing, and whoever has no alerts is led on at once', () => {
  myProfile.initDNDSettings([reply])
  myProfile.initDNDSettings([{ errorMessage: 'Closed' }])
  expect(myProfile.dndSettings).toMatchObject({ dndEnabled: 'Y', dndFromTime: '22', dndToTime: '6' })
  expect(setEvent).not.toHaveBeenCalled()
  const message = vi.spyOn(root, 'showErrorPopup').mockReturnValue()
  myProfile.initDNDSettings([{ userAlertRegFlag: 'N' }])
  expect(message).toHaveBeenCalledOnce()
  expect(setEvent).toHaveBeenCalledWith('notRegisteredForAlerts')
})
