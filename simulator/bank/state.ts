/**
 * What a feature remembers, beside the one it is about:
 *
 *     export const booksOf = perAccount<ChequeBook[]>(() => [])
 *     booksOf(account).push(book)
 *
 * Each owner begins with a blank of its own, which is changed in place. A copy of an owner is another owner.
 */
import type { Bank } from './Bank'
import type { Account, Customer } from './customers'
import type { Card } from './identity/cards'
import type { Session } from './Sessions'

const per =
  <Owner extends object>() =>
  <State extends object>(blank: (owner: Owner) => State) => {
    const states = new WeakMap<Owner, State>()
    return (owner: Owner): State => {
      const state = states.get(owner) ?? blank(owner)
      states.set(owner, state)
      return state
    }
  }

export const perBank = per<Bank>()
export const perCustomer = per<Customer>()
export const perAccount = per<Account>()
export const perSession = per<Session>()
export const perCard = per<Card>()
