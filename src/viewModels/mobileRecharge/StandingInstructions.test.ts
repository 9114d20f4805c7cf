import { beforeEach, expect, it, vi } from 'vitest'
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

it.each([
  ['true', 'Yes'],
  ['TRUE', 'No'],
])('reads SMS %s of a reminder as %s, and keeps its amount', (SMS, told) => {
  BbpsSI.takeDetails({ responsesList: [{ InstructionType: 'Notification', SMS, AUTOPAY_AMT: '200.00' }] })
  BbpsSI.setSIDetails()
  expect(BbpsSI).toMatchObject({ SMSAlertNotify: told, autopayAmt: '200.00' })
})

it.each<[start: Date, end: Date, refusal: string | undefined]>([
  [new Date(2024, 0, 1), new Date(2024, 11, 31), undefined],
  [new Date(2024, 0, 1), new Date(2025, 0, 1), '365 days'],
  [new Date(2024, 0, 2), new Date(2024, 0, 1), 'first day'],
])('checks a period from %s to %s, of payments only', (start, end, refusal) => {
  for (const check of ['validateCreateSIdate', 'validateBBPSModifyDate'] as const) {
    BbpsSI.SI_TYPE = 'Notification'
    expect(BbpsSI[check](start, end)).toBe(true)
    BbpsSI.SI_TYPE = 'Autopay'
    expect(BbpsSI[check](start, end)).toBe(!refusal)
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

it('lets nobody leave the form while its lists and the bill are fetched', () => {
  Object.assign(BbpsSI, { BILLER_NICK_NAME: 'Home', SI_TYPE: 'Autopay' })
  for (const goOn of [() => BbpsSI.navigateToContinuePage(), () => BbpsSI.accountLoadInit({})]) {
    root.showOverlayFlag = false
    expect(root.isBusy()).toBe(false)
    goOn()
    expect(root.isBusy()).toBe(true)
  }
  root.showOverlayFlag = false
  expect(events.map(event => event.split('|')[0])).toEqual(['onContinueClick', 'onBillFetch'])
})

it('keeps no words of an earlier request', () => {
  for (const record of [{ successMessage: 'Saved' }, { errorMessage: 'Refused' }, {}]) {
    BbpsSI.parseStandingInstructionsResponse({ responsesList: [record] })
    expect(mobileRecharge.message).toBe(Object.values(record)[0] ?? '')
  }
})
