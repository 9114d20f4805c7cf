/*
 * Lists the alerts in the form that the app expects, and reads the form by which a customer
 * changes one. A change is read and checked in full before anybody is asked to authorise it, and
 * any answer that doesn't fit ends it with a refusal. The checked settings wait in a closure and
 * reach the alert only when the authorised request is carried out.
 */
import type { AlertCategory, AlertEntry, AlertList } from '../../../src/viewModels/myProfile/alerts/replies'
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { Refusal, type Call, type Fields } from '../adapter'
import { readChoice } from '../answers'
import { askToAuthorise } from '../authorisation'
import { masked } from '../ledger'
import { groupedText, RUPEES, typedPaise, type Paise } from '../money'
import type { Sent } from '../sparse'
import { alertsOf, CHANNELS, KINDS, setAlert, type Alert, type Channel, type Settings } from './alerts'
import type { AlertDay, Frequency } from './frequencies'

/** The app reads a list of records in which only the names of the members stand without quotation marks. */
const daysText = (days: AlertDay[]): string => {
  // Monday with the reference 1 becomes {alertFrequencyInfoString:[{weekDay:2,freqSeqNumber:1}]}.
  const records = days.map(day => {
    const members = Object.entries(day).map(([name, value]) => `${name}:${value}`)
    return `{${members.join()}}`
  })
  return `{alertFrequencyInfoString:[${records.join()}]}`
}

const entryOf = ({
  id,
  kind,
  account,
  isOn,
  channels,
  amount,
  frequency,
  expiry,
}: Alert): Sent<AlertEntry> => {
  // An empty text means that this kind can't come by the channel at all, "No" that the customer
  // hasn't chosen it.
  const sent = (channel: Channel) => {
    if (kind.channels && !kind.channels.includes(channel)) return ''
    return channels.includes(channel) ? 'Yes' : 'No'
  }
  return {
    alertId: id,
    alertCategoryDescription: kind.category,
    alertDescription: kind.description,
    alertStatus: isOn ? 'Subscribed' : 'Unsubscribed',
    accountAlert: account ? 'Y' : '',
    accountNumber: account?.number ?? '',
    maskedAccountNumber: account ? masked(account.number) : '',
    accountNickName: account?.nickname ?? '',
    amountAlert: amount === undefined ? 'N' : 'Y',
    amountValue: amount === undefined ? '' : groupedText(amount),
    currencyValue: amount === undefined ? '' : RUPEES,
    alertParamName: kind.hasDays ? 'EXPIRY' : '',
    numberOfDays: expiry ? String(expiry) : '',
    frequencyAlert: frequency?.name ?? '',
    alertFrequency: frequency?.days.length ? daysText(frequency.days) : '',
    alertDeliveryChannels: {
      emailAlert: sent('email'),
      smsAlert: sent('textMessage'),
      inboxAlert: sent('inbox'),
      faxAlert: sent('fax'),
      voiceAlert: sent('voice'),
    },
  }
}

export function listAlerts({ session: { customer } }: Call): Sent<AlertList>[] {
  const alerts = alertsOf(customer)
  // A Set keeps the order in which the kinds first name their categories: Payments, Balance,
  // Safety.
  const categories = new Set(Object.values(KINDS).map(({ category }) => category))
  const list = Array.from(categories, (alertCategory): Sent<AlertCategory> => ({
    alertCategory,
    subAlerts: alerts.filter(({ kind }) => kind.category === alertCategory).map(entryOf),
  }))
  return [{ alertList: list, auth: 'SMS OTP' }]
}

/** How forms name the two days of a week or a month. */
const PAIRS = {
  Weekly: { dates: 'weekly', reference: 'weekRefNo', member: 'weekDay', most: 7 },
  Monthly: { dates: 'monthly', reference: 'monthRefNo', member: 'date', most: 31 },
} as const

/**
 * Collects the days that are filled in, and skips the empty ones. A week or a month has two
 * fields, such as `weeklyFirstDate` with the reference `weekRefNo1`; a year has six rows of a date
 * and a month.
 */
