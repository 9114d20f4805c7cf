import dayjs from 'dayjs'
import { Refusal, type Adapter, type Fields } from '../adapter'
import type { Bank } from '../Bank'
import type { Customer } from '../customers'
import { book } from '../ledger'
import { moneyText, paise, type Paise } from '../money'
import { askToEnrol, enrolmentsOf, needed, readNominee, type Scheme } from './schemes'

export interface Insurance extends Scheme {
  /** Of one year. */
  premium: Paise
  /** What is asked beside the nominee, by the names of the fields. */
  asks: Record<string, string>
  /** The same of the guardian of a minor. */
  asksGuardian: Record<string, string>
}

const PIN = 'a PIN code of 6 digits'

/** Life cover. */
export const PMJJBY: Insurance = {
  name: 'PMJJBY',
  youngest: 18,
  oldest: 50,
  relations: 'JRL',
  premium: paise('436'),
  asks: { nomineeAddress: "the nominee's address", nomineePin: PIN },
  asksGuardian: { guardianAddress: "the guardian's address" },
}

/** Accident cover. */
export const PMSBY: Insurance = {
  name: 'PMSBY',
  youngest: 18,
  oldest: 70,
  relations: 'RLN',
  premium: paise('20'),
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
      const answer = needed(fields[field], what)
      if (FORMS[field] && !FORMS[field].test(answer)) throw new Refusal(`Please enter ${what}.`)
      return [field, answer]
    }),
  )

export const asksToInsure =
  (insurance: Insurance): Adapter =>
  call => {
    const { fields } = call
    const { premium, asks, asksGuardian } = insurance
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

/** Takes each year's premium on its day. Where there isn't enough money for it, the cover ends. */
function renew(customer: Customer, insurance: Insurance): void {
  const { name, premium } = insurance
  const enrolments = enrolmentsOf(customer)
  const enrolment = enrolments.find(({ scheme }) => scheme.name === name)
  if (!enrolment) return
  const day = dayjs(enrolment.since).add(enrolment.payments, 'year')
  if (day.isAfter(dayjs(), 'day')) return
  if (enrolment.account.balance < premium) {
    enrolments.splice(enrolments.indexOf(enrolment), 1)
    return
  }
  book(enrolment.account, -premium, `${name} premium`, day.toDate())
  enrolment.payments += 1
  renew(customer, insurance)
}

export function renewCover({ customers }: Bank): void {
  for (const customer of customers) for (const insurance of [PMJJBY, PMSBY]) renew(customer, insurance)
}
