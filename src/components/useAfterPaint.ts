import { ref, type Ref } from 'vue'
import { afterPaint } from './whenIdle'

/** Turns true when the component is on screen. A drawing waits for it: each SVG costs a cheap phone some 50 ms. */
export function useAfterPaint(): Ref<boolean> {
  const isPainted = ref(false)
  afterPaint(() => (isPainted.value = true))
  return isPainted
}
