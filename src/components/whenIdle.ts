/** Runs a task when what has been drawn is on screen. */
export function afterPaint(task: () => void): void {
  requestAnimationFrame(() => requestAnimationFrame(() => setTimeout(task)))
}

/** Safari has no requestIdleCallback. */
const afterAWhile = (task: () => void) => setTimeout(task, 300)

/** Runs a task when the phone has nothing better to do. */
export function whenIdle(task: () => void): void {
  afterPaint(() => (globalThis.requestIdleCallback ?? afterAWhile)(() => task()))
}
