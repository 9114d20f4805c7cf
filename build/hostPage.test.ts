// @vitest-environment node
import { cpSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { hostPage } from './hostPage'

/**
 * The root of a made-up bank's project, laid anew for each test.
 */
let bank: string
const write = (path: string, text: string) => {
  mkdirSync(dirname(join(bank, path)), { recursive: true })
  writeFileSync(join(bank, path), text)
}
/**
 * Without an argument the key is left out, since JSON has no `undefined`: the file then holds an
 * empty `APP`.
 */
const nameIt = (INDEX_TITLE?: string) =>
  write('public/locale/Literals_en.json', JSON.stringify({ APP: { INDEX_TITLE } }))

beforeEach(() => {
  bank = mkdtempSync(join(tmpdir(), 'bank-'))
  cpSync('src/styles', join(bank, 'src/styles'), { recursive: true })
  // This configuration names the default locale, which must be `en` to lead to the file that
  // `nameIt` writes.
  cpSync('public/mobileAppConfig.json', join(bank, 'public/mobileAppConfig.json'))
  nameIt('Malvera & Sons')
})
afterEach(() => rmSync(bank, { recursive: true }))

const warn = vi.fn()
/**
 * Calls the hook without Vite, on the real host page but with the bank's folder. `warn` is all
 * that the hook needs of its `this`. The empty context has no server, so it counts as a build, and
 * logos are checked.
 */
function pageOf(path: string): string | undefined {
  const { handler } = hostPage(join(bank, 'src')).transformIndexHtml as unknown as {
    handler(this: { warn: typeof warn }, html: string, context: object): string | undefined
  }
  return handler.call({ warn }, readFileSync(path, 'utf8'), {})
}

describe.each(['index.html', 'mobilefirst.html'])('before any script, %s', path => {
  it("has the bank's name and icon, and what else the bank adds", () => {
    write('src/extensions/overrides/styles/logo.svg', '<svg/>')
    write('src/extensions/head.html', '<meta name="theme-color" content="#7a1f3d" />')
    const html = pageOf(path)
    expect(html).toContain('<title>Malvera &amp; Sons</title>')
    expect(html).toContain('<link rel="icon" href="/src/extensions/overrides/styles/logo.svg" />')
    expect(html).toContain('content="#7a1f3d"')
    // The bank laid only `logo.svg`, so the warning is about the other logo.
    expect(warn.mock.lastCall).toEqual([expect.stringContaining('add overrides/styles/logo.jpg')])
  })

  it('is not made for a bank without a name', () => {
    nameIt()
    expect(() => pageOf(path)).toThrow('lacks the bank')
  })
})
