import { onBeforeUnmount, onMounted } from 'vue'
import { usePage, useRoot, useServices } from '@/controllers/inject'
import type { LostResult } from '@/processors/engine/lostResult'

/** Reminds who is about to confirm a request that nobody knows what became of the last one. */
export function useLostReminder(): void {
  const root = useRoot()
  const { PageRoute, UIControlsService } = useServices()
  let told: LostResult | undefined
  onMounted(() => {
    const { lostResult } = root
    // On the same page it is the same request, which may be sent again.
    if (!lostResult || lostResult.isTold || lostResult.visit === PageRoute.current.visit) return
    lostResult.isTold = true
    told = lostResult
    const { BUTTON_TEXT, ERROR_MESSAGE } = root.appLiterals.APP
    UIControlsService.afterDialog(() =>
      UIControlsService.showDialogBox('', ERROR_MESSAGE.LAST_RESULT_LOST, BUTTON_TEXT.OK, ''),
    )
  })
  onBeforeUnmount(() => {
    if (told && told === root.lostResult) root.lostResult = null
  })
}

/**
 * The way back from a confirmation. After a lost result it leads to the accounts, which are fetched anew: there the
 * customer sees what is booked.
 */
export function useWayBack(onBack: () => void): () => void {
  const root = useRoot()
  const page = usePage()
  return () => {
    if (root.lostResult) page.setGlobalEvent('onCheckAccountsClick')
    else onBack()
  }
}
