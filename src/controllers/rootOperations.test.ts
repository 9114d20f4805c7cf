/*
 * Calls operations of the root by their plain names on a started app, and reads the outcome from
 * the root, from `localStorage` or from the events raised. The events are only recorded, so
 * nothing that would handle them runs. What is saved about a customer outlives a start, which is
 * why the storage is emptied before each test.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import type { RootScope } from './RootScope'

async function start() {
  const { root, page } = await startedContext()
  const events: string[] = []
  // Both ways of raising an event fill one list, so the table needn't say which of them a button
  // uses.
  vi.spyOn(page, 'setEvent').mockImplementation(event => void events.push(event))
  vi.spyOn(page, 'setGlobalEvent').mockImplementation(event => void events.push(event))
  return { root, events }
}

beforeEach(() => localStorage.clear())

// The last two columns join a button's text with its event. For the logout the OK button reads
// "No" and raises the cancelling event, so the two must not be swapped by their names.
it.each<[operation: string, title: string, ok: string, cancel: string]>([
  ['showLogoutConfirmation', 'Logout', 'No onLogoutClickCancel', 'Yes onLogoutClickOK'],
  [
    'openPayeeBenfDeleteConfirmDialogBox',
    '',
    'Yes onDeletePayeeConfirmationYesClick',
    'Cancel onDeletePayeeConfirmationNoClick',
  ],
  [
    'openPayeeBillerDeleteConfirmDialogBox',
    '',
    'Yes onDeleteBillerConfirmationYesClick',
    'Cancel onDeleteBillerConfirmationNoClick',
  ],
  ['mailConfirmBox', 'No subject', 'Send onSendConfirmClick', 'Cancel onCancelConfirmClick'],
])('%s: each button raises its event', async (operation, title, ok, cancel) => {
  const { root, events } = await start()
  const ask = () => {
    ;(root[operation as keyof RootScope] as () => void)()
    return root.dialogBox!
  }
  const dialog = ask()
  dialog.onOk()
  // Asked again, so that each button is pressed on a dialog that is still open.
  ask().onCancel()
  expect([dialog.title, `${dialog.ok} ${events[0]}`, `${dialog.cancel} ${events[1]}`]).toEqual([
    title,
    ok,
    cancel,
  ])
})

it('shows nothing for a message of one blank, unless it tells of an error', async () => {
  const { root } = await start()
  root.showAlert(' ')
  root.showConfirmBox(' ')
  root.displayToast(' ')
  expect([root.dialogBox, root.showToast]).toEqual([null, false])
  root.showErrorPopup(' ')
  expect(root.dialogBox).not.toBeNull()
})

it('remembers the first customer who signs in on the phone, whoever comes later', async () => {
  const { root } = await start()
  expect(root.load()).toBe(false)
  const { devId } = root
  root.saveUserId('retail', 'Meera', '1')
  // Another customer ID than the saved one: the record of the first customer stays.
  root.saveUserId('company', 'Ltd', '2')
  expect(root.load()).toBe(true)
  expect(root.fields).toMatchObject({ corvaneUserCorporateId: 'retail', userName: 'Meera', custid: '1' })
  // The same customer ID under another user ID is the same customer, so the new user ID is saved.
  root.saveUserId('meera.p', 'Meera', '1')
  // A second start has a fresh root, so what it loads can only come from the storage.
  expect((await start()).root.load()).toBe(true)
  expect(localStorage.getItem('userId')).toBe('meera.p')
  expect([localStorage.getItem('devId'), root.devId]).toEqual([devId, devId])

  // Not every sign-in tells the customer ID.
  localStorage.clear()
  root.saveUserId('retail', 'retail', '')
  root.saveUserId('company', 'Ltd', '2')
  expect(localStorage.getItem('userId')).toBe('retail')
  // With no customer ID saved, the user ID decides, whatever its case. "RETAIL" matches "retail"
  // and fills in the name and the ID, while "company" above changed nothing.
  root.saveUserId('RETAIL', 'Meera', '1')
  expect([localStorage.getItem('name'), localStorage.getItem('custid')]).toEqual(['Meera', '1'])
})

// Months of a `Date` count from 0, so 0 gives "01". A text is read day first. Without a usable
// date each part is empty, and joining three empty parts leaves two blanks.
it.each([
  [new Date(2024, 0, 5), '05 01 2024'],
  ['', '  '],
  ['null', '  '],
  [new Date(NaN), '  '],
  ['03-04-2026', '03 04 2026'],
])('takes the date %s apart', async (date, parts) => {
  const { root } = await start()
  expect(
    [root.findDayFromDate(date), root.findMonthFromDate(date), root.findYearFromDate(date)].join(' '),
  ).toBe(parts)
})

it('names a channel only when it has an address', async () => {
  const { root } = await start()
  // The words "null" and "undefined" count as no address, just like a real null.
  const names = ['a@b.example', '', 'null', 'undefined', null].map(to =>
    root.setNotificationChannelType(to, 'Mail'),
  )
  expect(names).toEqual(['Mail', '', '', '', ''])
})

it('has one side menu under both its names, which a change of style leaves closed', async () => {
  const { root } = await start()
  root.changeStyleforML()
  expect([root.addClassNameForMenuChange, root.isSidenavOpen]).toEqual(['openMenuNav', false])
  root.toggleLeftMenu()
  expect(root.isToggleMenuVisible()).toBe(true)
  root.toggleHideMenu()
  expect([root.addClassNameForMenuChange, root.isSidenavOpen]).toEqual(['', false])
  // From the right in Arabic.
  Object.assign(root, { direction: true, swipeRight: false }).toggleSwipeMenu()
  // `swipeRight` is false and `direction` true; as they differ, the swipe means opening. The menu
  // is closed, so it is toggled.
  expect(root.isSidenavOpen).toBe(true)
})
