import { getCurrentInstance, onMounted, shallowRef } from 'vue'

/** The id of the element in which a display stands. */
export function useParentId() {
  const display = getCurrentInstance()!
  const id = shallowRef('')
  onMounted(() => (id.value = (display.vnode.el as Element).parentElement?.id ?? ''))
  return id
}
