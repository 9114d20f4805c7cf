import type { AppLiterals } from '@/controllers/RootScope'
import { DISPATCH_MODES } from '@/viewModels/services/AccountStatement'

/** The ways to send a statement, in the customer's language. */
export function dispatchChoices({ APP }: AppLiterals) {
  const { EMAIL, BY_POST } = APP.SERVICES.ACC_STM
  const texts = { Email: EMAIL, Post: BY_POST, Both: APP.COMMON.TEXT.BOTH }
  return DISPATCH_MODES.map(value => ({ value: value as string, text: texts[value] }))
}
