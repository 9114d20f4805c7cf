import { read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { later, subject } from '../subjects'
import { customerInfo, type Relationship } from './customerInfo'

const values = () => ({
  /** The profiles to choose from, and the chosen one. */
  relationShipDetails: later<Relationship[]>(),
  relationUsertype: '',
  relationUserID: '',
})

/** In whose name a user banks who is linked to others. */
export class Profiles extends subject({ values }) {
  /** Whether the customer banks in their own name. */
  get isOwnProfile(): boolean {
    const [own] = this.relationShipDetails ?? []
    return !own || own.relationship_id === this.relationUserID
  }

  /** Offers the profiles that are enabled. Without any, the customer goes on with their own. */
  initSwitchUserData(record?: ResponseRecord): void {
    const { root, page } = this.context
    const { relationshipDetails, customerName, Cust_Id } = read(customerInfo, record)
    const offered = relationshipDetails?.relationshipDetails_rec ?? []
    // The first row leads to the user's own profile: no other must take its place because a mark is missing.
    if (offered[0]) offered[0].is_relationship_enabled ||= 'Y'
    this.relationShipDetails = offered.filter(one => one.is_relationship_enabled.toUpperCase() === 'Y')
    if (!this.relationShipDetails.length) return page.setEvent('onProfileClick')
    root.isBurgerMenuHidden = true
    // The phone greets who has signed in, whichever profile they choose.
    if (customerName && Cust_Id) root.saveUserId(root.fields.corvaneUserCorporateId, customerName, Cust_Id)
  }
}
