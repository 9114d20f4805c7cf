import dayjs from 'dayjs'
import type { Account, Customer } from '../customers'
import { perCustomer } from '../state'

/** What a feature knows of a card is `perCard`, in its own folder. */
export interface Card {
  kind: 'DEBIT' | 'CREDIT'
  /** A card that has come by post is `new` until it is activated. Only an `active` one can be used, and proves anything. */
  state: 'new' | 'active' | 'blocked' | 'cancelled'
  /** The account that a debit card draws on. */
  accountNumber: string
  /** Sixteen digits. */
  number: string
  name: string
  expiryMonth: string
  expiryYear: string
  cvv: string
  pin: string
}

/** The PIN of every card, until the customer changes it. */
export const CARD_PIN = '4321'
/** The CVV of every card. */
export const CVV = '123'

const STARTS = { DEBIT: '652100', CREDIT: '455900' }

/** A card whose number holds the customer's id: "6521 00" and "1000 4231 7" and a 0. */
const card = (kind: Card['kind'], { id, name, accounts }: Customer): Card => ({
  kind,
  state: 'active',
  accountNumber: kind === 'DEBIT' ? (accounts.find(one => one.kind === 'OPR')?.number ?? '') : '',
  number: `${STARTS[kind]}${id}0`,
  name,
  expiryMonth: '08',
  expiryYear: '2031',
  cvv: CVV,
  pin: CARD_PIN,
})

/** What forms know a card by. It stays the card's own, whatever becomes of the others. */
export const indexOfCard = (customer: Customer, card: Card): string => String(cardsOf(customer).indexOf(card))

/** A card's number as the app asks for it, and sends it: four digits in each box. */
export const boxesOf = ({ number }: Card): Record<string, string> =>
  Object.fromEntries(number.match(/\d{4}/g)!.map((digits, at) => [`card${at + 1}`, digits]))

const furtherCreditCards = (customer: Customer): Card[] =>
  [`455911${customer.id}8`, `455922${customer.id}6`].map(number => ({ ...card('CREDIT', customer), number }))

/** A debit card that has just come by post. */
const newDebitCard = (customer: Customer): Card => ({
  ...card('DEBIT', customer),
  number: `652101${customer.id}5`,
  state: 'new',
  accountNumber: customer.accounts[1]!.number,
})

/** Another card of each kind, with the same last digits. */
const twinCards = (customer: Customer): Card[] => [
  {
    ...card('DEBIT', customer),
    number: `652101${customer.id}0`,
    accountNumber: customer.accounts[1]!.number,
  },
  { ...card('CREDIT', customer), number: `455911${customer.id}0` },
]

const furtherCards: Record<string, ((customer: Customer) => Card[]) | undefined> = {
  retail: customer => [...furtherCreditCards(customer), newDebitCard(customer)],
  twins: twinCards,
}

/** Everybody has a debit card and a credit card, but for `saver`, who has no account to use them with. */
export const cardsOf = perCustomer<Card[]>(customer =>
  customer.userId === 'saver'
    ? []
    : [
        card('DEBIT', customer),
        card('CREDIT', customer),
        ...(furtherCards[customer.userId]?.(customer) ?? []),
      ],
)

/** What the last PIN letter has said: each brings the next number. */
const letters = perCustomer(() => ({ lastPin: Number(CARD_PIN) }))

/** Gives a card a PIN that comes by post. The one before no longer works. */
export function sendPin(customer: Customer, card: Card): void {
  letters(customer).lastPin += 1
  card.pin = String(letters(customer).lastPin)
}

/** Sends a card by post, and its PIN in a letter of its own. Some forms know an account's cards by their last four digits, so these differ. */
export function issueDebitCard(customer: Customer, account: Account, name: string, years = 5): void {
  const cards = cardsOf(customer)
  const issued: Card = {
    ...card('DEBIT', customer),
    number: `652101${customer.id.slice(2)}${String(cards.length).padStart(3, '0')}`,
    state: 'new',
    accountNumber: account.number,
    name,
    expiryMonth: dayjs().format('MM'),
    expiryYear: dayjs().add(years, 'year').format('YYYY'),
  }
  sendPin(customer, issued)
  cards.push(issued)
}
