import type { RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'

/** The one modal dialog, as it stands on the root scope while it is open. */
export interface DialogBox {
  title?: string
  message: string
  ok: string
  cancel?: string
  /** Help dialog: the help document to show in place of the message. */
  url?: string
  onOk(): void
  onCancel(): void
}

export interface AlertOverlay {
  message: string
  okText?: string
  cancelText?: string
  isCancel?: boolean
  noSetEvent?: boolean
  callback?: () => void
  noSuccessIcon?: boolean
}

export interface Confirmation {
  title: string
  message: string
  okText: string
  cancelText: string | null
}

/** The one way to show a dialog, an overlay, a toast or the confirmation page. */
export declare class UIControlsService {
  constructor(root: RootScope, services: Services)
  /** One at a time: a request made while a dialog is open is dropped. */
  showDialogBox(
    titleText?: string,
    messageText?: string,
    okText?: string,
    cancelText?: string,
    okClickEvent?: () => void,
    cancelClickEvent?: () => void,
  ): void
  showHelpPage(titleText?: string, helpPageURL?: string, okText?: string, okClickEvent?: () => void): void
  /** Runs an action at once when no dialog is open, else as soon as the open ones have been answered. */
  afterDialog(action: () => void): void
  showConfirmationScreen(title: string, message: string, okText?: string, cancelText?: string): void
  showValidationAlert(message: string, okText?: string): void
  displayToast(message: string): void
  hideValidationAlert(): void
  hideConfirmBox(): void
  showAlertOverlayScreen(message: string, okText?: string): void
  showSuccessOverlayScreen(message: string, okText?: string): void
  showConfirmOverlay(
    message: string,
    okText?: string,
    cancelText?: string,
    callback?: () => void,
    noSuccessIcon?: boolean,
  ): void
  showCampaignOverlayScreen(message: string, okText?: string): void
  hideCampaignOverlayScreen(): void
  showAlertReturnSamePageOverlayScreen(message: string, okText?: string): void
  hideAlertReturnSamePageOverlayScreen(): void
  hideAlertOverlayScreen(): void
}
