import type { InputHTMLAttributes } from 'vue'
import type { RootScope } from '@/controllers/RootScope'
import { HYPHENS, plainText } from '@/utils/format/typed'

type Texts = RootScope['appLiterals']['APP']['ERROR_MESSAGE']

/**
 * What a field takes of a typed text. Nothing else is dropped in silence: half a text could be another one that is valid. It
 * stays, the field says what it takes, and the form doesn't go on.
 */
export interface Filter {
  /** A sign that the field takes. Without a pattern it takes all. */
  takes?: RegExp
  /** Which of the texts tells the customer so. */
  says?: keyof Texts
  /** What the model holds, where that is not the text itself. `length` is the longest that the field takes. */
  held?(text: string, length?: number): string
  /** And what is shown of that. */
  shown?(value: string): string
  /** Unless the page names another. */
  maxLength?: number
  /** Keys that do nothing at all, on keyboards that report them. */
  refuses?: RegExp
  /** Handlers and attributes that extensions have added. */
  behaviours?: InputHTMLAttributes[]
}

/** The characters of a text that a pattern of one character matches. */
export const patterValidator = (pattern: RegExp, text: string): string =>
  [...plainText(text)].filter(character => pattern.test(character)).join('')

/** No more than the first characters of a text that a pattern of one character matches. @forBanks */
export const patterValidatorLength = (pattern: RegExp, text: string, length: number | string): string =>
  patterValidator(pattern, text).slice(0, Number(length))

const ENTER = /^Enter$/

export const between = (signs: string) => new RegExp(`[\\s${signs}]`, 'g')

/** A number without what people write between its digits, and any other text as it is. */
export function numberOr(text: string, signs = ''): string {
  const number = text.replace(between(signs), '')
  return /^\d+$/.test(number) ? number : text
}

/** Billers and others know many customers by their mobile number, of which the bank takes no country. */
export function withoutCountry(text: string): string {
  const number = text.replace(between(HYPHENS), '')
  return /^\+91\d{10}$/.test(number) ? number.slice(3) : text
}

const lettersAndDigits = { takes: /[0-9a-zA-Z]/, says: 'ONLY_LETTERS_DIGITS' } as const

export const filters = {
  numberInputValidate: { takes: /[0-9]/, says: 'ONLY_DIGITS', held: withoutCountry, refuses: /^\p{L}$/u },
  numberInputValidation: { takes: /[0-9.]/, says: 'INVALID_AMOUNT' },
  passwordInputValidation: { takes: /[0-9a-zA-Z.$#^@/]/, says: 'ONLY_PASSWORD_SIGNS' },
  inputNoSpace: { takes: /[0-9a-zA-Z_]/, says: 'ONLY_LETTERS_DIGITS_LINE', refuses: ENTER },
  inputNoSpecialCharacter: lettersAndDigits,
  mailId: { takes: /[0-9a-zA-Z@_[.\]:+-]/, says: 'ONLY_MAIL_SIGNS', maxLength: 80 },
  postalCode: { ...lettersAndDigits, maxLength: 10 },
  accountId: lettersAndDigits,
  /** What a biller or the bank knows something by. */
  identifier: {},
  /** The number of a customer or an account, or a user ID. */
  customerId: { held: text => numberOr(withoutCountry(text), HYPHENS) },
  inputNoSpecialCharAndNumber: { takes: /[a-zA-Z ]/, says: 'ONLY_LETTERS_BLANKS', refuses: ENTER },
  inputNoSpecialCharacterWithSpace: {
    takes: /[0-9a-zA-Z ]/,
    says: 'ONLY_LETTERS_DIGITS_BLANKS',
    refuses: ENTER,
  },
  textMaxInput: {},
  passwordInputValidate: {},
} satisfies Record<string, Filter>

export type FilterName = keyof typeof filters

/** For extensions: every field with this filter gets these handlers, after its own. */
export function addBehaviour(name: FilterName, behaviour: InputHTMLAttributes): void {
  const filter: Filter = filters[name]
  filter.behaviours = [...(filter.behaviours ?? []), behaviour]
}
