import dayjs from 'dayjs'
import type { Bank } from '../Bank'
import type { Customer } from '../customers'
import { now, today } from '../dates'
import { detailsOf } from '../identity/people'
import { enrolmentsOf, type Enrolment } from '../insurance/schemes'
import { book } from '../ledger'
import { paise } from '../money'
import { perAccount } from '../state'
import { APY, PURPOSE } from './pension'

const PENSION_AGE = 60

/** When an account last held too little for a contribution. */
const shortageOf = perAccount<{ at?: Date }>(() => ({}))

/** Answers whether one was due, and there was enough money for it. Otherwise it is paid as soon as there is. */
function payNext(customer: Customer, enrolment: Enrolment): boolean {
  const { account, particulars = {}, payments, since } = enrolment
  const due = dayjs(since).add(payments * Number(particulars.months), 'month')
  const end = dayjs(detailsOf(customer).birthday).add(PENSION_AGE, 'year')
  if (due.isAfter(today(), 'day') || !due.isBefore(end)) return false

  const amount = paise(particulars.contribution!)
  const shortage = shortageOf(account)
  if (account.balance < amount) {
    shortage.at = now()
    return false
  }
  const isLate = shortage.at !== undefined && !due.isAfter(shortage.at, 'day')
  book(account, -amount, `${APY.name} ${PURPOSE}`, isLate ? now() : due.startOf('day').toDate())
  enrolment.payments += 1
  return true
}

export function collectContributions({ customers }: Bank): void {
  for (const customer of customers) {
    const enrolment = enrolmentsOf(customer).find(({ scheme }) => scheme === APY)
    while (enrolment && payNext(customer, enrolment));
  }
}
