/*
 * Runs the quick payment flows against a freshly started context, calling the view models directly
 * and, where a button or a failed way back matters, opening the real page. Dialogs are mocked
 * throughout and the event sender in the IFSC tests, so a test supplies the bank's reply itself
 * and then reads the shared state in `common` or the IMPS object. Several tests are sequences:
 * each call starts from what the one before it left behind, so their steps can't be reordered.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import type { RootScope } from '@/controllers/RootScope'
import IfscSummary from '@/navigation/quickPay/resources/IMPSIFSCViewSummaryPage.vue'
import MobileSummary from '@/navigation/quickPay/resources/QuickFundTransferIMPSMobileSummary.vue'
import QuickPayLandingPage from '@/navigation/quickPay/resources/QuickPayLandingPage.vue'
import PayeeConfirmation from '@/navigation/quickPay/resources/QuickPayPayeeConfirmationPage.vue'
import type { EngineReply } from '@/utils/connection/messages'
import { openPage, startedContext } from '@tests/fixtures/context'
import type { ViewModelContext } from '../ViewModel'

/**
 * `accountIndex` is a number here, while the form holds its choice as text, so the tests expect
 * '4' and not 4.
 */
const ACCOUNT = { accountIndex: 4, accountNumber: 'Shop - 501', accountBalance: '10.00 INR' }
const OFFER = [{ fromAccountsList: [ACCOUNT] }]

let context: ViewModelContext
let root: RootScope
let moveMoney: RootScope['moveMoney']
let told: () => string | undefined

beforeEach(async () => {
  context = await startedContext()
  ;({ root } = context)
  ;({ moveMoney } = root)
  const dialog = vi.spyOn(context.services.UIControlsService, 'showDialogBox').mockReturnValue()
  // A function rather than a value, so that it reads the latest dialog at the time of asking. It
  // gives undefined while no dialog has been shown.
  told = () => dialog.mock.lastCall?.[1]
})

it('begins anew after any other transfer, and keeps what was entered for who comes back', () => {
  const { common } = moveMoney
  moveMoney.beginNewTransfer()
  common.fromAuthPage = moveMoney.schedule.editSchedule = moveMoney.savePayee = true
  Object.assign(common, { toName: 'Ravi', displayAmt: '500', remarks: 'Rent', mobileNumber: '9447033120' })
  root.payee.payeeModel.adhocAccountNumber = '501'
  moveMoney.beginQuickPay(OFFER)
  expect(common).toMatchObject({ selectedFromAccount: '4', ownAccounts: [ACCOUNT], currency: 'INR' })
  expect(common).toMatchObject({ toName: '', displayAmt: '', remarks: '', mobileNumber: '' })
  expect([moveMoney.savePayee, root.payee.payeeModel.adhocAccountNumber]).toEqual([false, ''])

  common.displayAmt = '75'
  moveMoney.isQuickPayBack = true
  // Neither reply brings accounts, and the flag is set only before the first. The amount and the
  // accounts have to survive both, so a refused confirmation doesn't cost the customer what was
  // typed.
  moveMoney.beginQuickPay([{}])
  moveMoney.beginQuickPay([{ errorMessage: 'The confirmation was refused' }])
  expect(common).toMatchObject({ displayAmt: '75', ownAccounts: [ACCOUNT] })
  // Index 4 now belongs to another account and the chosen one has moved to 5. The choice has to
  // follow the account number: had it kept the index, the payment would leave from 'Household -
  // 502'.
  const other = { ...ACCOUNT, accountNumber: 'Household - 502' }
  moveMoney.isQuickPayBack = true
  moveMoney.beginQuickPay([{ fromAccountsList: [other, { ...ACCOUNT, accountIndex: 5 }] }])
  expect(common).toMatchObject({ displayAmt: '75', selectedFromAccount: '5' })
  // The return before this one brought accounts and used up the flag. Without it the same call
  // starts a new payment, so the 75 goes.
  moveMoney.beginQuickPay(OFFER)
  expect(common.displayAmt).toBe('')

  // The home page of transfers has ended the payment, and the next one's accounts can't be had.
  root.payee.payeeModel.adhocAccountNumber = '502'
  moveMoney.initMoveMoneyLandingPage({})
  // There is no reply to set the form up from. What empties it is the check for missing
  // `ownAccounts` at the start of `beginQuickPay`, which comes before the reply is looked at.
  moveMoney.beginQuickPay()
  expect(root.payee.payeeModel.adhocAccountNumber).toBe('')
})

