/*
 * Exports an empty adapter table whose entries must fit Adapter.
 */
import type { Adapter } from '../adapter'

export const transferAdapters = {} satisfies Record<string, Adapter>
