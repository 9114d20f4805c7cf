/*
 * Sends push messages into a phone fixture through the dashboard's actionReceiver and checks what
 * follows: events raised on the page, the unread count, the question on screen and root.pushData.
 * A sign-in is imitated by opening a session with a customer's record, which ends by following a
 * message that still waits. The order in which a test tells of a message, signs in and signs out
 * is therefore what decides its result.
 */
import { nextTick } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { sampleCustomers } from '../../../simulator/bank/customers'
import { Sessions } from '../../../simulator/bank/Sessions'
import { customerInfo } from '../../../simulator/bank/signIn/customerInfo'
import { listenForPush } from '@/controllers/startUp'
import { loadFeatures, readDocuments } from '@tests/fixtures/context'
import { onPhoneWith } from '@tests/fixtures/store'

const record = customerInfo(new Sessions().begin(sampleCustomers()[0]!))
/**
 * The tap is the text 'true', not a boolean: followPush compares with that text.
 */
const opened = (more = {}) => ({ userId: 'ada', isClicked: 'true', eventName: 'onPayeeClick', ...more })

async function running() {
  const phone = await onPhoneWith('push')
  const { root, services, page } = phone
  await readDocuments([{ init: () => services.FeatureProcessor.init('CorvaneCommon') }])
  const events: string[] = []
  // An event arrives as "onPayeeClick|root.dashboard.arriveByPush", and just the part before the
  // bar is kept. As this replaces the real method, no page opens and arriveByPush doesn't run
  // unless a test calls it.
  page.setGlobalEvent = event => void events.push(event.split('|')[0]!)
  return {
    ...phone,
    events,
    isRunning: vi.spyOn(services.ActionProcessor, 'isAppInitialized').mockReturnValue(true),
    tell: (action: string, data: unknown) => root.dashboard.actionReceiver({ action, data }),
    // Each call builds a new reply object. With the same one, openSession would return early,
    // before it comes to the waiting message.
    comeHome(userId = 'ada'): void {
      root.isUserLoggedIn = true
      root.fields.corvaneUserCorporateId = userId
      root.dashboard.openSession({ responsesList: [{ ...record, masterUserID: userId }] })
    },
  }
}

beforeEach(() => localStorage.clear())
afterEach(() => void vi.restoreAllMocks())

it('hears of messages in a browser, and counts them across a sign-out and a new start', async () => {
  const phone = await running()
  const { root, services, comeHome, tell, stored } = phone
  comeHome()
  tell('pushJSONWriter', { type: 1, userId: 'ada', message: 'one' })
  // The type of null is 'object' too, so isMessage has to exclude it by itself. The count stays 1.
  tell('pushJSONWriter', null)
  root.isUserLoggedIn = false
  expect(root.unreadCount).toBe(1)

  const register = vi.spyOn(services.MBaaS, 'addActionReceiver')
  root.unreadCount = 0
  // Zero was set in memory only, so a 1 after this shows that the count was read back from the
  // phone's storage.
  phone.services.FeatureLoader.init()
  expect(root.unreadCount).toBe(1)
  await listenForPush(phone)
  const [name, receiver] = register.mock.calls[0]!
  // This message comes before the test loads the dashboard, and must be counted all the same: the
  // stored 1 becomes 2.
  receiver({ action: 'pushJSONWriter', data: { type: 0, message: 'two' } })
  await loadFeatures(phone, ['dashboard'])
  expect([name, root.unreadCount]).toEqual(['MyActionReceiverId', 2])

  comeHome()
  await stored()
  expect(root.notifications.notificationsList.map(({ json }) => json.message)).toEqual(['two', 'one'])
  // The reset writes the zero to storage as well. Otherwise the next line would bring back the 2.
  root.dashboard.resetNotificationsCount()
  root.dashboard.initUnreadNotificationsCount()
  expect(root.unreadCount).toBe(0)
})

