import { beforeEach, expect, it, vi } from 'vitest'
import type { EngineReply } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'

const { root, page, services } = await startedContext(['billInstructions'])
const { mobileRecharge } = root
const { BbpsSI } = mobileRecharge
const events: string[] = []
page.setEvent = event => void events.push(event)
const message = vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()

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
  BbpsSI.takeDetails({ responsesList: [{ Biller: 'Water' }] })
  expect(BbpsSI.isAutopay).toBe(true)
})

it.each([
  ['true', 'Yes'],
  ['TRUE', 'No'],
])('reads SMS %s of a reminder as %s, and keeps its amount', (SMS, told) => {
  BbpsSI.takeDetails({ responsesList: [{ InstructionType: 'Notification', SMS, AUTOPAY_AMT: '200.00' }] })
  BbpsSI.setSIDetails()
  expect(BbpsSI).toMatchObject({ SMSAlertNotify: told, autopayAmt: '200.00' })
})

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
  if (refusal) expect(message.mock.lastCall?.[1]).toContain(refusal)
})

it('goes on with a bill only, whose amount can be changed where the biller sends none', () => {
  BbpsSI.billerDetailsResponse = { ...BbpsSI.billerDetailsResponse!, VERIFY_REQ: 'NOT_SUPPORTED' }
  BbpsSI.parseBillDetails({ responsesList: [{ BILL_AMOUNT: '12 INR' }] })
  expect([events, message.mock.calls.length]).toEqual([[], 1])
  BbpsSI.parseBillDetails({ responsesList: [{ AMOUNT_2: '50.00' }] })
  expect(events).toEqual(['onBillShow'])
  expect(BbpsSI).toMatchObject({ autopayAmount: '50.00', editableAmountFlag: true })
})

it('names the day of a new instruction by its text, and of one that is there by its code', () => {
  const days = { cocdList: [{ Content: 'D7', Value: '7th' }] }
  BbpsSI.autopayDay = '7th'
  expect([BbpsSI.dayMember, BbpsSI.dayName]).toEqual(['Value', '7th'])
  BbpsSI.SI_ID = 'I1'
  BbpsSI.takeDetails({ responsesList: [{ ...AUTOPAY, AUTOPAY_DAY: 'D7' }, {}, days] })
  BbpsSI.setSIDetails()
  expect([BbpsSI.autopayDay, BbpsSI.dayMember, BbpsSI.dayName]).toEqual(['D7', 'Content', '7th'])

  // An account that is masked in one of the two replies could be another one.
  BbpsSI.offerChange({ responsesList: [{ account: [{ accountNumber: 'XXXX3340' }] }] })
  expect([BbpsSI.autopayDay, BbpsSI.accountNumber]).toEqual(['D7', ''])
})

it('covers the form while the bill is asked for, and drops what comes for another connection or page', async () => {
  const answers: ((reply: EngineReply) => void)[] = []
  vi.spyOn(services.ActionProcessor, 'setEvent').mockImplementation(
    () => new Promise(resolve => answers.push(resolve)),
  )
  const { current } = services.PageRoute
  const parameter = { custParamsStr: 'Consumer number', custParamsMinlength: '1', custParamsMaxlength: '' }
  const changes = [() => (BbpsSI.field1 = '2'), () => (current.visit += 1), () => undefined]
  for (const change of changes) {
    BbpsSI.parseBillerDetails({ responsesList: [{ BBPS_CUST_PARAMS_LIST: [parameter] }] })
    Object.assign(BbpsSI, { BILLER_NICK_NAME: 'Home', SI_TYPE: 'Autopay', field1: '1' })
    BbpsSI.navigateToContinuePage()
    answers.pop()!({ responsesList: [{ account: [{ accountNumber: '5020' }] }] })
    await vi.waitFor(() => expect(answers).toHaveLength(1))
    expect(root.isBusy()).toBe(true)
    change()
    answers.pop()!({ responsesList: [{ AMOUNT_2: '50.00' }] })
    await new Promise(resolve => setTimeout(resolve))
    expect([events.splice(0), BbpsSI.autopayAmount]).toEqual(
      change === changes.at(-1) ? [['onBillShow'], '50.00'] : [[], ''],
    )
  }
  expect(root.showOverlayFlag).toBe(false)
})

it.each([
  ['codes', [{ Content: 'M', Value: 'Every month' }], 'Every month'],
  ['words', [{ Content: 'Every month', Value: 'M' }], 'M'],
])(
  'shows how often in words, where the bank writes %s first, and sends the same member',
  (_, cocdList, sent) => {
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
  for (const record of [{ successMessage: 'Saved' }, { errorMessage: 'Refused' }, {}]) {
    BbpsSI.parseStandingInstructionsResponse({ responsesList: [record] })
    expect(mobileRecharge.message).toBe(Object.values(record)[0] ?? '')
  }
})
