import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { Register } from '../register'
import { subject } from '../subjects'
import { Journey } from './Journey'

/** What the bank asks for first. */
const demand = { authMode: '', SMSOTPMessage: '', regenerateOTPTimeoutInSeconds: 0 }

const noDemand = () => ({
  /** What follows the one-time password. Without any of these, nothing does. */
  isOTPAuthNav: false,
  isOTPCCAuthNav: false,
  isOTPDCAuthNav: false,
  /** The demand is read once: what leads from one proof to the next brings none. */
  firstTimeValidateUser: false,
})

const values = () => ({
  ...noDemand(),
  /** The card number that was typed is incomplete. */
  isValidcardNumber: false,
  /** The PIN that was typed is incomplete. */
  isValidDebitPin: false,
  /** The CVV that was typed is incomplete. */
  isValidCVV: false,
  /** When a credit card can expire. */
  months: [] as { index: string; value: string }[],
  years: [] as { index: number; value: number }[],
})

/** Proving online who one is: by a one-time password, by a card, or by one after the other. */
export class Proofs extends subject({ values, uses: [Register, Journey] }) {
  responseRegisterOnlineContinue(records?: ResponseRecord[]): void {
    const reply = this.firstTimeValidateUser ? undefined : firstOf(records, maybe(demand))
    if (!reply) return
    this.onlineContinueModel.flag = reply.authMode
    this.onlineContinueModel.SMSOTPMessage = reply.SMSOTPMessage
    this.regenerateOTPTimeoutInSeconds = reply.regenerateOTPTimeoutInSeconds
    this.firstTimeValidateUser = true
    if (this.isEnquiry) this.keepSession(reply)
    this.onlineAuthMode()
  }

  onlineAuthMode(): void {
    const { services, page } = this.context
    const { flag } = this.onlineContinueModel
    if (flag.endsWith('LGCC')) this.cardExpiryDateCalculation()
    // A workflow may have led to the card's page already.
    const isOn = (pageName: string) => services.ActionProcessor.getCurrentPage() === pageName
    if (flag === 'LGDC') {
      if (!isOn('RegisterDebitCardAuthPage')) page.setEvent('gotoDCAuthPage')
    } else if (flag === 'LGCC') {
      if (!isOn('RegisterCreditCardAuthPage')) page.setEvent('gotoCCAuthPage')
    } else if (flag === 'LGOTP_LGCC') this.isOTPCCAuthNav = true
    else if (flag === 'LGOTP_LGDC') this.isOTPDCAuthNav = true
    else this.isOTPAuthNav = true
  }

  setEventOnOTPSubmit(): string {
    if (this.isEnquiry) {
      if (this.isOTPCCAuthNav) return 'onEnquiryOTPCCAuthClick'
      return this.isOTPDCAuthNav ? 'onEnquiryOTPDCAuthClick' : 'onEnquiryOTPAuthClick'
    }
    if (this.isOTPCCAuthNav) return 'onOnlineOTPCCAuthClick'
    if (this.isOTPDCAuthNav) return 'onOnlineOTPDCAuthClick'
    return this.isEbUser && this.context.root.buildKind() === 'MPIN'
      ? 'onEBFlowOTPAuthClick'
      : 'onOnlineOTPAuthClick'
  }

  resetFlagValues(): void {
    this.forgetDemand()
    this.isEbUser = this.isEnquiry = false
  }

  forgetDemand(): void {
    Object.assign(this, noDemand())
  }

  /** Empties the card, as a page that asks for one opens, and when it goes. */
  emptyCard(): void {
    this.resetCardField()
    Object.assign(this.onlineContinueModel, { debitPin: '', CVV: '' })
  }

  /** Forgets the card with which somebody has shown who they are, and whom they have named by it. */
  forgetCardProof(): void {
    this.emptyCard()
    this.loginModel.userId = ''
  }

  /** Something stands in every box of a debit card. */
  get isDebitCardFilled(): boolean {
    const { card1, card2, card3, card4, debitPin } = this.onlineContinueModel
    return [card1, card2, card3, card4, debitPin].every(Boolean)
  }

  /** The card's secret is typed anew with the number. */
  validateDCAndCC(): void {
    const { card1, card2, card3, card4 } = this.onlineContinueModel
    const boxes = [card1, card2, card3, card4]
    const isComplete = boxes.every(digits => digits.length === 4)
    this.isValidcardNumber = !isComplete && boxes.some(Boolean)
    if (!isComplete) Object.assign(this.onlineContinueModel, { debitPin: '', CVV: '' })
    const { root } = this.context
    if (this.isValidcardNumber) root.showErrorPopup(root.appLiterals.APP.REGISTER.REGON_AUTH.ENTER_CARD_NO)
  }

  validateDebitPin(): void {
    this.isValidDebitPin = this.refuseLength('debitPin', 4, 'VALID_PIN')
  }

  validateCVV(): void {
    this.isValidCVV = this.refuseLength('CVV', 3, 'VALID_CVV')
  }

  cardNumber(): string {
    const { card1, card2, card3, card4 } = this.onlineContinueModel
    return card1 + card2 + card3 + card4
  }

  cardExpiryDateCalculation(): void {
    const { utils, fields } = this.context.root
    const thisYear = parseInt(fields.currentYear, 10)
    this.months = utils.range(1, 12).map(({ value }) => {
      const month = String(value).padStart(2, '0')
      return { index: month, value: month }
    })
    this.years = utils.range(thisYear, thisYear + 10)
  }

  private refuseLength(
    name: 'debitPin' | 'CVV',
    length: number,
    message: 'VALID_PIN' | 'VALID_CVV',
  ): boolean {
    const isWrong = ![0, length].includes(this.onlineContinueModel[name].length)
    if (!isWrong) return false
    this.onlineContinueModel[name] = ''
    const { root } = this.context
    root.showErrorPopup(root.appLiterals.APP.ACTIVATION.VAL_ERROR[message])
    return true
  }
}
