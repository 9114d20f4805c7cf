import { usePage } from './inject'
import { onFailure } from './onFailure'

/**
 * The way back to a page that then keeps what it has, such as from a confirmation to its form. When a workflow's way back
 * fails, the customer stays: whatever opens that page next begins it anew.
 */
export function useBackToForm(form: { isBack: boolean }, eventName: string): () => void {
  const page = usePage()
  onFailure(() => (form.isBack = false))
  return () => {
    form.isBack = true
    page.setEvent(eventName)
  }
}
