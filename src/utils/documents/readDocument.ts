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

const ahead = new Map<string, Promise<unknown>>()

/** Begins to read the documents that the host page names: the start asks for them one after the other. */
export function readAhead(): void {
  for (const link of document.querySelectorAll('link[rel=preload][as=fetch]')) {
    const path = link.getAttribute('href') ?? ''
    const reading = read(path)
    // Whoever asks later, as the next start does, tries again.
    reading.catch(() => ahead.delete(path))
    ahead.set(path, reading)
  }
}

/** Reads one JSON document of the app's own files, such as "navigation/PagesConfig.json". */
export function readDocument<T>(path: string): Promise<T> {
  const reading = ahead.get(path) ?? read(path)
  ahead.delete(path)
  return reading as Promise<T>
}

/** Reads a document that is no JSON, such as a page of help. */
export async function readText(path: string): Promise<string> {
  return (await request(path)).text()
}
