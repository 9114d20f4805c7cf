import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { findRefusal } from '@/utils/connection/refusals'
import { whyNotLoaded } from '@/utils/documents/whyNotLoaded'
import type { RaisedEvent } from './events'

/** What the engine tells the customer. */
export class Messages {
  constructor(
    private readonly root: Pick<
      RootScope,
      'appLiterals' | 'inputStyle' | 'dialogBox' | 'showAlertFlag' | 'alertOverlayObj' | 'isUserLoggedIn'
    >,
    private readonly services: Uses<'UIControlsService' | 'ActionProcessor'>,
  ) {}

  get texts() {
    return this.root.appLiterals.APP.ERROR_MESSAGE
  }

  /**
   * Tells of a request that failed, in the app's own words where the bank has none. When the error has ended the
   * session, the OK of this very message signs the customer out, whatever else is told meanwhile.
   */
  showError(said: unknown, event?: RaisedEvent, endSession?: () => void): void {
    if (event?.isSilent) return
    const message = said && typeof said === 'string' ? said : this.texts.INT_SYS_ERROR
    if (!this.isMaterial) return this.showAlert(message, endSession)
    const acknowledge = () => {
      void this.services.ActionProcessor.setGlobalEvent('onErrorPageOKClick')
      endSession?.()
    }
    if (endSession) this.showNext(message, acknowledge)
    else this.showNotice(message, acknowledge)
  }

  /** For a request that the bank has answered, nobody knows how. */
  noResultOf(event: RaisedEvent): string {
    const { INT_SYS_ERROR, NO_RESULT, SIGN_OUT_UNCONFIRMED } = this.texts
    // The phone signs the customer out all the same.
    if (event.isCancel) return SIGN_OUT_UNCONFIRMED
    return event.mayChange ? this.howToCheck(event, NO_RESULT) : INT_SYS_ERROR
  }

  /** For a request of which nobody knows how far it got: who may have sent money is not told to simply try again. */
  noReplyTo(event: RaisedEvent): string {
    const { CON_ERROR, CON_LOST } = this.texts
    return event.mayChange ? this.howToCheck(event, CON_LOST) : CON_ERROR
  }

  /** Who isn't signed in sees whether a new secret counts by trying it. */
  private howToCheck({ hasSecrets }: RaisedEvent, text: string): string {
    return hasSecrets && !this.root.isUserLoggedIn ? this.texts.TRY_NEW_SECRET : text
  }

  /** Tells of an event that the app itself could not carry through. */
  tellFailure(event: RaisedEvent, message: string): void {
    event.failure ??= { error: { errorMsg: message }, isRefusal: false }
    if (!event.isSilent) this.showNotice(message)
  }

  /** For a page that opens in place of the one to which a good reply would have led. */
  whyFailed({ failure }: RaisedEvent): string {
    return findRefusal([failure?.error], this.root.appLiterals.APP)?.message ?? this.texts.INT_SYS_ERROR
  }

  /** Tells of a feature that can't be had. */
  tellNotLoaded(failure: unknown): void {
    this.showNotice(whyNotLoaded(failure, this.root.appLiterals))
  }

  /** Waits until another dialog has been answered, unless that says the same. */
  showNotice(message: string, onOk?: () => void): void {
    if (this.root.dialogBox?.message !== message) this.showNext(message, onOk)
  }

  /** Tells what is wrong with a field: with the first one when there are several. */
  showInvalid(message: string): void {
    const { UIControlsService } = this.services
    if (this.isMaterial) UIControlsService.showDialogBox('', message, this.ok)
    else UIControlsService.showValidationAlert(message)
  }

  private showNext(message: string, onOk?: () => void): void {
    const { UIControlsService } = this.services
    UIControlsService.afterDialog(() => UIControlsService.showDialogBox('', message, this.ok, '', onOk))
  }

  /** There is one overlay, which shows the latest error: but nothing takes the place of one that ends the session. */
  private showAlert(message: string, endSession?: () => void): void {
    const { root } = this
    if (root.showAlertFlag && root.alertOverlayObj.callback) return
    this.services.UIControlsService.showAlertOverlayScreen(message, this.ok)
    root.alertOverlayObj.callback = endSession
  }

  private get isMaterial(): boolean {
    return this.root.inputStyle === 'material'
  }

  private get ok(): string {
    return this.root.appLiterals.APP.BUTTON_TEXT.OK
  }
}
