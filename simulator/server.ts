/*
 * Runs one HTTP server that plays everything the app talks to: its own files, the bank, maps, the
 * MobileFirst server and the phone's scripts. `startServer` builds the bank and the file servers
 * once, and `respond` picks a part for each request by path and method, where the first matching
 * branch wins. The bank is shared by the middleware and MobileFirst routes, so both work on the
 * same state. `main` adds the settings from the environment and prints where to go; tests call
 * `startServer` directly.
 */
import { existsSync } from 'node:fs'
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { fileURLToPath } from 'node:url'
import encodeQR from 'qr'
import configuration from '../public/mobileAppConfig.json'
import type { AppConfiguration } from '../src/processors/workflow'
import { MPIN } from './activations'
import { AppFiles, builtApp, withPhone } from './appFiles'
import { Bank } from './bank/Bank'
import { CODES } from './codes'
import { GALLERY, serveGallery } from './gallery/serveGallery'
import { readBody, send, sendReply } from './http'
import { answerMaps, withSimulatedMaps } from './maps/service'
import { MOBILEFIRST, MobileFirstServer } from './mobilefirst/MobileFirstServer'
import { phoneScript, toolScripts } from './pageScripts'

/** With which secret customers sign in: a password, or the MPIN of an activated phone. */
export type BuildKind = 'PWD' | 'MPIN'

export interface Simulator {
  url: string
  bank: Bank
  mobileFirst: MobileFirstServer
  close(): Promise<void>
}

/**
 * The loopback address: other machines can't reach the simulator.
 */
const HOST = '127.0.0.1'
const APP = builtApp('dist')
/**
 * "/middleware;jsessionid=abc" yields the key "abc" and plain "/middleware" yields none. A longer
 * path such as "/middleware/x" doesn't match.
 */
const MIDDLEWARE = /^\/middleware(?:;jsessionid=(.*))?$/

/**
 * These stand for the first two entries of `appConfigParams`, in this order; the app's
 * configuration is expected to begin with the same two.
 */
const BUILD_KINDS: Record<BuildKind, AppConfiguration['appConfigParams']> = {
  PWD: [{ BUILD_TYPE: 'PWD' }, { BUILDTYPE: 'PWD' }],
  MPIN: [{ BUILD_TYPE: 'OTP' }, { BUILDTYPE: 'MPIN' }],
}

export interface Settings {
  /** 0 takes any free one. */
  port: number
  buildKind?: BuildKind
  /** Whether the bank answers as another one may. */
  speaksOtherwise?: boolean
  /** Where the built app lies. */
  folder?: string
  /** Where an app of another server comes from that may ask this bank, such as "https://localhost". */
  origin?: string
}

