import type { Adapter } from '../adapter'

export const accountAdapters = {} satisfies Record<string, Adapter>
