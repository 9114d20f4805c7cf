import { phoneStorage } from '@/utils/store/phoneStorage'

const keyOf = (userId: string) => `boundUser ${userId.trim().toLowerCase()}`

/** The phone's authenticator goes on knowing customers by the user ID with which they have activated the phone. */
export const boundUser = (userId: string): string => phoneStorage.get(keyOf(userId)) || userId

export const keepBoundUser = (userId: string, bound = userId): void => phoneStorage.set(keyOf(userId), bound)
