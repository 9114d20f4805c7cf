import { importAnew } from './importAnew'

/** Fetches what cleans markup: most runs of the app show none. */
export const loadCleaner = () => importAnew(() => import('./purify'))

/**
 * The one way by which markup from outside gets on screen: its texts, tables, pictures and links to the web, which open
 * outside the app. Put it into an element of the class "safe-markup". Fails when the cleaner can't be fetched.
 */
export async function cleanMarkup(markup: string): Promise<DocumentFragment> {
  return (await loadCleaner()).purify(markup)
}
