import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'
import { Landing } from './Landing'
import { RequestFields } from './RequestFields'
import { signedRequest, taxCustomer, type TaxCustomer } from './taxReplies'

const nobody = () => ({
  selectedCustomerId: '',
  selectedUniqueTxnNum: '',
  signature: '',
  data: '',
})

/** The statement of the tax that was deducted from a customer, which the tax service shows to whom the bank vouches for. */
export class TaxCredit extends subject({ values: nobody, uses: [RequestFields, Landing] }) {
  /** Keeps the list when the customer comes back to it. */
  taxCreditCustIDList(records?: ResponseRecord[]): void {
    if (this.keepFailure(records?.[0])) return
    this.custIDList =
      firstOf(records, { form26CustList: maybe([taxCustomer]) }).form26CustList ?? this.custIDList
  }

  /** Asks the bank to sign for one customer id. What it has signed for another is gone by then. */
  showBottomSheetForTaxCreditForm({ custId, uniqTxNum }: TaxCustomer): void {
    Object.assign(this, nobody(), { selectedCustomerId: custId, selectedUniqueTxnNum: uniqTxNum })
    this.context.page.setEvent('onCustIDClick')
  }

  custSignData(records?: ResponseRecord[]): void {
    if (this.keepFailure(records?.[0])) return
    const { sign, data } = firstOf(records, signedRequest)
    Object.assign(this, { signature: sign, data })
  }
}
