/*
 * Shows a credit card's figures and its transactions. Each view finds its card through
 * `askedCard`. `detailsOf` then derives the figures from the card's entries and its latest bill,
 * and `historyOf` turns entries into lines for the app. Debits are below zero in the entries, so
 * sums of them are negated before they are shown.
 */
import type { CardDetails, CardHistory, CardTransaction } from '../../../src/viewModels/creditCard/replies'
import { lineOf } from '../accounts/statements'
import { Refusal, type Call } from '../adapter'
import type { Customer } from '../customers'
import { dateText, readPeriod } from '../dates'
import { sumOf, type Entry } from '../ledger'
import { amountText, paise, RUPEES, type Paise } from '../money'
import type { Sent } from '../sparse'
import {
  allCreditCardsOf,
  cardTitle,
  creditCardOf,
  creditCardsOf,
  isBlocked,
  lastBillOf,
  maskedCard,
  owedOn,
  type CreditCard,
} from './cards'

/**
 * How many entries the overview shows. A search by period has no such cap.
 */
const LATEST = 15
/** How much of a limit can be drawn as cash. */
const CASH_PART = 5n
/** Rupees for a point. */
const RUPEES_A_POINT = paise('100')
/**
 * The Everyday card's debits come to 16,821.25. Division of bigints drops the rest, so that is 168
 * points, worth 42.00.
 */
const WORTH_OF_A_POINT = paise('0.25')

/** A debit that none of these words begin is a purchase. */
const CHARGES = { cashAdvance: /^Cash/, serviceCharges: /^Fee/, latePaymentCharges: /^Late/ }

const lesser = (one: Paise, other: Paise) => (one < other ? one : other)

/** The menu names none before the customer has looked at any: it leads to the first card. */
function askedCard({ session: { customer }, fields }: Call): CreditCard {
  // An index that is unknown, or belongs to a card that isn't linked, is refused by
  // `creditCardOf`. The two refusals below are for when no index came: either there are no cards
  // at all, or none is linked.
  const card = fields.cardIndex ? creditCardOf(customer, fields.cardIndex) : creditCardsOf(customer)[0]
  if (!allCreditCardsOf(customer).length) throw new Refusal('You have no credit card.')
  if (!card) throw new Refusal('The app shows none of your credit cards. You can link them under “Services”.')
  return card
}

function detailsOf(customer: Customer, card: CreditCard): CardDetails {
  const { account, type, limit } = card
  const bill = lastBillOf(card)
  const debits = bill.since.filter(({ amount }) => amount < 0n)
  // Adds up debits since the statement by how their remarks begin. “Cash, ATM” is a cash advance,
  // while “Fee for cash” is a service charge, as the patterns match only at the start.
  const total = (isWanted: (remarks: string) => boolean) =>
    amountText(-sumOf(debits.filter(({ remarks }) => isWanted(remarks))))
  const { cashAdvance, serviceCharges, latePaymentCharges } = CHARGES
  // A blocked card has nothing to spend, whatever its limit. On one that was overpaid, the debt is
  // below zero and adds to the limit. With 60,000 and 12,450.75 owed, 47,549.25 is available, of
  // which a fifth of the limit, 12,000, as cash.
  const available = isBlocked(card) ? 0n : limit - owedOn(card)
  const points = -sumOf(account.entries.filter(({ amount }) => amount < 0n)) / RUPEES_A_POINT
  return {
    creditCardNickName: cardTitle(card),
    creditCardNumber: maskedCard(card),
    cardType: type,
    currencyCode: RUPEES,
    totalOutstandingAmount: amountText(owedOn(card)),
    statementDate: dateText(customer, bill.day),
    dueDate: bill.open ? dateText(customer, bill.due) : '',
    availableCashLimit: amountText(lesser(limit / CASH_PART, available)),
    rewardPoints: String(points),
    cardIssuer: 'Dravelin Bank',
    totalCreditLimit: amountText(limit),
    purchases: total(remarks => !Object.values(CHARGES).some(words => words.test(remarks))),
    cashAdvance: total(remarks => cashAdvance.test(remarks)),
    latePaymentCharges: total(remarks => latePaymentCharges.test(remarks)),
    billingDate: dateText(customer, bill.next),
    availableCreditLimit: amountText(available),
    status: isBlocked(card) ? 'Blocked' : 'Active',
    lastBilledAmount: amountText(bill.billed),
    previousBalances: amountText(bill.before),
    paymentCredit: amountText(bill.paid),
    serviceCharges: total(remarks => serviceCharges.test(remarks)),
    rewardPointsClosingBalance: amountText(points * WORTH_OF_A_POINT),
  }
}

/**
 * Sorts a copy, latest first. Sorting the account's own list would turn it round, and it has to
 * keep the latest last.
 */
const historyOf = (customer: Customer, entries: Entry[]): Sent<CardHistory> => ({
  ccTxnDetailsList: [...entries]
    .sort((one, other) => other.at.getTime() - one.at.getTime())
    .map(entry => lineOf(customer, entry))
    .map(({ date, remarks, amount, amountType }): CardTransaction => ({
      txnDate: date,
      remarks,
      originalAmt: amount,
      txnTypeDescCode: amountType,
    })),
})

export const showDetails = (call: Call): CardDetails[] => [detailsOf(call.session.customer, askedCard(call))]

export function showCard(call: Call) {
  const { customer } = call.session
  const card = askedCard(call)
  // Takes the end of the list, which holds the latest entries.
  return [detailsOf(customer, card), historyOf(customer, card.account.entries.slice(-LATEST))]
}

export function searchHistory(call: Call): Sent<CardHistory>[] {
  // The period is read first, so a wrong one is refused before the card is looked for. A period
  // without entries gives an empty list.
  const { includes } = readPeriod(call.fields)
  const found = askedCard(call).account.entries.filter(({ at }) => includes(at))
  return [historyOf(call.session.customer, found)]
}
