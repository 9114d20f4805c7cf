/*
 * Feeds hand-made bank replies into the fund transfer view models and checks what the tabs then
 * offer, send and forget. Most replies go straight to the operation that receives them in use,
 * while queued results on the event spies cover the steps that wait for the bank. Raised events
 * end up in `events` or in a spy, and the dialogs show nothing. The tests share one root, which is
 * reinitialised before each, so a test has to give its definitions before the offers that depend
 * on them.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import dayjs from 'dayjs'
import type { EngineReply } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'
import types from '../../public/js/utils/TransactionTypeConfig.json'

const { root, services, page } = await startedContext(['fundTransfer', 'billNetwork'])
const events: string[] = []
// Both kinds of page event land in one list in the order they were raised, and go no further.
page.setEvent = page.setGlobalEvent = event => void events.push(event)
/**
 * The mocked dialogs run none of their callbacks. A test answers one by calling the function
 * recorded among its arguments.
 */
const popup = vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()
const dialog = vi.spyOn(services.UIControlsService, 'showConfirmationDialog').mockReturnValue()
const pageEvent = vi.spyOn(services.ActionProcessor, 'setEvent')
const globalEvent = vi.spyOn(services.ActionProcessor, 'setGlobalEvent')

beforeEach(() => {
  root.reinitialiseViewModel()
  Object.assign(root, { homeCurrencyCode: 'INR', userDateFormat: 'dd/MM/yyyy', showOverlayFlag: false })
  events.length = 0
  // Clearing forgets the recorded calls but keeps the mocked results, so the dialogs stay silent.
  for (const spy of [popup, dialog, pageEvent, globalEvent]) spy.mockClear()
  // An event is answered with no reply unless a test has queued one with `mockResolvedValueOnce`,
  // which goes first.
  pageEvent.mockResolvedValue(undefined)
})

/**
 * Each argument becomes one record, and its place matters: `initFundTransfer` reads the
 * own-account definition, the payee definition and the offer in that order.
 */
const replyOf = (...responsesList: object[]) => ({ responsesList }) as EngineReply
/**
 * Index and number follow from the name, so "A" has the number "50A". `more` is spread last and
 * can replace any of them.
 */
const account = (accountNickName: string, more = {}) => ({
  accountIndex: accountNickName,
  accountNickName,
  accountNumber: `50${accountNickName}`,
  accountBalance: '100.50',
  currency: 'INR',
  ...more,
})
const [A, B, C] = ['A', 'B', 'C'].map(name => account(name)) as [object, object, object]
const payee = (name: string, type: string, currency = 'INR') => account(name, { type, currency })
const YES = { hotPayment: 'Y', scheduledPayment: 'Y', recurringPayment: 'Y' }
const definition = { txnCurrency: 'INR', recurringFrequency: '1|8', ...YES }
const payments = { ...definition, counterPartyAccountCurrency: 'INR|USD', counterPartyBankType: 'HBK|OBK' }
/**
 * One string shows both who is in a list and in which order.
 */
const names = (accounts: { accountNickName: string }[]) => accounts.map(one => one.accountNickName).join('')

// Each row holds the bank types, whether the tabs within the bank and to other banks are offered,
// and the tab that opens. With "OBK" alone the middle tab drops out and index 2 opens; with none,
// only own accounts at index 0 remain.
it.each([
  ['HBK|OBK', [true, true], 1],
  ['OBK', [false, true], 2],
  ['', [false, false], 0],
])('offers the tabs for payees at %o', (counterPartyBankType, offered, selectedIndex) => {
  const { utils, tabValues } = root.fundTransfer
  utils.PMTTxnType(replyOf({ ...payments, counterPartyBankType }))
  expect([tabValues.withinBankTransfer, tabValues.otherBankTransfer]).toEqual(offered)
  expect(tabValues).toMatchObject({ selfBankTransfer: true, selectedIndex })
})

