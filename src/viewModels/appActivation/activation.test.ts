import { afterEach, expect, it, vi } from 'vitest'
import { keepBoundUser } from '@/plugins/boundUser'
import { onPhoneWith } from '@tests/fixtures/store'

type Answer = object | string | Error

/** The phone's authenticator answers so, and the events that follow are collected. */
async function withAuthenticator(answers: Record<string, Answer>) {
  const phone = await onPhoneWith('mpins')
  const { root, page, services } = phone
  const asked: [action: string, request: object][] = []
  window.cordova = {
    exec(success, failure, _service, action, [request]) {
      asked.push([action, request as object])
      const answer = answers[action]
      if (answer instanceof Error) failure(answer.message)
      else success(answer)
    },
  }
  const events: string[] = []
  const callbacks: string[] = []
  vi.spyOn(page, 'setEvent').mockImplementation(text => {
    const [event, ...callback] = text.split('|')
    events.push(event!)
    callbacks.push(...callback)
  })
  const dialog = vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()
  const messages = () => dialog.mock.calls.map(([, message]) => message)
  return { ...phone, model: root.appActivation, events, callbacks, asked, messages }
}

// Digests are slow on purpose.
vi.setConfig({ testTimeout: 20_000 })
afterEach(() => delete window.cordova)

const FULL = { userActivatedDeviceCount: 3, maxDeviceCount: '3' }

it.each([
  ['at the limit', FULL, {}, ['onMaxDeviceInfo']],
  ['with a place left', { ...FULL, userActivatedDeviceCount: 2 }, {}, []],
  ['without counts', {}, {}, []],
  ['after giving up a phone', FULL, { maxDeviceDeactivate: true }, []],
  ['for a forgotten MPIN', FULL, { isForgotMPINClick: true }, []],
  ['signed in', FULL, { isUserLoggedIn: true }, []],
  ['after an error', { ...FULL, errorMessage: 'Closed' }, {}, []],
])('asks for the place of another phone: %s', async (_case, reply, state, expected) => {
  const { root, model, events } = await withAuthenticator({})
  root.isUserLoggedIn = 'isUserLoggedIn' in state
  Object.assign(model, state)
  model.initAppActivationOTPPage([reply])
  expect(events).toEqual(expected)
})

it('asks the next customer for a place again, however the last one has left', async () => {
  const { model, events } = await withAuthenticator({})
  model.maxDeviceDeactivate = true
  model.clearMPINData()
  model.initAppActivationOTPPage([FULL])
  expect(events).toEqual(['onMaxDeviceInfo'])
})

const BOXES = ['6521', '0010', '0042', '3170']
const DEBIT = { cardName: 'Meera', atmPin: '43210' }
const CREDIT = { cardExpiryMonth: '8', cardExpiryYear: '2031', atmPin: '123' }

it.each([
  ['DEBIT', BOXES, DEBIT, true],
  ['DEBIT', BOXES, { ...DEBIT, atmPin: '432' }, false],
  ['DEBIT', BOXES, { ...DEBIT, cardName: '' }, false],
  ['DEBIT', ['', '', '', ''], DEBIT, false],
  ['DEBIT', ['6521', '001', '0042', '3170'], DEBIT, false, 'all 16 digits'],
  ['CREDIT', BOXES, CREDIT, true],
  ['CREDIT', BOXES, { ...CREDIT, atmPin: '12' }, false],
  ['CREDIT', BOXES, { ...CREDIT, cardExpiryYear: '' }, false],
])('a %s card %j with %j is whole: %s', async (flag, boxes, rest, isWhole, message?: string) => {
  const { root, model, messages } = await withAuthenticator({})
  root.fields.currentYear = '2030'
  model.initAppActivationCreditCardAndDebitCardPage([{ flag }])
  expect([model.years[0]!.value, model.years.at(-1)!.value]).toEqual([2030, 2040])
  Object.assign(model, rest, Object.fromEntries(boxes.map((box, at) => [`cardNumber${at + 1}`, box])))
  model.validateDCAndCC()
  model.refreshPIN()
  expect(model.atmPin).toBe(isWhole ? rest.atmPin : '')
  expect(messages()).toEqual(message ? [expect.stringContaining(message)] : [])
})

/** Its rules name no number of old MPINs: only a 0 would switch the history off. */
const LICENCE = [{ License: [{ userId: 'ada', clientId: 'C-1', seed: '7' }], mpinRules: [{ minLength: 4 }] }]
const typed = (userMPIN: string) => ({ userMPIN, confirmMPIN: userMPIN, deviceName: 'My_phone' })

