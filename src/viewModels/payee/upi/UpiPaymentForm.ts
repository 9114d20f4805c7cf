import { firstOf } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { indexAnew } from '../../forms'
import { later, subject } from '../../subjects'
import { Beneficiaries } from '../Beneficiaries'
import { paymentEnds, type OwnVPA, type VPAPayee } from './replies'
import { UpiActions } from './UpiActions'
import { UpiLists } from './UpiLists'

/** A kind of whoever is at the other end of a payment: one of the customer's payees, or anybody with an address. */
export interface PartyType {
  type: string
  typeDesc: string
}

export const REGISTERED = 'Registered Beneficiary'
export const NOT_REGISTERED = 'Non-Registered Beneficiary'

/** What payment networks carry. Letters are those of any script, which may need signs that join them. */
const REMARKS = /^[\p{L}\p{M}\p{N}\p{Join_Control} .-]+$/u

const values = () => ({
  /** The kinds to choose from when money is sent, and when it is asked for. */
  typeOfPaymentList: [] as PartyType[],
  typeOfPaymentList1: [] as PartyType[],
  /** Whether something is wrong with the address that is typed. */
  isValidVpaBenf: false,
  /** The customer's own address that pays, and the payee who is paid, by their indexes. */
  selectedFromVPA: '',
  selectedToVPA: '',
  /** The payee who is asked, and the customer's own address that is to be paid. */
  cmSelectedFromVPA: '',
  cmSelectedToVPA: '',
  /** Has brought the addresses to choose from. It says how to authorise a payment that no event has the bank look at. */
  endsResponse: later<EngineReply>(),
  /** The last reply before the confirmation of such a payment. It may be about another one. */
  earlierResponse: later<EngineReply>(),
})

/** What a form to send money shares with one to ask for it. */
export class UpiPaymentForm extends subject({ values, uses: [Beneficiaries, UpiActions, UpiLists] }) {
  initializeTypeOfPaymentList(): void {
    this.typeOfPaymentList = this.partyTypes()
  }

  initializeTypeOfPaymentList1(): void {
    this.typeOfPaymentList1 = this.partyTypes()
  }

  /** Who comes back to the form finds what they have chosen, and the lists as they were if the reply is about something else. */
  loadSMFromToAccountList(reply?: EngineReply): void {
    const { vpaList, VPAPayeeAccountList } = firstOf(reply, paymentEnds)
    if (vpaList) {
      this.forgetActions()
      this.endsResponse = reply
    }
    this.takeOwnVPAs(vpaList ?? this.sendMoneyFromVPAList)
    this.takePayees(VPAPayeeAccountList ?? this.sendMoneyToVPAList)
  }

  /** For a payee from the list, what was wrong with a typed address no longer counts. */
  fetchRegisteredBenfList(type: string): void {
    if (type !== REGISTERED) return
    this.isValidVpaBenf = false
    this.UPIErrorType = ''
  }

  /** Whether the remarks can be sent. Else `field`, which holds them, is marked and the customer is told. */
  validateRemarks(remarks: string, field = 'payee.sendMoneyRemarks'): boolean {
    const { root } = this.context
    const texts = root.appLiterals.APP.UPI.MANAGE_VPA
    const canBeSent = REMARKS.test(remarks)
    if (!canBeSent) root.refuseField(field, remarks ? texts.UPI_MONEY_REMARKS : texts.COLLECT_MONEY_REMARKS)
    return canBeSent
  }

  /** Whether the form can't be sent yet: for want of an amount, or for what is said below its fields. */
  isUnready(amount: string): boolean {
    return !amount || this.context.root.fundTransfer.common.invalidAmountFlag || this.isValidVpaBenf
  }

  /** Goes on to the confirmation of what the form holds, once it has these two `ends`. */
  protected goOnToConfirm(eventName: string, pageName: string, ...ends: [string, string]): void {
    const { ActionProcessor } = this.context.services
    const isChecked = ActionProcessor.isOnPage(eventName)
    this.forgetAsked()
    this.earlierResponse = isChecked ? undefined : ActionProcessor.getSuccessResponse()
    if (!isChecked) this.leadingResponse = this.endsResponse
    this.goOn(eventName, pageName, ...ends)
  }

  /** An own address, by its index, and whose it is. The bank needn't be asked: it belongs to the customer. */
  protected ownEnd(index: string): [address: string, holder: string] {
    const chosen = this.sendMoneyFromVPAList.find(({ vpaIndex }) => vpaIndex === index)
    return chosen ? [chosen.vpaId, this.context.root.dashboard.customerName] : ['', '']
  }

  /** The address at the other end: that of a payee, by their index, or the one that was typed. */
  protected otherEnd(type: string, index: string, typed: string): string {
    if (type !== REGISTERED) return typed
    const chosen = this.sendMoneyToVPAList.find(({ vpaPayeeIndex }) => vpaPayeeIndex === index)
    return chosen?.beneficiaryAccount ?? ''
  }

  /** An amount as it is sent: without groups. */
  protected plainAmount(amount: string): string {
    const { root, services } = this.context
    return services.CurrencyConfigProcessor.plainAmount(amount, root.fundTransfer.common.currency)
  }

  private takeOwnVPAs(addresses: OwnVPA[]): void {
    const anew = (index: string) =>
      indexAnew(index, this.sendMoneyFromVPAList, addresses, 'vpaIndex', 'vpaId')
    this.selectedFromVPA = anew(this.selectedFromVPA)
    this.cmSelectedToVPA = anew(this.cmSelectedToVPA)
    this.sendMoneyFromVPAList = addresses
  }

  private takePayees(payees: VPAPayee[]): void {
    const anew = (index: string) =>
      indexAnew(index, this.sendMoneyToVPAList, payees, 'vpaPayeeIndex', 'beneficiaryAccount')
    this.selectedToVPA = anew(this.selectedToVPA)
    this.cmSelectedFromVPA = anew(this.cmSelectedFromVPA)
    this.sendMoneyToVPAList = payees
  }

  private partyTypes(): PartyType[] {
    const texts = this.context.root.appLiterals.APP.UPI.SEND_MONEY
    return [
      { type: texts.REGISTERED, typeDesc: REGISTERED },
      { type: texts.NOT_REGISTERED, typeDesc: NOT_REGISTERED },
    ]
  }
}
