import { afterEach, expect, it, vi } from 'vitest'
import type { ResponseRecord } from '@/utils/connection/messages'
import type { Amount } from '@/utils/format/amounts'
import { startedContext } from '@tests/fixtures/context'
import texts from '@/locale/English.json'

const { NATIVE_PAGE, DATA_PAGE } = texts.APP.CHEQUEDEPOSIT
const ROW = { index: 'C1', checkTransStatus: 'Pending' }
const TAKEN = { message: 'success', frontImage: 'front', backImage: 'back' }

async function start(platform?: 'isAndroidEnv' | 'isIPhoneEnv') {
  const { root, services } = await startedContext(['common', 'chequeDeposit'])
  const exec = vi.fn()
  window.cordova = { exec }
  if (platform) vi.spyOn(services.MBaaS, platform).mockReturnValue(true)
  const message = vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()
  const said = () => message.mock.calls.map(([, text]) => text)
  return { root, services, cheque: root.cheque, exec, said }
}
afterEach(() => {
  delete window.cordova
  document.body.replaceChildren()
})

it.each([
  ['isAndroidEnv', [[{ frontSideText: 'F', backSideText: 'B', locale: 'es' }]], TAKEN],
  ['isIPhoneEnv', [{ frontSideText: 'F', backSideText: 'B' }], JSON.stringify(TAKEN)],
] as const)(
  'has both sides photographed where %s, and goes on where the page can',
  async (platform, args, answer) => {
    const { root, services, cheque, exec, said } = await start(platform)
    const proceed = document.body.appendChild(
      Object.assign(document.createElement('button'), { id: 'btnProceed' }),
    )
    const goOn = vi.spyOn(proceed, 'click')
    root.MBLocale = 'es'
    Object.assign(cheque.chequeData, { currency: 'INR', amount: '5' })
    cheque.startCamera('F', 'B')
    const [succeed, fail, ...request] = exec.mock.calls[0]!
    expect(request).toEqual(['CorvaneCameraPlugin', 'captureImage', args])

    for (const nothing of [
      { ...TAKEN, message: 'cancelled' },
      { message: 'success', frontImage: 'front' },
      'x',
    ])
      succeed(nothing)
    fail({ code: 3 })
    expect(cheque.chequeData).toMatchObject({ frontImg: '', currency: 'INR', amount: '5' })
    expect([said(), goOn.mock.calls.length]).toEqual([
      [...Array(3).fill(NATIVE_PAGE.NOT_TAKEN), NATIVE_PAGE.FAILED],
      0,
    ])

    succeed(answer)
    expect(cheque.chequeData).toMatchObject({
      frontImg: 'front',
      backImg: 'back',
      currency: null,
      amount: null,
    })
    expect(goOn).toHaveBeenCalledOnce()

    // The time-out has signed the customer out.
    services.PageRoute.go('/navigation/dashboard/resources/RetailUserLoginPage')
    cheque.chequeData.frontImg = ''
    const told = said().length
    succeed(answer)
    fail({ code: 3 })
    expect([cheque.chequeData.frontImg, said().length]).toEqual(['', told])
  },
)

it('tells of a deposit once, and never of one that has failed', async () => {
  const { cheque } = await start()
  const told = (...responsesList: ResponseRecord[]) => {
    cheque.getList({ responsesList })
    expect(cheque.checkList).toEqual([expect.objectContaining(ROW)])
    const { showMsg } = cheque
    cheque.showMsg = false
    return showMsg
  }
  const list = { checkList: [ROW] }
  cheque.chequeData.frontImg = 'of the last cheque'
  cheque.confirm(() => {})
  expect([told(list), told({}, list), told({}, list)]).toEqual([false, true, false])
  expect(cheque.chequeData.frontImg).toBe('')
  cheque.confirm(() => {})
  expect([told({ errorMessage: 'Closed' }, list), told({}, list)]).toEqual([false, false])
})

it('keeps the form for who comes back from the confirmation, and for nobody else', async () => {
  const { cheque } = await start()
  const offer = {
    accountsList: [{ accountIndex: 4 }, { accountIndex: 7 }],
    currencyList: [{ currencyCode: 'INR' }],
  }
  cheque.initAccountLists(offer)
  expect(cheque.chequeData).toMatchObject({
    account: '4',
    depositDate: expect.stringMatching(/^\d\d-\d\d-\d{4}$/),
  })
  Object.assign(cheque.chequeData, { account: '7', currency: 'INR', amount: '1,250.50' })
  cheque.isBack = true
  cheque.initAccountLists({})
  expect(cheque.chequeData).toMatchObject({ account: '7', currency: 'INR', amount: 1250.5 })
  expect(cheque.accounts).toHaveLength(2)
  // A workflow may lead back with another reply.
  cheque.initAccountLists({ amountEntered: '1250.50' })
  expect(cheque.chequeData).toMatchObject({ account: '7', currency: 'INR', amount: 1250.5 })
  cheque.getList({ responsesList: [{ checkList: [] }] })
  cheque.initAccountLists({})
  expect(cheque.chequeData).toMatchObject({ account: null, currency: null, amount: null })
})

