/*
 * Takes the biller half of `payee` through its whole course: a reply sets the form up, entries go
 * into `billerModel`, `prepareBiller` turns them into what is sent, and the bank's reply becomes
 * the details to confirm. A fresh context is started before every test, because all of them change
 * the same view model in place. Most replies are variations of two records, one for adding a
 * biller and one for changing it. The last test opens the page itself and watches its messages and
 * events.
 */
import { beforeEach, expect, it } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import AuthPage from '@/navigation/billers/resources/PayeeAddBillerAuthPage.vue'
import { openPage, startedContext } from '@tests/fixtures/context'
import { read } from '@/utils/connection/blanks'
import { customerInfo } from '@/viewModels/dashboard/customerInfo'

/**
 * The third account comes without a currency, so that one can only be found elsewhere. The indexes
 * are numbers here, while the form holds the chosen one as text.
 */
const ACCOUNTS = [
  { accountIndex: 0, accountID: '5011', debitAccountCurrencyCode: 'INR' },
  { accountIndex: 1, accountID: '5012', debitAccountCurrencyCode: 'USD' },
  { accountIndex: 2, accountID: '501300' },
]
const MODES = [{ autoPayModeCode: 'F' }, { autoPayModeCode: 'L', autoPayModeDesc: 'Up to a limit' }]
/**
 * A reply for adding. Its three labels fill only part of the eleven `labelValues`, and its
 * `autoPayMode` makes it a biller that presents bills.
 */
const POWER_BOARD = {
  billerName: 'Power Board',
  billerID: 'PB01',
  billerType: 'P',
  debitAccount: ACCOUNTS,
  autoPayMode: MODES,
  payeeLabel: ['Consumer number', 'Section', 'Area'].map(payeeLabelName => ({ payeeLabelName })),
}
/**
 * A reply for a change: what is already agreed stands beside the accounts and modes to choose
 * from. Tests spread it and override single members, and a member set to `undefined` counts as
 * left out.
 */
const REGISTERED = {
  billerName: 'Power Board',
  billerNickName: 'Home|71',
  debitAccount: ACCOUNTS,
  autoPayMode: MODES,
  billerAutoPay: 'YES',
  billerAutoPayMode: 'L',
  limitAmount: '2,500.00 INR',
  selectedAccountIndex: 1,
  subscriptionDate: '05-03-2025',
}

let payee: RootScope['payee']
beforeEach(async () => {
  const { root } = await startedContext()
  root.homeCurrencyCode = 'INR'
  // The sign-in knows account 501300 in AED, which differs from the home currency INR. A fallback
  // to the home currency would therefore show up in the tests.
  root.fields.customerInfo = read(customerInfo, {
    operativeAccountsList: [{ accountId: '501300', currency: 'AED' }],
  })
  payee = root.payee
})

// `providerCode` is not among the members of `registeredBiller`, yet it has to survive the
// reading.
it('lists billers whom the bank knows by a member of its own', () => {
  const billerList = [{ billerName: 'Power Board', providerCode: '7' }]
  payee.billerController.parseRegisteredBillerDetails([{ billerList }])
  expect(payee.billerController.billerList).toMatchObject(billerList)
})

// The name is sent as encoded name, id and type, joined by "#". Three labels give three values,
// and eight empty ones fill the list up to eleven. Months of a `Date` count from 0, so `new
// Date(2025, 2, 5)` is sent as day 5 of month 3.
it('sends every label field, the encoded name with id and type, and the day without leading zeros', () => {
  payee.getPayeeInitForBillerType([POWER_BOARD])
  payee.billerModel.labels.forEach((label, at) => (label.payeeLabelValue = `${at}`))
  payee.billerModel.autoPayStartDate = new Date(2025, 2, 5)
  payee.prepareBiller()
  expect(payee.billerModel).toMatchObject({
    name: 'Power%20Board#PB01#P',
    displayName: 'Power Board',
    labelValues: ['0', '1', '2', ...Array<string>(8).fill('')],
    autoPayDay: '5',
    autoPayMonth: '3',
    autoPayYear: '2025',
  })
  // The text "null" in place of a date gives an empty day.
  payee.billerModel.autoPayStartDate = 'null'
  payee.prepareBiller()
  expect(payee.billerModel.autoPayDay).toBe('')
})

