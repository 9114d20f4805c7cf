import { subject } from '../subjects'

/** The switch for push messages. It stays off in a build without them. */
export class PushSwitch extends subject() {
  isSubscribed = false

  getSubscriptionStatus(): void {
    this.isSubscribed = this.context.services.PushSubscription?.getSubscriptionStatus() ?? false
  }

  changeNotifySubscriptionStatus(): void {
    const { PushSubscription: push } = this.context.services
    if (!push) this.isSubscribed = false
    else if (this.isSubscribed) push.doSubscribe()
    else push.doTempUnSubscribe()
  }
}
