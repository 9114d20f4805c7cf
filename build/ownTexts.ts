import { readFileSync } from 'node:fs'
import { groupMarks } from '../src/locale/groupMarks.ts'
import { namesMark, type Texts } from '../src/locale/namesMark.ts'

/** By these the app knows whether a bank's texts are whole. */
export function ownTexts(): Record<string, string> {
  const English = JSON.parse(readFileSync('src/locale/English.json', 'utf8')) as Texts
  return { OWN_TEXTS: `${namesMark(English)}`, OWN_GROUPS: JSON.stringify(groupMarks(English)) }
}
