/*
 * Drives the alert view model through a started context, with the dialog and the page events
 * replaced by spies. A helper loads one category of alerts and opens the first, and its submit
 * function reduces the result to one text: the key of the message shown, or else the event raised.
 * The tables run edits through it, and the later tests cover reading days, changing accounts and
 * what is kept or dropped between alerts.
 */
import { expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import type { AlertEntry } from './replies'

const ON = 'Subscribed'
/**
 * Only email is on, so switching it off leaves no channel. The others say "No" but still count as
 * offered, because any text there does.
 */
const channels = { emailAlert: 'Yes', smsAlert: 'No', inboxAlert: 'No', faxAlert: 'No', voiceAlert: 'No' }
/**
 * Member names go without quotation marks, as the reader of these lists expects them.
 */
const days = (text: string) => `{alertFrequencyInfoString:[${text}]}`

/** One with an amount, on the account "1", and one with an end, on "2". */
const entries = {
  low: {
    accountAlert: 'Y',
    accountNumber: '1',
    amountAlert: 'Y',
    amountValue: '1,000.00',
    currencyValue: 'INR',
  },
  report: { accountAlert: 'Y', accountNumber: '2', alertParamName: 'EXPIRY', numberOfDays: '07' },
}

async function openAlert(entry: Partial<AlertEntry>, ...others: Partial<AlertEntry>[]) {
  const { root, services, page } = await startedContext(['alerts'])
  const message = vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()
  const setEvent = vi.spyOn(page, 'setEvent').mockReturnValue(undefined as never)
  const { manageAlert } = root.myProfile
  // Entries share the id "A" unless they name another, which makes them the same alert on several
  // accounts.
  const subAlerts = [entry, ...others].map(one => ({
    alertId: 'A',
    alertStatus: ON,
    alertDeliveryChannels: channels,
    ...one,
  }))
  manageAlert.initFetchAlert([{ alertList: [{ alertCategory: 'C', subAlerts }] }])
  manageAlert.openAlert(0, 0)
  return {
    root,
    manageAlert,
    /** The event that was raised, or the key of the message. */
    submit(change: object = {}): string | undefined {
      // Opening the alert has already raised an event, and that must not be taken for the answer
      // to the submission.
      message.mockClear()
      setEvent.mockClear()
      Object.assign(manageAlert, change)
      // The change may set alertStatus directly, so "ON" or "OFF" has to be derived again before
      // submitting.
      manageAlert.checkAlertStatus()
      manageAlert.submitAlert()
      const shown = message.mock.calls[0]?.[1]
      const known = Object.entries(root.appLiterals.APP.ERROR_MESSAGE).find(([, text]) => text === shown)
      // A message wins over an event, since a refused submission may still raise one where the
      // page has it.
      return known?.[0] ?? (setEvent.mock.calls[0]?.[0] as string | undefined)
    },
    message,
    setEvent,
  }
}

const weekly = { frequencyAlert: 'Weekly', alertFrequency: days('{weekDay:2,freqSeqNumber:8}') }
const monthly = {
  frequencyAlert: 'Monthly',
  alertFrequency: days('{date:5,freqSeqNumber:1},{date:9,freqSeqNumber:2}'),
}
const yearly = {
  frequencyAlert: 'Yearly',
  alertFrequency: days('{date:5,month:3,freqSeqNumber:1},{date:20,month:9,freqSeqNumber:2}'),
}
const CHANGE = 'onManageAlertDetailsSubmitClick'
const OFF = { alertStatus: 'Unsubscribed' }

// Unsubscribing without a channel passes because only "ON" needs one. In the yearly rows, 31 April
// exceeds 30 and 29 February exceeds 28, while December falls back to 31.
it.each<[entry: Partial<AlertEntry>, change: object, outcome: string]>([
  [entries.low, {}, 'NO_CHANGE_ERROR'],
  [entries.low, { amount: '1,000.00' }, 'NO_CHANGE_ERROR'],
  [entries.low, { amount: '2,000.00' }, CHANGE],
  [entries.low, { email: false }, 'DELIVERY_MODE'],
  [entries.low, { email: false, ...OFF }, CHANGE],
  [{ ...entries.low, ...OFF }, {}, 'NO_CHANGE_ERROR'],
  [{ ...entries.low, ...OFF }, { amount: '5' }, 'MODIFY_ALERT'],
  [{ ...entries.low, ...OFF }, { alertStatus: ON }, 'onManageAlertDetailsSubscribeOFFSubmitClick'],
  [entries.report, { numberOfDays: '7' }, 'NO_CHANGE_ERROR'],
  [entries.report, { numberOfDays: '8' }, CHANGE],

  [weekly, {}, 'NO_CHANGE_ERROR'],
  [weekly, { weeklySecondDate: '4' }, CHANGE],
  [weekly, { weeklySecondDate: '2', ...OFF }, 'FREQ_DISTINCT_WEEKLY'],
  [monthly, { monthlySecondDate: '5' }, 'FREQ_DISTINCT_MONTHLY'],
  [monthly, { monthlySecondDate: '' }, CHANGE],
  [monthly, { frequencyAlert: 'Daily' }, CHANGE],

  [yearly, {}, 'NO_CHANGE_ERROR'],
  [yearly, { yearDate3: '5', yearMonth3: '3' }, 'FREQ_DISTINCT_YEARLY'],
  [yearly, { yearDate3: '5' }, 'INVALID_DATE'],
  [yearly, { yearDate1: '31', yearMonth1: '4' }, 'INVALID_DATE'],
  [yearly, { yearDate1: '29', yearMonth1: '2' }, 'INVALID_DATE'],
  [yearly, { yearDate1: '31', yearMonth1: '12' }, CHANGE],
])('answers %j, changed by %j, with %s', async (entry, change, outcome) => {
  const { submit } = await openAlert(entry)
  // Submitting must leave the values from the opening alone, or the second run would find nothing
  // changed.
  expect(submit(change)).toBe(outcome)
  // Also when the customer comes back from the confirmation.
  expect(submit()).toBe(outcome)
})

// Of two equal days the later row is marked, so a third row that repeats the first marks
// yearDate3. A half-filled row marks the half that is missing. Row 3 is checked because two days
// show three rows.
it.each<[entry: Partial<AlertEntry>, change: object, fields: string[]]>([
  [entries.low, { email: false }, ['email', 'textMessage', 'voice', 'fax', 'inbox']],
  [weekly, { weeklySecondDate: '2' }, ['weeklySecondDate']],
  [yearly, { yearDate3: '5', yearMonth3: '3' }, ['yearDate3']],
  [yearly, { yearDate3: '5' }, ['yearMonth3']],
  [yearly, { yearDate1: '31', yearMonth1: '4' }, ['yearDate1']],
])('marks what is wrong with %j after %j: %j', async (entry, change, fields) => {
  const { root, submit } = await openAlert(entry)
  submit(change)
  expect(Object.keys(root.pageErrorArr)).toEqual(fields.map(name => `myProfile.manageAlert.${name}`))
})

it('sends no days of another frequency, and those that stay with the bank’s numbers', async () => {
  const { manageAlert, submit } = await openAlert(weekly)
  // A single day fills the first field and leaves the second empty.
  expect(manageAlert).toMatchObject({ weeklyFirstDate: '2', weekRefNo1: '8', weeklySecondDate: '' })
  submit({ frequencyAlert: 'Monthly', monthlyFirstDate: '3' })
  expect(manageAlert).toMatchObject({ weeklyFirstDate: '', weekRefNo1: '', monthlyFirstDate: '3' })
})

// The first text fails because its quoted name gets quoted a second time, and the second because
// its value is no JSON.
it.each([days('{"date":5}'), days('{date:fifth}'), 'x', '{}'])(
  'says so when days can’t be read: %s',
  async text => {
    const { manageAlert, message, setEvent, root } = await openAlert({ ...monthly, alertFrequency: text })
    expect(message.mock.calls[0]?.[1]).toBe(root.appLiterals.APP.ERROR_MESSAGE.ALERT_UNREADABLE)
    // The days are read before anything else is stored, so a failed opening leaves the id empty
    // and raises no event.
    expect([setEvent.mock.calls, manageAlert.alertId]).toEqual([[], ''])
  },
)

// Of seven days the first six are taken, and the rows stop at six. Two days show three rows, and
// adding one makes four.
it('takes six days of a year, and offers one row more than are used', async () => {
  const day = (_: unknown, at: number) => `{date:${at + 1},month:1,freqSeqNumber:${at}}`
  const texts = Array.from({ length: 7 }, day).join()
  const { manageAlert } = await openAlert({ ...yearly, alertFrequency: days(texts) })
  expect([manageAlert.yearDate6, manageAlert.yearRows.length]).toEqual(['6', 6])
  const two = await openAlert(yearly)
  expect(two.manageAlert.yearRows).toHaveLength(3)
  two.manageAlert.addYearRow()
  expect(two.manageAlert.yearRows).toHaveLength(4)
})

it('goes to the alert of another account at once, or asks when something would be lost', async () => {
  // Stands between the two alerts "A", so the wanted one is second among its alikes but third in
  // the category. Mixing up the two positions would give 30 days instead of 7.
  const another = { ...entries.report, alertId: 'B', numberOfDays: '30' }
  const { manageAlert, message } = await openAlert({ ...entries.low, ...weekly }, another, entries.report)
  expect(manageAlert.accountNumberArr.map(({ value }) => value)).toEqual(['1', '2'])
  // The same amount as the bank's, only written with separators, so nothing would be lost.
  manageAlert.amount = '1,000.00'
  manageAlert.accountNumber = '2'
  manageAlert.onChangeAccount()
  expect(message).not.toHaveBeenCalled()
  expect(manageAlert).toMatchObject({ amount: '', numberOfDays: '7', weeklyFirstDate: '' })

  manageAlert.numberOfDays = '9'
  // Cancel has to come first: it leaves the edit in place, so the second round asks again.
  for (const [answer, held] of [
    ['Cancel', { accountNumber: '2', numberOfDays: '9' }],
    ['OK', { amount: '1000' }],
  ] as const) {
    manageAlert.accountNumber = '1'
    manageAlert.onChangeAccount()
    const [, , , , onOk, onCancel] = message.mock.lastCall!
    ;(answer === 'OK' ? onOk : onCancel)!()
    expect(manageAlert).toMatchObject(held)
  }
})

// The open alert has no account, so the choices come from "B" and "C", and the first of them is
// preset. Choosing the other one keeps the amount typed so far, because there is no entry to load.
it('can be turned on for any account of its category where none has such an alert yet', async () => {
  const { manageAlert, message, submit } = await openAlert(
    { ...entries.low, ...OFF, accountNumber: '' },
    { ...entries.low, alertId: 'B' },
    { ...entries.report, alertId: 'C' },
  )
  expect(manageAlert.accountNumberArr.map(({ value }) => value)).toEqual(['1', '2'])
  expect(manageAlert.accountNumber).toBe('1')
  Object.assign(manageAlert, { amount: '80', accountNumber: '2' })
  manageAlert.onChangeAccount()
  expect(message).not.toHaveBeenCalled()
  expect(submit({ alertStatus: ON })).toBe('onManageAlertDetailsSubscribeOFFSubmitClick')
  expect(manageAlert).toMatchObject({
    alertId: 'A',
    amount: '80',
    accountNumber: '2',
    dispAccountNumber: '2',
  })
})

// The second entry has no amount, account or days, so whatever the first one left behind would
// show here.
it('sends nothing of the alert that was open before', async () => {
  const { manageAlert } = await openAlert({ ...entries.low, ...monthly }, {})
  manageAlert.openAlert(0, 1)
  const empty = { accountNumber: '', amount: '', currencyValue: '', monthlyFirstDate: '', monthRefNo1: '' }
  expect(manageAlert).toMatchObject(empty)
})

it('keeps the list for whoever comes back to it, once, and nothing for the next customer', async () => {
  const { manageAlert, root } = await openAlert(entries.low)
  manageAlert.leaveAlert()
  // This empty reply is ignored because the customer is returning. The next one replaces the list.
  manageAlert.initFetchAlert([{ alertList: [] }])
  expect(manageAlert.alertList).toHaveLength(1)
  manageAlert.initFetchAlert([{ alertList: [] }])
  expect(manageAlert.alertList).toEqual([])
  root.myProfile.forget()
  // Read from the root again, so the check doesn't depend on the object held from before.
  expect(root.myProfile.manageAlert).toMatchObject({ alertList: [], accountNumber: '', amount: '' })
})
