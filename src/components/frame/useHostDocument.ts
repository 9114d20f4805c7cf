import { watchEffect } from 'vue'
import { useRoot } from '@/controllers/inject'

/** Keeps the host page's own element and title as the root scope says. */
export function useHostDocument(): void {
  const root = useRoot()

  watchEffect(() => {
    const page = document.documentElement
    page.lang = root.MBLocale || page.lang
    page.dir = root.appLiteralDirection
    page.className = root.forDevice_class
    page.classList.toggle('blurred', root.isBlurred)
    page.classList.toggle('profile-menu-open', root.showProfileMenu)
    document.title = root.appLiterals.APP?.INDEX_TITLE ?? document.title
  })
}