it.each([PayeeConfirmation, IfscSummary, MobileSummary])(
  'begins the next payment anew after a way back that has failed',
  async page => {
    const { root, find } = await openPage(page)
    find('#backButton')!.click()
    // Copied into an array now, because the next line changes the flag. Nothing is awaited in
    // between, so the flag has to fall as soon as the failure is recorded.
    const flags = [root.moveMoney.isQuickPayBack]
    root.lastFailure = { eventName: 'back', error: {}, isRefusal: false, refusesSecrets: false }
    expect([...flags, root.moveMoney.isQuickPayBack]).toEqual([true, false])
  },
)

it('takes nobody for the holder of an account whose holder the bank leaves out', async () => {
  const { root, find, events } = await openPage(QuickPayLandingPage, undefined, { responsesList: OFFER })
  // The bank's reply below names a holder but no account number, so `toAccountString` falls back
  // to this typed '502'.
  root.payee.payeeModel.adhocAccountNumber = root.payee.payeeModel.adhocConfirmAccountNumber = '502'
  root.moveMoney.quickPayParseResponse([{ BENF_NAME: 'Farida Khan' }])
  await nextTick()
  // This click has to empty the name. `quickPayParseResponse` keeps the present `toName` when a
  // reply has no BENF_NAME, so the empty reply below would otherwise leave Farida Khan as the
  // holder of the account.
  find('#submitButton')!.click()
  expect(events).toEqual(['onQuickPayInitClick'])
  root.moveMoney.quickPayParseResponse([{}])
  expect(root.moveMoney.common).toMatchObject({ toName: '', toAccountString: '502' })
})

describe('the bank of an IFSC', () => {
  const type = (code: string) => {
    moveMoney.common.bankIdentifier = code
    return moveMoney.validateIFSC()
  }
  // Builds a reply with one bank for each code, and with no codes an empty list. The accounts come
  // along because the whole reply goes through `initSchedulePayPage`.
  const answer = (...codes: string[]): EngineReply => ({
    responsesList: [
      { bankDetails: codes.map(bankValue => ({ bankName: `Bank of ${bankValue}`, bankValue })), ...OFFER[0] },
    ],
  })

  it('is asked for once, when the code is complete', async () => {
    const raise = vi
      .spyOn(context.services.ActionProcessor, 'setEvent')
      .mockResolvedValue(answer('KVRN0001207'))
    // The first code has ten characters, one too few, and raises nothing. The second is complete
    // and is asked for in capitals. The third is then the same code, so one call is all that may
    // be seen.
    for (const code of ['kvrn000120', 'kvrn0001207', 'KVRN0001207']) await type(code)
    expect(raise.mock.calls).toEqual([['onValidateIFSC', true]])
    expect(moveMoney.common).toMatchObject({
      bankIdentifier: 'KVRN0001207',
      bankName: [{ bankName: 'Bank of KVRN0001207' }],
    })
    // Taking a character away makes the code incomplete, and the bank found for the longer one
    // must go with it.
    await type('KVRN000120')
    expect(moveMoney.common.bankName).toEqual([])
  })

  it('is never that of an older code', async () => {
    const answers: ((reply: EngineReply) => void)[] = []
    vi.spyOn(context.services.ActionProcessor, 'setEvent').mockImplementation(
      () => new Promise(resolve => answers.push(resolve)),
    )
    const checks = [type('KVRN0001207'), type('SNDL0004520')]
    // The newer question is answered first and the older one last. A late answer must be dropped,
    // or the form would show the bank of a code that is no longer typed. Both questions must
    // already have been raised here, as nothing has been awaited.
    answers[1]!(answer('SNDL0004520'))
    answers[0]!(answer('KVRN0001207'))
    await Promise.all(checks)
    expect(moveMoney.common.bankName).toMatchObject([{ bankValue: 'SNDL0004520' }])
  })

  // A bank may answer an unknown code with an empty list or with no list at all. Both must stop
  // the payment.
  it.each([answer(), { responsesList: [{}] }])(
    'must be known before anything is sent (%j)',
    async nothing => {
      const raise = vi.spyOn(context.services.ActionProcessor, 'setEvent')
      const send = vi.fn()
      moveMoney.beginQuickPay(OFFER)
      raise.mockRejectedValueOnce(undefined).mockResolvedValueOnce(nothing)
      moveMoney.common.bankIdentifier = 'KVRN0009999'
      await moveMoney.submitByIfsc(send)
      expect(told()).toContain("can't be reached")
      // The code is unchanged, yet it has to be asked for again: a failed question is no answer.
      // Only the second reply settles that no bank has it, and the message changes accordingly.
      await moveMoney.submitByIfsc(send)
      expect(told()).toContain('No bank has this IFSC')
      expect(send).not.toHaveBeenCalled()
      raise.mockResolvedValueOnce(answer('KVRN0001207'))
      moveMoney.common.bankIdentifier = 'KVRN0001207'
      await moveMoney.submitByIfsc(send)
      expect(send).toHaveBeenCalledOnce()
    },
  )
})

