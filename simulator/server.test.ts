// @vitest-environment node
import { get } from 'node:http'
import { afterAll, beforeAll, describe, expect, it } from 'vitest'
import { startServer, type Simulator } from './server'
import { startWithSmallApp } from './testing'

let simulator: Simulator
// One server is shared by the tests below, so none of them may leave it changed.
beforeAll(async () => {
  simulator = await startWithSmallApp({ buildKind: 'MPIN' })
})
afterAll(() => simulator.close())

const read = async (path: string, headers = {}) => {
  const response = await fetch(simulator.url + path, { headers })
  return { status: response.status, headers: response.headers, text: await response.text() }
}

/** The status of a path that is sent as it stands: `fetch` would tidy it up. */
const statusOf = (path: string) =>
  new Promise<number | undefined>((resolve, reject) => {
    // `resume` discards the body, which would otherwise hold the connection, and returns the
    // response for its status.
    get({ port: new URL(simulator.url).port, path }, response => resolve(response.resume().statusCode)).on(
      'error',
      reject,
    )
  })

describe('the files of the app', () => {
  it('travel compressed, and only when they have changed', async () => {
    const { headers, text } = await read('/', { 'Accept-Encoding': 'gzip, br' })
    expect(text).toContain('Dravelin Bank')
    expect(headers.get('content-encoding')).toBe('br')
    // `fetch` has already unpacked the text, whereas the header gives the compressed size, so this
    // compares the two.
    expect(Number(headers.get('content-length'))).toBeLessThan(text.length / 4)
    expect(headers.get('cache-control')).toBe('no-cache')
    // "no-cache" lets a browser keep the page but has it ask each time; sending the tag back must
    // therefore save the transfer.
    expect((await read('/', { 'If-None-Match': headers.get('etag') })).status).toBe(304)
  })

  it('are kept for good when their names change with them', async () => {
    // The name carries a hash of the content, so changed content gets another name and the old one
    // never has to be asked for again.
    const { headers } = await read('/assets/index-Bc3dE_f9.js')
    expect(headers.get('cache-control')).toContain('immutable')
    expect(headers.get('content-type')).toContain('text/javascript')
  })

  // Covers climbing out of the folder, plainly and encoded, an absolute path, a folder, a null
  // character and a missing file. The server decodes a path before looking it up, so the decoded
  // form has to be refused as well.
  it.each(['/../package.json', '/..%2f..%2fetc%2fpasswd', '//etc/passwd', '/assets', '/%00', '/missing.js'])(
    'do not include %s',
    async path => expect(await statusOf(path)).toBe(404),
  )

  it('name the bank beside them and the kind of sign-in', async () => {
    const { text: connection } = await read('/bridgebuild/bridgeProps.json')
    // The port is chosen at the start, so the address is compared with that of the running
    // simulator.
    expect(JSON.parse(connection)).toMatchObject({ CONTEXT_URL: `${simulator.url}/middleware` })
    const { text: configuration } = await read('/mobileAppConfig.json')
    expect(JSON.parse(configuration)).toMatchObject({
      appConfigParams: [{ BUILD_TYPE: 'OTP' }, { BUILDTYPE: 'MPIN' }],
      appDetails: { appVersion: '1.0.0' },
    })
  })

  it('play a phone only when the address asks for one', async () => {
    // The script's address is read from the page, because the server plays a phone only if that
    // request names one too. This also checks that the page passes the choice on.
    const scriptOf = async (page: string) => /src="(.*?)"/.exec((await read(page)).text)![1]!
    expect((await read(`/${await scriptOf('/')}`)).text).toBe('')
    expect((await read(`/${await scriptOf('/?phone=ios')}`)).text).toContain('deviceready')
  })
})

it('puts nothing but numbers from an address into the page of directions', async () => {
  const { text } = await read('/maps/directions?saddr=10.7<b>,76.6<script>&daddr=10.8,76.6')
  // From 10.7 to 10.8 is a tenth of a degree of latitude, about 11.1 km, on an unchanged
  // longitude. So the numbers survive while the tags around them are dropped.
  expect(text).toContain('Head north for 11.1 km')
  expect(text).not.toMatch(/7<b>|<script/)
  expect(await statusOf('/maps/directions?daddr=nowhere')).toBe(404)
})

describe('a start that fails', () => {
  it('says that the port is taken', async () => {
    // The shared simulator still holds this port.
    const port = Number(new URL(simulator.url).port)
    await expect(startWithSmallApp({ port })).rejects.toThrow(`Port ${port} is taken`)
  })

  it('says that the app is not built', async () => {
    // The check for the built app comes before the server listens, so nothing has to be closed
    // here.
    await expect(startServer({ port: 0, folder: '/nowhere' })).rejects.toThrow('npm run build')
  })
})
