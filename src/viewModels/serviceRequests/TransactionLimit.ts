import { firstOf, type Read } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { amountIn, type ProcessedMoney } from '@/utils/format/amounts'
import { plainAmount } from '../bankMoney'
import { openForm } from '../forms'
import { later, subject } from '../subjects'
import { CodeLink } from './CodeLink'
import { RequestFields } from './RequestFields'
import { TextChecks } from './TextChecks'

/** How much can be sent on one day, each as "INR|5,00,000.00". */
const transactionLimits = {
  /** The limit that the customer has chosen. */
  overall_user_limits: '',
  /** The limit until the customer has chosen one. */
  default_user_limits: '',
  max_user_limits: '',
}
export type TransactionLimits = Read<typeof transactionLimits>

const HIGHEST = '1000000.00'

const isSet = (limit: string) => Number(amountIn(limit)) !== 0

const values = () => ({
  /** The customer comes back to the form, which then keeps what it has. */
  limitForm: { isBack: false },
  /** The limit that holds, as the bank writes it, and for its page. */
  totalLimit: '',
  totalLimitAmount: later<ProcessedMoney>(),
  /** The highest limit that can be chosen, without groups. */
  maxUserLimits: HIGHEST,
  updatedLimitAmount: '',
  invalidAmountFlag: false,
  enableTranOTP: '',
})

/** How much the customer can send to others on one day. */
export class TransactionLimit extends subject({ values, uses: [RequestFields, TextChecks, CodeLink] }) {
  parseSetLimitLandingResp(reply: EngineReply): void {
    const limits = firstOf(reply, transactionLimits)
    const { overall_user_limits: chosen, default_user_limits: usual, max_user_limits: highest } = limits
    openForm(this.limitForm, chosen || usual || highest, () => {
      Object.assign(this, { updatedLimitAmount: '', invalidAmountFlag: false })
      this.totalLimit = isSet(chosen) ? chosen : usual
      this.totalLimitAmount = this.context.root.parseMoney(this.totalLimit)
      this.maxUserLimits = isSet(highest) ? amountIn(highest) : HIGHEST
    })
  }

  /** The bank has taken a new limit: those that were read no longer hold. */
  forgetLimits(): void {
    Object.assign(this, values())
  }

  checkLimit(): void {
    this.invalidAmountFlag = this.checkMaxAmount(this.plainLimit(), this.maxUserLimits)
  }

  onSetLimitConfirmationDialogBoxFunc1(): void {
    this.updatedLimitAmount = this.plainLimit()
    this.askForMode('limit')
    this.context.page.setEvent('onSetLimitConfirmationYesClick')
  }

  /** The new limit without groups or a point at its end. */
  protected plainLimit(): string {
    return plainAmount(this.context, this.updatedLimitAmount)
  }

  /** Before another one-time password is sent. `purpose` tells the bank what it is for, where it asks. */
  beginNewCode(purpose = ''): void {
    this.enableTranOTP = ''
    this.otpFlag = purpose
    this.disableOTPClick()
  }

  /** Keeps the bank's words. Answers whether they tell of a failure. */
  parseSetLimitSuccessResp(reply: EngineReply): boolean {
    this.message = firstOf(reply, { successMessage: '' }).successMessage
    return this.keepFailure(reply.responsesList?.[0])
  }
}
