/** The first letters of the first and the last word, in capitals. */
export function initialsOf(name = ''): string {
  const [first = '', ...others] = name.trim().split(/\s+/)
  return [first, others.at(-1) ?? ''].map(([letter = '']) => letter.toUpperCase()).join('')
}

/** The bank may put a bar and more behind a nick name. */
export const upToBar = (nickName: string): string => nickName.split('|')[0]!

/** Puts a text together. What is missing is left out with its separator. */
export const joined = (separator: string, ...parts: (string | undefined)[]): string =>
  parts.filter(Boolean).join(separator)

/** Tells more of what was named: "5521 (Savings account)". */
export const withMore = (name: string, more: string): string => joined(' ', name, more && `(${more})`)

/** The bank writes a zero where it has no name or number. */
export const unlessZero = (text: string): string | undefined => (Number(text) === 0 ? undefined : text)
