/*
 * Checks the services behind the Aadhaar requests: switching payments on and off, linking a number
 * to an account, the KYC status and the registration for GST. The tests hand made-up bank replies
 * to these services, directly or through a mocked request, and then look at the fields of the
 * models and at what reached three mocks: the message for the customer, the event that asks for an
 * answer and the event that leads elsewhere. The context is built anew before each test, while the
 * mocks live as long as the module and are emptied instead.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import SwitchOnPage from '@/navigation/aadhaar/resources/AepsFacilityEnableConfirmation.vue'
import type { EngineReply } from '@/utils/connection/messages'
import { openPage, startedContext } from '@tests/fixtures/context'
import type { ViewModelContext } from '../ViewModel'

let context: ViewModelContext
let services: ViewModelContext['root']['services']
const message = vi.fn<(text: string) => void>()
const ask = vi.fn<(event: string) => Promise<EngineReply | undefined>>()
const ledAway = vi.fn<(event: string) => void>()

// The mocks have to be attached again each time, because a replacement made on the previous
// context is gone with it. Unless a test says otherwise, `ask` resolves with undefined, so whoever
// waits for it gets no reply.
beforeEach(async () => {
  context = await startedContext(['aadhaar'])
  services = context.root.services
  context.root.showAlertReturnSamePage = message.mockReset()
  context.page.setGlobalEvent = ledAway.mockReset()
  context.services.ActionProcessor.setEvent = ask.mockReset().mockResolvedValue(undefined)
})

/**
 * The cast lets a test send only the fields that it is about.
 */
const reply = (record: object) => ({ responsesList: [record] }) as EngineReply
/**
 * A function, not a constant, because the context that holds the texts doesn't exist until
 * `beforeEach` has run.
 */
const texts = () => context.root.appLiterals.APP.AEPS
const NO_RECORD = 'No record found for this customer in UID table'

// The last two columns name the text that is shown, or "allowed" when the request goes out. A
// direction that the payment status rules out reports that first: with "Y" and no Aadhaar status,
// switching on gives AEPS_ENABLE_ERROR, and only switching off complains about the number. The
// text "undefined" isn't the same as a missing status: the first counts as no Aadhaar found, the
// second blocks both directions with their own errors.
it.each([
  // KYC_STATUS, AADHAR_STATUS, switching on, switching off
  ['N', 'Y', 'allowed', 'AEPS_DISABLE_ERROR'],
  ['Y', 'Y', 'AEPS_ENABLE_ERROR', 'allowed'],
  ['undefined', 'Y', 'AADHAAR_NOT_FOUND', 'AADHAAR_NOT_FOUND'],
  ['', 'N', 'AADHAAR_NOT_FOUND', 'AADHAAR_NOT_FOUND'],
  ['Y', 'N', 'AADHAAR_NOT_FOUND', 'AADHAAR_NOT_FOUND'],
  ['N', 'N', 'AADHAAR_NOT_FOUND', 'AADHAAR_NOT_FOUND'],
  ['N', '', 'AADHAAR_NOT_FOUND', 'AEPS_DISABLE_ERROR'],
  ['Y', '', 'AEPS_ENABLE_ERROR', 'AADHAAR_NOT_FOUND'],
  ['N', NO_RECORD, 'AADHAAR_NOT_FOUND', 'AEPS_DISABLE_ERROR'],
  ['Y', NO_RECORD, 'AEPS_ENABLE_ERROR', 'AADHAAR_NOT_FOUND'],
  [undefined, 'Y', 'AEPS_ENABLE_ERROR', 'AEPS_DISABLE_ERROR'],
] as const)('payments that are %s, Aadhaar %s: on %s, off %s', (KYC_STATUS, AADHAR_STATUS, on, off) => {
  const aeps = services.AePSEnableDisableInit
  const status = reply({ KYC_STATUS, AADHAR_STATUS })
  // Pairs the expected messages with the expected events. One of the two is empty in either case,
  // so a refusal that still sent its event would fail.
  const outcome = (verdict: typeof on | typeof off, event: string) =>
    verdict === 'allowed' ? [[], [event]] : [[texts()[verdict]], []]
  // Reads both mocks and empties them, so that the second half of the test doesn't see the calls
  // of the first. `mockClear` drops the calls but keeps the prepared answer of `ask`.
  const told = () => {
    const all = [message.mock.calls.flat(), ask.mock.calls.flat()]
    message.mockClear()
    ask.mockClear()
    return all
  }
  // Nothing is awaited here, so the message or the event has to come before the method first waits
  // for anything.
  aeps.AEPSEnableFORKYCFunction(status)
  expect(told()).toEqual(outcome(on, 'onClickAEPSEnableCheckFlag'))
  aeps.fetchAccCustIDforAEPSFlagCheck(status)
  expect(told()).toEqual(outcome(off, 'onClickAEPSDisableCheckFlag'))
})

