/*
 * Builds an engine that runs without a bank, a server or a phone. Routing, dialogs and the step-up
 * classes are the real ones; the connection, the documents and the platform are small stubs. A
 * request ends up as an entry in a list of calls, and its promise stays open until the test
 * answers, delivers or fails it. Root, services, calls and log are created anew for each engine,
 * whereas the workflow documents are shared and therefore frozen.
 */
import { reactive } from 'vue'
import { vi } from 'vitest'
import { SingleStepAuthRealmChallengeHandler } from '@/authenticators/SingleStepAuthRealmChallengeHandler'
import { LOADER_PAGE, PageRoute } from '@/controllers/PageRoute'
import { rootDefaults, type RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import { stepupAuthenticators } from '@/framework/StepupAuthentication/authenticators'
import { StepupAuthenticateProcessor } from '@/framework/StepupAuthentication/StepupAuthenticateProcessor'
import type { AdapterRequest } from '@/utils/connection/messages'
import { UIControlsService } from '@/utils/messages/UIControlsService'
import literals from '../../../public/locale/Literals_en.json'
import { ActionProcessor } from '../ActionProcessor'
import type { EventEntry, WorkflowDocument } from '../workflow'

export const texts = literals.APP.ERROR_MESSAGE

/**
 * Without a sub-feature the key is left out altogether, not set to undefined: to('Paid') is {
 * pageName: 'Paid' }.
 */
const to = (pageName: string, subFeature?: string) => ({ pageName, ...(subFeature && { subFeature }) })
/**
 * The action is made from the name, so 'pay' calls 'payService', and callsAdapter finds the
 * 'Service' in it. What is given in more comes last and wins, as when the log-out names its own
 * action and error page.
 */
const service = (eventName: string, successPage: EventEntry['successPage'], more = {}): EventEntry => ({
  eventName,
  action: `${eventName}Service`,
  actionType: 'service',
  successPage,
  errorPage: to('Pay'),
  ...more,
})

/**
 * The pages that getPage knows. PageOfALaterJourney isn't among them, which makes every event that
 * leads there one with an unknown target.
 */
const pages = [
  'RetailUserLoginPage',
  'Pay',
  'Paid',
  'Refused',
  'Balance',
  'Home',
  'Help',
  'StepupAuthenticateOTPPage',
]

/**
 * Global events stand under Common, the start page of its workflow, where globalEvent looks for
 * them. 'home' is there twice: the last entry counts, so it leads to Home and not to Pay.
 */
const workflows: WorkflowDocument[] = [
  {
    subFeatureName: 'Money',
    startPage: 'Pay',
    pageNavigation: [
      {
        Pay: [
          service('pay', to('Paid'), { parameters: { AMOUNT: 'payee.amount' } }),
          service('payChecked', to('Paid'), {
            validation: 'true',
            validationParams: ['payee.amount'],
            validationErrorMessage: [{ required: 'APP.ERROR_MESSAGE.INVALID_SES' }],
          }),
          service('payAuthorised', to('Paid'), {
            validation: 'true',
            parameters: { AMOUNT: 'payee.amount' },
          }),
          service('payUnlisted', to('Paid'), { validation: 'true' }),
          service('balance', to('Balance')),
          service('refresh', to('Pay')),
          service('decide', [
            { condition: 'isPaid', ...to('Paid') },
            { condition: 'isRefused', ...to('Refused') },
          ]),
          service('payLater', to('PageOfALaterJourney')),
          service('look', undefined, {
            actionType: 'serviceNoNavigation',
            parameters: { AMOUNT: 'payee.amount', mbparam: 'fields.corvaneMbParam' },
          }),
          service('confirmQuietly', undefined, {
            actionType: 'serviceNoNavigation',
            parameters: { AMOUNT: 'payee.amount', CODE: 'StepupAuthenticate.RSAorOTP' },
            sensitiveFields: ['StepupAuthenticate.RSAorOTP'],
          }),
          { eventName: 'goHome', actionType: 'navigation', successPage: to('Home', 'Start') },
          { eventName: 'goNowhere', actionType: 'navigation', successPage: to('PageOfALaterJourney') },
          {
            eventName: 'stay',
            actionType: 'navigation',
            successPage: to('__currentPage__', '__currentSubFeature__'),
          },
          { eventName: 'help', actionType: 'helpNavigation', successPage: to('Help') },
          {
            eventName: 'advertise',
            actionType: 'serviceExternal',
            action: 'campaigns',
            apiEndpoint: 'list',
            method: 'GET',
            parameters: { AMOUNT: 'payee.amount' },
          },
          { eventName: 'advertiseNowhere', actionType: 'serviceExternal', action: 'unknown' },
        ],
      },
      { Paid: [service('payAgain', to('Pay'), { validation: 'true', errorPage: to('Paid') })] },
    ],
  },
  { subFeatureName: 'Start', startPage: 'Home', pageNavigation: [{ Home: [] }] },
  {
    subFeatureName: 'RetailUserLogin',
    startPage: 'RetailUserLoginPage',
    pageNavigation: [
      {
        RetailUserLoginPage: [
          service('onLoginLoad', to('Home', 'Start'), { errorPage: to('RetailUserLoginPage') }),
          service('onLoginClick', to('Home', 'Start'), {
            action: 'AuthenticationService',
            actionType: 'challengeresponse',
            errorPage: to('RetailUserLoginPage'),
            parameters: { password: 'fields.corvaneUserPassword' },
          }),
        ],
      },
    ],
  },
  {
    subFeatureName: 'StepupAuth',
    startPage: 'StepupAuthenticateOTPPage',
    pageNavigation: [
      {
        StepupAuthenticateOTPPage: [
          service('answerChallenge', undefined, {
            errorPage: to('StepupAuthenticateOTPPage'),
          }),
          service('leaveChallenge', undefined),
        ],
      },
    ],
  },
  {
    subFeatureName: 'CorvaneCommon',
    startPage: 'Common',
    pageNavigation: [
      {
        Common: [
          { eventName: 'home', actionType: 'navigation', successPage: to('Pay', 'Money') },
          { eventName: 'home', actionType: 'navigation', successPage: to('Home', 'Start') },
          { eventName: 'nowhere', actionType: 'navigation', successPage: to('PageOfALaterJourney') },
          {
            eventName: 'signIn',
            actionType: 'navigation',
            successPage: to('RetailUserLoginPage', 'RetailUserLogin'),
          },
          service('limits', to('Balance', 'Money')),
          {
            eventName: 'leave',
            actionType: 'confirmOK',
            action: 'none',
            successPage: to('Home', 'Start'),
          },
          {
            eventName: 'ask',
            actionType: 'show',
            message: { title: 'Leave', body: 'Sure?', ok: 'Yes', cancel: 'No' },
          },
          { eventName: 'onLogoutClickCancel', actionType: 'confirmCancel' },
          service('onLogoutClickOK', to('RetailUserLoginPage', 'RetailUserLogin'), {
            action: 'LogoutService',
            actionType: 'confirmOK',
            errorPage: to('RetailUserLoginPage', 'RetailUserLogin'),
          }),
        ],
      },
    ],
  },
]

/** Whoever writes into a document finds out. */
function freeze<T>(value: T): T {
  // Freezes the object first and then whatever it holds, however deep. Modules run in strict mode,
  // so a write to a frozen document throws instead of being ignored. A document that contained
  // itself would recurse without end.
  if (typeof value === 'object' && value !== null) Object.values(Object.freeze(value)).forEach(freeze)
  return value
}
freeze(workflows)

/**
 * One request as the bank sees it. A promise settles once, so the first of answer, deliver and
 * fail decides, and later ones have no effect.
 */
export interface BankCall {
  adapter: string
  fields: Record<string, unknown>
  /** A good reply that is not about a challenge. */
  answer(reply?: object): void
  /** Any form in which the connection can deliver a reply. */
  deliver(answer: unknown): void
  /**
   * Without an argument the request is rejected with undefined, a failure that gives no reason.
   */
  fail(failure?: unknown): void
}

/**
 * With an empty name it gives the bare prefix, which page() cuts off again to turn a path into a
 * page name.
 */
export const pathOf = (pageName: string) => `/navigation/test/resources/${pageName}`

/** Lets everything happen that waits for nothing but its turn. */
export const settle = async () => {
  // Each round lets one turn of waiting promises pass. Timers don't run, so this works under a
  // faked clock too; a chain of more than 100 turns would not be finished.
  for (let i = 0; i < 100; i += 1) await Promise.resolve()
}

/** An engine with small documents, at the page "Pay", and a bank that answers when the test tells it to. */
export async function startEngine(realm = false, change = (_services: Services) => {}) {
  const calls: BankCall[] = []
  const log: string[] = []
  // The services and the test share this one reactive object, so a test can change the root in
  // mid-course and the engine sees it.
  const root = reactive({
    ...rootDefaults(),
    appLiterals: literals,
    appVersionDetails: {
      appConfigParams: [{ BUILD_TYPE: 'PWD' }, { BUILDTYPE: 'PWD' }],
      appDetails: { appVersion: '1' },
      multiEntity: { bankid: 'DRB' },
    },
    payee: { amount: '125', receive: vi.fn() },
    StepupAuthenticate: { primaryAuthModeVal: 'Txn@1234', RSAorOTP: '123456' },
    showLogoutConfirmationHide: vi.fn(),
    setSingleStepRealmAuthFailure: vi.fn(),
  }) as unknown as RootScope
  const write = (line: string) => void log.push(line)
  // Filled further down. Closures and constructors take the object itself, so they can reach
  // services that are added or replaced later.
  const services = {} as Services

  // The entry is pushed while the promise is being created, so the call is listed as soon as the
  // request is made. A first parameter that isn't JSON rejects the request instead.
  const invokeService = (request: AdapterRequest) =>
    new Promise((resolve, reject) =>
      calls.push({
        adapter: request.adapter,
        fields: JSON.parse(String(request.parameters[0])) as Record<string, unknown>,
        // Called without a reply, it delivers a list with one empty record. An empty list would
        // count as no result.
        answer: (reply = { responsesList: [{}] }) =>
          resolve({ invocationResult: { isSuccessful: true, response: reply } }),
        deliver: resolve,
        fail: reject,
      }),
    )
  Object.assign(services, {
    PageRoute: new PageRoute(),
    Logger: { info: write, debug: write, fatal: write },
    MBaaS: {
      invokeService,
      platformInit: ({ onSuccess }: { onSuccess(): void }) => onSuccess(),
      disconnectMbaas: () => false,
      isStepupRealmAvailable: () => realm,
      isServerConnected: () => 'disconnected',
      onLoadLoginCallReqd: () => realm,
      enableEncryption: () => false,
      isMobileWEBEnv: () => true,
      isAndroidEnv: () => false,
      isIPhoneEnv: () => false,
      isIPadEnv: () => false,
      getEnvironment: () => 'browser',
      reloadApp: vi.fn(),
      logoutFromQTBRealm: () => services.PageRoute.goBack(pathOf('RetailUserLoginPage')),
    },
    TemplateProcessor: {
      init: async () => ({}),
      getFeatureStart: () => 'Money',
      getStartPageForSubFeature: () => 'Pay',
      getUrlForPage: pathOf,
      // An unknown name gives an empty text, as the document type allows, and the lookups for
      // events treat that as a workflow without any.
      getWorkflowForSubFeature: (name: string) =>
        workflows.find(workflow => workflow.subFeatureName === name) ?? '',
      getServerConfigForServiceName: (name: string) =>
        name === 'campaigns'
          ? {
              protocol: 'https',
              host: 'ads.example',
              port: 443,
              apiEndpoints: { list: '/v1/list' },
              serviceFactoryHandler: ['CampaignProcessor'],
            }
          : undefined,
    },
    PageProcessor: {
      getPage: (name: string) => (pages.includes(name) ? { templateUrl: pathOf(name) } : undefined),
    },
    LocaleProcessor: { init: async () => literals },
    MenuProfileConfigProcessor: { init: async () => ({ menuItems: [] }) },
    MenuUIAccessProcessor: { init: async () => ({ menuItems: [] }) },
    ValidationService: { performValidation: vi.fn(() => true) },
    HTTPConnector: { invokeService: vi.fn(async () => ({ status: 200, data: 'ad' })) },
    CampaignProcessor: { init: vi.fn() },
  })
  // These classes come after the stubs, since they are given the same services object.
  services.UIControlsService = new UIControlsService(root, services)
  services.StepupAuthenticateProcessor = new StepupAuthenticateProcessor(root, services)
  Object.assign(services, stepupAuthenticators(root, services))
  services.singleStepAuthRealmChallengeHandler = new SingleStepAuthRealmChallengeHandler(root, services)
  const engine = (services.ActionProcessor = new ActionProcessor(root, services))
  // The last chance to replace a service before init() runs. The engine and the classes above have
  // been constructed by then.
  change(services)
  await engine.init()

  // Kept as a live object: page() reads its path anew at each call. A copy of the path would stay
  // at the first page.
  const route = services.PageRoute.current
  return {
    engine,
    root,
    services,
    calls,
    log,
    /** The page that the customer sees and can use. */
    page: () => (route.path === LOADER_PAGE ? 'the loader' : route.path.replace(pathOf(''), '')),
    route,
    message: () => root.dialogBox?.message,
    /** Raises an event and gives the call that reaches the bank. */
    async raise(eventName: string, ...more: [flag?: unknown, callback?: string]) {
      // Not awaited, because the event is settled only after the test has answered. It is returned
      // inside an object for the same reason: an async function that returned the promise itself
      // would wait for it.
      const event = engine.setEvent(eventName, ...more)
      await settle()
      // The latest call. When the event has sent nothing, this is the call of an earlier event, or
      // undefined if there was none.
      return { event, call: calls.at(-1)! }
    },
  }
}
