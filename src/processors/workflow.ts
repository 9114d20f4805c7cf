/** The documents that steer the app: what each key means to the workflow engine. */

/** A page to go to. Without `subFeature` the current sub-feature stays. */
export interface PageTarget {
  pageName: string
  subFeature?: string
}

/**
 * Stands for the current page or sub-feature where the next page does not depend on a reply, and as the error page of a
 * global event: the customer stays where it was raised.
 */
export const CURRENT_PAGE = '__currentPage__'
export const CURRENT_SUB_FEATURE = '__currentSubFeature__'

/**
 * Followed when the reply's member named by `condition` holds. The last one that holds decides, so the page for every other
 * reply comes first, without a condition.
 */
export interface ConditionalPageTarget extends PageTarget {
  condition?: string
}

export type PageActionType =
  | 'navigation'
  | 'helpNavigation'
  | 'service'
  | 'serviceNoNavigation'
  | 'serviceExternal'
  | 'challengeresponse'

export type GlobalActionType =
  'show' | 'confirmCancel' | 'confirmOK' | 'service' | 'serviceNoNavigation' | 'navigation'

/** What one event of one page does. */
export interface EventEntry extends EventFacts {
  eventName: string
  /** The bank adapter to call; for "serviceExternal" the key of the external server. */
  action?: string
  actionType?: PageActionType | GlobalActionType
  /** Only the text "true" switches validation on. */
  validation?: string | boolean
  /** The fields to check, by their names in "validationsConfig.json". */
  validationParams?: string[]
  /** Validation type → literal path below `appLiterals`. */
  validationErrorMessage?: Record<string, string>[]
  /** Request field → expression; `DYNAMIC_VARS` → "list expression,field key,name stem" texts. */
  parameters?: Record<string, string | string[]>
  /** Has the sensitive fields encrypted one by one, where the connection takes them so. */
  encryptionEnabled?: boolean
  /** The expressions among the `parameters` that hold a password, a code or another proof. */
  sensitiveFields?: string[]
  /** The expressions whose values the page has encrypted already. */
  encryptedSensitiveFields?: string[]
  successPage?: PageTarget | ConditionalPageTarget[]
  /** Opens after a failure. Without one the page stays. */
  errorPage?: PageTarget
  /** For "serviceExternal": the key of an address among the server's `apiEndpoints`. */
  apiEndpoint?: string
  /** For "serviceExternal": the HTTP method. */
  method?: string
  /** For "show": what the customer is asked. Title and body may also be literal paths: "APP.COMMON.BUTTON.LOGOUT". */
  message?: { title: string; body: string; ok: string; cancel: string }
}

/** What is known of an event, whichever workflow it stands in. */
export interface EventFacts {
  /**
   * A global event that has nothing to do with the page under it: the next page doesn't open with its reply, and this one
   * doesn't hear of its failure.
   */
  besidePage?: boolean
  /**
   * Changes something at the bank without a proof from the customer, or before the sign-in. After a lost reply such an
   * event, as every one that was confirmed or has secrets of who is signed in, has the customer look first whether it was
   * carried out. One that only looks at something, with a secret, says `false`.
   */
  changes?: boolean
  /**
   * The event of the same page that sends what the customer has authorised in a dialog, as the reply to this one asks.
   * Where the page has no such event, this one does it all.
   */
  sentBy?: string
  /** The app asks by itself: when that fails, the customer is told nothing. */
  failsSilently?: boolean
}

/** One document a sub-feature. */
export interface WorkflowDocument {
  subFeatureName: string
  startPage: string
  /** One-key records from a page name to the events of that page. */
  pageNavigation: Record<string, EventEntry[]>[]
}

export interface ListedWorkflow {
  name: string
  workflowTemplateFile: string
}

export interface FeaturesDocument {
  [feature: string]: { subFeatures?: ListedWorkflow[] }
}

export interface PageConfiguration {
  /** The page's route: "/navigation/<feature>/resources/<page>". */
  templateUrl: string
  /** The header has the help icon. */
  showHelp?: boolean
  /** The page's document in "navigation/help/<language>/". */
  helpTemplate?: string
  /** Before the sign-in the page has no header, and so no menu. */
  removeMenu?: boolean
  /** The control that the phone's back key taps: "backButton" is the arrow, "okButton" that of a result. */
  enableBack?: string
  /**
   * Opens also when the bank can give only a part of the page: `true` when that is one of several lists. A page that shows
   * something else above its list names a member of that instead, and opens without the list. Of several members one is
   * enough.
   */
  opensInPart?: boolean | string | string[]
}
export type PagesDocument = Record<string, PageConfiguration>

export interface ExternalServer {
  protocol: string
  host: string
  port: number | string
  /** Paths, by the keys that events name. */
  apiEndpoints: Record<string, string>
  /** The name of the service whose `init` takes in the replies. */
  serviceFactoryHandler: string[]
}
export type ExternalServersDocument = Record<string, ExternalServer>

