import { createHash } from 'node:crypto'
import { readFile, stat } from 'node:fs/promises'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { extname, join, resolve, sep } from 'node:path'
import { fileURLToPath } from 'node:url'
import { promisify } from 'node:util'
import { brotliCompress, constants, gzip, type InputType } from 'node:zlib'

const HERE = fileURLToPath(new URL('..', import.meta.url))

/** Where a build has put the app. Journeys play a copy, which the next build leaves alone. */
export const builtApp = (folder: string): string => join(process.env.BUILT_APPS ?? HERE, folder)

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.ico': 'image/x-icon',
  '.woff2': 'font/woff2',
  '.pdf': 'application/pdf',
}
const COMPRESSED = new Set(['.html', '.js', '.css', '.json', '.svg'])

const compress = promisify(brotliCompress)
/** The best quality takes seventy times as long, for a tenth less. */
const quickly = { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } }
const encoders = { br: (content: InputType) => compress(content, quickly), gzip: promisify(gzip) }
type Encoding = keyof typeof encoders

/** The build puts a digest into the names of these files, so that a name never gets another content. */
const HASHED = /^\/assets\/.+-[\w-]{8}\.\w+$/

/** A file as it is sent, with the encodings that were asked for so far. */
class SentFile {
  readonly etag: string
  private readonly encoded = new Map<Encoding, Promise<Buffer>>()

  constructor(
    readonly content: Buffer,
    readonly changed: number,
  ) {
    this.etag = `"${createHash('sha256').update(content).digest('base64url').slice(0, 22)}"`
  }

  encode(encoding: Encoding): Promise<Buffer> {
    const known = this.encoded.get(encoding) ?? encoders[encoding](this.content)
    this.encoded.set(encoding, known)
    return known
  }
}

/** Changes the text of one document on its way out. */
export type Edit = (text: string) => string

/** Makes a host page ask for the phone's bridge. */
export const withPhone: Edit = text => text.replace('cordova.js', 'cordova.js?phone')

/** Serves the files of one folder, and nothing beside it. */
export class AppFiles {
  private readonly folder: string
  private readonly sent = new Map<string, SentFile>()

  constructor(
    folder: string,
    private readonly edits: Record<string, Edit>,
  ) {
    this.folder = resolve(folder)
  }

  async serve(path: string, request: IncomingMessage, response: ServerResponse): Promise<void> {
    const file = await this.read(path)
    if (!file) {
      response.writeHead(404, { 'Content-Type': 'text/plain' }).end('Not found')
      return
    }
    response.setHeader('ETag', file.etag)
    response.setHeader('Vary', 'Accept-Encoding')
    response.setHeader(
      'Cache-Control',
      HASHED.test(path) ? 'public, max-age=31536000, immutable' : 'no-cache',
    )
    if (request.headers['if-none-match'] === file.etag) {
      response.writeHead(304).end()
      return
    }
    const type = extname(path)
    const accepted = String(request.headers['accept-encoding'])
    const encoding = COMPRESSED.has(type)
      ? (['br', 'gzip'] as const).find(one => accepted.includes(one))
      : undefined
    const body = encoding ? await file.encode(encoding) : file.content
    if (encoding) response.setHeader('Content-Encoding', encoding)
    response.writeHead(200, {
      'Content-Type': TYPES[type] ?? 'application/octet-stream',
      'Content-Length': body.length,
    })
    response.end(body)
  }

  private async read(path: string): Promise<SentFile | undefined> {
    const file = resolve(this.folder, `.${path}`)
    if (!file.startsWith(this.folder + sep) || file.includes('\0')) return undefined
    const facts = await stat(file).catch(() => undefined)
    if (!facts?.isFile()) return undefined

    const known = this.sent.get(path)
    if (known?.changed === facts.mtimeMs) return known
    const content = await readFile(file)
    const edit = this.edits[path]
    const fresh = new SentFile(edit ? Buffer.from(edit(content.toString())) : content, facts.mtimeMs)
    this.sent.set(path, fresh)
    return fresh
  }
}
