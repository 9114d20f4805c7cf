import type { AppLiterals } from '@/controllers/RootScope'
import { DocumentError } from './readDocument'

/** What the customer is told of a part of the app that can't be had. A broken document is no fault of their connection. */
export function whyNotLoaded(failure: unknown, { APP }: AppLiterals): string {
  const { PAGE_MISSING, PART_BROKEN } = APP.ERROR_MESSAGE
  return failure instanceof DocumentError && failure.isBroken ? PART_BROKEN : PAGE_MISSING
}
