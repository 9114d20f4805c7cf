/** What a document's switch says, in whichever way a bank writes it: "Y", "true" or `true`. Nothing where it is neither yes nor no. */
export function saysYes(value: unknown): boolean | undefined {
  const text = String(value ?? '').trim()
  if (/^(y|yes|true)$/i.test(text)) return true
  return /^(n|no|false)?$/i.test(text) ? false : undefined
}
