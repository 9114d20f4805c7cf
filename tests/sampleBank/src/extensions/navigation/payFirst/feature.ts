import type { Feature } from '@/navigation/Feature'

/** Who signs in with an MPIN is about to pay somebody. */
export default { uses: ['moveMoney'], pages: import.meta.glob('./resources/*.vue') } satisfies Feature
