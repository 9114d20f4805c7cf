import { reactive } from 'vue'
import { DEV_MODE } from '@/developer/devMode'
import type { StepupAuthentication } from '@/framework/StepupAuthentication/StepupAuthentication'
import type { BankTexts, FeatureOperations, ViewModels } from '@/navigation/Feature'
import type { Failure } from '@/processors/ActionProcessor'
import type { LostResult } from '@/processors/engine/lostResult'
import type { Help } from '@/processors/help'
import type { AppConfiguration, FavoriteItem, LocaleRecord, MenuItems } from '@/processors/workflow'
import type { AdapterRequest, EngineReply, ResponseRecord } from '@/utils/connection/messages'
import type { FormattedAmount } from '@/utils/format/ModelAmounts'
import type {
  AlertOverlay,
  Confirmation,
  ConfirmationDialog,
  DialogBox,
} from '@/utils/messages/UIControlsService'
import { accountFields, type AccountFields } from '@/viewModels/dashboard/accountFields'
import type { CustomerInfo } from '@/viewModels/dashboard/customerInfo'
import type { LocatorLocation } from '@/viewModels/home/Locator'
import type { PushMessage } from '@/viewModels/jsonStore/documents'
import type { ScannedCode } from '@/viewModels/myProfile/merchant/scannedCode'
import type { CurrentLocation } from './operations/position'
import type { RootOperations } from './rootOperations'

/** Every text of the app. A page that asks for one that is not there does not compile. */
export type AppLiterals = typeof import('@/locale/English.json') & { APP: BankTexts }

/** The session record. Features add the fields that their pages and workflows share. */
export interface SessionRecord extends AccountFields {
  corvaneUserCorporateId: string
  corvaneUserPassword: string
  corvaneUserSessionId: string | undefined
  corvaneMbParam: string | undefined
  currentDate: string
  currentMonth: string
  currentYear: string
  custid: string
  userName: string
  masterUserID: string
  campaign: { apikey: string }
  isSearchInProgress: boolean
  /** The next request for the position goes to the phone's GPS. */
  isMapPage: boolean
  locationSearchText: string
  locatorMethodName: string
  selectedLocation: LocatorLocation | null
  /** The first record of the sign-in reply. */
  customerInfo: CustomerInfo | null
}

/** The outcome of the last call that changes no page. */
export interface Popover {
  eventName: string
  response: EngineReply | null | undefined
  isSuccess: boolean
  isInProgress: boolean
}

