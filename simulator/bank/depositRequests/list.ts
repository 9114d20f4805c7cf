import dayjs from 'dayjs'
import type { DepositRequest as RequestRecord } from '../../../src/viewModels/services/DepositRequests'
import { maturityDateOf } from '../accounts/contracts'
import { Refusal, type Call } from '../adapter'
import type { Account, Customer } from '../customers'
import { dateText, readPeriod } from '../dates'
import { depositRequestsOf, promisedBy, type DepositRequest } from '../deposits/deposits'
import { accountName } from '../ledger'
import { writtenMoney } from '../money'
import type { Sent } from '../sparse'

/** It may have been opened days after it was asked for, and been renewed since. */
function openedRecord(customer: Customer, { terms, agreement }: DepositRequest, deposit: Account) {
  const opened = { ...terms, start: deposit.entries[0]!.at }
  return {
    fdAccountNo: accountName(deposit),
    accountOpenDate: dateText(customer, opened.start),
    maturityDate: dateText(customer, maturityDateOf(opened)),
    maturityValue: writtenMoney(promisedBy(opened, agreement)),
  }
}

function recordOf(customer: Customer, request: DepositRequest): Sent<RequestRecord> {
  const { id, at, state, terms, agreement, deposit } = request
  return {
    FTXN_ID: id,
    REQUEST_DATE: `${dateText(customer, at)} ${dayjs(at).format('HH:mm')}`,
    FORM_REQ_STATE: state,
    customerName: customer.name,
    debitAccountNumber: accountName(agreement.from),
    fdAmount: writtenMoney(terms.instalment ?? terms.amount),
    fdDurationYear: String(Math.floor(terms.months / 12)),
    fdDurationMonth: String(terms.months % 12),
    fdDurationDay: String(terms.days ?? 0),
    InterestRate: `${terms.rate.toFixed(2)}%`,
    ...(deposit && openedRecord(customer, request, deposit)),
  }
}

const isRecurring = ({ agreement }: DepositRequest) => agreement.type === 'Recurring'

/** The fixed or the recurring deposits that were asked for in a period, the latest first. */
export function listDepositRequests({ session: { customer }, fields }: Call) {
  const { callModeForFdRd: mode } = fields
  if (mode !== '1' && mode !== '2') throw new Refusal('Please choose fixed or recurring deposits.')
  const { includes } = readPeriod(fields)
  const found = depositRequestsOf(customer)
    .filter(request => isRecurring(request) === (mode === '2') && includes(request.at))
    .sort((one, other) => +other.at - +one.at)
  return [{ fdAccountList: found.map(request => recordOf(customer, request)) }]
}
