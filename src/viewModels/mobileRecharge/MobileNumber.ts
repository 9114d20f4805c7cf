import { openContact } from '@/plugins/native'
import { read } from '@/utils/connection/blanks'
import { askAbout } from '../forms'
import { subject } from '../subjects'
import { AmountChecks } from './AmountChecks'
import { Operators } from './Operators'
import { RechargeForm } from './RechargeForm'

const DIGITS = 10

/** What the phone gives of somebody in its address book. */
const contact = { phoneNumbers: [{ value: '' }] }

/** Whose phone is recharged: a number that is typed, or taken from the address book. */
export class MobileNumber extends subject({ uses: [AmountChecks, Operators, RechargeForm] }) {
  private isNumber(text: string): boolean {
    return text.length === DIGITS && !this.common.checkValidNumber(text)
  }

  /** Asks for operator and circle of a number that is complete, once. */
  async fetchOprCall(): Promise<void> {
    this.show = true
    const { mobileNumber } = this
    if (!this.isNumber(mobileNumber) || mobileNumber === this.lookedUp.mobileNumber) return
    this.beginLookUp(mobileNumber)
    await askAbout(
      'fetchOperator',
      this.context,
      () => this.lookedUp.mobileNumber,
      reply => {
        if (!reply) this.lookedUp.mobileNumber = ''
        else if (this.mobileNumber === mobileNumber)
          this.mobileRechargeInitSuccessResponse(reply.responsesList)
      },
    )
  }

  /** Lets the customer pick somebody, and takes their first number. Who picks nobody keeps the number that is there. */
  async getContact(): Promise<void> {
    const { root } = this.context
    const numbers = await new Promise<string[] | undefined>(resolve =>
      openContact(
        answer => resolve(read(contact, answer).phoneNumbers.map(({ value }) => value)),
        () => resolve(undefined),
        {},
      ),
    )
    if (!numbers) return
    if (!numbers.length) {
      root.showAlertReturnSamePage(
        root.appLiterals.APP.MOBILE_RECHARGE.ERROR_MESSAGE.NO_NUM_FOUND_FOR_THIS_CONTACT,
      )
    }
    this.getNumber(numbers[0] ?? '')
    await this.fetchOprCall()
  }

  /** Takes a number as people write it, with or without the country's code. */
  getNumber(written: string): void {
    const { root } = this.context
    const digits = written.replace(/\D/g, '').slice(-DIGITS).replace(/^0+/, '')
    this.mobileNumber = digits.length === DIGITS ? digits : ''
    if (written && !this.mobileNumber)
      root.showAlertReturnSamePage(root.appLiterals.APP.MOBILE_RECHARGE.ERROR_MESSAGE.NOT_VALID_NUM)
  }

  /**
   * Refuses a number that is nobody's, and an operator that isn't on offer. Answers whether it did. What is missing is
   * left to the rules of the event.
   */
  refusePhone(): boolean {
    const { root } = this.context
    if (this.mobileNumber && !this.isNumber(this.mobileNumber)) {
      const { NOT_VALID_NUM } = root.appLiterals.APP.MOBILE_RECHARGE.ERROR_MESSAGE
      root.refuseField('mobileRecharge.mobileNumber', NOT_VALID_NUM)
      return true
    }
    const isUnknown = this.selectedServiceProvider !== '' && !this.SelectedBillerId1.length
    return root.refuseMissing(isUnknown ? ['mobileRecharge.selectedServiceProvider'] : [])
  }
}
