import type { ResponseRecord } from '@/utils/connection/messages'
import { later, subject } from '../subjects'
import type { LinkedCard } from './qrCardReplies'
import { successWords } from './replies'
import { Upi } from './Upi'

const values = () => ({
  rcvCardsList: [] as LinkedCard[],
  /** The `cardIndex` of the card whose details are open. */
  selectedCardIndex: '',
  selectedCardDetails: later<LinkedCard>(),
  isDeleteQRCardMode: false,
  isQRLinkCardMode: false,
  isPayToMerchantMode: false,
  linkCardSuccessResponse: '',
  dLinkCardSuccessResponse: '',
})

/** The cards that are linked for paying by QR code. */
export class QrCards extends subject({ values, uses: [Upi] }) {
  resetQRModule(): void {
    this.rcvCardsList = []
    this.isDeleteQRCardMode = this.isQRLinkCardMode = this.isPayToMerchantMode = false
  }

  /** Asks for the linked cards. None of an earlier list stays, should there be none. */
  openLinkedCards(): void {
    this.resetQRModule()
    this.context.page.setGlobalEvent('onQRManageCardsClick')
  }

  processLinkCardSuccessResponse(records?: ResponseRecord[]): void {
    this.linkCardSuccessResponse = successWords(records)
  }

  processDLinkCardSuccessResponse(records?: ResponseRecord[]): void {
    this.dLinkCardSuccessResponse = successWords(records)
  }

  /** Whether a card that ends in this month can be used, which is said if not. Without a month or a year nobody can tell. */
  monthAndYearVal(month: string | number, year: string | number): boolean {
    const { root } = this.context
    const today = root.businessDay()
    const monthsLeft = (Number(year) - today.getFullYear()) * 12 + Number(month) - (today.getMonth() + 1)
    const isUsable = !Number(month) || !Number(year) || monthsLeft >= 0
    if (!isUsable) root.showErrorPopup(root.appLiterals.APP.GENERIC_ERRORS.DATE_EXP)
    return isUsable
  }

  showQRListBottomSheet(kind = this.selectedBenfType): void {
    this.selectedBenfType = kind
    if (kind !== 'qrCard') return
    this.selectedCardDetails = this.rcvCardsList.find(card => card.cardIndex === this.selectedCardIndex)
  }
}
