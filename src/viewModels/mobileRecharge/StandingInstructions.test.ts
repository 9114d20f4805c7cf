/*
 * Drives the standing-instruction model with hand-made bank replies and checks the form it fills,
 * the periods it accepts and the events it raises. The tests share one model from a single started
 * context, so state is reset before each, and a test must not rely on what an earlier one left.
 * Page events are recorded instead of sent, and replies are mostly passed straight to the parsing
 * methods. Only the test of the terms goes through the mocked action processor, because there the
 * order of request and reply matters.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { EngineReply } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'

const { root, page, services } = await startedContext(['billInstructions'])
const { mobileRecharge } = root
const { BbpsSI } = mobileRecharge
const events: string[] = []
page.setEvent = event => void events.push(event)
const message = vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()

// `mockClear` drops the recorded calls but keeps the silent return value. The array is emptied in
// place, since the replaced `setEvent` keeps pushing to that same one.
beforeEach(() => {
  BbpsSI.resetSIdetails()
  message.mockClear()
  events.length = 0
})

const AUTOPAY = {
  InstructionType: 'Autopay',
  SI_FREQUENCY: 'Every month',
  ACCOUNT_NUMBER: '502001183340',
  AUTOPAY_START_DATE: '5/1/2024',
  AUTOPAY_END_DATE: '31/12/2024',
  AUTOPAY_DAY: '7',
  MAX_BILL_AMT: '900.00',
  FETCH_REQ: 'true',
  CUST_PARM1: 'Consumer number',
  CUST_PARM1_VAL: '1150048817301',
  CUST_PARM3: 'Section',
}

it('fills the form of a change from the instruction, and sends its dates as they came', () => {
  BbpsSI.SI_TYPE = 'Autopay'
  BbpsSI.takeDetails({ responsesList: [AUTOPAY] })
  // `CUST_PARM3` has a name but no value, so it appears in neither list, and names and values stay
  // paired by position.
  expect([BbpsSI.customFields, BbpsSI.customFieldValues]).toEqual([['Consumer number'], ['1150048817301']])
  BbpsSI.setSIDetails()
  expect(BbpsSI).toMatchObject({ accountNumber: '502001183340', autopayDay: '7', maxBillAmt: '900.00' })
  expect(BbpsSI.selectedStandInstDetails.FrequencyDDown).toBe('Every month')
  BbpsSI.confirmChange()
  expect(BbpsSI).toMatchObject({
    formattedAutopayStartDate: '5/1/2024',
    formattedAutopayEndDate: '31/12/2024',
  })
  expect(events).toEqual(['onConfirmClick'])
})

it('pays or tells as the instruction itself says, where its row in the list says nothing', () => {
  BbpsSI.chooseInstruction({
    InstructionId: 'I1',
    Category: '',
    Biller: 'Water',
    Biller_nickname: '',
    InstructionType: '',
    Txn_Date: '',
  })
  BbpsSI.takeDetails({ responsesList: [AUTOPAY] })
  expect(BbpsSI.isAutopay).toBe(true)
  // This second reply has no `InstructionType`; the type learned from the first must survive it.
  BbpsSI.takeDetails({ responsesList: [{ Biller: 'Water' }] })
  expect(BbpsSI.isAutopay).toBe(true)
})

// Only the exact lower-case "true" counts as Yes.
it.each([
  ['true', 'Yes'],
  ['TRUE', 'No'],
])('reads SMS %s of a reminder as %s, and keeps its amount', (SMS, told) => {
  BbpsSI.takeDetails({ responsesList: [{ InstructionType: 'Notification', SMS, AUTOPAY_AMT: '200.00' }] })
  BbpsSI.setSIDetails()
  expect(BbpsSI).toMatchObject({ SMSAlertNotify: told, autopayAmt: '200.00' })
})

// 2024 is a leap year: from 1 January to 31 December are 365 days, which is still accepted, and
// one day more is refused for a new instruction. A change may run longer, but may not end before
// it starts.
it.each<[start: Date, end: Date, refusal: string | undefined, mayRunOn: boolean]>([
  [new Date(2024, 0, 1), new Date(2024, 11, 31), undefined, true],
  [new Date(2024, 0, 1), new Date(2025, 0, 1), '365 days', true],
  [new Date(2024, 0, 2), new Date(2024, 0, 1), 'first day', false],
])('checks a period from %s to %s, of payments only', (start, end, refusal, mayRunOn) => {
  for (const [check, isFitting] of [
    ['validateBBPSModifyDate', mayRunOn],
    ['validateCreateSIdate', !refusal],
  ] as const) {
    BbpsSI.SI_TYPE = 'Notification'
    expect(BbpsSI[check](start, end)).toBe(true)
    BbpsSI.SI_TYPE = 'Autopay'
    expect(BbpsSI[check](start, end)).toBe(isFitting)
  }
  // The check for a new instruction runs last, as Autopay, so the last dialog is its refusal.
  if (refusal) expect(message.mock.lastCall?.[1]).toContain(refusal)
})

/**
 * `openTerms` tells the two replies apart by `AMOUNT_2`: filled, it is the bill; otherwise the
 * reply is read as lists.
 */
const BILL = { responsesList: [{ AMOUNT_2: '50.00' }] }
const LISTS = { responsesList: [{ account: [{ accountNumber: '5020' }] }] }

it.each<
  [
    string,
    asked: 'on the form' | 'here' | 'nowhere',
    opening: EngineReply,
    bill: EngineReply,
    events: string[],
  ]
