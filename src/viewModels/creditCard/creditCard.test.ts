/*
 * Drives the credit card view model through replies and forms, and checks which card, transactions
 * and payment it then holds. Before each test a started context gets two listed cards and a first
 * reply, so the first card is on screen with one transaction. Tests go on from there: they ask for
 * another card, search a period or open a payment, hand in a reply, and compare the fields.
 * Requests are caught by the callbacks given to `browseTo`, `search` and `submit`, and refusals by
 * a mocked dialog box.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import type { RootScope } from '@/controllers/RootScope'

/**
 * The indices differ from the positions 0 and 1, so a mix-up of `ccIndexStr` and `ccIndex` shows
 * in the results.
 */
const CARDS = [
  { creditCardNo: 'XXXX 1111', index: '71' },
  { creditCardNo: 'XXXX 2222', index: '72' },
]
/**
 * Two records, the card and then its list, which `responseAcDetails` takes as an answer about a
 * card even while a search is open. `more` overrides members of the card alone.
 */
const showing = (at: number, more = {}) => ({
  responsesList: [
    {
      creditCardNumber: CARDS[at]!.creditCardNo,
      currencyCode: 'INR',
      totalOutstandingAmount: '1,250.50',
      ...more,
    },
    { ccTxnDetailsList: [{ remarks: 'Seeds' }] },
  ],
})
/**
 * The accounts are not in the order of their indices: a new form has to choose '5' because it
 * comes first, not '3' because it is lower.
 */
const OFFER = {
  responsesList: [
    { fromAccounts: [{ index: '5' }, { index: '3' }], currencyCode: [{ currencyCode: 'INR' }] },
  ],
}

let root: RootScope
let creditCard: RootScope['creditCard']
const message = vi.fn()
beforeEach(async () => {
  const { root: started, services } = await startedContext(['creditCards'])
  root = started
  creditCard = root.creditCard
  // Has to come before the first reply, because `showCard` takes the list from here. With an empty
  // list the card would get the index ''.
  root.fields.customerInfo = { ccList: CARDS } as unknown as typeof root.fields.customerInfo
  message.mockReset()
  services.UIControlsService.showDialogBox = message
  // No card has been asked for yet, so the first one is found by its number: `ccIndexStr` and
  // `shownIndex` both become '71'.
  creditCard.responseAcDetails(showing(0))
})

/**
 * What `submit` raises, in order. An empty list means that the form was refused.
 */
const sent = () => {
  const events: string[] = []
  creditCard.submit(event => events.push(event))
  return events
}

it('names the card that is asked for, and the one on screen again where that can’t be had', () => {
  const refused = { responsesList: [{ errorMessage: 'No' }] }
  const asked: string[] = []
  const browse = () => creditCard.browseTo(1, () => asked.push(creditCard.ccIndexStr))
  // Four ways to fail. In the last one a list does come, but beside an error in place of the card,
  // so it must not replace the transactions of the card on screen.
  for (const fail of [
    () => creditCard.stayAtCard(),
    () => creditCard.responseAcDetails(refused),
    () => creditCard.goResponseViewDetail(refused),
    () =>
      creditCard.responseAcDetails({ responsesList: [refused.responsesList[0]!, { ccTxnDetailsList: [] }] }),
  ]) {
    browse()
    fail()
    expect(creditCard).toMatchObject({ ccIndexStr: '71', ccIndex: 0, ccTxnHistory: [{ remarks: 'Seeds' }] })
  }
  browse()
  // Four requests from the loop and the one just made. The index is already the neighbour's when
  // the request goes out, though the old card still shows.
  expect(asked).toEqual(Array(5).fill('72'))
  // A card without a list: the index changes from '71' to '72', so the transactions of the card
  // before are dropped.
  creditCard.goResponseViewDetail({ responsesList: [showing(1).responsesList[0]!] })
  expect(creditCard).toMatchObject({ ccIndexStr: '72', ccIndex: 1, ccTxnHistory: undefined })
})

it('asks for the card on screen by the index that the bank has told last', () => {
  const refresh = (ccList: object[], more = {}) =>
    root.dashboard.openSession({ responsesList: [{ MenuOptionList: [], ccList, ...more }] })
  // The bank has given '71' to the other card. The one on screen is found by its number, in
  // another spelling, under '80'.
  refresh([
    { creditCardNo: 'XXXX-XXXX-XXXX-2222', index: '71' },
    { creditCardNo: '4559 00XX XXXX 1111', index: '80' },
  ])
  expect(creditCard.ccIndexStr).toBe('80')
  // Goes back to `shownIndex`, so this fails if only `ccIndexStr` was found anew.
  creditCard.stayAtCard()
  expect(creditCard.ccIndexStr).toBe('80')
  root.fields.customerInfo!.Cust_Id = 'mine'
  // Number and index are the same as before, but under another `Cust_Id` the choice is not carried
  // over.
  refresh([{ creditCardNo: 'XXXX 1111', index: '80' }], { Cust_Id: 'another profile' })
  expect(creditCard.ccIndexStr).toBe('')
})

