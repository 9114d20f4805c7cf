/*
 * Maps the name of each feature's folder to a function that imports it, and derives the app-wide
 * types from the same map. A bank's features are found by their path, whose fourth part is the
 * name: `../extensions/navigation/loans/feature.ts` becomes `loans`. They are spread last, so one
 * that bears the name of ours replaces it, yet keeps its place in the order. Types come from
 * `ours` and `start` alone; `start` is imported as a type and is not loaded from here.
 */
import type { Feature, FeatureList, OperationsOf, ViewModelsOf } from './Feature'
import type start from './start'

/** In no customer's build: only this very condition leaves out the files that it would import. */
const ofDevelopers =
  import.meta.env.VITE_DEV_MODE === 'true'
    ? { developerSettings: () => import('./developerSettings/feature') }
    : ({} as never)

/** A bank's own need no line here: their files are enough. */
const ofBank = import.meta.glob<{ default: Feature }>('../extensions/navigation/*/feature.ts')

/**
 * The features, by the names of their folders. An idle phone fetches them in this order, and their view models are made
 * in it: one that takes another as it is made stands after that.
 */
const ours = {
  // A function, so nothing is fetched until it is called, and the path is written out because the
  // bundler has to see it to split the feature off. The key must equal the folder's name:
  // `featureWith` takes a name from a page's path and uses it as a `FeatureName`.
  common: () => import('./common/feature'),
  StepupAuthenticate: () => import('./StepupAuthenticate/feature'),
  dashboard: () => import('./dashboard/feature'),
  myProfile: () => import('./myProfile/feature'),
  appActivation: () => import('./appActivation/feature'),
  register: () => import('./register/feature'),
  payee: () => import('./payee/feature'),
  moveMoney: () => import('./moveMoney/feature'),
  bills: () => import('./bills/feature'),
  billers: () => import('./billers/feature'),
  impsPayees: () => import('./impsPayees/feature'),
  quickPay: () => import('./quickPay/feature'),
  scheduledTransfers: () => import('./scheduledTransfers/feature'),
  pastTransfers: () => import('./pastTransfers/feature'),
  notifications: () => import('./notifications/feature'),
  activities: () => import('./activities/feature'),
  pendingApproval: () => import('./pendingApproval/feature'),
  // `depositRequests`, `fixedDeposits`, `depositChanges` and `debitCards` put subjects under this
  // name, and all of them stand below.
  services: () => import('./services/feature'),
  certificates: () => import('./certificates/feature'),
  depositRequests: () => import('./depositRequests/feature'),
  requestStatus: () => import('./requestStatus/feature'),
  fixedDeposits: () => import('./fixedDeposits/feature'),
  recurringDeposits: () => import('./recurringDeposits/feature'),
  depositChanges: () => import('./depositChanges/feature'),
  limits: () => import('./limits/feature'),
  accountStatements: () => import('./accountStatements/feature'),
  taxForms: () => import('./taxForms/feature'),
  insurance: () => import('./insurance/feature'),
  pension: () => import('./pension/feature'),
  cheques: () => import('./cheques/feature'),
  creditCardRequests: () => import('./creditCardRequests/feature'),
  aadhaar: () => import('./aadhaar/feature'),
  // Its `uses` names `cheques`, `services` and `register`, which stand above, but also
  // `cardLimits`, which stands below. So `uses` alone does not settle a place in this list.
  debitCards: () => import('./debitCards/feature'),
  cardPins: () => import('./cardPins/feature'),
  newDebitCards: () => import('./newDebitCards/feature'),
  cardLimits: () => import('./cardLimits/feature'),
  applications: () => import('./applications/feature'),
  complaints: () => import('./complaints/feature'),
  billNetwork: () => import('./billNetwork/feature'),
  networkBills: () => import('./networkBills/feature'),
  billInstructions: () => import('./billInstructions/feature'),
  billComplaints: () => import('./billComplaints/feature'),
  recharge: () => import('./recharge/feature'),
  instantBills: () => import('./instantBills/feature'),
  registeredBillers: () => import('./registeredBillers/feature'),
  fundTransfer: () => import('./fundTransfer/feature'),
  UPI: () => import('./UPI/feature'),
  merchantPay: () => import('./merchantPay/feature'),
  qrCards: () => import('./qrCards/feature'),
  positivePay: () => import('./positivePay/feature'),
  eStatements: () => import('./eStatements/feature'),
  creditCards: () => import('./creditCards/feature'),
  mails: () => import('./mails/feature'),
  chequeDeposit: () => import('./chequeDeposit/feature'),
  // The folder's name, in the plural; the view model that it brings is called `favorite`.
  favorites: () => import('./favorites/feature'),
  profilePhoto: () => import('./profilePhoto/feature'),
  contactDetails: () => import('./contactDetails/feature'),
  addresses: () => import('./addresses/feature'),
  accountNames: () => import('./accountNames/feature'),
  userIds: () => import('./userIds/feature'),
  alerts: () => import('./alerts/feature'),
  quietHours: () => import('./quietHours/feature'),
  referrals: () => import('./referrals/feature'),
  contactUs: () => import('./contactUs/feature'),
  eventTests: () => import('./eventTests/feature'),
  appVersion: () => import('./appVersion/feature'),
  activation: () => import('./activation/feature'),
  ...ofDevelopers,
}

/** A bank's own come last. */
export const features = {
  ...ours,
  ...Object.fromEntries(Object.entries(ofBank).map(([path, load]) => [path.split('/')[3], load])),
} as FeatureList['features']

/**
 * The union of what the feature files export by default: the function's promise, awaited, then its
 * `default`. `developerSettings` is in it for every build, since `{} as never` adds nothing to the
 * type even where the object is empty.
 */
type Loaded = Awaited<ReturnType<(typeof ours)[keyof typeof ours]>>['default'] | typeof start

// As they are when every feature is here. The configuration check finds who names one that may not be.
declare module './Feature' {
  // These are interfaces because only interfaces merge with those declared in `./Feature`. A new
  // line in `ours` therefore widens all three without an edit here.
  interface ViewModels extends ViewModelsOf<Loaded> {}
  interface FeatureOperations extends OperationsOf<Loaded> {}
  // Only names matter here, hence `unknown`. A bank's own features are not among them, as their
  // folders are known only by pattern.
  interface FeatureNames extends Record<keyof typeof ours, unknown> {}
}
