/*
 * Reads the form for a recurring deposit and hands its terms to askToOpen, which opens it once
 * that is authorised. Only the first instalment is paid at the opening; keepDeposits books the
 * later ones if the customer chose a day for them. A service that tells the balance of the chosen
 * account is here too.
 */
import type { OpenedRecurringDeposit } from '../../../src/viewModels/serviceRequests/depositReplies'
import { Refusal, type Call, type Fields } from '../adapter'
import { readYes } from '../answers'
import { today } from '../dates'
import { accountName } from '../ledger'
import { moneyText, paise, writtenMoney } from '../money'
import type { Sent } from '../sparse'
import { askToOpen, debitAccountOf, readFirstPayment, readRetainNominee, readTenure } from './openings'
import { daysOf, rateFor } from './rates'

/** For everybody. The bank's staff have one of their own. */
const SCHEME = 'RDMBK'
const [SHORTEST, LONGEST] = [12, 120]
const LEAST = paise('50')

/**
 * Undefined means that no instalment is paid by itself. Day 31 is allowed, as a shorter month uses
 * its last day. An empty field becomes 0 and is refused.
 */
function readInstalmentDay(fields: Fields): number | undefined {
  if (!readYes(fields.scheduleInstalments, 'whether instalments are paid automatically')) return undefined
  const day = Number(fields.paymentDay)
  if (!Number.isInteger(day) || day < 1 || day > 31) {
    throw new Refusal('Please choose the day on which the instalments are paid.')
  }
  return day
}

export function askForRecurringDeposit(call: Call) {
  const { session, fields } = call
  if (fields.depositScheme !== SCHEME) throw new Refusal('This deposit is for the staff of the bank.')
  // The further months are kept apart for the reply: 1 year and 6 months are 18 months in the
  // terms, but are told as 1 and 6.
  const { years, months: furtherMonths } = readTenure(fields)
  const months = years * 12 + furtherMonths
  if (months < SHORTEST || months > LONGEST) {
    throw new Refusal('A recurring deposit runs for one to ten years.')
  }
  const from = debitAccountOf(call)
  const keepsNominee = readRetainNominee(fields)
  const instalmentDay = readInstalmentDay(fields)
  // The account has to cover one instalment, not the whole sum.
  const instalment = readFirstPayment(call, from)
  if (instalment < LEAST) throw new Refusal(`An instalment is at least ${writtenMoney(LEAST)}.`)

  // The sum of all instalments: 5000 rupees over 12 months make 60000. What is booked at the
  // opening is the instalment, not this.
  const amount = instalment * BigInt(months)
  const rate = rateFor(daysOf({ months, start: today(), rate: 0, amount }))
  // With renews false, the deposit is closed at maturity and paid into the account it came from,
  // unless a renewal has been set by then.
  return askToOpen(call, {
    kind: 'recurringDeposit',
    terms: { months, rate, amount, instalment },
    agreement: { type: 'Recurring', from, renews: false, keepsNominee, instalmentDay },
    rows: {
      Instalment: writtenMoney(instalment),
      From: accountName(from),
      Runs: `${months} months`,
      ...(instalmentDay && { 'Paid on day': String(instalmentDay) }),
    },
    describe: (deposit, maturity): Sent<OpenedRecurringDeposit> => ({
      depositAccount: deposit.number,
      amount: writtenMoney(instalment),
      years: String(years),
      months: String(furtherMonths),
      userChosenId: from.number,
      customerName: session.customer.name,
      maturityAmount: maturity.amount,
      interestRate: maturity.rate,
      rdMaturityDate: maturity.date,
      installmentSchedule: instalmentDay ? 'Yes' : 'No',
      dayOfMonth: instalmentDay ? String(instalmentDay) : '',
    }),
  })
}

/**
 * Only an account of the customer's own is looked up, and nothing is changed.
 */
export const tellBalance = (call: Call) => [{ acc_balance: moneyText(debitAccountOf(call).balance) }]
