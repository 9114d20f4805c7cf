import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { whyNotLoaded } from '@/utils/documents/whyNotLoaded'
import type { RaisedEvent } from './events'

/** What the engine tells the customer. */
export class Messages {
  constructor(
    private readonly root: Pick<RootScope, 'appLiterals' | 'inputStyle' | 'dialogBox'>,
    private readonly services: Uses<'UIControlsService' | 'ActionProcessor'>,
  ) {}

  get texts() {
    return this.root.appLiterals.APP.ERROR_MESSAGE
  }

  /** Tells of a request that failed, in the app's own words where the bank has none. The OK may end the session. */
  showError(said: unknown, event?: RaisedEvent): void {
    if (event?.isSilent) return
    const message = said && typeof said === 'string' ? said : this.texts.INT_SYS_ERROR
    const { UIControlsService, ActionProcessor } = this.services
    const acknowledge = () => void ActionProcessor.setGlobalEvent('onErrorPageOKClick')
    if (this.isMaterial) this.showNotice(message, acknowledge)
    else UIControlsService.showAlertOverlayScreen(message, this.ok)
  }

  /** For a request of which nobody knows what became. */
  noResultOf({ mayChange }: RaisedEvent): string {
    return mayChange ? this.texts.NO_RESULT : this.texts.INT_SYS_ERROR
  }

  /** Tells of an event that the app itself could not carry through. */
  tellFailure(event: RaisedEvent, message: string): void {
    event.failure ??= { error: { errorMsg: message }, isRefusal: false }
    if (!event.isSilent) this.showNotice(message)
  }

  /** Tells of a feature that can't be had. */
  tellNotLoaded(failure: unknown): void {
    this.showNotice(whyNotLoaded(failure, this.root.appLiterals))
  }

  /** Waits until another dialog has been answered, unless that says the same. */
  showNotice(message: string, onOk?: () => void): void {
    if (this.root.dialogBox?.message === message) return
    const { UIControlsService } = this.services
    UIControlsService.afterDialog(() => UIControlsService.showDialogBox('', message, this.ok, '', onOk))
  }

  /** Tells what is wrong with a field: with the first one when there are several. */
  showInvalid(message: string): void {
    const { UIControlsService } = this.services
    if (this.isMaterial) UIControlsService.showDialogBox('', message, this.ok)
    else UIControlsService.showValidationAlert(message)
  }

  private get isMaterial(): boolean {
    return this.root.inputStyle === 'material'
  }

  private get ok(): string {
    return this.root.appLiterals.APP.BUTTON_TEXT.OK
  }
}
