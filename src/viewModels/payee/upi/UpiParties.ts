import { firstOf } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../../subjects'
import { checkedParties } from './replies'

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
  /** What the reply leaves out stays: the same pages open again with the reply of another event. */
  parseValidateVPAPayeeResponse(records?: ResponseRecord[]): void {
    const { payerVPA, payerName, payeeVPA, payeeName } = firstOf(records, checkedParties)
    if (payeeVPA !== undefined) {
      this.payeeVPA = this.selectedPayeeVPAForSM = this.selectedToVPAForCM = payeeVPA
      this.payeeName = this.payeeVPANameForSM = this.payeeVPANameForCM = payeeName ?? ''
    }
    if (payerVPA !== undefined) {
      this.selectedDebitVPAForSM = this.selectedFromVPAForCM = payerVPA
      this.payerVPANameForSM = this.payerVPANameForCM = payerName ?? ''
    }
  }

  protected forgetParties(): void {
    Object.assign(this, nobody())
  }
}
