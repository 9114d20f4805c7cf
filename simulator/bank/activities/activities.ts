import type { Matter } from '../approvals/matters'
import { withNumber } from '../approvals/matters'
import type { ChannelCode } from '../channels/channels'
import type { Customer } from '../customers'
import { accountName } from '../ledger'
import { writtenMoney } from '../money'
import { perCustomer } from '../state'

/** Something that a user has done, whoever it was for. */
export interface Activity {
  at: Date
  /** Such as "Transfer to Amma". */
  title: string
  /** What was entered. */
  record: string
  /** What the bank says to it by now. */
  words?(): string
  channel: ChannelCode
}

/** What a user has done, the latest last. */
export const activitiesOf = perCustomer<Activity[]>(() => [])

export function noteActivity(user: Customer, title: string, record = '', words?: () => string): void {
  activitiesOf(user).push({ at: new Date(), title, record, words, channel: 'G' })
}

function particularsOf(matter: Matter): string[] {
  if ('amount' in matter) return [`${writtenMoney(matter.amount)} from ${accountName(matter.from)}`]
  if ('change' in matter) return [`${matter.change}: ${withNumber(matter.name, matter.number)}`]
  return Object.entries(matter.rows ?? {}).flatMap(([label, text]) => (text ? `${label}: ${text}` : []))
}

/** A request that was carried out, or that approvers decide: `words` tells what they have done with it. */
export function noteRequest(user: Customer, matter: Matter | string, words: () => string): void {
  if (typeof matter === 'string') noteActivity(user, matter, '', words)
  else noteActivity(user, matter.title, particularsOf(matter).join('\n'), words)
}
