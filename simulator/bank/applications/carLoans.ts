/*
 * Offers a car loan, checks the application, and pays the loan out on its start date. Asking only
 * prepares a request: once it is authorised, it files another one for an officer, and that one
 * opens the loan account when its day comes. The amount and the accounts chosen at the start are
 * kept in closures through all these steps. The interest and the principal can each be repaid in a
 * way of their own.
 */
import dayjs from 'dayjs'
import type { CarLoanDetails, CarLoanOffer } from '../../../src/viewModels/serviceRequests/applicationReplies'
import { contractOf, type Terms } from '../accounts/contracts'
import { repaidFrom } from '../accounts/instalments'
import { Refusal, type Call } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import type { Bank } from '../Bank'
import { account, type Account, type Customer } from '../customers'
import { dateText, readDay, today } from '../dates'
import { accountName, accountsOf, book, numberedAccount } from '../ledger'
import { amountText, paise, RUPEES, writtenMoney, type Paise } from '../money'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { perBank } from '../state'
import { readAmount } from '../transfers/orders'
import { readComingDay } from './answers'

/**
 * Both limits are themselves allowed.
 */
const LOWEST = paise('50000')
const HIGHEST = paise('2000000')
const MONTHS = 60
/** Per cent a year. */
const RATE = 9.2

/** The ways to pay a loan out, by their codes. The first takes an account along. */
const DISBURSEMENT = new Map([
  ['Credit to Account', 'Into my account'],
  ['Pay Order', 'Pay order to the dealer'],
])
const REPAYMENT = new Map([
  ['Debit to Account', 'From my account'],
  ['Branch', 'At the branch'],
])
const ACCOUNT = 'Account'

type Modes = Map<string, string>

/**
 * A Map keeps its order, so the app lists the ways as they stand above.
 */
const listModes = (modes: Modes) => Array.from(modes, ([Value, Content]) => ({ Value, Content }))

export const offerCarLoan = ({ session: { customer } }: Call): Sent<CarLoanOffer>[] => [
  {
    currency: [{ currencyDescription: RUPEES, currency: RUPEES }],
    accountDetails: accountsOf(customer, 'OPR').map(one => ({
      accountNumber: one.number,
      accountNickName: one.nickname,
      accountNumberValue: one.number,
    })),
    DisbursementMode: listModes(DISBURSEMENT),
    PrincipalPaymentMode: listModes(REPAYMENT),
    InterestPaymentMode: listModes(REPAYMENT),
    interestRateValue: `${RATE.toFixed(2)}%`,
  },
]

interface Way {
  /** What the app is told. It shows an account only for "Account". */
  description: string
  account?: Account
}

/**
 * Finds the chosen way among the `modes`, and its account where it needs one. A missing or unknown
 * code is refused. With "Branch" or "Pay Order" a number that was sent along is ignored.
 */
function readWay(customer: Customer, modes: Modes, mode = '', number?: string): Way {
  const description = modes.get(mode)
  if (!description) throw new Refusal('Please choose how the loan is paid out and repaid.')
  // The first key is the way that takes an account, so the order of the entries in both maps
  // matters.
  const [withAccount] = modes.keys()
  return mode === withAccount
    ? { description: ACCOUNT, account: numberedAccount(customer, number) }
    : { description }
}

/**
 * Each bank counts for itself; its first loan gets 701000930001.
 */
const numbers = perBank(() => ({ next: 701_000_930_001 }))

/** The instalment, in whole rupees, so that the last one is a little smaller. */
function instalmentFor(amount: Paise): Paise {
  // Per cent a year to a share a month: 9.2 / 1200 is about 0.00767, which on 450,000 rupees makes
  // 3,450 of interest in the first month.
  const monthly = RATE / 1200
  // The usual formula for equal instalments. The amount is in paise, so dividing by 100 before
  // rounding up gives whole rupees, and 100n turns them back into paise. For 450,000 rupees it
  // comes to a little over 9,385, so the instalment is 9,386.
  return BigInt(Math.ceil((Number(amount) * monthly) / (1 - (1 + monthly) ** -MONTHS) / 100)) * 100n
}

