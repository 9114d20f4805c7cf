import dayjs from 'dayjs'
import { firstOf } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { dateOf } from '@/utils/format/dates'
import { subject } from '../subjects'
import { successRecord } from './replies'

const values = () => ({
  checkUPITermsConditions: false,
  upiTranHisFromDate: '',
  upiTranHisToDate: '',
  upiCompMgmtFromDate: '',
  upiCompMgmtToDate: '',
  upiUserRegSuccessResponse: '',
  createVPASuccessResponse: '',
  /** The kind of the list whose entry was opened last. */
  selectedBenfType: '',
  /** Texts for requests that name them. */
  ACC_IDX: ' ',
  ACC_IDX_TYPE: ' ',
})

/** Registering for UPI, its virtual addresses, and the periods that are searched. */
export class Upi extends subject({ values }) {
  checkTermsAndCondition(): boolean {
    const { root } = this.context
    if (!this.checkUPITermsConditions)
      root.showErrorPopup(root.appLiterals.APP.GENERIC_ERRORS.TERMS_AND_COND_FALSE)
    return this.checkUPITermsConditions
  }

  processUPIUserRegSuccessResponse(records?: ResponseRecord[]): void {
    this.upiUserRegSuccessResponse =
      firstOf(records, successRecord).SuccessMsg || this.upiUserRegSuccessResponse
  }

  processCreateVPASuccessResponse(records?: ResponseRecord[]): void {
    this.createVPASuccessResponse =
      firstOf(records, successRecord).SuccessMsg || this.createVPASuccessResponse
  }

  upiGetDateWithFormat1(date: Date | string | number, pattern: string): string {
    return dayjs(dateOf(date, this.context.root.userDateFormat)).format(pattern)
  }
}
