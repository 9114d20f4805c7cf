import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'

/** What the engine tells the customer. */
export class Messages {
  constructor(
    private readonly root: Pick<RootScope, 'appLiterals' | 'inputStyle'>,
    private readonly services: Uses<'UIControlsService' | 'ActionProcessor'>,
  ) {}

  get texts() {
    return this.root.appLiterals.APP.ERROR_MESSAGE
  }

  /** Tells of a request that failed. The OK may end the session. */
  showError(message: string): void {
    const { UIControlsService, ActionProcessor } = this.services
    const acknowledge = () => void ActionProcessor.setGlobalEvent('onErrorPageOKClick')
    if (this.isMaterial) UIControlsService.showDialogBox('', message, this.ok, '', acknowledge)
    else UIControlsService.showAlertOverlayScreen(message, this.ok)
  }

  showNotice(message: string): void {
    this.services.UIControlsService.showDialogBox('', message, this.ok)
  }

  /** Tells what is wrong with a field. */
  showInvalid(message: string): void {
    if (this.isMaterial) this.showNotice(message)
    else this.services.UIControlsService.showValidationAlert(message)
  }

  private get isMaterial(): boolean {
    return this.root.inputStyle === 'material'
  }

  private get ok(): string {
    return this.root.appLiterals.APP.BUTTON_TEXT.OK
  }
}
