/*
 * Holds state that several features share through one object, and the handlers that fill it from
 * replies. Success texts are taken from the first record, and an earlier text stays when a reply
 * brings none. The card list, the chosen index and the kind of sheet work together to pick the
 * card that is shown. Other methods find the proof a reply asks for, or prepare the texts that a
 * request names.
 */
import dayjs from 'dayjs'
import { firstOf, maybe } from '@/utils/connection/blanks'
import { dateOf } from '@/utils/format/dates'
import type { ResponseRecord } from '@/utils/connection/messages'
import { authMode, authModeOf, type AuthMode } from '../moveMoney/enumerations'
import { withValues } from '../ViewModel'
import { checkName, noNameCheck, type NameQuestion } from './nameCheck'

interface MmidBank {
  BankName: string
  MMID: string
}

const successRecord = { SuccessMsg: '', status: '' }

/** What `payee` holds for the pages of other features: transfers, UPI, QR cards, services and the profile. */
export abstract class LentMembers extends withValues(noNameCheck) {
  common = {
    BankList: [] as MmidBank[],
    /** The same without the sponsor bank. */
    BankList1: [] as MmidBank[],
    authType: authMode.None as AuthMode,
    isAuthSet: false,
  }

  checkUPITermsConditions = false
  upiTranHisFromDate = ''
  upiTranHisToDate = ''
  upiCompMgmtFromDate = ''
  upiCompMgmtToDate = ''
  upiUserRegSuccessResponse = ''
  createVPASuccessResponse = ''

  rcvCardsList: ResponseRecord[] = []
  /**
   * -1 stands for no choice: looked up in the list, it gives undefined and thus no card details.
   */
  selectedCardIndex = -1
  selectedCardDetails: ResponseRecord | undefined
  selectedBenfType = ''
  isDeleteQRCardMode = false
  isQRLinkCardMode = false
  successMessage = ''
  statusCode = ''
  linkCardSuccessResponse = ''
  dLinkCardSuccessResponse = ''

  /** Texts for requests that name them. */
  ACC_IDX = ' '
  ACC_IDX_TYPE = ' '
  txnType = ''
  pageName = ''
  eventExecuted = ''
  requestId = ''
  successPage = ''

  /**
   * Hands over this object itself, since the values of the name check are part of it through
   * noNameCheck.
   */
  namevalidation(question: NameQuestion): Promise<void> {
    return checkName(this, this.context, question)
  }

  /**
   * Not just a question: each call without the tick also shows the error popup.
   */
  checkTermsAndCondition(): boolean {
    const { root } = this.context
    if (!this.checkUPITermsConditions)
      root.showErrorPopup(root.appLiterals.APP.GENERIC_ERRORS.TERMS_AND_COND_FALSE)
    return this.checkUPITermsConditions
  }

  /**
   * A reply without SuccessMsg leaves the text of an earlier one standing, so a text here doesn't
   * prove that the latest reply brought it.
   */
  processUPIUserRegSuccessResponse(records?: ResponseRecord[]): void {
    this.upiUserRegSuccessResponse =
      firstOf(records, successRecord).SuccessMsg || this.upiUserRegSuccessResponse
  }

  processCreateVPASuccessResponse(records?: ResponseRecord[]): void {
    this.createVPASuccessResponse =
      firstOf(records, successRecord).SuccessMsg || this.createVPASuccessResponse
  }

  /**
   * The customer's own date format is passed along for reading the date; the pattern is only for
   * writing it. For the fifth of a month, 'DD' gives "05".
   */
  upiGetDateWithFormat1(date: Date | string | number, pattern: string): string {
    return dayjs(dateOf(date, this.context.root.userDateFormat)).format(pattern)
  }

  /**
   * Empties the list and ends both modes. The chosen index, the card details and the result texts
   * stay as they are.
   */
  resetQRModule(): void {
    this.rcvCardsList = []
    this.isDeleteQRCardMode = this.isQRLinkCardMode = false
  }

  /**
   * Text and status are kept separately: a reply with a status alone changes statusCode and leaves
   * successMessage.
   */
  successQRTransfer(records?: ResponseRecord[]): void {
    this.successMessage = firstOf(records, successRecord).SuccessMsg || this.successMessage
    this.statusCode = firstOf(records, successRecord).status || this.statusCode
  }

  processLinkCardSuccessResponse(records?: ResponseRecord[]): void {
    this.linkCardSuccessResponse = firstOf(records, successRecord).SuccessMsg || this.linkCardSuccessResponse
  }

  processDLinkCardSuccessResponse(records?: ResponseRecord[]): void {
    this.dLinkCardSuccessResponse =
      firstOf(records, successRecord).SuccessMsg || this.dLinkCardSuccessResponse
  }

  /**
   * Called without a kind, it opens the last one again. For 'qrCard' the index must be set
   * beforehand: with three cards, index 2 shows the last, and index 3 leaves the details
   * undefined.
   */
  showQRListBottomSheet(kind = this.selectedBenfType): void {
    this.selectedBenfType = kind
    if (kind === 'qrCard') this.selectedCardDetails = this.rcvCardsList[this.selectedCardIndex]
  }

  /** Finds out which proof a reply asks for. */
  openSMSChangePwdConfirmationDialogBoxCallBack(records: ResponseRecord[] = []): void {
    // Without a record, the proof found earlier stays in force.
    const first = firstOf(records, maybe({ auth: '' }))
    if (!first) return
    // The second record is asked only if the first names no proof. isAuthSet follows from the
    // result, so the two always change together here.
    this.common.authType = authModeOf(first.auth || records[1]?.auth)
    this.common.isAuthSet = this.common.authType !== authMode.None
  }

  openHotlistDebitCardConfirmationDialogBoxCallBack(records?: ResponseRecord[]): void {
    this.openSMSChangePwdConfirmationDialogBoxCallBack(records)
  }

  /**
   * Sends nothing: it only notes the texts, which must be in place before a request that names
   * them.
   */
  onSMSChangePwdConfirmationDialogBoxFunc1(): void {
    this.txnType = 'LCC'
    this.pageName = 'Android_UPIProfileDeRegistration'
    this.eventExecuted = 'Continue'
    this.requestId = 'Fetch_Transaction_Mode'
    this.successPage = 'Android_UPIProfileDeRegistration_Continue_JSON.jsp'
  }
}
