import { joined } from './names'

/** How long something lasts, as the language counts: "2 years, 1 month". What is zero is left out. */
export function termText(language: string, years: string, months = '', days = ''): string {
  const part = (count: string, unit: string) =>
    Number(count) > 0
      ? new Intl.NumberFormat(`${language}-u-nu-latn`, { style: 'unit', unit, unitDisplay: 'long' }).format(
          Number(count),
        )
      : ''
  return joined(', ', part(years, 'year'), part(months, 'month'), part(days, 'day'))
}