it('reads what a transaction allows, and nothing from a record without currencies', () => {
  const { fundTransfer } = root
  const { utils } = fundTransfer
  const labels = (scheduledPayment: string, recurringPayment: string) => {
    utils.XFRTxnType(replyOf({ txnCurrency: 'INR', scheduledPayment, recurringPayment }))
    return utils.setPaymentType('XFR').map(({ value }) => value)
  }
  expect([labels('Y', 'Y'), labels('Y', 'N'), labels('N', 'Y'), labels('N', '')]).toEqual([
    ['O', 'R'],
    ['O'],
    ['R'],
    [],
  ])
  expect(fundTransfer.XFRData).toMatchObject({ currencyList: ['INR'], hotPayment: false })
  // Every permission here is "Y", yet `hotPayment` stays false: without `txnCurrency` the record
  // doesn't count as a definition.
  utils.XFRTxnType(replyOf({ ...YES, network: 'XFR' }))
  expect(fundTransfer.XFRData).toMatchObject({ networkList: [], hotPayment: false })
  // The home currency wins wherever it stands in the list. Where it isn't offered, one that is
  // offered is taken.
  expect([utils.defaultCurrency(['USD', 'INR']), utils.defaultCurrency(['USD'])]).toEqual(['INR', 'USD'])
  // An empty amount gives undefined, not 0.
  expect([utils.unFormatNumbers('1,234.50', 'INR'), utils.unFormatNumbers('', 'INR')]).toEqual([
    1234.5,
    undefined,
  ])
})

it('opens the page with both definitions and the payees at this bank, and a tab with its own reply alone', () => {
  const { fundTransfer, withinBankTransfer } = root
  // Q is at another bank and the currency of R isn't in "INR|USD", so P and S remain.
  const payees = [payee('P', 'HBK'), payee('Q', 'OBK'), payee('R', 'HBK', 'EUR'), payee('S', 'HBK', 'USD')]
  fundTransfer.payeeNickName = 'S'
  withinBankTransfer.amount = '99'
  const offer = { fromAccountList: [A], beneficiaryList: payees }
  fundTransfer.utils.initFundTransfer(
    replyOf(definition, { ...payments, counterPartyBankType: 'OBK|HBK' }, offer),
  )
  expect(names(withinBankTransfer.receivers)).toBe('PS')
  expect(withinBankTransfer).toMatchObject({ amount: '', receiver: { accountNickName: 'S' } })
  expect(withinBankTransfer.availableBalance).toMatchObject({ rs: '100', ps: '50', curr: 'INR' })
  expect(fundTransfer).toMatchObject({ payeeNickName: '', tabValues: { selectedIndex: 1 } })

  fundTransfer.payeeNickName = 'P'
  // P now occurs twice, so `findIndex` returns -1 and nobody is chosen.
  withinBankTransfer.initiateTransfer(replyOf({ ...offer, beneficiaryList: [payees[0], payees[0]] }))
  expect(withinBankTransfer.receiver).toBeUndefined()

  fundTransfer.tabValues.selectedIndex = 2
  withinBankTransfer.amount = '12'
  // The offer stands alone in the first place, where a definition is expected. It is none, so
  // nothing is reset, and without a third record the open tab stays.
  fundTransfer.utils.initFundTransfer(replyOf(offer))
  expect([fundTransfer.tabValues.selectedIndex, withinBankTransfer.amount]).toEqual([2, '12'])
})

it('has each tab filled by its own event, with a payee chosen ahead', () => {
  const { fundTransfer, selfFundTransfer } = root
  const { utils } = fundTransfer
  // Opening any tab resets all of them, so this amount has to go although another tab opens first.
  selfFundTransfer.amount = '5'
  for (const type of ['OTH', 'WIB', 'SFT']) utils.initiateFundTransfer(type)
  utils.initiateTransfer({ beneficaryNickName: 'Amma' }, 'OTH')
  expect(fundTransfer.openTab.type).toBe('OTH')
  // Without a type only the name is kept and the tabs are reset. No event is raised, which is why
  // four are expected and not five.
  utils.initiateTransfer({ beneficaryNickName: 'Joseph' })
  expect(events).toEqual([
    'onOtherBankInitiateTransfer|root.otherBankTransfer.initiateTransfer',
    'onWithinBankInitiateTransfer|root.withinBankTransfer.initiateTransfer',
    'onSelfInitiateTransfer|root.selfFundTransfer.initiateTransfer',
    'onOtherBankInitiateTransfer|root.otherBankTransfer.initiateTransfer',
  ])
  expect([fundTransfer.payeeNickName, selfFundTransfer.amount]).toEqual(['Joseph', ''])
})

