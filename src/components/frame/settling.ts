import { afterPaint } from '../whenIdle'

let count = 0
const add = (one: number) => document.body.classList.toggle('settling', (count += one) > 0)

/**
 * A thumb that bounces, or taps twice, must not press what its first tap has brought under it. So when a page or a dialog
 * comes or goes, nothing can be pressed at first, by keys neither.
 */
export const settling = {
  /** For how long, in milliseconds. */
  moment: 300,
  begin(): void {
    add(1)
    afterPaint(() => setTimeout(add, settling.moment, -1))
  },
}
