import { readFileSync } from 'node:fs'
import { fill } from '../src/locale/fill.ts'
import { groupMarks } from '../src/locale/groupMarks.ts'
import { namesMark, type Texts } from '../src/locale/namesMark.ts'
import type { AppConfiguration } from '../src/processors/workflow'

const read = <T>(path: string): T => JSON.parse(readFileSync(path, 'utf8')) as T

/**
 * By these the app knows whether a language has all texts: those of the bank's first one, and its own. While documents
 * can still change, nothing has such marks, and it always looks.
 */
export function textMarks(isBuilt: boolean): Record<string, string> {
  if (!isBuilt) return { ALL_TEXTS: 'NaN', ALL_GROUPS: '[NaN]' }
  const { locale } = read<AppConfiguration>('public/mobileAppConfig.json').defaultLocale
  const texts = read<Texts>(`public/locale/Literals_${locale}.json`)
  fill(texts, read('src/locale/English.json'))
  return { ALL_TEXTS: `${namesMark(texts)}`, ALL_GROUPS: JSON.stringify(groupMarks(texts)) }
}
