/** What a reader of the app's own files is told when a document is missing or broken. */
export class DocumentError extends Error {
  constructor(
    readonly path: string,
    readonly status: number,
    message: string,
  ) {
    super(message)
    this.name = 'DocumentError'
  }
}

/** Reads one JSON document of the app's own files, such as "navigation/PagesConfig.json". */
export async function readDocument<T>(path: string): Promise<T> {
  let response: Response
  try {
    response = await fetch(path)
  } catch {
    throw new DocumentError(path, 0, `${path} can't be reached`)
  }
  // A web view that serves files from the package answers with the status 0.
  if (!response.ok && response.status !== 0) {
    throw new DocumentError(path, response.status, `${path} can't be read (${response.status})`)
  }
  try {
    return (await response.json()) as T
  } catch {
    throw new DocumentError(path, response.status, `${path} is no JSON document`)
  }
}
