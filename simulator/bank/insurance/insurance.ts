import dayjs from 'dayjs'
import { Refusal, type Adapter, type Fields } from '../adapter'
import { readText } from '../answers'
import type { Bank } from '../Bank'
import type { Customer } from '../customers'
import { today } from '../dates'
import { detailsOf } from '../identity/people'
import { book } from '../ledger'
import { moneyText, paise, type Paise } from '../money'
import { askToEnrol, enrolmentsOf, readNominee, type Scheme } from './schemes'

/** The month in which the year of every insurance begins, counted from 0. */
const JUNE = 5

export interface Insurance extends Scheme {
  /** For a full year, then for what is left of one after each quarter. Without those it always costs the same. */
  premiums: [year: Paise, ...rest: Paise[]]
  /** From this age on it isn't renewed. */
  endsAt: number
  /** What is asked beside the nominee, by the names of the fields. */
  asks: Record<string, string>
  /** What is asked of the guardian of a minor, by the names of the fields. */
  asksGuardian: Record<string, string>
}

const PIN = 'a PIN code of 6 digits'

/** Life cover. */
export const PMJJBY: Insurance = {
  name: 'PMJJBY',
  youngest: 18,
  oldest: 50,
  relations: 'JRL',
  premiums: [paise('436'), paise('342'), paise('228'), paise('114')],
  endsAt: 55,
  asks: { nomineeAddress: "the nominee's address", nomineePin: PIN },
  asksGuardian: { guardianAddress: "the guardian's address" },
}

/** Accident cover. */
export const PMSBY: Insurance = {
  name: 'PMSBY',
  youngest: 18,
  oldest: 70,
  relations: 'RLN',
  premiums: [paise('20')],
  endsAt: 70,
  asks: {
    email: 'your e-mail address',
    fatherSpouseName: "your father's or spouse's name",
    nomineeAddress: "the nominee's address",
    nomineeCity: "the nominee's town",
    nomineeState: "the nominee's state",
    nomineePin: PIN,
  },
  asksGuardian: {
    guardianAddress: "the guardian's address",
    guardianCity: "the guardian's town",
    guardianState: "the guardian's state",
    guardianPin: PIN,
  },
}

const FORMS: Record<string, RegExp> = {
  nomineePin: /^\d{6}$/,
  guardianPin: /^\d{6}$/,
  email: /^\S+@\S+\.\S+$/,
}

const answersTo = (asked: Record<string, string>, fields: Fields) =>
  Object.fromEntries(
    Object.entries(asked).map(([field, what]) => {
      const answer = readText(fields[field], what)
      if (FORMS[field] && !FORMS[field].test(answer)) throw new Refusal(`Please enter ${what}.`)
      return [field, answer]
    }),
  )

/** What is to be paid today, for the rest of the insurance's year. */
function premiumOf({ premiums }: Insurance): Paise {
  const monthsGone = (dayjs().month() - JUNE + 12) % 12
  return premiums[Math.floor(monthsGone / 3)] ?? premiums[0]
}

export const asksToInsure =
  (insurance: Insurance): Adapter =>
  call => {
    const { fields } = call
    const { asks, asksGuardian } = insurance
    const premium = premiumOf(insurance)
    const nominee = readNominee(insurance, fields)
    if (!nominee.birthday) throw new Refusal("Please enter the nominee's date of birth.")
    const particulars = {
      ...answersTo(asks, fields),
      ...(nominee.guardian && answersTo(asksGuardian, fields)),
      ...(fields.disability === 'Y' && answersTo({ disabilityDetails: "the nominee's disability" }, fields)),
    }
    const request = { scheme: insurance, nominee, amount: premium, purpose: 'premium', particulars }
    return askToEnrol(call, request, { premium: moneyText(premium) })
  }

/** Takes each year's premium on 1 June. Who is too old by then, or has too little money for it, is no longer insured. */
function renew(customer: Customer, insurance: Insurance): void {
  const { name, premiums, endsAt } = insurance
  const [premium] = premiums
  const enrolments = enrolmentsOf(customer)
  const enrolment = enrolments.find(({ scheme }) => scheme.name === name)
  if (!enrolment) return
  const { account, since, payments } = enrolment
  const firstYear = since.getFullYear() + (since.getMonth() < JUNE ? 0 : 1)
  const day = dayjs(new Date(firstYear + payments - 1, JUNE, 1))
  if (day.isAfter(today())) return
  const isTooOld = !day.isBefore(dayjs(detailsOf(customer).birthday).add(endsAt, 'year'))
  if (isTooOld || account.balance < premium) {
    enrolments.splice(enrolments.indexOf(enrolment), 1)
    return
  }
  book(account, -premium, `${name} premium`, day.toDate())
  enrolment.payments += 1
  renew(customer, insurance)
}

export function renewCover({ customers }: Bank): void {
  for (const customer of customers) for (const insurance of [PMJJBY, PMSBY]) renew(customer, insurance)
}
