import { boundUser, keepBoundUser } from '@/plugins/boundUser'
import { isSameUser, keepCustomer } from '@/plugins/sameUser'
import { phoneStorage as storage } from '@/utils/store/phoneStorage'
import type { RootScope } from '../RootScope'
import { devIdOf } from './deviceUser'

/** What the phone keeps of those who sign in on it. */
export function knownUserOperations(root: RootScope) {
  return {
    /** Remembers the customer, unless another is remembered already. The user ID may be a new one. */
    saveUserId(userId: string, name: string, custid: string): void {
      if (custid) root.fields.custid = custid
      storage.set(devIdOf(userId), root.devId)
      const stored = { userId, name, custid }
      const isTaken = Object.keys(stored).every(key => storage.get(key))
      if (isTaken && storage.get('custid') !== custid) return
      Object.entries(stored).forEach(([key, value]) => storage.set(key, value))
      if (custid) keepBoundUser(custid, boundUser(userId))
    },

    /**
     * The phone no longer signs this customer in, or does so by another user ID. Without one, who signs in next is
     * remembered.
     */
    forgetUserId(userId: string, next = ''): void {
      if (isSameUser(storage.get('userId') ?? '', userId)) storage.set('userId', next)
    },

    /** The user ID is that of the customer who is in. What the phone has kept by it for somebody else is not theirs. */
    takeUserId(userId: string): void {
      const { masterUserID } = root.fields
      if (!masterUserID || !keepCustomer(userId, masterUserID)) return
      root.forgetUserId(userId)
      root.jsonStore.forgetUser(userId)
    },
  }
}
