/*
 * Checks how a card's network is found from its first digits, when an expired card is refused, and
 * what the green PIN and PIN change forms keep, clear and send. Before each test a new context is
 * started, and its alerts and page events are replaced by the shared mocks `message` and `raised`.
 * What the customer is told can so be checked apart from where the page goes. The tests of typed
 * PINs go through `continueWith`, which fills the model and then runs the click and the comparison
 * in that order.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { EngineReply } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'
import type { ViewModelContext } from '../ViewModel'

let context: ViewModelContext
let services: ViewModelContext['root']['services']
const message = vi.fn<(text: string) => void>()
const raised = vi.fn<(event: string) => void>()
beforeEach(async () => {
  context = await startedContext(['cardPins'])
  services = context.root.services
  message.mockClear()
  raised.mockClear()
  // Both ways of telling the customer something end in one mock, and both kinds of event in the
  // other. A count of calls therefore covers either way.
  context.root.showAlertReturnSamePage = context.root.showErrorPopup = message
  context.page.setEvent = context.page.setGlobalEvent = raised
})

it('tells the network of a card by the bank’s own numbers', () => {
  services.storeDifferentCardBinNumbers()
  const { visaCardBinNumbers, ruPayCardBinNumbers, masterCardBinNumbers } = services
  expect([visaCardBinNumbers.length, ruPayCardBinNumbers.length, masterCardBinNumbers.length]).toEqual([
    1, 38, 9,
  ])
  // The number is handed over in two pieces, its first four digits and the rest. `slice` gives an
  // empty text past the end, so '1' and '' can be tried as well.
  const networkOf = (start: string) => {
    services.computeBinForImage(start.slice(0, 4), start.slice(4))
    return services.binEntered
  }
  expect(visaCardBinNumbers.map(networkOf)).toEqual(['VISA'])
  expect(new Set(ruPayCardBinNumbers.map(networkOf))).toEqual(new Set(['RUPAY']))
  expect(new Set(masterCardBinNumbers.map(networkOf))).toEqual(new Set(['MASTER']))
  expect(networkOf(`${visaCardBinNumbers[0]}12`)).toBe('VISA')
  // A first digit of 4 is not enough for Visa, nor is a listed number cut to five digits. Each of
  // these has to empty `binEntered` again, which still holds 'VISA' from the line before.
  const others = ['499999', visaCardBinNumbers[0]!.slice(0, 5), '1', '', '399999']
  expect(others.map(networkOf)).toEqual(['', '', '', '', ''])
  // What begins with 50 is never looked up among Mastercard's.
  services.masterCardBinNumbers = ['509999']
  expect(networkOf('509999')).toBe('')
})

it('refuses a card that has expired, and no other', () => {
  // Months count from 0 here, so this is 31 May 2026, the last day on which a card of 05/2026 is
  // good. Only `Date` is faked, and real timers go on.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 4, 31) })
  const { payee } = context.root
  const cases: [month: string, year: string][] = [
    ['05', '2026'],
    ['04', '2027'],
    ['', '2026'],
    ['04', ''],
  ]
  // The filter keeps the pairs that were refused, so an empty list means that all passed. A date
  // with its month or year still blank is not refused either.
  expect(cases.filter(([month, year]) => !payee.monthAndYearVal(month, year))).toEqual([])
  expect(message).not.toHaveBeenCalled()
  expect(payee.monthAndYearVal('04', '2026')).toBe(false)
  expect(message).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('expired'))
  vi.useRealTimers()
})

it('begins a green PIN with accounts, and leaves without any', () => {
  const reply = (...responsesList: object[]) => ({ responsesList }) as EngineReply
  const household = { accountNumber: '501', accountNumberMasked: 'Household' }
  services.enterGreenPin(reply({ account: [household] }))
  Object.assign(services, { generatePinSelectedAccount: '501' })
  // A reply without `account` and one that repeats the list both leave the chosen account and its
  // name alone, and raise no event.
  for (const back of [{}, { account: [household] }]) services.enterGreenPin(reply(back))
  expect([services.generatePinAccountName, raised.mock.calls]).toEqual(['Household', []])
  // Unlike a missing `account`, one that is there but empty or null means that no accounts exist:
  // the choice is cleared and the page is left, with one message each time.
  for (const account of [[], null]) {
    services.enterGreenPin(reply({ account }))
    expect([services.generatePinSelectedAccount, raised.mock.lastCall]).toEqual([
      '',
      ['onServiceReqCloseClick'],
    ])
  }
  expect(message).toHaveBeenCalledTimes(2)
})

const PLACES = ['First', 'Second', 'Third', 'Fourth']
/**
 * Spreads a PIN over the four fields of a stem. A blank or a missing digit becomes an empty field:
 * '80 0' leaves the third one empty, and '806' the fourth.
 */
