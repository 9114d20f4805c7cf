/*
 * Builds a connection object around one address. `init` must succeed first, as it reads that
 * address, and `invokeService` then posts a request, looks for a refusal in the reply and hands a
 * good one to the `ReplyProcessor`. Failures of the request reach the caller as records with
 * `errorMsg`.
 */
import type { RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import type { AdapterRequest, FailureRecord } from '@/utils/connection/messages'
import { readRecord } from '@/utils/connection/records'
import { findRefusal } from '@/utils/connection/refusals'
import { notReached } from './failures'
import { FORM, postPlainly } from './MiddlewareTransport'
import { pinsCertificate, readConnectionProperties } from './properties'
import { ReplyProcessor } from './ReplyProcessor'

const NOT_CONNECTED =
  'We are unable to connect with the server. Check your internet connection and try again.'

/**
 * The barest connection, for a middleware that takes no session in its address and no headers of the phone. It pins no
 * certificate and has no document store. No host page of ours uses it. @forBanks
 */
export function MbaasHelperFactory(root: RootScope, services: Services) {
  const replies = new ReplyProcessor(root, services)
  let address = ''

  return {
    async init(): Promise<void> {
      const properties = await readConnectionProperties()
      // Thrown before the address is set, so `invokeService` goes on failing as not connected.
      if (pinsCertificate(properties)) throw new Error('This connection can’t pin the certificate')
      address = properties.CONTEXT_URL
    },

    async invokeService(request: AdapterRequest) {
      if (!address) throw { errorMsg: NOT_CONNECTED }
      // Taken before the wait, so the reply is processed with the session that sent the request,
      // even if `root.fields` has been replaced meanwhile.
      const session = root.fields
      const text = await postPlainly(address, { parameters: JSON.stringify(request) }, FORM).catch(
        (failure: FailureRecord) => {
          // The two are compared by text. Only the general message for an unreached server is
          // replaced, and a failure that brought its own message passes unchanged.
          throw failure.errorMsg === notReached().errorMsg ? { errorMsg: NOT_CONNECTED } : failure
        },
      )
      // Checked before `process`, so a refused reply never gets there.
      const refusal = findRefusal([readRecord(text)], root.appLiterals.APP)
      if (refusal) throw { errorMsg: refusal.message }
      return replies.process(text, request, session)
    },

    // These members give fixed answers and look at no device.
    setupMbaasConnectivity: () => Promise.resolve(true),
    getEnvironment: () => 'CD',
    isAndroidEnv: () => true,
    isIPhoneEnv: () => false,
    isIPadEnv: () => false,
    getJSONStore: (): Promise<never> => Promise.reject(null),
  }
}
