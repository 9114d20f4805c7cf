import { subject } from '../subjects'

const values = () => ({ isSubscribed: false })

/** The switch for push messages. It stays off in a build without them. */
export class PushSwitch extends subject({ values }) {
  /** This phone can be sent push messages. */
  hasPush(): boolean {
    return this.context.services.PushSubscription?.isPushSupported() ?? false
  }

  getSubscriptionStatus(): void {
    const { PushSubscription: push } = this.context.services
    this.isSubscribed = push?.getSubscriptionStatus() ?? false
    // What the bank has not recorded must not show as done.
    if (push) push.onOutcome = () => this.getSubscriptionStatus()
  }

  changeNotifySubscriptionStatus(): void {
    const { PushSubscription: push } = this.context.services
    if (!push) this.isSubscribed = false
    else if (this.isSubscribed) push.doSubscribe()
    else push.doTempUnSubscribe()
  }
}
