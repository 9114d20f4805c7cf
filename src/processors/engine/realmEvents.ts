import type { ChallengeResponse } from '@/authenticators/SingleStepAuthRealmChallengeHandler'
import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { findRefusal } from '@/utils/connection/refusals'
import type { BankConnection } from './BankConnection'
import { SIGN_IN, type EngineState } from './EngineState'
import { isUntold } from './lostResult'
import type { Messages } from './Messages'
import type { Navigator } from './Navigator'
import { asksForNewPassword } from './readReply'
import type { RealmSignIn } from './RealmSignIn'

/** Pages that need no customer. */
const OPEN_PAGES = [SIGN_IN.pageName, 'CorvaneLocationListPage', 'CorvaneLocationDetailsPage']

interface Engine {
  state: EngineState
  messages: Messages
  navigator: Navigator
  bank: BankConnection
  signIn: RealmSignIn
}

/** Acts on what the login realm tells: an expired session, a sign-in that was refused or accepted. */
export function listenToRealm(
  root: RootScope,
  services: Uses<'Logger' | 'MBaaS' | 'UIControlsService' | 'singleStepAuthRealmChallengeHandler'>,
  { state, messages, navigator, bank, signIn }: Engine,
): void {
  const { Logger } = services

  function authRequired({ result }: ChallengeResponse): void {
    Logger.info('authRequired event triggered')
    if (!root.isUserLoggedIn) {
      // The question to the sign-in page may come when the customer has moved on to another one.
      if (signIn.takeQuestion(result)) return
      // Nobody is going to answer this one: the request that met it fails.
      if (OPEN_PAGES.includes(state.currentPage)) return root.setSingleStepRealmAuthFailure()
    }
    Logger.info('Redirecting to login screen now.')
    // A question about the account would stay over the sign-in page.
    if (!isUntold(root)) services.UIControlsService.dropMessages()
    navigator.logoutFromMFPRealm(true)
    messages.showError(messages.texts.INVALID_SES)
  }

  function authFailure({ responseJSON }: ChallengeResponse): void {
    const record = responseJSON?.result ?? {}
    const mustChange = asksForNewPassword(record)
    if (mustChange) root.forcePasswordModel = record
    else {
      root.fields.corvaneUserPassword = ''
      const refusal = findRefusal([record], root.appLiterals.APP)
      if (refusal)
        root.lastFailure = { eventName: 'onLoginClick', error: record, isRefusal: true, refusesSecrets: true }
      else bank.noteLostConnection()
      messages.showError(refusal?.message ?? messages.texts.CON_ERROR)
      // Who has mistyped finds the form where it was, with the user ID: the bank may have said what to do about it.
      if (state.currentPage === SIGN_IN.pageName) return
      root.fields.corvaneUserCorporateId = ''
    }
    state.invokedFromLoginFlow = services.MBaaS.isStepupRealmAvailable()
    const signsInByPassword = root.appVersionDetails.appConfigParams[1].BUILDTYPE === 'PWD'
    if (mustChange && signsInByPassword) navigator.redirectToExpireLoginOnError()
    else navigator.redirectToLoginOnError()
  }

  function authSuccess(): void {
    signIn.takeAdmission()
    Logger.fatal('authSuccess event emitted')
  }

  const handler = services.singleStepAuthRealmChallengeHandler.initialize()
  handler.bind('authRequired', authRequired)
  handler.bind('authFailure', authFailure)
  handler.bind('authSuccess', authSuccess)
}
