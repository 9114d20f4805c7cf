/*
 * Turns what has happened at the bank since the last look into messages for the inbox. For each
 * customer, the alerts that are on yield their news, which joins a list that outlasts the call,
 * and whatever quiet hours don't hold back is delivered from there. The mark of the last look,
 * kept in the alert itself, separates old from new, so the news must be worked out before that
 * mark moves on.
 */
import dayjs from 'dayjs'
import type { Bank } from '../Bank'
import type { Account, Customer } from '../customers'
import { maskedName, sumOf, type Entry } from '../ledger'
import { deliver } from '../mails/mails'
import { writtenMoney } from '../money'
import { isQuiet, quietHoursOf } from '../quietHours/quietHours'
import { perCustomer } from '../state'
import { alertsOf, markSeen, type Alert, type KindId } from './alerts'
import { isDue } from './frequencies'

/** What there is to tell, and since when. */
interface News {
  at: Date
  text: string
}

/** At what time of a day the alerts come whose days are chosen. */
const HOUR = 8

/** The days' moments after the last look, up to `end`. */
function dueMoments({ seen, frequency }: Alert, end: Date): Date[] {
  // Starts with the day of the last look itself. After a look on Monday at 9:00, Monday's 8:00 is
  // skipped and Tuesday's is the first that counts; after one at 7:00, Monday's still comes.
  const moments = []
  for (let at = dayjs(seen.at).startOf('day').hour(HOUR); !at.isAfter(end); at = at.add(1, 'day')) {
    if (at.isAfter(seen.at) && frequency && isDue(frequency, at.toDate())) moments.push(at.toDate())
  }
  return moments
}

/**
 * Works back from today's balance: with 100 now and 30 that came in after `at`, it was 70.
 */
const balanceAt = ({ balance, entries }: Account, at: Date) =>
  balance - sumOf(entries.filter(entry => entry.at > at))

function newsOf(alert: Alert, customer: Customer, end: Date): News[] {
  const { id, account, seen, amount = 0n } = alert
  if (!account) {
    const at = customer.lastSignIn
    // Compares the Date objects themselves, not their times: it is old news as long as the
    // customer still has the very object that `markSeen` stored.
    const isNew = at !== seen.signIn && at <= end
    return isNew
      ? [{ at, text: 'Somebody has logged in as you. If it was not you, please call us at once.' }]
      : []
  }
  // The mark is a count, so this relies on new entries being added at the end of the list.
  const entries = account.entries.slice(seen.entries).filter(({ at }) => at <= end)
  const moved = (entry: Entry, way: string): News => ({
    at: entry.at,
    text: `${writtenMoney(entry.amount < 0n ? -entry.amount : entry.amount)} ${way}: ${entry.remarks}.`,
  })
  const balances = () =>
    dueMoments(alert, end).map(at => {
      const balance = balanceAt(account, at)
      return { at, balance, text: `Your balance is ${writtenMoney(balance)}.` }
    })
  // Functions, so that only the one for this kind runs. The sign-in alert has no account and has
  // returned above.
  const news: Record<Exclude<KindId, 'SIGNIN'>, () => News[]> = {
    MONEYIN: () =>
      entries.filter(one => one.amount > 0n && one.amount >= amount).map(one => moved(one, 'came in')),
    MONEYOUT: () =>
      entries.filter(one => one.amount < 0n && -one.amount >= amount).map(one => moved(one, 'went out')),
    LOWBAL: () => {
      // Several payments since the last look make one message, dated like the last of them.
      // Without money going out there is none, however low the balance is.
      const last = entries.findLast(one => one.amount < 0n)
      const text = `Only ${writtenMoney(account.balance)} is left.`
      return last && account.balance < amount ? [{ at: last.at, text }] : []
    },
    BALANCE: balances,
    SAVE: () =>
      balances()
        .filter(({ balance }) => balance > amount)
        .map(({ at, text }) => ({ at, text: `${text} Would you like to put some of it into a deposit?` })),
  }
  return news[id as keyof typeof news]()
}

/** When somebody can be told of what has happened: in quiet hours, as they end. */
function quietUntil(customer: Customer, at: Date): Date {
  const hours = quietHoursOf(customer)
  if (!isQuiet(hours, at)) return at
  // With quiet hours from 22 to 7, 2:00 waits until 7:00 of the same day. For 23:00 that moment
  // has passed already, so it becomes 7:00 of the next day.
  const end = dayjs(at).startOf('day').hour(Number.parseInt(hours.to))
  return (end.isAfter(at) ? end : end.add(1, 'day')).toDate()
}

/**
 * The list stands in an object so that `sendAlerts` can replace it by a shorter one.
 */
const waitingFor = perCustomer<{ notices: { due: Date; subject: string; text: string }[] }>(() => ({
  notices: [],
}))

/** Tells customers what has happened since the last look. Only what goes to the inbox can be seen here. */
export function sendAlerts({ customers }: Bank): void {
  const now = new Date()
  for (const customer of customers) {
    const waiting = waitingFor(customer)
    for (const alert of alertsOf(customer).filter(({ isOn }) => isOn)) {
      const { account, kind, channels, expiry, since } = alert
      // An alert set on 1 March at 9:00 for 10 days ends on 11 March at 9:00. Without an expiry
      // this is `now`, which keeps the alert on below.
      const last = expiry ? dayjs(since).add(expiry, 'day').toDate() : now
      const news = newsOf(alert, customer, last < now ? last : now)
      // Moves on even when the inbox isn't chosen. Otherwise, old events would come as news once
      // it is.
      markSeen(customer, alert)
      alert.isOn = last >= now
      if (!channels.includes('inbox')) continue
      const subject = account ? `${kind.title}: ${maskedName(account)}` : kind.title
      waiting.notices.push(...news.map(({ at, text }) => ({ due: quietUntil(customer, at), subject, text })))
    }
    // Whoever ends the quiet hours early is told at once.
    const isHeldBack = ({ due }: { due: Date }) => due > now && isQuiet(quietHoursOf(customer), now)
    // Both halves are taken from the same list, so these two lines can't change places.
    const notices = waiting.notices.filter(notice => !isHeldBack(notice))
    waiting.notices = waiting.notices.filter(isHeldBack)
    for (const { due, subject, text } of notices) {
      // A message let out before it is due gets the present time, not one in the future.
      const at = due < now ? due : now
      deliver(customer, {
        folder: 'IB',
        from: 'Alerts',
        to: customer.name,
        at,
        subject,
        text,
        isUnread: true,
      })
    }
  }
}
