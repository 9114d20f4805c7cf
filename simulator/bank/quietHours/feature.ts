/*
 * Shows and changes the hours in which a customer gets no alerts. Both adapters work on the object
 * that quietHoursOf gives for the customer, and change writes into it directly. Times are kept as
 * "22:00" but travel as "2200", so codeOf is used both for the reply and for matching what a form
 * sends back.
 */
import type { Read } from '../../../src/utils/connection/blanks'
import type { quietHours as offer } from '../../../src/viewModels/myProfile/QuietHours'
import { Refusal, type Call } from '../adapter'
import { hasAlerts } from '../alerts/alerts'
import { readChoice, readYes } from '../answers'
import type { Feature } from '../Feature'
import type { Sent } from '../sparse'
import { quietHoursOf, TIMES } from './quietHours'

/** What forms send for "22:00". */
const codeOf = (time: string) => time.replace(':', '')

function show({ session }: Call): Sent<Read<typeof offer>>[] {
  const { isOn, from, to } = quietHoursOf(session.customer)
  return [
    {
      userAlertRegFlag: hasAlerts(session.customer) ? 'Y' : 'N',
      DND_Enabled: isOn ? 'Y' : 'N',
      fromTime: codeOf(from),
      toTime: codeOf(to),
      cocdDNDSettingsTimeDropdown: TIMES.map(time => ({ content: time, value: codeOf(time) })),
    },
  ]
}

/** While they are off the times stay, for the next time that they are turned on. */
function change({ session, fields }: Call) {
  const isOn = readYes(fields.dndEnabled, 'whether you want quiet hours')
  const hours = quietHoursOf(session.customer)
  if (!isOn) {
    hours.isOn = false
    return [{ successMessage: 'Your quiet hours are off. Alerts reach you at any time.' }]
  }
  // Finds the time by its code instead of parsing it, so just the offered times can match. A code
  // that matches none reaches readChoice as undefined, along with the words for what is missing.
  const timeIn = (code = '', what: string) =>
    readChoice(
      TIMES,
      TIMES.find(time => codeOf(time) === code),
      what,
    )
  const from = timeIn(fields.fromTime, 'when your quiet hours begin')
  const to = timeIn(fields.toTime, 'when your quiet hours end')
  // Only equal times are refused. An end earlier than the start is fine, since 21:00 to 07:00 runs
  // past midnight.
  if (from === to) throw new Refusal('Please choose an end that is not the same as the start.')
  // Written in one go after both times have passed, so a refused form leaves the earlier hours
  // untouched.
  Object.assign(hours, { isOn, from, to })
  return [{ successMessage: `We send you no alerts from ${from} to ${to}. They reach you afterwards.` }]
}

export const quietHours = {
  adapters: { QuietHoursService: show, QuietHoursUpdateService: change },
  stubs({ ask }) {
    ask('QuietHoursUpdateService', { dndEnabled: 'Y', fromTime: '2100', toTime: '0700' })
  },
} satisfies Feature
