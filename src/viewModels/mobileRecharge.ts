import { ViewModel } from './ViewModel'

export class MobileRecharge extends ViewModel {
  /** The recharge was begun from the timeline. */
  viaTimeLine = false

  /** The customer has no feedback to give: the question goes away. */
  ClearCounter(): void {
    this.context.page.setGlobalEvent('onDashboardClick')
  }
}
