/** Runs a task when the phone has nothing better to do. Safari has no requestIdleCallback. */
export const whenIdle: (task: () => void) => unknown =
  window.requestIdleCallback ?? ((task: () => void) => setTimeout(task, 300))
