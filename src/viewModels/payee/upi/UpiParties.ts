import { firstOf } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../../subjects'
import { checkedParty } from './replies'

const nobody = () => ({
  /** The address that is typed for somebody else, and the same with the name of its holder, as the bank knows them. */
  vpaPayee: '',
  payeeVPA: '',
  payeeName: '',
  /** Who pays and who is paid, when money is sent, and when it is asked for. */
  selectedDebitVPAForSM: '',
  payerVPANameForSM: '',
  selectedPayeeVPAForSM: '',
  payeeVPANameForSM: '',
  selectedFromVPAForCM: '',
  payerVPANameForCM: '',
  selectedToVPAForCM: '',
  payeeVPANameForCM: '',
  /** How much the bank says it is, where it does. */
  checkedAmount: '',
})

/** Whom the addresses of a payment belong to. Only the bank knows. */
export class UpiParties extends subject({ values: nobody }) {
  /** Where the check of a typed address doesn't name another one, it is the typed one. Its holder stays known. */
  beginWithVPA(address: string): void {
    const isKnown = address.toLowerCase() === this.payeeVPA.toLowerCase()
    this.payeeVPA = this.selectedPayeeVPAForSM = this.selectedFromVPAForCM = address
    this.takeHolder(isKnown ? this.payeeName : '')
  }

  /** What the reply leaves out stays: the same pages open again with the reply of another event. */
  parseValidateVPAPayeeResponse(records?: ResponseRecord[]): void {
    const { payeeVPA, payeeName, amount } = firstOf(records, checkedParty)
    if (payeeVPA) this.beginWithVPA(payeeVPA)
    if (payeeName) this.takeHolder(payeeName)
    if (amount) this.checkedAmount = amount
  }

  protected forgetParties(): void {
    Object.assign(this, nobody())
  }

  private takeHolder(name: string): void {
    this.payeeName = this.payeeVPANameForSM = this.payerVPANameForCM = name
  }
}
