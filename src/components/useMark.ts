import { computed, watch, type Ref } from 'vue'
import { useRoot } from '@/controllers/inject'

/** For a choice that is no `CorInput`: whether it is marked as wrong. Its mark goes when the customer chooses. */
export function useMark(model: () => string | undefined, chosen: Ref) {
  const root = useRoot()
  const isMarked = computed(() => Boolean(root.pageErrorArr[model() ?? '']))
  watch(chosen, () => {
    if (isMarked.value) root.pageErrorArr[model()!] = null
  })
  return isMarked
}
