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
  fill(texts, English)
}

function fill(texts: Texts, own: Texts): void {
  for (const [name, text] of Object.entries(own)) {
    const held = texts[name]
    // A text can't stand where a group is read, nor a group in place of a text.
    if (held === null || typeof held !== typeof text) texts[name] = text
    else if (typeof text === 'object') fill(held as Texts, text)
  }
}
