/*
 * Answers which deposits a customer has asked for, fixed or recurring, within a period.
 * `listDepositRequests` reads the mode and the period, filters and sorts the customer's requests,
 * and `recordOf` writes each as texts for the app.
 */
import type { DepositRequest as RequestRecord } from '../../../src/viewModels/serviceRequests/DepositRequests'
import { maturityDateOf } from '../accounts/contracts'
import type { Call } from '../adapter'
import { readChoice } from '../answers'
import type { Customer } from '../customers'
import { dateText, momentText, readSentPeriod } from '../dates'
import { depositRequestsOf, promisedBy, type DepositRequest } from '../deposits/deposits'
import { accountName } from '../ledger'
import { writtenMoney } from '../money'
import type { Sent } from '../sparse'

/**
 * The term is split for display: 18 months and 10 days become "1", "6" and "10". A recurring
 * deposit shows its instalment as the amount. Number, dates and maturity value are added only once
 * a deposit exists, so waiting and refused requests go without them.
 */
function recordOf(customer: Customer, request: DepositRequest): Sent<RequestRecord> {
  const { id, at, state, terms, agreement, deposit } = request
  return {
    FTXN_ID: id,
    REQUEST_DATE: momentText(customer, at),
    FORM_REQ_STATE: state,
    customerName: customer.name,
    debitAccountNumber: accountName(agreement.from),
    fdAmount: writtenMoney(terms.instalment ?? terms.amount),
    fdDurationYear: String(Math.floor(terms.months / 12)),
    fdDurationMonth: String(terms.months % 12),
    fdDurationDay: String(terms.days ?? 0),
    InterestRate: `${terms.rate.toFixed(2)}%`,
    ...(deposit && {
      fdAccountNo: deposit.number,
      accountOpenDate: dateText(customer, terms.start),
      maturityDate: dateText(customer, maturityDateOf(terms)),
      maturityValue: writtenMoney(promisedBy(terms, agreement)),
    }),
  }
}

const isRecurring = ({ agreement }: DepositRequest) => agreement.type === 'Recurring'

/** The fixed or the recurring deposits that were asked for in a period, the latest first. */
export function listDepositRequests({ session: { customer }, fields }: Call) {
  // A missing or unknown mode is refused, not taken as one of the two.
  const mode = readChoice(['1', '2'], fields.callModeForFdRd, 'fixed or recurring deposits')
  const { includes } = readSentPeriod(fields)
  // `filter` makes a new array, so sorting it leaves the customer's own list in its order.
  const found = depositRequestsOf(customer)
    .filter(request => isRecurring(request) === (mode === '2') && includes(request.at))
    .sort((one, other) => +other.at - +one.at)
  return [{ fdAccountList: found.map(request => recordOf(customer, request)) }]
}
