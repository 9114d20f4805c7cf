/*
 * Drives bill payments through the view models, from the choice of a biller to the bank's answer,
 * with replies made up here. Before each test a context is started and its models go into shared
 * variables, so helpers and tests work on the same objects. A test begins a payment, hands records
 * to a page's init method and submits. Beginning comes first, because opening the page looks up
 * the biller in the reply.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import MoveMoneyBillSchedulePayPage from '@/navigation/bills/resources/MoveMoneyBillSchedulePayPage.vue'
import { openPage, startedContext } from '@tests/fixtures/context'
import type { MoveMoney } from '../moveMoney'
import type { Common } from './common'
import { authMode, moveMoneyType, subFeature } from './enumerations'

const { BillPayment, PendingBillPayment, AdhocBillPayment, None } = moveMoneyType

/** No index is its entry's place in the list. */
const biller = (billerIndex: number, billerNickName: string) => ({
  billerIndex,
  billerNickName,
  billerName: `company ${billerIndex}`,
})
/**
 * Built anew at each call, so a test may change its reply freely. Power stands for both 7 and 5,
 * which makes that name ambiguous; Water is there once.
 */
const offer = () => ({
  fromAccountsList: [4, 9].map(accountIndex => ({ accountIndex, accountNumber: `account ${accountIndex}` })),
  billerList: [biller(7, 'Power'), biller(3, 'Water'), biller(5, 'Power')],
  currencyList: [{ currencyCode: 'INR', currencyDesc: 'INR' }],
})
const adhocBillers = {
  billersList: [
    { billerIndex: 'GAS', billerName: 'Gas' },
    { billerIndex: 'TV', billerName: 'TV' },
  ],
}
const codes = (count: number) =>
  Array.from({ length: count }, (_, at) => ({ billerFieldsKey: `code ${at}`, billerFieldsTagType: 'TEXT' }))

let root: RootScope
let moveMoney: MoveMoney
let common: Common
let bills: MoveMoney['billPayment']
let told: () => string | undefined

beforeEach(async () => {
  const context = await startedContext()
  ;({ root } = context)
  ;({ moveMoney } = root)
  ;({ common, billPayment: bills } = moveMoney)
  const dialog = vi.spyOn(context.services.UIControlsService, 'showDialogBox').mockReturnValue()
  // Gives the second argument of the latest dialog, or undefined while none has been shown.
  told = () => dialog.mock.lastCall?.[1]
})

/** What `common` held when the event was raised, or nothing when none was. */
function pay(): Partial<Common> | undefined {
  let sent: Partial<Common> | undefined
  // An amount that a scanned bill brought stays. Whoever expects an empty amount must check it
  // before calling this.
  common.displayAmt ||= '50'
  moveMoney.transfers.submit(() => (sent = { ...common }))
  return sent
}

function choose(index: number): void {
  moveMoney.beginPayment(BillPayment, index)
  bills.selectedBiller = biller(index, 'Power')
}

function openDetails(index: number): void {
  moveMoney.beginPayment(BillPayment)
  // `offerBill` then builds the biller from the open details, with the number from
  // `selectedBillerIndex` and the name from the model.
  moveMoney.currentSubFeature = subFeature.Payee
  root.payee.selectedBillerIndex = index
  root.payee.billerDetailsModel.billerNickName = 'Power'
}

function notify(BillerNickName: string): void {
  // `isClicked` is compared with the text 'true', so a boolean wouldn't do. The payment begins
  // only when a page opens with accounts to pay from.
  root.pushData = { isClicked: 'true', eventName: 'BillPayNotification', payload: { BillerNickName } }
}

