import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'
import { authMode, authModeOf } from '../moveMoney/enumerations'
import { subject } from '../subjects'
import { CommonRecord } from './CommonRecord'

/** Texts for requests that name them. */
const values = () => ({
  txnType: '',
  pageName: '',
  eventExecuted: '',
  requestId: '',
  successPage: '',
})

/** What documents for a new SMS password need of its authorisation. */
export class SmsPassword extends subject({ values, uses: [CommonRecord] }) {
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
    this.txnType = 'LCC'
    this.pageName = 'Android_UPIProfileDeRegistration'
    this.eventExecuted = 'Continue'
    this.requestId = 'Fetch_Transaction_Mode'
    this.successPage = 'Android_UPIProfileDeRegistration_Continue_JSON.jsp'
  }
}
