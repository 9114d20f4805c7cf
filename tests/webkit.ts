import { spawn } from 'node:child_process'
import { setTimeout as delay } from 'node:timers/promises'

/*
 * iPhones run WebKit, where fields take taps and keys in another order. Debian has it for a machine without a screen, in
 * the packages `webkit2gtk-driver` and `xvfb`.
 */

const BROWSER = '/usr/lib/x86_64-linux-gnu/webkit2gtk-4.1/MiniBrowser'
/** The key under which WebDriver names an element. */
const ELEMENT = 'element-6066-11e4-a52e-4f735466cecf'
export const BACKSPACE = '\ue003'
export const LEFT = '\ue012'

let port = 20_000 + (process.pid % 20_000)

/** Starts the browser. It sometimes hangs as it does. */
async function start() {
  const address = `http://127.0.0.1:${++port}/session`
  const env = { ...process.env, WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS: '1' }
  const command = ['-a', 'WebKitWebDriver', `--port=${port}`]
  const driver = spawn('xvfb-run', command, { env, stdio: 'ignore', detached: true })
  // It tells of a missing command in this way only.
  driver.on('error', () => {})
  const close = () => void (driver.pid && process.kill(-driver.pid))

  async function call<Answer>(path: string, body: object): Promise<Answer> {
    const signal = AbortSignal.timeout(30_000)
    const response = await fetch(address + path, { method: 'POST', body: JSON.stringify(body), signal })
    const { value } = (await response.json()) as { value: Answer & { message?: string } }
    if (!response.ok) throw new Error(value.message)
    return value
  }

  const options = { binary: BROWSER, args: ['--automation'] }
  const wanted = { capabilities: { alwaysMatch: { 'webkitgtk:browserOptions': options } } }
  for (let tries = 0; tries < 100 && driver.exitCode === null && driver.pid; tries++) {
    try {
      const { sessionId } = await call<{ sessionId: string }>('', wanted)
      return {
        close,
        call: <Answer>(path: string, body: object) => call<Answer>(`/${sessionId}${path}`, body),
      }
    } catch (failure) {
      // Until the driver listens.
      if (!(failure instanceof TypeError)) break
      await delay(100)
    }
  }
  close()
  return undefined
}

/** Opens an address, for real taps and keys. Nothing comes back where WebKit can't be had. */
export async function openInWebKit(url: string) {
  const browser = (await start()) ?? (await start())
  if (!browser) return undefined
  const { call, close } = browser
  await call('/timeouts', { implicit: 20_000 })
  await call('/url', { url })
  return {
    async type(id: string, keys: string): Promise<void> {
      const control = await call<Record<string, string>>('/element', {
        using: 'css selector',
        value: `[id="${id}"]`,
      })
      await call(`/element/${control[ELEMENT]}/click`, {})
      const actions = [...keys].flatMap(value => ['keyDown', 'keyUp'].map(type => ({ type, value })))
      await call('/actions', { actions: [{ type: 'key', id: 'keyboard', actions }] })
    },
    read: (script: string) => call<string>('/execute/sync', { script: `return ${script}`, args: [] }),
    close,
  }
}
