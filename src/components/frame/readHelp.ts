import { DocumentError, readText } from '@/utils/documents/readDocument'

/** Some servers answer with the app's host page where a file is missing. */
async function readMarkup(path: string): Promise<string> {
  const markup = await readText(path)
  if (/<div id="?app\b/.test(markup)) throw new DocumentError(path, 404, `There is no ${path}`)
  return markup
}

/** Reads a help document. In a language that has none, the app's first language helps out, or else English. */
export async function readHelp(
  path: string,
  firstLanguage: string,
  /** A phone reads its own files: what can't be reached there is missing. */
  isOnPhone: boolean,
): Promise<string> {
  const pathIn = (language: string) => path.replace(/^(navigation\/help)\/[^/]+/, `$1/${language}`)
  let failure: unknown
  for (const one of new Set([path, pathIn(firstLanguage), pathIn('en')])) {
    try {
      return await readMarkup(one)
    } catch (reason) {
      failure = reason
      const isMissing = isOnPhone || (reason instanceof DocumentError && reason.isBroken)
      if (!isMissing) break
    }
  }
  throw failure
}
