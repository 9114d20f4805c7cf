import { usePage } from './inject'
import { onFailure } from './onFailure'

/**
 * The way back from a confirmation to its form, which then keeps what it has. When a workflow's way back fails, the customer
 * stays: whatever opens the form next begins it anew.
 */
export function useBackToForm(form: { isBack: boolean }, eventName: string): () => void {
  const page = usePage()
  onFailure(() => (form.isBack = false))
  return () => {
    form.isBack = true
    page.setEvent(eventName)
  }
}
