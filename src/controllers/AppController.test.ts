/*
 * Checks how the root controller splits an event text, hands the events to the ActionProcessor and
 * keeps the replies. Both ways into the processor are spied on and answer with one given promise,
 * so no workflow runs. The clock is faked: a delayed event is raised only when a test moves the
 * timers on.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createContext } from '@/createContext'
import type { EngineReply } from '@/utils/connection/messages'
import { LOADER_PAGE } from './PageRoute'

function openPage(reply: Promise<EngineReply | undefined> = Promise.resolve({})) {
  const { root, services, page } = createContext()
  const setEvent = vi.spyOn(services.ActionProcessor, 'setEvent').mockReturnValue(reply)
  const setGlobalEvent = vi.spyOn(services.ActionProcessor, 'setGlobalEvent').mockReturnValue(reply)
  return { root, services, page, setEvent, setGlobalEvent, route: services.PageRoute.current }
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it('hands on every event of a text, with the call-back of the nearest one that names one', () => {
  const { root, page, setEvent, setGlobalEvent } = openPage()
  // Gathers the id at the start and after each of the two calls; three different ones show that
  // each call renews it.
  const ids = new Set([root.userRequestId])
  const expected = [
    ['balance', ''],
    ['names', 'root.dashboard.a'],
    ['limits', 'root.dashboard.a'],
    ['cards', 'root.dashboard.b'],
  ]
  // `balance` comes before any call-back and gets an empty one, and `limits` takes that of
  // `names`. What follows a second bar, here `more`, is dropped.
  const text = 'balance,names|root.dashboard.a,limits,cards|root.dashboard.b|more'

  page.setEvent(text, true)
  expect(
    setEvent.mock.calls.map(([name, quiet, callback, length]) => [name, callback, quiet, length]),
  ).toEqual(expected.map(entry => [...entry, true, 4]))
  ids.add(root.userRequestId)
  page.setGlobalEvent(text)
  // A global event takes its call-back after the count of entries, a page's event before it, so
  // both are put into one order for the comparison.
  expect(setGlobalEvent.mock.calls.map(([name, , , length, callback]) => [name, callback, length])).toEqual(
    expected.map(entry => [...entry, 4]),
  )
  ids.add(root.userRequestId)
  expect(ids.size).toBe(3)
  expect(root.userRequestId).toMatch(/^\d{16}$/)
})

it.each<[string, EngineReply, object]>([
  ['as it is', { sessKey: '1' }, { sessKey: '1', invocationResult: { sessKey: '1' } }],
  ['read from its text', { invocationResult: { response: '{"sessKey":"2"}' } }, { sessKey: '2' }],
  [
    'as it is when its text is broken',
    { sessKey: '3', invocationResult: { response: '{' } },
    { sessKey: '3' },
  ],
])('keeps a reply for the page, %s', async (_how, reply, kept) => {
  const { page } = openPage(Promise.resolve(reply))
  // With `refresh` off the reply is not kept, and the record is still the empty one; the same
  // event without that argument then fills it.
  page.setEvent('load', true, false)
  await vi.runAllTimersAsync()
  expect(page.successResponse).toEqual({})
  page.setEvent('load', true)
  await vi.runAllTimersAsync()
  expect(page.successResponse).toMatchObject(kept)
})

it('keeps the reply that a page shows when its event is refused', async () => {
  const { page } = openPage(Promise.reject('refused'))
  page.successResponse = { sessKey: '1' }
  page.setEvent('load')
  await vi.runAllTimersAsync()
  expect(page).toMatchObject({ successResponse: { sessKey: '1' }, errorResponse: 'refused' })
})

it('shows the loader while a global event waits for somebody who stays, but never holds back the OK of an error', () => {
  const { services, page, setGlobalEvent, route } = openPage()
  // Its page is left before the 500 ms are over, so it is never raised. The check at 499 ms of the
  // next event covers this one too.
  page.setGlobalEvent('late', 500)
  services.PageRoute.go('/another')
  vi.advanceTimersByTime(500)
  // A delayed text is handed on whole, as 'home,away', and not entry by entry.
  page.setGlobalEvent('home,away', 500)
  expect(route.path).toBe(LOADER_PAGE)
  vi.advanceTimersByTime(499)
  expect(setGlobalEvent).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  expect(setGlobalEvent.mock.lastCall?.[0]).toBe('home,away')
  // No timer is moved after this call, so the event must have gone out at once in spite of its
  // delay.
  page.setGlobalEvent('onErrorPageOKClick', 500)
  expect(setGlobalEvent.mock.lastCall?.[0]).toBe('onErrorPageOKClick')
})