function readDays(fields: Fields, name: Frequency['name']): AlertDay[] {
  const number = (field: string, most: number) => {
    // A missing field becomes NaN and an empty one 0, so both are refused here, as 2.5 is.
    const value = Number(fields[field])
    if (!Number.isInteger(value) || value < 1 || value > most) throw new Refusal('Please choose another day.')
    return value
  }
  const isChosen = (field: string) => Boolean(fields[field])
  // Without a usable reference the day is numbered by its place in the form: the second is 2, even
  // when the first is empty.
  const day = (field: string, chosen: Omit<AlertDay, 'freqSeqNumber'>, at: number): AlertDay => ({
    ...chosen,
    freqSeqNumber: Number(fields[field]) || at + 1,
  })
  if (name === 'Weekly' || name === 'Monthly') {
    const { dates, reference, member, most } = PAIRS[name]
    return ['First', 'Second'].flatMap((which, at) => {
      const field = `${dates}${which}Date`
      return isChosen(field) ? [day(`${reference}${at + 1}`, { [member]: number(field, most) }, at)] : []
    })
  }
  return [1, 2, 3, 4, 5, 6].flatMap((row, at) => {
    const [date, month] = [`yearDate${row}`, `yearMonth${row}`]
    // A row with only one half filled in goes on, so that `number` refuses the half that is
    // missing.
    if (!isChosen(date) && !isChosen(month)) return []
    return [day(`yearRefNo${row}`, { date: number(date, 31), month: number(month, 12) }, at)]
  })
}

function readFrequency(fields: Fields): Frequency {
  const names = ['Daily', 'Weekly', 'Monthly', 'Yearly'] as const
  const name = readChoice(names, fields.frequency, 'how often')
  if (name === 'Daily') return { name, days: [] }
  const days = readDays(fields, name)
  if (!days.length) throw new Refusal('Please choose a day.')
  // The reference stays out of the comparison, or the same day under two references would pass.
  // Two Mondays both give "2 undefined undefined", so the set has 1 member for 2 days.
  const isTwice =
    new Set(days.map(({ weekDay, date, month }) => `${weekDay} ${date} ${month}`)).size < days.length
  if (isTwice) throw new Refusal('Please choose each day only once.')
  return { name, days }
}

/**
 * Zero is refused only for the low balance, which would then speak up only below zero. For money
 * in or out it means that every entry is told.
 */
function readAmount({ kind: { title }, id }: Alert, { amount = '' }: Fields): Paise {
  const read = typedPaise(amount)
  if (!read && id === 'LOWBAL') throw new Refusal(`Please enter an amount for: ${title}.`)
  return read
}

/** After how many days the alert ends. Nothing when it goes on. */
function readExpiry({ numberOfDays = '' }: Fields): number | undefined {
  if (!/^\d*$/.test(numberOfDays)) throw new Refusal('Please check the number of days.')
  // Both an empty field and "0" give undefined, which is an alert without an end; "10" gives 10.
  return Number(numberOfDays) || undefined
}

/**
 * The amount, the days and the expiry are read only for kinds that have them, and also when the
 * alert is being turned off. Only the need for a channel depends on the status.
 */
function readSettings(alert: Alert, fields: Fields): Settings {
  const isOn = readChoice(['ON', 'OFF'], fields.status, 'whether the alert is on') === 'ON'
  // Goes by the known channels, so other fields of the form can't get in.
  const channels = CHANNELS.filter(channel => fields[channel] === 'Y')
  if (isOn && !channels.length) throw new Refusal('Please choose how we should tell you.')
  return {
    isOn,
    channels,
    amount: alert.kind.amount === undefined ? undefined : readAmount(alert, fields),
    frequency: alert.kind.hasDays ? readFrequency(fields) : undefined,
    expiry: alert.kind.hasDays ? readExpiry(fields) : undefined,
  }
}

/** Nobody has to approve it: no money moves. */
export function askToSet(call: Call): ResponseRecord[] {
  const { session, fields } = call
  // Runs twice: at once, to refuse an unknown alert and to name its title, and again when the
  // change is carried out. The account number counts only for alerts that belong to an account.
  const find = () => {
    const found = alertsOf(session.customer).find(
      ({ id, account }) => id === fields.alertId && (!account || account.number === fields.accountNumber),
    )
    if (!found) throw new Refusal('This alert was not found.')
    return found
  }
  const asked = find()
  const settings = readSettings(asked, fields)
  const carryOut = () => {
    const alert = find()
    // Has to be read before `setAlert`, which overwrites it in the same object.
    const wasOn = alert.isOn
    setAlert(session.customer, alert, settings)
    if (!settings.isOn) return 'The alert is off. We send you no more of them.'
    return wasOn ? 'Your changes to the alert are saved.' : 'The alert is on. We will tell you.'
  }
  const answer = (message: string) => [{ message }]
  const matter = `Alert: ${asked.kind.title}`
  return askToAuthorise(call, { kind: 'alert', auth: 'SMS OTP', matter, carryOut, answer })
}
