import { afterEach, expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'

afterEach(() => delete window.cordova)

/** What the phone's authenticator answers, and what becomes of the customer. */
async function answerUserId(whereToNavigate: string, phone?: { status: boolean; clientID: string }) {
  const { root, page } = await startedContext(['register'])
  const events = vi.spyOn(page, 'setEvent').mockReturnValue()
  const messages = vi.spyOn(root, 'showAlertReturnSamePage').mockReturnValue()
  const exec = vi.fn((success: (answer: unknown) => void, failure: (error: unknown) => void) =>
    phone ? success(phone) : failure('out of order'),
  )
  window.cordova = { exec } as unknown as typeof window.cordova
  root.register.loginModel.userId = 'retail'
  root.register.responseExistingUser([{ whereToNavigate }])
  await vi.waitUntil(() => !root.showProcessingOverlay)
  const { isActivation, client_Id } = root.register
  const [request] = exec.mock.calls as unknown[][]
  return {
    events: events.mock.calls.flat(),
    messages: messages.mock.calls.length,
    isActivation,
    client_Id,
    asked: request?.slice(2),
  }
}

const ASKED = ['VAzor', 'userExist', [{ userID: 'retail' }]]
const ACTIVATES = { events: ['onNavToAppActivation'], messages: 0, isActivation: 'true', asked: ASKED }

it('activates the phone, whether it knows the user or not', async () => {
  expect(await answerUserId('Activation', { status: true, clientID: 'A1' })).toEqual({
    ...ACTIVATES,
    client_Id: 'A1',
  })
  expect(await answerUserId('Activation', { status: false, clientID: '' })).toEqual({
    ...ACTIVATES,
    client_Id: '',
  })
})

it('stays with one message when the phone fails, and with none where the password is wanted', async () => {
  expect(await answerUserId('Activation')).toMatchObject({ events: [], messages: 1 })
  expect(await answerUserId('Password')).toMatchObject({ events: [], messages: 0, asked: undefined })
})
