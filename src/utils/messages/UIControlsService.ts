import { markRaw, watch } from 'vue'
import type { PageEvents } from '@/controllers/PageEvents'
import { LOADER_PAGE } from '@/controllers/PageRoute'
import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { when } from '@/controllers/when'
import type { EngineReply } from '@/utils/connection/messages'
import type { Amount, ProcessedMoney } from '@/utils/format/amounts'
import { createDropDownOptionAccountArray, createDropDownOptionArray } from '@/utils/format/options'
import type { SearchDate } from '@/utils/format/searchFields'
import { MenuToggles, type Menus } from './MenuToggles'

type Button = 'ok' | 'cancel'

/** The one modal dialog, as it stands on the root scope while it is open. */
export interface DialogBox {
  /** Tells one dialog from the next. */
  id: number
  title?: string
  message: string
  ok: string
  cancel?: string
  /** Help dialog: the help document to show in place of the message. */
  url?: string
  /** The button that changes nothing, where that is not the cancel button: Escape and the back key press it. */
  safe?: Button
  /** A message of the bank may lie over a page whose request is done meanwhile: `next` tells of that afterwards. */
  isPush?: boolean
  next?: Omit<DialogBox, 'id'>
  onOk(): void
  onCancel(): void
}

/** One line about a request. Without a value it is left out. */
export interface RequestRow {
  label: string
  text?: string | number
  date?: Date | string
}

/** A request that waits for the customer's authorisation. Its dialog is no `DialogBox`: messages show over it. */
export interface ConfirmationDialog {
  id: number
  title?: string
  /** What the title leaves out of the request: the form lies under the dialog. */
  rows?: readonly RequestRow[]
  /** The reply that asks for the authorisation. */
  reply: EngineReply
  isOpen: boolean
  wasSent?: boolean
  onOk(): void
  onCancel?(): void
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

const CONFIRMATION_PAGE = '/navigation/common/resources/CorvaneConfirmationPage'
const TOAST_TIME = 2000
/** The bank's answer to an app that is too old for it. */
const FORCED_UPDATE = 'Client application not compatible. Please update the App.'

/** Overlays show a message without its final full stop and without brackets. */
const clean = (message: string) => message.replace(/\.\s*$/, '').replace(/[{}[\]]/g, '')

type UsedRoot = Pick<
  RootScope,
  | keyof Menus
  | 'dialogBox'
  | 'confirmationDialog'
  | 'dropProofs'
  | 'removeBlur'
  | 'alertOverlayObj'
  | 'confirmationObj'
  | 'appLiterals'
  | 'fields'
  | 'daysOfPeriod'
  | 'checkLoginPageNetworkDown'
  | 'openPlaystore'
  | 'showValidationAlertFlag'
  | 'showAlertFlag'
  | 'showToast'
  | 'toastMessage'
  | 'showConfirmBoxFlag'
  | 'showCampaignOverlayFlag'
  | 'popupCampaign'
  | 'showAlertReturnSamePageFlag'
>

type Used = Uses<'ActionProcessor' | 'MBaaS' | 'PageRoute' | 'CurrencyConfigProcessor'>

/** The one way to show a dialog, an overlay, a toast or the confirmation page. */
export class UIControlsService extends MenuToggles {
  protected readonly root: UsedRoot
  protected readonly services: Used
  private readonly waiting: (() => void)[] = []
  private dialogs = 0
  private toastTimer: ReturnType<typeof setTimeout> | undefined

  constructor(root: UsedRoot, services: Used) {
    super()
    this.root = root
    this.services = services
  }

  /** One at a time: a request made while a dialog is open is dropped, but behind a message of the bank it waits. */
  showDialogBox(
    titleText?: string,
    messageText = '',
    okText?: string,
    cancelText?: string,
    okClickEvent?: () => void,
    cancelClickEvent?: () => void,
    safe?: Button,
  ): void {
    const answerOk = () =>
      messageText === FORCED_UPDATE ? this.root.openPlaystore() : this.closeDialog(okClickEvent)
    this.openDialog({
      title: titleText,
      message: messageText,
      ok: okText || this.root.appLiterals.APP.DIALOG.OK,
      cancel: cancelText,
      safe,
      onOk: answerOk,
      onCancel: () => this.closeDialog(cancelClickEvent),
    })
  }

