/** Reasons to choose from, by their codes. */
import type { Call } from '../adapter'
import { readChoice } from '../answers'

export const offerReasons = (reasons: Record<string, string>) =>
  Object.entries(reasons).map(([reasonIndex, reasonDescription]) => ({ reasonIndex, reasonDescription }))

/** Whom the bank has offered none gives none. */
export const readReason = (reasons: Record<string, string>, { fields }: Call): string =>
  fields.reasonIndex ? reasons[readChoice(Object.keys(reasons), fields.reasonIndex, 'a reason')]! : ''
