import { onMounted, toValue, type MaybeRefOrGetter } from 'vue'
import { usePage, useRoot, useServices } from '@/controllers/inject'
import { onFailure } from '@/controllers/onFailure'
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

interface Way {
  /**
   * The global event that shows what has become of a request. It takes the place of a way back to a list or to details
   * from before. A bank whose menu calls it otherwise has the accounts shown.
   */
  shownBy?: MaybeRefOrGetter<string | undefined>
  /** The scheduled transfers show it. */
  isScheduled?: () => boolean
}

/**
 * The way back, above all from a confirmation. After a lost result it leads to what is fetched anew. Where it leads back to
 * what was typed, the customer is asked whether to see the accounts, or the scheduled transfers, meanwhile.
 */
export function useWayBack(onBack: () => void, { shownBy, isScheduled }: Way = {}): () => void {
  const root = useRoot()
  const page = usePage()
  const { ActionProcessor, PageRoute, UIControlsService } = useServices()

  // For the dialog above the page, which has a way back of its own.
  onFailure(() => {
    if (shownBy && root.lostResult) root.lostResult.shownBy = toValue(shownBy)
  })

  return () => {
    const { lostResult } = root
    if (!lostResult) return onBack()
    const { visit } = PageRoute.current
    const isLostHere = lostResult.visit === visit
    const { COMMON, DIALOG, ERROR_MESSAGE } = root.appLiterals.APP
    const mayWait = root.corpInit.corpModel.ruleCount > 0
    const event = toValue(shownBy) ?? (isLostHere ? lostResult.shownBy : undefined)
    if (ActionProcessor.leadsToPage(event)) {
      const look = () => page.setGlobalEvent(event)
      if (isLostHere && mayWait)
        return UIControlsService.showDialogBox('', ERROR_MESSAGE.MAY_WAIT, DIALOG.OK, '', look)
      return look()
    }
    if (!isLostHere && lostResult.toldOn !== visit) return onBack()
    const { YES, NO } = COMMON.BUTTON
    const isThere = isLostHere && isScheduled?.() && ActionProcessor.leadsToPage('onMoveMoneyClick')
    const question = isThere ? ERROR_MESSAGE.SEE_TRANSFERS : ERROR_MESSAGE.SEE_ACCOUNTS
    const text = mayWait ? `${ERROR_MESSAGE.MAY_WAIT} ${question}` : question
    const look = () => page.setGlobalEvent(isThere ? 'onMoveMoneyClick' : 'onDashboardClick')
    UIControlsService.showDialogBox('', text, YES, NO, look, onBack)
  }
}

/**
 * For a page that changes at once what it shows, without a confirmation: `fetchAnew` runs when the customer has read that the
 * result is lost.
 */
export function useFreshList(fetchAnew: () => void): void {
  const root = useRoot()
  const { UIControlsService } = useServices()
  onFailure(({ eventName }) => {
    if (root.lostResult?.eventName === eventName) UIControlsService.afterDialog(fetchAnew)
  })
}

/**
 * For a page of balances or of what was paid. A workflow may lead here when a result is lost: what is known is then from
 * before, and would look as if nothing had been done. Answers whether it is so; `fetchAnew` runs when the customer has read why.
 */
export function useOldFigures(fetchAnew: () => void): boolean {
  const { PageRoute, UIControlsService } = useServices()
  const areOld = Boolean(useRoot().lostResult && PageRoute.current.whyFailed)
  if (areOld) onMounted(() => UIControlsService.afterDialog(fetchAnew))
  return areOld
}
