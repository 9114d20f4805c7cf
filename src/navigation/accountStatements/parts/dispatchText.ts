import type { AppLiterals } from '@/controllers/RootScope'
import { dispatchNumber } from '@/viewModels/serviceRequests/AccountStatement'

/** A way to send a statement in the customer's language, or else as the bank writes it. */
export function dispatchText({ APP }: AppLiterals, mode: string): string {
  const { EMAIL, BY_POST } = APP.SERVICES.ACC_STM
  return [EMAIL, BY_POST, APP.COMMON.TEXT.BOTH][dispatchNumber(mode)] ?? mode
}
