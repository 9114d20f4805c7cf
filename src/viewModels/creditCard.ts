import type { CardEntry } from './dashboard/customerInfo'
import { byNumber, indexAnew } from './forms'
import { later } from './subjects'
import { withValues } from './ViewModel'

const values = () => ({
  tranHisFromDate: '' as Date | string,
  tranHisToDate: '' as Date | string,
  /**
   * What requests name a card by: the one on screen, or its neighbour as soon as the customer asks for that. Nothing
   * before there is any, and for a card that is not in the customer's list.
   */
  ccIndexStr: '',
  /** The `ccIndexStr` of the card on screen. */
  shownIndex: '',
  /** The customer's cards as they were before one was linked or unlinked. */
  cardsBefore: later<CardEntry[]>(),
})

/** Which credit card requests are about. What is known of the cards comes with the feature of their pages. */
export class CreditCard extends withValues(values) {
  /** The bank has told the customer's cards again, and may count them anew. */
  findCardAnew(before: readonly CardEntry[], now: readonly CardEntry[]): void {
    const findAnew = (index: string) => indexAnew(index, before, now, 'index', byNumber('creditCardNo'))
    this.ccIndexStr = findAnew(this.ccIndexStr)
    this.shownIndex = findAnew(this.shownIndex)
  }
}