/** Plain values that every page and document can name. */
export interface RootValues {
  stepupAuthentication: StepupAuthentication
  /** The page's next event sends the customer's authorisation. */
  isAuthorizationFlow: boolean
  /** The authorisation has a second proof, of the kind `secondaryAuthModeVal`. */
  isSecondaryAuthModeVal: boolean
  secondaryAuthModeVal: string
  /** The code that is typed on a step-up page without a model of its own. */
  varTemp: string
  /** How long the link for another one-time password rests. */
  otpReEnableInSeconds: number
  /** How many more codes this journey has asked for, where the bank sends only a few. */
  noOfRetries: number
  /** The seconds until another one-time password can be asked for. */
  timerDisplay: number | null
  /** The phone has not told its IP address yet. */
  enableIPFetch: boolean
  analytics: {
    deviceProfile: { deviceID: string; userAgent: string; location: object }
    userProfile: { location: object; customerName: string }
  }
  devMode: boolean
  isStubbedVersion: boolean
  homeCurrencyCode: string | null
  /** Sign-in by finger was offered in this run. */
  displayTouchIDPopup: boolean
  /** The sign-in page begins with the finger, not with the form. */
  isTouchIDLogin: boolean
  /** A finger signs somebody in on this phone. */
  isTouchIDActivation: boolean
  /** Sign-in by finger is not offered on this phone any more. */
  isResignedActivationStatus: boolean
  /** A finger has just filled in the sign-in form. */
  touchIDLoginUser: boolean
  serverBusinessDate: string | null
  showProcessingOverlay: boolean
  /** "material"; with anything else, fields have the classic style. */
  inputStyle: string
  appBuildType: string
  /** The reply that demands a new password. */
  forcePasswordModel: ResponseRecord
  /** The app's configuration. */
  appVersionDetails: AppConfiguration
  /** Empty until the first sign-in. */
  isUserLoggedIn: boolean | ''
  /** The push message in hand, for the feature that serves it. */
  pushData: PushMessage
  /** The merchant's code that was read last: its fields and its text. */
  scannedQR: ScannedCode | null
  rcvQRStringQR: string
  /** How the bank writes dates for the customer, such as "dd-MM-yyyy". */
  userDateFormat: string
  userDateFormatSeperator: string
  /** What the bank calls the authorisation by a transaction password. */
  txnpwdString: string
  /** What the bank calls the authorisation by a one-time password. */
  otpString: string
  /** Stands for an argument that is left out. */
  noValue: undefined
  /** The map is still under its cover. */
  loadMapFlag: boolean
  showMarkerInfoFlag: boolean
  markerImage: string
  unreadCount: number
  toggleHelp: boolean
  showHelpIcon: boolean
  /** What the help panel shows. */
  helpContent: Help | null
  /** The page has no header. */
  removeMenuBarFlag: boolean
  /** Whoever registers names an account, and not a user ID that they have already. */
  newUser: boolean
  /** The sign-in page begins with its form: the phone remembers somebody, or the terms have been accepted. */
  isFirst: boolean
  /** The customer proves who they are so that this phone is activated. */
  isDeviceBindFlow: boolean
  devId: string
  /** The bank of a developer's choice. */
  setBankId: string
  appLiterals: AppLiterals
  /** The language of `appLiterals`. It is not `MBLocale` while the texts of a new choice are on their way. */
  appLiteralsLocale: string
  selectedLocale: Partial<LocaleRecord>
  MBLocale: string
  /** The language is written from right to left. */
  direction: boolean
  appLiteralDirection: 'ltr' | 'rtl' | ''
  localeCSS: string
  /** A developer's own table of replies, when the phone holds one. */
  stubdata?: object
  /** English texts that were read from the phone. */
  applit?: AppLiterals
  brandCSSPath: string
  machineFingerPrint: string
  IPADDRESS: string
  mapAction: string
  currentCity: string
  currentCountry: string
  currentLocation: CurrentLocation | null
  /** The web view has not told the position yet. */
  locatorFirstCall: boolean
  /** When the app has started. */
  currentDateObj: Date
  menuList: MenuItems
  favoriteList: FavoriteItem[]
  monthList: string[]
  days: string[]
  userRequestId: string
  currentResponseCount: number
  popoverObject: Popover | null
  prevRequest: AdapterRequest | null
  /** Pages hear of it through `onFailure`. */
  lastFailure: Failure | null
  lostResult: LostResult | null
  /** With `jsonpswd`, the credentials of the phone's document store, where it has its own. */
  jsonUser: string
  jsonpswd: string
  /** The sign-in page has lost the connection: whoever acknowledges that loads the app anew. */
  checkLoginPageNetworkDown: boolean
  addClassNameForMenuChange: string
  forDevice_class: string
  isSidenavOpen: boolean
  showProfileMenu: boolean
  /** Where the last swipe went. */
  swipeRight: boolean
  isBurgerMenuHidden: boolean
  /** Start-up could not be finished: the host page offers to try again. */
  startFailed: boolean
  /** The fields that are wrong, by their models. */
  pageErrorArr: Record<string, string | null>
  /** The check that each field has failed first. */
  pageErrorCode: Record<string, string>
  /** The fields on screen that can't take what they hold, by their models, each with what to tell the customer. */
  fieldFaults: Record<string, string>
  formattedAmounts: Record<string, FormattedAmount>

  dialogBox: DialogBox | null
  confirmationDialog: ConfirmationDialog | null
  /** What lies behind a dialog can't be read. */
  isBlurred: boolean
  alertOverlayObj: AlertOverlay
  confirmationObj: Confirmation
  confirmResult: boolean
  showValidationAlertFlag: boolean
  showAlertFlag: boolean
  showToast: boolean
  toastMessage: string
  showCampaignFlag: boolean
  showCampaignOverlayFlag: boolean
  /** Markup as the campaign server sent it: not cleaned yet. */
  inlineCampaign: string
  popupCampaign: string
  showConfirmBoxFlag: boolean
  showAlertReturnSamePageFlag: boolean
  showLogoutConfirmationFlag: boolean
  showOverlayFlag: boolean

  fields: SessionRecord
}

/**
 * The one application-wide object. Pages read its members by their plain names, documents name them
 * in expressions, and everything on it is live.
 */
export interface RootScope extends RootValues, RootOperations, FeatureOperations, ViewModels {
  /** Another name of `isSidenavOpen`: the frame has one menu. */
  showMenu: boolean
}