  showHelpPage(titleText?: string, helpPageURL?: string, okText?: string, okClickEvent?: () => void): void {
    const close = () => this.closeDialog(okClickEvent)
    this.openDialog({
      title: titleText,
      message: this.root.appLiterals.APP.CREDIT_CARD.HELP.NO_HELP,
      ok: okText || this.root.appLiterals.APP.DIALOG.OK,
      url: helpPageURL,
      onOk: close,
      onCancel: close,
    })
  }

  /**
   * Asks in a dialog for the approvers and proofs that a reply names; without one, the page's own. `onOk` raises the
   * event that sends them, at once: they are gone when it returns.
   */
  showConfirmationDialog(
    reply: EngineReply | '' | undefined,
    _root: unknown,
    page: Pick<PageEvents, 'successResponse'>,
    onOk: () => void,
    onCancel?: () => void,
    title?: string,
    rows?: readonly RequestRow[],
  ): void {
    const { root } = this
    const { current } = this.services.PageRoute
    this.hideConfirmationDialog()
    const id = ++this.dialogs
    root.confirmationDialog = {
      id,
      title,
      rows,
      reply: markRaw(reply || page.successResponse),
      isOpen: false,
      onOk,
      onCancel,
    }
    const isPending = () => root.confirmationDialog?.id === id

    const open = () => {
      if (!isPending()) return
      root.confirmationDialog!.isOpen = true
      const leave = () => isPending() && this.hideConfirmationDialog()
      watch(() => current.visit, leave, { once: true, flush: 'sync' })
    }
    // A call-back has its reply before the next page opens: the dialog belongs to that page.
    setTimeout(() => when(() => current.path !== LOADER_PAGE, open))
  }

  /** Asks once more for the authorisation that is pending on this page, after it was sent in the background. */
  showAuthConfirmationDialog(_root?: unknown): void {
    const dialog = this.root.confirmationDialog
    if (dialog?.wasSent) dialog.isOpen = true
  }

  /** After a request in the background the dialog stays away until its caller asks for it. */
  suspendConfirmationDialog(dialog: ConfirmationDialog): void {
    dialog.isOpen = false
    dialog.wasSent = true
  }

  cancelConfirmationDialog(): void {
    const dialog = this.root.confirmationDialog
    this.hideConfirmationDialog()
    dialog?.onCancel?.()
  }

  /** Takes the dialog away, with what was typed into it, and runs neither of its actions. */
  hideConfirmationDialog(): void {
    if (!this.root.confirmationDialog) return
    this.root.confirmationDialog = null
    this.root.dropProofs()
    this.root.removeBlur()
  }

  /** Runs an action at once when no dialog is open, else as soon as the open ones have been answered. */
  afterDialog(action: () => void): void {
    this.waiting.push(action)
    this.runWaiting()
  }

  /**
   * Takes away what lies over the page, and what waits for its turn. Nobody answers any of it. The demand for a newer app
   * stays.
   */
  dropMessages(): void {
    const { dialogBox } = this.root
    this.waiting.length = 0
    Object.assign(this.root, {
      dialogBox: dialogBox?.message === FORCED_UPDATE ? dialogBox : null,
      showAlertFlag: false,
      showValidationAlertFlag: false,
      showConfirmBoxFlag: false,
      showAlertReturnSamePageFlag: false,
    })
  }

  showConfirmationScreen(title: string, message: string, okText = '', cancelText?: string): void {
    this.root.confirmationObj = {
      title,
      message,
      okText: cancelText ? okText : 'OK',
      cancelText: cancelText || null,
    }
    this.services.PageRoute.go(CONFIRMATION_PAGE)
  }

  /** A toast has a text of its own: an overlay that is still on screen keeps its text and its answer. */
  displayToast(message: string): void {
    this.root.toastMessage = message
    this.root.showToast = true
    clearTimeout(this.toastTimer)
    this.toastTimer = setTimeout(() => (this.root.showToast = false), TOAST_TIME)
  }

