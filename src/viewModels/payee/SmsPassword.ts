import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'
import { MODE_REQUESTS, noModeRequest } from '../modeRequests'
import { authMode, authModeOf } from '../moveMoney/enumerations'
import { subject } from '../subjects'
import { CommonRecord } from './CommonRecord'

/** What documents for a new SMS password need of its authorisation. */
export class SmsPassword extends subject({ values: noModeRequest, uses: [CommonRecord] }) {
  /** Finds out which proof a reply asks for. @forBanks */
  openSMSChangePwdConfirmationDialogBoxCallBack(records: ResponseRecord[] = []): void {
    if (!firstOf(records, maybe({}))) return
    this.common.authType = authModeOf(proofIn(records))
    this.common.isAuthSet = this.common.authType !== authMode.None
  }

  /** Finds out which proof a reply asks for, under another name. @forBanks */
  openHotlistDebitCardConfirmationDialogBoxCallBack(records?: ResponseRecord[]): void {
    this.openSMSChangePwdConfirmationDialogBoxCallBack(records)
  }

  /** Fills the texts for requests that name them. @forBanks */
  onSMSChangePwdConfirmationDialogBoxFunc1(): void {
    Object.assign(this, MODE_REQUESTS.transactionMode)
  }
}
