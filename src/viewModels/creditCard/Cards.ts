import { withNickname } from '@/utils/accounts/ownAccounts'
import { isSameNumber, mayBeSameNumber } from '@/utils/accounts/spellings'
import { read } from '@/utils/connection/blanks'
import { amountIn } from '@/utils/format/amounts'
import { onlyOne } from '@/utils/lists/onlyOne'
import { CreditCard } from '../creditCard'
import { customerInfo } from '../dashboard/customerInfo'
import { later, subject } from '../subjects'
import { cardDetails, type CardDetails, type CardTransaction } from './replies'

export interface Period {
  from?: Date
  to: Date
}

const values = () => ({
  /** The customer's cards, as the bank has named them at the sign-in. */
  ccList: read(customerInfo, {}).ccList,
  /** Where the card that `ccIndexStr` names stands among them: nowhere, when it is below zero. */
  ccIndex: 0,
  cardDetails: read(cardDetails, {}),
  /** Its latest transactions, or those that a search has found in a period: nothing until the bank has sent them. */
  ccTxnHistory: later<CardTransaction[]>(),
  foundPeriod: later<Period>(),
  /** That of the card, until the customer chooses another one to pay in. */
  currencyCode: '',
  /** The amount to pay: at first all that is owed. */
  outStandingAmt: '',
  /** All that is known of it shows. */
  isViewDetails: false,
})

/** The credit card on screen, and the way to the others. */
export class Cards extends subject({ values, uses: [CreditCard] }) {
  get creditAcCount(): number {
    return this.ccList.length
  }

  /** Nobody knows how many there are while the list is from before a change. */
  get isCountKnown(): boolean {
    return !this.cardsBefore || this.customerInfo?.ccList !== this.cardsBefore
  }

  /** For a bank's own workflow, as the next two are. */
  get customerInfo() {
    return this.context.root.fields.customerInfo
  }

  get customerName(): string {
    return this.customerInfo?.customerName ?? ''
  }

  get statmentDate(): string {
    return this.cardDetails.statementDate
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
    this.choose(position)
    raise()
  }

  /** Another card was asked for, and could not be had: requests are about the one on screen again. */
  stayAtCard(): void {
    this.getList(this.customerInfo)
    this.choose(this.ccList.findIndex(({ index }) => index === this.shownIndex))
  }

  /**
   * Takes the card that was asked for: its number is no sign of it, since another may be masked in the same way. Where
   * none was, the bank shows the first, unless its number is that of another.
   */
  protected showCard(card: CardDetails): void {
    this.getList(this.customerInfo)
    const asked = this.ccList.findIndex(({ index }) => index === this.ccIndexStr)
    this.takeCard(card, asked < 0 ? Math.max(this.positionOf(card), 0) : asked)
  }

  /** Takes a card that only its number tells of. */
  protected showNumberedCard(card: CardDetails): void {
    this.getList(this.customerInfo)
    this.takeCard(card, this.positionOf(card))
  }

  private positionOf({ creditCardNumber }: CardDetails): number {
    const card = onlyOne(this.ccList, one => isSameNumber(one.creditCardNo, creditCardNumber))
    return card ? this.ccList.indexOf(card) : -1
  }

  private takeCard(card: CardDetails, position: number): void {
    this.choose(position)
    const isSame = this.ccIndexStr === this.shownIndex
    if (!isSame || !mayBeSameNumber(card.creditCardNumber, this.cardDetails.creditCardNumber))
      this.ccTxnHistory = this.foundPeriod = undefined
    this.shownIndex = this.ccIndexStr
    this.cardDetails = card
    this.currencyCode = card.currencyCode
    this.outStandingAmt = amountIn(card.totalOutstandingAmount)
  }

  private choose(position: number): void {
    this.ccIndex = position
    this.selectedCC()
  }
}