// A refusal can arrive as a reply with an `errorMessage` or as a rejected promise. Both methods
// have to swallow it: a rejection that got through would fail the `await` itself.
it('goes no further when the bank refuses to tell the status', async () => {
  ask.mockResolvedValue(reply({ errorMessage: 'Closed.' }))
  await services.AePSEnableDisableInit.switchOn()
  ask.mockRejectedValue({ error: 'lost' })
  await services.AePSEnableDisableInit.switchOff()
  // Exactly two status checks and nothing after them, which shows that no request to switch
  // followed.
  const asked = ask.mock.calls.map(([event]) => event)
  expect(asked).toEqual(['onClickAEPSFlagCheckEvent', 'onClickAEPSFlagCheckEvent'])
  expect(message).not.toHaveBeenCalled()
})

// The typed number differs from the bank's on purpose, to show which of them ends up in
// `aadhaar_No`. The date has its parts reversed, from "05-03-1990" to "1990-03-05". A reset
// empties both numbers but leaves the date.
it("sends the bank's own Aadhaar number, and the birthday with its year first", () => {
  const aeps = services.AePSEnableDisableInit
  aeps.EnteredAadharNumber = '111122223333'
  aeps.AEPSEnableFORKYCFunction(
    reply({ KYC_STATUS: 'N', AADHAR_STATUS: 'Y', AADHAAR_NO: '234567890123', DOB: '05-03-1990' }),
  )
  expect(aeps).toMatchObject({ aadhaar_No: '234567890123', kycStatusCheck: 'N', dob: '1990-03-05' })
  aeps.resetAePSEnableDisable()
  expect(aeps).toMatchObject({ aadhaar_No: '', EnteredAadharNumber: '', dob: '1990-03-05' })
})

// The columns are the reply, the text that is kept in capitals, the key of the message if there is
// one, and the number of sentences in the explanation. "Blocked" gets a sentence without a
// message, so the two have to be checked apart.
it.each([
  ['success', 'SUCCESS', undefined, 0],
  ['Identity data mismatch', 'IDENTITY DATA MISMATCH', 'AEPS_AUTHAPI_ERROR', 2],
  ['', '', 'not_res', 1],
  ['Blocked', 'BLOCKED', undefined, 1],
] as const)('reads "%s" of the Aadhaar service', (RESPONSE, kept, told, sentences) => {
  const aeps = services.AePSEnableDisableInit
  aeps.AepsAuthApiHitResponse([{ RESPONSE }])
  expect(aeps.successMessage).toBe(kept)
  expect(message.mock.calls.flat()).toEqual(told ? [texts()[told]] : [])
  expect(aeps.explanation).toHaveLength(sentences)
})

it('does not say that payments stay off while the result of switching them on opens', async () => {
  const { root, find } = await openPage(SwitchOnPage, undefined, reply({ RESPONSE: 'SUCCESS' }), ['aadhaar'])
  root.services.AePSEnableDisableInit.forgetAeps()
  // Vue updates the page only in the next tick. Without this wait the assertion would look at the
  // page as it was before the state was forgotten, and would pass whatever happens.
  await nextTick()
  expect(find('.error-container')).toBeNull()
})

it('has a switch authorised in a dialog where a workflow asks for that', () => {
  const raised = vi.spyOn(context.page, 'setEvent').mockReturnValue()
  // Answers the dialog with both OK and Cancel in one go, so one opening shows both ways out. The
  // two switches raise different events on OK but share the one for Cancel.
  const dialog = vi
    .spyOn(context.services.UIControlsService, 'showConfirmationDialog')
    .mockImplementation((_reply, _root, _page, onOk, onCancel) => (onOk(), onCancel?.()))
  const aeps = services.AePSEnableDisableInit
  const asking = reply({ auth: 'SMS OTP' })
  aeps.setAEPSTPINConfirmationDialogBoxCallBack(asking)
  aeps.setAEPSTPINConfirmationDialogBoxCallBack2(asking)
  expect(dialog.mock.calls.map(([first]) => first)).toEqual([asking, asking])
  expect(raised.mock.calls.flat()).toEqual([
    'onClickAEPSTPINContinueClick',
    'onClickAEPSEnableFacilityTPINContinueClick',
  ])
  expect(ledAway.mock.calls.flat()).toEqual(['onLogoutClickCancel', 'onLogoutClickCancel'])
})

// Only the first four digits become letters, so "2345", "6789" and "0123" end as four capitals
// followed by 67890123.
it('sends the beginning of a new Aadhaar number in letters, and forgets it', () => {
  const model = services.linkCreditCardModel
  Object.assign(model, { ccNo1: '2345', ccNo2: '6789', ccNo3: '0123' })
  services.combineAdhrCard()
  expect(model.cardNo).toMatch(/^[A-Z]{4}67890123$/)
  const letters = services.maskingAadharNo('0123456789 x')
  expect(letters).toMatch(/^[A-Z]{10} x$/)
  // Ten letters, the space and the "x" make twelve different characters, so no two digits share a
  // letter. If two did, the number couldn't be read back.
  expect(new Set(letters)).toHaveProperty('size', 12)
  services.forgetAadhaar()
  expect(model).toMatchObject({ ccNo1: '', ccNo2: '', ccNo3: '', cardNo: '' })
})