describe('whose bill is paid', () => {
  it.each<[string, () => void, index: string]>([
    ['was chosen in the list', () => choose(5), '5'],
    ['is open in the details', () => openDetails(5), '5'],
    ['is the last one of the name in a push message', () => notify('Power'), '5'],
  ])('%s, and not whose payment was left unfinished', (_, begin, index) => {
    // Leaves an unfinished payment to 3, with an amount and the mark of a return from the
    // confirmation, neither of which may reach the new one. For the message, Power fits 7 and 5,
    // and the later entry, 5, is taken.
    choose(3)
    bills.initSchedulePayPage([offer()])
    common.displayAmt = '999'
    common.fromAuthPage = true
    begin()
    bills.initSchedulePayPage([offer()])
    expect(common.displayAmt).toBe('')
    expect(pay()).toMatchObject({ toIndex: index, fromIndex: '4' })
  })

  it.each<[string, () => void]>([
    ['chosen in the list', () => choose(0)],
    ['open in the details', () => openDetails(0)],
    ['named by a push message', () => notify('Gas')],
  ])('a biller %s whom the reply lacks is not paid, and nobody else is', (_, begin) => {
    // `toIndex` now holds 7, which would be paid if a failed search left it in place. Number 0
    // isn't in the reply and its name, Power, fits two others; Gas fits nobody.
    choose(7)
    bills.initSchedulePayPage([offer()])
    begin()
    bills.initSchedulePayPage([offer()])
    expect(told()).toContain('not found')
    expect(common.toIndex).toBe('')
    expect(pay()).toBeUndefined()
  })

  it('is known by the number there when a namesake has moved into the place', () => {
    choose(5)
    const [first, water, second] = offer().billerList
    // The chosen biller is 5 with the consumer code 11. In the new list 5 is a namesake with code
    // 12, and code 11 belongs to 7, so the code has to outweigh the index.
    Object.assign(bills.selectedBiller!, { billerConsumerCode: '11' })
    const moved = [
      { ...first, billerConsumerCode: '11' },
      { ...second, billerConsumerCode: '12' },
    ]
    bills.initSchedulePayPage([{ ...offer(), billerList: moved }])
    expect(common.toIndex).toBe('7')
    bills.initSchedulePayPage([{ ...offer(), billerList: [water, moved[1]] }])
    expect(told()).toContain('not found')
  })

  it.each([() => choose(5), () => openDetails(5)])(
    'is known where the bank doesn’t repeat the list: %#',
    begin => {
      begin()
      // Without a list, `offerBill` makes the chosen biller its only entry.
      const { billerList: _, ...accounts } = offer()
      bills.initSchedulePayPage([accounts])
      expect(pay()).toMatchObject({ toIndex: '5', fromIndex: '4' })
    },
  )

  it('is known by name where the bank numbers the billers anew for a payment', () => {
    openDetails(7)
    // The details say 7 and Water, but the offer has 7 as Power and 3 as Water. The index alone
    // would pay the wrong biller; the name leads to 3.
    root.payee.billerDetailsModel.billerNickName = 'Water'
    bills.initSchedulePayPage([offer()])
    expect(pay()).toMatchObject({ toIndex: '3', toAccountString: 'Water' })
  })

  it('is the customer’s choice after a push message that has led nowhere', () => {
    // The message is waiting when the customer chooses, and must no longer count when the page
    // opens: otherwise `takeNotifiedBiller` would replace 7 with Water, which is 3.
    notify('Water')
    choose(7)
    bills.initSchedulePayPage([offer()])
    expect(common.toIndex).toBe('7')
  })

  it('is found where the way back from the confirmation brings a list that counts anew', () => {
    choose(5)
    bills.initSchedulePayPage([offer()])
    Object.assign(common, { remarks: 'March', fromAuthPage: true })
    // `fromAuthPage` leads to `findEndsAnew`, which looks up the biller again but leaves the
    // remarks. Had `toIndex` stayed 5, Water would be paid.
    bills.initSchedulePayPage([{ ...offer(), billerList: [biller(5, 'Water'), biller(3, 'Power')] }])
    expect(pay()).toMatchObject({ toIndex: '3', remarks: 'March' })
  })

  it('stays with all that was entered on the way back from the confirmation', () => {
    choose(7)
    bills.initSchedulePayPage([offer()])
    Object.assign(common, { displayAmt: '12.50', remarks: 'March', fromAuthPage: true })
    // The message was opened there, and its request has failed.
    notify('Water')
    // This record has no accounts, so the message is passed over, and no billers, so `toIndex`
    // isn't looked up anew.
    bills.initSchedulePayPage([{ auth: 'SMS OTP' }])
    expect(common).toMatchObject({ toIndex: '7', displayAmt: '12.50', remarks: 'March' })
  })
})

