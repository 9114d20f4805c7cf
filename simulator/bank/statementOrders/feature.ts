/*
 * Lets a customer order regular account statements: it offers the choices, checks the filled-in
 * form and files the order once it is authorised. The preview turns the fields into an order and
 * hands it to `askToAuthorise`; the submit adapter takes the authorisation for the same kind,
 * `orderStatements`. The account has no new order until the filed request is worked off, and
 * `sendStatements` then works from what is stored there.
 */
import dayjs from 'dayjs'
import type {
  StatementOffer,
  StatementOrder,
  StatementResult,
} from '../../../src/viewModels/serviceRequests/AccountStatement'
import { Refusal, type Call } from '../adapter'
import { readChoice } from '../answers'
import { askToAuthorise, authorises } from '../authorisation'
import type { Customer } from '../customers'
import { dateText, readDay, today } from '../dates'
import type { Feature } from '../Feature'
import { COUNTRIES, detailsOf } from '../identity/people'
import { accountOf, accountsOf, indexOf } from '../ledger'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { FREQUENCIES, orderStatements, sendStatements } from './orders'

/** The ways to send a statement, by their codes. */
const MODES = { E: 'Email', P: 'Post', B: 'Both' } as const
const CODES = ['E', 'P', 'B'] as const

function addressOf(customer: Customer): string {
  const { addressee, address, city, postalCode, state, country } = detailsOf(customer)
  // City and postal code share one part, as in "Palakkad 678001, Kerala, India".
  return [addressee, address, `${city} ${postalCode}`, state, COUNTRIES[country]].join(', ')
}

const offer = ({ session: { customer } }: Call): Sent<StatementOffer>[] => [
  {
    accountsList: accountsOf(customer, 'OPR').map(account => ({
      accountNumber: account.number,
      accountNickName: account.nickname,
      index: indexOf(customer, account),
    })),
    statementfrequencyList: Object.entries(FREQUENCIES).map(([value, { name }]) => ({
      content: name,
      value,
    })),
    dispatchMode: CODES.map(value => ({ value })),
    address: addressOf(customer),
  },
]

function readOrder({ session: { customer }, fields }: Call) {
  const { accountIndex, date, month, year, email = '' } = fields
  const account = accountOf(customer, 'OPR', accountIndex)
  const frequency = readChoice(['M', 'Q', 'H', 'Y'] as const, fields.frequency, 'how often to send them')
  // From here on the mode is the word and not the code: "B" has become "Both", and the checks
  // below compare words.
  const mode = MODES[readChoice(CODES, fields.dispatchMode, 'how to send them')]
  const start = readDay(date, month, year)
  if (start < today()) throw new Refusal('The date must not be in the past.')
  // "Email" and "Both" need an address with a dot after the @, so "a@b" is refused. For "Post" the
  // field is neither checked nor kept.
  if (mode !== 'Post' && !/^[^\s@]+@[^\s@]+\.\w+$/.test(email))
    throw new Refusal('Please check the e-mail address.')
  // Spreading `false` adds nothing, so the order holds just the addresses that its mode uses:
  // "Both" has two, "Post" has the postal one. `sendStatements` sends to whichever are present, so
  // an address left in by mistake would be used.
  return {
    account,
    mode,
    order: {
      frequency,
      start,
      ...(mode !== 'Post' && { email }),
      ...(mode !== 'Email' && { address: addressOf(customer) }),
    },
  }
}

function askToOrder(call: Call) {
  const { bank, session } = call
  const { customer } = session
  const { account, mode, order } = readOrder(call)
  const { email, address } = order
  const frequency = FREQUENCIES[order.frequency].name
  const start = dateText(customer, order.start)
  const known = { depatchMode: mode, email, address }
  const preview: Sent<StatementOrder> = {
    ...known,
    accountNumber: account.number,
    selectedFreq: frequency,
    userEnteredDate: start,
  }
  return askToAuthorise(
    call,
    {
      kind: 'orderStatements',
      auth: 'Transaction Password',
      matter: {
        type: 'SR',
        title: 'Account statements',
        rows: { Account: account.number, 'How often': frequency, From: start, 'Sent by': mode },
      },
      carryOut() {
        // The callback runs when the request is worked off, not when the customer authorises it.
        // It replaces an earlier order of the account and empties the list of statements sent.
        const { reference } = fileRequest(bank, customer, `Statements for ${account.number}`, () =>
          orderStatements(account, order),
        )
        return `An officer will set up your statements. Your reference number is ${reference}.`
      },
      answer: (words): Sent<StatementResult>[] => [
        { ...known, accountStatementResponse: words, frequency, statementDate: start },
      ],
    },
    preview,
  )
}

export const statementOrders = {
  adapters: {
    StatementOrderInitService: offer,
    StatementOrderPreviewService: askToOrder,
    StatementOrderSubmitService: authorises('orderStatements'),
  },
  optionalMembers: ['accountNickName'],
  catchUp: sendStatements,
  stubs({ ask }) {
    // Today is given as the form sends it, in parts without leading zeros: 31 January 2026 becomes
    // "31", "1" and "2026".
    const [date, month, year] = dayjs().format('D M YYYY').split(' ')
    const order = { accountIndex: 0, frequency: 'Q', date, month, year }
    ask('StatementOrderPreviewService', { ...order, dispatchMode: 'B', email: 'meera@example.com' })
  },
} satisfies Feature
