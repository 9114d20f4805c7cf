import { joined } from '@/utils/format/names'
import type { Address } from '@/viewModels/serviceRequests/newDebitCardReplies'

/** Where a new card is sent, as it stands on a letter. */
export const addressLines = ({ address1, address2, address3, city, state, country }: Address): string =>
  joined(',\n', address1, address2, address3, joined(', ', city, state, country))
