/*
 * Tests the handlers of the other realms by playing the server. The fake client keeps each handler
 * it is given, tell sends a challenge to the latest one, and the mocked realm shows whether the
 * handler answered, reported success or gave up.
 */
import { expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import type { ChallengeHandler } from './MobileFirstClient'
import { handleFormRealm, StatusRealmHandler } from './otherRealms'

function newClient() {
  const realm = {
    answer: vi.fn(),
    reportSuccess: vi.fn(),
    reportFailure: vi.fn(),
    isUserAuthenticated: vi.fn(),
  }
  const addChallengeHandler = vi.fn((_name: string, _handler: ChallengeHandler) => realm)
  // Reaches only the handler registered last, so a test must set up its handler before it calls
  // tell.
  const tell = (authStatus: string, authMode?: string) =>
    addChallengeHandler.mock.lastCall![1].handleChallenge({ responseJSON: { authStatus, authMode } })
  return { realm, addChallengeHandler, tell }
}

it('answers with what the customer has typed, and forgets it when the realm is content', async () => {
  const [context, client] = [await startedContext(), newClient()]
  const { fields } = context.root
  Object.assign(fields, { corvaneUserCorporateId: 'retail', corvaneUserPassword: 'secret' })
  new StatusRealmHandler(context, client).customFormChallengeHandler()
  expect(client.realm.answer.mock.lastCall![0].parameters).toEqual(['retail', 'secret'])
  client.tell('complete')
  expect([fields.corvaneUserPassword, client.realm.reportSuccess.mock.calls.length]).toEqual(['', 1])
})

it('asks in the way that the form realm names, and is cancelled only while it asks', () => {
  const client = newClient()
  const model = () => ({ start: vi.fn(), finish: vi.fn() })
  const models = { userForm: model(), mpin: model() }
  handleFormRealm(client, models)
  document.body.innerHTML = '<button id="cancelButton"></button>'
  const cancel = () => document.getElementById('cancelButton')!.click()
  client.tell('required', 'userformauth')
  // Once the realm is content nothing is being asked, so the click that follows must not report a
  // failure.
  client.tell('complete')
  cancel()
  expect([models.userForm.finish.mock.calls.length, client.realm.reportFailure.mock.calls.length]).toEqual([
    1, 0,
  ])
  // The same button counts again while the MPIN is asked for: the one failure expected below comes
  // from this second click.
  client.tell('required', 'mpin')
  cancel()
  expect([models.mpin.start.mock.calls.length, client.realm.reportFailure.mock.calls.length]).toEqual([1, 1])
})
