import dayjs from 'dayjs'
import { Refusal, type Call } from '../adapter'
import { readText } from '../answers'
import { dateText, readDay, today } from '../dates'
import { typedPaise, writtenMoney } from '../money'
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

type Wish = Omit<CollectRequest, 'id' | 'reference' | 'answer'>

function readWish(call: Call): Wish {
  const { session, fields } = call
  const { customer } = session
  const payee = partyOf(customer, ownAddress(customer, fields.toIndex))
  const payer = otherParty(call, fields.fromAddress)
  if (payer.holder === customer) throw new Refusal('This UPI address is your own. Please ask somebody else.')
  const amount = typedPaise(fields.amount ?? '')
  if (amount <= 0n) throw new Refusal('Please enter an amount.')
  const expires = readDay(fields.expiryDay, fields.expiryMonth, fields.expiryYear)
  if (expires < today() || dayjs(expires).diff(today(), 'day') > LATEST_ANSWER) {
    throw new Refusal(`Please choose a day within the next ${LATEST_ANSWER} days.`)
  }
  return { payer, payee, amount, expires, remarks: readText(fields.remarks, 'what the money is for') }
}

/** Names who would be asked. */
export const checkWish = (call: Call) => [nameParty(readWish(call).payer)]

const contentOf = ({ payer, payee, amount, expires, remarks }: Wish) =>
  [payer.address, payee.address, amount, expires.getTime(), remarks].join('\n')

/** Who asks for the same again before it is answered may have lost the reply: nobody is asked twice, and it is said. */
export function askForMoney(call: Call) {
  const { bank, session } = call
  const wish = readWish(call)
  const { amount, payer, expires } = wish
  const asked = `asked ${payer.name} for ${writtenMoney(amount)}. They can pay until ${dateText(session.customer, expires)}.`
  const requests = collectRequestsOf(bank)
  if (requests.some(one => !one.answer && contentOf(one) === contentOf(wish))) {
    return answerSuccess(`You have already ${asked} To ask for as much once more, change the remarks.`)
  }
  requests.push({ ...nextNumbers(bank), ...wish })
  return answerSuccess(`You have ${asked}`)
}
