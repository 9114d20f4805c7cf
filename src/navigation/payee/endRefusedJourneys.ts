import { watch } from 'vue'
import { useRoot } from '@/controllers/inject'

/**
 * For a page whose controls set the modes of a journey before they raise its event. When a message comes in place of
 * the next page, the journey has not begun, and its modes must not steer another.
 */
export function endRefusedJourneys(): void {
  const root = useRoot()
  watch(
    () => root.dialogBox,
    dialog => {
      if (!dialog || dialog.cancel) return
      if (root.payee.MakePayment) root.moveMoney.currentSubFeature = root.moveMoney.subFeature.None
      root.payee.endJourney()
    },
  )
}
