/*
 * Puts refusals of many shapes between the app and the simulated bank and checks that the app
 * believes them. One helper replaces the whole answer of an adapter, the other keeps the real
 * session key and swaps the rest. The first test sends a payment again and again from the same
 * confirmation page, the second watches which refusals end the session.
 */
import type { Request, Route } from 'playwright-core'
import { expect, it } from 'vitest'
import type { ServerReply } from '../src/utils/connection/messages'
import { useApp } from './app'
import { page } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
  enterTransfer,
  fillIn,
  openInProfile,
  PASSWORD,
  seesHeading,
  submit,
  takeMessage,
  tap,
} from './words'

const app = useApp()

/** The bank, or the server in front of it, answers an adapter so from now on. */
const answerWith = (adapter: string, answer: (route: Route) => Promise<object>) =>
  page.route(/middleware|api.invoke/, async route => {
    // Passing other requests on to the handlers set before lets replacements for several adapters
    // stand side by side.
    if (!route.request().postData()?.includes(adapter)) return route.fallback()
    await route.fulfill({ json: await answer(route) })
  })

/** In the session, which goes on. */
const refuse = (adapter: string, record: object) =>
  answerWith(adapter, async route => {
    // The request does reach the server, because the session goes on only with the key from its
    // real reply.
    const reply = (await (await route.fetch()).json()) as Required<ServerReply>
    return { ...reply, responsesList: [{ sessKey: reply.responsesList[0]!.sessKey, ...record }] }
  })

/**
 * Every refusal with this list also carries words of success, which the app must not show.
 */
const responsesList = [{ message: 'The money is sent.' }]
const marked = { isSuccessful: 'false', error: 'Declined', responsesList }
/**
 * Here the error stands in the second record, so reading the first alone would miss it.
 */
const told = { responsesList: [{}, { errorMessage: 'Declined' }] }
const result = (invocationResult: object) => ({
  invocationResult: { isSuccessful: true, ...invocationResult },
})

it.each([
  ['', [marked, { ...marked, isSuccessful: false }, { ...marked, isSuccessful: 'FALSE' }, told]],
  [
    '/mobilefirst/',
    [
      result({ response: told }),
      result({ response: marked }),
      result({ response: JSON.stringify(marked) }),
      result({ response: { responsesList }, isSuccessful: 'False', error: 'Declined' }),
    ],
  ],
])(
  'a payment that is refused never looks as if it were done, in whatever form (%s)',
  async (host, replies) => {
    await app.signIn('retail', host)
    await enterTransfer({
      'Transfer type': 'NEFT',
      From: 'Harvest - 501004475538',
      To: 'Amma - 30771204558',
      Amount: '75',
    })
    await submit()
    for (const reply of replies) {
      // Playwright asks the newest handler first, so each reply takes over from the one before
      // without removing it.
      await answerWith('FundsTransferSubmitService', async () => reply)
      await authorise(PASSWORD)
      expect(await takeMessage()).toBe('Declined')
      await seesHeading('Check and confirm')
    }
  },
)

it('signs nobody out but by the OK of the message that says so', async () => {
  await app.takePhone()
  // The dashboard asks for it by itself, and nobody is told.
  await refuse('LoadProfilePicService', { errorMessage: 'Old', errorCode: 101, forceLoginPassword: 'TRUE' })
  const isPhoto = (request: Request) => request.postData()?.includes('LoadProfilePicService') ?? false
  // Waiting starts before the sign-in, or the request could finish unnoticed.
  const photo = page.waitForEvent('requestfinished', isPhoto)
  await app.signIn()
  await photo
  await openInProfile('My activities')
  await tap('Search')
  await fillIn({ From: '10-03-2025', To: '09-03-2025' })
  await submit()
  // The form still answers, so the refused photo has not ended the session.
  expect(await takeMessage()).toContain('first day')
  await seesHeading('Search activities')

  // The flag is a text, and a text that isn't empty counts as true in JavaScript, so 'FALSE' has
  // to be compared and not just tested.
  await refuse('GetPayeeListService', { errorMessage: 'Closed', forceLoginPassword: 'FALSE' })
  await chooseInMenu('Payees')
  expect(await takeMessage()).toBe('Closed')
  await seesHeading('Search activities')

  await refuse('GetPayeeListService', { genericErrorMsg: '', errorCode: 109 })
  await chooseInMenu('Payees')
  expect(await takeMessage()).toContain('log in again')
  await button('Log in').waitFor()
})
