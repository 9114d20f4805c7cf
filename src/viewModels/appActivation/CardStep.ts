import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { AppActivation } from '../appActivation'
import { subject } from '../subjects'
import { CodeStep } from './CodeStep'

type Choices = { index: number; value: number }[]

const values = () => ({ months: [] as Choices, years: [] as Choices })

const BOX_LENGTH = 4
const CREDIT = 'CREDIT'
/** A card is valid for no more years than these. */
const YEARS = 10

/** After the one-time password, the customer shows a card. */
export class CardStep extends subject({ values, uses: [AppActivation, CodeStep] }) {
  initAppActivationCreditCardAndDebitCardPage(records?: ResponseRecord[]): void {
    const { utils, fields } = this.context.root
    const reply = firstOf(records, maybe({ flag: '' }))
    if (!reply) return
    this.keepSession(records)
    this.cardType = reply.flag
    this.CVVAndPinMaxLength = this.isCreditCard() ? 3 : 4
    this.months = utils.range(1, 12)
    const year = parseInt(fields.currentYear, 10)
    this.years = utils.range(year, year + YEARS)
  }

  isCreditCard(): boolean {
    return this.cardType === CREDIT
  }

  /** Tells the customer of a number that is begun and not complete. One that is missing is up to the workflow. */
  validateDCAndCC(): void {
    const { root } = this.context
    const boxes = this.cardBoxes()
    this.isValidcardNumber = boxes.some(Boolean) && boxes.some(box => box.length < BOX_LENGTH)
    if (this.isValidcardNumber)
      root.showErrorPopup(root.appLiterals.APP.REGISTER.SET_MPIN.ENTER_VALID_CARD_NO)
  }

  /** A CVV or PIN is only sent with a whole card. Without it, the workflow keeps the request back. */
  refreshPIN(): void {
    const isPin = /^\d+$/.test(this.atmPin) && this.atmPin.length >= Number(this.CVVAndPinMaxLength)
    const rest = this.isCreditCard() ? [this.cardExpiryMonth, this.cardExpiryYear] : [this.cardName]
    const isWhole = !this.isValidcardNumber && [...this.cardBoxes(), ...rest].every(Boolean)
    if (!isPin || !isWhole) this.atmPin = ''
  }

  private cardBoxes(): string[] {
    return [this.cardNumber1, this.cardNumber2, this.cardNumber3, this.cardNumber4]
  }
}
