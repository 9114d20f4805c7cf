import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { SIGN_IN, type EngineState } from './EngineState'

const clientTimeOut = 300_000

/** Tells a customer who has raised no page event for a while that the session is over. */
export class SessionTimer {
  /** The time is up, and another dialog keeps the customer from being told. */
  isOver = false
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(
    private readonly root: Pick<RootScope, 'appLiterals'>,
    private readonly services: Uses<'UIControlsService' | 'ActionProcessor'>,
    private readonly state: EngineState,
  ) {}

  restart(): void {
    this.stop()
    this.timer = setTimeout(() => this.end(), clientTimeOut)
  }

  stop(): void {
    clearTimeout(this.timer)
    this.isOver = false
  }

  private end(): void {
    if (this.state.currentPage === SIGN_IN.pageName) return
    this.isOver = true
    this.services.UIControlsService.afterDialog(() => this.tell())
  }

  private tell(): void {
    if (!this.isOver) return
    this.isOver = false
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
