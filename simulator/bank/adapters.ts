import type { Adapter } from './adapter'
import { locate } from './locator/locate'
import { signIn } from './signIn/signIn'
import { signOut } from './signIn/signOut'
import { answerOneTimePassword, answerSecurityQuestions } from './signIn/stepUp'

/** Every service that the bank answers, under the name by which the app's workflows call it. */
export const adapters = {
  AuthenticationService: { open: signIn },
  JSONLocationService: { open: locate },
  LogoutService: { open: signOut },
  SMSOTPStepupAuthenticatorService: { open: answerOneTimePassword },
  SecurityQuestionsStepupAuthenticatorService: { open: answerSecurityQuestions },
} satisfies Record<string, Adapter>

export type AdapterName = keyof typeof adapters