it('binds the phone to the user of the licence, and takes the MPIN for used once the bank knows', async () => {
  const { root, model, events, asked, messages, stored } = await withAuthenticator({
    active: { status: true },
  })
  root.register.loginModel.userId = '100065014'
  model.setMpinRules(LICENCE)
  model.initAppActivationSetMPINPage(LICENCE)
  // The customer has had to give up another phone meanwhile.
  model.initAppActivationSetMPINPage([{ message: 'Old_phone is deactivated.' }])
  Object.assign(model, typed('2580'), { authenticateOTP: '123456' })

  // The bank was not reached: the same MPIN must do for another try.
  for (const _try of [1, 2]) {
    await model.activeUser()
    expect(model).toMatchObject({ licenseStoreSuccess: 'TRUE', ...typed('2580') })
  }
  const request = { userMPIN: '2580', userID: 'ada', clientID: 'C-1', userOTP: '123456', seed: '7' }
  expect(asked).toEqual([
    ['active', request],
    ['active', request],
  ])
  expect(events).toEqual(['onAppActivationSetMPINSubmitClick', 'onAppActivationSetMPINSubmitClick'])

  model.keepMPIN()
  expect(model.userMPIN).toBe('')
  expect(Object.keys((await stored())[0] as object)).toEqual(['ADA'])
  Object.assign(model, typed('2580'))
  await model.activeUser()
  expect(messages()).toEqual([expect.stringContaining('used this MPIN before')])
  expect(asked).toHaveLength(2)

  await model.askForUser('100065014')
  expect(asked.at(-1)).toEqual(['userExist', { userID: 'ada' }])
})

it('binds the phone by the licence that has come during the registration', async () => {
  const { root, model } = await withAuthenticator({})
  const licence = { userId: 'ada', clientId: 'C-2', seed: '8' }
  root.register.responseCardAuth([{ License: [licence] }])
  model.initAppActivationSetMPINPage([{ message: 'Your password is set.' }])
  expect(model).toMatchObject(licence)
})

it('counts the old MPINs of the phone where the bank has named no number', async () => {
  const { model, messages } = await withAuthenticator({ active: { status: true } })
  for (const mpin of ['2580', '3691', '2580']) {
    Object.assign(model, typed(mpin), { userId: 'ada' })
    await model.activeUser()
    model.keepMPIN()
  }
  expect(messages()).toEqual([expect.stringContaining('last 2 MPINs')])
})

it('the phone goes on knowing a customer who has another user ID, until it is activated anew', async () => {
  const { model, asked } = await withAuthenticator({ active: { status: true } })
  keepBoundUser('Ada.L', 'ada')
  await model.askForUser('ada.l')
  Object.assign(model, typed('2580'), { userId: 'ada.l' })
  await model.activeUser()
  await model.askForUser('ada.l')
  expect(asked).toMatchObject([
    ['userExist', { userID: 'ada' }],
    ['active', { userID: 'ada.l' }],
    ['userExist', { userID: 'ada.l' }],
  ])
})

it.each<[string, Answer, object]>([
  ['does not bind itself', { status: false }, { events: ['onAppActivationSetMPINSubmitClick'], messages: 0 }],
  ['answers nothing', '', { events: ['onAppActivationSetMPINSubmitClick'], messages: 0 }],
  ['fails', new Error('locked'), { events: [], messages: 1 }],
])('tells the bank no more than the phone has done: it %s', async (_case, active, expected) => {
  const { root, model, events, callbacks, messages } = await withAuthenticator({ active })
  Object.assign(model, typed('2580'), { licenseStoreSuccess: 'TRUE' })
  await model.activeUser()
  // Even if the bank takes it well, the MPIN was never used.
  expect(callbacks).toEqual([])
  expect({ events, messages: messages().length }).toEqual(expected)
  expect([model.licenseStoreSuccess, model.userMPIN, root.showProcessingOverlay]).toEqual([
    'FALSE',
    '2580',
    false,
  ])
})

it.each([
  ['not the same', { userMPIN: '1111', confirmMPIN: '2222', deviceName: 'A' }],
  ['missing', { userMPIN: '1111', confirmMPIN: '', deviceName: 'A' }],
  ['without a name', { ...typed('1111'), deviceName: '' }],
])('binds nothing to MPINs that are %s', async (_case, form) => {
  const { model, events, asked } = await withAuthenticator({})
  Object.assign(model, form)
  await model.activeUser()
  expect([asked, events, model.userMPIN]).toEqual([[], ['onAppActivationSetMPINSubmitClick'], ''])
})

