/*
 * Runs the plain connection against a stubbed `fetch`, which serves the connection properties, and
 * stubbed posts, which stand for the middleware. The tests follow a request out and its reply
 * back, the messages of failed requests, and the refusal to start when a certificate is to be
 * pinned.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import { texts } from '@tests/fixtures/engine'
import { answerPosts, type Post } from '@tests/fixtures/posts'
import { MbaasHelperFactory } from './MbaasHelperFactory'

const request = { adapter: 'PayService', procedure: 'processRequest' as const, parameters: ['{"to":"A&B"}'] }

/**
 * Without `responsesList` each post is rejected, as if no server could be reached.
 */
async function connect(responsesList?: object[], certPinning: unknown = 'N') {
  const { root, services } = await startedContext()
  const posts: Post[] = []
  vi.stubGlobal('fetch', async () => Response.json({ CONTEXT_URL: '/middleware', certPinning }))
  answerPosts(async post => {
    posts.push(post)
    return responsesList
      ? Response.json({ isSuccessful: 'true', responsesList })
      : Promise.reject(new TypeError())
  })
  const connection = MbaasHelperFactory(root, services)
  await connection.init()
  return { connection, posts }
}
// Takes the stubbed `fetch` away again, so it doesn't reach the next test.
afterEach(() => void vi.unstubAllGlobals())

it('posts the request whole, and brings the reply', async () => {
  const { connection, posts } = await connect([{ message: 'Paid' }])
  expect(JSON.stringify(await connection.invokeService(request))).toContain('Paid')
  // The `&` in the parameters would cut the form field short if it weren't encoded. Getting an
  // equal request back proves that it was.
  expect(JSON.parse(new URLSearchParams(posts[0]!.body).get('parameters')!)).toEqual(request)
})

// The first row has its error behind a clean record, the second has an error without a text, and
// the third gets no reply.
it.each([
  [[{}, { errorMessage: 'Closed' }, { errors: [] }], 'Closed'],
  [[{ errors: [{}] }], texts.INT_SYS_ERROR],
  [undefined, 'We are unable to connect'],
])('fails for %j', async (records, message) => {
  const { connection } = await connect(records)
  // The rejection is a plain record with `errorMsg`, not an `Error`.
  await expect(connection.invokeService(request)).rejects.toEqual({
    errorMsg: expect.stringContaining(message),
  })
})

it.each(['Y', true, 'on'])('does not go round a pinned certificate: %j', async certPinning =>
  expect(connect([], certPinning)).rejects.toThrow(/pin/i),
)
