/*
 * Offers the types of debit card, describes one, and takes an application for it. The preview
 * reads the form and checks the funds, and carryOut files a request once that is authorised. The
 * fee is booked and the card issued in the work handed to that request, which is done on a later
 * day. Until then the customer has neither paid nor got a card.
 */
import type {
  CardTypeDetails,
  NewCardOffer,
  NewCardRequest,
} from '../../../src/viewModels/serviceRequests/newDebitCardReplies'
import { Refusal, type Call } from '../adapter'
import { readChoice, readText } from '../answers'
import { askToAuthorise, type Request } from '../authorisation'
import { accountMeant, offerAccounts } from '../debitCards/forms'
import { issueDebitCard } from '../identity/cards'
import { accountName, book, checkFunds } from '../ledger'
import { paise, writtenMoney } from '../money'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'

/**
 * The same amount goes into the name and into the fee, so what the pages show and what is booked
 * can't differ.
 */
const GOLD_FEE = paise('250')

/** The longer one is valid, the more it costs. What it costs is in its name, which every page shows. */
const TYPES = {
  CLASSIC: { name: 'Classic', fee: 0n, years: 5 },
  GOLD: { name: `Gold, ${writtenMoney(GOLD_FEE)}`, fee: GOLD_FEE, years: 10 },
}
type TypeIndex = keyof typeof TYPES
/**
 * These keys are the codes that forms send back, in the order in which the types are offered. Case
 * matters: GOLD is accepted and Gold is refused.
 */
const INDEXES = Object.keys(TYPES) as TypeIndex[]

const readType = ({ fields }: Call) => TYPES[readChoice(INDEXES, fields.cardTypeIndex, 'a card')]

export const offerNewCard = ({ session }: Call): Sent<NewCardOffer>[] => [
  {
    accountDetailsList: offerAccounts(session.customer),
    cardTypeList: INDEXES.map(index => ({ cardType: TYPES[index].name, cardTypeIndex: index })),
  },
]

/**
 * For GOLD this gives three lines: the name with the fee, that it is paid once, and that the card
 * is valid for 10 years. The fee of CLASSIC is 0n, which counts as false, so that card costs
 * nothing.
 */
export function describeCardType(call: Call): Sent<CardTypeDetails>[] {
  const { name, fee, years } = readType(call)
  const price = fee ? 'You pay once, when it is made.' : 'It costs nothing.'
  return [{ cardDetails: `${name}\n${price}\nIt is valid for ${years} years.` }]
}

/**
 * The refusal below writes this number out again, so both have to change together.
 */
const LONGEST_NAME = 32

/** The name on the card, into which a machine presses it. */
function readPrintedName({ fields }: Call): string {
  const name = readText(fields.nameOnCard, 'the name on the card')
  // The first character has to be a letter; spaces, dots, apostrophes and hyphens may follow. A
  // letter with an accent is refused.
  if (name.length > LONGEST_NAME || !/^[A-Za-z][A-Za-z .'-]*$/.test(name)) {
    throw new Refusal('Please write the name on the card with at most 32 letters from A to Z.')
  }
  return name
}

export function askForNewCard(call: Call) {
  const { bank, session } = call
  const { customer } = session
  const account = accountMeant(call)
  const { name: cardType, fee, years } = readType(call)
  const nameOnCard = readPrintedName(call)
  // This refuses early, before the customer is asked to authorise anything. It holds no money
  // back, so the same check is made again later.
  checkFunds(account, fee)

  const details: Sent<NewCardRequest> = {
    accountNickName: account.nickname,
    accountNumber: account.number,
    ...{ nameOnCard, cardType },
    requestMode: 'F',
  }
  const request: Request = {
    kind: 'newCard',
    auth: 'SMS OTP',
    matter: {
      type: 'SR',
      title: 'New debit card',
      rows: { Account: accountName(account), 'Name on the card': nameOnCard, 'Card type': cardType },
    },
    carryOut() {
      const { reference } = fileRequest(bank, customer, `New debit card for ${account.number}`, () => {
        // The balance may have fallen since the application. An error here rejects the request
        // before the fee is booked or a card is made, so the check has to stay first.
        checkFunds(account, fee)
        // A fee of 0n is skipped, so a Classic card leaves no entry in the account.
        if (fee) book(account, -fee, 'Debit card')
        issueDebitCard(customer, account, nameOnCard, years)
      })
      return `Your card will be sent tomorrow, and its PIN in a letter of its own. Your reference number is ${reference}.`
    },
    stands: () => true,
    answer: successMessage => [{ ...details, successMessage }],
  }
  return askToAuthorise(call, request, details)
}
