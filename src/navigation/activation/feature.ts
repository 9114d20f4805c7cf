import type { Feature } from '../Feature'

/** The first screens of activation and registration. They show how these began, and keep nothing. */
export default { pages: import.meta.glob('./resources/*.vue') } as const satisfies Feature
