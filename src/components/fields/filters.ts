import type { InputHTMLAttributes } from 'vue'

/** What a field keeps of a typed text. Filters never complain: the checks of an event do. */
export interface Filter {
  keep(text: string): string
  /** What the model holds, where that is not the text itself. */
  held?(text: string): string
  /** Unless the page names another. */
  maxLength?: number
  /** A key that `keep` would drop does nothing at all, not even Enter. */
  refusesKeys?: boolean
  /** Handlers and attributes that extensions have added. */
  behaviours?: InputHTMLAttributes[]
}

/** Arabic, Persian and the scripts of India, whose keyboards write digits of their own. */
const OTHER_DIGITS = /[\u0660-\u0669\u06f0-\u06f9]|(?=\p{Nd})[\u0966-\u0d6f]/gu

/** The bank reads 0 to 9 only. In Unicode, a script's zero ends in 0 or, in India, in 6. */
export const westernDigits = (text: string): string =>
  text.replace(OTHER_DIGITS, digit => {
    const code = digit.charCodeAt(0)
    return String((code % 16) - (code < 0x900 ? 0 : 6))
  })

/** The characters of a text that a pattern of one character matches. */
export const patterValidator = (pattern: RegExp, text: string): string =>
  [...westernDigits(text)].filter(character => pattern.test(character)).join('')

/** No more than the first characters of a text that a pattern of one character matches. @forBanks */
export const patterValidatorLength = (pattern: RegExp, text: string, length: number | string): string =>
  patterValidator(pattern, text).slice(0, Number(length))

const only = (pattern: RegExp, more?: Omit<Filter, 'keep'>): Filter => ({
  keep: text => patterValidator(pattern, text),
  ...more,
})

/** "1,234,567" and "12,34,567.5", but not "12,5". */
const GROUPED = /^[\d,]*,\d{3}(?=\.|$)/
/** Can still become "12.5" or "12,500". */
const UNDECIDED = /^\d*,\d{0,2}$/

export const withPoint = (text: string): string => text.replaceAll(',', '.')

/**
 * Digits and points. The keypad of a Spanish or Arabic phone has no point: its own decimal sign stands for one. On
 * other phones a comma groups thousands when three digits follow it, and is a point when fewer do.
 */
function decimalText(typed: string): string {
  const text = patterValidator(/[0-9.,٫،]/, typed)
    .replace(/٫/g, '.')
    .replace(/،/g, ',')
  if (!text.includes(',')) return text
  if ((0.5).toLocaleString().includes(',')) return withPoint(text)
  const ungrouped = text
    .replace(GROUPED, groups => groups.replaceAll(',', ''))
    .replace(/\..*/, fraction => fraction.replaceAll(',', ''))
  return UNDECIDED.test(ungrouped) ? ungrouped : withPoint(ungrouped)
}

const LETTER_OR_DIGIT = /[0-9a-zA-Z]/

export const filters = {
  numberInputValidate: only(/[0-9]/),
  numberInputValidation: { keep: decimalText, held: withPoint },
  passwordInputValidation: only(/[0-9a-zA-Z.$#^@/]/),
  inputNoSpace: only(/[0-9a-zA-Z_]/, { refusesKeys: true }),
  inputNoSpecialCharacter: only(LETTER_OR_DIGIT),
  mailId: only(/[0-9a-zA-Z@_[.\]:+-]/, { maxLength: 80 }),
  postalCode: only(LETTER_OR_DIGIT, { maxLength: 10 }),
  accountId: only(LETTER_OR_DIGIT),
  inputNoSpecialCharAndNumber: only(/[a-zA-Z ]/, { refusesKeys: true }),
  inputNoSpecialCharacterWithSpace: only(/[0-9a-zA-Z ]/, { refusesKeys: true }),
  textMaxInput: { keep: text => text },
  passwordInputValidate: { keep: text => text.trim() },
} satisfies Record<string, Filter>

export type FilterName = keyof typeof filters

/** For extensions: every field with this filter gets these handlers, after its own. */
export function addBehaviour(name: FilterName, behaviour: InputHTMLAttributes): void {
  const filter: Filter = filters[name]
  filter.behaviours = [...(filter.behaviours ?? []), behaviour]
}

/** Digits and one point, with no more digits behind it than the currency has. A second point changes nothing. */
export function amountInputValidate(typed: string, before: string, decimalPlaces = Infinity): string {
  const [whole = '', fraction, more] = filters.numberInputValidation.keep(typed).split('.')
  if (more !== undefined && before) return before
  return fraction === undefined ? whole : `${whole}.${fraction.slice(0, decimalPlaces)}`
}

/** The digits of an amount in the currency's smallest unit. A sixteenth changes nothing. */
export function amountInputFormat(typed: string, before: string): string {
  const { keep } = filters.numberInputValidate
  return keep(keep(typed).length > 15 ? before : typed)
}
