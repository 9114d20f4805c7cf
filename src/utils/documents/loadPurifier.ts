import { importAnew } from './importAnew'

/** What cleans markup. Most runs of the app show none. */
export const loadPurifier = async () => (await importAnew(() => import('dompurify'))).default
