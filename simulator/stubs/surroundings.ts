import { readFileSync } from 'node:fs'
import type { IncomingMessage, ServerResponse } from 'node:http'
import type { AppConfiguration } from '../../src/processors/workflow'
import { answerMaps, MAP_ADDRESSES } from '../maps/service'

function configuration(): string {
  const file = new URL('../../public/mobileAppConfig.json', import.meta.url)
  const { addresses, ...others } = JSON.parse(readFileSync(file, 'utf8')) as AppConfiguration
  return JSON.stringify({ ...others, addresses: { ...addresses, ...MAP_ADDRESSES } })
}

function answer({ pathname, searchParams }: URL) {
  if (pathname.startsWith('/maps/')) return answerMaps(pathname, searchParams)
  if (pathname === '/mobileAppConfig.json')
    return { status: 200, type: 'application/json', body: configuration() }
  return pathname === '/cordova.js' ? { status: 200, type: 'text/javascript', body: '' } : undefined
}

/** What the app finds beside its own files on the developer's server: a map, but no phone and no bank. */
export function surroundings(request: IncomingMessage, response: ServerResponse, next: () => void): void {
  const found = answer(new URL(request.url ?? '/', 'http://localhost'))
  if (!found) return next()
  response.writeHead(found.status, { 'Content-Type': `${found.type}; charset=utf-8` }).end(found.body)
}