/** Serves the built app together with a bank of its own. */
export async function startServer({
  port,
  buildKind = 'PWD',
  speaksOtherwise,
  folder = APP,
  origin,
}: Settings): Promise<Simulator> {
  if (!existsSync(`${folder}/index.html`)) {
    throw new Error('The app is not built yet. Run "npm run build" first.')
  }

  const bank = new Bank(speaksOtherwise)
  const configured = {
    '/mobileAppConfig.json': (text: string) => {
      const configuration = JSON.parse(text) as AppConfiguration
      // Drops the first two entries and keeps the rest, so three entries end up as the two of the
      // build kind followed by the old third.
      const [, , ...others] = configuration.appConfigParams
      // `appConfigParams` has to follow the spread, or the file's own list would win.
      return JSON.stringify({
        ...withSimulatedMaps(configuration),
        appConfigParams: [...BUILD_KINDS[buildKind], ...others],
      })
    },
  }
  const browserFiles = new AppFiles(folder, configured)
  // Differs from the browser's files in the host page alone, which goes through `withPhone`.
  const phoneFiles = new AppFiles(folder, { ...configured, '/index.html': withPhone })
  const mobileFirst = new MobileFirstServer(bank, configured)

  async function respond(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const [address = '/', search] = (request.url ?? '/').split('?', 2)
    // Throws on a malformed escape such as "/%", which ends as a 400 in the handler below.
    const path = decodeURIComponent(address)
    const query = new URLSearchParams(search)
    const isPhone = query.has('phone')
    // Each build finds the maps service beside its own host page.
    const ownPath = path.replace(MOBILEFIRST, '/')
    const middleware = MIDDLEWARE.exec(path)
    const toolScript = toolScripts.get(path)
    const code = Object.entries(CODES).find(([name]) => path === `/codes/${name}.gif`)?.[1]
    // Set before the branches so that the preflight and the actual answer both carry them. The
    // browser may remember the permission for 86,400 seconds, one day.
    if (middleware && origin) {
      response.setHeader('Access-Control-Allow-Origin', origin)
      response.setHeader('Access-Control-Allow-Headers', 'deviceOS, osversion')
      response.setHeader('Access-Control-Max-Age', 86_400)
    }
    // Has to come before the check of methods, which would answer OPTIONS with 405.
    if (middleware && origin && request.method === 'OPTIONS') {
      response.writeHead(204).end()
    } else if (middleware && request.method === 'POST') {
      // A request without a session key continues with an empty one.
      const [, sessKey = ''] = middleware
      bank.sessions.awaitRequest(sessKey)
      sendReply(response, await bank.answer(await readBody(request), sessKey))
    } else if (ownPath.startsWith('/maps/')) {
      const { status, type, body } = answerMaps(ownPath, query)
      send(response, status, type, body)
    } else if (path.startsWith(MOBILEFIRST)) {
      await mobileFirst.respond(path, query, request, response)
    } else if (request.method !== 'GET' && request.method !== 'HEAD') {
      // Applies to the branches below; the bank, maps and MobileFirst have had their turn by now.
      response.writeHead(405, { Allow: 'GET, HEAD' }).end()
    } else if (path === '/bridgebuild/bridgeProps.json') {
      // The app reaches the bank under the very name by which it was opened itself.
      const CONTEXT_URL = `http://${request.headers.host}/middleware`
      send(response, 200, 'application/json', JSON.stringify({ CONTEXT_URL, certPinning: 'N' }))
    } else if (path === '/cordova.js') {
      send(response, 200, 'text/javascript', isPhone ? await phoneScript() : '')
    } else if (toolScript) {
      send(response, 200, 'text/javascript', await toolScript())
    } else if (code !== undefined) {
      const picture = encodeQR(code, 'gif', { scale: 6, border: 4 })
      response.writeHead(200, { 'Content-Type': 'image/gif' }).end(picture)
    } else if (path.startsWith(GALLERY)) {
      await serveGallery(path, isPhone, request, response)
    } else {
      // "/" must become "/index.html" here, since that is the name under which `withPhone` is
      // registered.
      const files = isPhone ? phoneFiles : browserFiles
      await files.serve(path === '/' ? '/index.html' : path, request, response)
    }
  }

  // 0 switches off Node's limit on how long a request may take to arrive.
  const server = createServer({ requestTimeout: 0 }, (request, response) => {
    respond(request, response).catch((error: unknown) => {
      console.warn(`A request could not be answered: ${String(error)}`)
      // Once the headers are out, a second `writeHead` would throw, so the answer is merely ended.
      if (!response.headersSent) response.writeHead(400)
      response.end()
    })
  })
  // A server reports a port it can't take through an event, not an exception; this turns it into a
  // rejected start.
  await new Promise<void>((resolve, reject) => {
    server.once('error', (error: NodeJS.ErrnoException) =>
      reject(
        error.code === 'EADDRINUSE'
          ? new Error(`Port ${port} is taken. Choose another one: PORT=${port + 1} npm start`)
          : error,
      ),
    )
    server.listen(port, HOST, resolve)
  })

  // The port is read back from the server, because a requested port of 0 is replaced by a free
  // one.
  return {
    url: `http://${HOST}:${(server.address() as AddressInfo).port}`,
    bank,
    mobileFirst,
    close: () =>
      new Promise(resolve => {
        // `close` stops new connections but waits for open ones, so those are cut right after;
        // otherwise a kept-alive connection could delay the promise.
        server.close(() => resolve())
        server.closeAllConnections()
      }),
  }
}

async function main(): Promise<void> {
  // Without BUILDTYPE in the environment, the kind is that of the app's public configuration.
  const ownKind = configuration.appConfigParams[1]!.BUILDTYPE!
  const { PORT = '8080', BUILDTYPE = ownKind, BANK, ORIGIN } = process.env
  if (!(BUILDTYPE in BUILD_KINDS)) throw new Error('BUILDTYPE is "PWD" or "MPIN".')
  // The default covers an unset PORT only: an empty one fails here, as do "-1" and "80a", while
  // "0" passes and takes a free port.
  if (!/^\d+$/.test(PORT)) throw new Error('PORT is a number, such as 9000.')
  const { url, bank } = await startServer({
    port: Number(PORT),
    buildKind: BUILDTYPE as BuildKind,
    speaksOtherwise: BANK === 'otherwise',
    origin: ORIGIN,
  })
  console.log(`\nOpen ${url}/?phone=ios in a browser: it plays an iPhone.\n`)
  console.log(`  Android      ${url}/?phone=android`)
  // Only a phone can check an MPIN.
  if (BUILDTYPE === 'PWD') console.log(`  no phone     ${url}/`)
  console.log(`  MobileFirst  ${url}${MOBILEFIRST}?phone=ios`)
  console.log('\nLog in as one of these. Ctrl+C stops the bank.\n')
  for (const { userId, password, clientId, name } of bank.customers) {
    // For an MPIN, a customer without a `clientId` yields no secret and is left out of the list.
    const secret = BUILDTYPE === 'PWD' ? password : clientId && MPIN
    if (secret) console.log(`  ${userId.padEnd(10)} ${secret.padEnd(14)}  ${name}`)
  }
}

// True when this module is run as the program, so importing `startServer` starts nothing.
if (process.argv[1] === fileURLToPath(import.meta.url)) {
  main().catch((error: Error) => {
    console.error(error.message)
    // Setting the code instead of exiting lets pending output be written first.
    process.exitCode = 1
  })
}
