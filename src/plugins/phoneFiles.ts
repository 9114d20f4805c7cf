type Receive<T> = (value: T) => void

declare global {
  interface Window {
    /** The phone's own file storage, where its container offers it. */
    requestFileSystem?(
      type: number,
      size: number,
      success: Receive<FileSystem>,
      failure: Receive<unknown>,
    ): void
  }
}

const PERSISTENT = 1

/** Reads a text file at the root of the phone's persistent storage. A failure of the phone carries its `code`. */
export async function readPhoneFile(name: string): Promise<string> {
  const { root } = await new Promise<FileSystem>((resolve, reject) => {
    if (!window.requestFileSystem) throw new Error('The phone offers no file storage')
    window.requestFileSystem(PERSISTENT, 0, resolve, reject)
  })
  const entry = await new Promise<FileSystemEntry>((resolve, reject) =>
    root.getFile(name, { create: false }, resolve, reject),
  )
  const file = await new Promise<File>((resolve, reject) =>
    (entry as FileSystemFileEntry).file(resolve, reject),
  )
  // What the phone hands out is not always a Blob of the browser, but its reader takes it.
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.onerror = () => reject(reader.error)
    reader.readAsText(file)
  })
}
