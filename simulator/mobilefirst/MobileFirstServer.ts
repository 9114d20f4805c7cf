/*
 * Answers the requests below `MOBILEFIRST`: calls under `api/` go to the gateway, the client
 * script is put together on demand, and other names are served as files of the built app. A
 * cookie, set with the first such call, ties a phone to its session in the gateway. Pages opened
 * with a `phone` query get a host page whose client script brings the phone's bridge along.
 * Connecting tells the client which web content is current, and the message stream needs a
 * customer who is signed in.
 */
import { createHash, randomUUID } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Invocation } from '../../src/mobilefirstbuild/MobileFirstClient'
import { AppFiles, builtApp, type Edit } from '../appFiles'
import type { Bank } from '../bank/Bank'
import { raw } from '../bank/failures'
import { parse } from '../bank/wire'
import { readBody, send, sendReply } from '../http'
import { clientScript, phoneScript } from '../pageScripts'
import { Gateway } from './Gateway'

/** Where the MobileFirst build is served, together with its client and its server. */
export const MOBILEFIRST = '/mobilefirst/'

const APP = builtApp('dist-mobilefirst')
/**
 * With its leading slash it serves both as a key among the edits and as the rest of a path after
 * `APP`.
 */
const HOST_PAGE = '/mobilefirst.html'
/**
 * Both the name that `respond` matches and the text that is replaced in the host page, so the two
 * must stay equal.
 */
const CLIENT = 'mobilefirst-client.js'
const COOKIE = 'mobilefirst-session'

export class MobileFirstServer {
  readonly gateway: Gateway
  private readonly browserFiles: AppFiles
  private readonly phoneFiles: AppFiles
  /**
   * Kept in memory only, so it starts from 0 with each new server object.
   */
  private updates = 0

  constructor(bank: Bank, edits: Record<string, Edit>) {
    this.gateway = new Gateway(bank)
    this.browserFiles = new AppFiles(APP, edits)
    // `$&` stands for the matched text, so the page asks for `mobilefirst-client.js?phone`, and
    // that query makes `respond` add the phone's script. Standing after the spread, this edit
    // takes precedence over one for the same page in `edits`.
    this.phoneFiles = new AppFiles(APP, { ...edits, [HOST_PAGE]: text => text.replace(CLIENT, '$&?phone') })
  }

  /** Phones that have run the app before are told of newer web content, as they are after a new build. */
  publishUpdate(): void {
    this.updates += 1
  }

  async respond(
    path: string,
    query: URLSearchParams,
    request: IncomingMessage,
    response: ServerResponse,
  ): Promise<void> {
    // What follows the prefix: `/mobilefirst/api/invoke` becomes `api/invoke`, and the bare prefix
    // becomes an empty name, which gets the host page.
    const name = path.slice(MOBILEFIRST.length)
    // This runs before any reply is written, because a new session sets a cookie header. Requests
    // for files get no session.
    const session = name.startsWith('api/') ? sessionOf(request, response) : ''
    switch (name) {
      case 'api/connect':
        return sendReply(response, raw(200, { webContent: await this.webContent() }))
      case 'api/invoke': {
        const invocation = parse<Invocation>(await readBody(request))
        return sendReply(response, await this.gateway.invoke(session, invocation))
      }
      case 'api/logout':
        this.gateway.logout(session)
        return sendReply(response, raw(200, {}))
      case 'api/messages':
        return this.streamMessages(session, response)
      case CLIENT: {
        // The platform's container brings the phone's bridge along.
        const scripts = await Promise.all([query.has('phone') ? phoneScript() : '', clientScript()])
        // The phone's script comes first, so that its globals exist when the client starts.
        return send(response, 200, 'text/javascript', scripts.join('\n'))
      }
    }
    const files = query.has('phone') ? this.phoneFiles : this.browserFiles
    await files.serve(name ? `/${name}` : HOST_PAGE, request, response)
  }

  /** The host page names the scripts by their digests, so it changes whenever they do. */
  private async webContent(): Promise<string> {
    // Read anew at each connect, so a new build is noticed while the server runs.
    const digest = createHash('sha256').update(await readFile(APP + HOST_PAGE))
    // The counter changes the text even when the page is the same: an ending of `/0` becomes `/1`
    // after one published update.
    return `${digest.digest('hex')}/${this.updates}`
  }

  private streamMessages(session: string, response: ServerResponse): void {
    const userId = this.gateway.userOf(session)
    // An EventSource does not retry after such a status, so the phone's subscription fails at
    // once.
    if (!userId) return void response.writeHead(403).end()
    // Without the flush the headers could wait for the first message, and the phone's stream would
    // not count as open until then.
    response.writeHead(200, { 'Content-Type': 'text/event-stream' }).flushHeaders()
    // The blank line ends the event. JSON escapes line breaks within the message, so it fits on
    // one `data` line.
    const deliver = (notification: object) => response.write(`data: ${JSON.stringify(notification)}\n\n`)
    // `listen` runs right away and returns the function that removes the phone, which is what the
    // close event calls.
    response.once('close', this.gateway.subscriptions.listen({ userId, deliver }))
  }
}

/** The phone's cookie names its session, and outlives the page. */
function sessionOf(request: IncomingMessage, response: ServerResponse): string {
  // Without a match `exec` gives null, and the empty array leaves `known` undefined.
  const [, known] = new RegExp(`${COOKIE}=([^;]+)`).exec(request.headers.cookie ?? '') ?? []
  if (known) return known
  const session = randomUUID()
  response.setHeader('Set-Cookie', `${COOKIE}=${session}; Path=${MOBILEFIRST}; HttpOnly; SameSite=Strict`)
  return session
}
