import { read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { ViewModel } from './ViewModel'

/** A recharge as the bank has understood it. */
const rechargePreview = {
  mobileNo: '',
  entryAmt: '',
  homeCurrency: '',
  debitAccount: '',
  rechargeMode: '',
  serviceProvider: '',
  circle: '',
}

/** Up to 9999999.99. */
const AMOUNT = /^(\d{1,7}(\.\d{1,2})?|\.\d{1,2})$/

export class MobileRecharge extends ViewModel {
  /** The recharge was begun from the timeline. */
  viaTimeLine = false
  homeCurrecy = ''
  /** The recharge that waits for its confirmation, with the proof that is typed for it. */
  continueAuth = {
    mobileNumber: '',
    amtEntered: '',
    currency: '',
    fromAccount: '',
    rechargeMode: '',
    serviceProvider: '',
    circle: '',
    auth: '',
  }

  readonly common = {
    /** True for what is no amount to pay. Nothing typed yet is no mistake. */
    checkAmount: (amount: string): boolean => amount !== '' && !(AMOUNT.test(amount) && Number(amount) > 0),
  }

  /** A reply that tells of no recharge leaves the one that is held, but never its proof. */
  mobileRechargeContinueSuccessResponse(record: ResponseRecord | undefined): void {
    if (record?.serviceProvider) {
      const { mobileNo, entryAmt, homeCurrency, debitAccount, ...names } = read(rechargePreview, record)
      const { rechargeMode, serviceProvider, circle } = names
      Object.assign(this.continueAuth, { rechargeMode, serviceProvider, circle })
      Object.assign(this.continueAuth, { mobileNumber: mobileNo, amtEntered: entryAmt })
      Object.assign(this.continueAuth, { currency: homeCurrency, fromAccount: debitAccount })
    }
    this.continueAuth.auth = ''
  }

  /** The customer has no feedback to give: the question goes away. */
  ClearCounter(): void {
    this.context.page.setGlobalEvent('onDashboardClick')
  }
}
