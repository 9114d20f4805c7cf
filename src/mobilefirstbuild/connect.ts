import { REALM } from '@/authenticators/SingleStepAuthRealmChallengeHandler'
import { whenIdle } from '@/components/whenIdle'
import { when } from '@/controllers/when'
import type { ViewModelContext } from '@/viewModels/ViewModel'
import { offerUpdate } from './directUpdate'
import { PushSubscription } from './PushSubscription'
import { QTBMBaaSImpl } from './QTBMBaaSImpl'

/** The build that reaches the bank through IBM MobileFirst Foundation. */
export function connect({ root, services }: Pick<ViewModelContext, 'root' | 'services'>): void {
  const client = window.mobileFirst
  if (!client) throw new Error('The host page has not loaded the MobileFirst client')

  services.QTBLoggerImpl = client.logger
  services.QTBMBaaSImpl = new QTBMBaaSImpl(root, services, client)
  const realm = services.singleStepAuthRealmChallengeHandler
  realm.client = client.addChallengeHandler(REALM, realm)
  // The sign-in needs the ciphers: they come while the customer types.
  when(
    () => services.PageRoute.current.visit > 0,
    () => whenIdle(() => services.EncryptDecryptService.load().catch(() => undefined)),
  )

  const push = (services.PushSubscription = new PushSubscription(root, services, client))
  if (client.push) client.push.getInteractiveCategories = () => push.getInteractiveCategories()
  client.onStarted = function wlEnvInit() {
    client.hideInBackground()
  }
  client.onDirectUpdate = update => offerUpdate(root, client, update)
}
