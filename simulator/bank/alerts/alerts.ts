/** What customers want to be told of, on which days, and how. */
import type { Account, Customer } from '../customers'
import { accountsOf } from '../ledger'
import { paise, type Paise } from '../money'
import { perCustomer } from '../state'
import type { Frequency } from './frequencies'

export const CHANNELS = ['email', 'textMessage', 'inbox', 'fax', 'voice'] as const
export type Channel = (typeof CHANNELS)[number]

/** Beside what each kind says, the customer chooses the channels. */
interface Kind {
  /** Kinds of one category stand together. */
  category: string
  /** The title of the messages that tell of it. */
  title: string
  description: string
  /** Each account has an alert of its own. */
  isOfAccount?: boolean
  /** From which amount, or below which one, until the customer chooses another. */
  amount?: Paise
  /** The alert comes on days that the customer chooses, and can end by itself. */
  hasDays?: boolean
  /** By which the alert can come, when not by all. */
  channels?: readonly Channel[]
}

/** What customers can be told of, by identifiers. */
export const KINDS = {
  MONEYIN: {
    category: 'Payments',
    title: 'Money in',
    description: 'Money comes in',
    isOfAccount: true,
    amount: paise('500'),
  },
  MONEYOUT: {
    category: 'Payments',
    title: 'Money out',
    description: 'Money goes out',
    isOfAccount: true,
    amount: paise('500'),
  },
  LOWBAL: {
    category: 'Balance',
    title: 'Low balance',
    description: 'Balance below your amount',
    isOfAccount: true,
    amount: paise('1000'),
  },
  BALANCE: {
    category: 'Balance',
    title: 'Balance',
    description: 'Your balance on chosen days',
    isOfAccount: true,
    hasDays: true,
  },
  SAVE: {
    category: 'Balance',
    title: 'Saving',
    description: 'Balance above your amount',
    isOfAccount: true,
    amount: paise('50000'),
    hasDays: true,
  },
  SIGNIN: {
    category: 'Safety',
    title: 'Safety',
    description: 'Somebody logs in as you',
    channels: ['textMessage', 'inbox', 'voice'],
  },
} satisfies Record<string, Kind>

export type KindId = keyof typeof KINDS

/** What the customer can change of an alert. */
export interface Settings {
  isOn: boolean
  channels: readonly Channel[]
  amount?: Paise
  frequency?: Frequency
  /** After how many days the alert ends by itself. */
  expiry?: number
}

export interface Alert extends Settings {
  readonly id: KindId
  readonly kind: Kind
  readonly account?: Account
  /** When the alert was set. */
  since: Date
  /** What there was at the last look: it is no news any more. */
  seen: { at: Date; entries: number; signIn?: Date }
}

function newAlert(id: KindId, account?: Account): Alert {
  const kind: Kind = KINDS[id]
  return {
    id,
    kind,
    account,
    isOn: false,
    channels: ['textMessage'],
    amount: kind.amount,
    frequency: kind.hasDays ? { name: 'Daily', days: [] } : undefined,
    since: new Date(),
    seen: { at: new Date(), entries: 0 },
  }
}

const known = perCustomer<Alert[]>(() => [])

/** All that the bank offers, with what the customer has made of it. */
export function alertsOf(customer: Customer): Alert[] {
  const alerts = known(customer)
  const accounts = accountsOf(customer, 'OPR')
  return (Object.keys(KINDS) as KindId[]).flatMap(id => {
    const kind: Kind = KINDS[id]
    return (kind.isOfAccount ? accounts : [undefined]).map(account => {
      const found = alerts.find(alert => alert.id === id && alert.account === account)
      if (found) return found
      const alert = newAlert(id, account)
      alerts.push(alert)
      return alert
    })
  })
}

/** Who has any alert is registered for them. */
export const hasAlerts = (customer: Customer): boolean => alertsOf(customer).some(({ isOn }) => isOn)

export function markSeen({ lastSignIn }: Customer, alert: Alert): void {
  alert.seen = { at: new Date(), entries: alert.account?.entries.length ?? 0, signIn: lastSignIn }
}

export function setAlert(customer: Customer, alert: Alert, settings: Partial<Settings>): void {
  Object.assign(alert, settings, { since: new Date() })
  markSeen(customer, alert)
}
