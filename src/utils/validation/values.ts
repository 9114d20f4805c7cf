/**
 * How validators read the values of the root scope, whatever kind they are. Fields hold texts, numbers, dates
 * or lists, often one where another is meant ("5" for 5), so the rules compare as loosely as the language does.
 */

/** Only texts and lists have a length. */
export function lengthOf(value: unknown): number | undefined {
  return typeof value === 'string' || Array.isArray(value) ? value.length : undefined
}

export const textForm = (value: unknown): string => String(value)

/** What a field shows. One without a value shows nothing, and must not be judged by the word "undefined". */
export const typedText = (value: unknown): string => textForm(value ?? '')

/** The whole value as a number: nothing and blanks count as 0, any other text that is no number as NaN. */
export const numericReading = (value: unknown): number => Number(value)

/** The whole number, or the number, that the text form starts with. */
export const leadingInteger = (value: unknown): number => parseInt(textForm(value))
export const leadingDecimal = (value: unknown): number => parseFloat(textForm(value))

export const wholePart = (value: unknown): number => Math.floor(numericReading(value))

export const looselyEqual = (a: unknown, b: unknown): boolean => a == b

/** Compares dates by their time, two texts by their letters, all else as numbers. */
export const isBefore = (a: unknown, b: unknown): boolean => (a as number) < (b as number)
export const isAfter = (a: unknown, b: unknown): boolean => isBefore(b, a)

/** Whether nothing is filled in. A date field without a date holds the text "null". */
export function isEmpty(value: unknown): boolean {
  return value === undefined || value === null || lengthOf(value) === 0 || looselyEqual(value, 'null')
}
