import { onBeforeUnmount } from 'vue'

/** Empties what a page asks for in secret, as it opens and again as it goes. */
export function useSecrets(empty: () => void): void {
  empty()
  onBeforeUnmount(empty)
}
