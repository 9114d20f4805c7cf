import { effectScope } from 'vue'
import { useServices } from './inject'
import { when } from './when'

const CHALLENGES = '/navigation/StepupAuthenticate/'

/**
 * Keeps what a customer has typed while they go to and fro between these pages, the calling one among them, and empties
 * it on any other. A challenge may come before each of them.
 */
export function keepWithin(pages: readonly string[], empty: () => void): void {
  const { current } = useServices().PageRoute
  const isThere = () =>
    current.page.startsWith(CHALLENGES) || pages.some(page => current.page.endsWith(`/${page}`))
  // It outlives the page that calls it.
  effectScope(true).run(() => when(() => !isThere(), empty))
}
