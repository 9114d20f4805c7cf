import type { Texts } from './namesMark.ts'

/**
 * Puts in what texts lack. A bank may leave a sentence, a list or the end of its UPI addresses empty. But nobody finds a
 * field or a button without a name, and who isn't told of an error takes it for a success.
 */
export function fill(
  texts: Texts,
  others: Texts,
  written: (text: string) => string | undefined = text => text,
  areErrors = false,
): void {
  for (const [name, text] of Object.entries(others)) {
    const held: unknown = texts[name]
    // A text can't stand where a group is read, nor a group in place of a text.
    if (typeof text === 'object') {
      texts[name] = typeof held === 'object' && held ? (held as Texts) : {}
      fill(texts[name], text ?? {}, written, name.includes('ERROR'))
    } else if (typeof held === 'number') texts[name] = `${held}`
    else if (typeof held !== 'string' || (!held && (areErrors || !/[.।۔+@]/.test(text))))
      texts[name] = written(`${text}`)!
  }
}
