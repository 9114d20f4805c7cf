import { rootDefaults, type RootScope, type RootValues } from './RootScope'
import type { Uses } from './Services'

/** Root values that tell of the customer, and what stands open over the page. */
const OF_CUSTOMER: readonly (keyof RootValues)[] = [
  'fields',
  'stepupAuthentication',
  'forcePasswordModel',
  'homeCurrencyCode',
  'serverBusinessDate',
  'userDateFormat',
  'formattedAmounts',
  'pushData',
  'scannedQR',
  'rcvQRStringQR',
  'popoverObject',
  'prevRequest',
  'lastFailure',
  'lostResult',
  'varTemp',
  'pageErrorArr',
  'pageErrorCode',
  'confirmationObj',
  'showOverlayFlag',
  'showToast',
  'toastMessage',
  'isSidenavOpen',
  'showProfileMenu',
  'confirmationDialog',
  'toggleHelp',
  'showCampaignFlag',
  'inlineCampaign',
  'showCampaignOverlayFlag',
  'popupCampaign',
]

/** At sign-out: nothing of the customer stays in memory for the next one to see. */
export function forgetCustomer(root: RootScope, services: Uses<'ActionProcessor' | 'FeatureLoader'>): void {
  services.ActionProcessor.forget()
  root.analytics.userProfile.customerName = ''
  const defaults = rootDefaults(root.currentDateObj)
  Object.assign(root, Object.fromEntries(OF_CUSTOMER.map(name => [name, defaults[name]])))
  services.FeatureLoader.forget()
}