/**
 * There is no isClicked here: a message for all users is followed without a tap. Without an event
 * name it leads to onNotifClick.
 */
const forAll = (eventName?: string) => ({ userId: '__ALL__', eventName })

// The two lists are the events raised before the sign-in, and those raised in all after signing in
// twice. A named event that doesn't lead to a page is replaced by onNotifClick, not dropped.
it.each([
  ['a broadcast', forAll(), ['onNotifClick'], ['onNotifClick']],
  ['one to a page for everybody', forAll('onLocatorClick'), ['onLocatorClick'], ['onLocatorClick']],
  ['one to a page for customers', forAll('onMoveMoneyClick'), [], ['onMoveMoneyClick']],
  ['her own', opened(), [], ['onPayeeClick']],
  ['her own, to her user ID in capitals', opened({ userId: 'ADA ' }), [], ['onPayeeClick']],
  ['one that would sign her out', opened({ eventName: 'onLogoutClickOK' }), [], ['onNotifClick']],
  [
    'one that would call an operation',
    opened({ eventName: 'onPayeeClick|root.dashboard.forget' }),
    [],
    ['onNotifClick'],
  ],
  ['that of another user', opened({ userId: 'bo' }), [], []],
  ['one that nobody tapped', opened({ isClicked: 'false' }), [], []],
])('follows a message from before the sign-in once at most: %s', async (_case, message, atOnce, inAll) => {
  const { root, tell, comeHome, events } = await running()
  // A user ID in the field is no sign-in: her own message has to wait until isUserLoggedIn is true
  // as well.
  root.fields.corvaneUserCorporateId = 'ada'
  tell('pushData', message)
  expect(events).toEqual(atOnce)
  comeHome()
  // The first sign-in has used up waitingPush, so the second must add no event.
  comeHome()
  expect(events).toEqual(inAll)
})

it('follows every tap of a customer who is signed in, and leaves the message to the page that it opens', async () => {
  const { root, tell, comeHome, events } = await running()
  const message = opened()
  comeHome()
  tell('pushData', message)
  comeHome()
  tell('pushData', message)
  expect(events).toEqual(['onPayeeClick', 'onPayeeClick'])
  // The message stays marked as not clicked until the reply for its page is there. Then
  // arriveByPush marks the very object that root.pushData holds.
  expect(root.pushData).toEqual(opened({ isClicked: 'false' }))
  root.dashboard.arriveByPush()
  expect(root.pushData).toEqual(opened())
})

it('leaves a message to its customer, whoever signs in or out before', async () => {
  const { root, page, tell, comeHome, events } = await running()
  comeHome('bo')
  tell('pushData', opened())
  // The message waits for ada in waitingPush, while the copy that forms can see is unmarked, so
  // nothing takes it up during bo's session.
  expect(root.pushData.isClicked).toBe('false')
  root.isUserLoggedIn = false
  comeHome()
  expect(events).toEqual(['onPayeeClick'])

  // The session was over while the phone slept.
  const raise = vi.spyOn(page, 'setGlobalEvent').mockImplementationOnce(() => (root.isUserLoggedIn = false))
  // Raising the event signs the customer out here. As followPush finds the sign-in state changed,
  // it keeps the message: the next sign-in raises it a second time, and the one after that finds
  // nothing.
  tell('pushData', opened())
  comeHome()
  root.isUserLoggedIn = false
  comeHome()
  expect(raise).toHaveBeenCalledTimes(2)
})

it('holds a message back until the app has started', async () => {
  const { services, tell, events, isRunning } = await running()
  isRunning.mockReturnValue(false)
  tell('pushData', { userId: '__ALL__', eventName: 'onLocatorClick' })
  expect(events).toEqual([])
  isRunning.mockReturnValue(true)
  // A change of the current page is what makes whenRunning ask again. The watcher runs with Vue's
  // next flush, hence the tick.
  services.PageRoute.go('/first')
  await nextTick()
  expect(events).toEqual(['onLocatorClick'])
})

