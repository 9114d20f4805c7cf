import { firstOf } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'

const values = () => ({
  /** Another one-time password may be asked for. */
  otpLinkenable1: false,
  /** The journey that sends the codes: "ORONM" registers, "FPONM" recovers a password. */
  otpFlag: '',
  /** The customer who is registering. */
  resendOtpCustId: '',
})

/** One-time passwords that are sent again, a few times in a journey. */
export class ResendCodes extends subject({ values }) {
  disableOTPClick1(): void {
    this.context.root.restCountedCodeLink(isOpen => (this.otpLinkenable1 = isOpen))
  }

  resetOTPClick1(): void {
    this.beginCodes('ORONM')
  }

  resetOTPClick2(): void {
    this.beginCodes('FPONM')
  }

  getCustResendOtP(records?: ResponseRecord[]): void {
    const { CustId } = firstOf(records, { CustId: '' })
    if (CustId) this.resendOtpCustId = CustId
  }

  private beginCodes(flag: string): void {
    this.context.root.noOfRetries = 0
    this.otpFlag = flag
  }
}