// Each row holds what is changed after a first submit and what the second one must then send. The
// first submit has mode "L" and account 0 in INR, so a value left over from it would be noticed.
// `isBillerThresholdAmt` tells two cases apart: it is an empty text where mode "L" lacks an amount
// above zero, and `false` where the mode needs none.
it.each([
  ['of another account, after a step back', { selectedAccountNickName: '1' }, { selectedCurrency: 'USD' }],
  [
    'of an account whose currency only the sign-in has told',
    { selectedAccountNickName: '2' },
    { selectedCurrency: 'AED' },
  ],
  ['of no account', { selectedAccountNickName: '7' }, { selectedCurrency: '', selectedAccountNickName: '' }],
  ['an amount', { billerThresholdAmt: '1,250.50' }, { billerThresholdAmt: '1250.5' }],
  ['no amount', { billerThresholdAmt: '' }, { billerThresholdAmt: '', isBillerThresholdAmt: '' }],
  ['an amount of nothing', { billerThresholdAmt: '0.00' }, { isBillerThresholdAmt: '' }],
  ['what is no amount', { billerThresholdAmt: '12a' }, { billerThresholdAmt: '12a' }],
  ['no amount of another mode', { autoPayPaymentType: 'F' }, { isBillerThresholdAmt: false }],
])('prepares automatic payments anew at every submit: %s', (_case, entered, sent) => {
  payee.getPayeeInitForBillerType([POWER_BOARD])
  payee.isAutoPaySet = true
  Object.assign(payee.billerModel, { autoPayPaymentType: 'L', selectedAccountNickName: '0' })
  payee.prepareBiller()
  payee.isBackClicked = true
  Object.assign(payee.billerModel, entered)
  payee.prepareBiller()
  expect(payee.billerModel).toMatchObject(sent)
})

// Account 5012 has index 1 at first and index 2 in the second reply. The choice must follow the
// account, since keeping "1" would debit 5011.
it('pays automatically from the same account, where the way back brings the accounts counted anew', () => {
  payee.getPayeeInitForBillerType([POWER_BOARD])
  Object.assign(payee.billerModel, { nickName: 'Home', selectedAccountNickName: '1' })
  payee.isBackClicked = true
  const debitAccount = ACCOUNTS.map(one => ({ ...one, accountIndex: one.accountIndex + 1 }))
  payee.getPayeeInitForBillerType([{ ...POWER_BOARD, debitAccount }])
  expect(payee.billerModel).toMatchObject({ nickName: 'Home', selectedAccountNickName: '2' })
})

it('shows automatic payments as they were entered, where the bank repeats nothing of them', () => {
  payee.getPayeeInitForBillerType([POWER_BOARD])
  // Submits the same form again and then reads a reply that holds only the given members besides
  // the name, so each expectation shows what one member changes.
  const confirm = (record: object, isAutoPaySet = true) => {
    Object.assign(payee, { isAutoPaySet })
    payee.prepareBiller()
    payee.processBillerAuthInitResponse([{ billerName: 'Power Board', ...record }])
    return payee.billerAuthDetails
  }
  const autoPay = { autoPayPaymentType: 'L', billerThresholdAmt: '1,250.50', selectedAccountNickName: '1' }
  Object.assign(payee.billerModel, autoPay, { autoPayStartDate: new Date(2025, 2, 5) })
  const entered = { autoPayRequired: 'Yes', billerLimitAmount: '1250.5 INR', billerDebitAccount: '5012' }
  expect(confirm({})).toMatchObject({ ...entered, subscriptionDate: new Date(2025, 2, 5) })
  // A limit that the bank does state wins over the one entered.
  expect(confirm({ billerLimitAmount: '1300.00 INR' }).billerLimitAmount).toBe('1300.00 INR')
  // The account stands there once, whatever the bank calls it.
  expect(confirm({ debitAccount: '5011' })).toMatchObject({ debitAccount: '5011', billerDebitAccount: '' })
  expect(confirm({ debitAccount: 'XX12' }).debitAccount).toBe('XX12')
  expect(confirm({}, false)).toMatchObject({ autoPayRequired: 'No', billerLimitAmount: '' })
  // The bank's own `autoPayMode` leaves `billerPayMode` empty, so the mode is not shown twice. The
  // date below follows the same rule.
  expect(confirm({ autoPayMode: 'At most' })).toMatchObject({ billerPayMode: '' })
  expect(confirm({ billerSubscriptionDate: '06-03-2025' })).toMatchObject({ subscriptionDate: '' })
})

