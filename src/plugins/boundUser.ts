import { phoneStorage } from '@/utils/store/phoneStorage'

/** The name under which the phone keeps something of one customer. */
export const nameFor = (userId: string, what: string) => `${what} ${userId.trim().toLowerCase()}`
const keyOf = (userId: string) => nameFor(userId, 'boundUser')

/** Whether two texts are one user ID, which the bank takes in any case. */
export const isSameId = (one: string, other: string): boolean => keyOf(one) === keyOf(other)

/** The phone's authenticator goes on knowing customers by the user ID with which they have activated the phone. */
export const boundUser = (userId: string): string => phoneStorage.get(keyOf(userId)) || userId

export const keepBoundUser = (userId: string, bound = userId): void => phoneStorage.set(keyOf(userId), bound)

/**
 * Customers sign in with their user ID or with their customer ID. This phone learns that both are theirs as it is activated,
 * and when the customer that it remembers has signed in.
 */
export const isSameUser = (one: string, other: string): boolean => isSameId(boundUser(one), boundUser(other))
