import { boundUser, isSameUser, keepBoundUser, nameFor } from '@/plugins/boundUser'
import { phoneStorage as storage } from '@/utils/store/phoneStorage'
import type { RootScope } from '../RootScope'

/** By this name the phone keeps the id by which the bank knows it for one of its customers. */
const devIdOf = (userId: string) => nameFor(boundUser(userId), 'devId')

/** The device id, and the customer whom this phone greets. */
export function deviceUserOperations(root: RootScope) {
  return {
    /** Gives the phone a new id, for the customer who binds it. Answers how to go back to the one that it had. */
    changeDevId(): () => void {
      const names = ['devId', devIdOf(root.fields.corvaneUserCorporateId)]
      const old = names.map(name => storage.get(name) ?? '')
      const keep = (ids: string[]) => {
        names.forEach((name, at) => storage.set(name, ids[at]!))
        root.devId = ids[0]!
      }
      // Nobody may guess the id of a phone that the bank has bound.
      const id = Date.now() + `${crypto.getRandomValues(new Uint32Array(1))}`.slice(-6)
      keep([id, id])
      return () => keep(old)
    },

    /** Somebody signs in: the phone may have been bound to another customer, by another id, since it was to them. */
    takeDevId(): void {
      const { corvaneUserCorporateId } = root.fields
      root.devId = storage.get(devIdOf(corvaneUserCorporateId)) || storage.get('devId') || root.devId
    },

    /** Fills in the remembered customer, unless somebody else has typed their user ID. Answers whether it has. */
    load(): boolean {
      const known = storage.get('devId')
      if (known) root.devId = known
      else root.changeDevId()

      const userId = storage.get('userId')
      root.isFirst = Boolean(userId)
      const typed = root.fields.corvaneUserCorporateId
      if (!userId || (typed && !isSameUser(typed, userId))) return false
      root.fields.corvaneUserCorporateId = userId
      root.fields.userName = storage.get('name') ?? ''
      root.fields.custid = storage.get('custid') ?? ''
      return true
    },

    /** Remembers the customer, unless another is remembered already. The user ID may be a new one. */
    saveUserId(userId: string, name: string, custid: string): void {
      if (custid) root.fields.custid = custid
      storage.set(devIdOf(userId), root.devId)
      const greeted = storage.get('userId')
      const known = storage.get('custid')
      if (greeted && !(known ? known === custid : isSameUser(greeted, userId))) return
      Object.entries({ userId, name, custid }).forEach(([key, value]) => storage.set(key, value))
      if (custid) keepBoundUser(custid, boundUser(userId))
    },

    /**
     * The phone no longer signs this customer in, or does so by another user ID. Without one, who signs in next is
     * remembered.
     */
    forgetUserId(userId: string, next = ''): void {
      if (isSameUser(storage.get('userId') ?? '', userId)) storage.set('userId', next)
    },
  }
}
