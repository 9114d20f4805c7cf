/** What a reader of the app's own files is told when a document is missing or broken. */
export class DocumentError extends Error {
  constructor(
    readonly path: string,
    readonly status: number,
    message: string,
    /** Not for want of a connection: it is missing, or no JSON. */
    readonly isBroken = true,
  ) {
    super(message)
    this.name = 'DocumentError'
  }
}

async function request(path: string): Promise<Response> {
  let response: Response
  try {
    response = await fetch(path)
  } catch {
    throw new DocumentError(path, 0, `${path} can't be reached`, false)
  }
  // A web view that serves files from the package answers with the status 0.
  if (!response.ok && response.status !== 0) {
    throw new DocumentError(path, response.status, `${path} can't be read (${response.status})`)
  }
  return response
}

async function read(path: string): Promise<unknown> {
  const response = await request(path)
  try {
    return await response.json()
  } catch (failure) {
    // The connection may also break in the middle of it.
    throw new DocumentError(
      path,
      response.status,
      `${path} is no JSON document`,
      failure instanceof SyntaxError,
    )
  }
}

declare global {
  interface Window {
    /** What a built host page has begun to read. Nothing where that has failed. */
    documentsAhead?: Map<string, Promise<unknown>>
  }
}

/** Reads one JSON document of the app's own files, such as "navigation/PagesConfig.json". */
export function readDocument<T>(path: string): Promise<T> {
  const ahead = window.documentsAhead?.get(path)
  window.documentsAhead?.delete(path)
  return (ahead?.then(document => document ?? read(path)) ?? read(path)) as Promise<T>
}

/** Reads a document that is no JSON, such as a page of help. */
export async function readText(path: string): Promise<string> {
  return (await request(path)).text()
}
