import type { ResponseRecord } from '../../src/utils/connection/messages'
import { noteRequest } from './activities/activities'
import { Refusal, type Adapter, type Call, type Fields, type OpenCall } from './adapter'
import type { Matter } from './approvals/matters'
import { offerRules, readChoice, type Choice, type RuleId } from './approvals/rules'
import { letWait, outcomeOf } from './approvals/waiting'
import type { Customer } from './customers'
import { askForNewPasswords } from './passwords/expiry'
import { proofs, TRIES, type ProofKind } from './proofs'
import { noteDeed, tellOfDeed } from './repeats'
import { ENVELOPE } from './wire'
import type { Session } from './Sessions'

/** A transaction's own authorisations, each with the proof that it takes. */
const MODES = { 'SMS OTP': 'SMS_OTP', 'Transaction Password': 'Transaction Password' } as const

/** Something that the bank does only when the customer has authorised it. */
export interface Request {
  /** Only the adapter that `authorises` this kind carries it out. */
  kind: string
  /** Empty for what takes no proof. */
  auth: keyof typeof MODES | ''
  /** Whose approvers decide. Without it those of the customer, if it is a company. */
  company?: Customer
  /** The rules that a company's user chooses from: one director, unless others are named. */
  rules?: RuleId[]
  /** What a company's approvers see of it. Only a name where nobody has to approve, as with their own decisions. */
  matter: Matter | string
  /** All that came with the call that asked for it, unless some of that is new each time. */
  asked?: Fields
  /**
   * Whether it still holds, so that the same again would be done on top of it. Without this, payments do. Other requests
   * don't count: a setting can be made twice, and what is in a list can't be put there again.
   */
  stands?(): boolean
  /** Reads what the customer could still change at the confirmation. May refuse, and is then asked again. */
  takeChanges?(call: Call): void
  /** Does what was asked for, and says so. May still refuse. The call is the one that has brought the proofs. */
  carryOut(call: Call): string
  /** The records in which the app looks for the bank's words. Nothing is done yet while approvers are waited for. */
  answer(words: string, isDone: boolean): ResponseRecord[]
  /** For what the customer can follow: a company's approvers are now waited for, and may reject it later. */
  onWait?(reference: string): void
  onRejection?(): void
  /** The confirmation, which another adapter `confirms`, asks for all but the code: that has a page of its own. */
  isCodeLater?: boolean
  /** The page that asks for the code does so because the confirmation's reply names it. */
  namesCode?: boolean
  /** The proof that a confirmation takes whose code is asked for later. */
  confirmedBy?: 'Transaction Password'
  /** What came with a confirmation whose code is asked for later. */
  confirmed?: { choice?: Choice }
  wrongTries?: number
  /** What the bank has answered once it was carried out, or waits for its approvers. */
  result?: ResponseRecord[]
  /** The app has shown by a later request that this has reached it. */
  hasArrived?: boolean
}

/** The proof that the confirmation itself takes. */
const firstProofOf = ({ auth, isCodeLater, confirmedBy }: Request) =>
  isCodeLater ? (confirmedBy ?? '') : auth

/** What a customer proves beside the first proof. Nobody is asked for the same thing twice. */
function secondProofOf({ secondProof }: Customer, request: Request): ProofKind | undefined {
  const taken: string[] = [request.auth, firstProofOf(request)].map(auth => auth && MODES[auth])
  return secondProof && taken.includes(secondProof) ? undefined : secondProof
}

const needsApproval = ({ customer }: Session, { matter, company = customer }: Request): boolean =>
  company.approvers !== undefined && typeof matter !== 'string'

/**
 * Holds a request until it is authorised, in place of any earlier one. Answers the records that ask for that: the
 * details with the proofs that are wanted, and for a company its rules after them.
 */
export function askToAuthorise(call: Call, request: Request, details: ResponseRecord = {}): ResponseRecord[] {
  const { session } = call
  const auth = firstProofOf(request)
  if (auth === 'Transaction Password' && session.user.expired?.includes('transactionPassword')) {
    askForNewPasswords(call, session.user, ['transactionPassword'])
  }
  request.asked ??= call.fields
  // What can still change is compared when it is settled.
  if (!request.takeChanges) tellOfDeed(session, request)
  session.request = request
  const asking: ResponseRecord = { ...details, auth }
  const second = secondProofOf(session.user, request)
  if (second) {
    asking.authorization_action = second
    asking.actionDetails = [{ params: proofs[second].params(session.user) }]
  }
  return needsApproval(session, request) ? [asking, offerRules(session, request)] : [asking]
}

