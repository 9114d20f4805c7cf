/*
 * Answers what the app asks for beyond its own files on the developer's server. Paths under
 * `/maps/` go to the simulated map service, the configuration is rebuilt from the public file with
 * simulated maps in it, and the Cordova script is a fixed reply. A path that gets no answer goes
 * on to `next`.
 */
import { readFileSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import type { AppConfiguration } from '../../src/processors/workflow'
import { send } from '../http'
import { answerMaps, withSimulatedMaps } from '../maps/service'

function configuration(): string {
  // Resolved from this module's own address, so the folder in which the server was started doesn't
  // matter.
  const file = new URL('../../public/mobileAppConfig.json', import.meta.url)
  // Read again for each request, so an edit to the file shows at the next load.
  return JSON.stringify(withSimulatedMaps(JSON.parse(readFileSync(file, 'utf8')) as AppConfiguration))
}

function answer({ pathname, searchParams }: URL) {
  if (pathname.startsWith('/maps/')) return answerMaps(pathname, searchParams)
  if (pathname === '/mobileAppConfig.json')
    return { status: 200, type: 'application/json', body: configuration() }
  return pathname === '/cordova.js' ? { status: 200, type: 'text/javascript', body: '' } : undefined
}

/** What the app finds beside its own files on the developer's server: a map, but no phone and no bank. */
export function surroundings(request: IncomingMessage, response: ServerResponse, next: () => void): void {
  // `request.url` holds only path and query, and `URL` needs a host to parse them. The host given
  // here is not used afterwards.
  const found = answer(new URL(request.url ?? '/', 'http://localhost'))
  if (found) send(response, found.status, found.type, found.body)
  else next()
}
