/*
 * Helpers for tests that talk to a running simulator. One starts it over a temporary folder that
 * holds a tiny app, and the returned `close` both stops the server and removes that folder. The
 * others post a request in the app's form encoding, giving back either the raw response or its
 * parsed reply.
 */
import { mkdtemp, mkdir, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import type { ServerReply } from '../src/utils/connection/messages'
import { formOf } from './bank/wire'
import { startServer, type Settings, type Simulator } from './server'

/** A built app of a few lines. */
const FILES = {
  'index.html': `<!doctype html><script defer src="cordova.js"></script>${'<p>Dravelin Bank</p>'.repeat(50)}`,
  'mobileAppConfig.json':
    '{"appConfigParams":[{"BUILD_TYPE":"PWD"},{"BUILDTYPE":"PWD"}],"appDetails":{"appVersion":"1.0.0"}}',
  'bridgebuild/bridgeProps.json': '{"CONTEXT_URL":"https://mobile.dravelinbank.example/middleware"}',
  'assets/index-Bc3dE_f9.js': 'console.log("app")',
}

/** The simulator with a small app on a free port. */
export async function startWithSmallApp(settings: Partial<Settings> = {}): Promise<Simulator> {
  // A new folder for each call, so simulators that run side by side don't share files.
  const folder = await mkdtemp(join(tmpdir(), 'simulator-'))
  for (const [path, content] of Object.entries(FILES)) {
    // `recursive` makes nested folders such as `assets`, and also accepts that the folder for
    // `index.html` already exists.
    await mkdir(dirname(join(folder, path)), { recursive: true })
    await writeFile(join(folder, path), content)
  }
  // With port 0 the system picks a free port. `settings` comes last, so a caller can replace the
  // port or the folder.
  const simulator = await startServer({ port: 0, folder, ...settings })
  return {
    ...simulator,
    // Stands after the spread to replace the simulator's own `close`, which it still calls first,
    // so the server has stopped before its files go.
    async close() {
      await simulator.close()
      await rm(folder, { recursive: true })
    },
  }
}

/** Posts one request as the app does. `fields` is what the request's one parameter holds. */
export function post(url: string, adapter: string, fields: object, sessKey = ''): Promise<Response> {
  // The fields travel as JSON text inside the parameter list, not as an object.
  const request = { adapter, procedure: 'processRequest', parameters: [JSON.stringify(fields)] }
  // An empty `sessKey` adds nothing to the path, while `abc` gives `/middleware;jsessionid=abc`.
  return fetch(`${url}/middleware${sessKey && `;jsessionid=${sessKey}`}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/x-www-form-urlencoded; charset=utf-8;' },
    body: formOf(request),
  })
}

/**
 * The HTTP status isn't looked at. A body that isn't JSON rejects.
 */
export async function ask(...request: Parameters<typeof post>): Promise<ServerReply> {
  return (await (await post(...request)).json()) as ServerReply
}
