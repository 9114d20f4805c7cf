/** A bank may call its language "en_IN". */
const tagOf = (language: string) => language.replaceAll('_', '-')

/** Several things in one line, as the language lists them: "SMS, Inbox". */
export const listText = (language: string, parts: string[]): string =>
  new Intl.ListFormat(tagOf(language), { type: 'unit' }).format(parts)

/** How long something lasts, as the language counts: "2 years, 1 month". What is zero is left out. */
export function termText(language: string, years: string, months = '', days = ''): string {
  const given = { year: Number(years), month: Number(months), day: Number(days) }
  const parts = Object.entries(given)
    .filter(([, count]) => count > 0)
    .map(([unit, count]) =>
      new Intl.NumberFormat(`${tagOf(language)}-u-nu-latn`, {
        style: 'unit',
        unit,
        unitDisplay: 'long',
      }).format(count),
    )
  return listText(language, parts)
}
