import { firstOf, type Read } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import type { ProcessedMoney } from '@/utils/format/amounts'
import { later, subject } from '../subjects'
import { CodeLink } from './CodeLink'
import { RequestFields } from './RequestFields'
import { TextChecks } from './TextChecks'

/** How much can be sent on one day, each as "INR|5,00,000.00". */
const transactionLimits = {
  /** The one that the customer has chosen. */
  overall_user_limits: '',
  /** What holds until then. */
  default_user_limits: '',
  max_user_limits: '',
}
export type TransactionLimits = Read<typeof transactionLimits>

const HIGHEST = 'INR|10,00,000.00'
const isUnset = (limit: string) => ['INR|0.00', '0.00', '0', ''].includes(limit)

const values = () => ({
  totalLimitAmount: later<ProcessedMoney>(),
  /** The highest that can be chosen, without groups. */
  maxUserLimits: '',
  updatedLimitAmount: '',
  invalidAmountFlag: false,
  enableTranOTP: '',
  /** Tells the bank what another one-time password is for. */
  otpFlag: '',
})

/** How much the customer can send to others on one day. */
export class TransactionLimit extends subject({ values, uses: [RequestFields, TextChecks, CodeLink] }) {
  parseSetLimitLandingResp(reply: EngineReply): void {
    Object.assign(this, { updatedLimitAmount: '', invalidAmountFlag: false })
    const {
      overall_user_limits: chosen,
      default_user_limits: usual,
      max_user_limits: highest,
    } = firstOf(reply, transactionLimits)
    // The page is opened again with the reply of another.
    if (!chosen && !usual) return
    this.totalLimitAmount = this.context.root.parseMoney(isUnset(chosen) ? usual : chosen)
    this.maxUserLimits = (isUnset(highest) ? HIGHEST : highest).replace(/^.*\||,/g, '')
  }

  checkLimit(): void {
    this.invalidAmountFlag = this.checkMaxAmount(this.updatedLimitAmount, this.maxUserLimits)
  }

  onSetLimitConfirmationDialogBoxFunc1(): void {
    const { page, services } = this.context
    this.updatedLimitAmount = services.CurrencyConfigProcessor.unFormatAmount(this.updatedLimitAmount, 'INR')
    this.askForMode('limit')
    page.setEvent('onSetLimitConfirmationYesClick')
  }

  /** Before another one-time password is sent. */
  beginNewLimitCode(): void {
    this.enableTranOTP = ''
    this.otpFlag = 'OVRLM'
    this.disableOTPClick()
  }

  /** Keeps the bank's words. Answers whether they tell of a failure. */
  parseSetLimitSuccessResp(reply: EngineReply): boolean {
    this.message = firstOf(reply, { successMessage: '' }).successMessage
    return this.keepFailure(reply.responsesList?.[0])
  }
}
