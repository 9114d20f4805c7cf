import { onBeforeUnmount, watch } from 'vue'
import { useOnScreen } from '@/controllers/onFailure'

/** Empties what a page asks for in secret, as it opens and again as it goes, also where it only waits out of sight. */
export function useSecrets(empty: () => void): void {
  empty()
  watch(useOnScreen(), isThere => isThere || empty())
  onBeforeUnmount(empty)
}
