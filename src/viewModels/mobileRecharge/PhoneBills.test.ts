/*
 * Checks how bills pass between the app and the phone's bill component, with the Cordova bridge
 * replaced by a mock. A shared start builds a new context, feeds in the mobile number as a reply
 * would bring it, and returns helpers that play the component's answers and read what it was told.
 * Callbacks are taken from the latest bridge call, so the component must be opened before it can
 * answer.
 */
import { afterEach, expect, it, vi } from 'vitest'
import type { ResponseRecord } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'

const BILL = { paidAmount: 1999, biller: 'Library' }
const PAID = {
  successMessage: 'The bill is paid.',
  txnRefId: 'R1',
  status: 'SUCCESS',
  AccountNo: '5011',
  BBPS_SDK_TXN_NO: 'T1',
}

async function start(CUSTOMER_MOB_NO = '919447012345') {
  const { root, services, page } = await startedContext(['billNetwork'])
  const exec = vi.fn()
  window.cordova = { exec }
  const message = vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()
  const event = vi.spyOn(page, 'setEvent').mockReturnValue()
  // Only unaccented letters, digits and spaces are handed over, so this becomes "Zo DSouzaRao 2".
  root.dashboard.customerName = "Zoë D'Souza-Rao 2"
  const { mobileRecharge } = root
  const take = (record: ResponseRecord) => mobileRecharge.parseMobileNo({ responsesList: [record] })
  take({ CUSTOMER_MOB_NO })
  return {
    ...{ root, services, mobileRecharge, exec, event, take },
    said: () => message.mock.calls.map(([, text]) => text),
    /** Opens the component, which then answers so. */
    answer(given: unknown) {
      mobileRecharge.BBPSSDKInvoke('bbpsBillPay')
      exec.mock.lastCall![0](given)
    },
    /** What the component was told last: the action and its arguments. */
    told: () => exec.mock.lastCall!.slice(3),
  }
}

afterEach(() => delete window.cordova)

// Twelve digits lose the first two, eleven stay as they are, and nine are too few to open the
// component.
it.each([
  ['919447012345', '9447012345'],
  ['9447012345', '9447012345'],
  ['09447012345', '09447012345'],
  ['944701234', undefined],
])('hands over who is signed in, by the number %s', async (number, sent) => {
  const { root, mobileRecharge, exec, said } = await start(number)
  mobileRecharge.BBPSSDKInvoke('bbpsTranHistory')
  // The first two arguments are the success and failure callbacks, which can't be compared by
  // value.
  const calls = exec.mock.calls.map(call => call.slice(2))
  const args = [sent, 'Zo DSouzaRao 2', '', null, null, '', '', '']
  expect(calls).toEqual(sent ? [['BBPS', 'bbpsTranHistory', args]] : [])
  expect(said()).toEqual(sent ? [] : [root.appLiterals.APP.BBPS.NO_MOBILE])
})

it.each([
  [BILL, '19.99'],
  [JSON.stringify({ paidAmount: '5700' }), '57.00'],
  [{ paidAmount: 1 }, '0.01'],
])('pays what the component has named: %j', async (bill, amount) => {
  const { mobileRecharge, answer, event, said } = await start()
  answer(bill)
  expect([mobileRecharge.BbpsQuickPay.amount, event.mock.calls, said()]).toEqual([
    amount,
    [['onBBPSQuickPay']],
    [],
  ])
})

it('pays nothing after any other answer, and tells of those that make no sense', async () => {
  const { root, services, mobileRecharge, exec, event, said, answer } = await start()
  for (const nothing of [{}, { paidAmount: null }, undefined, 'cancelled']) {
    // Emptied each time, so that a toast left by the previous answer can't pass for a new one.
    root.toastMessage = ''
    answer(nothing)
    expect([root.toastMessage, said()]).toEqual([root.appLiterals.APP.BBPS.NOTHING_PAID, []])
  }
  // Only whole paise above zero count as an amount. These nine and the failure below make ten
  // messages.
  for (const paidAmount of [0, '', -5, 19.99, '1,999', 1e21, true, [1999], {}]) answer({ paidAmount })
  exec.mock.lastCall![1]('broken')
  expect(said()).toEqual(Array(10).fill(root.appLiterals.APP.BBPS.NO_BILL))

  // The customer has gone elsewhere meanwhile.
  services.PageRoute.go('/elsewhere')
  exec.mock.lastCall![0](BILL)
  expect([event.mock.calls, mobileRecharge.BbpsQuickPay.amount, said().length]).toEqual([[], '', 10])
})

it('tells the component of each payment once, and never of the last one with the next bill', async () => {
  const { exec, said, answer, take, told, mobileRecharge } = await start()
  answer(BILL)
  take(PAID)
  const args = ['9447012345', 'Zo DSouzaRao 2', BILL, 'R1', 'SUCCESS', '5011', 'T1', '19.99']
  expect(told()).toEqual(['PaymentStatus', args])
  // Once a payment has ended, even a failing component brings up its result, not the missing bill.
  exec.mock.lastCall![1]('broken')
  expect(said()).toEqual(['The bill is paid.'])

  const { length } = exec.mock.calls
  // The same record object is remembered as told. The copy below is a new object, but its error
  // stops it.
  take(PAID)
  take({ CUSTOMER_MOB_NO: '919447012345' })
  take({ ...PAID, errorMessage: 'Refused' })
  expect(exec.mock.calls).toHaveLength(length)

  const next = { paidAmount: 500 }
  answer(next)
  // The answer arrived after the component was opened, so only another opening hands over the new
  // bill, with the old result blanked.
  mobileRecharge.BBPSSDKInvoke('bbpsBillPay')
  expect(told()).toEqual(['bbpsBillPay', ['9447012345', 'Zo DSouzaRao 2', next, null, null, '', '', '5.00']])
})

// The balance must exceed the amount, so 1234 from 1,234.00 fails, as do an empty amount and a
// balance without a currency.
it.each([
  ['19.99', 'INR 1,234.00', true],
  [1234, 'INR 1,234.00', false],
  ['999.50', '1234.00 INR', true],
  ['1', '1234.00', false],
  ['', 'INR 1,234.00', false],
  ['1', 'INR none', false],
])('finds out whether %s can be paid from %s', async (amount, balance, isEnough) => {
  const { mobileRecharge } = await start()
  expect(mobileRecharge.amountValidationBBPS(amount, balance)).toBe(isEnough)
})
