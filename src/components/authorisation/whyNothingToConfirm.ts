import { useServices } from '@/controllers/inject'
import { firstOf, maybe } from '@/utils/connection/blanks'

/**
 * A workflow may lead to a confirmation after the bank has refused to look at the request: there is nothing to confirm
 * then, and this is what the customer was told. Who comes back from a challenge that has failed still has the reply that
 * led to the page.
 */
export function whyNothingToConfirm(): string {
  const { ActionProcessor, PageRoute } = useServices()
  return firstOf(ActionProcessor.getOpeningResponse(), maybe({})) ? '' : PageRoute.current.whyFailed
}