it('binds nothing to an MPIN that breaks the rules of the bank', async () => {
  const { model, events, asked, messages } = await withAuthenticator({})
  model.setMpinRules([{ mpinRules: [{ minLength: 4, maxLength: 6 }] }])
  Object.assign(model, typed('1'))
  await model.activeUser()
  expect([asked, events, model.userMPIN, model.deviceName]).toEqual([[], [], '', 'My_phone'])
  expect(messages()).toEqual([expect.stringContaining('at least 4')])
})

it.each<[string, Answer, object]>([
  [
    'has changed it',
    { changeMPINDone: 'TRUE', otp: 9, clientID: 'C' },
    { otp: '', clientId: '', oldMPIN: '2222' },
  ],
  [
    'needs the bank',
    { changeMPINDone: 'FALSE', otp: 9, clientID: 'C' },
    { otp: '9', clientId: 'C', oldMPIN: '1111' },
  ],
  ['knows another old one', '', 'check your current MPIN'],
  ['fails', new Error('locked'), 'could not change'],
] as [string, Answer, object][])('changes the MPIN when the phone %s', async (_case, change, expected) => {
  const { model, events, messages } = await withAuthenticator({ change })
  Object.assign(model, { oldMPIN: '1111', userMPIN: '2222', confirmMPIN: '2222' })
  await model.changePin('ada')
  if (typeof expected === 'string') {
    expect([events, messages()]).toEqual([[], [expect.stringContaining(expected)]])
    expect(model.userMPIN).toBe('2222')
  } else {
    expect(events).toEqual(['onSubmitClick'])
    expect(model).toMatchObject(expected)
  }
})

it.each([
  ['MPIN', true, []],
  ['MPIN', false, ['deleteUser']],
  ['PWD', true, ['deleteUser']],
])(
  'forgets whom the bank has refused, unless they sign in that way (%s, %s)',
  async (kind, isIn, expected) => {
    const { root, services, model, asked } = await withAuthenticator({})
    vi.spyOn(services.MBaaS, 'isIPhoneEnv').mockReturnValue(true)
    root.appVersionDetails.appConfigParams[1].BUILDTYPE = kind
    root.isUserLoggedIn = isIn
    model.licenseStoreSuccess = 'TRUE'
    model.deleteUser()
    expect(asked.map(([action]) => action)).toEqual(expected)
  },
)

it('sends no new MPINs that differ, whatever the bank checks', async () => {
  const { model, events, asked, messages } = await withAuthenticator({})
  Object.assign(model, { oldMPIN: '1111', userMPIN: '2222', confirmMPIN: '3333' })
  await model.changePin('ada')
  expect([asked, events, messages()]).toEqual([[], [], [expect.stringContaining('not the same')]])
  expect([model.userMPIN, model.confirmMPIN]).toEqual(['', ''])
})

it('changes the MPIN of who is signed in, where the bank doesn’t name them', async () => {
  const { root, services, model, asked } = await withAuthenticator({ change: { changeMPINDone: 'TRUE' } })
  root.fields.corvaneUserCorporateId = 'ada'
  Object.assign(model, { oldMPIN: '1111', userMPIN: '2222', confirmMPIN: '2222' })
  // The phone has just been activated. That is not undone when the bank refuses the change.
  model.licenseStoreSuccess = 'TRUE'
  await model.changePin('')
  vi.spyOn(services.MBaaS, 'isIPhoneEnv').mockReturnValue(true)
  model.deleteUser()
  expect(asked).toEqual([['change', { oldPin: '1111', userID: 'ada', newPin: '2222' }]])
})

it('asks for another MPIN only where the phone knows the user', async () => {
  const answers: Record<string, Answer> = { userExist: { status: true, clientID: 'C-1' } }
  const { model, events, messages } = await withAuthenticator(answers)
  Object.assign(model, { userId: 'ada', isForgotMPINClick: true })
  await model.checkUserMPINExistance()
  answers.userExist = { status: false, clientID: '' }
  await model.checkUserMPINExistance()
  answers.userExist = new Error('locked')
  await model.checkUserMPINExistance()
  expect([events, messages().length]).toEqual([['onAppActivationProceedClick', 'onCustomerIdCancelClick'], 2])
  expect(model.clientId).toBe('C-1')
})
