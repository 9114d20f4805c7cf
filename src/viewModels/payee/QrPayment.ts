import { firstOf, read } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import { withMore } from '@/utils/format/names'
import { chosenLabel, type DropDownOption } from '@/utils/format/options'
import { isApprovalRecord } from '../corpInit'
import { byNumber, indexAnew } from '../forms'
import { subject } from '../subjects'
import { isAnother } from './opened'
import { linkedCards, type LinkedCard } from './qrCardReplies'
import { QrCards } from './QrCards'
import { successRecord, successWords } from './replies'
import { RequestStatus } from './RequestStatus'

const values = () => ({
  /** The `cardIndex` of the linked card that pays. */
  selectedQRCardNumber: '',
  /** How much the bank says that is paid, and from which card if it is not the chosen one. */
  offeredAmount: '',
  offeredCard: '',
  successMessage: '',
  statusCode: '',
})

/** A payment to a merchant whose QR code was scanned. */
export class QrPayment extends subject({ values, uses: [RequestStatus, QrCards] }) {
  /** Takes the cards to choose from. Who has none is told so, and can link one from the page that opens then. */
  loadQRCardsListPay(reply?: EngineReply): void {
    const { root, page } = this.context
    const record = reply?.responsesList?.[0]
    const { cardsList } = read(linkedCards, record)
    if (cardsList?.length && !tellsOfError(record) && !isApprovalRecord(record)) this.takeCards(cardsList)
    if (cardsList?.length !== 0) return
    root.showErrorPopup(root.appLiterals.APP.GENERIC_ERRORS.NO_CARDS)
    page.setGlobalEvent('onQRSelectedBillPayClickNav')
  }

  /** The cards that can pay. Two whose numbers are masked alike are told apart by their accounts. */
  get payingCards(): DropDownOption<string>[] {
    return this.rcvCardsList.map(({ cardIndex, cardNumber, accountNo }, _, cards) => {
      const isAlone = cards.filter(card => card.cardNumber === cardNumber).length === 1
      return { label: isAlone ? cardNumber : withMore(cardNumber, accountNo), value: cardIndex }
    })
  }

  /** The card that pays, as the customer reads it. */
  get payingCard(): string {
    return this.offeredCard || chosenLabel(this.payingCards, this.selectedQRCardNumber)
  }

  get chosenCard(): LinkedCard | undefined {
    return this.rcvCardsList.find(({ cardIndex }) => cardIndex === this.selectedQRCardNumber)
  }

  /** Takes what the bank would pay, and from which card: the customer confirms that. */
  takeMerchantOffer(reply: EngineReply): void {
    const { amount, cardNumber, accountNo } = firstOf(reply, { amount: '', cardNumber: '', accountNo: '' })
    const { chosenCard } = this
    const isOther = isAnother(reply, { cardNumber: chosenCard?.cardNumber, accountNo: chosenCard?.accountNo })
    this.offeredAmount = amount
    this.offeredCard = isOther ? withMore(cardNumber, accountNo) : ''
  }

  private takeCards(cards: LinkedCard[]): void {
    const { selectedQRCardNumber: index, rcvCardsList: before } = this
    const marks = [byNumber('cardNumber'), byNumber('accountNo')]
    this.selectedQRCardNumber = indexAnew(index, before, cards, 'cardIndex', ...marks)
    this.rcvCardsList = cards
  }

  /** Before the bank is asked to pay. */
  beginMerchantPayment(): void {
    this.context.root.resetAuthorisation()
    this.isPayeeAuthSent = this.isPayToMerchantMode = true
  }

  successQRTransfer(records?: ResponseRecord[]): void {
    this.successMessage = successWords(records)
    this.statusCode = firstOf(records, successRecord).status
  }
}
