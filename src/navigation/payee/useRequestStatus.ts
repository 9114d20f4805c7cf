import { usePage, useRoot } from '@/controllers/inject'
import { onFailure } from '@/controllers/onFailure'
import type { ResponseRecord } from '@/utils/connection/messages'

/**
 * For a confirmation that a workflow may open with what became of the request: tells the customer once, and goes on with
 * `nextEvent`. What is still to be confirmed goes to `take`. Answers whether the request is done.
 */
export function useRequestStatus(
  nextEvent: () => string,
  take?: (records?: ResponseRecord[]) => void,
): boolean {
  const { payee } = useRoot()
  const page = usePage()
  const records = page.successResponse.responsesList
  if (payee.isPayeeAuthSent) payee.takeStatus(records)
  else take?.(records)
  const isDone = payee.isShowAlert && !payee.isAlertAnError
  onFailure(() => (payee.isPayeeAuthSent = payee.doShowAlertProxyFlag = false))
  if (payee.showStatus()) page.setEvent(nextEvent())
  return isDone
}
