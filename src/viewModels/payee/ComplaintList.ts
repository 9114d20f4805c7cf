import { subject } from '../subjects'
import { ListSheet } from './ListSheet'

const COLOURS = 6

const values = () => ({
  /** The reference number of the complaint that was tapped. */
  selectedCRMRefId: '',
  /** For a bank's own workflow: one of six colours for it, by its place in the list. */
  listThemeColor: 0,
})

/** The list of what the customer has written to the bank, and which complaint is open. */
export class ComplaintList extends subject({ values, uses: [ListSheet] }) {
  openComplaintList(): void {
    Object.assign(this, values(), { searchUpiTxn: '', openedSheet: '', searchText: '' })
  }

  chooseComplaint(reference: string, position: number): void {
    this.searchUpiTxn = ''
    this.selectedCRMRefId = reference
    this.listThemeColor = position % COLOURS
    this.showCRMListBottomSheet('crm')
  }

  showCRMListBottomSheet(kind: 'crm'): void {
    this.openedSheet = kind
  }
}
