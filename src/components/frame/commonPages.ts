import { defineAsyncComponent, type Component } from 'vue'
import { loadPage } from '@/navigation/pages'

const loaders: (() => Promise<Component>)[] = []

function onDemand(load: () => Promise<Component>): Component {
  loaders.push(load)
  return defineAsyncComponent(load)
}
const common = (name: string) => onDemand(() => loadPage(`/navigation/common/resources/${name}`))

/** The overlays over the page, the lowest first. Each shows while its flag on the root scope is set. */
export const overlays = {
  showValidationAlertFlag: common('CorvaneValidationAlertPage'),
  showAlertFlag: common('CorvaneLoaderErrorPage'),
  showCampaignOverlayFlag: common('CorvaneCampaignOverlayPage'),
  showConfirmBoxFlag: common('CorvaneConfirmBoxPage'),
  showAlertReturnSamePageFlag: common('CorvaneLoaderAlertReturnSamePage'),
  showLogoutConfirmationFlag: common('CorvaneConfirmationLogoutPage'),
}
export const CorvaneToastPage = common('CorvaneToastPage')
export const CorvaneHelpPage = common('CorvaneHelpPage')
export const SideMenu = onDemand(async () => (await import('./SideMenu.vue')).default)
export const HelpPanel = onDemand(async () => (await import('./HelpPanel.vue')).default)

/** Fetches all of them, so that none is waited for when it is asked for first. */
export function loadCommonPages(): void {
  for (const load of loaders) load().catch(() => undefined)
}
