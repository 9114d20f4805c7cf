/*
 * Runs `readHelp` against a stubbed `fetch` that knows two files, the customer's own and the
 * English one. Each row sets how the own file answers, and what must be shown then: its text, the
 * English one, or nothing because the call rejects.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { readHelp } from './readHelp'

afterEach(() => void vi.unstubAllGlobals())

const OWN = 'navigation/help/hi/Payees.html'
const ENGLISH = 'navigation/help/en/Payees.html'
/**
 * Replies are made by functions, since the body of a `Response` can be read once and both rounds
 * of a case need a fresh one.
 */
const missing = () => new Response('Not found', { status: 404 })
const hostPage = () => new Response('<!doctype html><title>Bank</title><body><div id=app></div>')
/**
 * The last two rows share this rejection: on a phone it leads to English, elsewhere the failure
 * itself comes out.
 */
const lost = () => Promise.reject(new TypeError('Failed to fetch'))

it.each<
  [what: string, own: () => Response | Promise<Response>, isOnPhone: boolean, shown: string | undefined]
>([
  ['the language has its own', () => new Response('<p>नमस्ते</p>'), false, '<p>नमस्ते</p>'],
  ['it is missing', missing, false, '<p>Hello</p>'],
  ['the server answers with the host page', hostPage, false, '<p>Hello</p>'],
  ['the phone has no such file', lost, true, '<p>Hello</p>'],
  ['the connection is lost', lost, false, undefined],
])(
  'reads help in the first language, or in English, where there is none in the customer’s: %s',
  async (_what, own, isOnPhone, shown) => {
    const files: Record<string, () => Response | Promise<Response>> = {
      [OWN]: own,
      [ENGLISH]: () => new Response('<p>Hello</p>'),
    }
    vi.stubGlobal('fetch', async (path: string) => files[path]!())
    // The customer's language may be the first one itself.
    for (const first of ['en', 'hi'])
      expect(await readHelp(OWN, first, isOnPhone).catch(() => undefined)).toBe(shown)
  },
)