it('knows by its number a card that the bank shows of its own accord', () => {
  creditCard.ccIndexStr = ''
  creditCard.responseAcDetails(showing(1))
  expect(creditCard).toMatchObject({ ccIndexStr: '72', ccIndex: 1 })
})

// The number of the other card, another spelling of its own, and none at all: the index that was
// asked for decides, not the number.
it.each(['XXXX 1111', '4559 00XX XXXX 2222', ''])(
  'keeps to the card that was asked for when its number comes as "%s"',
  creditCardNumber => {
    creditCard.browseTo(1, () => undefined)
    creditCard.responseAcDetails(showing(1, { creditCardNumber }))
    creditCard.goResponseViewDetail({ responsesList: [{ creditCardNumber, noOfRecs: null }] })
    expect(creditCard).toMatchObject({ ccIndexStr: '72', ccIndex: 1 })
  },
)

it.each([
  ['with its transactions', { ccTxnDetailsList: [{ remarks: 'Fuel' }] }, [{ remarks: 'Fuel' }]],
  ['without any', {}, undefined],
])('shows the next card where the bank tells it in one record, %s', (_, more, ccTxnHistory) => {
  // A search that its event has refused was never answered.
  creditCard.search(() => undefined)
  // Now `ccIndexStr` is '72' and `shownIndex` still '71'. That difference keeps the open search
  // from claiming the reply, which would leave the first card on screen.
  creditCard.browseTo(1, () => undefined)
  const [card] = showing(1).responsesList
  creditCard.responseAcDetails({ responsesList: [{ ...card, ...more }] })
  expect(creditCard).toMatchObject({ ccIndex: 1, cardDetails: card, ccTxnHistory, foundPeriod: undefined })
})

// Without a list the index stays '', which `submit` accepts here because the card on screen has a
// number.
it('pays the one card that the bank shows by its number when there is no list of cards', () => {
  root.fields.customerInfo!.ccList = []
  creditCard.responseAcDetails(showing(0))
  creditCard.responsePaymentInit(OFFER)
  expect([creditCard.ccIndexStr, ...sent()]).toEqual(['', 'onCreditAuthClick'])
})

// The business day of the started context is 11 March 2025. It stands in for an end that is blank
// or no date, so a start on 12 March is refused. The one day begins at nine and ends at midnight,
// yet passes, since whole days are compared.
it.each<[string, from: Date | string, to: Date | string, sent: string | undefined]>([
  ['a period', new Date(2025, 0, 5), new Date(2025, 1, 3), '5-1-2025 to 3-2-2025'],
  ['one day', new Date(2025, 0, 5, 9), new Date(2025, 0, 5), '5-1-2025 to 5-1-2025'],
  ['a period until today', new Date(2025, 0, 5), 'null', '5-1-2025 to 11-3-2025'],
  ['all, and not what was looked for before', '', '', '-- to 11-3-2025'],
  ['nothing that ends before it begins', new Date(2025, 1, 3), new Date(2025, 0, 5), undefined],
  ['nothing that begins tomorrow', new Date(2025, 2, 12), '', undefined],
])('searches for %s', (_, from, to, sent) => {
  // Left over from an earlier search. An empty start has to blank these parts, or the request
  // would still name 2019.
  Object.assign(creditCard, { fromDateDay: '9', fromDateMonth: '9', fromDateYear: '2019', isCCSearch: true })
  Object.assign(creditCard, { selectedFromDate: from, selectedToDate: to })
  const requests: string[] = []
  creditCard.search(() => {
    const { fromDateDay, fromDateMonth, fromDateYear, toDateDay, toDateMonth, toDateYear } = creditCard
    requests.push(
      `${fromDateDay}-${fromDateMonth}-${fromDateYear} to ${toDateDay}-${toDateMonth}-${toDateYear}`,
    )
  })
  expect(requests).toEqual(sent ? [sent] : [])
  expect(message).toHaveBeenCalledTimes(sent ? 0 : 1)
})

it('keeps the transactions and the form when a search has no answer', () => {
  creditCard.isCCSearch = true
  creditCard.responseAcDetails({ responsesList: [{ errorMessage: 'No' }] })
  expect([creditCard.ccTxnHistory, creditCard.isCCSearch]).toMatchObject([[{ remarks: 'Seeds' }], true])
  // One record with both number and list. While a search is open for the card on screen it counts
  // as the search's answer, so the card's details, with the amount owed, stay as they were.
  const found = { responsesList: [{ creditCardNumber: 'XXXX 1111', ccTxnDetailsList: [] }] }
  creditCard.search(() => creditCard.responseAcDetails(found))
  expect([creditCard.ccTxnHistory, creditCard.isCCSearch]).toEqual([[], false])
  expect(creditCard.cardDetails.totalOutstandingAmount).toBe('1,250.50')
})

