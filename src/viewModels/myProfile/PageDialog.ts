import { subject } from '../subjects'
import { Photo } from './Photo'

const values = () => ({
  /** The id of the `PageDialog` that is open. */
  openDialog: '',
})

/** Dialogs that lie on a page until a tap asks for them. */
export class PageDialog extends subject({ values, uses: [Photo] }) {
  /** The focus returns to what was tapped by itself. */
  displayChequeImg(_tap: Event | undefined, id: string): void {
    this.openDialog = id
  }

  /** Closes whichever is open. */
  hidemdDilogue(): void {
    this.openDialog = ''
    this.photoDialog = undefined
  }

  /** The same, for pages that are left with a dialog open. */
  hideDialogueBox(): void {
    this.hidemdDilogue()
  }
}
