import { onUnmounted, readonly, ref, type Ref } from 'vue'

/** Room for the menu and a whole page beside it. */
const WIDE = '(min-width: 60rem)'

/** Whether the screen is a tablet's or a computer's. It may be turned, or its window drawn wider, at any time. */
export function useWideScreen(): Readonly<Ref<boolean>> {
  const query = matchMedia(WIDE)
  const isWide = ref(query.matches)
  const update = () => (isWide.value = query.matches)
  query.addEventListener('change', update)
  onUnmounted(() => query.removeEventListener('change', update))
  return readonly(isWide)
}
