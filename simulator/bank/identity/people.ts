import type { Bank } from '../Bank'
import { account, newCustomer, type Customer } from '../customers'
import { perBank } from '../state'

/** The users whom a user ID or a customer id names. */
export function findUser(bank: Bank, id = ''): Customer | undefined {
  const wanted = id.trim().toLowerCase()
  return wanted ? bank.customers.find(({ userId, id }) => [userId, id].includes(wanted)) : undefined
}

const person = (id: string, name: string, accountNumber: string, balance: string) =>
  newCustomer({
    userId: '',
    password: '',
    id,
    name,
    accounts: [account('savings', accountNumber, '', balance)],
  })

/** Those who have an account and a card here, and no sign-in yet. */
export const prospectsOf = perBank<Customer[]>(() => [
  person('100080117', 'Anil Kumar', '501008011702', '18400.00'),
  person('100080254', 'Sunita Rao', '501008025449', '7320.50'),
  person('100080391', 'Gopal Das', '501008039175', '41000.00'),
])

/** Anybody with an account here, by the customer id or an account number. */
export function findPerson(bank: Bank, ...ids: (string | undefined)[]): Customer | undefined {
  const wanted = ids.map(id => id?.trim()).filter(Boolean)
  return [...bank.customers, ...prospectsOf(bank)].find(({ id, accounts }) =>
    wanted.some(one => one === id || accounts.some(({ number }) => number === one)),
  )
}

/** Gives somebody a sign-in, whose user ID is made of the name: "anil.kumar". */
export function register(bank: Bank, customer: Customer, password: string): void {
  const taken = new Set(bank.customers.map(({ userId }) => userId))
  const stem = customer.name.toLowerCase().replaceAll(' ', '.')
  let userId = stem
  for (let at = 2; taken.has(userId); at += 1) userId = `${stem}${at}`
  Object.assign(customer, { userId, password })
  bank.enrol(customer)
  const prospects = prospectsOf(bank)
  prospects.splice(prospects.indexOf(customer), 1)
}
