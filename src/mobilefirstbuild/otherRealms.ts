/** Realms that our bank's server does not have. Another bank's extension script sets up those that its own has. */
import { AuthenticationEventHandler } from '@/authenticators/AuthenticationEventHandler'
import type { ChallengeResponse, RealmClient } from '@/authenticators/SingleStepAuthRealmChallengeHandler'
import type { Uses } from '@/controllers/Services'
import type { ViewModelContext } from '@/viewModels/ViewModel'
import type { ChallengeHandler, MobileFirstClient } from './MobileFirstClient'

type Client = Pick<MobileFirstClient, 'addChallengeHandler'>

const hasStatus = (response: ChallengeResponse | undefined) => Boolean(response?.responseJSON?.authStatus)

/** For a realm that tells its state in `authStatus`. */
export class StatusRealmHandler extends AuthenticationEventHandler {
  private readonly handler: ChallengeHandler = {
    isCustomResponse: hasStatus,
    handleChallenge: response => this.handleAuthenticationChallenge(response),
  }
  private readonly realm: RealmClient

  constructor(
    private readonly context: ViewModelContext,
    client: Client,
    realmName = 'SingleStepAuthRealmd',
  ) {
    super(context.services)
    this.realm = client.addChallengeHandler(realmName, this.handler)
  }

  /** @forBanks */
  getAuthenticationHandler(): ChallengeHandler {
    return this.handler
  }

  handleAuthenticationChallenge({ responseJSON }: ChallengeResponse): void {
    const { root, page } = this.context
    if (responseJSON?.authStatus === 'required') page.setGlobalEvent('onLoginClick')
    if (responseJSON?.authStatus !== 'complete') return
    root.fields.corvaneUserCorporateId = root.fields.corvaneUserPassword = ''
    this.realm.reportSuccess()
  }

  /** @forBanks */
  invokeChallengeHandler(): void {
    this.context.services.Logger.info('The challenge handler was invoked')
  }

  /** Answers with what the customer has typed on the sign-in page. @forBanks */
  customFormChallengeHandler(): void {
    const { corvaneUserCorporateId, corvaneUserPassword } = this.context.root.fields
    this.answer(corvaneUserCorporateId, corvaneUserPassword)
  }

  /** The MPIN is typed into the password's field. @forBanks */
  customMPinChallengeHandler(): void {
    this.answer(this.context.root.fields.corvaneUserPassword)
  }

  private answer(...parameters: string[]): void {
    this.realm.answer({ adapter: 'AuthenticationService', procedure: 'submitAuthentication', parameters }, {})
  }
}

/** Asks the customer for one kind of sign-in. */
export interface LoginModel {
  start(realm: RealmClient): void
  finish(): void
}

/** Answers a realm that names the kind of sign-in it wants. @forBanks */
export function handleFormRealm(client: Client, models: { userForm: LoginModel; mpin: LoginModel }): void {
  let asking: LoginModel | undefined
  const realm = client.addChallengeHandler('CorvaneFormAuthRealm', {
    isCustomResponse: hasStatus,
    handleChallenge({ responseJSON }) {
      if (responseJSON?.authStatus === 'required') {
        asking = responseJSON.authMode === 'userformauth' ? models.userForm : models.mpin
        asking.start(realm)
      } else if (responseJSON?.authStatus === 'complete') {
        asking?.finish()
        asking = undefined
        realm.reportSuccess()
      }
    },
  })
  // Other pages have such a button too: it counts while a challenge is open.
  document.addEventListener('click', ({ target }) => {
    if (!asking || !(target as Element).closest('#cancelButton')) return
    asking = undefined
    realm.reportFailure()
  })
}

/** Answers a realm that asks the customer nothing. @forBanks */
export function handlePushRealm(client: Client, { Logger }: Uses<'Logger'>): void {
  const realm = client.addChallengeHandler('PushNotificationAuthRealm', {
    isCustomResponse: () => true,
    handleChallenge() {
      Logger.info('The push realm has asked')
      realm.reportSuccess()
    },
  })
}
