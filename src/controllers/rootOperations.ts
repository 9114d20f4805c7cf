import type { LocaleRecord } from '@/processors/workflow'
import type { ViewModelContext } from '@/viewModels/ViewModel'
import { deviceOperations } from './operations/device'
import { deviceUserOperations } from './operations/deviceUser'
import { dialogOperations } from './operations/dialogs'
import { openOutside } from './operations/links'
import { menuOperations } from './operations/menu'
import { LOADER_PAGE } from './PageRoute'
import { startUp } from './startUp'

/** Operations that pages, view models and documents reach by their plain names, from the start. Features bring more. */
export function rootOperations(context: ViewModelContext) {
  const { root, services, page } = context
  return {
    ...dialogOperations(root, services, page),
    ...deviceOperations(root, services),
    ...deviceUserOperations(root),
    ...menuOperations(root, services),

    /** The customer waits for a reply, a page or its texts: the loader shows, and nothing behind it can be reached. */
    isBusy(): boolean {
      if (root.startFailed) return false
      const { path, isOpening } = services.PageRoute.current
      const isAwaited = path === LOADER_PAGE || isOpening || root.appLiteralsLocale !== root.MBLocale
      return isAwaited || root.showOverlayFlag || root.showProcessingOverlay
    },
    /** How the customers of this build sign in: "PWD" or "MPIN". */
    buildKind(): string {
      return root.appVersionDetails.appConfigParams[1].BUILDTYPE
    },
    /** Throws away what belongs to a journey through a feature, so that the next one starts clean. */
    reinitialiseViewModel(): void {
      services.FeatureLoader.newJourney()
    },
    openPlaystore(): void {
      openOutside(root.appVersionDetails.addresses.appStore)
    },
    resetTouchIDUser(): void {
      root.touchIDLoginUser = false
      root.isTouchIDLogin = false
    },
    resetSessionID(): void {
      root.fields.corvaneUserSessionId = ''
    },
    resetPageError(): void {
      root.pageErrorArr = {}
    },
    /** Before a request that the customer will have to authorise: nothing of the last authorisation is used again. */
    resetAuthorisation(): void {
      root.StepupAuthenticate.reset()
      root.corpInit.corpModel.resetCorpInitDetails()
    },
    /** What was asked for and typed is forgotten: no later event sends it. */
    dropProofs(): void {
      root.StepupAuthenticate.reset()
      root.isAuthorizationFlow = root.isSecondaryAuthModeVal = false
      root.resetPageError()
    },
    newUsercheck(): void {
      root.newUser = true
    },
    /** After a start that failed: the host page offers it. */
    retryStart(): void {
      void startUp(context)
    },
    reloadCurrentPage(): void {
      services.PageRoute.reload()
    },
    /** Ends a sign-in challenge that is still open. */
    setSingleStepRealmAuthFailure(): void {
      const handler = services.singleStepAuthRealmChallengeHandler
      if (services.MBaaS.isStepupRealmAvailable()) handler.respondFailure()
      handler.isChallengeInProgress = false
      services.Logger.fatal('auth is Failure ')
    },
    setLocalizedLiteralsForLocale(locale: LocaleRecord): Promise<object> {
      return services.TemplateProcessor.setLocalizedLiteralsForLocale(locale)
    },
  }
}

export type RootOperations = ReturnType<typeof rootOperations>
