import dayjs from 'dayjs'
import type { ActivityList, ActivitySearch } from '../../../src/viewModels/myProfile/activityReplies'
import type { Call } from '../adapter'
import { readChoice } from '../answers'
import type { Bank } from '../Bank'
import { CHANNELS, channelsOf, type ChannelCode } from '../channels/channels'
import { dateText, readPeriod, type Period } from '../dates'
import type { Feature } from '../Feature'
import { accountName } from '../ledger'
import type { Sent } from '../sparse'
import { activitiesOf } from './activities'

/** How far back the list goes that nobody has searched for. */
const RECENT_DAYS = 5

/** Stands for all channels in a search. */
const ALL = ' '

const codes = Object.keys(CHANNELS) as ChannelCode[]

const recently = (): Period => ({
  includes: moment => dayjs().startOf('day').diff(moment, 'day') < RECENT_DAYS,
})

/** Lists the latest first. What a company's users do is their own, and nobody else sees it here. */
function list({ session, fields }: Call): Sent<ActivityList>[] {
  const { includes } = fields.isDays === 'N' ? readPeriod(fields) : recently()
  const channel = fields.channel || ALL
  if (channel !== ALL) readChoice(codes, channel, 'a channel')
  const found = activitiesOf(session.user).filter(
    activity => includes(activity.at) && [ALL, activity.channel].includes(channel),
  )
  return [
    {
      selfAuditList: found.reverse().map(({ at, title, record, words, channel }) => ({
        selfAuditRecordDesc: title,
        selfAuditRecordTime: dayjs(at).format('HH:mm'),
        date: dateText(session.customer, at),
        selfAuditData: [record, words?.()].filter(Boolean).join('\n'),
        selfAuditChannel: CHANNELS[channel],
      })),
    },
  ]
}

const offerSearch = (): Sent<ActivitySearch>[] => [
  {
    channelList: [
      { channelIdCode: ALL, channelIdDescription: 'All' },
      ...codes.map(code => ({ channelIdCode: code, channelIdDescription: CHANNELS[code] })),
    ],
  },
]

/** Everybody has signed in before, and has taken a statement from internet banking. */
function sampleActivities({ customers }: Bank): void {
  for (const customer of customers) {
    const { accounts, lastSignIn } = customer
    const [account] = accounts
    if (account && channelsOf(customer).includes('I')) {
      const at = dayjs(lastSignIn).subtract(2, 'day')
      const title = 'Download of a statement'
      activitiesOf(customer).push(
        { at: at.toDate(), title: 'Login', record: '', channel: 'I' },
        { at: at.add(4, 'minute').toDate(), title, record: accountName(account), channel: 'I' },
      )
    }
    activitiesOf(customer).push({ at: lastSignIn, title: 'Login', record: '', channel: 'G' })
  }
}

/** What the user has done, in the app and elsewhere. */
export const activities = {
  adapters: {
    ActivityListService: list,
    ActivitySearchInitService: offerSearch,
  },
  optionalMembers: ['selfAuditData', 'selfAuditRecordTime'],
  samples: sampleActivities,
} satisfies Feature
