import { useSecrets } from '@/components/credentials/useSecrets'
import { usePage, useRoot } from '@/controllers/inject'
import { onFailure } from '@/controllers/onFailure'

/** What the pages for the SMS password and the USSD PIN have in common. Nothing that was typed outlasts them. */
export function useChannelPassword(kind: 'sms' | 'ussd') {
  const root = useRoot()
  const page = usePage()
  const { register, myProfile, appLiterals } = root

  root.resetPageError()
  myProfile.resetPwdFields()
  register.resetPassword()
  myProfile.password.initPasswordStrengthRules(page.successResponse.responsesList)
  onFailure(() => register.repeatChannelStep(kind))
  useSecrets(() => register.resetData())

  return { register, page, texts: appLiterals.APP.REGISTER }
}
