/*
 * Takes applications for credit cards. The lists of incomes, occupations and card types serve
 * twice: `offerCards` sends them out, and `askForCard` looks up the codes that come back. A valid
 * application becomes a request to authorise, and carrying that out files it for an officer. The
 * card itself is made by `issueCard`, which is handed over with the filed request.
 */
import type {
  CardApplication,
  CreditCardOffer,
} from '../../../src/viewModels/serviceRequests/applicationReplies'
import { yearsSince } from '../../../src/utils/format/ages'
import { Refusal, type Call } from '../adapter'
import { readText } from '../answers'
import { askToAuthorise, type Request } from '../authorisation'
import type { Bank } from '../Bank'
import { allCreditCardsOf, openCreditCard } from '../creditCards/cards'
import type { Customer } from '../customers'
import { dateText, readDay, today } from '../dates'
import { CARD_PIN, cardsOf, CVV, type Card } from '../identity/cards'
import { paise } from '../money'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { perBank } from '../state'
import { checkPostalCode } from './answers'

/** Rupees a month, and the limit of a card that goes with them. */
const INCOMES = [
  { code: '1', text: '0 – 25,000', limit: paise('40000') },
  { code: '2', text: '25,000 – 50,000', limit: paise('100000') },
  { code: '3', text: '50,000 – 1,00,000', limit: paise('200000') },
  { code: '4', text: '1,00,000 +', limit: paise('400000') },
]
const OCCUPATIONS = [
  { code: 'FARM', text: 'Farming' },
  { code: 'EMPL', text: 'Employed' },
  { code: 'SELF', text: 'Own business' },
  { code: 'RETD', text: 'Retired' },
  { code: 'OTHR', text: 'Other' },
]
const CARD_TYPES = [
  { code: 'CLA', text: 'Classic' },
  { code: 'KIS', text: 'Kisan Gold' },
]

export const offerCards = (): Sent<CreditCardOffer>[] => [
  {
    country: [{ content: 'India', value: 'IN' }],
    incomeList: INCOMES.map(({ code, text }) => ({ income: text, incomeDescriptionCode: code })),
    occupationList: OCCUPATIONS.map(({ code, text }) => ({
      occupation: text,
      occupationDescriptionCode: code,
    })),
    cardTypeList: CARD_TYPES.map(({ code, text }) => ({ cardType: text, cardTypeDescriptionCode: code })),
  },
]

/**
 * Returns the whole row, so one code gives the caller both the text to show and, for an income,
 * the limit. Income '2' gives '25,000 – 50,000' and a limit of 100000 rupees. A missing or unknown
 * code is refused, with `what` completing the sentence.
 */
function readCode<Row extends { code: string }>(rows: Row[], code: string | undefined, what: string): Row {
  const found = rows.find(row => row.code === code)
  if (!found) throw new Refusal(`Please choose ${what}.`)
  return found
}

/**
 * Sixteen digits, yet below `Number.MAX_SAFE_INTEGER` (about 9.007 × 10^15), so counting up by one
 * stays exact. A longer start value would need a bigint.
 */
const numbers = perBank(() => ({ next: 4_559_200_010_003_001 }))

/** Gives out a card, which comes by post and can be used at once, as all credit cards can. */
function issueCard(bank: Bank, customer: Customer, name: string, type: string, limit: bigint): void {
  const cards = allCreditCardsOf(customer)
  const card: Card = {
    kind: 'CREDIT',
    state: 'active',
    accountNumber: '',
    number: String(numbers(bank).next++),
    name,
    expiryMonth: '08',
    expiryYear: String(today().getFullYear() + 6),
    cvv: CVV,
    pin: CARD_PIN,
  }
  // The card is entered in two places: itself among the customer's cards, and in the list of
  // credit cards as what `openCreditCard` makes of it. Both are needed for it to count as a card
  // and as a credit account.
  cardsOf(customer).push(card)
  cards.push(openCreditCard(customer, card, { nickname: type, type, limit }))
}

export function askForCard(call: Call) {
  const { bank, session, fields } = call
  const { customer } = session
  const name = readText(fields.name, 'the name for the card')
  const birthday = readDay(fields.day, fields.month, fields.year)
  // Someone whose age comes out as 18 is accepted; 17 is refused.
  if (yearsSince(birthday) < 18) throw new Refusal('You can have a credit card from the age of 18 on.')
  const income = readCode(INCOMES, fields.income, 'your monthly income')
  const occupation = readCode(OCCUPATIONS, fields.occupation, 'your occupation')
  const type = readCode(CARD_TYPES, fields.cardType, 'the kind of card')
  const mailingAddress = checkPostalCode(readText(fields.address, 'the address'))

  // Used twice, in the reply to the preview and in the final answer, so both show the same texts.
  // These are the readable texts of the rows, not their codes.
  const details: Sent<CardApplication> = {
    name,
    dateOfBirth: dateText(customer, birthday),
    income: income.text,
    occupation: occupation.text,
    cardType: type.text,
    mailingAddress,
  }
  const request: Request = {
    kind: 'newCreditCard',
    auth: 'Transaction Password',
    matter: {
      type: 'SR',
      title: 'New credit card',
      rows: { Name: name, 'Kind of card': type.text, 'Sent to': mailingAddress },
    },
    carryOut() {
      // No card exists after this step. The function passed here issues it, with the name, type
      // and limit fixed when the application was entered.
      const { reference } = fileRequest(bank, customer, `New credit card, ${type.text}`, () =>
        issueCard(bank, customer, name, type.text, income.limit),
      )
      return `An officer of the bank will look at your application. Your reference number is ${reference}.`
    },
    stands: () => true,
    answer: successMessage => [{ ...details, successMessage }],
  }
  return askToAuthorise(call, request, details)
}
