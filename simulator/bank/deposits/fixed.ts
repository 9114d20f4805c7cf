/*
 * Turns the form for a fixed deposit into terms and an agreement, or refuses it. The kind is read
 * first, because it decides which answers at maturity, which ways of paying interest and which
 * length are allowed. Nothing is booked here: askToOpen gets the result and opens the deposit once
 * that is authorised.
 */
import dayjs from 'dayjs'
import type { OpenedFixedDeposit } from '../../../src/viewModels/serviceRequests/depositReplies'
import { maturityDateOf } from '../accounts/contracts'
import { Refusal, type Call, type Fields } from '../adapter'
import { readChoice } from '../answers'
import { today } from '../dates'
import { accountName } from '../ledger'
import { writtenMoney } from '../money'
import type { Sent } from '../sparse'
import type { Agreement } from './deposits'
import { askToOpen, debitAccountOf, readFirstPayment, readRetainNominee, readTenure } from './openings'
import { daysOf, rateFor } from './rates'

/** What can be chosen for each kind, and after how many months interest is paid out: it may also stay until maturity. */
const KINDS = {
  Normal: { atMaturity: ['Renew', 'Redeem'], interest: { 'Income Monthly': 1, 'Income Quarterly': 3 } },
  'Tax Saver': { atMaturity: ['Redeem'], interest: { 'Income Quarterly': 3, Maturity: undefined } },
} satisfies Record<string, { atMaturity: string[]; interest: Record<string, Agreement['payout']> }>

const TAX_SAVER_MONTHS = 60
const SHORTEST_DAYS = 6
/**
 * 191 months and 30 days.
 */
const LONGEST = { months: 15 * 12 + 11, days: 30 }

/**
 * Joins the two fields into one key, so that only listed pairs pass: "Income" with "Monthly" gives
 * "Income Monthly" and 1. "Maturity" with an empty frequency is trimmed to "Maturity", whose
 * undefined means that the interest stays in the deposit.
 */
function readPayout({ interestOption, interestFrequency }: Fields, kind: keyof typeof KINDS) {
  const interest: Record<string, Agreement['payout']> = KINDS[kind].interest
  const chosen = `${interestOption} ${interestFrequency ?? ''}`.trim()
  return interest[readChoice(Object.keys(interest), chosen, 'how interest is paid')]
}

function readRun(fields: Fields, kind: keyof typeof KINDS) {
  const { years, months, days } = readTenure(fields)
  const run = { months: years * 12 + months, days }
  // Lengths are compared by the dates on which they end, since months differ in days. Rate and
  // amount are zero only to fill the terms.
  const end = (length: typeof run) => maturityDateOf({ ...length, start: today(), rate: 0, amount: 0n })
  // Counted in months, so 5 years and 4 years with 12 months both pass, but a single extra day is
  // refused.
  if (kind === 'Tax Saver' && (run.months !== TAX_SAVER_MONTHS || days)) {
    throw new Refusal('A tax saver runs for five years.')
  }
  // A form with an empty tenure ends today and is refused here too.
  if (dayjs(end(run)).diff(today(), 'day') < SHORTEST_DAYS) {
    throw new Refusal(`A fixed deposit runs for at least ${SHORTEST_DAYS} days.`)
  }
  if (end(run) > end(LONGEST)) {
    throw new Refusal('A fixed deposit runs for at most 15 years, 11 months and 30 days.')
  }
  return run
}

const lengthText = ({ months, days }: { months: number; days: number }) =>
  [months && `${months} months`, days && `${days} days`].filter(Boolean).join(', ')

/**
 * The checks run in the order of the form, and the first that fails throws. The payment is read
 * after the account, because its amount is checked against that account's balance. openDeposit
 * checks it again, as the money may have gone before the deposit is authorised.
 */
export function askForFixedDeposit(call: Call) {
  const { session, fields } = call
  const type = readChoice(['Normal', 'Tax Saver'] as const, fields.depositType, 'the kind of deposit')
  const atMaturity = readChoice(
    KINDS[type].atMaturity,
    fields.maturityInstruction,
    'what happens at maturity',
  )
  const payout = readPayout(fields, type)
  const run = readRun(fields, type)
  if (fields.customerType !== 'General') throw new Refusal('This deposit is for the staff of the bank.')
  if (fields.partialWithdrawal === 'Yes') throw new Refusal('This deposit is paid out as a whole.')
  const from = debitAccountOf(call)
  const keepsNominee = readRetainNominee(fields)
  const amount = readFirstPayment(call, from)

  // The rate is settled on the day of asking and kept, even when approval comes later and moves
  // the start. One year has at least 365 days and gives 7.1, five years pass 1095 days and give
  // 6.9.
  const rate = rateFor(daysOf({ ...run, start: today(), rate: 0, amount }))
  return askToOpen(call, {
    kind: 'fixedDeposit',
    terms: { ...run, rate, amount },
    agreement: { type, from, payout, renews: atMaturity === 'Renew', keepsNominee, isKeptWhole: true },
    rows: {
      Amount: writtenMoney(amount),
      From: accountName(from),
      Kind: type,
      Runs: lengthText(run),
    },
    offer: { frequency: fields.interestFrequency, online: 'Y' },
    // Runs only after the deposit is open. The tenure is repeated as it was typed, so 12 months
    // are not turned into a year.
    describe: (deposit, maturity): Sent<OpenedFixedDeposit> => ({
      depositeAccount: deposit.number,
      amount: writtenMoney(amount),
      years: fields.years,
      months: fields.months,
      days: fields.days,
      depositScheme: fields.customerType,
      userChosenId: from.number,
      maturityAmount: maturity.amount,
      fdMaturityDate: maturity.date,
      customerName: session.customer.name,
      interestRate: maturity.rate,
      fdType: type,
      renew: atMaturity,
    }),
  })
}
