import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import type { ChosenDate } from '@/utils/format/dates'
import { subject } from '../../subjects'
import { UpiPeriods } from '../../UpiPeriods'
import { successWords } from '../replies'
import type { OwnVPA } from './replies'
import { SendMoney } from './SendMoney'
import { UpiActions } from './UpiActions'
import { UpiLists } from './UpiLists'
import { UpiParties } from './UpiParties'
import { REGISTERED, UpiPaymentForm } from './UpiPaymentForm'

const noRequest = () => ({
  cmTypeOfPayment: '',
  /** The address of anybody else than a payee who is asked. */
  cmFromVPA: '',
  collectMoneyAmount: '',
  collectMoneyRemarks: 'UPI',
  /** The last day for an answer, in words. */
  finalDate: '',
})

const values = () => ({
  ...noRequest(),
  /** Who is asked where their address is typed first, and the own addresses that can then be paid. */
  collectMoneyAdhocFromVPA: '',
  collectMoneyAdhocToVPAList: [] as OwnVPA[],
  collectMoneySuccessResponse: '',
})

/** The customer asks somebody else for money. */
export class CollectMoney extends subject({
  values,
  uses: [UpiPeriods, UpiActions, UpiLists, UpiParties, UpiPaymentForm, SendMoney],
}) {
  /** Nothing of the last request is left for the next. */
  resetCollectMoneyDetails(): void {
    Object.assign(this, noRequest())
    this.collectMoneyDate = ''
    this.cmSelectedFromVPA = this.cmSelectedToVPA = this.selectedToVPA = ''
    this.isValidVpaBenf = false
    this.forgetParties()
  }

  /** Begins a request that can be answered today. */
  beginCollectRequest(): void {
    this.resetUPIModule()
    this.resetCollectMoneyDetails()
    this.setUPIDefaultDate()
  }

  /** Takes the own addresses that can be paid, and who is asked. */
  loadCMToAccountList(reply?: EngineReply): void {
    this.loadSMFromToAccountList(reply)
    this.collectMoneyAdhocToVPAList = this.sendMoneyFromVPAList
    this.beginWithVPA(this.collectMoneyAdhocFromVPA)
    this.parseValidateVPAPayeeResponse(reply?.responsesList)
  }

  fetchPayeeNameForCM(index = this.cmSelectedToVPA): void {
    ;[this.selectedToVPAForCM, this.payeeVPANameForCM] = this.ownEnd(index)
  }

  /** Has the bank check the request and name whoever is asked, and goes on to the confirmation. */
  fetchPayerNameForCM(): void {
    this.selectedFromVPAForCM = this.otherEnd(this.cmTypeOfPayment, this.cmSelectedFromVPA, this.cmFromVPA)
    this.payerVPANameForCM = this.checkedAmount = ''
    this.fetchPayeeNameForCM()
    if (!this.prepareCollectRequest()) return
    // Whoever was chosen before must not be asked by a bank that reads both.
    if (this.cmTypeOfPayment === REGISTERED) this.cmFromVPA = ''
    else this.cmSelectedFromVPA = ''
    const { selectedFromVPAForCM: from, selectedToVPAForCM: to } = this
    this.goOnToConfirm('onCollectMoneyContinueClick', 'CollectMoneyConfirmationPage', from, to)
  }

  /** Makes the request ready to be sent. Answers whether it can be, and marks its remarks if not. */
  prepareCollectRequest(): boolean {
    this.collectMoneyAmount = this.plainAmount(this.collectMoneyAmount)
    return this.validateRemarks(this.collectMoneyRemarks, 'payee.collectMoneyRemarks')
  }

  formatDateToRequiredFormat(date: ChosenDate): void {
    this.finalDate = this.context.root.displayDate(date)
  }

  processCollectMoneySuccessResponse(records?: ResponseRecord[]): void {
    this.collectMoneySuccessResponse = successWords(records)
    this.parseValidateVPAPayeeResponse(records)
  }
}
