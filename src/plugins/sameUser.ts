import { phoneStorage } from '@/utils/store/phoneStorage'
import { boundUser, isSameId, nameFor } from './boundUser'

const keyOf = (userId: string) => nameFor(userId, 'customer')

/** Who is behind a user ID: the bank says it as they sign in. Until then the phone knows for whom it was activated. */
const customerOf = (userId: string): string => phoneStorage.get(keyOf(userId)) || boundUser(userId)

/**
 * Customers sign in with their user ID or with their customer ID, and may change the one. The other way round, somebody
 * else may get a user ID that was given up.
 */
export const isSameUser = (one: string, other: string): boolean =>
  isSameId(customerOf(one), customerOf(other))

/** Keeps by what the bank calls the customer behind a user ID. Answers whether that was somebody else before. */
export function keepCustomer(userId: string, customer: string): boolean {
  const former = phoneStorage.get(keyOf(userId))
  phoneStorage.set(keyOf(userId), customer)
  return Boolean(former) && former !== customer
}
