/*
 * Lets a customer ask somebody else for money by UPI. The wish is read and checked the same way
 * for the preview and for the submission, and then stored with the bank's other requests. Each
 * session remembers the last one it sent, which tells a resend after a lost reply from a second
 * request for the same thing.
 */
import dayjs from 'dayjs'
import { Refusal, type Call } from '../adapter'
import { readText } from '../answers'
import { dateText, readSentDay, today } from '../dates'
import { moneyText, typedPaise, writtenMoney } from '../money'
import type { Session } from '../Sessions'
import { perSession } from '../state'
import {
  answerSuccess,
  collectRequestsOf,
  nameParty,
  nextNumbers,
  ownAddress,
  partyOf,
  type CollectRequest,
} from '../upi/upi'
import { otherParty } from '../upiAddresses/addresses'

/** In days: how long somebody who is asked may take. */
const LATEST_ANSWER = 45

/**
 * What the customer decides. The numbers are added on storing, and the answer comes from the payer
 * later.
 */
type Wish = Omit<CollectRequest, 'id' | 'reference' | 'answer'>

function readWish(call: Call): Wish {
  const { session, fields } = call
  const { customer } = session
  // The customer is the payee here, since the money is to come to them.
  const payee = partyOf(customer, ownAddress(customer, fields.toIndex, fields.vpaId))
  const payer = otherParty(call, fields.fromAddress)
  if (payer.holder === customer) throw new Refusal('This UPI address is your own. Please ask somebody else.')
  const amount = typedPaise(fields.amount ?? '')
  if (amount <= 0n) throw new Refusal('Please enter an amount.')
  const expires = readSentDay(fields.expiryDate)
  // Today is allowed, and so is the 45th day after it: on 11 March the latest choice is 25 April,
  // and 26 April is refused.
  if (expires < today() || dayjs(expires).diff(today(), 'day') > LATEST_ANSWER) {
    throw new Refusal(`Please choose a day within the next ${LATEST_ANSWER} days.`)
  }
  return { payer, payee, amount, expires, remarks: readText(fields.remarks, 'what the money is for') }
}

/**
 * Two wishes are the same if all five parts agree. The date goes in as a number, and a different
 * note is enough to make another wish.
 */
const contentOf = ({ payer, payee, amount, expires, remarks }: Wish) =>
  [payer.address, payee.address, amount, expires.getTime(), remarks].join('\n')

const wordsOn = ({ customer }: Session, { amount, payer, expires }: Wish) =>
  `asked ${payer.name} for ${writtenMoney(amount)}. They can pay until ${dateText(customer, expires)}.`

/** What a session has asked for last. Who sends it once more has lost the reply. */
const lastAsked = perSession(() => ({ content: '' }))

/** The customer begins another request, which may be for the same. */
export const beginAsking = (session: Session) => void (lastAsked(session).content = '')

/** Nobody is asked twice for the same while they can still answer. */
function refuseRepeated({ bank, session }: Call, wish: Wish): void {
  // Expiry needs no test of its own: the date is part of the content, and a new wish can't have a
  // day that is past.
  const isSame = (one: CollectRequest) => !one.answer && contentOf(one) === contentOf(wish)
  if (!collectRequestsOf(bank).some(isSame)) return
  throw new Refusal(
    `You have already ${wordsOn(session, wish)} To ask for as much once more, change the note.`,
  )
}

/** Names who would be asked. */
export function checkWish(call: Call) {
  // Opening the preview ends the last request, so asking for the same again is now met by
  // refuseRepeated instead of being taken as a resend.
  beginAsking(call.session)
  const wish = readWish(call)
  refuseRepeated(call, wish)
  return [{ ...nameParty(wish.payer), amount: moneyText(wish.amount) }]
}

export function askForMoney(call: Call) {
  const { bank, session } = call
  const wish = readWish(call)
  const last = lastAsked(session)
  // A resend skips the block and gets the same words, with nothing stored twice. This must be
  // tested before refuseRepeated, which would refuse the resend because of the request it has just
  // made.
  if (last.content !== contentOf(wish)) {
    refuseRepeated(call, wish)
    collectRequestsOf(bank).push({ ...nextNumbers(bank), ...wish })
    last.content = contentOf(wish)
  }
  return answerSuccess(`You have ${wordsOn(session, wish)}`)
}
