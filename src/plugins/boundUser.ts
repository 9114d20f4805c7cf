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
 * By which names the authenticator may know somebody. An ID that is new to it may be a new one of the customer whom the
 * phone greets: only the bank can tell.
 */
export const boundUsers = (userId: string): string[] => [
  ...new Set([userId, phoneStorage.get('userId') || userId].map(boundUser)),
]