  showValidationAlert(message: string, okText = this.okText): void {
    this.root.alertOverlayObj = { message: clean(message), okText, isCancel: true }
    this.root.showValidationAlertFlag = true
  }
  hideValidationAlert(): void {
    this.root.showValidationAlertFlag = false
  }

  showAlertOverlayScreen(message: string, okText = this.okText): void {
    this.root.alertOverlayObj = {
      message: clean(message),
      okText,
      isCancel: true,
      ...(this.root.checkLoginPageNetworkDown && { noSetEvent: true }),
    }
    this.root.showAlertFlag = true
  }
  /** @forBanks */
  showSuccessOverlayScreen(message: string, okText = this.okText): void {
    this.root.alertOverlayObj = { message: clean(message), okText, isCancel: false }
    this.root.showAlertFlag = true
  }
  /** After a sign-in page without a connection the app is loaded anew, once. */
  hideAlertOverlayScreen(): void {
    this.root.showAlertFlag = false
    if (!this.root.checkLoginPageNetworkDown) return
    this.root.checkLoginPageNetworkDown = false
    this.services.MBaaS.reloadApp()
  }

  /** Either button runs the callback, which finds the answer in `confirmResult`. @forBanks */
  showConfirmOverlay(
    message: string,
    okText = this.okText,
    cancelText?: string,
    callback?: () => void,
    noSuccessIcon?: boolean,
  ): void {
    this.root.alertOverlayObj = { message: clean(message), okText, cancelText, callback, noSuccessIcon }
    this.root.showConfirmBoxFlag = true
  }
  hideConfirmBox(): void {
    this.root.showConfirmBoxFlag = false
    this.root.alertOverlayObj.callback?.()
  }

  /** @forBanks */
  showCampaignOverlayScreen(message: string, okText = this.okText): void {
    this.root.alertOverlayObj = { message: clean(message), okText, isCancel: false }
    this.root.showCampaignOverlayFlag = true
  }
  hideCampaignOverlayScreen(): void {
    this.root.showCampaignOverlayFlag = false
    this.root.popupCampaign = ''
  }

  /** @forBanks */
  showAlertReturnSamePageOverlayScreen(message: string, okText = this.okText): void {
    this.root.alertOverlayObj = { message: clean(message), okText, isCancel: false }
    this.root.showAlertReturnSamePageFlag = true
  }
  hideAlertReturnSamePageOverlayScreen(): void {
    this.root.showAlertReturnSamePageFlag = false
  }

  /** An amount of the bank as a balance shows it. Fails for a currency that is not known. */
  parseMoney(money: Amount | null | undefined, currency: string | null | undefined): ProcessedMoney {
    return this.services.CurrencyConfigProcessor.parseMoney(money, currency)
  }

  /** Writes the days of a `PERIOD` into the fields that a search of transactions sends. */
  transactionSearchSetup(byDateOption: unknown, date1?: SearchDate, date2?: SearchDate): void {
    Object.assign(this.root.fields, this.root.daysOfPeriod(byDateOption, date1, date2))
  }

  createDropDownOptionArray = createDropDownOptionArray
  createDropDownOptionAccountArray = createDropDownOptionAccountArray

  /** What the button of an overlay says when nothing else is asked for. */
  private get okText(): string {
    return this.root.appLiterals.APP.COMMON.BUTTON.OK
  }

  private openDialog(dialog: Omit<DialogBox, 'id'>): void {
    const open = (this.root.dialogBox ??= { id: ++this.dialogs, ...dialog })
    if (open.isPush) open.next ??= dialog
  }

  /** The dialog is gone before its answer is acted on, so that the answer may open the next one. */
  private closeDialog(answer?: () => void): void {
    const next = this.root.dialogBox?.next
    this.root.dialogBox = null
    if (next) this.openDialog(next)
    try {
      answer?.()
    } finally {
      this.runWaiting()
    }
  }

  private runWaiting(): void {
    while (!this.root.dialogBox && this.waiting.length) this.waiting.shift()?.()
  }
}
