import { spawn, spawnSync } from 'node:child_process'
import { setTimeout as delay } from 'node:timers/promises'

/*
 * iPhones run WebKit, where fields take taps and keys in another order. Debian has it for a machine without a screen, in
 * the packages `webkit2gtk-driver` and `xvfb`.
 */

const DRIVER = 'WebKitWebDriver'
export const hasWebKit = !spawnSync(DRIVER, ['--help']).error && !spawnSync('xvfb-run', ['--help']).error

const PORT = 20_000 + (process.pid % 20_000)
const BROWSER = '/usr/lib/x86_64-linux-gnu/webkit2gtk-4.1/MiniBrowser'
/** As WebDriver writes them. */
const ELEMENT = 'element-6066-11e4-a52e-4f735466cecf'
const KEYS = { Backspace: '\ue003', ArrowLeft: '\ue012' }

async function call<Answer>(path: string, body?: object, method = 'POST'): Promise<Answer> {
  const response = await fetch(`http://127.0.0.1:${PORT}${path}`, {
    method,
    body: body && JSON.stringify(body),
  })
  const { value } = (await response.json()) as { value: Answer & { message?: string } }
  if (!response.ok) throw new Error(value.message)
  return value
}

/** Opens an address with real taps and keys. */
export async function openInWebKit(url: string) {
  const env = { ...process.env, WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS: '1' }
  const driver = spawn('xvfb-run', ['-a', DRIVER, `--port=${PORT}`], { env, stdio: 'ignore', detached: true })
  const close = () => process.kill(-driver.pid!)
  while (!(await call('/status', undefined, 'GET').catch(() => false))) await delay(50)

  const options = { binary: BROWSER, args: ['--automation'] }
  const { sessionId } = await call<{ sessionId: string }>('/session', {
    capabilities: { alwaysMatch: { 'webkitgtk:browserOptions': options } },
  })
  const inSession = <Answer>(path: string, body: object) => call<Answer>(`/session/${sessionId}${path}`, body)
  const find = (id: string) =>
    inSession<Record<string, string>>('/element', { using: 'css selector', value: `[id="${id}"]` })

  await inSession('/timeouts', { implicit: 20_000 })
  await inSession('/url', { url })
  return {
    async tap(id: string): Promise<void> {
      await inSession(`/element/${(await find(id))[ELEMENT]}/click`, {})
    },
    async press(...keys: (keyof typeof KEYS | (string & {}))[]): Promise<void> {
      const signs = keys.flatMap(key => KEYS[key as keyof typeof KEYS] ?? [...key])
      const actions = signs.flatMap(value => ['keyDown', 'keyUp'].map(type => ({ type, value })))
      await inSession('/actions', { actions: [{ type: 'key', id: 'keyboard', actions }] })
    },
    read: <Answer>(script: string) =>
      inSession<Answer>('/execute/sync', { script: `return ${script}`, args: [] }),
    close,
  }
}
