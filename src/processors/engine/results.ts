import type { EngineReply } from '@/utils/connection/messages'

/** Replies to requests that may have changed something at the bank: only these tell without words that it was done. */
export const results = new WeakSet<EngineReply>()
