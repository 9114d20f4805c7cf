import { importAnew } from '@/utils/documents/importAnew'
import { groupMarks } from './groupMarks'
import type { Texts } from './namesMark'

/** The marks of the groups in the app's own English. The build puts them in here. */
declare const OWN_GROUPS: number[]

/** Puts the app's own English where a bank's texts, in whatever language, have none. It comes only where it is needed. */
export async function standIn(texts: Texts, isRTL: boolean): Promise<void> {
  const marks = new Set(groupMarks(texts))
  if (OWN_GROUPS.every(mark => marks.has(mark))) return
  const { default: English } = await importAnew(() => import('./English.json'))
  // They speak of the app's own bank by its name.
  const { INDEX_TITLE: ownName } = English.APP
  const name = (texts as Partial<typeof English>).APP?.INDEX_TITLE || ownName
  fill(texts, English, text => {
    const told = text.replaceAll(ownName, () => name)
    return isRTL ? isolated(told) : told
  })
}

/**
 * A bank may leave a sentence or a list empty. But nobody finds a field or a button without a name, and who isn't told of
 * an error takes it for a success.
 */
function fill(texts: Texts, own: Texts, written: (text: string) => string, areErrors = false): void {
  for (const [name, text] of Object.entries(own)) {
    const held: unknown = texts[name]
    // A text can't stand where a group is read, nor a group in place of a text.
    if (typeof text === 'object') {
      texts[name] = typeof held === 'object' && held ? (held as Texts) : {}
      fill(texts[name], text, written, name.includes('ERROR'))
    } else if (typeof held === 'number') texts[name] = `${held}`
    else if (typeof held !== 'string' || (!held && (areErrors || !/[.+]/.test(text))))
      texts[name] = written(text)
  }
}

/**
 * Among words from right to left a sentence keeps its own order, down to its full stop, and the blank behind it stays
 * between it and what follows. Some texts are lists with "+".
 */
const isolated = (text: string) =>
  text.replace(/[^+]*\s[^+]*/g, part => part.replace(/\S([^]*\S)?/, '\u2066$&\u2069'))
