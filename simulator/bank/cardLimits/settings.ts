/** Where a debit card can be used, and up to which amounts a day. */
import { paise, type Paise } from '../money'
import type { Card } from '../identity/cards'
import { perCard } from '../state'

/** The ways to use a card, each at home and abroad, as the app's switches are called. */
const WAYS = {
  atm: 'Cash at ATMs',
  pos: 'Payments in shops',
  eComm: 'Payments online',
  contactLess: 'Tap to pay',
}
const PLACES = { Dom: 'in India', Int: 'abroad' }

type Way = keyof typeof WAYS
export type Switch = `${Way}${keyof typeof PLACES}Flag`

/** The switches, and what each of them allows. */
export const SWITCHES = Object.fromEntries(
  Object.entries(PLACES).flatMap(([place, where]) =>
    Object.entries(WAYS).map(([way, what]) => [`${way}${place}Flag`, `${what} ${where}`]),
  ),
) as Record<Switch, string>
export const switchNames = Object.keys(SWITCHES) as Switch[]

interface Settings {
  isForHomeOnly: boolean
  isContactless: boolean
  /** The switches that are on. A new card begins with cash and shops at home. */
  on: Set<Switch>
  /** The limits that the customer has chosen. */
  limits: Partial<Record<LimitType, Paise>>
}

export const settingsOf = perCard<Settings>(() => ({
  isForHomeOnly: false,
  isContactless: true,
  on: new Set<Switch>(['atmDomFlag', 'posDomFlag']),
  limits: {},
}))

/** Whether a card has what a switch turns on. */
export function hasSwitch(card: Card, name: Switch): boolean {
  const { isForHomeOnly, isContactless } = settingsOf(card)
  return !(isForHomeOnly && name.includes('Int')) && (isContactless || !name.startsWith('contactLess'))
}

export const LIMIT_TYPES = ['ATM', 'POS', 'ECM', 'CCL'] as const
export type LimitType = (typeof LIMIT_TYPES)[number]

const limit = (standard: string, highest: string) => ({ standard: paise(standard), highest: paise(highest) })
type Limit = ReturnType<typeof limit>

/** The limits of the cards that begin with these six digits. Online they have that of shops. */
const offer = (bin: string, ATM: Limit, POS: Limit, CCL: Limit) => ({ bin, ATM, POS, ECM: POS, CCL })

const PLAIN = offer('652100', limit('25000', '50000'), limit('50000', '200000'), limit('2000', '5000'))
const LARGE = offer('652101', limit('50000', '100000'), limit('100000', '300000'), limit('5000', '10000'))

/** What the bank offers for its two kinds of cards. */
export const offers = [PLAIN, LARGE]
export const offerFor = ({ number }: Card) => offers.find(({ bin }) => number.startsWith(bin)) ?? PLAIN
