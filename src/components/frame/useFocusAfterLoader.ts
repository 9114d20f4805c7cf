import { watch } from 'vue'
import { useRoot } from '@/controllers/inject'

/** What lies behind the loader loses the focus. It gets it back when the loader, and a message after it, have gone. */
export function useFocusAfterLoader(): void {
  const root = useRoot()
  let focused: Element | null = null

  watch(root.isBusy, isBusy => isBusy && (focused ??= document.activeElement), { flush: 'sync' })
  watch(
    () => root.isBusy() || Boolean(root.dialogBox),
    isCovered => {
      if (isCovered) return
      const isLost = document.activeElement === document.body
      // Asking for the focus lays the page out, so it isn't asked for where nothing had it.
      if (isLost && focused instanceof HTMLElement && focused !== document.body)
        focused.focus({ preventScroll: true })
      focused = null
    },
    { flush: 'post' },
  )
}
