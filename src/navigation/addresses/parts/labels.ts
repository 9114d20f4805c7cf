/*
 * Chooses the labels of an address form by the kind of address, and passes those of fields that
 * may stay empty through the root scope's optionalLabel.
 */
import type { RootScope } from '@/controllers/RootScope'
import type { AddressKind } from '@/viewModels/myProfile/addressReplies'

/** The bank can word the fields of the home address in its own way. */
export function labelsOf(kind: AddressKind, { appLiterals, optionalLabel: optional }: RootScope) {
  const { UPDATEADDRESS: usual, UPDATE_PERMANENT_ADDRESS_LANDING: home } = appLiterals.APP.MYPROFILE
  // Only the permanent address takes the texts of the home group: its city is labelled by PH_CITY,
  // while every other kind shares City from the usual group.
  const isHome = kind === 'permanent'
  return {
    firstName: isHome ? home.PH_FIRST_NAME : usual.F_NAME,
    lastName: optional(isHome ? home.PH_LAST_NAME : usual.L_NAME),
    lineOne: isHome ? home.PH_ADDRESS_LINE1 : usual.AL1,
    lineTwo: optional(isHome ? home.PH_ADDRESS_LINE2 : usual.AL2),
    lineThree: optional(isHome ? home.PH_ADDRESS_LINE3 : usual.AL3),
    country: isHome ? home.PH_COUNTRY : usual.COUNTRY,
    state: isHome ? home.PH_STATE : usual.STATE,
    city: isHome ? home.PH_CITY : usual.City,
    postalCode: isHome ? home.PH_PIN_CODE : usual.PINCODE,
    since: optional(isHome ? home.PH_ADDRESS_SINCE : usual.ADD_SINCE),
  }
}
