/**
 * The text of a merchant's QR code: fields one after the other, each a tag of two characters, a length of two digits and
 * as many characters. Additional data about the payment is written in the same way inside tag 62.
 */

export type ScannedFields = Partial<Record<`TAG${string}`, string>>

export type ScannedCode = ScannedFields & {
  /** The fields of tag 62, under keys such as "TAG6201". */
  fld62dt?: [ScannedFields]
  /** Only in a record that can't be used. */
  errorMsg?: string
}

/** Nothing when the last field doesn't end where the text does. Of a tag that comes twice the last one counts. */
function readFields(text: string, stem: `TAG${string}`): ScannedFields | undefined {
  const fields: ScannedFields = {}
  let at = 0
  do {
    const length = text.slice(at + 2, at + 4)
    const from = at + 4
    at = from + (/^\d+$/.test(length) ? Number(length) : 0)
    if (at > text.length) return undefined
    fields[`${stem}${text.slice(from - 4, from - 2)}`] = text.slice(from, at)
  } while (at < text.length)
  return fields
}

export function readCode(text: string): ScannedCode | undefined {
  const code: ScannedCode | undefined = readFields(text, 'TAG')
  if (!code?.TAG62) return code
  const additional = readFields(code.TAG62, 'TAG62')
  return additional && { ...code, fld62dt: [additional] }
}
