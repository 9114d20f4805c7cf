import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../../subjects'
import { successWords } from '../replies'
import type { OwnVPA } from './replies'
import { UpiActions } from './UpiActions'
import { UpiLists } from './UpiLists'
import { UpiParties } from './UpiParties'
import { NOT_REGISTERED, REGISTERED, UpiPaymentForm } from './UpiPaymentForm'

const noPayment = () => ({
  typeOfPayment: '',
  /** The address of anybody else who is paid. */
  beneficiaryVPA: '',
  sendMoneyRemarks: 'UPI',
})

const values = () => ({
  ...noPayment(),
  sendMoneyAmount: '',
  /** The customer's own addresses, where only somebody is paid whose address was typed first. */
  sendMoneyAdhocFromVPAList: [] as OwnVPA[],
  sendMoneySuccessResponse: '',
})

/** Money that goes from an own UPI address to anybody else's. */
export class SendMoney extends subject({ values, uses: [UpiActions, UpiLists, UpiParties, UpiPaymentForm] }) {
  /** Nothing of the last payment is left for the next. */
  beginUPIPayment(): void {
    this.resetUPIModule()
    this.resetSendMoneyDetails()
  }

  resetSendMoneyDetails(): void {
    this.emptyPaidForm()
    this.sendMoneyAmount = ''
    this.isValidVpaBenf = false
    this.forgetParties()
  }

  /** A payment is made: the form keeps no more of it than the amount. */
  emptyPaidForm(): void {
    Object.assign(this, noPayment())
    this.selectedFromVPA = this.selectedToVPA = ''
  }

  /** Takes the own addresses, and who is paid. The form for any payee gets its lists too: the payment can go on there. */
  loadSMFromAccountList(reply?: EngineReply): void {
    this.loadSMFromToAccountList(reply)
    this.sendMoneyAdhocFromVPAList = this.sendMoneyFromVPAList
    this.beginWithVPA(this.vpaPayee)
    this.parseValidateVPAPayeeResponse(reply?.responsesList)
  }

  fetchPayerNameForSM(): void {
    ;[this.selectedDebitVPAForSM, this.payerVPANameForSM] = this.ownEnd(this.selectedFromVPA)
  }

  /** Has the bank check the payment and name whoever is paid, and goes on to the confirmation. */
  fetchPayeeNameForSM(): void {
    if (!this.validateRemarks(this.sendMoneyRemarks)) return
    // Whoever was chosen before must not be paid by a bank that reads both.
    if (this.typeOfPayment === REGISTERED) this.beneficiaryVPA = ''
    else this.selectedToVPA = ''
    this.selectedPayeeVPAForSM = this.otherEnd(this.typeOfPayment, this.selectedToVPA, this.beneficiaryVPA)
    this.payeeVPANameForSM = this.checkedAmount = ''
    this.fetchPayerNameForSM()
    this.sendMoneyAmount = this.plainAmount(this.sendMoneyAmount)
    const { selectedDebitVPAForSM: from, selectedPayeeVPAForSM: to } = this
    this.goOnToConfirm('onSendMoneyContinueClick', 'SendMoneyConfirmationPage', from, to)
  }

  /**
   * Takes whom the bank would pay, or ask. Answers whether it may: `listed` is the address of a payee from the list, and
   * nobody else must take their place.
   */
  takeCheckedParty(reply: EngineReply, listed: string): boolean {
    if (reply === this.earlierResponse) return true
    const isMeant = this.isOpened(reply, { payeeVPA: listed }, 'onUPIClick')
    if (isMeant) this.parseValidateVPAPayeeResponse(reply.responsesList)
    return isMeant
  }

  /** How much is sent, as the bank has it. */
  get amountToSend(): string {
    return this.checkedAmount || this.sendMoneyAmount
  }

  openSendMoneyConfirmationDialogBoxFunc1(): void {
    const { selectedPayeeVPAForSM: payeeVPA, amountToSend: amount } = this
    this.askToAuthorise(
      'onSendMoneyAuthClick',
      reply => reply === this.endsResponse || this.isOpened(reply, { payeeVPA, amount }, 'onUPIClick'),
    )
  }

  /** Who goes back from the one-time password finds the same payment on the form for any payee. */
  openSendMoneyAdhocConfirmationDialogBoxFunc1(): void {
    this.typeOfPayment = NOT_REGISTERED
    this.beneficiaryVPA = this.selectedPayeeVPAForSM
    this.sendMoneyAmount = this.plainAmount(this.sendMoneyAmount)
    this.checkedAmount = ''
    this.fetchPayerNameForSM()
    this.openSendMoneyConfirmationDialogBoxFunc1()
  }

  processSendMoneySuccessResponse(records?: ResponseRecord[]): void {
    this.sendMoneySuccessResponse = successWords(records)
    this.parseValidateVPAPayeeResponse(records)
  }
}
