import type { RootScope } from '@/controllers/RootScope'
import type { LocaleRecord } from '@/processors/workflow'
import { importAnew } from '@/utils/documents/importAnew'
import { readDocument } from '@/utils/documents/readDocument'
import { fill } from './fill'
import { groupMarks } from './groupMarks'
import type { Texts } from './namesMark'

/** The marks of all groups. The build puts them in here. */
declare const ALL_GROUPS: number[]

/**
 * Puts other texts where a language has none: those of the bank's first one, in the bank's own words, then the app's own
 * English. Who reads English gets that before another language. Both come only where they are needed.
 */
export async function standIn(
  texts: Texts,
  { locale, isRTL }: LocaleRecord,
  { appVersionDetails }: Pick<RootScope, 'appVersionDetails'>,
): Promise<void> {
  const marks = new Set(groupMarks(texts))
  if (ALL_GROUPS.every(mark => marks.has(mark))) return
  const { currency, defaultLocale: first } = appVersionDetails
  const [{ default: English }, ofBank] = await Promise.all([
    importAnew(() => import('./English.json')),
    first.locale === locale ? texts : readDocument<Texts>(`locale/Literals_${first.locale}.json`),
  ])
  // They speak of the app's own bank by its name, and in its currency. What else they tell of it is wrong of any other.
  const { INDEX_TITLE, UPI, version } = English.APP
  const { appVersion, releaseDate, releaseNoteParagraph1 } = version
  const ownFacts = [UPI.MANAGE_VPA.UPI_HANDLER, appVersion, releaseDate, releaseNoteParagraph1]
  const name = nameIn(texts) || nameIn(ofBank) || document.title
  const told = (text: string) =>
    ownFacts.includes(text) ? undefined : text.replaceAll(INDEX_TITLE, () => name).replaceAll('INR', currency)

  const fillIn = [
    () => fill(texts, ofBank, text => (isRTL === first.isRTL ? text : isolated(text, first.isRTL))),
    () => fill(texts, English, text => (isRTL ? isolated(told(text), false) : told(text))),
  ]
  if (locale.startsWith('en')) fillIn.reverse()
  for (const from of fillIn) from()
  // What the bank has told in neither language stays empty.
  fill(texts, English, () => '')
}

const nameIn = (texts: Texts) => (texts as Partial<typeof import('./English.json')>).APP?.INDEX_TITLE

/**
 * Among words of the other direction a sentence keeps its own order, down to its full stop, and the blank behind it stays
 * between it and what follows. Some texts are lists with "+".
 */
const isolated = (text: string | undefined, isRTL: boolean) =>
  text?.replace(/[^+]*\s[^+]*/g, part =>
    part.replace(/\S([^]*\S)?/, words => `${isRTL ? '\u2067' : '\u2066'}${words}\u2069`),
  )
