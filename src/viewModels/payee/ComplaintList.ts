import { subject } from '../subjects'
import { PayeeList } from './PayeeList'

const values = () => ({
  /** What is typed above the list. */
  searchUpiTxn: '',
  /** The reference number of the complaint that was tapped. */
  selectedCRMRefId: '',
  /** The kind of the list whose entry lies on a sheet above it: "crm" for a complaint. */
  openedSheet: '',
})

/** The list of what the customer has written to the bank: what is looked for in it, and what is open. */
export class ComplaintList extends subject({ values, uses: [PayeeList] }) {
  openComplaintList(): void {
    Object.assign(this, values(), { searchText: '' })
  }

  /** Narrows the list to what is typed. */
  updateUPISearchField(): void {
    this.searchText = this.searchUpiTxn
  }

  showCRMListBottomSheet(kind: 'crm'): void {
    this.openedSheet = kind
  }
}
