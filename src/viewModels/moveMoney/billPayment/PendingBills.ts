import { subject } from '../../subjects'
import type { Biller } from '../replies'

export const noPendingBills = () => ({
  pendingBillsList: [] as Biller[],
  rejectedBillList: [] as Biller[],
})

/** The bills that billers have presented, and those that the customer has rejected. */
export class PendingBills extends subject({ values: noPendingBills }) {}
