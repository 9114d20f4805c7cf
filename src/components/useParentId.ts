import { onMounted, shallowRef, useTemplateRef } from 'vue'

/** The id of the element in which a display stands. The display names its own element `ref="display"`. */
export function useParentId() {
  const display = useTemplateRef<HTMLElement>('display')
  const id = shallowRef('')
  onMounted(() => (id.value = display.value?.parentElement?.id ?? ''))
  return id
}
