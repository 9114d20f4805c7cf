/** Cash that a customer draws at one of the bank's machines without the card. */
import dayjs from 'dayjs'
import type { CardLists } from '../../../src/viewModels/serviceRequests/CardBlocking'
import type { Drawable } from '../../../src/viewModels/serviceRequests/CardlessCash'
import { Refusal, RefusalForNow, type Call } from '../adapter'
import { askToAuthorise } from '../authorisation'
import { offerFor, settingsOf } from '../cardLimits/settings'
import type { Account, Customer } from '../customers'
import { beginJourney, continueJourney, refuseAnswer } from '../identity/journeys'
import { book, checkFunds, numberedAccount, sumOf } from '../ledger'
import { paise, typedPaise, writtenMoney, type Paise } from '../money'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { perAccount } from '../state'
import { accountsWithCards, debitCardsOf, listMasked } from './cards'

const LEAST = paise('1000')
const MOST = paise('10000')
const STEP = paise('100')

/**
 * Withdrawals are remembered by account and not by card, so the cards of one account share what is
 * left for the day.
 */
const drawnFrom = perAccount<{ at: Date; amount: Paise }[]>(() => [])

/** What can still be drawn today. The card's own limit and switch for machines hold here too. */
function leftToday(customer: Customer, account: Account): Paise {
  // A card with its machine switch off adds no limit, and one without a limit of its own takes the
  // standard of its offer.
  const limits = debitCardsOf(customer, account)
    .filter(card => settingsOf(card).on.has('atmDomFlag'))
    .map(card => settingsOf(card).limits.ATM ?? offerFor(card).ATM.standard)
  const drawn = sumOf(drawnFrom(account).filter(({ at }) => dayjs(at).isSame(dayjs(), 'day')))
  // The highest limit counts, not the sum. With limits of 20,000 and 10,000 and 10,000 drawn
  // today, 10,000 are left. Without a usable card the start value 0n stands.
  const left = limits.reduce((most, limit) => (limit > most ? limit : most), 0n) - drawn
  // A limit that was lowered, or a card blocked, after a withdrawal would otherwise give a
  // negative rest.
  return left > 0n ? left : 0n
}

function check(customer: Customer, account: Account, amount: Paise): void {
  // Amounts are whole paise, so a remainder of 0n is falsy: 1,050.00 is 105000n, leaves 5000n and
  // is refused.
  if (amount < LEAST || amount > MOST || amount % STEP) {
    throw new Refusal(`Please enter a full hundred between ${writtenMoney(LEAST)} and ${writtenMoney(MOST)}.`)
  }
  checkFunds(account, amount)
  const left = leftToday(customer, account)
  if (amount > left) throw new RefusalForNow(`You can withdraw ${writtenMoney(left)} more today.`)
}

function readWithdrawal({ session: { customer }, fields }: Call) {
  const account = numberedAccount(customer, fields.accountNumber)
  const amount = typedPaise(fields.amount ?? '')
  check(customer, account, amount)
  return { account, amount }
}

const KIND = 'drawCash'

/**
 * This has to be the first call: `askToDraw` continues the journey that begins here. Without a
 * usable card the list throws, and no journey begins.
 */
export function listCashAccounts(call: Call): Sent<CardLists>[] {
  const { customer } = call.session
  const account = listMasked(accountsWithCards(customer))
  beginJourney(call, KIND, customer)
  return [{ account }]
}

export function showDrawable({ session, fields }: Call): Sent<Drawable>[] {
  const account = numberedAccount(session.customer, fields.accountNumber)
  return [
    {
      availBalDesc: `Available balance: ${writtenMoney(account.balance)}`,
      availLimitDesc: `You can withdraw ${writtenMoney(leftToday(session.customer, account))} today.`,
    },
  ]
}

export function checkWithdrawal(call: Call) {
  readWithdrawal(call)
  return [{}]
}

/** With the PIN and a code it is the same as with the card, so nobody has to approve it in a company either. */
export function askToDraw(call: Call) {
  const journey = continueJourney(call, KIND)
  const { bank, session, fields } = call
  const { customer } = session
  // The form is read before the PIN, so a wrong amount costs no attempt at the PIN.
  const { account, amount } = readWithdrawal(call)
  // Any card of the account will do.
  if (!debitCardsOf(customer, account).some(({ pin }) => pin === fields.cardPin)) {
    refuseAnswer(call, journey, 'PIN')
  }
  const written = writtenMoney(amount)
  // Filled in by `carryOut`, as the reference exists only once the request is filed; `answer`
  // reads it from here.
  let txnRefNo = ''
  return askToAuthorise(call, {
    kind: KIND,
    auth: 'SMS OTP',
    isCodeLater: true,
    matter: `Cash without a card: ${written}`,
    carryOut() {
      // Checked anew, because the balance, the limit or the card may have changed since the
      // preview.
      check(customer, account, amount)
      txnRefNo = fileRequest(bank, customer, `Cash without a card: ${written}`).reference
      book(account, -amount, `Cash without a card ${txnRefNo}`)
      // Noted after the booking, so a booking that throws uses up nothing of the day's limit.
      drawnFrom(account).push({ at: new Date(), amount })
      return `${written} are ready at all our machines. Enter the reference number and the PIN of your card there.`
    },
    stands: () => true,
    answer: cardlessSuccess => [{ cardlessSuccess, txnRefNo }],
  })
}
