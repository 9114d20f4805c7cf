import { read } from '@/utils/connection/blanks'
import { customerInfo } from '../dashboard/customerInfo'
import { subject } from '../subjects'
import { cardDetails, type CardDetails } from './replies'

const values = () => ({
  /** The customer's cards, as the bank has named them at the sign-in. */
  ccList: read(customerInfo, {}).ccList,
  /** Where the card on screen stands among them: nowhere, when it is below zero. */
  ccIndex: 0,
  /** What requests name that card by. */
  ccIndexStr: '',
  cardDetails: read(cardDetails, {}),
  /** All that is known of it shows. */
  isViewDetails: false,
})

/** The credit card on screen, and the way to the others. */
export class Cards extends subject({ values }) {
  get creditAcCount(): number {
    return this.ccList.length
  }

  getList(customer: unknown): void {
    this.ccList = read(customerInfo, customer).ccList
  }

  selectedCC(): void {
    this.ccIndexStr = this.ccList[this.ccIndex]?.index ?? ''
  }

  /** Lets `raise` ask for another card. The one on screen stays until the bank has answered. */
  browseTo(position: number, raise: () => void): void {
    const shown = this.ccIndex
    this.ccIndex = position
    this.selectedCC()
    raise()
    this.ccIndex = shown
    this.selectedCC()
  }

  /** Nothing is asked or paid for a card that is not the customer's. */
  protected showCard(card: CardDetails): void {
    this.getList(this.context.root.fields.customerInfo)
    this.cardDetails = card
    this.ccIndex = this.ccList.findIndex(({ creditCardNo }) => creditCardNo === card.creditCardNumber)
    this.selectedCC()
  }
}
