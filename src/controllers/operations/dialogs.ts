import { helpDocument } from '@/processors/help'
import { inTime } from '@/utils/connection/inTime'
import type { PageEvents } from '../PageEvents'
import type { RootScope } from '../RootScope'
import type { Uses } from '../Services'

/** A message of one blank shows nothing: pages pass it where there is nothing to say. */
const isBlank = (message: string) => message === ' '

type Handler = () => void

/** Nobody waits longer for an app to close. */
const EXIT_LIMIT = 2000

/** Dialogs with fixed texts, and confirmations that raise workflow events. */
export function dialogOperations(
  root: RootScope,
  services: Uses<'UIControlsService' | 'ActionProcessor' | 'Logger' | 'PageRoute'>,
  page: PageEvents,
) {
  const messages = () => services.UIControlsService
  const acknowledge = () => page.setGlobalEvent('onErrorPageOKClick')

  return {
    showAlert(message: string): void {
      if (!isBlank(message)) messages().showDialogBox('', message, '', '', acknowledge)
    },
    showAlertReturnSamePage(message: string): void {
      if (!isBlank(message)) messages().showDialogBox('', message)
    },
    showErrorPopup(message: string, okText?: string): void {
      messages().showDialogBox('', message, okText, '', acknowledge)
    },
    /** Marks the fields, named by their models, and asks for them. Answers whether there were any. */
    refuseMissing(models: readonly string[]): boolean {
      root.pageErrorArr = Object.fromEntries(models.map(model => [model, 'emptyField']))
      if (models.length) root.showAlertReturnSamePage(root.appLiterals.APP.ERROR_MESSAGE.FIELDS_REQUIRED)
      return models.length > 0
    },
    /** Marks one field, named by its model, and tells what is wrong with it. */
    refuseField(model: string, message: string): void {
      root.pageErrorArr[model] = 'notValid'
      root.showAlertReturnSamePage(message)
    },
    /** A row that came without its identifier is shown, but never asked about. Answers whether this is one. */
    refuseWithout(identifier: string | number): boolean {
      if (identifier === '') root.showAlertReturnSamePage(root.appLiterals.APP.ERROR_MESSAGE.INT_SYS_ERROR)
      return identifier === ''
    },
    showConfirmBox(
      message: string,
      okText?: string,
      cancelText?: string,
      onOk?: Handler,
      onCancel?: Handler,
      _icon?: boolean,
    ): void {
      if (!isBlank(message)) messages().showDialogBox('', message, okText, cancelText, onOk, onCancel)
    },
    rejectBillConfirm(message: string): void {
      root.showConfirmBox(message, root.appLiterals.APP.COMMON.BUTTON.OK, '', () =>
        page.setGlobalEvent('onMoveMoneyClick'),
      )
    },
    /** @forBanks */
    showCampaignOverlay(message: string): void {
      if (!isBlank(message)) messages().showDialogBox('', message)
    },
    showQRError(message: string): void {
      messages().showDialogBox('', message)
    },
    displayToast(message: string): void {
      if (!isBlank(message)) messages().displayToast(message)
    },

    // "No" stands on the button that is pressed by habit, so that nobody leaves by accident.
    showLogoutConfirmation(): void {
      const { COMMON, DIALOG } = root.appLiterals.APP
      messages().showDialogBox(
        DIALOG.LOGOUT,
        COMMON.BUTTON.LOGOUT_CONFIRM,
        COMMON.BUTTON.NO,
        COMMON.BUTTON.YES,
        () => page.setGlobalEvent('onLogoutClickCancel'),
        () => page.setGlobalEvent('onLogoutClickOK'),
        'ok',
      )
    },
    showExitConfirmation(): void {
      const { COMMON, DIALOG } = root.appLiterals.APP
      messages().showDialogBox(
        DIALOG.EXIT,
        DIALOG.EXIT_CONFIRM,
        COMMON.BUTTON.NO,
        COMMON.BUTTON.YES,
        undefined,
        () => {
          const { app } = navigator
          if (!app) return messages().showDialogBox('', DIALOG.EXIT_BY_HAND)
          const exit = () => app.exitApp()
          // A sign-in that got no further than a new password has a session too.
          inTime(services.ActionProcessor.leaveBank(), EXIT_LIMIT).then(exit, exit)
        },
        'ok',
      )
    },

    /** The help document of the current page, or the message that there is none. */
    showHelpPage(): void {
      const name = services.ActionProcessor.getHelpPageTemplate(services.ActionProcessor.getCurrentPage())
      const path = name && helpDocument(root.MBLocale, name)
      services.Logger.info(`helpPageName:: ${path}`)
      const { APP } = root.appLiterals
      messages().showHelpPage(APP.CREDIT_CARD.HELP.TXT_HELP, path, APP.COMMON.BUTTON.DONE, () =>
        page.setGlobalEvent('onLogoutClickCancel'),
      )
    },

    addBlur(): void {
      root.isBlurred = true
    },
    removeBlur(): void {
      root.isBlurred = false
    },

    showLogoutConfirmationHide(): void {
      root.showLogoutConfirmationFlag = false
    },
    hideAlertReturnSamePage(): void {
      messages().hideAlertReturnSamePageOverlayScreen()
    },
    hideCampaignOverlay(): void {
      messages().hideCampaignOverlayScreen()
    },
    hideAlert(): void {
      messages().hideAlertOverlayScreen()
    },
    hideValidationAlert(): void {
      messages().hideValidationAlert()
    },
    hideConfirmBox(result: boolean): void {
      root.confirmResult = result
      messages().hideConfirmBox()
    },
  }
}