export interface MenuItem {
  menuId: string
  /** Literal path below `appLiterals`. */
  menutext: string
  /** "BASIC", or the access code that the customer must hold. */
  menuAccessString: string | number
  /** Before signing in, after it, or both. */
  menuAccessibility: 'NGN' | 'LGN' | 'BOTH'
  /** "ROOT" for the menu itself, or a group that a page such as "Services" shows. */
  parentMenuId: string
  /** Its place among the others. */
  menuSeqNumber: number
  Properties: {
    imgName: string
    imgStyle: string
    menuStyle: string
    menuTextStyle: string
    extraAction?: string
    /** The path of an operation that answers whether this phone has any use for the entry. */
    shownIf?: string
  }
  event: { eventname: string; timeout?: number }
}
export type MenuItems = MenuItem[] | Record<string, MenuItem>

export interface FavoriteItem {
  menuId: string
  event: string
}

export interface LocaleRecord {
  /** Names the texts: "locale/Literals_<locale>.json". */
  locale: string
  isRTL: boolean
  /** A style sheet in "styles/". */
  css: string
  /** What the language page calls it. */
  language?: string
}

export interface StoreCredentials {
  username: string
  password: string
  localKeyGen: boolean
}

/** "mobileAppConfig.json". What a bank is without a member stands in `docs/bank-settings.md`. */
export interface AppConfiguration {
  /** The sub-feature with whose start page the app begins. */
  subFeatureStart: string
  /** Sent with every request. They are both "PWD", or "OTP" and "MPIN": with what customers sign in. */
  appConfigParams: [{ BUILD_TYPE: string }, { BUILDTYPE: string }, ...Record<string, string>[]]
  /** For customers who have chosen no language yet. */
  defaultLocale: LocaleRecord
  /** The languages to choose from. */
  testLocale?: LocaleRecord[]
  appDetails: { appVersion: string | number }
  multiEntity: { bankid: string | number }
  /** The bank's own: what limits, bills, new deposits and taxes are in, whatever a customer's own currency is. */
  currency: string
  /**
   * How payment networks know this bank, and the one through which it takes part in them, and how the files of its
   * certificates name it.
   */
  ownBank: { ifsc?: string; sponsor?: string; shortName?: string }
  /** "true": the address of each request ends with the session's key. */
  enableURLEncrypt?: string | boolean
  /** The bank's country, as in "IN". */
  defaultCountryCode?: string
  /** "INPUT": amounts are formatted while they are typed, not afterwards. */
  amountFormatMode?: string
  /** "USERFORMAT": date fields show dates as the bank writes them for the customer. */
  displayDateFormat?: string
  /** For a bank's own pages: how the dates of an ordered statement are written, where the reply doesn't say. */
  dateFormat?: string
  /** This and the other names in capitals are those of collections in the phone's document store. */
  COR_COLLECTION: string
  M_PINS: string
  /** How many old MPINs of a user are kept while the bank's rules name no number. */
  mpinHistoryCap?: number
  /** The first six digits of the cards that the bank issues, by their networks. */
  cardBins?: { master?: string[]; visa?: string[]; ruPay?: string[] }
  PUSH: string
  LOCALE: string
  BANK_ID: string
  BUILD_TYPE: string
  /** Open the document store of a phone that keeps none for it. */
  JSONSTORE_CREDENTIALS?: StoreCredentials
  /** What the developer settings offer. */
  appType?: { appTypeDesc: string; appTypeDescValue: string }[]
  /** What the developer settings offer. */
  buildType?: { buildTypeDesc: string; buildTypeValue: string }[]
  /** For a bank's own extensions. */
  otherTemplates?: unknown
  /** How the Aadhaar service and the payment network know the bank. The Aadhaar service's own names. */
  aadhaarAuthentication: Partial<{
    auaCode: string
    subAuaCode: string
    merchantCategoryCode: string
    posEntryMode: string
    posConditionCode: string
    cardAcptTerminalId: string
    cardAcptIdCode: string
    cardAcptNameLoc: string
    communicationId: string
  }>
  /** Links that pages open outside the app, and where the bank is reached. What a bank leaves out isn't offered. */
  addresses: Partial<AppAddresses>
}

export interface AppAddresses {
  customerCare: string
  supportMail: string
  /** The lines of the postal address. */
  headOffice: string[]
  /** The telephone number of the office in New Delhi. */
  regionalOffice: string
  terms: string
  contact: string
  /** A PDF. */
  userManual: string
  internetBanking: string
  faq: string
  transferHelp: string
  /** Followed by the name of a product. */
  products: string
  appStore: string
  taxStatement: string
  billComplaint: string
  /** The sponsor bank's document for customers who register for UPI. */
  upiTerms: string
  /** The pictures of the map, with the places {z}, {x} and {y}. */
  mapTiles: string
  /** Names the town and the country at `latitude` and `longitude`. */
  geocoding: string
  /** Shows the way from `saddr` to `daddr`. */
  directions: string
}