it('says that a search without a list has found nothing, and in which period', () => {
  Object.assign(creditCard, { selectedFromDate: new Date(2025, 0, 5), selectedToDate: new Date(2025, 1, 3) })
  for (const responsesList of [[{}], []]) {
    // An answer empties both dates and closes the form, so they are set again. The second round
    // has no end date and runs until the business day, which is why only `from` is compared below.
    Object.assign(creditCard, { selectedFromDate: new Date(2025, 0, 5), isCCSearch: true })
    creditCard.search(() => creditCard.responseAcDetails({ responsesList }))
    expect(creditCard).toMatchObject({
      ccTxnHistory: [],
      foundPeriod: { from: new Date(2025, 0, 5) },
      isCCSearch: false,
    })
  }
})

// Columns: the card's currency, those on offer, the one chosen and the amount filled in.
// '1,250.50' becomes '1250.5', but stays out where the payment must be in another currency than
// the debt.
it.each([
  ['INR', ['USD', 'INR'], 'INR', '1250.5'],
  ['USD', ['INR', 'USD'], 'USD', '1250.5'],
  ['USD', ['INR'], 'INR', ''],
  ['USD', [], 'USD', '1250.5'],
  // A push message may name no currency. It is the bank's, whoever the customer is.
  ['', ['USD', 'INR'], 'INR', '1250.5'],
])(
  'pays a card in %s in one of %j, never by a figure of another',
  (ofCard, offered, currencyCode, amount) => {
    // Differs from the bank's currency, so the last row fails if this one is used for a card that
    // names none.
    root.homeCurrencyCode = 'USD'
    creditCard.responseAcDetails(showing(0, { currencyCode: ofCard }))
    const currencies = offered.map(code => ({ currencyCode: code }))
    creditCard.responsePaymentInit({
      responsesList: [{ ...OFFER.responsesList[0], currencyCode: currencies }],
    })
    expect(creditCard).toMatchObject({ currencyCode, outStandingAmt: amount })
    creditCard.onCurrencyChange()
    expect(creditCard.outStandingAmt).toBe('')
  },
)

it('confirms what was entered where the bank says nothing, and no name for another card', () => {
  const fromAccounts = [{ index: '5', accountNumber: '5012', accountNickName: 'Wages' }]
  const holidayList = [{ holidayCode: 'NEXT', description: 'Pay the day after' }]
  creditCard.responseAcDetails(showing(0, { creditCardNickName: 'Everyday' }))
  creditCard.responsePaymentInit({
    responsesList: [{ ...OFFER.responsesList[0], fromAccounts, holidayList }],
  })
  Object.assign(creditCard, { paymentOption: 'R', selectedHolidayCode: 'NEXT' })
  expect(sent()).toEqual(['onReccuringPayClick'])
  creditCard.responsePaymentContinue({})
  expect(creditCard.authPaymentModel).toMatchObject({ entryAmt: '1250.5', holCrit: 'Pay the day after' })
  // What the bank names replaces what was entered. Its amount loses the grouping and keeps its
  // last zero: '1,300.50' becomes '1300.50'.
  creditCard.responsePaymentContinue({ responsesList: [{ accountNumber: 'XX12', entryAmt: '1,300.50' }] })
  creditCard.unFormatNumbers()
  expect(creditCard.authPaymentModel).toMatchObject({ accountNumber: 'XX12', entryAmt: '1300.50' })
  const titleOf = (creditCardNo: string) => {
    creditCard.responsePaymentContinue({ responsesList: [{ creditCardNo }] })
    return creditCard.cardTitle(creditCard.authPaymentModel.creditCardNo)
  }
  expect(['XXXX 1111', 'XXXX 2222'].map(titleOf)).toEqual(['Everyday - XXXX 1111', 'XXXX 2222'])
})

it('keeps what was entered on the way back from the confirmation, and after a refusal', () => {
  creditCard.responsePaymentInit(OFFER)
  expect(creditCard).toMatchObject({ outStandingAmt: '1250.5', selectedAcIndex: '5', currencyCode: 'INR' })
  const entered = { outStandingAmt: '99', selectedAcIndex: '3', paymentOption: 'R', selectedFrequency: 'M' }
  Object.assign(creditCard, entered, { isBack: true })
  // No accounts in the reply, so it is no offer, and the form stays. The full offer at the end
  // begins afresh: '99' gives way to '1250.5'.
  creditCard.responsePaymentInit({ responsesList: [{ creditCardNo: 'XXXX 1111' }] })
  expect(creditCard).toMatchObject(entered)
  creditCard.responsePaymentInit({ responsesList: [{ errorMessage: 'Wrong code' }] })
  expect(creditCard).toMatchObject(entered)
  creditCard.responsePaymentInit(OFFER)
  expect(creditCard).toMatchObject({ outStandingAmt: '1250.5', selectedAcIndex: '5', selectedFrequency: '' })
})

