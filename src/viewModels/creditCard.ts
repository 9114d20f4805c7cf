import { withValues } from './ViewModel'

const values = () => ({
  tranHisFromDate: '' as Date | string,
  tranHisToDate: '' as Date | string,
  /** What requests name the card on screen by. */
  ccIndexStr: '',
  /** The `ccIndexStr` of the card that the customer has asked for, until that one is on screen. */
  nextIndex: '',
})

/** Which credit card requests are about. What is known of the cards comes with the feature of their pages. */
export class CreditCard extends withValues(values) {
  /** The way from the menu begins with the first card, whichever was on screen last. */
  chooseFirstCard(): void {
    this.nextIndex = this.indexes[0] ?? ''
  }

  /** What the bank is to show: the card that was asked for, or the one on screen, or before there is any the first. */
  get indexToShow(): string {
    const { indexes } = this
    return [this.nextIndex, this.ccIndexStr].find(index => indexes.includes(index)) ?? indexes[0] ?? ''
  }

  private get indexes(): string[] {
    const { customerInfo } = this.context.root.fields
    return customerInfo?.ccList.map(({ index }) => index).filter(Boolean) ?? []
  }
}
