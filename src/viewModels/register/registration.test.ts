/*
 * Follows a registration through its form, the proof by card or one-time password, the new
 * passwords and the choice of accounts, feeding in bank replies and checking the events, messages
 * and fields that result. Events and popups are stubbed, so what would be raised or shown is read
 * from the spies. The root is set up again before each test, which is why the tests take
 * `register` from it when they run and not once at the top.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { ResponseRecord } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'

const { root, page } = await startedContext(['register', 'common'])
/**
 * The tables below are built while the tests are collected, before any `beforeEach`, so the texts
 * have to be at hand here.
 */
const { APP } = root.appLiterals
const events = vi.spyOn(page, 'setEvent').mockReturnValue()
const popup = vi.spyOn(root, 'showErrorPopup').mockReturnValue()

const build = (kind: string) => {
  root.appVersionDetails.appConfigParams[1].BUILDTYPE = kind
}

beforeEach(() => {
  root.reinitialiseViewModel()
  build('PWD')
  // Comes last, so that nothing recorded during the set-up counts. The stubs themselves stay in
  // place.
  vi.clearAllMocks()
})

describe('the form', () => {
  // "DR." tells nothing of the gender and is preset like "MR.".
  it.each([
    ['MS.', 'F'],
    ['MRS.', 'F'],
    ['MR.', 'M'],
    ['DR.', 'M'],
  ])('is preset after the title %s with the gender %s', (title, gender) => {
    root.register.offlineModel.title = title
    root.register.updateGender()
    expect(root.register.offlineModel.gender).toBe(gender)
  })

  it('sends the date of birth in parts, and nothing of one that is taken back', () => {
    const { offlineModel } = root.register
    // Months count from 0 in a `Date`, so 2 is March and is sent as "03". Day and month are padded
    // to two digits.
    offlineModel.dob = new Date(1990, 2, 5)
    root.register.selectDob()
    expect(offlineModel).toMatchObject({ dobDay: '05', dobMonth: '03', dobYear: '1990' })
    // The date is taken back as the text 'null', not as the value null, and must not be read as a
    // date.
    offlineModel.dob = 'null'
    root.register.selectDob()
    expect(offlineModel).toMatchObject({ dobDay: '', dobMonth: '', dobYear: '' })
  })
})

