/*
 * Offers the choices for renewing a deposit and turns a filled form into a request that waits for
 * authorisation. The form is read step by step, and the first entry that does not fit ends the
 * call with a `Refusal`. What was read becomes a `Renewal`, which is put on the deposit only when
 * the request is carried out, so a preview alone changes nothing. Preview and result share the
 * same details.
 */
import type {
  RenewalDetails,
  RenewalOffer,
} from '../../../src/viewModels/serviceRequests/depositChangeReplies'
import { maturityDateOf, type Terms } from '../accounts/contracts'
import { Refusal, type Call, type Fields } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import type { Customer } from '../customers'
import { dateText, today } from '../dates'
import { courseOf, type Agreement, type Renewal } from '../deposits/deposits'
import { daysOf } from '../deposits/rates'
import { accountName, accountsOf, numberedAccount } from '../ledger'
import { fulfil } from '../requests/requests'
import type { Sent } from '../sparse'
import { changeableDeposit, changeableDeposits, isLarge, offerAccounts, offerDeposits } from './changeable'

/** With "A" all that has come together is deposited anew, otherwise only the amount. */
const RENEWALS = new Map([
  ['A', 'The amount and its interest'],
  ['P', 'The amount only'],
])

/**
 * The codes also steer the logic: `CalculateInflow` makes `readFrequency` read the inflow field,
 * and `CalculateOutflow` sets a payout in the new agreement.
 */
const INSTRUCTIONS = new Map([
  ['CalculateInflow', 'Stays in the deposit'],
  ['CalculateOutflow', 'Is paid out'],
])

/** How often interest can be paid, by the months between. */
const FREQUENCIES = { 1: 'Every month', 3: 'Every three months' }

/**
 * Counted in days over the whole period, so 0 months and 7 days is enough while 6 days is refused.
 */
const LEAST_DAYS = 7

/**
 * The lists are built from the same maps that `askToRenew` checks against, so a new entry there is
 * offered and accepted together. Interest that stays in the deposit has the single frequency 3,
 * and `readFrequency` insists on the same code.
 */
export const offerToRenew = ({ session: { customer } }: Call): Sent<RenewalOffer>[] => [
  {
    depositAccountsList: offerDeposits(changeableDeposits(customer)),
    accountsList: offerAccounts(customer),
    renewalList: Array.from(RENEWALS, ([renewalCode, renewalDescription]) => ({
      renewalCode,
      renewalDescription,
    })),
    inflow: [{ inflowCode: '3', inflowDescription: FREQUENCIES[3] }],
    outflow: Object.entries(FREQUENCIES).map(([outFlowCode, outFlowDescription]) => ({
      outFlowCode,
      outFlowDescription,
    })),
    InstructionType: Array.from(INSTRUCTIONS, ([Value, Content]) => ({ Value, Content })),
  },
]

/**
 * An empty field counts as 0, so two empty fields make a period of no days and are refused. Each
 * field may hold at most two digits: "12" and "" give 12 months and 0 days, while "100", "-1" and
 * "1.5" fail the pattern.
 */
function readPeriod(months = '', days = ''): Renewal['period'] {
  const period = { months: Number(months), days: Number(days) }
  const isWritten = [months, days].every(text => /^\d{0,2}$/.test(text))
  // Only the start and the length are filled in here, hence the cast. The start matters because
  // months differ in length.
  const terms = { ...period, start: today() } as Terms
  if (isWritten && daysOf(terms) >= LEAST_DAYS) return period
  throw new Refusal(`Please enter a period of at least ${LEAST_DAYS} days.`)
}

/**
 * Only the field that belongs to the instruction is read, the other is ignored. Kept interest with
 * inflow "3" gives 3, kept interest with inflow "1" is refused, and paid out interest with outflow
 * "1" gives 1.
 */
function readFrequency({ instruction, inflow, outflow }: Fields): 1 | 3 {
  const isKept = instruction === 'CalculateInflow'
  const months = (isKept ? inflow : outflow) ?? ''
  const isKnown = isKept ? months === '3' : months in FREQUENCIES
  if (!isKnown) throw new Refusal('Please choose how often interest is due.')
  return Number(months) as 1 | 3
}

