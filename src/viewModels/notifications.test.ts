/*
 * Runs the push inbox against a phone's store and checks two things in turn: what a user sees, and
 * what the store still holds. Messages go in through `received`, or straight into the collection
 * where the stored form matters. `inboxOf` then names the user, has `getAllNotification` read the
 * store, and gives back the listed texts as one string. Reading has effects, since it also removes
 * what finds no room, so the order of `inboxOf` and `stored` counts. The tests of tapping replace
 * the page's events and compare where `notifyAction` leads.
 */
import dayjs from 'dayjs'
import { expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import type { CustomerInfo } from './dashboard/customerInfo'
import type { NotificationDocument, PushMessage } from './jsonStore/documents'
import { readDocuments } from '@tests/fixtures/context'
import { answerOf, onPhoneWith } from '@tests/fixtures/store'

function signIn(root: RootScope): void {
  root.isUserLoggedIn = true
  root.fields.customerInfo = {} as CustomerInfo
}

/**
 * Messages are handed over in the order of the arguments, so the last one is the newest and heads
 * the list.
 */
async function received(...messages: PushMessage[]) {
  const phone = await onPhoneWith('push')
  const { jsonStore, notifications, fields } = phone.root
  for (const message of messages) jsonStore.addNotification(message)
  /** What the inbox lists for a user who signs in. */
  async function inboxOf(userId: string) {
    // The argument of `getAllNotification` is not enough: `isDisplayable` compares the hidden
    // users with the IDs in `fields`.
    fields.corvaneUserCorporateId = userId
    notifications.getAllNotification(userId)
    // The store answers through a callback. Without this wait the list would still be that of the
    // previous reading.
    await phone.stored()
    return notifications.notificationsList.map(({ json }) => json.message).join(' ')
  }
  return { ...phone, jsonStore, notifications, inboxOf }
}

const forAda = (message: string, more = {}) => ({ type: 1, userId: 'ada', message, ...more })
/**
 * The sender's ID "bo" doesn't last: a message of type 0 is stored under `__ALL__`. As `more` is
 * spread last, a test can override even the type.
 */
const forAll = (message: string, more = {}) => ({ type: 0, userId: 'bo', message, ...more })
/**
 * The extra minute puts the time clearly past the full day. `daysAgo(5)` is five days and one
 * minute back, so an expiry of 5 has passed, while `daysAgo(4)` is still within it.
 */
const daysAgo = (days: number) => dayjs().subtract(days, 'day').subtract(1, 'minute').toISOString()

// The type "0" as a text makes no broadcast. That message stays with bo, so ada gets "all own",
// and a reader without an ID gets the broadcast alone.
it('shows users their own notifications and the broadcasts, newest first', async () => {
  const { inboxOf } = await received(forAda('own'), forAll('all'), forAll('text', { type: '0' }))
  expect(await inboxOf('ada')).toBe('all own')
  expect(await inboxOf('bo')).toBe('text all')
  expect(await inboxOf('')).toBe('all')
})

// A has outlived its 5 days, and C with 0 days is gone after a minute. B has time left. D and E
// have no usable date and F has no expiry, so none of these three can expire.
it('deletes exactly what has expired', async () => {
  const { inboxOf, stored } = await received(
    forAda('A', { createdOn: daysAgo(5), expiresOn: 5 }),
    forAda('B', { createdOn: daysAgo(4), expiresOn: 5 }),
    forAll('C', { createdOn: daysAgo(0), expiresOn: 0 }),
    forAda('D', { createdOn: 'some day', expiresOn: 1 }),
    forAda('E', { createdOn: null, expiresOn: 1 }),
    forAda('F', { createdOn: daysAgo(9), expiresOn: null }),
  )
  expect(await inboxOf('ada')).toBe('F E D B')
  expect(await stored()).toHaveLength(4)
})

// Newest first, the ten numbered messages fill the list, and "old" and "all" are left over. The
// personal one is deleted, but the broadcast stays for others and just notes ada in `exceptUser`.
it('keeps the ten newest, and of the rest only the broadcasts, for other users', async () => {
  const newer = Array.from({ length: 10 }, (_, at) => forAda(String(at)))
  const { inboxOf, stored } = await received(forAll('all'), forAda('old'), ...newer)
  expect(await inboxOf('ada')).toBe('9 8 7 6 5 4 3 2 1 0')
  expect(await stored()).toEqual([
    { type: 0, userId: '__ALL__', message: 'all', exceptUser: ['ada'] },
    ...newer,
  ])
  // The second reading finds the broadcast already hidden from ada and must not bring it back,
  // while bo still gets it.
  expect(await inboxOf('ada')).toBe('9 8 7 6 5 4 3 2 1 0')
  expect(await inboxOf('bo')).toBe('all')
})

// Broadcasts that carry `exceptUser` are listed beyond the limit, so the list has 11 entries when
// "old" has its turn. A check for exactly ten would let it through.
it('takes out what is too old also when others have hidden more than ten broadcasts', async () => {
  const hidden = Array.from({ length: 11 }, () => forAll('all', { exceptUser: ['bo'] }))
  const { inboxOf, stored } = await received(forAda('old'), ...hidden)
  expect(await inboxOf('ada')).not.toContain('old')
  expect(await stored()).toHaveLength(11)
})

it('knows a user by any spelling of the user ID, however it was stored, and by the one that the bank has for it', async () => {
  const { root, jsonStore, notifications, inboxOf, inCollection, stored } = await received(forAll('all'))
  // Goes round `addNotification`, so that the IDs lie in the store just as written, one of them
  // even as a number.
  const add = (userId: unknown, more = {}) =>
    inCollection(push => push.add({ type: 1, userId, message: userId, ...more }))
  for (const userId of ['RETAIL01', 'retail01', 'RETAIL011', 4711]) await add(userId)
  await add('Retail01', { createdOn: daysAgo(2), expiresOn: 1 })
  // Case and the leading space don't matter, but RETAIL011 is somebody else, although it begins
  // alike. Of the six documents the expired one is deleted, which leaves five.
  expect(await inboxOf(' Retail01')).toBe('retail01 RETAIL01 all')
  expect(await stored()).toHaveLength(5)
  const [ofAnother] = await answerOf(done => jsonStore.getNotifications('retail011', done))
  expect(ofAnother).toMatchObject([{ json: { userId: '__ALL__' } }, { json: { userId: 'RETAIL011' } }])

  root.fields.masterUserID = '4711'
  expect(await inboxOf('RETAIL01')).toBe('4711 retail01 RETAIL01 all')
  // The last entry is the oldest, here the broadcast. The wait after it lets it leave
  // `notificationsList` before the rest is removed, and its `exceptUser` holds the user once.
  notifications.removeNotifications(notifications.notificationsList.at(-1)!._id, 0, 'RETAIL01')
  await stored()
  notifications.removeAllNotification('retail01')
  expect(await stored()).toMatchObject([
    { userId: '__ALL__', exceptUser: ['RETAIL01'] },
    { userId: 'RETAIL011' },
  ])
  expect(await inboxOf('retail01')).toBe('')
})

it.each([
  ['a link', { targettype: 'link', target: 'https://bank.example/' }, ['https://bank.example/']],
  ['a page', { eventName: 'onPayeeClick' }, ['onPayeeClick']],
  ['an event that opens no page', { eventName: 'onLogoutClickOK' }, ['onNotifClick']],
  ['nothing', {}, ['onNotifClick']],
])('opens what a tap is for: %s', async (_case, more, opened) => {
  const { root, page, services, notifications, inboxOf } = await received(forAda('own', more))
  await readDocuments([{ init: () => services.FeatureProcessor.init('CorvaneCommon') }])
  signIn(root)
  const seen: unknown[] = []
  vi.spyOn(window, 'open').mockImplementation(address => {
    seen.push(address)
    return null
  })
  // Both kinds of event and `window.open` write to one list, so a second way out would show up.
  // What follows a bar in an event is not compared.
  page.setEvent = page.setGlobalEvent = event => void seen.push(event.split('|')[0])
  await inboxOf('ada')
  notifications.selNotifications = notifications.notificationsList[0]!
  // Tapped twice, because `openPush` gets a copy marked as clicked. The selected message itself
  // must stay usable and lead to the same place again.
  notifications.notifyAction()
  notifications.notifyAction()
  expect(seen).toEqual([...opened, ...opened])
})

it('leads from a message about a page for customers to the sign-in, and then on', async () => {
  const { root, page, services, notifications, inboxOf } = await received(
    forAll('all', { eventName: 'onPayeeClick' }),
  )
  await readDocuments([{ init: () => services.FeatureProcessor.init('CorvaneCommon') }])
  const raised = vi.spyOn(page, 'setGlobalEvent').mockReturnValue()
  await inboxOf('')
  notifications.selNotifications = notifications.notificationsList[0]!
  notifications.notifyAction()
  signIn(root)
  root.dashboard.pushEvent()
  expect(raised.mock.calls.map(([event]) => event.split('|')[0])).toEqual(['onLoginClick', 'onPayeeClick'])
})

// "own" is deleted, while both broadcasts stay and gain ada as a further exception. The document
// 99 is in no store and must not stop the others. For the two calls, `done` is expected once,
// without an error.
it('empties the inbox of one user, also when a notification is gone already', async () => {
  const { jsonStore, notifications, inboxOf, stored } = await received(
    forAda('own'),
    forAll('one'),
    forAll('two', { exceptUser: ['bo'] }),
  )
  await inboxOf('ada')
  const gone: NotificationDocument = { _id: 99, json: { userId: '__ALL__' } }
  const done = vi.fn()
  jsonStore.removeAllNotification([], 'ada', done)
  jsonStore.removeAllNotification([gone, ...notifications.notificationsList], 'ada', done)
  expect((await stored()).map(({ exceptUser }) => exceptUser)).toEqual([['ada'], ['bo', 'ada']])
  expect(done.mock.calls).toEqual([[]])

  jsonStore.removeAllNoti()
  expect(await stored()).toEqual([])
})

it('keeps its list while the store fails, and leaves no caller waiting', async () => {
  const { jsonStore, notifications, store, inboxOf, stored } = await received(forAda('own'))
  await inboxOf('ada')
  const list = [...notifications.notificationsList]
  // Each access fails from here on. The callbacks must still come, with an error text or with null
  // for the documents, and neither the failed reading nor the failed removal may change the list.
  const open = vi.spyOn(store, 'open').mockRejectedValue(new Error('locked'))
  notifications.getAllNotification('ada')
  notifications.removeNotifications(list[0]!._id, 1, 'ada')
  const answers = await Promise.all([
    answerOf(done => jsonStore.addNotification(forAda('new'), done)),
    answerOf(done => jsonStore.getNotifications('ada', done)),
    answerOf(done => jsonStore.removeAllNotification(list, 'ada', done)),
  ])
  expect(answers).toEqual([['failed added json data...'], [null], ['failed to remove data...']])
  expect(notifications.notificationsList).toHaveLength(1)

  open.mockRestore()
  notifications.removeNotifications(list[0]!._id, 1, 'ada')
  expect(await stored()).toEqual([])
  expect(notifications.notificationsList).toEqual([])
})
