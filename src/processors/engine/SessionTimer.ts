import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { SIGN_IN, type EngineState } from './EngineState'

const clientTimeOut = 300_000

/** Tells a customer who has raised no page event for a while that the session is over. */
export class SessionTimer {
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(
    private readonly root: Pick<RootScope, 'appLiterals'>,
    private readonly services: Uses<'UIControlsService' | 'ActionProcessor'>,
    private readonly state: EngineState,
  ) {}

  restart(): void {
    this.stop()
    this.timer = setTimeout(
      () => this.services.UIControlsService.afterDialog(() => this.tell()),
      clientTimeOut,
    )
  }

  stop(): void {
    clearTimeout(this.timer)
  }

  private tell(): void {
    if (this.state.currentPage === SIGN_IN.pageName) return
    const { DIALOG, BUTTON_TEXT } = this.root.appLiterals.APP
    this.services.UIControlsService.showDialogBox(
      DIALOG.SESSION_TIMEOUT,
      DIALOG.SESSION_EXPIRED,
      BUTTON_TEXT.OK,
      '',
      () => void this.services.ActionProcessor.setGlobalEvent('onLogoutClickOK'),
    )
  }
}
