import { subject } from '../../subjects'
import type { Biller } from '../replies'

export const noBill = () => ({
  selectedBiller: undefined as Biller | undefined,
})

const values = () => ({
  ...noBill(),
  /** The registered billers among whom the customer chooses. */
  billersList: [] as Biller[],
})

/** The payment of a bill, from its form to its result. */
export class BillForm extends subject({ values }) {}
