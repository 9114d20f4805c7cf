import { onBeforeUnmount } from 'vue'
import { useRoot, useServices } from '@/controllers/inject'
import { onFailure } from '@/controllers/onFailure'

/**
 * For a page with fields for passwords. They begin empty, and what was typed goes with the page: only that of the
 * result still reads it.
 */
export function usePasswordFields(resultPage?: string): void {
  const root = useRoot()
  const { ActionProcessor } = useServices()
  root.myProfile.resetPwdFields()
  // The bank may have taken a new login password all the same: a finger must not get the one of the sign-in.
  onFailure(({ isRefusal }) => {
    if (!isRefusal && resultPage && root.myProfile.confirmPassword) root.appActivation.renewSecret('')
  })
  onBeforeUnmount(() => {
    if (ActionProcessor.getCurrentPage() === resultPage) return
    root.myProfile.resetPwdFields()
    // Who was on the way in has given it up.
    if (!root.isUserLoggedIn) root.fields.corvaneUserPassword = ''
  })
}
