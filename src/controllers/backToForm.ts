import type { BackFlag, Form } from '@/viewModels/forms'
import { usePage } from './inject'
import { onFailure } from './onFailure'

/**
 * The way back to a page that then keeps what it has, such as from a confirmation to its form. When a workflow's way back
 * fails, the customer stays: whatever opens that page next begins it anew.
 */
export function useBackToForm(form: Form, eventName: string, flag: BackFlag = 'isBack'): () => void {
  const page = usePage()
  onFailure(() => (form[flag] = false))
  return () => {
    form[flag] = true
    page.setEvent(eventName)
  }
}