/**
 * Runs on the day of the payout, so `today()` is the start of the loan and not the day of the
 * application.
 */
function payOutLoan(bank: Bank, customer: Customer, amount: Paise, into: Account | undefined): Account {
  const loan = account('carLoan', String(numbers(bank).next++), 'Car', '0')
  const terms: Terms = {
    start: today(),
    months: MONTHS,
    rate: RATE,
    amount,
    instalment: instalmentFor(amount),
  }
  contractOf(loan).terms = terms
  // Booked as a negative amount, because the customer owes it: a loan of 450,000 begins with a
  // balance of -450,000. An account without a nickname is named by its number.
  book(loan, -amount, `Paid out to ${into ? into.nickname || into.number : 'the dealer'}`)
  if (into) book(into, amount, `Loan ${loan.number}`)
  customer.accounts.push(loan)
  return loan
}

/** An officer looks at it first, so no loan begins today. */
export function askForCarLoan(call: Call) {
  const { bank, session, fields } = call
  const { customer } = session
  const { entered: amount, currency } = readAmount(call)
  // Comes before the limits, which are amounts in rupees.
  if (currency !== RUPEES) throw new Refusal('Loans are kept in rupees.')
  if (amount < LOWEST || amount > HIGHEST) {
    throw new Refusal(`A car loan is from ${writtenMoney(LOWEST)} to ${writtenMoney(HIGHEST)}.`)
  }
  const tomorrow = dayjs(today()).add(1, 'day').toDate()
  // On 11 March this accepts 12 March to 10 April: tomorrow at the earliest, and at most 30 days
  // from today.
  const start = readComingDay(readDay(fields.day, fields.month, fields.year), tomorrow)
  const payout = readWay(customer, DISBURSEMENT, fields.disbursementMode, fields.disbursementAccount)
  const principal = readWay(customer, REPAYMENT, fields.principalMode, fields.principalAccount)
  const interest = readWay(customer, REPAYMENT, fields.interestMode, fields.interestAccount)
  // Undefined for a way without an account, so that the description can take its place below.
  const nameOf = ({ account: named }: Way) => named && accountName(named)

  const details: Sent<CarLoanDetails> = {
    userChosenCurrencyDesc: currency,
    userChosenCurrencyValue: currency,
    userEnteredAmount: amountText(amount),
    loanStartDate: dateText(customer, start),
    interestRateValue: `${RATE.toFixed(2)}%`,
    purpose: fields.purpose?.trim(),
    disbursementModeDesc: payout.description,
    userChosenAccid: payout.account?.number,
    principalPayModeDesc: principal.description,
    prinPayAcc: principal.account?.number,
    interestPayModeDesc: interest.description,
    intPayAcc: interest.account?.number,
  }
  const request: Request = {
    kind: 'carLoan',
    auth: 'Transaction Password',
    matter: {
      type: 'SR',
      title: 'Car loan',
      rows: {
        Amount: writtenMoney(amount),
        'Start date': dateText(customer, start),
        'Interest rate': `${RATE.toFixed(2)}%`,
        'Paid out': nameOf(payout) ?? payout.description,
      },
    },
    carryOut() {
      // Only handed over here. It runs when the filed request is worked off, not when the customer
      // authorises the application.
      const payLoanOut = () => {
        const loan = payOutLoan(bank, customer, amount, payout.account)
        // Needs the new loan, as the accounts are noted for it. One left undefined is not debited:
        // that part is paid at the branch.
        Object.assign(repaidFrom(loan), { interest: interest.account, principal: principal.account })
      }
      const { reference } = fileRequest(
        bank,
        customer,
        `Car loan of ${writtenMoney(amount)}`,
        payLoanOut,
        start,
      )
      return `An officer of the bank will look at your application. Your reference number is ${reference}.`
    },
    stands: () => true,
    // Repeats the details worked out for the preview, with the message of `carryOut` added.
    answer: success => [{ ...details, success }],
  }
  return askToAuthorise(call, request, details)
}
