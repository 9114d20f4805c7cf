import { usePage, useRoot } from '@/controllers/inject'
import { onFailure } from '@/controllers/onFailure'
import { useRegistration } from './useRegistration'

/** What the pages for the SMS password and the USSD PIN have in common. The last request may name all that was typed. */
export function useChannelPassword(kind: 'sms' | 'ussd') {
  const root = useRoot()
  const page = usePage()
  const { register, myProfile, appLiterals } = root

  root.resetPageError()
  myProfile.resetPwdFields()
  myProfile.password.initPasswordStrengthRules(page.successResponse.responsesList)
  onFailure(() => register.repeatChannelStep(kind))
  useRegistration()

  return { register, page, texts: appLiterals.APP.REGISTER }
}
