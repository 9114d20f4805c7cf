/*
 * Drives the pending bill steps of one shared root, from `beginBill` through the replies to the
 * fields that `common` then holds. The replies are plain records, whose position in the array
 * matters as much as their content. State outlives each test, so those that pay or reject a bill
 * start with `beginBill`.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'

// Months count from 0, so this is 11 March 2025, the day that the due dates below are compared
// with. Only `Date` is faked; timers run as usual.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2025, 2, 11, 10), toFake: ['Date'] }))
afterEach(() => void vi.useRealTimers())

const { root } = await startedContext()
const bill = { billIndex: '7', billBeneficiaryName: 'Water', billAmount: '50.75 INR', billDueDate: '' }
const account = { fromAccountIndex: '1', value: '0', accountNumber: '5010' }
const accounts = { fromAccountDetails: [account], currencyList: [{ currencyCode: 'INR' }] }
const amount = { billerCurrency: 'INR', billerAmount: '50.75' }

// From the details, bill and accounts are read from record 0; from elsewhere, the bill from record
// 1 and the accounts from record 2.
it.each([
  ['ViewPage', [{}, amount, accounts], 'Water'],
  ['LandingPage', [{}, amount, accounts], 'Water'],
  ['ViewPage', [{}, amount, accounts], 'Gas', { billBeneficiaryName: '', billerName: 'Gas' }],
  ['DetailsPage', [{ ...amount, ...accounts }], 'Home'],
] as const)('sets up the payment from %s', (origin, records, name, named: object = {}) => {
  const { billPayment, common, utils } = root.moveMoney
  billPayment.beginBill(origin, { ...bill, ...named })
  // Replaces the bill that `beginBill` chose, whose `billBeneficiaryName` would win over the
  // nickname.
  if (origin === 'DetailsPage') billPayment.selectedBiller = { billerNickName: 'Home' }
  billPayment.initSchedulePayPage([...records])
  expect(utils.unFormatNumbers()).toBe(true)
  utils.parseNumbers()
  // `fromIndex` is the account's `value`, '0', and not the `fromAccountIndex`, '1', by which it is
  // chosen.
  expect(common).toMatchObject({ toAccountString: name, toIndex: '7', amount: '50.75', fromIndex: '0' })
})

it('keeps the bill that is open on the way back from its payment', () => {
  const { billPayment } = root.moveMoney
  billPayment.beginBill('ViewPage', bill)
  billPayment.initPendingBillViewPage([{}, { billerName: 'Water Works', billerNickName: 'Water' }])
  // No record names a biller here, so the one already open must stay.
  billPayment.initPendingBillViewPage([{ remarks: '' }, { auth: 'SMS OTP' }])
  expect(billPayment.selectedBiller).toMatchObject({ billerNickName: 'Water' })
})

it('offers the first account again after the payment of a pending bill was left', () => {
  const { moveMoney } = root
  moveMoney.billPayment.beginBill('ViewPage', bill)
  moveMoney.billPayment.initSchedulePayPage([{}, amount, accounts])
  moveMoney.beginPayment(moveMoney.moveMoneyType.BillPayment)
  // The second account has the index of the earlier payer, 1, so a choice left over would show as
  // '1'.
  moveMoney.billPayment.initSchedulePayPage([
    { fromAccountsList: [{ accountIndex: 0 }, { accountIndex: 1 }] },
  ])
  expect(moveMoney.common.selectedFromAccount).toBe('0')
})

it('keeps the paise of a scanned bill', () => {
  const { billPayment, common } = root.moveMoney
  billPayment.beginBill('LandingPage', bill)
  billPayment.scanQRCode = true
  // The bill's own record is empty below, so name and amount can only come from the scan.
  Object.assign(billPayment.billerDataFromQRCode, { ...amount, billerName: 'Scanned' })
  billPayment.initSchedulePayPage([{}, {}, accounts])
  expect(common).toMatchObject({ toAccountString: 'Scanned', displayAmt: '50.75' })
})

// A text that is no date is shown as it came.
it.each([
  ['10-03-2025', '10-03-2025'],
  ['11-03-2025', 'today'],
  ['12-03-2025', '12-03-2025'],
  ['soon', 'soon'],
])('tells that a bill due on %s is due %s', (date, text) => {
  root.userDateFormat = 'dd-MM-yyyy'
  expect(root.moveMoney.billPayment.dueDateDisplayString(date)).toBe(text)
})

it.each([
  [{ errorMessage: 'No' }, true, 'No', 'onErrorRejectOkClick'],
  [{ ebMessage: 'Done' }, false, 'Done', 'onRejectBillMessageOkClick'],
])('reads the answer to a rejection: %o', (record, isError, message, event) => {
  const { billPayment, common } = root.moveMoney
  billPayment.initPendingBillRejectAfterAuth([record])
  expect(common).toMatchObject({ isStatusError: isError, successMessage: message })
  expect(billPayment.getMessageOkEvent()).toBe(event)
  // A new bill must not inherit the outcome of the last rejection.
  billPayment.beginBill('ViewPage', bill)
  expect([common.isStatusError, billPayment.isBillRejected]).toEqual([false, false])
})
