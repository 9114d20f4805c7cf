import { pickContact, readMobile } from '../contacts'
import { subject } from '../subjects'
import { AmountChecks } from './AmountChecks'
import { Operators } from './Operators'
import { RechargeForm } from './RechargeForm'

const MOBILE = /^\d{10}$/

const values = () => ({
  /** For a bank's own workflow: whom the customer has picked last. The phone gives no more than a name and a number. */
  contact: { contactId: '', name: '', phoneNumbers: '', message: '' },
})

/** Whose phone is recharged: a number that is typed, or taken from the address book. */
export class MobileNumber extends subject({ values, uses: [AmountChecks, Operators, RechargeForm] }) {
  private isNumber(text: string): boolean {
    return MOBILE.test(text) && !this.common.checkValidNumber(text)
  }

  /** Asks for operator and circle of a number that is complete. An operator that is chosen meanwhile stays. */
  fetchOprCall(): Promise<void> {
    this.show = true
    let before = ''
    return this.operatorLookUp.ask(
      () => (this.isNumber(this.mobileNumber) ? this.mobileNumber : ''),
      () => {
        this.dropLookUp()
        before = this.selectedServiceProvider
      },
      ({ responsesList }) => {
        const { selectedServiceProvider: chosen } = this
        this.mobileRechargeInitSuccessResponse(responsesList)
        if (chosen !== before) this.selectedServiceProvider = chosen
      },
    )
  }

  /** Lets the customer pick somebody, and takes their first number. Who picks nobody keeps the number that is there. */
  async getContact(): Promise<void> {
    const picked = await pickContact(this.context)
    this.contact.phoneNumbers = picked?.number ?? ''
    if (!picked) return
    this.contact.name = picked.name?.givenName ?? ''
    this.getNumber(picked.number)
    void this.fetchOprCall()
  }

  /** Takes a number as people write it, with or without the country's code. */
  getNumber(written: string): void {
    this.mobileNumber = readMobile(written, this.context)
  }

  /**
   * Refuses a number that is nobody's, and an operator that isn't on offer, once the bank has said what it knows. Answers
   * whether it did. What is missing is left to the rules of the event.
   */
  async refusePhone(): Promise<boolean> {
    const { root } = this.context
    if (this.mobileNumber && !this.isNumber(this.mobileNumber)) {
      const { NOT_VALID_NUM } = root.appLiterals.APP.MOBILE_RECHARGE.ERROR_MESSAGE
      root.refuseField('mobileRecharge.mobileNumber', NOT_VALID_NUM)
      return true
    }
    if (!this.selectedServiceProvider) void this.fetchOprCall()
    await this.operatorLookUp.settle()
    const { fault } = this.operatorLookUp
    if (fault && !this.selectedServiceProvider) {
      root.refuseField('mobileRecharge.mobileNumber', fault)
      return true
    }
    const isUnknown = this.selectedServiceProvider !== '' && !this.SelectedBillerId1.length
    return root.refuseMissing(isUnknown ? ['mobileRecharge.selectedServiceProvider'] : [])
  }
}
