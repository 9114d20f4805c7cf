import { watch } from 'vue'

/** Runs an action once: now if the condition on the root scope holds, else as soon as it does. */
export function when(holds: () => boolean, action: () => void): void {
  if (holds()) action()
  else watch(holds, action, { once: true })
}
