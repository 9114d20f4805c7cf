import messageList from 'virtual:stub-table'
import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { readReply } from '@/processors/engine/readReply'
import type { AdapterRequest } from '@/utils/connection/messages'
import { phoneStorage } from '@/utils/store/phoneStorage'
import { UIStubsService } from './UIStubsService'

/** A canned reply comes after the call that asked for it, as the bank's would. */
const DELAY = 200

/** At the start: whether the stubs answer in this run. */
export function chooseStubMode(root: RootScope, services: Uses<'UIStubsService'>): void {
  root.isStubbedVersion = root.devMode && phoneStorage.get('isStubbed') === 'true'
  services.UIStubsService ??= new UIStubsService(root, messageList)
}

/** Answers a request in place of the connection, and keeps track of who is signed in as that does. */
export async function askStubs(
  root: RootScope,
  services: Uses<'UIStubsService'>,
  request: AdapterRequest,
): Promise<unknown> {
  await new Promise(resolve => setTimeout(resolve, DELAY))
  const { adapter } = request
  const canned = services.UIStubsService?.getResponse(request) ?? {
    errorMsg: `The stub table has no reply for ${adapter}.`,
  }
  // A copy: pages write into what they are given.
  const answer: unknown = JSON.parse(JSON.stringify(canned))
  if (adapter === 'AuthenticationService' && readReply(answer, root.appLiterals, true).kind === 'result')
    root.isUserLoggedIn = true
  if (adapter === 'LogoutService') root.isUserLoggedIn = false
  return answer
}