describe('the proof', () => {
  // A card alone leads to its own page by an event. The modes with LGOTP raise none, but change
  // what the submit sends. Years to choose from are needed only with LGCC, in either form.
  it.each<[authMode: string | undefined, raised: string[], next: string, years: number]>([
    ['LGDC', ['gotoDCAuthPage'], 'onOnlineOTPAuthClick', 0],
    ['LGCC', ['gotoCCAuthPage'], 'onOnlineOTPAuthClick', 11],
    ['LGOTP_LGCC', [], 'onOnlineOTPCCAuthClick', 11],
    ['LGOTP_LGDC', [], 'onOnlineOTPDCAuthClick', 0],
    [undefined, [], 'onOnlineOTPAuthClick', 0],
  ])('%s raises %o, then %s', (authMode, raised, next, years) => {
    const { register } = root
    root.fields.currentYear = '2025'
    register.responseRegisterOnlineContinue([{ authMode }])
    // The page of the card has no demand of its own.
    register.responseRegisterOnlineContinue([{}])
    // The second reply names no mode: it must neither raise another event nor undo what the first
    // one set.
    expect(events.mock.calls.flat()).toEqual(raised)
    expect(register.setEventOnOTPSubmit()).toBe(next)
    // The current year is given as text, but the years are numbers: 11 of them run from 2025 to
    // 2035, and 0 gives an empty list.
    expect(register.years.map(({ value }) => value)).toEqual([...Array(years).keys()].map(at => 2025 + at))
    expect(register.months.map(({ value }) => value).join()).toBe(
      years ? '01,02,03,04,05,06,07,08,09,10,11,12' : '',
    )
  })

  // The rows fix which flag wins: an enquiry comes before `isEbUser`, and so does a card flag.
  // `isEbUser` decides only where neither is set.
  it.each<[flags: object, event: string]>([
    [{ isEnquiry: true, isOTPCCAuthNav: true }, 'onEnquiryOTPCCAuthClick'],
    [{ isEnquiry: true, isOTPDCAuthNav: true }, 'onEnquiryOTPDCAuthClick'],
    [{ isEnquiry: true, isEbUser: true }, 'onEnquiryOTPAuthClick'],
    [{ isEbUser: true, isOTPDCAuthNav: true }, 'onOnlineOTPDCAuthClick'],
    [{ isEbUser: true }, 'onEBFlowOTPAuthClick'],
  ])('of %o is sent with %s', (flags, event) => {
    build('MPIN')
    Object.assign(root.register, flags)
    expect(root.register.setEventOnOTPSubmit()).toBe(event)
  })

  // The functions look up `root.register` when they are called, since the table is built before
  // `beforeEach` sets up the root again.
  it.each([
    ['an enquiry', true, () => root.register.initRegisterSelfEnrolment([{}])],
    ['a refused card', false, () => root.register.responseOfflineContinue([{}])],
  ])('is what the next registration needs where a workflow leads there from %s', (_from, isEnquiry, open) => {
    const { register } = root
    register.isEnquiry = isEnquiry
    // The first registration asks for LGOTP_LGDC and the next for LGOTP_LGCC. The event and the
    // message must both come from the second, with nothing left of the first.
    register.responseRegisterOnlineContinue([{ authMode: 'LGOTP_LGDC' }])
    open()
    register.responseRegisterOnlineContinue([{ authMode: 'LGOTP_LGCC', SMSOTPMessage: 'XXXX5014' }])
    expect(register.setEventOnOTPSubmit()).toBe('onOnlineOTPCCAuthClick')
    expect(register.onlineContinueModel.SMSOTPMessage).toBe('XXXX5014')
  })

  const { ENTER_CARD_NO } = APP.REGISTER.REGON_AUTH
  const { VALID_PIN, VALID_CVV } = APP.ACTIVATION.VAL_ERROR
  // Boxes are split at single spaces, so three spaces give four empty boxes and a double space an
  // empty third one. Without a complete card number the PIN and the CVV are emptied with no
  // message of their own, even when they are well formed. With one, "432" and "12" are each
  // refused and emptied, while fields left empty pass silently.
  it.each<[boxes: string, debitPin: string, CVV: string, messages: string[], left: string]>([
    ['   ', '4321', '123', [], ''],
    ['6521 0010 0080 117', '4321', '123', [ENTER_CARD_NO], ''],
    ['6521 0010  1170', '432', '12', [ENTER_CARD_NO], ''],
    ['6521 0010 0080 1170', '432', '12', [VALID_PIN, VALID_CVV], ''],
    ['6521 0010 0080 1170', '', '', [], ''],
    ['6521 0010 0080 1170', '4321', '123', [], '4321123'],
  ])('by the card %j with %j and %j tells %o', (boxes, debitPin, CVV, messages, left) => {
    const { register } = root
    const [card1, card2, card3, card4] = boxes.split(' ')
    Object.assign(register.onlineContinueModel, { card1, card2, card3, card4, debitPin, CVV })
    register.validateDCAndCC()
    register.validateDebitPin()
    register.validateCVV()
    expect(popup.mock.calls.flat()).toEqual(messages)
    // Joined, the two fields are empty only if both were emptied; "4321" and "123" that were kept
    // give "4321123".
    expect(register.onlineContinueModel.debitPin + register.onlineContinueModel.CVV).toBe(left)
  })
})