function checkProofs({ session, fields }: Call, request: Request, auth = request.auth): void {
  const second = request.confirmed ? undefined : secondProofOf(session.user, request)
  const given: [ProofKind, string?][] = auth ? [[MODES[auth], fields.Mode]] : []
  if (second) given.push([second, second === 'SECURITY_QUESTIONS' ? fields.answers : fields.RSAorOTP])
  const [wrong] = given.find(([kind, text = '']) => !proofs[kind].isRight(text, session.user)) ?? []
  if (!wrong) return
  request.wrongTries = (request.wrongTries ?? 0) + 1
  const { name } = proofs[wrong]
  if (request.wrongTries < TRIES) throw new Refusal(`The ${name} is not right. Please try again.`)
  session.request = undefined
  throw new Refusal(`The ${name} was wrong ${TRIES} times. Please go back and start again.`)
}

/**
 * The request that the customer has confirmed: what was on screen, and never one that was only looked at since. Whose
 * result was lost may still ask for it.
 */
function openRequest({ session, shown }: Call, kinds: string[]): Request {
  const request = shown?.request
  const isLost = request?.result && !request.hasArrived
  if (!request || !(request === session.request || isLost) || !kinds.includes(request.kind)) {
    throw new Refusal('This request is no longer open. Please go back and start again.')
  }
  return request
}

export const choiceIn = ({ session, fields }: Call, request: Request): Choice | undefined =>
  needsApproval(session, request) ? readChoice(session, request, fields) : undefined

/** Carries out what is authorised. With a choice of approvers it waits for them. */
export function settle(call: Call, request: Request, choice: Choice | undefined): ResponseRecord[] {
  const approval = choice && letWait(call, request, choice)
  const done = approval ? '' : request.carryOut(call)
  const tell = () => (approval ? outcomeOf(approval) : done)
  noteRequest(call.session.user, request.matter, tell)
  noteDeed(call.session, { request, approval, tell })
  request.result = request.answer(tell(), !choice)
  return tellResult(call, request)
}

/** What has come of a request. The bank finds out whether this reaches the app. */
export function tellResult({ session }: Call, request: Request): ResponseRecord[] {
  session.tells = request
  return request.result ?? []
}

/** Which kinds of requests an adapter takes the confirmation of, and which ones it carries out. */
const confirmedKinds = new WeakMap<Adapter, string[]>()
const authorisedKinds = new WeakMap<Adapter, string[]>()

export const takesConfirmation = (adapter: Adapter, { kind }: Request) =>
  confirmedKinds.get(adapter)?.includes(kind)
export const carriesOut = (adapter: Adapter, { kind }: Request) =>
  authorisedKinds.get(adapter)?.includes(kind)

/** The adapter that takes the confirmation of a request whose code is asked for later, and sends that code. */
export function confirms(...kinds: string[]): Adapter {
  const adapter: Adapter = call => {
    const request = openRequest(call, kinds)
    if (!request.confirmed) {
      const choice = choiceIn(call, request)
      checkProofs(call, request, firstProofOf(request))
      request.confirmed = { choice }
    }
    // The next page asks for the code where it is told to. Any other has a field for it.
    return [{ message: 'An OTP was sent.', ...(request.namesCode && { auth: request.auth }) }]
  }
  confirmedKinds.set(adapter, kinds)
  return adapter
}

function carryOut(call: Call, request: Request): ResponseRecord[] {
  if (request.confirmedBy && !request.confirmed) throw new Refusal('Please confirm your request first.')
  if (request.takeChanges) {
    request.takeChanges(call)
    tellOfDeed(call.session, request)
  }
  const { choice } = request.confirmed ?? { choice: choiceIn(call, request) }
  checkProofs(call, request)
  return settle(call, request, choice)
}

/**
 * The adapter that carries out a request of one of these kinds, once: who asks again, because the reply was lost, gets
 * the same result, whatever proofs come with it. What a company's user asks for waits for the approvers.
 */
export function authorises(...kinds: string[]): Adapter {
  const adapter: Adapter = call => {
    const request = openRequest(call, kinds)
    return request.result ? tellResult(call, request) : carryOut(call, request)
  }
  authorisedKinds.set(adapter, kinds)
  return adapter
}

/** What a confirmation says again of its request must be what the bank has looked at, but for what is new each time. */
export function checkRepeated(adapter: Adapter, { shown, fields }: Call): void {
  const request = shown?.request
  if (!request?.asked || request.takeChanges || !carriesOut(adapter, request)) return
  const changed = Object.entries(request.asked).find(
    ([name, value = fields[name]]) =>
      !ENVELOPE.includes(name) && fields[name] !== undefined && fields[name] !== value,
  )
  if (changed) throw new Refusal(`The confirmation says something else: ${changed[0]}.`)
}

/** Sends the code once more. It stays the same. */
export function sendNewCode(call: OpenCall): ResponseRecord[] {
  call.bank.sessions.continue(call)
  return [{ message: 'A new OTP was sent.' }]
}
