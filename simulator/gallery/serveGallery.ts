import type { IncomingMessage, ServerResponse } from 'node:http'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { AppFiles, withPhone } from '../appFiles'

/** Where developers look at every kind of field and value, and try the phone's services. */
export const GALLERY = '/gallery'

let built: Promise<Record<'browser' | 'phone', AppFiles>> | undefined

/** Built when it is first asked for, and never among the app's own files. */
export async function serveGallery(
  path: string,
  isPhone: boolean,
  request: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  const file = path.slice(GALLERY.length).replace(/^\/?$/, '/index.html')
  const files = await (built ??= buildGallery())
  await files[isPhone ? 'phone' : 'browser'].serve(file, request, response)
}

async function buildGallery() {
  const { build } = await import('vite')
  const outDir = mkdtempSync(join(tmpdir(), 'gallery-'))
  process.once('exit', () => rmSync(outDir, { recursive: true, force: true }))
  await build({
    configFile: fileURLToPath(new URL('../../vite.config.ts', import.meta.url)),
    root: fileURLToPath(new URL('.', import.meta.url)),
    base: `${GALLERY}/`,
    logLevel: 'error',
    publicDir: fileURLToPath(new URL('../../public', import.meta.url)),
    build: { outDir, copyPublicDir: false },
  })
  return { browser: new AppFiles(outDir, {}), phone: new AppFiles(outDir, { '/index.html': withPhone }) }
}
