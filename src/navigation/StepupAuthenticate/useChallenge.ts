import { onBeforeUnmount } from 'vue'
import { usePage, useRoot, useServices } from '@/controllers/inject'
import type { StepupAuthentication } from '@/framework/StepupAuthentication/StepupAuthentication'

/** What every step-up page begins with: it takes the challenge, and what is typed for it goes with the page. */
export function useChallenge() {
  const root = useRoot()
  const page = usePage()
  const stepup = root.StepupAuthenticate
  // The authenticator that has led to a page has made its model.
  const stepupAuthentication = root.stepupAuthentication as Required<StepupAuthentication>
  const challenge = stepupAuthentication.response ?? {}
  const { PageProcessor, PageRoute } = useServices()

  function forgetTyped(): void {
    const { SMS_OTP, PASSWORD_CHALLENGE }: StepupAuthentication = stepupAuthentication
    if (SMS_OTP) SMS_OTP.smsOTP = ''
    if (PASSWORD_CHALLENGE) PASSWORD_CHALLENGE.strPasswordChallenge = ''
    root.varTemp = ''
    root.resetPageError()
    const { answers } = stepup
    stepup.reset()
    // A bank may take the answers only with the code that confirms them.
    const names = PageProcessor.getNamesAt(PageRoute.current.page)
    if (names.includes('StepupAuthenticateQuestionConfirmPage')) stepup.answers = answers
  }

  // The page that was interrupted may have asked for a proof of its own, which an answer must not wait for.
  forgetTyped()
  stepup.initResponse(challenge)
  onBeforeUnmount(forgetTyped)

  /** Signs the customer out. Without the mark, the bank's reply to the event would count as an accepted answer. */
  function leave(event: string): void {
    root.stepupAuthentication.isErrorPage = true
    page.setEvent(event)
  }

  return { root, page, stepup, stepupAuthentication, challenge, leave, APP: root.appLiterals.APP }
}
