import { later, subject } from '../subjects'

const values = () => ({
  /** Where the customer came from to block a card or stop a cheque. */
  fromPageDashboardhotList: '',
  /** For UPI pages of a bank's own: where the customer came from, and the account's name that is typed there. */
  fromPageOpenDeposite: later<string>(),
  accName: '',
})

/** Where the customer came from to a page of another feature: its back arrow leads there. */
export class Origins extends subject({ values }) {}
