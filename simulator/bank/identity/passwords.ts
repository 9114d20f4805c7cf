import { Refusal } from '../adapter'
import type { Customer } from '../customers'
import { perCustomer } from '../state'

export type PasswordName = 'password' | 'transactionPassword'

const CALLED = { password: 'login password', transactionPassword: 'transaction password' }
const REMEMBERED = 3

/** The last ones, with the current one at the end. */
const historyOf = perCustomer(({ password, transactionPassword }) => ({
  password: [password],
  transactionPassword: [transactionPassword],
}))

/** Changes a password, or says why it can't be that one. */
export function setPassword(customer: Customer, name: PasswordName, secret = ''): void {
  const refuse = (why: string) => {
    throw new Refusal(`The ${CALLED[name]} ${why}`)
  }
  if (secret.length < 6 || secret.length > 28) refuse('must have 6 to 28 characters.')
  if (!/[a-z]/i.test(secret) || !/\d/.test(secret) || !/[$#^@.\\/]/.test(secret)) {
    refuse('must hold letters, digits and one of these: $ # ^ @ .')
  }
  const history = historyOf(customer)[name]
  if (history.includes(secret)) refuse(`must not be one of your last ${REMEMBERED}.`)
  history.push(secret)
  if (history.length > REMEMBERED) history.shift()
  customer[name] = secret
}
