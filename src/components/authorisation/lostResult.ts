import { onMounted } from 'vue'
import { usePage, useRoot, useServices } from '@/controllers/inject'
import { when } from '@/controllers/when'

/** Reminds who is about to confirm a request that nobody knows what became of the last one. */
export function useLostReminder(): void {
  const root = useRoot()
  const { PageRoute, UIControlsService } = useServices()

  function remind(): void {
    const { lostResult } = root
    const { visit } = PageRoute.current
    // On the same page it is the same request, which may be sent again.
    if (!lostResult || lostResult.toldOn || lostResult.visit === visit) return
    lostResult.toldOn = visit
    const { BUTTON_TEXT, ERROR_MESSAGE } = root.appLiterals.APP
    UIControlsService.afterDialog(() =>
      UIControlsService.showDialogBox('', ERROR_MESSAGE.LAST_RESULT_LOST, BUTTON_TEXT.OK, ''),
    )
  }

  // A page may have a request to make as it opens, which can lead on, or bring the result after all.
  onMounted(() => when(() => !root.isBusy(), remind))
}

/**
 * The way back from a confirmation. After a lost result it can lead to where the customer sees what was done, which is
 * fetched anew: the accounts, or the transfers for one that `isScheduled`.
 */
export function useWayBack(onBack: () => void, isScheduled = () => false): () => void {
  const root = useRoot()
  const page = usePage()
  const { PageRoute, UIControlsService } = useServices()
  return () => {
    const { visit } = PageRoute.current
    const { visit: lostOn, toldOn } = root.lostResult ?? {}
    if (![lostOn, toldOn].includes(visit)) return onBack()
    const { COMMON, ERROR_MESSAGE } = root.appLiterals.APP
    const { YES, NO } = COMMON.BUTTON
    const isThere = lostOn === visit && isScheduled()
    const question = isThere ? ERROR_MESSAGE.SEE_TRANSFERS : ERROR_MESSAGE.SEE_ACCOUNTS
    const text = root.corpInit.corpModel.ruleCount > 0 ? `${ERROR_MESSAGE.MAY_WAIT} ${question}` : question
    const look = () => page.setGlobalEvent(isThere ? 'onMoveMoneyClick' : 'onCheckAccountsClick')
    UIControlsService.showDialogBox('', text, YES, NO, look, onBack)
  }
}
