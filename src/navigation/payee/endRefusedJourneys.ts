import { useRoot } from '@/controllers/inject'
import { onFailure } from '@/controllers/onFailure'

/**
 * For a page whose controls set the modes of a journey before they raise its event. When that fails, the journey has
 * not begun, and its modes must not steer another.
 */
export function endRefusedJourneys(): void {
  const root = useRoot()
  onFailure(() => {
    const { moveMoney } = root
    if (moveMoney.currentSubFeature === moveMoney.subFeature.Payee)
      moveMoney.currentSubFeature = moveMoney.subFeature.None
    root.payee.endJourney()
  })
}
