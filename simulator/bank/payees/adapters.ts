import type { Adapter } from '../adapter'

export const payeeAdapters = {} satisfies Record<string, Adapter>