// Each row overrides members of `REGISTERED`. "2,500.00 INR" becomes "2500", a limit that is no
// amount becomes "0.00", and mode "X", which is not on offer, is not chosen.
it.each([
  [{}, true, { nickName: 'Home', billerThresholdAmt: '2500', autoPayStartDate: '05-03-2025' }],
  [{ billerAutoPay: 'no', limitAmount: 'none' }, false, { billerThresholdAmt: '0.00' }],
  [{ billerAutoPay: undefined, billerAutoPayMode: 'X' }, false, { autoPayPaymentType: '' }],
  // Nobody could rename a biller whose payments they can neither leave as they are nor end.
  [{ autoPayMode: undefined }, true, { autoPayPaymentType: 'L' }],
  [{ autoPayMode: [], billerAutoPayMode: '' }, true, { autoPayPaymentType: '' }],
])('sets the form up for a change with %o', (record, isAutoPaySet, model) => {
  payee.beginChangingBiller()
  payee.getPayeeInitForBillerType([{ ...REGISTERED, ...record }])
  expect(payee).toMatchObject({ isAutoPaySet, isPresentMentBiller: true, billerModel: model })
})

// `payeeLabel`, `debitAccount` and `autoPayMode` are all missing, and submitting must still work.
it('sets the form up also for a biller without labels and accounts', () => {
  payee.getPayeeInitForBillerType([{ billerName: 'Power Board', billerID: 'PB01', billerType: 'P' }])
  payee.prepareBiller()
  expect(payee.billerModel.name).toBe('Power%20Board#PB01#P')
})

// The second reply brings only an error, so whatever the form shows afterwards could only stem
// from the biller before.
it('offers automatic payments only of a biller that presents bills, and keeps nothing of the last one', () => {
  payee.beginChangingBiller()
  payee.getPayeeInitForBillerType([REGISTERED])
  payee.chooseBiller({ billerID: 'W1', billerType: '', billerName: '', billerDesc: '', billerLogo: '' })
  payee.getPayeeInitForBillerType([{ errorMessage: 'Closed' }])
  expect(payee).toMatchObject({ isEditBillerMode: false, isPresentMentBiller: false, isAutoPaySet: false })
  expect(payee.billerModel).toMatchObject({ displayName: '', nickName: '', autoPayPaymentType: '' })
})

it.each([
  [true, true, 'onPayeeEditBillerAutoPayClick', 'onEditBillerAuthConfirmClick'],
  [true, false, 'onPayeeEditBillerClick', 'onEditBillerAuthConfirmClick'],
  [false, true, 'onPayeeAddBillerAutoPayClick', 'onAddBillerAuthConfirmClick'],
  [false, false, 'onPayeeAddBillerClick', 'onAddBillerAuthConfirmClick'],
])('chooses the events: change %s, automatic payments %s', (isEdit, isAutoPaid, form, confirm) => {
  // Every row starts from a deletion, so beginning a change or an addition must also end that, or
  // the confirmation would still delete.
  payee.beginDeletingBiller()
  expect(payee.getBillerConfirmEvent()).toBe('onDeleteBillerAuthConfirmClick')
  if (isEdit) payee.beginChangingBiller()
  else payee.resetAddBillerInit()
  payee.isAutoPaySet = isAutoPaid
  expect([payee.getBillerFormEvent(), payee.getBillerConfirmEvent()]).toEqual([form, confirm])
})

it.each([
  [{ message: 'Added' }, 'Added', 'onAddBillerPageCloseClick'],
  [{ errorMessage: 'Closed' }, 'Closed', 'onBillerAuthErrorOkClick'],
])('shows a status that comes in place of the result: %j', async (record, text, event) => {
  const sent = (root: RootScope) => (root.payee.isPayeeAuthSent = true)
  // The second argument of each message call is its text.
  const { message, events } = await openPage(AuthPage, sent, { responsesList: [record] })
  expect([message.mock.calls.map(call => call[1]), events]).toEqual([[text], [event]])
})