it('offers every own account but the one that pays, and knows a credit card', () => {
  const { fundTransfer, selfFundTransfer: own } = root
  const card = account('K', { productCategory: 'CCD' })
  own.initiateTransfer(replyOf({ fromAccountList: [A, B, C], toAccountList: [A, B, C, card] }))
  expect(names(own.receivers)).toBe('BCK')
  own.toAccountSelect(own.receivers[2]!)
  own.confirmClick(new Date())
  expect(own.cpType).toBe('C')
  // B pays now, so A is offered again, B is left out and the chosen card is dropped.
  own.fromAccountSelect(own.fromAccountList[1]!)
  expect([names(own.receivers), own.receiver]).toEqual(['ACK', undefined])
  own.confirmClick(new Date())
  expect(own.cpType).toBe('O')

  // Both share one masked number, so the payer is told apart by its index. Leaving out by number
  // alone would leave no receiver.
  const twins = ['1', '2'].map(index => account(index, { accountNumber: 'XX77' }))
  own.initiateTransfer(replyOf({ fromAccountList: twins, toAccountList: twins }))
  expect(names(own.receivers)).toBe('2')

  // The only account is the payer, so no receiver remains and the tab is marked as having no
  // accounts.
  own.initiateTransfer(replyOf({ fromAccountList: [A], toAccountList: [A] }))
  expect(fundTransfer.noAccountsLinked.selfBankTransfer).toBe(true)
  own.resetFundTransferDetails()
  expect(fundTransfer.noAccountsLinked.selfBankTransfer).toBe(false)
})

it('offers a rate as soon as one of three currencies differs, and drops the one of other currencies', () => {
  const { selfFundTransfer: own } = root
  own.initiateTransfer(
    replyOf({ fromAccountList: [A], toAccountList: [B], currencyList: [{ currencyCode: 'INR' }] }),
  )
  own.toAccountSelect(own.receivers[0]!)
  expect(own.isExchangeRate).toBe(false)
  own.currency = 'USD'
  // Setting the currency checks nothing by itself; the check has to be called after it.
  own.checkForExchangeRate()
  own.fetchExchangeRate(replyOf({ exchangeRate: '1 USD = 83.10 INR' }))
  expect(own).toMatchObject({ isExchangeRate: true, exchangeRate: '1 USD = 83.10 INR' })
  own.currency = 'INR'
  own.checkForExchangeRate()
  expect(own).toMatchObject({ isExchangeRate: false, exchangeRate: '' })
})

it('asks for what a repeating payment needs, and forgets it again', () => {
  const { withinBankTransfer: transfer } = root
  const fields = () => [transfer.showFrequency, transfer.showInstallments, transfer.isNoOfDaysEmpty]
  transfer.paymentType = [{ value: 'R', label: 'Again' }]
  transfer.isScheduleTransfer = true
  transfer.onScheduleChange()
  expect([transfer.scheduleType, ...fields()]).toEqual(['R', true, true, false])
  transfer.frequencyType = '8'
  transfer.onFrequencyChange()
  expect(fields()).toEqual([true, true, true])
  // Changing to a single payment hides the fields and also empties them, so no old repetition is
  // sent along.
  Object.assign(transfer, { installments: '3', noOfDays: '10', scheduleType: 'O' })
  transfer.onFrequencyChange()
  expect(fields()).toEqual([false, false, false])
  expect(transfer).toMatchObject({ frequencyType: '', installments: '', noOfDays: '' })

  root.pageErrorArr = {
    'withinBankTransfer.noOfDays': 'emptyField',
    'withinBankTransfer.amount': 'emptyField',
  }
  transfer.displayDate = dayjs().add(9, 'day').toDate()
  transfer.isScheduleTransfer = false
  transfer.onScheduleChange()
  expect(root.pageErrorArr).toEqual({ 'withinBankTransfer.amount': 'emptyField' })
  expect(dayjs(transfer.displayDate).isSame(undefined, 'day')).toBe(true)
})

it('pays at once on the day that it is at the bank, not on the phone', () => {
  const { selfFundTransfer: own } = root
  // Yesterday differs from the device's own date, so a payment dated by the device would fail
  // here.
  root.serverBusinessDate = dayjs().subtract(1, 'day').format('DD/MM/YYYY')
  own.resetFundTransferDetails()
  own.confirmClick(own.displayDate)
  expect(own.actualDate).toBe(root.serverBusinessDate)
  // Later tests count days from the clock and must not inherit this date.
  root.serverBusinessDate = null
})