describe('new passwords', () => {
  const rules = [{ minLength: 6, maxLength: 28, digitMandatory: 'Y' }]
  // `setTxnPwd` is text, so 'false' must not count as true merely because it isn't empty.
  const reply = (setTxnPwd: string, more?: object) => [{ setTxnPwd, loginPasswordRules: rules, ...more }]

  // In the last two rows the rules are missing for a password that has to be set, and then no
  // event is named.
  it.each<[buildKind: string, records: ResponseRecord[], event: string]>([
    ['PWD', reply('false'), 'onSetLoginPwdClick'],
    ['PWD', reply('true', { transactionPasswordRules: rules }), 'onSetLoginAndTxnPwdClick'],
    ['MPIN', reply('false'), 'onSetLoginPwdMPINFlow'],
    ['MPIN', reply('true', { transactionPasswordRules: rules }), 'onSetLoginAndTxnPwdMPINFlow'],
    ['PWD', reply('true'), ''],
    ['PWD', [{ setTxnPwd: 'false' }], ''],
  ])('are sent in the build %s, after %j, with %j', (buildKind, records, event) => {
    build(buildKind)
    root.register.beginPasswords(records)
    expect(root.register.setEventForPasswordSet).toBe(event)
  })

  const { FIELDS_ARE_NOT_SAME } = APP.ERROR_MESSAGE
  // Only one message is told at a time, and the login password comes first: where both pairs
  // differ, the transaction pair isn't mentioned. The pairs without a digit match, so it is the
  // bank's `digitMandatory` that refuses them.
  it.each<[typed: string, message: string | undefined]>([
    ['Monsoon1  Harvest1 Harvest1', undefined],
    ['Monsoon1 Monsoon2 Harvest1 Harvest2', `The two login passwords${FIELDS_ARE_NOT_SAME}`],
    ['Monsoon1 Monsoon1 Harvest1 Harvest2', `The two transaction passwords${FIELDS_ARE_NOT_SAME}`],
    ['Monsoon Monsoon Harvest1 Harvest1', 'Login password: please use at least one digit.'],
    ['Monsoon1 Monsoon1 Harvest Harvest', 'Transaction password: please use at least one digit.'],
    ['Monsoon1 Monsoon1 Harvest1 Harvest1', undefined],
  ])('%j are told of %j', (typed, message) => {
    const { register } = root
    // The rules have to be there before the check, and 'true' is what brings in the transaction
    // password.
    register.beginPasswords(reply('true', { transactionPasswordRules: rules }))
    const [loginNewPwd, confirmLoginPwd, TxnNewPwd, ConfrmTxnNewPwd] = typed.split(' ')
    const pairs = { loginNewPwd, confirmLoginPwd, TxnNewPwd, ConfrmTxnNewPwd }
    Object.assign(register.pwdModel, pairs)
    expect(register.checkLoginAndTxnPwdValidation()).toBe(!message)
    expect(popup.mock.calls.flat()).toEqual(message ? [message] : [])
    // A refusal empties all four fields, including the pair that had nothing wrong with it.
    const empty = { loginNewPwd: '', confirmLoginPwd: '', TxnNewPwd: '', ConfrmTxnNewPwd: '' }
    expect(register.pwdModel).toMatchObject(message ? empty : pairs)
  })

  it('can be anything where the bank has named no rules', () => {
    const { register } = root
    Object.assign(register, { newEbankPwd: 'Monsoon@24', confirmEbankPwd: 'Monsoon@24' })
    expect(register.checkEBLoginPasswordValidation()).toBe(true)
    // The bank wants a PIN here but gives no length, so four digits pass.
    register.setPasswordRules([{ ussdRules: [{ pinRequired: 'Y', pinLength: '' }] }])
    Object.assign(register, { newUSSDPwd: '1470', confirmUSSDPwd: '1470' })
    expect(register.checkUssdPinValidation()).toBe(true)
  })
})

describe('the accounts', () => {
  // Accounts start out selected. Keeping them all skips the step, taking out some sends the rest,
  // and taking out all gives no event but one popup.
  it.each([
    ['accountIndex', [], 'onAccountSkipClick', 'A,B'],
    ['index', ['A'], 'onAccountSelectionClick', 'B'],
    ['index', ['A', 'B'], undefined, ''],
  ])('named by %s, without %o, are sent by %s as %j', (member, left, event, sent) => {
    const { register } = root
    // The id comes under either name, and it is what gets sent: "A", not the number 50100A.
    const accountList = ['A', 'B'].map(id => ({ accountNumber: `50100${id}`, [member]: id }))
    // Also when the page opens anew, in another language.
    for (const _opening of [1, 2]) register.responseRegisterOnlineAccountSelection([{ accountList }])
    for (const id of left) register.updateAccountList(id, false)
    expect(register.setEventDuringOnlineAccountSelection()).toBe(event)
    expect(register.selectedAcStr).toBe(sent)
    expect(popup).toHaveBeenCalledTimes(event ? 0 : 1)
  })
})