it.each([
  ['is answered', false, ['onPayeeClick']],
  ['is answered, and none after a sign-out', true, []],
])('follows no message before the question on screen %s', async (_case, isSignedOut, raised) => {
  const { root, tell, comeHome, events } = await running()
  comeHome()
  root.showConfirmBox('Delete?', 'Yes', 'No', () => {})
  tell('pushData', opened())
  await nextTick()
  expect(events).toEqual([])
  // The conditions are checked when the question is gone, not when the message came. Signed out by
  // then, ada's message raises nothing.
  if (isSignedOut) root.isUserLoggedIn = false
  root.dialogBox!.onOk()
  await nextTick()
  expect(events).toEqual(raised)
})

// The number is both the unread count and the number of stored messages: a message that is
// declined is neither counted nor kept.
it.each([
  ['onOk', 1, ['onPayeeClick'], opened()],
  ['onOk', 1, ['onPayeeClick'], { type: 0, eventName: 'onPayeeClick' }],
  ['onCancel', 0, [], opened()],
] as const)('acts only on a message in front that was agreed to: %s', async (answer, kept, raised, sent) => {
  const { root, tell, comeHome, events, stored } = await running()
  comeHome()
  tell('displayNotification', { ...sent, message: 'first' })
  // While a question stands, a second message doesn't replace it, though it does overwrite
  // root.pushData. Agreeing puts the first one back, so onPayeeClick is raised and not
  // onMoveMoneyClick.
  tell('displayNotification', opened({ message: 'second', eventName: 'onMoveMoneyClick' }))
  expect(root.dialogBox).toMatchObject({ message: 'first', ok: 'Continue', cancel: 'Cancel' })
  expect(root.pushData.isClicked).toBe('false')
  root.dialogBox![answer]()
  expect(root.dialogBox).toBeNull()
  comeHome()
  expect(events).toEqual(raised)
  expect([root.unreadCount, (await stored()).length]).toEqual([kept, kept])
})

it.each([
  ['its customer', 'ada', opened(), true],
  ['another customer', 'bo', opened(), false],
  ['nobody who is signed in', '', opened(), false],
  ['nobody who is signed in, for everybody', '', { type: 0 }, true],
])('shows a message in front to whom it is for: %s', async (_case, userId, message, isShown) => {
  const { root, tell, comeHome } = await running()
  // This alone must not reveal a private text: mayRead also asks for a customer's record, which is
  // there only after comeHome.
  root.fields.corvaneUserCorporateId = 'ada'
  if (userId) comeHome(userId)
  tell('displayNotification', { ...message, message: '500.00 have come' })
  // A question appears in each case. To others it shows a general text in place of the message.
  expect(root.dialogBox!.message.includes('500.00')).toBe(isShown)
})

// The scheme counts only at the start, whatever its case or leading blanks, so "https" further on
// doesn't help. A number loses its punctuation, and "#" is encoded as it would otherwise begin a
// fragment.
it.each([
  ['openURL', 'https://bank.example/a?b=1', ['https://bank.example/a?b=1']],
  ['openURL', ' JavaScript:alert(1)//https://', []],
  ['openURL', 'data:text/html,<script>', []],
  ['makeCall', '+91 (800) 555-0199', ['tel://+918005550199']],
  ['makeCall', '*99#', ['tel://*99%23']],
  ['makeCall', 'javascript:alert(1)', []],
])('leaves the app only for the web or the dialler: %s %s', async (action, data, addresses) => {
  const { tell } = await running()
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  const assign = vi.spyOn(location, 'assign').mockReturnValue()
  tell(action, data)
  // Both ways of leaving are gathered, so the test doesn't depend on which one an address takes.
  expect([...open.mock.calls, ...assign.mock.calls].map(([address]) => address)).toEqual(addresses)
})
