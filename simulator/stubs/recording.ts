import type { ResponseRecord, ServerReply } from '../../src/utils/connection/messages'
import { tellsOfError } from '../../src/utils/connection/records'
import { ONE_TIME_PASSWORD } from '../activations'
import { adapters, features, isAdapter, type AdapterName } from '../bank/adapters'
import { carriesOut, takesConfirmation, type Request } from '../bank/authorisation'
import { Bank } from '../bank/Bank'
import type { Customer } from '../bank/customers'
import type { Feature, Visit } from '../bank/Feature'
import { TRANSACTION_PASSWORD } from '../bank/proofs'
import { textFields } from '../bank/wire'

/** One request and what the bank has answered. */
export interface Recorded {
  adapter: AdapterName
  fields: object
  reply: ServerReply & { responsesList: [ResponseRecord, ...ResponseRecord[]] }
}

const namesIn = (some: Feature['adapters']) => Object.keys(some) as AdapterName[]

const authorisationOf = (auth: Request['auth'], { approvers }: Customer) => ({
  Mode: auth === 'SMS OTP' ? ONE_TIME_PASSWORD : TRANSACTION_PASSWORD,
  ...(approvers && { ruleId: 'DIRECTOR', approvers: approvers.directors[0] }),
})

/** Adds what is asked and answered to `recorded`. */
function beginVisit(recorded: Recorded[]): Visit {
  const bank = new Bank()
  const customer = bank.customer('retail')
  let session = bank.sessions.begin(customer)
  bank.sessions.signIn(session)

  function ask(adapter: string, fields: object = {}): ResponseRecord[] {
    if (!isAdapter(adapter)) throw new Error(`No feature has the adapter ${adapter}, which "stubs" asks for.`)
    const earlier = session.request
    // Every reply has arrived.
    const sent = textFields({ mbparam: [...session.tokens.keys()].at(-1), ...fields })
    // As it would arrive: a reply may hold records that the bank goes on changing.
    const body = JSON.stringify(bank.serve(adapter, { fields: sent }, session.sessKey))
    const reply = JSON.parse(body) as Recorded['reply']
    // A plain table counts as one record.
    reply.responsesList ??= [reply.invocationResult as ResponseRecord]
    const [first] = reply.responsesList
    if (tellsOfError(first) || first.errorCode) {
      throw new Error(`The bank has refused ${adapter}. Ask for it well in its feature's stubs: ${body}`)
    }
    recorded.push({ adapter, fields, reply })

    session = bank.sessions.find(first.sessKey ?? '') ?? session
    const { request } = session
    if (request && request !== earlier) {
      const { company: customer = session.customer } = request
      const those = (takes: typeof carriesOut) =>
        namesIn(adapters).filter(name => takes(adapters[name], request))
      const confirmations = request.isCodeLater ? those(takesConfirmation) : []
      for (const confirm of confirmations) {
        ask(confirm, authorisationOf(request.confirmedBy ?? '', customer))
      }
      for (const submit of those(carriesOut)) ask(submit, authorisationOf(request.auth, customer))
    }
    return reply.responsesList
  }

  const signIn = (userId: string) =>
    void ask('AuthenticationService', { userId, password: bank.customer(userId).password })
  return { bank, customer, ask, signIn }
}

/** What a feature asks of others only prepares the ground. */
function record(feature: Feature): Recorded[] {
  const recorded: Recorded[] = []
  feature.stubs?.(beginVisit(recorded))
  let visit: Visit | undefined
  for (const name of namesIn(feature.adapters)) {
    if (!recorded.some(({ adapter }) => adapter === name)) (visit ??= beginVisit(recorded)).ask(name)
  }
  return recorded.filter(({ adapter }) => adapter in feature.adapters)
}

/** Asks the simulated bank for everything that it does, and gives its replies. Fails when it refuses one. */
export const recordBank = (): Recorded[] => features.flatMap(record)
