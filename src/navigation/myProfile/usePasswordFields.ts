import { onBeforeUnmount } from 'vue'
import { useRoot, useServices } from '@/controllers/inject'

/**
 * For a page with fields for passwords. They begin empty, and what was typed goes with the page: only that of the
 * result still reads it.
 */
export function usePasswordFields(resultPage?: string): void {
  const root = useRoot()
  const { ActionProcessor } = useServices()
  root.myProfile.resetPwdFields()
  onBeforeUnmount(() => {
    if (ActionProcessor.getCurrentPage() === resultPage) return
    root.myProfile.resetPwdFields()
    // Who was on the way in has given it up.
    if (!root.isUserLoggedIn) root.fields.corvaneUserPassword = ''
  })
}
