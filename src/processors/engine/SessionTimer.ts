import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { SIGN_IN, type EngineState } from './EngineState'
import type { RaisedEvent } from './events'
import { isUntold } from './lostResult'
import type { Navigator } from './Navigator'

const clientTimeOut = 300_000
/** A timer of an app in the background may be late by so much. After more than that the phone has slept. */
const TIMER_DELAY = 60_000

/** Signs out a customer who has raised no page event for a while. */
export class SessionTimer {
  private endsAt = Infinity
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(
    private readonly root: Pick<RootScope, 'appLiterals' | 'isUserLoggedIn' | 'lostResult'>,
    private readonly services: Uses<'UIControlsService'>,
    private readonly state: EngineState,
    private readonly navigator: Navigator,
    private readonly underWay: ReadonlyMap<string, { event: RaisedEvent }>,
  ) {
    document.addEventListener('visibilitychange', () => this.endIfPast())
  }

  restart(): void {
    this.stop()
    this.endsAt = Date.now() + clientTimeOut
    this.timer = setTimeout(() => this.end(), clientTimeOut)
  }

  stop(): void {
    clearTimeout(this.timer)
    this.endsAt = Infinity
  }

  /** Timers stand still while a phone sleeps: whatever wakes the app asks here first. Answers whether the session is over. */
  endIfPast(): boolean {
    return Date.now() >= this.endsAt && this.end()
  }

  private end(): boolean {
    const isOnSignInPage = this.state.currentPage === SIGN_IN.pageName
    const hasSlept = !isOnSignInPage && Date.now() > this.endsAt + TIMER_DELAY
    // One that the bank has answered with a challenge waits for the customer.
    const events = [...this.underWay.values()].map(({ event }) => event).filter(event => !event.isAnswered)
    // The customer waits for a large picture to be sent, or to be let in. The bank's time begins when it has answered.
    if (!hasSlept && events.some(({ isCovering, mayChange }) => isCovering || mayChange)) {
      this.restart()
      return false
    }
    this.stop()
    if (isOnSignInPage) return false
    // A new user ID is told once, to somebody who isn't signed in: such a result stays until it is read.
    if (!this.root.isUserLoggedIn && document.getElementById('successMessage')) return false

    // Nobody is going to hear what became of a payment, nor to be reminded of one whose result is lost.
    const isUnknown = events.some(({ mayChange }) => mayChange) || isUntold(this.root)
    const { UIControlsService } = this.services
    UIControlsService.dropMessages()
    this.navigator.logoutFromMFPRealm()

    const { DIALOG, ERROR_MESSAGE, BUTTON_TEXT } = this.root.appLiterals.APP
    UIControlsService.showDialogBox(
      DIALOG.SESSION_TIMEOUT,
      isUnknown ? ERROR_MESSAGE.CON_LOST : DIALOG.SESSION_EXPIRED,
      BUTTON_TEXT.OK,
    )
    return true
  }
}
