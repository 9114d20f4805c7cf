/*
 * Pins down two decisions about the customer's phones: when a phone counts as given up, and which
 * phone the question page asks about. The first test drives `askAnew` with a mocked reply, and the
 * others mount the pages and tap their buttons. What the pages raise is collected in `events`.
 */
import { expect, it, vi } from 'vitest'
import QuestionPage from '@/navigation/myProfile/resources/DeActivePage.vue'
import ResultPage from '@/navigation/myProfile/resources/DeActiveSuccessPage.vue'
import type { RootScope } from '@/controllers/RootScope'
import { openPage, startedContext } from '@tests/fixtures/context'

/**
 * The time differs between the two lists, so the text of a record needn't match the earlier choice
 * although the phone is the same.
 */
const phones = (names: string[], listedAt: string) => [
  { deviceDetails: names.map(deviceName => ({ deviceName, listedAt })) },
]

it.each([
  ['is there still, in other words', ['Old', 'Work'], false],
  ['is gone', ['Work'], true],
])('takes a phone for given up only when the list is shorter: it %s', async (_title, left, isGivenUp) => {
  const { root, services } = await startedContext(['myProfile'])
  const { manageDevice } = root.myProfile
  manageDevice.initManageDeviceDetails(phones(['Old', 'Work'], '9:00'))
  manageDevice.selDeviceName = JSON.stringify(manageDevice.deviceList[0])
  vi.spyOn(services.ActionProcessor, 'setEvent').mockResolvedValue({ responsesList: phones(left, '9:01') })
  vi.spyOn(services.ActionProcessor, 'isOnPage').mockReturnValue(true)
  const open = vi.spyOn(services.ActionProcessor, 'gotoPage').mockReturnValue()
  await manageDevice.askAnew()
  // With two phones before, two left open nothing and one left opens the result page once.
  expect(open).toHaveBeenCalledTimes(isGivenUp ? 1 : 0)
})

it('leaves a phone activated whose bank shows the result page after a refusal, too', async () => {
  const { root, events, tap } = await openPage(ResultPage, opened => {
    // Both flags below speak for leaving the phone, so the refusal has to be what prevents it.
    opened.appActivation['context'].services.PageRoute.current.whyFailed = 'Refused'
    opened.isUserLoggedIn = opened.myProfile.isCurrentUser = true
    vi.spyOn(opened.appActivation, 'leavePhone').mockResolvedValue()
  })
  await tap('OK')
  expect(root.appActivation.leavePhone).not.toHaveBeenCalled()
  expect([events, root.appActivation.maxDeviceDeactivate]).toEqual([['onDeactiveDoneClick'], false])
})

it.each([
  ['that was chosen in the list', ['Old', 'Work'], 'Old', []],
  ['in use, whichever was chosen before, for the menu', ['Work'], 'Work', ['onCurrentDeviceDeActivate']],
])('asks about the phone %s', async (_title, listed, asked, raised) => {
  const inUse = (deviceName: string) => ({ deviceName, isLoggedIn: deviceName === 'Work' })
  const reply = { responsesList: [{ deviceDetails: listed.map(inUse) }] }
  // Chosen before the page opens: a list of two keeps "Old", while a list of "Work" alone replaces
  // it.
  const choose = (root: RootScope) =>
    root.myProfile.manageDevice.deactivateDevice(JSON.stringify(inUse('Old')))
  const { root, events, tap } = await openPage(QuestionPage, choose, reply, ['myProfile'])
  // Choosing "Old" raises an event itself, and only what "Yes" raises is to be compared.
  events.length = 0
  await tap('Yes')
  expect([root.myProfile.oldDeviceName, events]).toEqual([asked, raised])
})