describe('a biller who is not registered', () => {
  // Fewer than five codes are padded with empty ones: 3 become 5 values, while 7 stay 7. The last
  // number is the place of the last real code, 3 - 1 = 2 and 7 - 1 = 6.
  it.each([
    [3, 5, 2],
    [7, 7, 6],
  ])('knows the consumer by %i codes, sent as %i values', (count, sent, last) => {
    bills.initAdhocBillerListPage([adhocBillers])
    bills.beginAdhocBill(bills.billerList[1]!)
    bills.initAdhocBillerInitPage([{ billerFields: codes(count) }])
    expect(bills.missingCodes()).toHaveLength(count)
    bills.consumerCodeFields.forEach((field, at) => (field.billerFieldValue = `c${at}`))
    expect(bills.missingCodes()).toEqual([])
    bills.populateConsumerCodes()
    expect(bills.consumerCodeValues).toHaveLength(sent)
    expect(bills.consumerCodeValues.indexOf('', count)).toBe(sent > count ? count : -1)
    expect(bills.consumerCodeCount).toBe(last)

    bills.initSchedulePayPage([offer()])
    expect(pay()).toMatchObject({ toIndex: 'TV' })
  })

  it('is known by the name alone where the bank has no indexes for them', () => {
    bills.initAdhocBillerListPage([{ billersList: [{ billerName: 'Gas' }, { billerName: 'TV' }] }])
    bills.beginAdhocBill(bills.billerList[1]!)
    bills.initAdhocBillerInitPage([{ billerFields: codes(1) }])
    bills.initSchedulePayPage([offer()])
    // `findBiller` lets an empty index pass here, because the selected biller is unregistered and
    // has none.
    expect(pay()).toMatchObject({ toIndex: '' })
    expect(bills.selectedBiller?.billerName).toBe('TV')
    // The way back to the list may bring none.
    moveMoney.returnToNewTransfer()
    bills.initAdhocBillerListPage([{ billerFields: codes(1) }])
    expect(bills.billerList).toHaveLength(2)
  })

  const scan = (billerName: string) => {
    moveMoney.beginPayment(AdhocBillPayment)
    // With this on, the page searches the list for the scanned name and reads the fields from the
    // second record instead of the first.
    bills.scanQRCode = true
    Object.assign(bills.billerDataFromQRCode, {
      billerName,
      billerAmount: '50.75',
      billerCurrency: 'INR',
      billerCode0: 'C1',
    })
    bills.initAdhocBillerInitPage([adhocBillers, { billerFields: codes(2) }])
  }

  it('is found by a scanned bill, which keeps its paise', () => {
    scan('TV')
    expect(bills.consumerCodeFields.map(field => field.billerFieldValue)).toEqual(['C1', ''])
    // For a scanned bill the offer, too, is read from the second record. The amount is already
    // there, so `pay` doesn't put in its 50.
    bills.initSchedulePayPage([{}, offer()])
    expect(pay()).toMatchObject({ toIndex: 'TV', amount: '50.75' })
    expect(moveMoney.transfers.getBillPayClickEvent()).toBe('onQRAdhocBillerPayNowClick')
    bills.initAuthPage([{ auth: 'SMS OTP' }])
    expect(common.toName).toBe('TV')
    expect(moveMoney.transfers.getBillPayClickEvent()).toBe('onAdhocBillerPayNowClick')
  })

  it('can’t be paid when the scanned bill is of somebody else', () => {
    // A registered biller chosen earlier must not slip in: Telephone isn't in the list, so the
    // selection is emptied.
    choose(7)
    scan('Telephone')
    expect(told()).toContain('not authorized for the scanned biller')
    bills.initSchedulePayPage([{}, offer()])
    expect(pay()).toBeUndefined()
  })
})

it('can be chosen on the older page where nobody is yet', async () => {
  const { tap, events } = await openPage(MoveMoneyBillSchedulePayPage)
  await tap('Choose whom to pay')
  expect(events).toEqual(['onToAccountClick'])
})

