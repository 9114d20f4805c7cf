import { onBeforeUnmount } from 'vue'
import { useRoot, useServices } from '@/controllers/inject'

/** The form and its terms, between which nothing is lost. */
const PAGES = /\/AEPS(Request|Tnc)Page$/

/** Empties the form as the customer leaves it, wherever to, unless they only read its terms. */
export function useAepsForm(): void {
  const { AePSEnableDisableInit: form } = useRoot().services
  const { current } = useServices().PageRoute
  onBeforeUnmount(() => {
    if (!PAGES.test(current.page)) form.resetAePSEnableDisable()
  })
}
