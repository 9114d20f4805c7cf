/*
 * Replaces the global `fetch` in each test and checks what becomes of a call: the address made of
 * service and data, and the response or rejection made of the answer.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { HTTPMiddlewareImpl } from './HTTPMiddlewareImpl'

const service = { protocol: 'https', host: 'ads.example', port: 443, apiEndpoint: '/v1/ads' }
const connector = new HTTPMiddlewareImpl({ Logger: { info: vi.fn() } as never })

afterEach(() => void vi.unstubAllGlobals())

describe('a call of an external server', () => {
  it('puts the port and all values into the address, whatever the method', async () => {
    const send = vi.fn(async () => Response.json({ advertisements: [] }))
    vi.stubGlobal('fetch', send)
    // `none` is left out of the query, and the list goes as JSON text. In 'Āgra & Co' the spaces
    // become + and the Ā its two UTF-8 bytes, %C4%80.
    const data = { city: 'Āgra & Co', none: undefined, analytics: [{ id: 1 }] }
    const response = await connector.invokeService({ service, method: 'POST', data })
    expect(response).toEqual({ status: 200, data: { advertisements: [] } })
    expect(send).toHaveBeenCalledWith(
      'https://ads.example:443/v1/ads?city=%C4%80gra+%26+Co&analytics=%5B%7B%22id%22%3A1%7D%5D',
      { method: 'POST' },
    )
  })

  // The body 'gone' is no JSON and so stays text.
  it.each([
    [async () => new Response('gone', { status: 410 }), { status: 410, data: 'gone' }],
    [() => Promise.reject(new TypeError('offline')), { status: 0, data: null }],
  ])('is rejected with the response of the failure', async (answer, failure) => {
    vi.stubGlobal('fetch', answer)
    await expect(connector.invokeService({ service, method: 'GET', data: {} })).rejects.toEqual(failure)
  })
})
