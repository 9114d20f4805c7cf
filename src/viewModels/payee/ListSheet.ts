import { subject } from '../subjects'
import { PayeeList } from './PayeeList'

const values = () => ({
  /** What is typed above the list. */
  searchUpiTxn: '',
  /** The kind of the list whose entry lies on a sheet above it: "crm" for a complaint. */
  openedSheet: '',
})

/** A list that is narrowed by what is typed, and the sheet with the details of one of its entries. */
export class ListSheet extends subject({ values, uses: [PayeeList] }) {
  updateUPISearchField(): void {
    this.searchText = this.searchUpiTxn
  }

  /** Opens the entry again that was open last. */
  navigateToUPIBottomSheet(kind: string): void {
    this.openedSheet = kind
  }

  hideBottomSheetOnBack(): void {
    this.openedSheet = ''
  }
}