>([
  ['after the bill was asked for on the form', 'on the form', BILL, BILL, []],
  ['while that bill is on its way', 'on the form', LISTS, BILL, []],
  ['with the lists, and asks for the bill itself', 'here', LISTS, BILL, []],
  ['with the bill itself', 'nowhere', BILL, {}, []],
  [
    'without a bill, and leads back',
    'here',
    LISTS,
    { responsesList: [{ BILL_AMOUNT: '12 INR' }] },
    ['onBackClick'],
  ],
  ['without any way to a bill, and leads back', 'nowhere', LISTS, {}, ['onBackClick']],
])('opens the terms %s', async (_, asked, opening, bill, raised) => {
  const { ActionProcessor } = services
  const isHere = vi.spyOn(ActionProcessor, 'isOnPage').mockReturnValue(asked === 'on the form')
  vi.spyOn(ActionProcessor, 'getCurrentPage').mockReturnValue('BBPSNewStandingInstructionContinuePage')
  // The same mock can come back from spying again, so calls of earlier rows are cleared before
  // `onBillFetch` is counted below.
  const ask = vi.spyOn(ActionProcessor, 'setEvent').mockClear().mockResolvedValue(bill)
  BbpsSI.billerDetailsResponse = { ...BbpsSI.billerDetailsResponse!, VERIFY_REQ: 'NOT_SUPPORTED' }
  Object.assign(BbpsSI, { BILLER_NICK_NAME: 'Home', SI_TYPE: 'Autopay' })

  BbpsSI.navigateToContinuePage()
  expect([ask.mock.lastCall?.[0], root.isBusy()]).toEqual(['onContinueClick', true])
  // The mocked request never runs the callback it names, so the test does. Only in the "on the
  // form" rows does this already ask for the bill, and `openTerms` then returns at once because
  // the bill is awaited.
  BbpsSI.accountLoadInit(LISTS)
  isHere.mockReturnValue(asked === 'here')
  BbpsSI.openTerms(opening)
  // A timer fires after the pending promise callbacks, so the bill's answer has been handled by
  // then.
  await new Promise(resolve => setTimeout(resolve))
  // `navigateToContinuePage` lowers the overlay itself only when its request fails, and `root` is
  // shared with the other tests.
  root.showOverlayFlag = false
  expect(events).toEqual(raised)
  expect(ask.mock.calls.filter(([name]) => name === 'onBillFetch')).toHaveLength(asked === 'nowhere' ? 0 : 1)
  if (raised.length) return
  // On the way back from the confirmation the bill is there.
  BbpsSI.openTerms({})
  expect(BbpsSI).toMatchObject({ autopayAmount: '50.00', editableAmountFlag: true })
  expect(events).toEqual([])
})

it('names the day of a new instruction by its text, and of one that is there by its code', () => {
  const days = { cocdList: [{ Content: 'D7', Value: '7th' }] }
  BbpsSI.autopayDay = '7th'
  expect([BbpsSI.dayMember, BbpsSI.dayName]).toEqual(['Value', '7th'])
  BbpsSI.SI_ID = 'I1'
  // The position in the reply counts: first the instruction, then the frequencies, here empty,
  // then the days.
  BbpsSI.takeDetails({ responsesList: [{ ...AUTOPAY, AUTOPAY_DAY: 'D7' }, {}, days] })
  BbpsSI.setSIDetails()
  expect([BbpsSI.autopayDay, BbpsSI.dayMember, BbpsSI.dayName]).toEqual(['D7', 'Content', '7th'])

  // An account that is masked in one of the two replies is still the same, unless two look like it.
  const offered = [['XXXX3340', 'XXXX5538'], ['502001183340'], ['502001183340', '501009993340'], ['5010']]
  const chosen = offered.map(numbers => {
    BbpsSI.offerChange({ responsesList: [{ account: numbers.map(accountNumber => ({ accountNumber })) }] })
    return BbpsSI.accountNumber
  })
  // In turn: the masked number with the same ending is taken, then the full one, then the exact
  // one although another also ends in 3340. "5010" fits nothing and leaves the account empty.
  expect([BbpsSI.autopayDay, ...chosen]).toEqual(['D7', 'XXXX3340', '502001183340', '502001183340', ''])
})

it.each([
  ['codes', [{ Content: 'M', Value: 'Every month' }], 'Every month'],
  ['words', [{ Content: 'Every month', Value: 'M' }], 'M'],
])(
  'shows how often in words, where the bank writes %s first, and sends the same member',
  (_, cocdList, sent) => {
    // The instruction may hold either the code or the words; both must show the same text and send
    // the entry's `Value`.
    for (const SI_FREQUENCY of ['M', 'Every month']) {
      BbpsSI.takeDetails({ responsesList: [{ ...AUTOPAY, SI_FREQUENCY }, { cocdList }] })
      BbpsSI.setSIDetails()
      expect(BbpsSI.frequencyName).toBe('Every month')
      BbpsSI.offerChange({})
      expect(BbpsSI.selectedStandInstDetails.FrequencyDDown).toBe(sent)
    }
  },
)

it('keeps no words of an earlier request', () => {
  // The records go to the same model in turn, so the empty one must clear "Refused".
  for (const record of [{ successMessage: 'Saved' }, { errorMessage: 'Refused' }, {}]) {
    BbpsSI.parseStandingInstructionsResponse({ responsesList: [record] })
    expect(mobileRecharge.message).toBe(Object.values(record)[0] ?? '')
  }
})
