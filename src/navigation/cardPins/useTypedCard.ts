import { effectScope } from 'vue'
import { useRoot, useServices } from '@/controllers/inject'
import { when } from '@/controllers/when'

const PAGES = /\/GeneratePinEnter(Details|Pin)Page$/

/** Keeps the card while the customer goes to and fro between these pages, and forgets it on any other. */
export function useTypedCard(): void {
  const { services } = useRoot()
  const { current } = useServices().PageRoute
  // It outlives the page that calls it.
  effectScope(true).run(() =>
    when(
      () => !PAGES.test(current.page),
      () => services.resetGeneratePinData(),
    ),
  )
}
