import { AppActivation } from './appActivation'
import { AppVersion } from './appVersion'
import { AuthenticationModel } from './AuthenticationModel'
import { Cheque } from './cheque'
import { ChequesManagement } from './chequesManagement'
import { ContactUs } from './contactUs'
import { CorpInit } from './corpInit'
import { CreditCard } from './creditCard'
import { Dashboard } from './dashboard'
import { EStatements } from './eStatements'
import { Favorite } from './favorite'
import { Home } from './home'
import { JsonStore } from './jsonStore'
import { Mails } from './mails'
import { MenuProfile } from './menuProfile'
import { MobileAppConfig } from './mobileAppConfig'
import { MobileRecharge } from './mobileRecharge'
import { MoveMoney } from './moveMoney'
import { MyProfile } from './myProfile'
import { Notifications } from './notifications'
import { Payee } from './payee'
import { PendingApproval } from './pendingApproval'
import { Register } from './register'
import { ScanQRCode } from './scanQRCode'
import { Services } from './services'
import { StepupAuthenticate } from './StepupAuthenticate'
import { Utils } from './utils'

/**
 * The view models by their names on the root scope, in the order in which they are made. Those of one journey
 * are made anew whenever the sign-in page opens or a journey starts; the others live for the whole run.
 * A class that an extension puts in the place of one is the one that is made from then on.
 */
export const constructors = {
  home: Home,
  AuthenticationModel,
  cheque: Cheque,
  eStatements: EStatements,
  jsonStore: JsonStore,
  dashboard: Dashboard,
  myProfile: MyProfile,
  appVersion: AppVersion,
  cm: ChequesManagement,
  mobileRecharge: MobileRecharge,
  creditCard: CreditCard,
  payee: Payee,
  moveMoney: MoveMoney,
  services: Services,
  contactUs: ContactUs,
  utils: Utils,
  register: Register,
  mobileAppConfig: MobileAppConfig,
  mails: Mails,
  appActivation: AppActivation,
  favorite: Favorite,
  notifications: Notifications,
  pendingApproval: PendingApproval,
  scanQRCode: ScanQRCode,
  StepupAuthenticate,
  menuProfile: MenuProfile,
  corpInit: CorpInit,
}

export type ViewModelName = keyof typeof constructors
export const viewModelNames = Object.keys(constructors) as ViewModelName[]
export type ViewModels = { [Name in ViewModelName]: InstanceType<(typeof constructors)[Name]> }

export const journeyViewModels: readonly ViewModelName[] = [
  'home',
  'AuthenticationModel',
  'cheque',
  'eStatements',
  'appVersion',
  'cm',
  'mobileRecharge',
  'creditCard',
  'payee',
  'moveMoney',
  'services',
  'contactUs',
  'register',
  'mails',
  'favorite',
  'notifications',
  'corpInit',
  'StepupAuthenticate',
]
