/*
 * Takes a customer's declaration that no tax is to be deducted from their deposit interest in the
 * current financial year. `declarantOf` refuses companies and whoever has declared already;
 * `formOf` adds the rule on residence and picks the form by age. The offer and the check of the
 * declared income share one estimate of the year's interest, so they can't disagree on the method.
 * Nothing is recorded by the preview: that happens in `carryOut`, after the customer has
 * authorised it.
 */
import dayjs from 'dayjs'
import { financialYearOf, financialYears, financialYearText } from '../../../src/utils/format/financialYears'
import type { FormOffer, FormResult, Taxpayer } from '../../../src/viewModels/serviceRequests/taxReplies'
import { contractOf, maturityDateOf } from '../accounts/contracts'
import { Refusal, type Call } from '../adapter'
import { askToAuthorise } from '../authorisation'
import type { Customer } from '../customers'
import { dateText } from '../dates'
import { courseOf, depositInterestOf, taxFreeYearsOf } from '../deposits/deposits'
import { ageOf, detailsOf } from '../identity/people'
import { accountsOf } from '../ledger'
import { amountText, paise, writtenMoney, type Paise } from '../money'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { perCustomer } from '../state'

/** What somebody has declared, so that no tax is deducted from their interest in that financial year. */
export interface Declaration {
  form: '15G' | '15H'
  year: number
  /** The year for which they were last assessed for income tax. */
  assessmentYear?: string
  totalIncome: Paise
  otherForms: number
  otherIncome: Paise
  /**
   * Filled in for form 15H and undefined for 15G.
   */
  deductions?: { under80C: Paise; others: Paise; loss: Paise }
}
export const declarationsOf = perCustomer<Declaration[]>(() => [])

const OLD_AGE = 60

/** Who asks, and for which year. */
function declarantOf({ session: { customer } }: Call) {
  if (customer.kind === 'corporate') throw new Refusal('Forms 15G and 15H are for people, not for companies.')
  const year = financialYearOf()
  if (taxFreeYearsOf(customer).has(year)) {
    throw new Refusal(`You have submitted your form for ${financialYearText(year)} already.`)
  }
  return { customer, year }
}

/** Who asks, for which year, and the form that they may use. */
function formOf(call: Call) {
  const declarant = declarantOf(call)
  const { country } = detailsOf(declarant.customer)
  if (country !== 'IN') throw new Refusal('Forms 15G and 15H are for people who live in India.')
  const isOld = ageOf(declarant.customer) >= OLD_AGE
  // Who is exactly 60 gets H already. `as const` keeps the letter from widening to a string, so
  // that "15" and the letter still fit the type of `form`.
  return { ...declarant, letter: isOld ? 'H' : 'G' } as const
}

/** The tax number of a person, whose surname the fifth letter stands for. */
const panOf = ({ id, name }: Customer): string => `DBKP${name.split(' ').at(-1)![0]}${id.slice(-4)}K`

export function tellCustomer(call: Call): Sent<Taxpayer>[] {
  const { customer } = declarantOf(call)
  const { birthday, mobile, email, address, city, state, postalCode, country } = detailsOf(customer)
  return [
    {
      accountName: customer.name,
      pan: panOf(customer),
      DOB: `${dateText(customer, dayjs(birthday).toDate())} 00:00:00`,
      mobileNumber: mobile,
      address: [address, city, state].join(', '),
      emailId: email,
      pinCode: postalCode,
      residenceStatus: country === 'IN' ? 'N' : 'Y',
    },
  ]
}

/** What the deposits of today will still be paid in interest until 31 March. */
function interestToCome(customer: Customer, year: number): Paise {
  // Months count from 0, so for 2025 this is 31 March 2026.
  const lastDay = new Date(year + 1, 2, 31)
  return accountsOf(customer, 'DEP').reduce((sum, deposit) => {
    const { terms } = contractOf(deposit)
    if (!terms) return sum
    const { agreement, interestPeriods } = courseOf(deposit)
    const months = agreement?.payout ?? 3
    const isRenewed = !agreement || agreement.renews
    // A deposit that is not renewed earns nothing after its maturity, so the earlier of the two
    // days counts. One without an agreement is taken as renewed.
    const end = isRenewed ? +lastDay : Math.min(+lastDay, +maturityDateOf(terms))
    // Whole periods from the start of the terms, less those that have passed: 14 months in periods
    // of 3 give 4, and with 1 in `interestPeriods` 3 are left.
    const periods = Math.floor(dayjs(end).diff(terms.start, 'month') / months) - interestPeriods
    // Simple interest on the present balance, where 1200 is 100 per cent times 12 months. For
    // 800000.00 at 6 per cent and 3 periods of 3 months, 80000000 × 6 × 3 × 3 / 1200 gives 3600000
    // paise, or 36000.00.
    return sum + BigInt(Math.round((Number(deposit.balance) * terms.rate * months * periods) / 1200))
  }, 0n)
}