it.each<[amount: Amount, currency: string, sent: Amount | false]>([
  ['1,250.50', 'INR', '1250.5'],
  ['1.250,5', 'EUR', '1250.5'],
  [1250.5, 'INR', '1250.5'],
  ['12345678901234567890.12', 'INR', '12345678901234567890.12'],
  ['12.345', 'INR', false],
  ['12.5', 'JPY', false],
])('of %s %s it sends %s', async (amount, currency, sent) => {
  const { root, cheque, said } = await start()
  Object.assign(cheque.chequeData, { amount, currency })
  const raise = vi.fn(() => expect(cheque.chequeData.amount).toBe(sent))
  cheque.submit(raise)
  expect(raise).toHaveBeenCalledTimes(sent ? 1 : 0)
  expect(said()).toEqual(sent ? [] : [DATA_PAGE.DECIMALS])
  expect(Object.keys(root.pageErrorArr)).toEqual(sent ? [] : ['cheque.chequeData.amount'])
})

it('asks to confirm the account that was chosen last, also when the bank names none', async () => {
  const { cheque } = await start()
  const accountsList = ['5011', '5012'].map((accountNumber, accountIndex) => ({
    accountIndex,
    accountNumber,
  }))
  cheque.initAccountLists({ accountsList })
  cheque.finalResponse({ responsesList: [{ accountNumber: '5011' }] })
  cheque.chequeData.account = '1'
  cheque.submit(() => cheque.finalResponse({}))
  expect(cheque.paidInto).toBe('5012')
})

it.each([
  [{}, { amountEntered: '1250.5', txnCurrency: 'EUR' }],
  [
    { amountEntered: '1,300', txnCurrency: 'USD' },
    { amountEntered: '1300', txnCurrency: 'USD' },
  ],
])('has the customer confirm the cheque as the bank understands it: %j', async (understood, confirmed) => {
  const { cheque } = await start()
  Object.assign(cheque.chequeData, { amount: '1.250,5', currency: 'EUR' })
  cheque.submit(() => cheque.finalResponse({ responsesList: [understood] }))
  expect(cheque.finalCheque).toMatchObject(confirmed)
})

it('shows a deposited cheque in its own currency, and in the customer’s what the account has got', async () => {
  const { root, cheque } = await start()
  root.homeCurrencyCode = 'INR'
  cheque.getList({ responsesList: [{ checkList: [{ index: 'C1', userEnteredAmount: '1,250.00 EUR' }] }] })
  cheque.chequeIndex = 'C1'
  const currencyOf = (checkAmount: string) => {
    cheque.getChequeDetails({ checkAmount })
    return cheque.currentCurrency
  }
  expect(['1250.00', '112500.00'].map(currencyOf)).toEqual(['EUR', 'INR'])
})

it('keeps the photographs and the form where a failure leads back to the form or to the list', async () => {
  const { services, cheque } = await start()
  cheque.getList({ responsesList: [{ checkList: [ROW] }] })
  Object.assign(cheque.chequeData, { frontImg: 'front', currency: 'INR', amount: '5' })
  cheque.initAccountLists({ errorMessage: 'Wrong code' })
  cheque.getList({ responsesList: [{ errorMessage: 'Wrong code' }] })
  expect(cheque.checkList).toMatchObject([ROW])
  expect(cheque.chequeData).toMatchObject({ frontImg: 'front', currency: 'INR', amount: 5 })

  // The cheque may be there by now, or not: neither the old list nor the first account stands in for it.
  cheque.chequeData.account = '7'
  cheque.submit(() => {})
  services.PageRoute.current.whyFailed = 'Lost'
  cheque.initAccountLists(undefined)
  cheque.getList({})
  expect(cheque.checkList).toEqual([])
  cheque.initAccountLists({ accountsList: [{ accountIndex: 4 }] })
  expect(cheque.chequeData).toMatchObject({ frontImg: 'front', account: '7', currency: 'INR', amount: 5 })
})
