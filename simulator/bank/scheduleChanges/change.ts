/*
 * Changes a transfer that is scheduled already. The request is read and checked at once, its
 * details are shown, and the change waits for authorisation. When that is given, everything but
 * the amount is read and checked again, and the result is written into the order that is scheduled
 * by then. Helpers find out who is to be paid and whether the old rhythm goes on.
 */
import type { ChangedSchedule } from '../../../src/viewModels/moveMoney/SDTransferModel/replies'
import { Refusal, type Adapter, type Call } from '../adapter'
import { askToAuthorise } from '../authorisation'
import { billDestination, billerIn } from '../billers/billers'
import { cardDestination, creditCardOf } from '../creditCards/cards'
import { dateText, today } from '../dates'
import { accountName, accountOf } from '../ledger'
import { amountText, RUPEES } from '../money'
import { scheduledOf } from '../schedules/schedules'
import type { Sent } from '../sparse'
import { destinations } from '../transfers/destinations'
import { readAmount, readSchedule, withDay } from '../transfers/orders'
import {
  FREQUENCIES,
  HOLIDAY_RULES,
  matterOf,
  nextDay,
  type Destination,
  type PayeeType,
  type Schedule,
  type ScheduledOrder,
} from '../transfers/transfers'
import { KINDS } from './offer'

function readDestination(call: Call, scheduled: ScheduledOrder, types: PayeeType[]): Destination {
  const { toType, txnType } = call.fields
  // Only the types that this adapter was made for are tried, so a request for another type ends in
  // the refusal below.
  const type = types.find(one => KINDS[one].toType === toType && KINDS[one].txnType === txnType)
  if (type === 'SL') return destinations.own(call)
  if (type === 'CC') return cardDestination(creditCardOf(call.session.customer, call.fields.toIndex))
  if (type === 'BN') return destinations.payee(call)
  if (type === 'BL') return billDestination(billerIn(call))
  // Whoever is not registered can't be exchanged for somebody else.
  if (type && type === scheduled.to.type) return scheduled.to
  throw new Refusal('Please choose again whom to pay.')
}

/** A transfer whose next day stays goes on in its rhythm: one of the 31st is not of the 28th for a change in February. */
function inRhythm(asked: Schedule, old: Schedule): Schedule {
  const { first, tried } = old
  // The app asks for the payments still to come, while a schedule counts those tried as well. With
  // 3 tried and 5 asked for, payments becomes 8.
  const kept = { ...asked, first, tried, payments: tried + asked.payments }
  // The days are compared by their time, because two Date objects are never equal by themselves.
  const staysSame =
    asked.first.getTime() === nextDay(old).getTime() &&
    asked.frequency === old.frequency &&
    asked.days === old.days
  // If the old rhythm leads to a day that is past, the schedule starts anew from the day asked
  // for.
  return staysSame && nextDay(kept) >= today() ? kept : asked
}

/** The adapter that checks a change of a transfer to one of these types, and holds it until it is authorised. */
export function changes(...types: PayeeType[]): Adapter {
  return call => {
    const { fields, session } = call
    // Read once, outside read(), so the amount that the user confirms is the one that is carried
    // out.
    const { entered, currency, amount, exchangeRate } = readAmount(call)

    // Runs twice, now and when the change is carried out, because the order, the accounts or the
    // payee may be different by then. It changes nothing itself.
    function read() {
      const scheduled = scheduledOf(call)
      const from = accountOf(session.customer, 'OPR', fields.fromIndex)
      const to = readDestination(call, scheduled, types)
      // Without a network the payment has to be in rupees.
      if (!to.network && currency !== RUPEES) throw new Refusal('Please enter an amount in rupees.')
      if (to.account === from) throw new Refusal('Please choose two different accounts.')
      // A missing frequency counts as O, a single payment.
      const asked = readSchedule(
        withDay(fields),
        (fields.frequencyType || 'O') === 'O' ? 'once' : 'repeating',
      )
      // The payee is compared as an object: it is the same only if readDestination gave back the
      // one that the order holds.
      const isSameBill = to === scheduled.to && amount === scheduled.amount && asked.frequency === 'O'
      if (scheduled.bill && !isSameBill) {
        throw new Refusal('This is one bill. You can change its day and the account that pays.')
      }
      // Starts from the old order, so that what the form doesn't ask for, such as the bill, is
      // kept.
      return {
        ...scheduled,
        from,
        to,
        amount,
        remarks: fields.remarks ?? '',
        schedule: inRhythm(asked, scheduled.schedule),
      }
    }

    const order = read()
    const { to, from, schedule } = order
    const repeats = schedule.frequency !== 'O'
    // Made before the authorisation and used again in the answer, so the user sees the same
    // details both times. The instalments are those left: 8 payments with 3 tried show as 5.
    const details: Sent<ChangedSchedule> = {
      toAccount: accountName({ number: to.accountNumber, nickname: to.name }),
      fromAccount: accountName(from),
      entryAmount: amountText(entered),
      txnCurrency: currency,
      exchangeRate,
      txnDate: dateText(session.customer, nextDay(schedule)),
      frequency: FREQUENCIES[schedule.frequency],
      noOfDays: schedule.frequency === 'N' ? String(schedule.days) : '',
      noOfInstallments: repeats ? String(schedule.payments - schedule.tried) : '',
      holiday: HOLIDAY_RULES[schedule.holidayRule],
      remarks: order.remarks,
    }
    return askToAuthorise(
      call,
      {
        kind: 'scheduleChange',
        auth: KINDS[to.type].toAccountArrayName ? 'Transaction Password' : 'SMS OTP',
        rules: ['DIRECTOR', 'IN_TURN'],
        matter: { ...matterOf(order, schedule), title: `Change of the scheduled payment to ${to.name}` },
        // If read() refuses, it throws before Object.assign has touched the order, which then
        // stays as it was. The order is changed in place, so whatever else refers to it sees the
        // change.
        carryOut() {
          // Meanwhile it may have been paid or stopped.
          Object.assign(scheduledOf(call), read())
          return 'The scheduled transfer is changed.'
        },
        // It may have been changed back.
        stands: () => false,
        answer: (message): Sent<ChangedSchedule>[] => [{ ...details, message }],
      },
      details,
    )
  }
}
