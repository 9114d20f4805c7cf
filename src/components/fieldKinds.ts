export interface Kind {
  /** Drawn as dots until the customer asks to see it. */
  isSecret?: boolean
  /** The keypad that the phone shows. */
  inputMode?: 'numeric'
  /** Keeps of a typed text what the field may hold. */
  clean(text: string): string
}

const any = (text: string) => text
const trimmed = (text: string) => text.trim()
const digits = (text: string) => text.replace(/\D/g, '')

export const fieldKinds = {
  text: { clean: any },
  password_text: { isSecret: true, clean: trimmed },
  password_num: { isSecret: true, inputMode: 'numeric', clean: digits },
} satisfies Record<string, Kind>

export type FieldKind = keyof typeof fieldKinds
