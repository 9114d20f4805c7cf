import type { CustomerInfo } from '../../../src/viewModels/dashboard/customerInfo'
import { Refusal, type Call } from '../adapter'
import type { Bank } from '../Bank'
import type { Customer } from '../customers'
import { customerInfo } from './customerInfo'

const PROFILE_TYPES = { retail: 'RET', corporate: 'CRP' } as const

const profilesOf = (bank: Bank, user: Customer): Customer[] => [
  user,
  ...bank.customers.filter(other => user.linkedProfiles?.includes(other.userId)),
]

/** Nothing for a user who has no choice. */
export function relationshipsOf(bank: Bank, user: Customer): CustomerInfo['relationshipDetails'] {
  if (!user.linkedProfiles) return undefined
  return {
    relationshipDetails_rec: profilesOf(bank, user).map(profile => ({
      relationship_id: profile.userId,
      relationship_nickname: profile.name,
      is_relationship_enabled: 'Y',
      profile_type: PROFILE_TYPES[profile.kind],
    })),
  }
}

/** Who names no profile gets their own. */
export function switchProfile({ bank, session, fields }: Call): CustomerInfo[] {
  const id = fields.relationshipId || session.user.userId
  const profile = profilesOf(bank, session.user).find(one => one.userId === id)
  if (!profile) throw new Refusal('This profile is not linked to yours.')
  session.customer = profile
  session.request = undefined
  return [customerInfo(session)]
}
