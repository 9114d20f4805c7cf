import type { Bank } from '../Bank'
import type { Customer } from '../customers'
import { perCustomer } from '../state'

/**
 * The user IDs of a customer beside `customer.userId`, which is for this app. The master ID is the first one that they
 * had: it never changes, and names them wherever others refer to them.
 */
export const userIdsOf = perCustomer(({ userId }) => ({ master: userId, internet: userId }))

export const masterIdOf = (customer: Customer): string => userIdsOf(customer).master

/** Whether a user ID is, or was at first, that of somebody else. Customer ids name customers too. */
export const isTaken = (bank: Bank, userId: string, by?: Customer): boolean =>
  bank.customers.some(
    one => one !== by && [one.id, one.userId, ...Object.values(userIdsOf(one))].includes(userId),
  )
