import { watch } from 'vue'
import type { BackFlag, Form } from '@/viewModels/forms'
import { usePage, useRoot, useServices } from './inject'
import { onFailure } from './onFailure'

/**
 * The way back to a page that then keeps what it has, such as from a confirmation to its form. When a workflow's way back
 * fails, the customer stays: whatever opens that page next begins it anew. So it does where that way leads elsewhere.
 */
export function useBackToForm(form: Form, eventName: string, flag: BackFlag = 'isBack'): () => void {
  const page = usePage()
  const root = useRoot()
  const route = useServices().PageRoute.current
  onFailure(() => (form[flag] = false))
  return () => {
    form[flag] = true
    const stop = watch(
      () => route.isOpening,
      isOpening => {
        // A proof may be asked for on the way.
        if (isOpening || root.stepupAuthentication.isEnabled) return
        form[flag] = false
        stop()
      },
      { flush: 'post' },
    )
    page.setEvent(eventName)
  }
}
