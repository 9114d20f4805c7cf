import { read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { isWrongAmount } from '@/utils/format/plainAmounts'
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

  readonly common = { checkAmount: isWrongAmount }

  /** A reply that tells of no recharge leaves the one that is held, but never its proof. */
  mobileRechargeContinueSuccessResponse(record: ResponseRecord | undefined): void {
    if (record?.serviceProvider) {
      const recharge = read(rechargePreview, record)
      Object.assign(this.continueAuth, {
        mobileNumber: recharge.mobileNo,
        amtEntered: recharge.entryAmt,
        currency: recharge.homeCurrency,
        fromAccount: recharge.debitAccount,
        rechargeMode: recharge.rechargeMode,
        serviceProvider: recharge.serviceProvider,
        circle: recharge.circle,
      })
    }
    this.continueAuth.auth = ''
  }

  /** The customer has no feedback to give: the question goes away. */
  ClearCounter(): void {
    this.context.page.setGlobalEvent('onDashboardClick')
  }
}