it('pays no earlier than the bank allows, and not before the terms are accepted', () => {
  const { fundTransfer, otherBankTransfer: transfer } = root
  // This has to come before the offer: the tab moves its date on by one day when it takes an offer
  // while `hotPayment` is false.
  fundTransfer.utils.PMTTxnType(replyOf({ ...payments, hotPayment: 'N' }))
  transfer.initiateTransfer(replyOf({ fromAccountList: [A], beneficiaryList: [payee('Q', 'OBK')] }))
  const tomorrow = dayjs().add(1, 'day')
  expect(tomorrow.isSame(transfer.displayDate, 'day')).toBe(true)
  transfer.confirmClick(new Date())
  expect(popup.mock.lastCall?.[1]).toContain('later date')
  transfer.checkTermsAndConditons(true)
  transfer.confirmClick(transfer.displayDate)
  expect(popup.mock.lastCall?.[1]).toContain('accept the terms')
  expect(pageEvent).not.toHaveBeenCalled()
  transfer.acceptTC = true
  transfer.confirmClick(transfer.displayDate)
  expect(pageEvent).toHaveBeenCalledWith('onOtherBankInitiateTransferSubmit', true)
  expect(transfer.actualDate).toBe(tomorrow.format('DD/MM/YYYY'))
})

it('has each transfer authorised by its own reply', async () => {
  const { fundTransfer } = root
  const [first, second, next] = ['1', '2', '3'].map(auth => replyOf({ auth }))
  const asked = () => dialog.mock.lastCall![0]
  pageEvent.mockResolvedValueOnce(first)
  fundTransfer.utils.authEventCall('SFT', 'onSFTPreviewTransferSubmit')
  // `authEventCall` returns before the reply is there, so the dialog has to be waited for.
  await vi.waitFor(() => expect(asked()).toEqual(first))
  // The reply that came first is still held, so this one is ignored.
  fundTransfer.utils.confirmationDialog(second)
  expect(asked()).toEqual(first)
  // The fourth argument confirms and the fifth, used below, gives up.
  dialog.mock.lastCall![3]()
  expect(events).toEqual(['onSFTPreviewTransferSubmit'])

  pageEvent.mockResolvedValueOnce(next)
  // A new request drops the held reply first; otherwise the first one would be asked about again.
  fundTransfer.utils.authEventCall('WIB', 'onWithinBankPreviewTransferSubmit')
  await vi.waitFor(() => expect(asked()).toEqual(next))
  dialog.mock.lastCall![4]!()
  expect([fundTransfer.confirmResponse, events.at(-1)]).toEqual([undefined, 'onLogoutClickCancel'])
})

it('begins a payment once the bank has defined it, and asks for no definition twice', async () => {
  const { fundTransfer } = root
  const { BbpsQuickPay } = root.mobileRecharge
  // A body can be read only once, so each call gets a new response.
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => Response.json(types))
  await expect(fundTransfer.utils.fetchTxnTypeDef()).rejects.toThrow('for which payments')
  // No definition arrives, so `fetchTxnTypeDef` throws. `initiatePayment` catches that and never
  // raises the event that opens the form.
  globalEvent.mockResolvedValueOnce(undefined)
  await fundTransfer.utils.initiatePayment(['BBPSQuickPay'], 'onFundTransferClick')
  expect(events).toEqual([])

  // What counts is the definition that is held afterwards, not the returned reply, so the mock
  // stores it and returns undefined.
  globalEvent.mockImplementationOnce(async () => {
    fundTransfer.utils.PMTTxnType(replyOf(payments))
    return undefined
  })
  Object.assign(fundTransfer.common, { amount: '5', mmid: '9240001', toAccountDetails: A })
  await fundTransfer.utils.initiatePayment(['BBPSQuickPay', 'WIB'], 'onFundTransferClick')
  await BbpsQuickPay.fetchTxnTypeDef(['BBPSQuickPay'])
  // One request belongs to the failed attempt and one to the successful one. The last fetch finds
  // the definition held and asks for nothing.
  expect(globalEvent.mock.calls.map(([event]) => event)).toEqual([
    'PMTTxnTypeDefinition',
    'PMTTxnTypeDefinition',
  ])
  expect(events).toEqual(['onFundTransferClick'])
  expect(fundTransfer).toMatchObject({
    common: { amount: '', mmid: '' },
    setData: { txnTypeKey: 'BBPSQuickPay', txnType: 'PMT' },
  })
  // Checked apart, since `toMatchObject` would accept an empty object for one that still has
  // fields.
  expect(fundTransfer.common.toAccountDetails).toEqual({})
  expect(root.showOverlayFlag).toBe(false)

  await BbpsQuickPay.setTxnType('BBPSQuickPay')
  // Plain objects inherit this name, so a careless lookup would find a function. It is no kind of
  // payment, and the last type stays.
  await BbpsQuickPay.setTxnType('constructor')
  expect(BbpsQuickPay.txnType).toBe('PMT')
})
