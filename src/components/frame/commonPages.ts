import { defineAsyncComponent } from 'vue'
import { loadCleaner } from '@/utils/documents/cleanMarkup'
import { importAnew } from '@/utils/documents/importAnew'
import { loadStyles } from '@/utils/documents/loadStyles'
import { ConfirmationNotLoaded } from './ConfirmationNotLoaded'

export async function loadOverlays() {
  // Both are waited for: if the code or the styles fail to come, the component fails to load.
  const [pages] = await Promise.all([importAnew(() => import('./overlays')), loadStyles()])
  return pages
}

/**
 * `name` is checked against the exports of './overlays', so a misspelt one doesn't compile.
 */
const onDemand = (name: keyof Awaited<ReturnType<typeof loadOverlays>>) =>
  defineAsyncComponent(async () => (await loadOverlays())[name])

/** The overlays over the page, the lowest first. Each shows while its flag on the root scope is set. */
export const overlays = {
  showValidationAlertFlag: onDemand('CorvaneValidationAlertPage'),
  showAlertFlag: onDemand('CorvaneLoaderErrorPage'),
  // A campaign would stand empty until its markup can be cleaned.
  showCampaignOverlayFlag: defineAsyncComponent(async () => {
    const [pages] = await Promise.all([loadOverlays(), loadCleaner()])
    return pages.CorvaneCampaignOverlayPage
  }),
  showConfirmBoxFlag: onDemand('CorvaneConfirmBoxPage'),
  showAlertReturnSamePageFlag: onDemand('CorvaneLoaderAlertReturnSamePage'),
  showLogoutConfirmationFlag: onDemand('CorvaneConfirmationLogoutPage'),
}
export const CorvaneToastPage = onDemand('CorvaneToastPage')
export const CorvaneHelpPage = onDemand('CorvaneHelpPage')
export const CorvaneConfirmationDialog = defineAsyncComponent({
  loader: async () =>
    (await importAnew(() => import('@/navigation/common/resources/CorvaneConfirmationDialog.vue'))).default,
  errorComponent: ConfirmationNotLoaded,
})
export const SideMenu = onDemand('SideMenu')
export const HelpPanel = onDemand('HelpPanel')
