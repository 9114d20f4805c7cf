import dayjs from 'dayjs'
import { dateOf } from '@/utils/format/dates'
import { subject } from '../subjects'

const values = () => ({
  checkUPITermsConditions: false,
  /** The kind of the list whose entry was opened last. */
  selectedBenfType: '',
  /** What is wrong with a UPI address that is typed: "1" to "5". */
  UPIErrorType: '',
  /** Texts for requests that name them. */
  ACC_IDX: ' ',
  ACC_IDX_TYPE: ' ',
})

/** What of UPI stands on the payees from the start: terms that other services share. */
export class Upi extends subject({ values }) {
  checkTermsAndCondition(): boolean {
    const { root } = this.context
    if (!this.checkUPITermsConditions) {
      root.pageErrorArr['payee.checkUPITermsConditions'] = 'notValid'
      root.showErrorPopup(root.appLiterals.APP.GENERIC_ERRORS.TERMS_AND_COND_FALSE)
    }
    return this.checkUPITermsConditions
  }

  /** Writes a date in a pattern of dayjs. @forBanks */
  upiGetDateWithFormat1(date: Date | string | number, pattern: string): string {
    return dayjs(dateOf(date, this.context.root.userDateFormat)).format(pattern)
  }
}
