/*
 * Lets a customer take part of a deposit out, to an own account or as a demand draft. `askToBreak`
 * checks the form and prepares a request, and `withdraw` moves the money once that request is
 * carried out. The limits sit in `depositWith`, which runs at the preview, at the authorisation
 * and again right before the money moves, because the balance can change in between.
 */
import dayjs from 'dayjs'
import type { BreakDetails, BreakOffer } from '../../../src/viewModels/serviceRequests/depositChangeReplies'
import { contractOf, growthUntil } from '../accounts/contracts'
import { Refusal, type Call, type Fields } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import type { Account, Customer } from '../customers'
import { dateText, readDay, today } from '../dates'
import { courseOf, payOut } from '../deposits/deposits'
import { accountName, book, numberedAccount } from '../ledger'
import { moneyText, paise, writtenMoney, type Paise } from '../money'
import { fulfil } from '../requests/requests'
import type { Sent } from '../sparse'
import { readAmount } from '../transfers/orders'
import { changeableDeposit, changeableDeposits, isLarge, offerAccounts, offerDeposits } from './changeable'

/** How a part of a deposit can be paid, by the codes of the form. */
const TRANSFERS = new Map([
  ['account', 'To my account'],
  ['draft', 'Demand draft, at the branch'],
])

const LEAST_LEFT = paise('1000')

const isKeptWhole = (deposit: Account) => courseOf(deposit).agreement?.isKeptWhole

/**
 * Deposits that are kept whole are left out of the list, and `depositWith` refuses them as well if
 * their number is sent anyway.
 */
export const offerToBreak = ({ session: { customer } }: Call): Sent<BreakOffer>[] => [
  {
    depositAccountsList: offerDeposits(changeableDeposits(customer).filter(one => !isKeptWhole(one))),
    Account: offerAccounts(customer),
    TransferTo: Array.from(TRANSFERS, ([Value, Content]) => ({ Value, Content })),
  },
]

/**
 * Finds the deposit and makes sure that enough stays in it. From a balance of 10,000.00 exactly
 * 9,000.00 can go, while 9,000.01 would leave less than the minimum and is refused.
 */
function depositWith(customer: Customer, number: string | undefined, amount: Paise) {
  const found = changeableDeposit(customer, number)
  if (isKeptWhole(found.deposit)) throw new Refusal('This deposit is paid out as a whole.')
  if (found.deposit.balance - amount >= LEAST_LEFT) return found
  const left = writtenMoney(LEAST_LEFT)
  throw new Refusal(`At least ${left} must stay in this deposit. To get everything, please close it.`)
}

/** The rest goes on as agreed: the amount is what it would have been without this part and what that has earned. */
function withdraw(customer: Customer, number: string, amount: Paise, into: Account | undefined): void {
  const { deposit, terms } = depositWith(customer, number, amount)
  // An agreed payout means that interest has gone out along the way, so the amount is taken off
  // the terms as it is, with a growth of 1.
  const isPaidOut = courseOf(deposit).agreement?.payout !== undefined
  const earned = isPaidOut ? 1 : growthUntil(terms, today())
  // Converts today's money into money of the start. With a growth of 1.05, a withdrawal of
  // 10,500.00 lowers the agreed amount by 10,000.00. The division needs plain numbers, so the
  // result is rounded to whole paise before it becomes a bigint again.
  const part = BigInt(Math.round(Number(amount) / earned))
  // Adds to what was withdrawn before, so several withdrawals count together.
  contractOf(deposit).terms = { ...terms, withdrawn: (terms.withdrawn ?? 0n) + part }
  // A draft has no receiving account here, so the deposit is debited and nothing is credited.
  if (into) payOut(deposit, into, amount)
  else book(deposit, -amount, 'Demand draft')
}

/** The phone says which day it is, and may have passed midnight since. */
function readRequestDay({ day, month, year }: Fields): Date {
  const date = readDay(day, month, year)
  // One day of difference either way passes, two days are refused.
  if (Math.abs(dayjs(date).diff(today(), 'day')) > 1)
    throw new Refusal('Please check the date of your phone.')
  return date
}

export function askToBreak(call: Call) {
  const { bank, session, fields } = call
  const { customer } = session
  const { entered: amount } = readAmount(call)
  const { deposit } = depositWith(customer, fields.depositAccount, amount)
  const transferType = TRANSFERS.get(fields.transferType ?? '')
  if (!transferType) throw new Refusal('Please choose how you want to get the money.')
  // Undefined stands for a draft from here on: it sends the request to an officer whatever the
  // amount, and `withdraw` then books without a receiving account.
  const into = fields.transferType === 'account' ? numberedAccount(customer, fields.account) : undefined
  // Somebody has to write the draft.
  const byOfficer = isLarge(amount) || !into

  const details: Sent<BreakDetails> = {
    depositAccount: deposit.number,
    amount: moneyText(amount),
    date: dateText(customer, readRequestDay(fields)),
    transferType,
    INITOR_ID: into?.number,
    requestMode: byOfficer ? 'F' : 'O',
  }
  const description = `Withdrawal of ${writtenMoney(amount)} from deposit ${deposit.number}`
  const request: Request = {
    kind: byOfficer ? 'breakDepositByOfficer' : 'breakDeposit',
    // The day is that of the phone.
    asked: { ...fields, day: undefined, month: undefined, year: undefined },
    auth: 'Transaction Password',
    matter: {
      type: 'SR',
      title: 'Withdrawal from a deposit',
      rows: {
        Deposit: accountName(deposit),
        Amount: writtenMoney(amount),
        'Paid out': into ? accountName(into) : transferType,
      },
    },
    carryOut() {
      // Called for its refusals alone. If the balance has dropped since the preview, it throws
      // before `fulfil` is reached.
      depositWith(customer, deposit.number, amount)
      const reference = fulfil(bank, customer, { description, byOfficer }, () =>
        withdraw(customer, deposit.number, amount, into),
      )
      return byOfficer
        ? `An officer of the bank will pay it out on the next day. Your reference number is ${reference}.`
        : `The money is in your account. Your reference number is ${reference}.`
    },
    stands: () => true,
    answer: words => [{ ...details, fixedDepositBreakSuccessResponse: words }],
  }
  return askToAuthorise(call, request, details)
}