// Both numbers end in 1477 and have the same masked text, so a search by that text could find the
// wrong one.
it('names the account of a link as it was chosen, also where the bank masks two alike', () => {
  const account = ['501009001477', '501009101477'].map(accountNumber => ({
    accountNumber,
    accountNumberMasked: 'Savings - XXXX1477',
  }))
  services.fetchAadhaarInitService([{ account, aadharList: [] }])
  services.blockCreditCardModel.selectedAccountID = '501009101477'
  services.combineAdhrCard()
  // A masked or empty account in the reply gives way to the chosen one. A full number stays as it
  // is, even when it names the other account.
  const shown = ['XXXX1477', '', '501009001477'].map(
    account_id => services.linkIn(reply({ account_id })).account_id,
  )
  expect(shown).toEqual(['501009101477', '501009101477', '501009001477'])
})

it('keeps the lists of the form on the way back to it, and leads away whoever has no account', () => {
  const model = services.blockCreditCardModel
  const account = { accountNumber: '501', accountNumberMasked: 'XXXX1' }
  // Nothing is linked yet.
  services.fetchAadhaarInitService([{ account: [account], aadharList: null }])
  // A reply without an `account` field leaves the list alone. That differs from the empty list
  // further down, which means that the customer has no account and leads away.
  services.fetchAadhaarInitService([{ account_id: '501' }])
  expect(model.accountIDList1).toEqual([account])
  expect(ledAway).not.toHaveBeenCalled()
  services.fetchAadhaarInitService([{ account: [], aadharList: [] }])
  expect(ledAway.mock.calls.flat()).toEqual(['onServiceReqCloseClick'])
})

// Only the first hyphen is followed by a line break; the one in "us-soon" is left as it is.
it.each([
  ['Completed', 'Completed'],
  ['Overdue-Visit us-soon', 'Overdue-\nVisit us-soon'],
])('shows the KYC status "%s" as "%s"', (KYC_STATUS, shown) => {
  const { KYC } = services
  const signed = { ENCRYPT_CUSTID: 'c1', ENCRYPT_CUSTID_SIGN: 's1' }
  KYC.fetchKYCData(reply({ KYC_STATUS, FLAGCHECK: 'N', REASON: 'Please visit us.', ...signed }))
  // This reply has no `KYC_STATUS`. Its date isn't taken over, and the status and the signed
  // customer number of the first reply remain.
  KYC.fetchKYCData(reply({ DATE: 'x' }))
  expect(KYC).toMatchObject({ KYC_STATUS1: shown, DATE: '' })
  expect(KYC).toMatchObject({ encrypted_CustID: 'c1', encrypted_CustID_Sign: 's1' })
  KYC.updateKYC()
  expect(message).toHaveBeenCalledWith('Please visit us.')
})

it('leads to the registration for GST with the last account, and nowhere after a failure', async () => {
  const { GST } = services
  GST.gstINparseinit([{ primaryCustId: '100' }])
  // A failed reply must not wipe the customer number that an earlier one has brought.
  GST.gstINparseinit([{ errorMessage: 'Closed.' }])
  expect(GST.primaryCustID).toBe('100')
  // Only the error of the GST field goes; that of another form has to survive.
  context.root.pageErrorArr = { 'services.gstinAddress': 'notValid', 'payee.amount': 'notValid' }
  GST.resetPageErrors()
  expect(Object.keys(context.root.pageErrorArr)).toEqual(['payee.amount'])

  // The failure comes first because `ledAway` isn't emptied within the test: after a success, the
  // check that nobody was led away couldn't hold.
  ask.mockRejectedValueOnce({ error: 'lost' })
  await GST.getGSTINAccountDetails()
  expect(ledAway).not.toHaveBeenCalled()
  const account = (end: string) => ({
    GSTIN_AccountNumber: `XXXX${end}`,
    GSTIN_AccountNumberUnmask: `5020${end}`,
    GSTIN_AccountNickname: '',
  })
  ask.mockResolvedValueOnce(reply({ GSTINACCOUNTLIST: [account('1'), account('2')] }))
  await GST.getGSTINAccountDetails()
  // The fields of the last account in the list, here the one ending in 2, are copied onto the
  // services themselves.
  expect(services).toMatchObject({ GSTAcntList: [account('1'), account('2')], ...account('2') })
  expect(ledAway).toHaveBeenCalledWith('onGSTINRegistration')
  // An empty list has to clear the copied number, or the account of the reply before it would
  // linger.
  ask.mockResolvedValueOnce(reply({ GSTINACCOUNTLIST: [] }))
  await GST.getGSTINAccountDetails()
  expect(services.GSTIN_AccountNumberUnmask).toBe('')
})