describe('the bank is asked by an event', () => {
  it.each<[Partial<Common>, submit: string | undefined, confirm: string]>([
    [{ currentMoveMoneyType: BillPayment }, 'onBillPayNowClick', 'onBillPayAuthenticationConfirmClick'],
    [
      { currentMoveMoneyType: BillPayment, paymentOption: 'R', frequencyType: 'O' },
      'onScheduleBillPayClick',
      'onScheduleBillPayAuthConfirmClick',
    ],
    [
      { currentMoveMoneyType: BillPayment, paymentOption: 'R', frequencyType: 'N' },
      'onRecurringBillPayClick',
      'onRecurringBillPayAuthConfirmClick',
    ],
    [
      { currentMoveMoneyType: AdhocBillPayment },
      'onAdhocBillerPayNowClick',
      'onAdhocBillPayAuthConfirmClick',
    ],
    [
      { currentMoveMoneyType: AdhocBillPayment, paymentOption: 'R' },
      'onScheduleAdhocPayClick',
      'onAdhocScheduleBillPayAuthConfirmClick',
    ],
    [
      { currentMoveMoneyType: PendingBillPayment },
      'onPendingBillsPayNowClick',
      'onPendingBillAuthConfirmClick',
    ],
    [
      { currentMoveMoneyType: PendingBillPayment, paymentOption: 'R' },
      undefined,
      'onPendingBillAuthConfirmClick',
    ],
    [{ currentMoveMoneyType: None, paymentOption: 'R' }, undefined, ''],
  ])('for %o', (chosen, submit, confirm) => {
    // `chosen` comes last, so a row's own payment option replaces the O. `getAuthConfirmEvent`
    // reads `isScheduleTransfer` and not the option, so the two must agree.
    Object.assign(common, { paymentOption: 'O', isScheduleTransfer: chosen.paymentOption === 'R' }, chosen)
    expect([moveMoney.transfers.getBillPayClickEvent(), bills.getAuthConfirmEvent()]).toEqual([
      submit,
      confirm,
    ])
  })
})

describe('the confirmation', () => {
  // A second record decides even when it is empty, as the third row shows. One about an approval
  // is passed over for the first: a filled `ruleAuthority` marks it, an empty text doesn't.
  it.each([
    [[{ auth: 'SMS OTP' }], authMode.OTP],
    [[{ authentication: 'Transaction Password' }], authMode.TransactionPassword],
    [[{ auth: 'SMS OTP' }, {}], authMode.None],
    [[{}, { auth: 'SMS OTP' }], authMode.OTP],
    [[{ auth: 'SMS OTP' }, { ruleAuthority: [{}] }], authMode.OTP],
    [
      [{ auth: 'SMS OTP' }, { auth: 'Transaction Password', ruleAuthority: '' }],
      authMode.TransactionPassword,
    ],
  ])('reads from %j the proof %i', (records, proof) => {
    bills.initAuthPage(records)
    expect(common).toMatchObject({ authType: proof, isAuthSet: proof !== authMode.None })
  })

  it('says how often a bill is paid as it was entered, unless the bank says it otherwise', () => {
    Object.assign(common, {
      frequencyType: 'M',
      frequencyTypeList: [{ frequencyTypeCode: 'M', frequencyTypeDesc: 'Every month' }],
      installments: '6',
      holidayCriteria: 'NEXT',
      holidayList: [{ holidayCode: 'NEXT', holidayDesc: 'The day after' }],
      remarks: 'March',
    })
    const entered = {
      frequency: 'Every month',
      instalments: '6',
      holidays: 'The day after',
      remarks: 'March',
    }
    // The bank's 5 replaces the entered 6, and the rest comes from the form, with M and NEXT
    // turned into their descriptions. The empty record afterwards gives 6 again: the earlier
    // answer isn't carried over.
    bills.initAuthPage([{ instalments: '5' }])
    expect(common.responceList).toMatchObject({ ...entered, instalments: '5' })
    bills.initAuthPage([{}])
    expect(common.responceList).toMatchObject(entered)
  })

  it('is followed by the bank’s words about the bill, also after a transfer', () => {
    // `resultField` looks at this flag first and would pick Sent, so beginning the bill has to
    // clear it.
    moveMoney.transfers.isPayNowClick = true
    choose(7)
    bills.initSuccessPage([{ billerPayResponse: 'Paid', transferBeneficiaryResponse: 'Sent' }])
    expect(common.successMessage).toBe('Paid')
  })
})
