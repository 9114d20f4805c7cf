import type { Bank } from '../Bank'
import { newCustomer } from '../customers'

/** The company's users. They approve what others enter for it, and may enter something themselves. */
const USERS = [
  ['suresh.menon', 'Suresh@123', '200007761', 'Suresh Menon'],
  ['latha.das', 'Latha@123', '200007762', 'Latha Das'],
  ['anita.rao', 'Anita@123', '200007763', 'Anita Rao'],
  ['vikram.joshi', 'Vikram@123', '200007764', 'Vikram Joshi'],
] as const

export function enrolUsers(bank: Bank): void {
  const company = bank.customer('company')
  for (const [userId, password, id, name] of USERS) {
    bank.enrol(
      newCustomer({ userId, password, id, name, kind: 'corporate', worksFor: company, accounts: [] }),
    )
  }
}