const typed = (stem: string, pin: string) =>
  Object.fromEntries(PLACES.map((place, at) => [`${stem}Pin${place}Digit`, pin.charAt(at).trim()]))

/**
 * The model belongs to the context of the test, so a second call within one test meets whatever
 * the first has left there.
 */
function continueWith(current: string, pin: string, again: string, doNotRemember = false) {
  const model = services.ChangeDebitCardPinPageData
  Object.assign(
    model,
    { accountNumber: '501', debitCardNumber: 'XXXX3170', doNotRemember },
    { debitCardList: [{ debitCardIndex: 'XXXX3170' }] },
    { ...typed('existing', current), ...typed('new', pin), ...typed('confirm', again) },
  )
  model.changeDebitCardPinClick()
  model.matchPin()
  return model
}
const NEXT = 'onChangeDebitCardContinueClick'

// With `doNotRemember` the current PIN may stay empty, and "Y" is sent in its place. The joined
// `newpin` is still there after its first digit field has been emptied.
it.each<[typed: Parameters<typeof continueWith>, sent: object]>([
  [
    ['4321', '8060', '8060'],
    { oldpin: '4321', newpin: '8060', confirmpin: '8060', FORGOT_PIN: 'N', existingPinFirstDigit: '4' },
  ],
  [
    ['', '8060', '8060', true],
    { oldpin: '', newpin: '8060', confirmpin: '8060', FORGOT_PIN: 'Y', newPinFirstDigit: '' },
  ],
])('sends the PINs %j', (pins, sent) => {
  expect(continueWith(...pins)).toMatchObject(sent)
  expect([raised.mock.calls, message.mock.calls]).toEqual([[[NEXT]], []])
})

// In the second case the PINs differ as well, but the refusal of 0000 is what the customer reads.
// The last three each lack a single digit.
it.each<[typed: Parameters<typeof continueWith>, reason: string]>([
  [['4321', '0000', '0000'], 'than 0000'],
  [['4321', '8060', '0000'], 'than 0000'],
  [['4321', '8060', '8061'], 'not the same'],
  [['4321', '80 0', '8060'], 'marked fields'],
  [['4321', '8060', '806'], 'marked fields'],
  [['432', '8060', '8060'], 'marked fields'],
])('sends nothing for %j, nor the PINs of the attempt before', (pins, reason) => {
  // A complete attempt comes first, to leave PINs that the refused one has to clear. `message`
  // isn't reset after it, so the single call expected below also shows that this attempt gave no
  // message.
  continueWith('4321', '8060', '8060')
  raised.mockClear()
  const model = continueWith(...pins)
  expect(raised).not.toHaveBeenCalled()
  expect(message).toHaveBeenCalledExactlyOnceWith(expect.stringContaining(reason))
  expect(model).toMatchObject({ ...typed('existing', ''), ...typed('new', ''), ...typed('confirm', '') })
})

it('keeps two PINs that differ until the next attempt, which begins with what is typed then', () => {
  expect(continueWith('4321', '8060', '8061')).toMatchObject({ newpin: '8060', confirmpin: '8061' })
  // One digit is no PIN, so `newpin` becomes empty instead of keeping 8060 from the attempt
  // before.
  expect(continueWith('4321', '8', '')).toMatchObject({ newpin: '', confirmpin: '' })
  expect(raised).not.toHaveBeenCalled()
})

it('keeps the chosen account when all accounts come once more with its cards, and when it has none', async () => {
  const form = services.ChangeDebitCardPinPageData
  const accountsList = ['0', '1'].map(accountIndex => ({ accountIndex, accountNumber: `50${accountIndex}` }))
  const debitCardsList = [{ debitCardIndex: '4', debitCardNumber: 'XXXX3170' }]
  form.initchangeCreditCardPinData([{ accountsList }])
  // The field holds the index of the account, not its number: '1' stands for account 501.
  form.accountNumber = '1'
  const { ActionProcessor } = context.services
  for (const reply of [{ accountsList, debitCardsList }, {}]) {
    vi.spyOn(ActionProcessor, 'setEvent').mockResolvedValueOnce({ responsesList: [reply] } as never)
    await form.chooseAccount()
    // The second value of the first reply is its list of cards. The empty reply has none, so the
    // cards of the first must be gone while the account stays chosen.
    expect(form).toMatchObject({ accountNumber: '1', debitCardList: Object.values(reply)[1] ?? [] })
  }
})
