/** What every new deposit has in common: it is paid from an account, authorised, and can be followed. */
import type { OpeningOffer, OpeningSetUp } from '../../../src/viewModels/serviceRequests/depositReplies'
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { Refusal, type Call, type Fields } from '../adapter'
import { readYes } from '../answers'
import { maturityDateOf, type Terms } from '../accounts/contracts'
import { askToAuthorise } from '../authorisation'
import type { Account, Customer } from '../customers'
import { dateText, today } from '../dates'
import { accountsOf, checkFunds, masked, numberedAccount } from '../ledger'
import { moneyText, RUPEES, writtenMoney, type Paise } from '../money'
import { fileRequest, type ServiceRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { readAmount } from '../transfers/orders'
import { depositRequestsOf, openDeposit, promisedBy, type Agreement, type DepositRequest } from './deposits'

export const listDebitAccounts = ({ session }: Call): Sent<OpeningSetUp>[] => [
  {
    account: accountsOf(session.customer, 'OPR').map(account => ({
      accountNumber: account.number,
      accountNumberMasked: masked(account.number),
      accountNickName: account.nickname,
      accountBalance: moneyText(account.balance),
    })),
  },
]

export const debitAccountOf = ({ session, fields }: Call): Account =>
  numberedAccount(session.customer, fields.debitAccount)

/** What is paid on the first day. */
export function readFirstPayment(call: Call, from: Account): Paise {
  const { entered, currency } = readAmount(call)
  if (currency !== RUPEES) throw new Refusal('Deposits are kept in rupees.')
  checkFunds(from, entered)
  return entered
}

export const readRetainNominee = ({ retainNominee }: Fields): boolean =>
  readYes(retainNominee, 'whether the nominee is the same')

/** The parts of a tenure. One that is left empty is none. */
export function readTenure(fields: Fields): { years: number; months: number; days: number } {
  const [years, months, days] = [fields.years, fields.months, fields.days].map((part = '') => {
    if (!/^\d{0,2}$/.test(part)) throw new Refusal('Please check how long the deposit is to run.')
    return Number(part)
  })
  return { years: years!, months: months!, days: days! }
}

/** What a deposit's state is called among all requests. */
export const STATUS = { PEN: 'Pending', CLO: 'Completed', FAL: 'Rejected' } as const

/** What a deposit is called among all requests. */
export const describeRequest = ({ type, from }: Agreement): string =>
  `${type === 'Recurring' ? 'Recurring' : 'Fixed'} deposit from ${from.number}`

/** The customer finds it among the requests from the moment at which it is authorised. */
function follow({ bank }: Call, customer: Customer, about: Pick<DepositRequest, 'terms' | 'agreement'>) {
  let kept: { request: DepositRequest; filed: ServiceRequest } | undefined
  return (state: DepositRequest['state'], opened?: Pick<DepositRequest, 'deposit' | 'terms'>) => {
    if (!kept) {
      const filed = fileRequest(bank, customer, describeRequest(about.agreement))
      const request = { id: filed.reference, at: filed.at, state, ...about }
      depositRequestsOf(customer).push(request)
      kept = { request, filed }
    }
    Object.assign(kept.request, { state, ...opened })
    kept.filed.status = STATUS[state]
  }
}

export interface Opening {
  kind: 'fixedDeposit' | 'recurringDeposit'
  terms: Omit<Terms, 'start'>
  agreement: Agreement
  /** For a company's approvers. */
  rows: Record<string, string>
  offer?: Sent<OpeningOffer>
  /** What the customer is told of the deposit once it is open. */
  describe(deposit: Account, maturity: { date: string; amount: string; rate: string }): ResponseRecord
}

/** Names what the deposit will yield, and opens it when that is authorised. It begins on the day on which it is opened. */
export function askToOpen(call: Call, { kind, terms, agreement, rows, offer, describe }: Opening) {
  const { bank, session } = call
  const { customer } = session
  const title = kind === 'fixedDeposit' ? 'Fixed deposit' : 'Recurring deposit'
  const rate = `${terms.rate.toFixed(2)}%`
  const maturityAmount = writtenMoney(promisedBy({ ...terms, start: today() }, agreement))
  const tell = follow(call, customer, { terms: { ...terms, start: today() }, agreement })
  let opened: ResponseRecord = {}
  let deposit: Account | undefined

  return askToAuthorise(
    call,
    {
      kind,
      auth: 'Transaction Password',
      matter: {
        type: 'SR',
        title,
        rows: { ...rows, 'Interest rate': rate, 'Maturity amount': maturityAmount },
      },
      onWait: () => tell('PEN'),
      onRejection: () => tell('FAL'),
      carryOut() {
        const begun = { ...terms, start: today() }
        deposit = openDeposit(bank, customer, begun, agreement)
        tell('CLO', { deposit, terms: { ...begun } })
        const date = dateText(customer, maturityDateOf(begun))
        opened = describe(deposit, { date, amount: maturityAmount, rate })
        return `The ${title.toLowerCase()} is open. Its account number is ${deposit.number}.`
      },
      stands: () => !deposit?.isClosed,
      answer: successMessage => [{ ...opened, successMessage }],
    },
    { interestRate: rate, rateInterest: rate, maturityAmt: maturityAmount, ...offer },
  )
}