function newSessionRecord(now: Date): SessionRecord {
  return {
    corvaneUserCorporateId: '',
    corvaneUserPassword: '',
    corvaneUserSessionId: '',
    corvaneMbParam: '',
    currentDate: String(now.getDate()),
    currentMonth: String(now.getMonth() + 1),
    currentYear: String(now.getFullYear()),
    custid: '',
    userName: '',
    masterUserID: '',
    campaign: { apikey: import.meta.env.VITE_CAMPAIGN_API_KEY },
    isSearchInProgress: false,
    isMapPage: false,
    locationSearchText: '',
    locatorMethodName: '',
    selectedLocation: null,
    customerInfo: null,
    ...accountFields(),
  }
}

/** What the root scope holds when the app starts, and again after an error that ended the session. */
export function rootDefaults(now = new Date()): RootValues {
  return {
    stepupAuthentication: { isEnabled: false, isCompleted: false, isErrorPage: false, response: null },
    isAuthorizationFlow: false,
    isSecondaryAuthModeVal: false,
    secondaryAuthModeVal: '',
    varTemp: '',
    otpReEnableInSeconds: 30,
    noOfRetries: 0,
    timerDisplay: null,
    enableIPFetch: true,
    analytics: {
      deviceProfile: { deviceID: '', userAgent: navigator.userAgent, location: {} },
      userProfile: { location: {}, customerName: '' },
    },
    devMode: DEV_MODE,
    isStubbedVersion: false,
    homeCurrencyCode: null,
    displayTouchIDPopup: false,
    isTouchIDLogin: false,
    isTouchIDActivation: false,
    isResignedActivationStatus: false,
    touchIDLoginUser: false,
    serverBusinessDate: null,
    showProcessingOverlay: false,
    inputStyle: 'material',
    appBuildType: 'Phone',
    forcePasswordModel: {},
    appVersionDetails: {} as AppConfiguration,
    isUserLoggedIn: '',
    pushData: {},
    scannedQR: null,
    rcvQRStringQR: '',
    userDateFormat: '',
    userDateFormatSeperator: '',
    txnpwdString: 'Transaction Password',
    otpString: 'SMS OTP',
    noValue: undefined,
    loadMapFlag: false,
    showMarkerInfoFlag: false,
    markerImage: '',
    unreadCount: 0,
    toggleHelp: false,
    showHelpIcon: false,
    helpContent: null,
    removeMenuBarFlag: false,
    newUser: false,
    isFirst: false,
    isDeviceBindFlow: false,
    devId: '',
    setBankId: '',
    appLiterals: {} as AppLiterals,
    appLiteralsLocale: '',
    selectedLocale: {},
    MBLocale: '',
    direction: false,
    appLiteralDirection: '',
    localeCSS: '',
    brandCSSPath: '',
    machineFingerPrint: 'machinePrint',
    IPADDRESS: '127.0.0.0',
    mapAction: '',
    currentCity: '',
    currentCountry: '',
    currentLocation: null,
    locatorFirstCall: true,
    currentDateObj: now,
    menuList: [],
    favoriteList: [],
    monthList: [],
    days: [],
    userRequestId: '',
    currentResponseCount: 0,
    popoverObject: null,
    prevRequest: null,
    lastFailure: null,
    lostResult: null,
    jsonUser: '',
    jsonpswd: '',
    checkLoginPageNetworkDown: false,
    addClassNameForMenuChange: '',
    forDevice_class: '',
    isSidenavOpen: false,
    showProfileMenu: false,
    swipeRight: false,
    isBurgerMenuHidden: false,
    startFailed: false,
    pageErrorArr: {},
    pageErrorCode: {},
    fieldFaults: {},
    formattedAmounts: {},
    dialogBox: null,
    confirmationDialog: null,
    isBlurred: false,
    alertOverlayObj: { message: '' },
    confirmationObj: { title: '', message: '', okText: 'OK', cancelText: null },
    confirmResult: false,
    showValidationAlertFlag: false,
    showAlertFlag: false,
    showToast: false,
    toastMessage: '',
    showCampaignFlag: false,
    showCampaignOverlayFlag: false,
    inlineCampaign: '',
    popupCampaign: '',
    showConfirmBoxFlag: false,
    showAlertReturnSamePageFlag: false,
    showLogoutConfirmationFlag: false,
    showOverlayFlag: false,
    fields: newSessionRecord(now),
  }
}

/** The root scope before the first start-up: its operations and view models are put on it then. */
export function createRootScope(): RootScope {
  return reactive({
    ...rootDefaults(),
    get showMenu(): boolean {
      return this.isSidenavOpen
    },
    set showMenu(isOpen: boolean) {
      this.isSidenavOpen = isOpen
    },
  }) as unknown as RootScope
}
