import { AppActivation } from '@/viewModels/appActivation'
import { Home } from '@/viewModels/home'
import { MobileAppConfig } from '@/viewModels/mobileAppConfig'
import { MyProfile } from '@/viewModels/myProfile'
import { Register } from '@/viewModels/register'
import RetailUserLoginPage from './dashboard/resources/RetailUserLoginPage.vue'
import type { Feature } from './Feature'

/**
 * All that comes with the first script: the sign-in page and what it needs to be drawn. Whatever else these view models
 * do is a subject that a feature adds.
 */
export default {
  ofRun: { mobileAppConfig: MobileAppConfig, myProfile: MyProfile, appActivation: AppActivation },
  ofJourney: { home: Home, register: Register },
  pages: {
    './resources/RetailUserLoginPage.vue': async () => ({ default: RetailUserLoginPage }),
  },
} as const satisfies Feature
