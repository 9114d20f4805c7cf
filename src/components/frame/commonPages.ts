import { defineAsyncComponent } from 'vue'
import { importAnew } from '@/utils/documents/importAnew'

export const loadOverlays = () => importAnew(() => import('./overlays'))
const onDemand = (name: keyof Awaited<ReturnType<typeof loadOverlays>>) =>
  defineAsyncComponent(async () => (await loadOverlays())[name])

/** The overlays over the page, the lowest first. Each shows while its flag on the root scope is set. */
export const overlays = {
  showValidationAlertFlag: onDemand('CorvaneValidationAlertPage'),
  showAlertFlag: onDemand('CorvaneLoaderErrorPage'),
  showCampaignOverlayFlag: onDemand('CorvaneCampaignOverlayPage'),
  showConfirmBoxFlag: onDemand('CorvaneConfirmBoxPage'),
  showAlertReturnSamePageFlag: onDemand('CorvaneLoaderAlertReturnSamePage'),
  showLogoutConfirmationFlag: onDemand('CorvaneConfirmationLogoutPage'),
}
export const CorvaneToastPage = onDemand('CorvaneToastPage')
export const CorvaneHelpPage = onDemand('CorvaneHelpPage')
export const SideMenu = onDemand('SideMenu')
export const HelpPanel = onDemand('HelpPanel')
