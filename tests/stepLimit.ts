/** Only ends a step that hangs, so no busy machine meets it. `LIMIT=5` ends one after 5 seconds. */
export const STEP_LIMIT = Number(process.env.LIMIT ?? 60) * 1000
