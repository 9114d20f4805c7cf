import { useRoot } from '@/controllers/inject'
import { keepWithin } from '@/controllers/keepWithin'
import { usePasswordFields } from '@/navigation/myProfile/parts/usePasswordFields'

const PAGES = [
  'ForgotPasswordUserIDPage',
  'ForgotPasswordAuthenticatePage',
  'ForgotPasswordDebitCardAuthPage',
  'ForgotPasswordSetPasswordPage',
]

/** For the pages on which a password is recovered, or a phone bound. The last request may name all that was typed. */
export function useRecovery(): void {
  const { register } = useRoot()
  usePasswordFields(PAGES, 'ForgotPasswordSuccessPage')
  keepWithin(PAGES, () => register.forgetCardProof())
}
