import { firstOf, read } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import { isApprovalRecord } from '../corpInit'
import { subject } from '../subjects'
import { linkedCards } from './qrCardReplies'
import { QrCards } from './QrCards'
import { successRecord, successWords } from './replies'
import { RequestStatus } from './RequestStatus'

const values = () => ({
  /** The `cardIndex` of the linked card that pays. */
  selectedQRCardNumber: '',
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
    if (cardsList?.length && !tellsOfError(record) && !isApprovalRecord(record)) this.rcvCardsList = cardsList
    if (cardsList?.length !== 0) return
    root.showErrorPopup(root.appLiterals.APP.GENERIC_ERRORS.NO_CARDS)
    page.setGlobalEvent('onQRSelectedBillPayClickNav')
  }

  /** The number of the card that pays. */
  get payingCard(): string {
    return this.rcvCardsList.find(card => card.cardIndex === this.selectedQRCardNumber)?.cardNumber ?? ''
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
