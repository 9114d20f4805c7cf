/*
 * Declares `dashboard` under `ofRun` and `notifications` under `ofJourney`. Creating and
 * cancelling an MMID are declared as changes, and the login page is left out of the pages.
 */
import { Dashboard } from '@/viewModels/dashboard'
import { Notifications } from '@/viewModels/notifications'
import type { Feature } from '../Feature'

export default {
  ofRun: { dashboard: Dashboard },
  ofJourney: { notifications: Notifications },
  events: {
    RetailUserAccountsPage: { onGenerateMMIDClick: { changes: true }, onCancelMMIDClick: { changes: true } },
    RetailUserViewMMIDPage: { onSuccessClick: { changes: true } },
  },
  pages: import.meta.glob(['./resources/*.vue', '!./resources/RetailUserLoginPage.vue']),
} as const satisfies Feature