const interestOf = (customer: Customer, year: number): Paise =>
  depositInterestOf(customer, year) + interestToCome(customer, year)

export function offerForm(call: Call): Sent<FormOffer>[] {
  const { customer, year, letter } = formOf(call)
  return [{ formType: letter, fdInterest: amountText(interestOf(customer, year)) }]
}

function readDeclaration(call: Call): Declaration {
  const { customer, year, letter } = formOf(call)
  const { assessmentYear, totalIncome, otherForms = '', otherIncome, ...fields } = call.fields
  // An empty or missing text counts as 0, and `least` binds just what was typed: with a least of
  // "1", "0.5" is refused but an empty field is not. Text in another form, such as "1,000.00" or
  // eight digits, becomes -1 so that it ends in the same refusal.
  const amountOf = (text = '', least = '0'): Paise => {
    const amount = /^(\d{1,7}(\.\d\d?)?)?$/.test(text) ? paise(text || '0') : -1n
    if (amount < 0n || (text && amount < paise(least))) throw new Refusal('Please check the amounts.')
    return amount
  }
  // Needs a check of its own, because `amountOf` would take an empty text as 0.
  if (!totalIncome) throw new Refusal('Please enter your total income.')
  if (assessmentYear && !financialYears(year, 7).some(({ yearDesc }) => yearDesc === assessmentYear)) {
    throw new Refusal('Please choose one of the assessment years.')
  }
  const declaration: Declaration = {
    form: `15${letter}`,
    year,
    assessmentYear: assessmentYear || undefined,
    totalIncome: amountOf(totalIncome),
    otherForms: Number(otherForms),
    otherIncome: amountOf(otherIncome),
    deductions:
      letter === 'H'
        ? {
            under80C: amountOf(fields.deduction80C, '1'),
            others: amountOf(fields.otherDeductions, '1'),
            loss: amountOf(fields.loss, '1'),
          }
        : undefined,
  }
  // `Number` has read the text already and may have given NaN, but this check refuses such a text
  // before the declaration is returned. An empty text means no forms, which is accepted as long as
  // the other income is 0 too.
  if (!/^\d{0,3}$/.test(otherForms) || (declaration.otherIncome && !declaration.otherForms)) {
    throw new Refusal('Please enter how many forms you gave to other banks.')
  }
  const interest = interestOf(customer, year)
  if (declaration.totalIncome < interest) {
    throw new Refusal(
      `Your total income includes the interest on your deposits: it is at least ${writtenMoney(interest)}.`,
    )
  }
  return declaration
}

export function askToDeclare(call: Call) {
  const { customer } = call.session
  const declaration = readDeclaration(call)
  const { form, year } = declaration
  return askToAuthorise(call, {
    kind: 'form15',
    auth: 'SMS OTP',
    // Companies can't declare this.
    matter: `Form ${form} for ${financialYearText(year)}`,
    carryOut(confirmed) {
      // Checked once more, as the customer may have submitted another form between preview and
      // confirmation. Without this the same year could be declared twice.
      declarantOf(confirmed)
      declarationsOf(customer).push(declaration)
      // This is the entry that `declarantOf` looks for, so the year is closed to further
      // declarations from here on.
      taxFreeYearsOf(customer).add(year)
      const { reference } = fileRequest(call.bank, customer, `Form ${form} for ${financialYearText(year)}`)
      return `We have your form ${form} for ${financialYearText(year)}. Your reference number is ${reference}.`
    },
    answer: (words): Sent<FormResult>[] => [{ form15Success: words }],
  })
}
