import { importAnew } from '@/utils/documents/importAnew'
import { groupMarks } from './groupMarks'
import type { Texts } from './namesMark'

/** The marks of the groups in the app's own English. The build puts them in here. */
declare const OWN_GROUPS: number[]

/** Puts the app's own English where a bank's texts, in whatever language, have none. It comes only where it is needed. */
export async function standIn(texts: Texts): Promise<void> {
  const marks = new Set(groupMarks(texts))
  if (OWN_GROUPS.every(mark => marks.has(mark))) return
  const { default: English } = await importAnew(() => import('./English.json'))
  fill(texts, withNameOf(texts as Partial<typeof English>, English))
}

/** They speak of the app's own bank by its name. */
function withNameOf<Own extends { APP: { INDEX_TITLE: string } }>({ APP }: Partial<Own>, own: Own): Own {
  const name = APP?.INDEX_TITLE
  if (!name) return own
  return JSON.parse(JSON.stringify(own), (_key, text: unknown) =>
    typeof text === 'string' ? text.replaceAll(own.APP.INDEX_TITLE, () => name) : text,
  ) as Own
}

function fill(texts: Texts, own: Texts): void {
  for (const [name, text] of Object.entries(own)) {
    const held = texts[name]
    // A text can't stand where a group is read, nor a group in place of a text.
    if (held === null || typeof held !== typeof text) texts[name] = text
    else if (typeof text === 'object') fill(held as Texts, text)
  }
}
