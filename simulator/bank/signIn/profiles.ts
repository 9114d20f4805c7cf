/*
 * Works out in whose name a user may bank, and moves the session to one of those customers. The
 * same list fills the choice shown at sign-in and checks a later switch, so a customer outside it
 * is refused. A switch replaces `session.customer`, while `session.user` stays whoever signed in.
 */
import type { CustomerInfo } from '../../../src/viewModels/dashboard/customerInfo'
import { Refusal, type Call } from '../adapter'
import type { Customer } from '../customers'
import { perCustomer } from '../state'
import { customerInfo } from './customerInfo'

const PROFILE_TYPES = { retail: 'RET', corporate: 'CRP' } as const

/** The other customers in whose name one may bank. */
export const linkedProfilesOf = perCustomer<Customer[]>(() => [])

export const profilesOf = (user: Customer): Customer[] => [user.worksFor ?? user, ...linkedProfilesOf(user)]

/** Nothing for a user who has no choice. */
export function relationshipsOf(user: Customer): CustomerInfo['relationshipDetails'] {
  if (!linkedProfilesOf(user).length) return undefined
  return {
    relationshipDetails_rec: profilesOf(user).map(profile => ({
      relationship_id: profile.userId,
      relationship_nickname: profile.name,
      is_relationship_enabled: 'Y',
      profile_type: PROFILE_TYPES[profile.kind],
    })),
  }
}

/** Who names no profile gets their own. */
export function switchProfile({ session, fields }: Call): CustomerInfo[] {
  // Listed from the user and not from `session.customer`, so that who has switched can still
  // switch back.
  const profiles = profilesOf(session.user)
  const id = fields.relationshipId || profiles[0]!.userId
  const profile = profiles.find(one => one.userId === id)
  if (!profile) throw new Refusal('This profile is not linked to yours.')
  session.customer = profile
  session.request = undefined
  return [customerInfo(session)]
}