it('compares an amount with the balance that is shown', () => {
  const balance = root.parseMoney('5000.00 INR')
  // An amount equal to the balance is covered, and one hundredth more is not. The amount may come
  // as a number or as text.
  expect([5000, '5000.01'].map(amount => moveMoney.amountcheck(amount, balance))).toEqual([true, false])
  expect(told()).toContain('not enough money')
})

it('names the first of two banks with one MMID', () => {
  root.payee.common.BankList1 = ['Kaverin', 'Sundel'].map(BankName => ({ BankName, MMID: '9207000' }))
  // `selectBankfromMMID` looks for the MMID in `toName`, not in a field of its own.
  moveMoney.common.toName = '9207000'
  moveMoney.selectBankfromMMID()
  expect(moveMoney.common.BankName).toBe('Kaverin')
})

describe('a payment by IMPS', () => {
  // The indexes are neither in order nor equal to the places in the list, so a lookup by place
  // can't pass for one by index.
  const accounts = [7, 2].map(index => ({
    index,
    accountNumber: `account ${index}`,
    accountNumberValue: `50${index}`,
    accountBalance: '10.00 INR',
  }))
  const begin = () => {
    const { adhocIMPS } = moveMoney
    adhocIMPS.initAdhocLandingPage({ impsRegisteredAccounts: accounts })
    return adhocIMPS
  }

  it('is made from the account that was chosen, wherever that stands', () => {
    const adhoc = begin()
    expect(adhoc).toMatchObject({ ifscFromAccountSelected: '7', ifscFromAccountValue: '507' })
    // Each way to pay keeps its own paying account: choosing 2 for MMID leaves IFSC at 507.
    adhoc.onChangeOfFromAccount('2', 'MMID')
    expect(adhoc).toMatchObject({ ifscFromAccountValue: '507', mmidFromAccountValue: '502' })
    // '1' is the place of account 2 in the list but the index of none. No event may come of it,
    // and the customer is pointed to the marked fields.
    adhoc.onChangeOfFromAccount('1', 'IFSC')
    expect(adhoc.getNextEvent()).toBeUndefined()
    expect(told()).toContain('marked fields')
  })

  // The four events of a row stand in the order in which they are asked for: sending without and
  // with a new payee, then `getAuthAction` with false and with true. The last one for MER is
  // spelled `onMerSuccessClick`, so the names can't be derived from the mode.
  it.each([
    [
      'IFSC',
      'ifsc',
      'onIFSCAuthNoSetPayeeClick',
      'onIFSCAuthClick',
      'onIFSCSuccessNoAuthClick',
      'onIFSCSuccessClick',
    ],
    [
      'MMID',
      'mmid',
      'onMMIDAuthNoSetPayeeClick',
      'onMMIDAuthClick',
      'onMMIDSuccessNoAuthClick',
      'onMMIDSuccessClick',
    ],
    [
      'MER',
      'mer',
      'onMERAuthNoSetPayeeClick',
      'onMERAuthClick',
      'onMERSuccessNoAuthClick',
      'onMerSuccessClick',
    ],
  ] as const)('in the mode %s has events of its own', (mode, prefix, ...events) => {
    const adhoc = begin()
    adhoc.transferType = mode
    adhoc[`${prefix}AMTEntered`] = '1,234.50'
    // Taken before the payee flag is set, since the flag decides which event comes next.
    const send = adhoc.getNextEvent()
    adhoc[`${prefix}IsSetPayee`] = true
    expect([send, adhoc.getNextEvent(), adhoc.getAuthAction(false), adhoc.getAuthAction(true)]).toEqual(
      events,
    )
    // `getNextEvent` has run twice by now. It writes the amount back without separators or closing
    // zeros, and a second pass must not change it further.
    expect(adhoc[`${prefix}AMTEntered`]).toBe('1234.5')
  })

  // Each mode reads field names of its own. The last two rows must show nothing: one reply has the
  // fields of another mode, the other carries an error beside a valid account number.
  it.each([
    ['IFSC', { beneficiaryAccountNo: '30', beneficiaryIFSC: 'K', amount: '5' }, ['30', 'K', '5', '']],
    ['MMID', { mmid: '92', mobileNumber: '94', amount: '5' }, ['92', '94', '5', '']],
    [
      'MER',
      { beneficiaryMMID: '92', beneficiaryMobileNo: '94', entryAmount: '5', merchantReferenceNo: '7' },
      ['92', '94', '5', '7'],
    ],
    ['MMID', { beneficiaryAccountNo: '30', amount: '5' }, ['', '', '', '']],
    ['IFSC', { beneficiaryAccountNo: '30', errorMessage: 'Closed' }, ['', '', '', '']],
  ] as const)('in the mode %s is confirmed as %o', (mode, record, shown) => {
    const adhoc = begin()
    adhoc.transferType = mode
    adhoc.initAuthPage(record)
    const { authAccountNo, authMobiRCode, authAmount, authReference } = adhoc
    expect([authAccountNo, authMobiRCode, authAmount, authReference]).toEqual(shown)
  })

  it('is confirmed as it was entered where the bank says nothing else', () => {
    const adhoc = begin()
    adhoc.transferType = 'MER'
    const entries = { merValue: '92', merMobileNo: '94', merReference: '7', merAMTEntered: '1,000.00' }
    Object.assign(adhoc, entries, { merIsSetPayee: true, merNickName: 'Boatyard' })
    // Has to come before the confirmation, because it turns '1,000.00' into the '1000' expected
    // there.
    adhoc.getNextEvent()
    // The bank's '0094' wins over the typed '94'. Amount, reference, nickname and paying account
    // are missing from the reply and come from the form.
    adhoc.initAuthPage({ auth: 'SMS OTP', beneficiaryMMID: '92', beneficiaryMobileNo: '0094' })
    const shown = {
      authAccountNo: '92',
      authMobiRCode: '0094',
      authAmount: '1000',
      authReference: '7',
      authFromAccount: 'account 7',
      authNickName: 'Boatyard',
    }
    expect(adhoc).toMatchObject({ ...shown, authType: 'SMS OTP' })
    // This reply repeats only the MMID, so the other details must stay as they were confirmed.
    adhoc.initSuccessPage({ beneficiaryMMID: '92', successMessage: 'Sent' })
    expect(adhoc).toMatchObject({ ...shown, successMessage: 'Sent' })
    adhoc.initAuthPage({ beneficiaryMMID: '92', fromAccount: 'XX7' })
    expect(adhoc.authFromAccount).toBe('XX7')
  })

  it('leaves nothing in the form once it is made', () => {
    const adhoc = begin()
    adhoc.ifscAccountNo = '30'
    adhoc.initSuccessPage({ beneficiaryAccountNo: '30', successMessage: 'Sent', transactionDetails: 'DRB1' })
    expect(adhoc).toMatchObject({ successMessage: 'Sent', successTransId: 'DRB1', ifscAccountNo: '' })
  })
})