// The chosen account is number 501 under index 5. In both rows '5' then belongs to 502, so keeping
// the index would debit the wrong account.
it.each([
  [
    'numbers the accounts anew',
    [
      { index: '5', accountNumber: '502' },
      { index: '3', accountNumber: '501' },
    ],
    '3',
  ],
  ['no longer offers the account', [{ index: '5', accountNumber: '502' }], ''],
])('debits no other account where the way back from the confirmation %s', (_, fromAccounts, index) => {
  const offer = (accounts: object[]) => ({ responsesList: [{ fromAccounts: accounts }] })
  creditCard.responsePaymentInit(offer([{ index: 5, accountNumber: '501' }]))
  Object.assign(creditCard, { outStandingAmt: '99', isBack: true })
  creditCard.responsePaymentInit(offer(fromAccounts))
  expect(creditCard).toMatchObject({ selectedAcIndex: index, outStandingAmt: '99' })
})

it('drops with a frequency what belongs to it, and sends the day that is on screen', () => {
  creditCard.responsePaymentInit(OFFER)
  expect(sent()).toEqual(['onCreditAuthClick'])
  creditCard.paymentOption = 'R'
  Object.assign(creditCard, {
    selectedFrequency: 'N',
    everyNdays: 5,
    noOfInstallments: 3,
    outStandingAmt: '1,000.00',
  })
  // Set without `selectScheduleDate`, as `submit` itself has to bring the parts up to date: April
  // is sent as '4'.
  creditCard.scheduleDate = new Date(2025, 3, 2)
  expect(sent()).toEqual(['onReccuringPayClick'])
  expect(creditCard).toMatchObject({ everyNdays: '5', outStandingAmt: '1000', scheduleDateMonth: '4' })
  creditCard.selectedFrequency = 'O'
  creditCard.onFreqencyChange()
  expect([creditCard.everyNdays, creditCard.noOfInstallments]).toEqual(['', ''])
})

// Each change spoils one condition of a form that could otherwise be sent, and each refusal shows
// exactly one message.
it.each<[string, change: object]>([
  ['an account that is not on offer', { selectedAcIndex: '0' }],
  ['a card that is not the customer’s', { ccIndexStr: '' }],
  ['no choice of when', { paymentOption: '' }],
])('sends nothing with %s', (_, change) => {
  creditCard.responsePaymentInit(OFFER)
  Object.assign(creditCard, change)
  expect(sent()).toEqual([])
  expect(message).toHaveBeenCalledOnce()
})

it('takes card and amount of a push message once', () => {
  const push = (creditCardNumber: string) => ({
    isClicked: 'true',
    eventName: 'payCreditCardNotification',
    cardDetails: { creditCardNumber, ccAmount: '300.00' },
  })
  root.pushData = push('XXXX 2222')
  creditCard.responsePaymentInit(OFFER)
  expect(creditCard).toMatchObject({ ccIndexStr: '72', outStandingAmt: '300' })
  expect(root.pushData.isClicked).toBe('false')
  const showFirst = () => {
    creditCard.browseTo(0, () => undefined)
    creditCard.responseAcDetails(showing(0))
  }
  showFirst()
  creditCard.responsePaymentInit(OFFER)
  expect(creditCard).toMatchObject({ ccIndexStr: '71', outStandingAmt: '1250.5' })

  // A number that is not in the list leaves `ccIndexStr` empty, so nothing can be sent, not even
  // for the card shown before.
  root.pushData = push('XXXX 3333')
  creditCard.responsePaymentInit(OFFER)
  expect(sent()).toEqual([])

  // The connection was lost on the way to its payment.
  root.pushData = push('XXXX 2222')
  showFirst()
  // Sets `isClicked` to 'false'. Without it the next offer would take up the waiting message and
  // pay the second card.
  creditCard.resetPaymentInitPageValues()
  creditCard.responsePaymentInit(OFFER)
  expect(creditCard).toMatchObject({ ccIndexStr: '71', outStandingAmt: '1250.5' })

  // Both cards now carry the same masked number. A number that fits two cards identifies neither,
  // so again nothing is sent.
  root.fields.customerInfo!.ccList = CARDS.map(card => ({ ...card, creditCardNo: 'XXXX 2222' })) as never
  root.pushData = push('XXXX 2222')
  creditCard.responsePaymentInit(OFFER)
  expect(sent()).toEqual([])
})
