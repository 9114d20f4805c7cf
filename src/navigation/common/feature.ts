import { FingerSignIn } from '@/viewModels/appActivation/FingerSignIn'
import { Keychain } from '@/viewModels/appActivation/Keychain'
import { OldMpins } from '@/viewModels/appActivation/OldMpins'
import { Sensor } from '@/viewModels/appActivation/Sensor'
import { AuthenticationModel } from '@/viewModels/AuthenticationModel'
import { CorpInit } from '@/viewModels/corpInit'
import { CreditCard } from '@/viewModels/creditCard'
import { Locator } from '@/viewModels/home/Locator'
import { JsonStore } from '@/viewModels/jsonStore'
import { MenuProfile } from '@/viewModels/menuProfile'
import { MobileRecharge } from '@/viewModels/mobileRecharge'
import { Photo } from '@/viewModels/myProfile/Photo'
import { PushSwitch } from '@/viewModels/myProfile/PushSwitch'
import { ScanQRCode } from '@/viewModels/scanQRCode'
import { Utils } from '@/viewModels/utils'
import type { Feature } from '../Feature'
import { commonOperations } from './operations'
import { prepare } from './prepare'

/** What every event and every page but the first may count on. It is fetched as soon as the first page shows. */
export default {
  uses: ['StepupAuthenticate', 'dashboard'],
  ofRun: {
    jsonStore: JsonStore,
    utils: Utils,
    menuProfile: MenuProfile,
    scanQRCode: ScanQRCode,
  },
  ofJourney: {
    AuthenticationModel,
    corpInit: CorpInit,
    creditCard: CreditCard,
    mobileRecharge: MobileRecharge,
  },
  subjects: {
    home: [Locator],
    myProfile: [Photo, PushSwitch],
    appActivation: [OldMpins, Keychain, Sensor, FingerSignIn],
  },
  operations: commonOperations,
  events: {
    CorvaneCommonPage: {
      loadProfilePic: { failsSilently: true, besidePage: true },
      uploadProfilePic: { changes: true, besidePage: true },
    },
    CorvaneWorkFlowApprovalInput: { onApprovalContinueClick: { changes: true } },
  },
  // What the frame shows over a page is no page here.
  pages: import.meta.glob([
    './resources/CorvaneConfirmationPage.vue',
    './resources/CorvaneFeedBackPage.vue',
    './resources/CorvaneTimeLine.vue',
    './resources/CorvaneLocation*Page.vue',
    './resources/CorvaneWorkFlowApprovalInput.vue',
  ]),
  prepare,
} as const satisfies Feature
