import { withNickname } from '@/utils/accounts/ownAccounts'
import { isSameNumber, mayBeSameNumber } from '@/utils/accounts/spellings'
import { read } from '@/utils/connection/blanks'
import { CreditCard } from '../creditCard'
import { customerInfo } from '../dashboard/customerInfo'
import { subject } from '../subjects'
import { cardDetails, type CardDetails } from './replies'

const values = () => ({
  /** The customer's cards, as the bank has named them at the sign-in. */
  ccList: read(customerInfo, {}).ccList,
  /** Where the card on screen stands among them: nowhere, when it is below zero. */
  ccIndex: 0,
  cardDetails: read(cardDetails, {}),
  /** All that is known of it shows. */
  isViewDetails: false,
})

/** The credit card on screen, and the way to the others. */
export class Cards extends subject({ values, uses: [CreditCard] }) {
  get creditAcCount(): number {
    return this.ccList.length
  }

  /** How the customer calls the card on screen. A push message may name no more than its number. */
  get cardName(): string {
    const { creditCardNickName, creditCardNumber } = this.cardDetails
    const listed = this.ccList[this.ccIndex]
    const isListed = listed && mayBeSameNumber(listed.creditCardNo, creditCardNumber)
    return creditCardNickName || (isListed ? listed.accountNickName : '')
  }

  /** The card that a payment names. The name on screen is that of no other. */
  cardTitle(number: string): string {
    return mayBeSameNumber(number, this.cardDetails.creditCardNumber)
      ? withNickname(number, this.cardName)
      : number
  }

  /** Takes the cards that can be asked for. */
  getList(customer: unknown): void {
    this.ccList = read(customerInfo, customer).ccList.filter(({ index }) => index)
  }

  selectedCC(): void {
    this.ccIndexStr = this.ccList[this.ccIndex]?.index ?? ''
  }

  /** Lets `raise` ask for another card. The one on screen stays until the bank has answered. */
  browseTo(position: number, raise: () => void): void {
    this.nextIndex = this.ccList[position]?.index ?? ''
    raise()
  }

  /** Another card was asked for, and could not be had. */
  stayAtCard(): void {
    this.nextIndex = ''
  }

  /** Takes the card that was asked for. Its number is no sign of it: another may be masked in the same way. */
  protected showCard(card: CardDetails): void {
    const shown = this.indexToShow
    this.takeCard(card, cards => cards.findIndex(({ index }) => index === shown))
  }

  /** Takes a card that only its number tells of. Where it is that of two, it is nobody's. */
  protected showNumberedCard(card: CardDetails): void {
    this.takeCard(card, cards => {
      const [only, another] = cards.filter(one => isSameNumber(one.creditCardNo, card.creditCardNumber))
      return only && !another ? cards.indexOf(only) : -1
    })
  }

  private takeCard(card: CardDetails, find: (cards: Cards['ccList']) => number): void {
    this.getList(this.context.root.fields.customerInfo)
    this.cardDetails = card
    this.ccIndex = find(this.ccList)
    this.nextIndex = ''
    this.selectedCC()
  }
}
