import { subject } from '../subjects'

const values = () => ({
  /** What the customer wants to do in the app: "T" also moves money. */
  facilityOption: '',
})

/** A customer of the bank who registers with an account, and has no user ID yet. */
export class NewUser extends subject({ values }) {}
