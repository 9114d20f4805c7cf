import type { AppLiterals } from '@/controllers/RootScope'
import { DocumentError } from './readDocument'

/** What the customer is told of a part of the app that can't be had. A broken document is no fault of their connection. */
export function whyNotLoaded(
  failure: unknown,
  { APP }: AppLiterals,
  ofConnection = APP.ERROR_MESSAGE.CON_ERROR,
): string {
  return failure instanceof DocumentError && failure.isBroken ? APP.ERROR_MESSAGE.PART_BROKEN : ofConnection
}
