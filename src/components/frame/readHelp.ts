import { DocumentError, readText } from '@/utils/documents/readDocument'

/** Some servers answer with the app's host page where a file is missing. */
async function readMarkup(path: string): Promise<string> {
  const markup = await readText(path)
  if (/<div id="?app\b/.test(markup)) throw new DocumentError(path, 404, `There is no ${path}`)
  return markup
}

/** Reads a help document. In a language that has none, the app's first language helps out. */
export async function readHelp(
  path: string,
  firstLanguage: string,
  /** A phone reads its own files: what can't be reached there is missing. */
  isOnPhone: boolean,
): Promise<string> {
  try {
    return await readMarkup(path)
  } catch (failure) {
    const other = path.replace(/^(navigation\/help)\/[^/]+/, `$1/${firstLanguage}`)
    const isMissing = isOnPhone || (failure instanceof DocumentError && failure.isBroken)
    if (!isMissing || other === path) throw failure
    return readMarkup(other)
  }
}
