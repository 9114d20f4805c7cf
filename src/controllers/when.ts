import { watch } from 'vue'

/** Runs an action once: now if a condition on live values holds, else as soon as it does. */
export function when(holds: () => boolean, action: () => void): void {
  if (holds()) action()
  else watch(holds, action, { once: true })
}
