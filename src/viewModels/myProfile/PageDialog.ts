import { subject } from '../subjects'
import { Photo } from './Photo'

const values = () => ({
  /** The id of the `PageDialog` that is open. */
  openDialog: '',
})

/** Dialogs that lie on a page until a tap asks for them. */
export class PageDialog extends subject({ values, uses: [Photo] }) {
  /** Opens the dialog with this id. The focus returns by itself to what was tapped. */
  displayChequeImg(_tap: Event | undefined, id: string): void {
    this.openDialog = id
  }

  /** Closes whichever dialog is open. */
  hidemdDilogue(): void {
    this.openDialog = ''
    this.photoDialog = undefined
  }

  /** Closes the dialog of a page that is left with it open. */
  hideDialogueBox(): void {
    this.hidemdDilogue()
  }
}
