import type { LocaleRecord } from '@/processors/workflow'

/** Operations that pages, view models and documents reach by their plain names. */
export interface RootOperations {
  showAlert(message: string): void
  showAlertReturnSamePage(message: string): void
  showErrorPopup(message: string, okText?: string): void
  showConfirmBox(
    message: string,
    okText?: string,
    cancelText?: string,
    onOk?: () => void,
    onCancel?: () => void,
    icon?: boolean,
  ): void
  rejectBillConfirm(message: string): void
  showLogoutConfirmation(): void
  showExitConfirmation(): void
  showHelpPage(): void
  showCampaignOverlay(message: string): void
  displayToast(message: string): void
  showLogoutConfirmationHide(): void
  hideAlertReturnSamePage(): void
  hideCampaignOverlay(): void
  hideAlert(): void
  hideValidationAlert(): void
  hideConfirmBox(result: boolean): void
  resetTouchIDUser(): void
  resetSessionID(): void
  resetPageError(): void
  reloadCurrentPage(): void
  reinitialiseViewModel(): void
  newUsercheck(): void
  load(): boolean
  changeDevId(): void
  saveUserId(userId: string, name: string, custid: string): void
  padLeft(width: number, text: string, fill: string): string
  openPlaystore(): void
  toggleLeftMenu(): void
  openLeftMenu(open: boolean): void
  closeLeftMenu(open: boolean): void
  /** Ends a sign-in challenge that is still open. */
  setSingleStepRealmAuthFailure(): void
  setLocalizedLiteralsForLocale(locale: LocaleRecord): Promise<object>
  MF: {
    getCurrentLocation(
      callbacks?: { onSuccess?(result: unknown): void; onFailure?(result: unknown): void },
      options?: unknown,
    ): void
    log(message: string): void
  }
}
