/*
 * Takes scans from the native scanner to the opened payment, with `scan` standing in for the
 * scanner through `window.cordova`. A good code first raises an event and leaves the open payment
 * alone; the tests then call `openScannedBill` themselves, in place of the bank's answer. The
 * payment is shared, so it is reset before each test.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'

const { root, services, page } = await startedContext()
const { billPayment, common } = root.moveMoney
const events = vi.spyOn(page, 'setGlobalEvent').mockReturnValue()
const leadsToPage = vi.spyOn(services.ActionProcessor, 'leadsToPage').mockReturnValue(true)
const alert = vi.fn()
const bill = { billerName: 'Water', billerAmount: '50.75' }
/** The bill whose payment is open. */
const open = { ...bill, billerIndex: '', billerCurrency: 'USD' }

beforeEach(() => {
  vi.stubGlobal('alert', alert)
  billPayment.scanQRCode = false
  billPayment.billerDataFromQRCode = open
})
afterEach(() => {
  delete window.cordova
  vi.clearAllMocks()
})

/** What the scanner was told last. */
let told: unknown[]

/** Gives the scanner's answer, or nothing when it fails. */
async function scan(answer?: { text: string; cancelled?: boolean }, meanwhile = () => {}) {
  window.cordova = {
    exec(success, failure, _service, _action, args) {
      told = args
      // Runs once the page has been noted but before the answer arrives, which is when a customer
      // could leave.
      meanwhile()
      if (answer) success(answer)
      else failure()
    },
  }
  root.scanQRCode.scanQRCodeForBillPay()
  // The answer is handled only after the promise of `loadFeature` settles, so the pending
  // callbacks get a turn before anything is expected.
  await new Promise(setImmediate)
}

it('fills a payment with the first entry of a code once the bank has answered, and with nothing of the last scan', async () => {
  const text = JSON.stringify({ billPayment: { ...bill, billerCode0: 'C1' }, other: { billerName: 'Gas' } })
  await scan({ text })
  expect(told).toEqual([['en']])
  expect(events).toHaveBeenCalledExactlyOnceWith('onScannedBillClick|root.scanQRCode.openScannedBill')
  // The code's values were read through the open bill, which must have its own back by now.
  expect([billPayment.billerDataFromQRCode, billPayment.scanQRCode]).toEqual([open, false])
  root.scanQRCode.openScannedBill()
  // The currency is blank, not the USD of the open bill, because the scanned bill starts from an
  // empty one.
  expect(billPayment.billerDataFromQRCode).toMatchObject({ ...bill, billerCurrency: '', billerCode0: 'C1' })
  expect([billPayment.scanQRCode, common.currentMoveMoneyType]).toEqual([
    true,
    root.moveMoney.moveMoneyType.AdhocBillPayment,
  ])
})

it('leads a bank without that page to the payment of the landing page, which the code has filled', async () => {
  leadsToPage.mockReturnValueOnce(false)
  const button = document.createElement('button')
  // `fillPayment` finds the button by this id, so it has to be in the document before the scan.
  button.id = 'moveMoneyLandingPageNewHideQRransferbutton'
  button.onclick = vi.fn()
  document.body.append(button)
  await scan({ text: JSON.stringify({ billPayment: bill }) })
  expect(button.onclick).toHaveBeenCalledOnce()
  expect(billPayment.billerDataFromQRCode).toMatchObject(bill)
  expect([events.mock.calls, alert.mock.calls]).toEqual([[], []])
})

const codes = [
  '',
  '000201',
  '{}',
  '[]',
  '5',
  'true',
  'null',
  '{"billPayment":null}',
  '{"other":{"billerName":"A"}}',
]
/**
 * Each value replaces one of a good bill, so it alone causes the refusal. Amounts may have digits
 * and up to two decimals after a point: "50.75" passes, "12.345" doesn't.
 */
const values = [
  { billerName: ['A'] },
  { billerAmount: '12,5' },
  { billerAmount: '12.345' },
  { billerAmount: '-5' },
  { billerAmount: '1e9' },
]
it.each([...codes, ...values.map(value => JSON.stringify({ billPayment: { ...bill, ...value } }))])(
  'refuses the code %s',
  async text => {
    await scan({ text })
    expect(alert).toHaveBeenCalledExactlyOnceWith(root.appLiterals.APP.ERROR_MESSAGE.INVALID_QR_CODE)
    expect([events.mock.calls, billPayment.billerDataFromQRCode]).toEqual([[], open])
  },
)

it('does nothing after a scan that was given up, has failed, or ends on another page', async () => {
  const text = JSON.stringify({ billPayment: bill })
  await scan({ text, cancelled: true })
  await scan()
  // A new visit makes `isHere` answer false, so the bill is dropped without a message.
  await scan({ text }, () => (services.PageRoute.current.visit += 1))
  expect([events.mock.calls, alert.mock.calls]).toEqual([[], []])
})
