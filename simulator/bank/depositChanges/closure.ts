/*
 * Closes a deposit before its end and pays it into an account of the customer. `closureOf` works
 * out the amount for the penalty shown, for the request and once more when the code arrives, so
 * the three follow one calculation. The amount shown has to come back unchanged with the request,
 * and at the end it is the least that is paid.
 */
import dayjs from 'dayjs'
import type {
  ClosableDeposits,
  ClosureAccounts,
  ClosurePenalty,
  ClosureResult,
} from '../../../src/viewModels/serviceRequests/depositChangeReplies'
import { amountIn } from '../../../src/utils/format/amounts'
import { maturityDateOf, valueOn } from '../accounts/contracts'
import { Refusal, type Call } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import type { Customer } from '../customers'
import { dateText, today } from '../dates'
import {
  closeDeposit,
  courseOf,
  interestByDay,
  missingOf,
  promisedBy,
  settleInterest,
  taxOn,
} from '../deposits/deposits'
import { rateFor } from '../deposits/rates'
import { accountName, accountsOf, masked, numberedAccount } from '../ledger'
import { moneyText, typedPaise, writtenMoney, type Paise } from '../money'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { changeableDeposit, changeableDeposits } from './changeable'

/** Per cent a year less than for a deposit that was only meant to last so long. */
const PENALTY = 1
/** Who closes a deposit sooner gets no interest. */
const LEAST_DAYS = 7

const offerAccounts = (customer: Customer) =>
  accountsOf(customer, 'OPR').map(account => ({
    accountNumberMasked: masked(account.number),
    accountID: account.number,
    accountNickName: account.nickname,
  }))

export const offerToClose = ({
  session: { customer },
}: Call): [Sent<ClosureAccounts>, Sent<ClosableDeposits>] => {
  const account = offerAccounts(customer)
  // Without an account to pay into, the closure could not be finished, so it is refused before a
  // deposit is chosen.
  if (!account.length) {
    throw new Refusal('We pay deposits into a savings or current account. Please open one first.')
  }
  const otherAccount = changeableDeposits(customer).map(deposit => ({
    accountNumber: masked(deposit.number),
    accountNumberUnmasked: deposit.number,
    accountNickName: deposit.nickname,
  }))
  return [{ account }, { otherAccount }]
}

export function showHolder({ session: { customer }, fields }: Call): Sent<ClosureAccounts>[] {
  // Called for its refusal alone: the number must name a deposit that can be changed.
  changeableDeposit(customer, fields.depositAccount)
  return [{ account: offerAccounts(customer), fdAccountName: customer.name }]
}

/** What a deposit yields when it is closed today, and how much of that it still lacks or has too much. */
function closureOf(customer: Customer, number: string | undefined) {
  const { deposit, terms } = changeableDeposit(customer, number)
  // Both ends are beginnings of days, so the hour of opening does not matter: a deposit opened
  // today counts 0 days, and tomorrow 1.
  const days = dayjs(today()).diff(dayjs(terms.start).startOf('day'), 'day')
  // The lower of the agreed rate and the rate for the days kept, less the penalty and not below 0.
  // Agreed at 7.1 and kept for 60 days at a rate of 5, a deposit gets 4 per cent.
  const rate = days < LEAST_DAYS ? 0 : Math.max(0, Math.min(terms.rate, rateFor(days)) - PENALTY)
  // Interest at the agreed rate beyond the reduced one; 36,500 is 100 per cent times 365 days. For
  // 10,000.00 kept 60 days at 7.1 instead of 4 per cent: 1,000,000 × 3.1 × 60 / 36,500 = 5,096
  // paise, or 50.96.
  const tooMuch = (Number(deposit.balance) * (terms.rate - rate) * days) / 36_500
  // Where interest is paid out, earlier payouts were made at the agreed rate, so the excess for
  // the whole time comes off what has accrued since. Otherwise the deposit is valued afresh at the
  // reduced rate. Either way the result can be negative, and then less than the balance is paid.
  const missing = courseOf(deposit).agreement?.payout
    ? interestByDay(deposit, terms, today()) - BigInt(Math.round(tooMuch))
    : missingOf(deposit, terms, valueOn({ ...terms, rate }, today()))
  const payable: Paise = deposit.balance + missing - taxOn(customer, missing)
  return { deposit, terms, rate, missing, payable }
}

export function showPenalty({ session: { customer }, fields }: Call): Sent<ClosurePenalty>[] {
  // Its result is not needed: it refuses an account that is not the customer's.
  numberedAccount(customer, fields.account)
  const { deposit, terms, rate, payable } = closureOf(customer, fields.depositAccount)
  return [
    {
      OriginalFDAmt: moneyText(terms.amount),
      OriginalMatDate: dateText(customer, maturityDateOf(terms)),
      OriginalMatAmt: moneyText(promisedBy(terms, courseOf(deposit).agreement)),
      OriginalIntRate: `${terms.rate.toFixed(2)}%`,
      MaturityAmt: moneyText(payable),
      AppIntRate: `${rate.toFixed(2)}%`,
    },
  ]
}

/** Nobody gets less than they were shown. */
export function askToClose(call: Call) {
  const { bank, session, fields } = call
  const { customer } = session
  const into = numberedAccount(customer, fields.account)
  const shown = closureOf(customer, fields.depositAccount)
  // One refusal serves two tests: the request wants exactly the amount shown, the execution at
  // least that amount.
  const check = (isRight: boolean) => {
    if (!isRight) throw new Refusal('This deposit has changed. Please go back and look at the amount again.')
  }
  // Equality also turns away an amount looked at on an earlier day, if the interest has changed it
  // since.
  check(shown.payable === typedPaise(amountIn(fields.amountPayable ?? '')))

  const { deposit } = shown
  const result: ClosureResult = {
    SuccessMsg: '',
    FDAccount: deposit.number,
    accountId: into.number,
  }
  const request: Request = {
    kind: 'closeDeposit',
    auth: 'SMS OTP',
    matter: {
      type: 'SR',
      title: 'Closure of a deposit',
      rows: {
        Deposit: accountName(deposit),
        Amount: writtenMoney(shown.payable),
        'Paid to': accountName(into),
      },
    },
    carryOut() {
      // Worked out again, because days or a withdrawal may lie between the request and the code. A
      // higher amount is paid as it is now.
      const { missing, payable } = closureOf(customer, deposit.number)
      check(payable >= shown.payable)
      // The interest is settled before the closure, so that the balance paid out already includes
      // it. Both come after the check, so a refusal moves no money.
      settleInterest(customer, deposit, missing)
      closeDeposit(deposit, into)
      const { reference } = fileRequest(bank, customer, `Closure of deposit ${deposit.number}`)
      return `${writtenMoney(payable)} are in your account. Your reference number is ${reference}.`
    },
    answer: words => [{ ...result, SuccessMsg: words }],
  }
  return askToAuthorise(call, request)
}
