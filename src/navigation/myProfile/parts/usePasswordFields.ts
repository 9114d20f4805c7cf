import { useRoot } from '@/controllers/inject'
import { keepWithin } from '@/controllers/keepWithin'
import { onFailure } from '@/controllers/onFailure'

/**
 * For a page with fields for passwords. What is typed there stays for the requests of the pages that follow, and goes
 * with them: only that of the result still reads it.
 */
export function usePasswordFields(pages: readonly string[], resultPage?: string): void {
  const root = useRoot()
  // The bank may have taken a new login password all the same: a finger must not get the one of the sign-in.
  onFailure(({ isRefusal }) => {
    if (!isRefusal && resultPage && root.myProfile.confirmPassword) root.appActivation.renewSecret('')
  })
  keepWithin([...pages, ...(resultPage ? [resultPage] : [])], () => {
    root.myProfile.resetPwdFields()
    // Who was on the way in has given it up.
    if (!root.isUserLoggedIn) root.fields.corvaneUserPassword = ''
  })
}
