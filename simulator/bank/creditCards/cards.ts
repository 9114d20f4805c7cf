/** What is owed on credit cards. */
import dayjs from 'dayjs'
import type { CardEntry } from '../../../src/viewModels/dashboard/customerInfo'
import { Refusal, type Fields } from '../adapter'
import type { Account, Customer } from '../customers'
import { dateText, today } from '../dates'
import { cardsOf, indexOfCard, type Card } from '../identity/cards'
import { masked, sumOf, type Entry } from '../ledger'
import { amountText, paise, type Paise } from '../money'
import { perCustomer } from '../state'
import type { Destination } from '../transfers/transfers'

export interface CreditCard {
  /** What a request names it by. */
  index: string
  /** Whether it can be used, and its PIN. */
  card: Card
  type: string
  /** What the customer has chosen, up to what the bank has agreed to. */
  limit: Paise
  highestLimit: Paise
  /** The app shows it. */
  isLinked: boolean
  /** The day of the latest statement when the bank opened. There is one every month. */
  statementDay: Date
  /** What is owed is its balance, below zero as a loan's. */
  account: Account
}

interface Sample {
  nickname: string
  type: string
  limit: string
  isLinked?: boolean
  entries: [daysAgo: number, amount: string, remarks: string][]
}

/** The statement was 9 days ago, and the one before it has been paid. */
const SAMPLES: Sample[] = [
  {
    nickname: 'Everyday',
    type: 'Classic',
    limit: '60000',
    entries: [
      [58, '-3250', 'Nila Electronics, Palakkad'],
      [49, '-1120.50', 'Fuel, Chittur Road'],
      [33, '4370.50', 'Payment received'],
      [27, '-2899', 'School uniforms, Malabar Textiles'],
      [21, '-2000', 'Cash, ATM Palakkad Fort'],
      [21, '-60', 'Fee for cash'],
      [14, '-5400.25', 'Seeds and tools, Nila Agro'],
      [6, '-1349', 'Rail tickets'],
      [2, '-742.50', 'Aswini Medicals'],
    ],
  },
  {
    nickname: 'Farm',
    type: 'Kisan Gold',
    limit: '150000',
    entries: [
      [24, '-18600', 'Drip irrigation, Periyar Pumps'],
      [4, '-3275', 'Cattle feed'],
    ],
  },
  {
    nickname: 'Travel',
    type: 'Platinum',
    limit: '90000',
    isLinked: false,
    entries: [[16, '-4180', 'Bus and rail tickets']],
  },
]

/** The record of a card that somebody gets today, or that has been in use. */
export const openCreditCard = (
  customer: Customer,
  card: Card,
  { nickname, type, limit }: Pick<Account, 'nickname'> & Pick<CreditCard, 'type' | 'limit'>,
  entries: Entry[] = [],
): CreditCard => ({
  index: indexOfCard(customer, card),
  card,
  type,
  limit,
  highestLimit: limit,
  isLinked: true,
  statementDay: today(),
  account: {
    kind: 'LON',
    product: 'CCA',
    description: 'Credit card',
    number: card.number,
    nickname,
    balance: sumOf(entries),
    entries,
  },
})

/** All credit cards, also those that the app doesn't show. */
export const allCreditCardsOf = perCustomer<CreditCard[]>(customer =>
  cardsOf(customer)
    .filter(({ kind }) => kind === 'CREDIT')
    .map((card, at) => {
      const { nickname, type, limit, isLinked = true, entries } = SAMPLES[at]!
      const booked = entries.map(([days, amount, remarks]): Entry => ({
        at: dayjs(today()).subtract(days, 'day').hour(11).toDate(),
        amount: paise(amount),
        remarks,
      }))
      return {
        ...openCreditCard(customer, card, { nickname, type, limit: paise(limit) }, booked),
        isLinked,
        statementDay: dayjs(today()).subtract(9, 'day').toDate(),
      }
    }),
)

/** The credit cards that the customer sees, and pays. */
export const creditCardsOf = (customer: Customer): CreditCard[] =>
  allCreditCardsOf(customer).filter(({ isLinked }) => isLinked)

export function creditCardOf(customer: Customer, index: string | undefined): CreditCard {
  const card = creditCardsOf(customer).find(one => one.index === index)
  if (!card) throw new Refusal('This credit card was not found.')
  return card
}

/** The card is the one that the customer has seen the number of. Where the app has no list of cards, that alone names it. */
export function paidCard(customer: Customer, { cardIndex, cardNumber }: Fields): CreditCard {
  const cards = cardIndex ? [creditCardOf(customer, cardIndex)] : creditCardsOf(customer)
  const isNamed = (card: CreditCard) => (cardNumber ? maskedCard(card) === cardNumber : Boolean(cardIndex))
  const [card, ...others] = cards.filter(isNamed)
  if (!card || others.length) throw new Refusal('Please choose the card that you want to pay.')
  return card
}

/** All that the app ever sees of a card's number. */
export const maskedCard = ({ account }: CreditCard): string => masked(account.number)

export const isBlocked = ({ card }: CreditCard): boolean => card.state === 'blocked'

/** Wherever a card is shown, a blocked one says so: what is owed on it has still to be paid. */
export const cardTitle = (card: CreditCard): string =>
  isBlocked(card) ? `${card.account.nickname}, blocked` : card.account.nickname

export const owedOn = ({ account }: CreditCard): Paise => -account.balance

/** The latest statement, what it asked for, and how much of that is still to be paid by `due`. */
export function lastBillOf({ account, statementDay }: CreditCard) {
  const months = dayjs().diff(statementDay, 'month')
  const day = (month: number) =>
    dayjs(statementDay)
      .add(months + month, 'month')
      .toDate()
  const owedBefore = (end: Date) => -sumOf(account.entries.filter(({ at }) => at < end))
  const since = account.entries.filter(({ at }) => at >= day(0))
  const paid = sumOf(since.filter(({ amount }) => amount > 0n))
  const billed = owedBefore(day(0))
  return {
    day: day(0),
    next: day(1),
    due: dayjs(day(0)).add(20, 'day').toDate(),
    billed,
    before: owedBefore(day(-1)),
    since,
    paid,
    open: billed > paid ? billed - paid : 0n,
  }
}

/** As a request for a payment names who is paid. */
export const cardDestination = (card: CreditCard): Destination => ({
  type: 'CC',
  id: card.index,
  name: card.account.nickname,
  accountNumber: maskedCard(card),
  account: card.account,
})

/** What the app is told of the cards as soon as the customer has signed in. */
export const listCards = (customer: Customer): CardEntry[] =>
  creditCardsOf(customer).map(card => {
    const { open, due } = lastBillOf(card)
    return {
      creditCardNo: maskedCard(card),
      index: card.index,
      amountDue: amountText(open),
      dueDate: open ? dateText(customer, due) : '',
      accountNickName: cardTitle(card),
      accountType: card.type,
    }
  })
