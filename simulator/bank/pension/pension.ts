/*
 * Reads the form for the APY pension, works out the contribution and asks the customer to confirm
 * joining. The form is sent once: tellContribution checks it, answers with the amount and keeps
 * the fields in the session. askToJoin then reads those kept fields again and leads to the
 * authorisation. Both go through ask, so the amount shown and the amount asked for come from the
 * same calculation.
 */
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { readAadhaar } from '../aadhaar/numbers'
import { Refusal, type Call } from '../adapter'
import { readChoice, readText, readYes } from '../answers'
import type { Customer } from '../customers'
import { ageOf } from '../identity/people'
import { askToEnrol, offersForm, readNominee, type EnrolmentRequest, type Scheme } from '../insurance/schemes'
import { amountText, moneyText, type Paise } from '../money'
import { perSession } from '../state'

export const APY: Scheme = { name: 'APY', youngest: 18, oldest: 40, relations: 'JRL' }
export const PURPOSE = 'contribution'

const PENSIONS = ['1000', '2000', '3000', '4000', '5000'] as const
/** Months between two contributions. */
const FREQUENCIES = { M: 1, Q: 3, H: 6 } as const

/** Whoever joins late has less time to save for a pension, which is one of whole thousands. */
export function contributionFor(age: number, pension: number, months: number): Paise {
  // The monthly amount for a pension of 1000 starts at 42 rupees at 18 and grows by 9.2 percent
  // with each year of age. At 35 it is 42 × 1.092^17, about 187.5, rounded to 188.
  const monthlyRupees = Math.round(42 * 1.092 ** (age - APY.youngest))
  // BigInt throws on a fraction, so the pension must be a multiple of 1000, as those in PENSIONS
  // are. The rupees become paise at the end: 188 for 3 months and a pension of 1000 gives 564
  // rupees, or 56400n.
  return BigInt((monthlyRupees * months * pension) / 1000) * 100n
}

function checkIsPerson({ kind }: Customer): void {
  if (kind === 'corporate') throw new Refusal("APY is for people. A company can't join.")
}

export function offerForm(call: Call): ResponseRecord[] {
  checkIsPerson(call.session.customer)
  return offersForm(APY)(call)
}

function readForm({ session: { customer }, fields }: Call): EnrolmentRequest {
  // Checked here as well as in offerForm, since this request can arrive without the form having
  // been opened.
  checkIsPerson(customer)
  readChoice(['Kumari', 'Shri', 'Smt'], fields.title, 'your title')
  if (readYes(fields.maritalStatus, 'whether you are married')) {
    readText(fields.spouseName, 'the name of your husband or wife')
    readAadhaar(fields.spouseAadhaar, "your husband's or wife's")
    if (fields.spouseAadhaar === fields.aadhaar)
      throw new Refusal("Two people can't have one Aadhaar number.")
  }
  readAadhaar(fields.aadhaar)
  readYes(fields.hasOtherScheme, 'whether you are in another scheme')
  const pension = readChoice(PENSIONS, fields.pension, 'your pension')
  readText(fields.place, 'the place of application')
  if (readYes(fields.paysIncomeTax, 'whether you pay income tax')) {
    throw new Refusal('APY is only for people who pay no income tax.')
  }
  // The answer about being under 18 is required just when no birthday is given.
  if (!fields.nomineeBirthday) readYes(fields.nomineeMinor, 'whether your nominee is under 18')
  const nominee = readNominee(APY, fields)
  const months = FREQUENCIES[readChoice(['M', 'Q', 'H'], fields.frequency, 'how often you pay')]
  const age = ageOf(customer)
  const amount = contributionFor(age, Number(pension), months)
  const particulars = { contribution: amountText(amount), months: String(months) }
  return { scheme: APY, nominee, amount, purpose: PURPOSE, particulars }
}

/** The form whose contribution the customer was told last. */
const formOf = perSession<{ fields?: Call['fields'] }>(() => ({}))

function ask(call: Call) {
  const request = readForm(call)
  const contribution = { contributionAmt: moneyText(request.amount) }
  return { contribution, asking: askToEnrol(call, request, contribution) }
}

/** Says what the customer would pay, once nothing is wrong with the form any more. */
export function tellContribution(call: Call): ResponseRecord[] {
  // The form is read first, so a refusal leaves the lines below undone and the fields are not
  // kept.
  const { contribution } = ask(call)
  // Nobody has agreed to it yet.
  call.session.request = undefined
  formOf(call.session).fields = call.fields
  return [contribution]
}

export function askToJoin(call: Call): ResponseRecord[] {
  const { fields } = formOf(call.session)
  if (!fields) throw new Refusal('This form is no longer open. Please go back and start again.')
  // The kept fields replace those of this call, whose own fields are ignored. The session's
  // request is not cleared this time, so the submission can find it.
  return ask({ ...call, fields }).asking
}
