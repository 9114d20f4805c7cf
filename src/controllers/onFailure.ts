import { watch } from 'vue'
import type { Failure } from '@/processors/ActionProcessor'
import { useRoot, useServices } from './inject'

/** Whether the page that calls it is the one on screen: it may also wait out of sight while a challenge is answered. */
export const useOnScreen = (): (() => boolean) => useServices().PageRoute.stays()

/**
 * Tells a page, or a part of it, that an event has come to nothing and the page stays, whoever has raised the event. The
 * customer has been told already. An event that its validation stops is no failure.
 */
export function onFailure(hear: (failure: Failure) => void): void {
  const root = useRoot()
  const isOnScreen = useOnScreen()
  watch(
    () => root.lastFailure,
    failure => failure && isOnScreen() && hear(failure),
    { flush: 'sync' },
  )
}

/** What the bank has refused is typed anew. After a lost connection it stays. */
export function onSecretsRefused(empty: () => void): void {
  onFailure(({ refusesSecrets }) => refusesSecrets && empty())
}
