import { subject } from '../subjects'

const values = () => ({
  /** The id of the `PageDialog` that is open. */
  openDialog: '',
})

/** Dialogs that lie on a page until a tap asks for them. */
export class PageDialog extends subject({ values }) {
  /** The focus returns to what was tapped by itself. */
  displayChequeImg(_tap: Event | undefined, id: string): void {
    this.openDialog = id
  }

  hidemdDilogue(): void {
    this.openDialog = ''
  }

  /** The same, for pages that are left with a dialog open. */
  hideDialogueBox(): void {
    this.hidemdDilogue()
  }
}
