import { subject } from '../subjects'
import { ListSheet } from './ListSheet'

const values = () => ({
  /** The reference number of the complaint that was tapped. */
  selectedCRMRefId: '',
})

/** The list of what the customer has written to the bank, and which complaint is open. */
export class ComplaintList extends subject({ values, uses: [ListSheet] }) {
  openComplaintList(): void {
    Object.assign(this, values(), { searchUpiTxn: '', openedSheet: '', searchText: '' })
  }

  showCRMListBottomSheet(kind: 'crm'): void {
    this.openedSheet = kind
  }
}
