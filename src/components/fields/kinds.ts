import type { FilterName } from './filters'

export interface Kind {
  /** A line of text, unless another is named. */
  control?: 'textarea' | 'label' | 'money' | 'date' | 'dropdown' | 'phone'
  filter?: FilterName
  /** People write it in groups, whose blanks and hyphens say nothing. */
  isGrouped?: boolean
  /** The keys that the phone shows. */
  keypad?: 'numeric' | 'decimal' | 'email'
  /** Drawn as dots until the customer asks to see it. */
  isSecret?: boolean
  /** A secret that proves nothing, such as an account number: it stays when the bank refuses the others. */
  isKept?: boolean
  /** Once it is full, the focus goes on to the next box. */
  cursorMoveNext?: boolean
  /** What an empty box shows when it has no room for a label. */
  hint?: (label: string) => string
}

const digits = { filter: 'numberInputValidate', keypad: 'numeric', isGrouped: true } as const
const secretDigits = { ...digits, isSecret: true } as const

export const fieldKinds = {
  text: {},
  text_max: { filter: 'textMaxInput' },
  text_noSpace: { filter: 'inputNoSpace' },
  text_noSpecialCharacter: { filter: 'inputNoSpecialCharacter' },
  text_noSpecialCharacterWithSpace: { filter: 'inputNoSpecialCharacterWithSpace' },
  text_noSpecialCharacterAndNum: { filter: 'inputNoSpecialCharAndNumber' },
  text_withSomeSpecialCharacterWithSpace: {},
  text_dynamic_disable: {},
  mail_Id: { filter: 'mailId', keypad: 'email' },
  postalCode: { filter: 'postalCode', isGrouped: true },
  accountId: { filter: 'accountId', isGrouped: true },
  identifier: { filter: 'identifier' },
  customerId: { filter: 'customerId' },
  textarea: { control: 'textarea' },
  label: { control: 'label' },

  number: digits,
  numbering: { control: 'money', filter: 'numberInputValidation', keypad: 'decimal' },
  number_dynamic_disable: { ...digits, hint: label => label },
  number_card: { ...digits, cursorMoveNext: true, hint: () => 'xxxx' },

  number_password: secretDigits,
  number_mpin_font: secretDigits,
  number_password_mpin1: { ...secretDigits, cursorMoveNext: true, hint: () => '' },
  password_num: { ...secretDigits, cursorMoveNext: true },
  password_text: { filter: 'passwordInputValidate', isSecret: true },
  password_textnosplchar: {
    filter: 'inputNoSpecialCharacter',
    isGrouped: true,
    isSecret: true,
    isKept: true,
  },
  password_words: { isSecret: true },
  password_Check: { filter: 'passwordInputValidation', isSecret: true },

  money: { control: 'money' },
  'money-currency': { control: 'money' },
  date: { control: 'date' },
  dropdown: { control: 'dropdown' },
  dropdown_optional: { control: 'dropdown' },
  phone: { control: 'phone' },
} satisfies Record<string, Kind>

export type FieldKind = keyof typeof fieldKinds

/** What a field of a kind puts into its model. A date field without a date holds the text "null". */
export type Written<K extends FieldKind> = K extends 'date'
  ? Date | 'null'
  : K extends 'number_dynamic_disable'
    ? number | null
    : string

/** What a field of a kind can show. */
export type Shown<K extends FieldKind> = string | null | undefined | (K extends 'date' ? Date : number)
