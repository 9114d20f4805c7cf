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
})

/** Whom the addresses of a payment belong to. Only the bank knows. */
export class UpiParties extends subject({ values: nobody }) {
  /** Where the check of a typed address doesn't name another one, it is the typed one. Until it names a holder, there is none. */
  beginWithVPA(typed: string): void {
    this.payeeVPA = this.selectedPayeeVPAForSM = this.selectedFromVPAForCM = typed
    this.payeeName = this.payeeVPANameForSM = this.payerVPANameForCM = ''
  }

  /** What the reply leaves out stays: the same pages open again with the reply of another event. */
  parseValidateVPAPayeeResponse(records?: ResponseRecord[]): void {
    const { payeeVPA, payeeName } = firstOf(records, checkedParty)
    if (payeeVPA) this.payeeVPA = this.selectedPayeeVPAForSM = this.selectedFromVPAForCM = payeeVPA
    if (payeeName) this.payeeName = this.payeeVPANameForSM = this.payerVPANameForCM = payeeName
  }

  protected forgetParties(): void {
    Object.assign(this, nobody())
  }
}
