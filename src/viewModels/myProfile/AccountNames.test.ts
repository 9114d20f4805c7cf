/*
 * Drives the nickname form and the choice of the first account through a started context, the way
 * their pages would: records go into an init method, values are edited, and a handler runs before
 * the result is read. Dialogs and page events end up in lists that are emptied before each test,
 * so that they can be counted. An isBack flag set by hand stands for the customer's return; it
 * holds for one init call and decides whether the state is kept or replaced.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { ViewModelContext } from '../ViewModel'
import { startedContext } from '@tests/fixtures/context'

let context: ViewModelContext
let messages: string[]
let events: string[]
beforeEach(async () => {
  context = await startedContext(['accountNames'])
  messages = []
  events = []
  context.services.UIControlsService.showDialogBox = (_title, message) => void messages.push(String(message))
  vi.spyOn(context.page, 'setEvent').mockImplementation(name => void events.push(name))
})

const named = (accountNumberValue: string, subAccountTypeDesc: string, accountNickName = '') => ({
  accountNumberValue,
  accountNumber: accountNumberValue,
  subAccountTypeDesc,
  accountNickName,
})
const list = [
  { updateNickName: [named('1', 'Savings', 'Home'), named('2', 'Current', 'Shop'), named('3', 'Savings')] },
]

it('sends the edited names in the order of their first edit, however often the customer goes on', () => {
  const { updateNickname: form } = context.root.myProfile
  // The name is written first, as the two calls after it get only the position in nicknameDetails.
  const edit = (at: number, name: string) => {
    form.nicknameDetails[at]!.accountNickName = name
    form.selectedChangeNicknameIndex(at)
    form.updateNicknameModelData(at)
  }
  // Array elements are evaluated from left to right, so both strings are read after continueClick
  // has run.
  const sent = () => [form.continueClick(), form.selectedIndexAsString, form.selectedNicknameAsString]

  form.initNicknameDetails(list)
  // Savings accounts 1 and 3 keep their order behind the current account 2, so position 0 below is
  // account 2, and position 2 is account 3.
  expect(form.nicknameDetails.map(one => one.accountNumberValue)).toEqual(['2', '1', '3'])
  edit(2, 'Farm')
  edit(0, 'Store')
  edit(2, 'Field')
  // Positions 2, 0 and 2 were edited: account 3 keeps the first place, and its later name Field
  // replaces Farm.
  expect(sent()).toEqual([true, '3,2', 'Field,Store'])

  form.isBack = true
  // The reply names a single account, yet the three names held so far win over it.
  form.initNicknameDetails([{ updateNickName: [named('3', 'Savings', 'Field')] }])
  expect(form.nickname).toEqual(['Store', 'Home', 'Field'])
  edit(1, 'House, garden')
  expect([form.continueClick(), messages.length]).toEqual([false, 1])
  expect(context.root.pageErrorArr).toEqual({ 'myProfile.updateNickname.nickname[1]': 'notValid' })
  edit(1, '')
  // An emptied name is sent too: the closing comma keeps three names beside three indexes.
  expect(sent()).toEqual([true, '3,2,1', 'Field,Store,'])

  form.clearNicknameDetails()
  form.isBack = true
  form.initNicknameDetails()
  expect(form.nickname).toEqual(['Store', '', 'Field'])

  form.initNicknameDetails(list)
  expect([form.isDisabled, form.nickname, form.selectedIndexArray]).toEqual([false, ['Shop', 'Home', ''], []])
})

const choice = (index: string | number, isPrimary?: string) => ({
  index,
  isPrimary,
  accountNumber: `50${index}`,
})

it('begins with the account that comes first now, and keeps a choice that the customer comes back to', () => {
  const { myProfile } = context.root
  const { updatePrimaryAccount: form } = myProfile
  const offer = [{ accountNumberList: [choice('0', 'N'), choice('1', 'Y'), choice(2, 'N')] }]
  const marks = () => form.primaryAccountDetails.map(({ isPrimary }) => isPrimary).join('')
  form.initPrimaryAccountDetails(offer)
  // The index '1' comes as text and becomes the number 1, which toBe tells apart.
  expect(myProfile.primaryAcc).toBe(1)
  form.accountNumberHandler()
  expect(marks()).toBe('NYN')

  myProfile.primaryAcc = 2
  form.accountNumberHandler()
  form.authResponse([{ accountNumber: '502', auth: '' }])
  form.authResponse([{ errorMessage: 'No' }])
  expect(form.primaryAuthModel).toMatchObject({ accountNumber: '502', auth: '' })
  // The refusal before has changed nothing, and of these two records the second fills the auth
  // that the first leaves empty.
  form.authResponse([{ accountNumber: '502', auth: '' }, { auth: 'SMS OTP' }])
  expect(form.primaryAuthModel.auth).toBe('SMS OTP')
  myProfile.isBack = true
  // No list comes with this reply, so choice 2 and its mark are those that accountNumberHandler
  // left.
  form.initPrimaryAccountDetails([{ accountNumber: '502' }])
  expect([myProfile.primaryAcc, marks(), myProfile.isBack]).toEqual([2, 'NNY', false])

  form.initPrimaryAccountDetails([{ accountNumberList: [choice(0), choice(1)] }])
  // Accounts without a mark give no choice and no event; the empty list below ends in a dialog and
  // noPrimaryAccount.
  expect(myProfile.primaryAcc).toBe('')
  expect(events).toEqual([])
  form.initPrimaryAccountDetails([{ accountNumberList: [] }])
  expect([messages.length, events]).toEqual([1, ['noPrimaryAccount']])
})

it('counts −1 as no choice, which gives way to the marked account on the next visit', () => {
  const { myProfile } = context.root
  const { updatePrimaryAccount: form } = myProfile
  form.initPrimaryAccountDetails([{ accountNumberList: [choice(0), choice(1, 'Y')] }])
  myProfile.primaryAcc = -1
  form.accountNumberHandler()
  expect(myProfile.primaryAcc).toBe('NONE')
  // The mark moves from index 1 to 0, so the 0 expected below can only come from reading the marks
  // again.
  form.primaryAccountDetails[0]!.isPrimary = 'Y'
  myProfile.isBack = true
  form.initPrimaryAccountDetails()
  expect(myProfile.primaryAcc).toBe(0)
})

it('has one tick box of a group ticked, and knows whether it is', () => {
  const { myProfile } = context.root
  document.body.innerHTML = '<input type="checkbox" name="a" checked><input type="checkbox" name="a">'
  const [first, second] = document.querySelectorAll('input')
  const change = (box: HTMLInputElement, checked: boolean) => {
    // A browser has changed the box before its handler runs, so the same order is kept here.
    box.checked = checked
    myProfile.updatePrimaryAccount.checkBoxhandler({ target: box } as unknown as Event)
    return [first!.checked, second!.checked, myProfile.checkPrimary]
  }
  expect(change(second!, true)).toEqual([false, true, true])
  expect(change(second!, false)).toEqual([false, false, false])
  myProfile.updatePrimaryAccount.checkBoxhandler()
  expect(myProfile.checkPrimary).toBe(false)
})

it('forgets the names and the choice with the customer', () => {
  const { myProfile } = context.root
  myProfile.updateNickname.initNicknameDetails(list)
  myProfile.updatePrimaryAccount.initPrimaryAccountDetails([{ accountNumberList: [choice(1, 'Y')] }])
  // Both flags are raised first, so that the false below is the work of forget and not their
  // initial value.
  myProfile.isBack = myProfile.updateNickname.isBack = true
  context.services.FeatureLoader.forget()
  expect(myProfile).toMatchObject({
    primaryAcc: '',
    isBack: false,
    updateNickname: { nicknameDetails: [], tempNickNameList: [], isBack: false },
    updatePrimaryAccount: { primaryAccountDetails: [] },
  })
})
