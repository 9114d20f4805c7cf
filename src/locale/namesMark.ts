export interface Texts {
  [name: string]: Texts | string
}

/**
 * A number that changes with the names in a tree of texts, and not with their order or wording. So the app sees in a
 * moment whether a document has just the texts that it shows itself. An empty text may be missing, too.
 */
export const namesMark = (texts: Texts | string | null, path = 0): number =>
  texts && typeof texts === 'string'
    ? path
    : Object.entries(texts ?? {}).reduce(
        (sum, [name, text]) => (sum + namesMark(text, hash(name, path))) | 0,
        1,
      )

function hash(name: string, path: number): number {
  for (let at = 0; at < name.length; at++) path = Math.imul(path ^ name.charCodeAt(at), 0x01000193)
  return path + 1
}
