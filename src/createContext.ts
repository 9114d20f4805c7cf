/*
 * Builds the object graph by hand: one root, one record of services and one context, which the
 * constructors receive by reference while they are still being filled. A constructor can therefore
 * use only what is assigned above it; anything else must be read later, when a method runs. The
 * page controller and the root operations come last because they build on the rest. A watcher then
 * ties the sign-in state to the clearing of customer data.
 */
import { watch } from 'vue'
import { AuthenticationEventHandler } from './authenticators/AuthenticationEventHandler'
import { SingleStepAuthRealmChallengeHandler } from './authenticators/SingleStepAuthRealmChallengeHandler'
import { AppController } from './controllers/AppController'
import { FeatureLoader } from './controllers/FeatureLoader'
import { forgetCustomer } from './controllers/forgetCustomer'
import { PageRoute } from './controllers/PageRoute'
import { createRootScope, type RootScope } from './controllers/RootScope'
import { rootOperations } from './controllers/rootOperations'
import { emptyService, type Services } from './controllers/Services'
import { stepupAuthenticators } from './framework/StepupAuthentication/authenticators'
import { StepupAuthenticateProcessor } from './framework/StepupAuthentication/StepupAuthenticateProcessor'
import { features } from './navigation/features'
import start from './navigation/start'
import { ActionProcessor } from './processors/ActionProcessor'
import { FeatureProcessor } from './processors/FeatureProcessor'
import { LocaleProcessor } from './processors/LocaleProcessor'
import { PageProcessor } from './processors/PageProcessor'
import { TemplateProcessor } from './processors/TemplateProcessor'
import { HTTPConnector } from './utils/connection/HTTPConnector'
import { MBaaS } from './utils/connection/MBaaS'
import { EncryptDecryptService } from './utils/encryption/EncryptDecryptService'
import { Logger } from './utils/logging/Logger'
import { UIControlsService } from './utils/messages/UIControlsService'
import type { ViewModelContext } from './viewModels/ViewModel'

/** Makes the root scope and the services of both builds, once, and ties them together. Nothing is started yet. */
export function createContext(): ViewModelContext & { page: AppController } {
  const root = createRootScope()
  const services = {} as Services
  // The cast hides that `page` is missing until the controller is made below. Whoever keeps this
  // context sees it then, but a copy of `page` taken earlier would stay undefined.
  const context = { root, services } as { root: RootScope; services: Services; page: AppController }

  services.PageRoute = new PageRoute()
  // Gets the whole context, not its parts, since `page` doesn't exist yet.
  services.FeatureLoader = new FeatureLoader(context, { start, features })
  services.Logger = new Logger()
  services.MBaaS = new MBaaS()
  services.HTTPConnector = new HTTPConnector()
  services.UIControlsService = new UIControlsService(root, services)
  services.EncryptDecryptService = new EncryptDecryptService()

  services.FeatureProcessor = new FeatureProcessor(services)
  services.PageProcessor = new PageProcessor(root, services)
  services.ServerConfigProcessor = emptyService()
  services.LocaleProcessor = new LocaleProcessor(root, services)
  services.MenuUIAccessProcessor = emptyService()
  services.MenuProfileConfigProcessor = emptyService()
  services.TemplateProcessor = new TemplateProcessor(root, services)
  services.CurrencyConfigProcessor = emptyService()
  services.PhoneFormatConfigProcessor = emptyService()
  services.QRCodeModelConfigProcessor = emptyService()
  services.CampaignProcessor = emptyService()
  services.BrandConfigProcessor = emptyService()
  services.ExtMultiBrandingService = emptyService()

  services.ValidationProcessor = emptyService()
  services.BaseValidationService = emptyService()
  services.ExtValidationService = emptyService()
  services.ValidationService = emptyService()

  services.StepupAuthenticateProcessor = new StepupAuthenticateProcessor(root, services)
  // Adds several services at once, under the keys of the returned record. A key that is already
  // taken would be overwritten.
  Object.assign(services, stepupAuthenticators(root, services))

  services.singleStepAuthRealmChallengeHandler = new SingleStepAuthRealmChallengeHandler(root, services)
  services.AuthenticationEventHandler = new AuthenticationEventHandler(services)
  services.ActionProcessor = new ActionProcessor(root, services)

  // `startUp` hands this object to `HTTPConnector.init`. In `createApp` a bank's scripts receive
  // `services` before the app is initialised, so they find it in place.
  services.HTTPMiddlewareImpl = emptyService()

  context.page = new AppController(context)
  // Must follow the line above: `rootOperations` takes `page` out of the context as soon as it is
  // called, and the dialogs would otherwise be given undefined. The operations become members of
  // the root itself, so a root value of the same name would be replaced.
  Object.assign(root, rootOperations(context))

  // With `sync` the callback runs inside the assignment to `isUserLoggedIn`, so the clearing
  // begins before the next statement of whoever signs out. Vue's default would wait, and a
  // sign-out followed at once by a sign-in would pass unnoticed.
  watch(
    () => root.isUserLoggedIn,
    (now, before) => {
      // Only a step down from true counts as signing out. A change from undefined to false, for
      // instance, clears nothing.
      if (before === true && !now) {
        // The last replies lie on the page controller, not on the root or the services that
        // `forgetCustomer` is given, so they are emptied here.
        Object.assign(context.page, { successResponse: {}, errorResponse: {} })
        forgetCustomer(root, services)
      }
      // The sign-in may come before the code of this feature is loaded; the call then waits for
      // it.
      if (now === true) services.FeatureLoader.whenLoaded('common', () => root.appActivation.releaseSecret())
    },
    { flush: 'sync' },
  )
  return context
}
