import { noteActivity } from '../activities/activities'
import { Refusal } from '../adapter'
import type { Customer } from '../customers'
import { perCustomer } from '../state'

export type PasswordName = 'password' | 'transactionPassword'

export const CALLED = { password: 'login password', transactionPassword: 'transaction password' }
const REMEMBERED = 3

/** The start of a sentence about these passwords. */
export const listPasswords = (names: PasswordName[]) =>
  `Your ${names.map(name => CALLED[name]).join(' and your ')}`

export const tellChanged = (names: PasswordName[]) =>
  `${listPasswords(names)} ${names.length > 1 ? 'are' : 'is'} changed.`

/** The last passwords, with the current one at the end. */
const historyOf = perCustomer(({ password, transactionPassword }) => ({
  password: [password],
  transactionPassword: [transactionPassword],
}))

export function refuseUnfit(customer: Customer, name: PasswordName, secret: string): void {
  const refuse = (why: string) => {
    throw new Refusal(`The ${CALLED[name]} ${why}`)
  }
  if (secret.length < 6 || secret.length > 28) refuse('must have 6 to 28 characters.')
  if (!/[a-z]/i.test(secret) || !/\d/.test(secret) || !/[$#^@.\\/]/.test(secret)) {
    refuse('must hold letters, digits and one of these: $ # ^ @ .')
  }
  if (historyOf(customer)[name].includes(secret)) refuse(`must not be one of your last ${REMEMBERED}.`)
}

/** Changes all these passwords, or none and says why. */
export function setPasswords(customer: Customer, secrets: Partial<Record<PasswordName, string>>): void {
  const given = Object.entries(secrets) as [PasswordName, string][]
  for (const [name, secret] of given) refuseUnfit(customer, name, secret)
  for (const [name, secret] of given) {
    const history = historyOf(customer)[name]
    history.push(secret)
    if (history.length > REMEMBERED) history.shift()
    customer[name] = secret
    customer.expired = customer.expired?.filter(one => one !== name)
    noteActivity(customer, `New ${CALLED[name]}`)
  }
}

/** Changes a password, or says why it can't be that one. */
export const setPassword = (customer: Customer, name: PasswordName, secret = ''): void =>
  setPasswords(customer, { [name]: secret })

/** Whether that is what the customer did last. Who asks again, because the reply was lost, is not refused. */
export function hasChanged(customer: Customer, name: PasswordName, old: string, secret: string): boolean {
  const [before, now] = historyOf(customer)[name].slice(-2)
  return before === old && now === secret
}
