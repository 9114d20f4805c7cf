import { effectScope } from 'vue'
import { pageNameIn } from '@/processors/PageProcessor'
import { useServices } from './inject'
import { when } from './when'

/** Of challenges, approvers and questions, and the one on which many services take their code. */
const SHARED_PAGES =
  /^StepupAuthenticate|^(CorvaneWorkFlowApprovalInput|CorvaneConfirmationPage|CustomCardlessCashWithdrawOTPPage)$/

/**
 * Keeps what a customer has typed while they go to and fro between these pages, the calling one among them, and empties
 * it on any other. Those that ask for a proof may come before each of them.
 */
export function keepWithin(pages: readonly string[], empty: () => void): void {
  const { PageProcessor, PageRoute, StepupAuthenticateProcessor } = useServices()
  // A bank's own challenges have pages of any name.
  const ofChallenges = () =>
    Object.values(StepupAuthenticateProcessor.template).map(({ successPage }) => successPage.pageName)
  const isThere = () =>
    PageProcessor.getNamesAt(PageRoute.current.page).some(
      name => SHARED_PAGES.test(name) || [...pages, ...ofChallenges()].includes(name),
    )
  // It outlives the page that calls it.
  effectScope(true).run(() => when(() => !isThere(), empty))
}

/**
 * For the page of a result: wherever a workflow leads from here, the next request begins anew, once `end` has run. After a
 * failure this one may be asked for again.
 */
export function onceDone(end: () => void): void {
  const { page, whyFailed } = useServices().PageRoute.current
  if (!whyFailed) keepWithin([pageNameIn(page)], end)
}
