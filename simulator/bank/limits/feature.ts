/*
 * Shows a customer's daily payment limit and lets them change it. A change is read and checked
 * first, then wrapped in a request that askToAuthorise puts to the customer. The new limit is
 * stored only when that request is carried out, in the same record that limitOf reads.
 */
import type { TransactionLimits } from '../../../src/viewModels/serviceRequests/TransactionLimit'
import { Refusal, type Call } from '../adapter'
import { askToAuthorise, authorises, type Request } from '../authorisation'
import type { Feature } from '../Feature'
import type { Customer } from '../customers'
import { barredMoney, typedPaise, writtenMoney, type Paise } from '../money'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { choiceOf, limitOf, offerFor } from './limits'

function limitsOf(customer: Customer): Sent<TransactionLimits> {
  const { usual, highest } = offerFor(customer)
  // Without a choice of the customer's own, the overall limit is given as zero, whereas limitOf
  // falls back to the usual one.
  return {
    overall_user_limits: barredMoney(choiceOf(customer).limit ?? 0n),
    default_user_limits: barredMoney(usual),
    max_user_limits: barredMoney(highest),
  }
}

function readLimit({ session, fields }: Call): Paise {
  const { newLimit = '' } = fields
  const { highest } = offerFor(session.customer)
  const limit = typedPaise(newLimit)
  // A limit of 0n is falsy too, so zero is refused along with text that gives no amount. The
  // highest limit itself is allowed.
  if (!limit || limit > highest) {
    throw new Refusal(`Please choose a limit of up to ${writtenMoney(highest)}.`)
  }
  return limit
}

/** Who wants to send more has to have the phone at hand as well. */
function askToChange(call: Call) {
  const { bank, session } = call
  const { customer } = session
  const limit = readLimit(call)
  // The comparison is with the limit in force, chosen or usual. A retail customer who never chose
  // has 500000: asking for 600000 takes a code by SMS, while 400000, or 500000 again, takes the
  // transaction password.
  const request: Request = {
    kind: 'changeLimit',
    auth: limit > limitOf(customer) ? 'SMS OTP' : 'Transaction Password',
    matter: { type: 'SR', title: 'Daily payment limit', rows: { 'New limit': writtenMoney(limit) } },
    carryOut() {
      choiceOf(customer).limit = limit
      fileRequest(bank, customer, `Daily payment limit of ${writtenMoney(limit)}`)
      return `You can now send up to ${writtenMoney(limit)} a day.`
    },
    answer: successMessage => [{ successMessage }],
  }
  // The first record is the question itself and the others are passed on as they came, so only the
  // first carries the flag.
  const [asking, ...rules] = askToAuthorise(call, request)
  // The page for a code has no room for approvers or a second proof.
  const asksOnlyForCode = request.auth === 'SMS OTP' && !rules.length && !asking!.authorization_action
  return [{ ...asking, asksOnlyForCode }, ...rules]
}

export const limits = {
  optionalMembers: ['asksOnlyForCode'],
  adapters: {
    TransactionLimitService: ({ session }) => [limitsOf(session.customer)],
    TransactionLimitPreviewService: askToChange,
    TransactionLimitSubmitService: authorises('changeLimit'),
  },
  stubs({ ask }) {
    ask('TransactionLimitPreviewService', { newLimit: '600000' })
  },
} satisfies Feature
