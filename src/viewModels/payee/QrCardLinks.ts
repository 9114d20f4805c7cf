import { firstOf } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { isApprovalRecord } from '../corpInit'
import { askAbout } from '../forms'
import { cardLists } from '../serviceRequests/CardBlocking'
import { subject } from '../subjects'
import { isAnother, turnAway } from './opened'
import { linkedCards } from './qrCardReplies'
import { QrCards } from './QrCards'
import { RequestStatus } from './RequestStatus'
import { UpiAccounts } from './UpiAccounts'

const blankLink = () => ({
  /** The `accountIndex` of the account whose card is to be linked. */
  selectedQRAccountNumber: '',
  qrCardNumber: '',
  expiryMonth: '',
  expiryYear: '',
  /** The card's PIN, until the customer has linked the card or left. */
  ATMPIN: '',
})

/** Linking debit cards for payments by QR code, and unlinking them. */
export class QrCardLinks extends subject({ values: blankLink, uses: [QrCards, RequestStatus, UpiAccounts] }) {
  /** The account of the card that is to be linked, as the customer reads it. */
  get qrAccountName(): string {
    return this.upiAccountName(this.selectedQRAccountNumber)
  }

  /** Takes the accounts whose cards can be linked. */
  offerAccountsToLink(reply?: EngineReply): void {
    this.selectedQRAccountNumber = this.chosenAmong(reply, this.selectedQRAccountNumber)
  }

  loadQRCardsList(reply?: EngineReply): void {
    if (isApprovalRecord(reply?.responsesList?.[0])) return
    this.rcvCardsList = firstOf(reply, linkedCards).cardsList ?? this.rcvCardsList
  }

  /** Whether the bank would unlink the card that is open. If not, the customer is told, and the cards are listed anew. */
  isCardToUnlink(reply: EngineReply): boolean {
    const { cardNumber, accountNo } = this.selectedCardDetails ?? {}
    if (!isAnother(reply, { cardNumber, accountNo })) return true
    this.resetQRModule()
    turnAway(this.context, 'onQRManageCardsClick')
    return false
  }

  /** No card is being linked any more. */
  forgetLink(): void {
    Object.assign(this, blankLink())
    this.UPIAccountList = []
    this.context.root.services.hotlistDCModel.debitCardList = []
  }

  forgetCardProof(): void {
    this.expiryMonth = this.expiryYear = this.ATMPIN = ''
  }

  /** Before the bank is asked to link a card, or else to unlink one. */
  beginCardRequest(isLink: boolean): void {
    this.context.root.resetAuthorisation()
    this.isQRLinkCardMode = isLink
    this.isDeleteQRCardMode = !isLink
    this.isPayeeAuthSent = true
  }

  /** Asks for the cards of the chosen account. Without an answer none is chosen, as it would seem to have no cards. */
  async callOnHotlistDebitCardAccountNumberSelect1(): Promise<void> {
    const { hotlistDCModel } = this.context.root.services
    Object.assign(hotlistDCModel, { debitCardList: [], debitCardNumber: '' })
    this.qrCardNumber = ''
    this.forgetCardProof()
    await askAbout(
      'onHotlistDebitCardAccountNumberSelect1',
      this.context,
      () => this.selectedQRAccountNumber,
      reply => {
        if (!reply) return void (this.selectedQRAccountNumber = '')
        const { debitCardList: cards = [] } = firstOf(reply, cardLists)
        Object.assign(hotlistDCModel, { debitCardList: cards, debitCardNumber: cards[0]?.cardNumber ?? '' })
      },
    )
  }
}
