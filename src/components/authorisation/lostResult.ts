import { onBeforeUnmount, onMounted } from 'vue'
import { usePage, useRoot, useServices } from '@/controllers/inject'
import { when } from '@/controllers/when'
import type { LostResult } from '@/processors/engine/lostResult'

/** Reminds who is about to confirm a request that nobody knows what became of the last one. */
export function useLostReminder(): void {
  const root = useRoot()
  const { PageRoute, UIControlsService } = useServices()
  let told: LostResult | undefined

  function remind(): void {
    const { lostResult } = root
    // On the same page it is the same request, which may be sent again.
    if (!lostResult || lostResult.isTold || lostResult.visit === PageRoute.current.visit) return
    lostResult.isTold = true
    told = lostResult
    const { BUTTON_TEXT, ERROR_MESSAGE } = root.appLiterals.APP
    UIControlsService.afterDialog(() =>
      UIControlsService.showDialogBox('', ERROR_MESSAGE.LAST_RESULT_LOST, BUTTON_TEXT.OK, ''),
    )
  }

  // A page may have a request to make as it opens, which can lead on, or bring the result after all.
  onMounted(() => when(() => !root.isBusy(), remind))
  onBeforeUnmount(() => {
    if (told && told === root.lostResult) root.lostResult = null
  })
}

/**
 * The way back from a confirmation. After a lost result it can lead to the accounts, which are fetched anew: there the
 * customer sees what is booked.
 */
export function useWayBack(onBack: () => void): () => void {
  const root = useRoot()
  const page = usePage()
  const { UIControlsService } = useServices()
  const look = () => page.setGlobalEvent('onCheckAccountsClick')
  return () => {
    if (!root.lostResult) return onBack()
    const { COMMON, ERROR_MESSAGE } = root.appLiterals.APP
    const { YES, NO } = COMMON.BUTTON
    UIControlsService.showDialogBox('', ERROR_MESSAGE.SEE_ACCOUNTS, YES, NO, look, onBack)
  }
}
