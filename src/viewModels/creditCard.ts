import { withValues } from './ViewModel'

const values = () => ({
  tranHisFromDate: '' as Date | string,
  tranHisToDate: '' as Date | string,
  /**
   * What requests name a card by: the one on screen, or its neighbour as soon as the customer asks for that. Nothing
   * before there is any, and for a card that is not in the customer's list.
   */
  ccIndexStr: '',
})

/** Which credit card requests are about. What is known of the cards comes with the feature of their pages. */
export class CreditCard extends withValues(values) {}
