/*
 * Drives the message service on a root scope with the English texts, while page changes and the
 * reload of the app are mostly mocks. A case calls the service, answers a dialog through its own
 * `onOk`, and reads the state left on the root. Time is faked: toasts and the authorisation dialog
 * move on only when a case advances the timers.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { PageRoute } from '@/controllers/PageRoute'
import { createRootScope, type AppLiterals, type RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import english from '@/locale/English.json'
import { UIControlsService } from './UIControlsService'

let root: RootScope
let messages: UIControlsService
const go = vi.fn()
const reloadApp = vi.fn()

beforeEach(() => {
  vi.useFakeTimers()
  // `go` and `reloadApp` are shared by all cases, so calls counted in one would otherwise show up
  // in the next.
  vi.clearAllMocks()
  root = createRootScope()
  root.appLiterals = english as AppLiterals
  root.openPlaystore = vi.fn()
  const services = { PageRoute: { go }, MBaaS: { reloadApp } } as unknown as Services
  messages = new UIControlsService(root, services)
})
afterEach(() => vi.useRealTimers())

it('shows one dialog at a time, and lets an answer open the next', () => {
  const dropped = vi.fn()
  const cancelled = vi.fn()
  // `closeDialog` empties `dialogBox` before it runs the answer. That is why 'Next' finds the
  // place free, while 'Dropped' meets an open dialog and is lost.
  messages.showDialogBox('Title', 'First.', '', 'Back', () => messages.showDialogBox('', 'Next'), cancelled)
  messages.showDialogBox('', 'Dropped', '', '', dropped)
  const first = root.dialogBox
  expect(first).toMatchObject({ title: 'Title', message: 'First.', ok: 'OK', cancel: 'Back' })

  first?.onOk()
  expect(root.dialogBox).toMatchObject({ message: 'Next' })
  expect(root.dialogBox?.id).not.toBe(first?.id)
  root.dialogBox?.onOk()
  expect(root.dialogBox).toBeNull()
  expect(dropped).not.toHaveBeenCalled()
  expect(cancelled).not.toHaveBeenCalled()
})

it('asks again for an authorisation that was sent in the background, but not for one that was cancelled', () => {
  const route = new PageRoute()
  // `hideConfirmationDialog` calls both of these when it takes a dialog away.
  Object.assign(root, { dropProofs() {}, removeBlur() {} })
  messages = new UIControlsService(root, { PageRoute: route } as Services)
  messages.showConfirmationDialog({}, root, { successResponse: {} }, vi.fn())
  // A quiet event has no loader: its page opens right after its call-back.
  route.go('/next')
  // The dialog opens from a timer and watches for a new visit only from then on, so the earlier
  // move to '/next' doesn't take it away.
  vi.runAllTimers()
  expect(root.confirmationDialog?.isOpen).toBe(true)

  // This closes the dialog but leaves it on the root, marked as sent. Without that mark
  // `showAuthConfirmationDialog` does nothing.
  messages.suspendConfirmationDialog(root.confirmationDialog!)
  messages.showAuthConfirmationDialog(root)
  expect(root.confirmationDialog?.isOpen).toBe(true)
  messages.cancelConfirmationDialog()
  messages.showAuthConfirmationDialog(root)
  expect(root.confirmationDialog).toBeNull()
})

it('runs what has to wait for a dialog once all are answered, even when an answer fails', () => {
  const order: string[] = []
  messages.afterDialog(() => order.push('at once'))
  // `fail` is read only when 'First' is answered, and by then the constant below has its value.
  messages.showDialogBox('', 'First', '', '', () => messages.showDialogBox('', 'Second', '', '', fail))
  const fail = () => {
    order.push('answer')
    throw new Error('broken answer')
  }
  messages.afterDialog(() => messages.showDialogBox('', 'Session'))
  messages.afterDialog(() => order.push('last'))

  root.dialogBox?.onOk()
  expect(root.dialogBox?.message).toBe('Second')
  // The error reaches the caller, but `closeDialog` runs the waiting actions in its `finally`. The
  // first of them opens 'Session', which holds back 'last' until it is answered too.
  expect(() => root.dialogBox?.onOk()).toThrow('broken answer')
  expect(root.dialogBox?.message).toBe('Session')
  expect(order).toEqual(['at once', 'answer'])
  root.dialogBox?.onOk()
  expect(order).toEqual(['at once', 'answer', 'last'])
})

it('keeps the demand for a newer app on screen: its button opens the store', () => {
  const answered = vi.fn()
  messages.showDialogBox(
    '',
    'Client application not compatible. Please update the App.',
    'Update',
    '',
    answered,
  )
  // For this exact message `onOk` opens the store instead of closing the dialog, so a second press
  // works like the first and `answered` is never run.
  root.dialogBox?.onOk()
  root.dialogBox?.onOk()
  expect(root.openPlaystore).toHaveBeenCalledTimes(2)
  expect(answered).not.toHaveBeenCalled()
  messages.dropMessages()
  expect(root.dialogBox).not.toBeNull()
})

it('gives every toast its full time, and leaves the overlay under it alone', () => {
  const answered = vi.fn()
  messages.showConfirmOverlay('Pay now?', 'Pay', 'Back', answered)
  messages.displayToast('One')
  vi.advanceTimersByTime(1500)
  messages.displayToast('Two')
  // 3499 ms after 'One' and 1999 ms after 'Two'. Had the timer of 'One' not been cleared, it would
  // have hidden 'Two' at 2000 ms.
  vi.advanceTimersByTime(1999)
  expect(root).toMatchObject({ showToast: true, toastMessage: 'Two' })
  expect(root.alertOverlayObj.message).toBe('Pay now?')
  vi.advanceTimersByTime(1)
  expect(root.showToast).toBe(false)

  // The callback is read from `alertOverlayObj`, so it would be lost if a toast wrote its text
  // there.
  messages.hideConfirmBox()
  expect(root.showConfirmBoxFlag).toBe(false)
  expect(answered).toHaveBeenCalledOnce()
})

// The final full stop goes first, then the brackets. In 'Use {this.}' the stop isn't last while
// the bracket follows it, so it stays.
it.each([
  ['Add {payee} first.', 'Add payee first'],
  ['Wait.  ', 'Wait'],
  ['From 10.50 on [today]', 'From 10.50 on today'],
  ['Use {this.}', 'Use this.'],
  ['No stop', 'No stop'],
])('cleans the overlay message %j', (message, shown) => {
  messages.showAlertOverlayScreen(message)
  expect(root.alertOverlayObj).toEqual({ message: shown, okText: 'OK', isCancel: true })
})

it('loads the app anew once after the sign-in page had no connection', () => {
  root.checkLoginPageNetworkDown = true
  messages.showAlertOverlayScreen('No connection')
  expect(root.alertOverlayObj.noSetEvent).toBe(true)
  messages.hideAlertOverlayScreen()
  // The first call has reset `checkLoginPageNetworkDown`, so this one only hides the overlay.
  messages.hideAlertOverlayScreen()
  expect(reloadApp).toHaveBeenCalledOnce()
})

it('opens the confirmation page, with one button unless both have a text', () => {
  messages.showConfirmationScreen('Leave', 'Sure?', 'Yes', 'No')
  expect(root.confirmationObj).toEqual({ title: 'Leave', message: 'Sure?', okText: 'Yes', cancelText: 'No' })
  // Without a cancel text the given 'Yes' gives way to 'OK'.
  messages.showConfirmationScreen('Leave', 'Sure?', 'Yes')
  expect(root.confirmationObj).toMatchObject({ okText: 'OK', cancelText: null })
  expect(go).toHaveBeenCalledWith('/navigation/common/resources/CorvaneConfirmationPage')
})
