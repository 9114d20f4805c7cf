/*
 * Builds the page of transfers that are over, either the completed or the failed ones. It takes
 * the bank's payments, keeps those of the customer with the wanted outcome, lets a `Search` narrow
 * them, and turns what is left into rows of text. Without a search it shows the last three months.
 */
import dayjs from 'dayjs'
import type { LandingRecord, PastTransfer } from '../../../src/viewModels/moveMoney/replies'
import type { Call } from '../adapter'
import { dateText, patternOf, today } from '../dates'
import { accountName } from '../ledger'
import { amountText, RUPEES } from '../money'
import type { Sent } from '../sparse'
import { FREQUENCIES, transfersOf, type Payment } from '../transfers/transfers'
import type { Search } from './search'

const rowOf = (payment: Payment): Sent<PastTransfer> => {
  const { payer, from, to, amount, at, reference, schedule, isCompleted, obstacle } = payment
  // A payment without a schedule, or with frequency 'O', gets empty texts for frequency and
  // instalments.
  const repeats = schedule && schedule.frequency !== 'O'
  return {
    txnReferenceId: reference,
    nickName: to.name,
    toAccount: to.accountNumber,
    fromAccount: accountName(from),
    txnAmount: amountText(amount),
    txnCurrency: RUPEES,
    txnDate: dateText(payer, at),
    txnStatus: isCompleted ? 'Completed' : 'Not completed',
    message: isCompleted ? '' : (obstacle ?? 'There was not enough money in the account.'),
    txnFrequency: repeats ? FREQUENCIES[schedule.frequency] : '',
    txnNoInstallments: repeats ? String(schedule.payments) : '',
  }
}

const lately = (): Search => {
  // A shorter month gives its last day: three months before 31 May is the end of February.
  const from = dayjs(today()).subtract(3, 'month').toDate()
  return { from, isWanted: (_, day) => day >= from }
}

/** The customer's transfers that were completed, or those that were not: the latest first. */
export function pastRecord(
  { bank, session: { customer } }: Call,
  isCompleted: boolean,
  { from, to, isWanted } = lately(),
): Sent<LandingRecord> {
  // `filter` makes a new list, so sorting does not disturb the bank's own order.
  const found = transfersOf(bank)
    .payments.filter(payment => payment.payer === customer && payment.isCompleted === isCompleted)
    .filter(payment => isWanted(payment, payment.at))
    .sort((one, other) => other.at.getTime() - one.at.getTime())
  // With the latest first, the last row is the oldest. Rows of 9 and 2 May without a `from` give 2
  // May.
  const first = from ?? found.at(-1)?.at ?? to
  // Without a `to`, the period ends today, or at `from` when that lies in the future, so that it
  // never ends before it begins.
  return {
    ServerDate: dateText(customer),
    userDateFormat: patternOf(customer),
    // All the time that there is has no beginning when nothing was found in it.
    fromDate: first ? dateText(customer, first) : '',
    toDate: dateText(customer, to ?? (from && from > new Date() ? from : undefined)),
    [isCompleted ? 'completeTransferList' : 'inCompleteTransferList']: found.map(rowOf),
  }
}
