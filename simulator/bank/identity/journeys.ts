import { ONE_TIME_PASSWORD } from '../../activations'
import { Refusal, type OpenCall } from '../adapter'
import type { Customer } from '../customers'
import { TRIES } from '../proofs'
import { perSession } from '../state'
import { boxesOf, cardsOf, type Card } from './cards'

export type Step = 'code' | 'card'

/** How far somebody has proved who they are, on the way to what only they may do: a new password, a bound phone. */
export interface Journey {
  kind: string
  customer: Customer
  proved: Set<Step>
  wrongTries: number
}

const underWay = perSession<{ journey?: Journey }>(() => ({}))

/**
 * Begins a journey in place of any earlier one. Who is not signed in gets a session, in which nothing else can be done;
 * the app brings it back with every request.
 */
export function beginJourney(call: OpenCall, kind: string, customer: Customer): Journey {
  call.session ??= call.bank.sessions.begin(customer)
  const journey: Journey = { kind, customer, proved: new Set(), wrongTries: 0 }
  underWay(call.session).journey = journey
  return journey
}

/** The journey that a request goes on with. Nobody skips a step: each names those that must have been passed. */
export function continueJourney(call: OpenCall, kinds: string | string[], ...needed: Step[]): Journey {
  call.session ??= call.bank.sessions.continue(call)
  const { journey } = underWay(call.session)
  if (!journey || !kinds.includes(journey.kind)) {
    throw new Refusal('This request is no longer open. Please start again.')
  }
  if (!needed.every(step => journey.proved.has(step))) {
    throw new Refusal('Please prove who you are first. Start again, and take no step twice.')
  }
  return journey
}

/** The journey that is under way, if any is. */
export const journeyIn = ({ session }: OpenCall): Journey | undefined => session && underWay(session).journey

/** Ends the journey: nothing more can be done with it. */
export function endJourney({ session }: OpenCall): void {
  if (session) underWay(session).journey = undefined
}

/** Refuses the third wrong answer for good. */
export function refuseAnswer(call: OpenCall, journey: Journey, what: string): never {
  journey.wrongTries += 1
  if (journey.wrongTries < TRIES) throw new Refusal(`The ${what} is not right. Please try again.`)
  endJourney(call)
  throw new Refusal(`The ${what} was wrong ${TRIES} times. Please start again.`)
}

export function proveCode(call: OpenCall, journey: Journey, code: string | undefined): void {
  if (code !== ONE_TIME_PASSWORD) refuseAnswer(call, journey, 'OTP')
  journey.proved.add('code')
}

/** The app leaves out the blanks of a name, and the zero of a month. */
const plain = (text: string) =>
  text
    .replaceAll(' ', '')
    .replace(/^0(?=\d$)/, '')
    .toLowerCase()

/** What somebody tells of a card beside its number. */
export const WHOLE_CARD = {
  DEBIT: ['name', 'pin'],
  CREDIT: ['expiryMonth', 'expiryYear', 'cvv'],
} as const satisfies Record<Card['kind'], (keyof Card)[]>

/** Takes the number of a card, and whatever else the page asks for. */
export function proveCard(
  call: OpenCall,
  journey: Journey,
  kind: Card['kind'],
  ...members: (keyof Card)[]
): void {
  const { fields } = call
  const isRight = cardsOf(journey.customer).some(
    card =>
      card.kind === kind &&
      card.state === 'active' &&
      Object.entries(boxesOf(card)).every(([box, digits]) => fields[box] === digits) &&
      members.every(name => plain(fields[name] ?? '') === plain(card[name])),
  )
  if (!isRight) refuseAnswer(call, journey, 'card')
  journey.proved.add('card')
}
