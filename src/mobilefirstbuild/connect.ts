import { REALM } from '@/authenticators/SingleStepAuthRealmChallengeHandler'
import { whenIdle } from '@/components/whenIdle'
import { when } from '@/controllers/when'
import type { ViewModelContext } from '@/viewModels/ViewModel'
import { ClientHooks } from './ClientHooks'
import { offerUpdate } from './directUpdate'
import { EncryptedCacheService } from './EncryptedCacheService'
import { StatusRealmHandler } from './otherRealms'
import { PushSubscription } from './PushSubscription'
import { QTBMBaaSImpl } from './QTBMBaaSImpl'

/** The build that reaches the bank through IBM MobileFirst Foundation. */
export function connect(context: ViewModelContext): void {
  const { root, services } = context
  const client = window.mobileFirst
  if (!client) throw new Error('The host page has not loaded the MobileFirst client')

  services.QTBLoggerImpl = client.logger
  const connection = (services.QTBMBaaSImpl = new QTBMBaaSImpl(root, services, client))
  const realm = services.singleStepAuthRealmChallengeHandler
  realm.client = client.addChallengeHandler(REALM, realm)
  services.AuthenticationEventHandler = new StatusRealmHandler(context, client)
  // The sign-in needs the ciphers: they come while the customer types.
  when(
    () => services.PageRoute.current.visit > 0,
    () => whenIdle(() => services.EncryptDecryptService.load().catch(() => undefined)),
  )

  services.EncryptedCacheService = new EncryptedCacheService(services, client)
  const push = (services.PushSubscription = new PushSubscription(root, services, client))
  if (client.push) client.push.getInteractiveCategories = () => push.getInteractiveCategories()
  services.ClientHooks = new ClientHooks(root, services, client)
  client.onStarted = () => services.ClientHooks?.wlEnvInit()
  client.onDirectUpdate = update =>
    offerUpdate(root, client, { start: () => void connection.leave().then(() => update.start()) })
}