/** Where interest goes for which no account was asked: where the deposit has come from. */
const usualAccount = (customer: Customer, agreement?: Agreement) =>
  agreement?.from ?? accountsOf(customer, 'OPR')[0]

export function askToRenew(call: Call) {
  const { bank, session, fields } = call
  const { customer } = session
  const { renewal: code = '', instruction = '' } = fields
  const { deposit } = changeableDeposit(customer, fields.depositAccount)
  const renewalDisplay = RENEWALS.get(code)
  const instructionType = INSTRUCTIONS.get(instruction)
  if (!renewalDisplay || !instructionType) throw new Refusal('Please choose how to renew the deposit.')
  const period = readPeriod(fields.months, fields.days)
  const frequency = readFrequency(fields)
  const isPaidOut = instruction === 'CalculateOutflow'

  const { agreement } = courseOf(deposit)
  // With "A" everything is deposited anew, so an account sent along is not looked at.
  const chosen = code === 'A' ? undefined : numberedAccount(customer, fields.account)
  // The agreement needs a source account even if no account was chosen. The usual account comes
  // next, and the deposit itself stands in last, but only if interest stays in it. Interest that
  // is paid out needs a real account, so that case is refused below.
  const from = chosen ?? usualAccount(customer, agreement) ?? (isPaidOut ? undefined : deposit)
  if (!from) throw new Refusal('You have no account to which interest can be paid.')
  // The frequency enters the agreement only as a payout. For interest that stays in the deposit
  // `payout` is undefined, and the frequency appears just in the texts. `isKeptWhole` is carried
  // over, so a renewal does not open a deposit to partial withdrawals.
  const renewal: Renewal = {
    period,
    interestTo: chosen,
    agreement: {
      type: 'Normal',
      from,
      payout: isPaidOut ? frequency : undefined,
      renews: true,
      keepsNominee: agreement?.keepsNominee ?? true,
      isKeptWhole: agreement?.isKeptWhole,
    },
  }

  // The balance at the preview settles who acts, and with it the kind of request, the flags and
  // the wording of the answer.
  const byOfficer = isLarge(deposit.balance)
  const details: Sent<RenewalDetails> = {
    depositAccount: deposit.number,
    renewalDisplay,
    durationMonths: String(period.months),
    durationDays: String(period.days),
    instructionType,
    inOutFlow: FREQUENCIES[frequency],
    transferTo: chosen ? 'Account' : isPaidOut ? from.number : undefined,
    redeemAccount: chosen?.number,
    online: byOfficer ? 'N' : 'Y',
    offline: byOfficer ? 'Y' : 'N',
  }
  const description = `Renewal of deposit ${deposit.number}`
  const request: Request = {
    kind: byOfficer ? 'renewDepositByOfficer' : 'renewDeposit',
    auth: 'SMS OTP',
    matter: {
      type: 'SR',
      title: 'Renewal of a deposit',
      rows: {
        Deposit: accountName(deposit),
        Renewed: renewalDisplay,
        Period: `${period.months} months, ${period.days} days`,
        Interest: `${instructionType}, ${FREQUENCIES[frequency].toLowerCase()}`,
      },
    },
    // Works from the deposit's number and looks it up again, since time may pass between preview
    // and authorisation.
    carryOut() {
      // Handed to `fulfil` as a function, and with its own lookup, so the renewal lands on the
      // deposit as it is at the moment this runs.
      const instruct = () => {
        courseOf(changeableDeposit(customer, deposit.number).deposit).renewal = renewal
      }
      // Looked up before `fulfil`, so that a refusal here comes before any request is recorded.
      // The maturity date in the answer comes from these terms.
      const { terms } = changeableDeposit(customer, deposit.number)
      const reference = fulfil(bank, customer, { description, byOfficer }, instruct)
      return byOfficer
        ? `An officer of the bank will see to it on the next day. Your reference number is ${reference}.`
        : `Your deposit will be renewed on ${dateText(customer, maturityDateOf(terms))}. Your reference number is ${reference}.`
    },
    answer: words => [{ ...details, successMessage: words }],
  }
  return askToAuthorise(call, request, details)
}
