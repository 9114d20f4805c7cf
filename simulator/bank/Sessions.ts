import { randomBytes } from 'node:crypto'
import { noteActivity } from './activities/activities'
import { Refusal, type OpenCall } from './adapter'
import type { Request } from './authorisation'
import type { Customer } from './customers'
import type { Challenge } from './signIn/stepUp'

const IDLE_LIMIT = 5 * 60 * 1000

/** The codes with which the app leaves a session that is over. */
export const IDLE = 101
const SIGNED_IN_ELSEWHERE = 105
const OUT_OF_STEP = 109

type EndCode = typeof IDLE | typeof SIGNED_IN_ELSEWHERE | typeof OUT_OF_STEP

export interface Session {
  readonly sessKey: string
  /** Who has signed in, and when they did so before. */
  readonly user: Customer
  readonly previousSignIn: Date
  /** Whose accounts the session is about: the user's own, the company's, or those of a linked profile. */
  customer: Customer
  isSignedIn: boolean
  lastUsed: number
  /** All request tokens, the oldest first, with what the app was shown in the same reply. Nothing stands for old ones. */
  tokens: Map<string, Shown | undefined>
  challenge?: Challenge
  /** What the customer has last asked for, and has to authorise. */
  request?: Request
  /** The request whose result the next reply tells. */
  tells?: Request
  endCode?: EndCode
}

/** What was open when the app got a token. A request that comes with it can confirm or answer that, and nothing newer. */
export type Shown = Pick<Session, 'request' | 'challenge' | 'tells'>

export class Sessions {
  private readonly all = new Map<string, Session>()

  /** Begins a session that can do no more than answer a challenge until the customer is signed in. */
  begin(user: Customer): Session {
    const session: Session = {
      sessKey: randomBytes(16).toString('hex'),
      user,
      previousSignIn: user.lastSignIn,
      customer: user.worksFor ?? user,
      isSignedIn: false,
      lastUsed: Date.now(),
      tokens: new Map(),
    }
    this.all.set(session.sessKey, session)
    return session
  }

  /** Signs the customer in, which ends the session that the customer had before. */
  signIn(session: Session): void {
    for (const other of this.all.values()) {
      if (other.isSignedIn && other.user === session.user) other.endCode ??= SIGNED_IN_ELSEWHERE
    }
    session.isSignedIn = true
    noteActivity(session.user, 'Login')
  }

  end(sessKey: string): void {
    const session = this.all.get(sessKey)
    if (session?.isSignedIn && !session.endCode) noteActivity(session.user, 'Logout')
    this.all.delete(sessKey)
  }

  find(sessKey: string): Session | undefined {
    return this.all.get(sessKey)
  }

  /** The app has received the reply that brought this token, and the result in it. */
  noteArrival(sessKey: string, token = ''): void {
    const told = this.all.get(sessKey)?.tokens.get(token)?.tells
    if (told) told.hasArrived = true
  }

  /** The app answers a password challenge without naming its session: the request token tells which it is. */
  keyOfPasswordChallenge(token = ''): string {
    const isAsked = ({ challenge, tokens }: Session) =>
      challenge?.action === 'PASSWORD_CHALLENGE' && tokens.has(token)
    return [...this.all.values()].find(isAsked)?.sessKey ?? ''
  }

  /** A request begins to arrive. However long a slow line takes, the customer is there. */
  awaitRequest(sessKey: string): void {
    const session = this.all.get(sessKey)
    if (session && !isIdle(session)) session.lastUsed = Infinity
  }

  /** Gives a request its session, which it keeps alive. Fails when that is over, or when the request comes too late. */
  continue(call: OpenCall): Session {
    const token = call.fields.mbparam
    const session = this.all.get(call.sessKey)
    if (!session) throw sessionEnd(IDLE)
    if (isIdle(session)) session.endCode ??= IDLE
    if (token && !session.tokens.has(token)) session.endCode ??= OUT_OF_STEP
    if (session.endCode) throw sessionEnd(session.endCode)
    session.lastUsed = Date.now()
    call.session = session
    if (token) call.shown = acceptToken(session, token)
    // The app has none when its last request was refused on the way, by a server that knows no tokens.
    call.shown ??= session
    return session
  }

  /** Continues a session for a request that only a signed-in customer may make. */
  continueSignedIn(call: OpenCall): Session {
    const session = this.continue(call)
    if (!session.isSignedIn) throw sessionEnd(IDLE)
    return session
  }
}

const isIdle = ({ lastUsed }: Session) => Date.now() - lastUsed > IDLE_LIMIT

const sessionEnd = (errorCode: EndCode) => new Refusal({ errorCode, genericErrorMsg: '' })

/**
 * Requests that go out together carry the same token. A newer one makes those before it worthless: the customer has gone
 * on since, and stays signed in.
 */
function acceptToken({ tokens }: Session, token: string): Shown {
  const shown = tokens.get(token)
  if (!shown) throw new Refusal('This request has come too late, and was not carried out.')
  for (const older of tokens.keys()) {
    if (older === token) break
    tokens.set(older, undefined)
  }
  return shown
}

export function newToken(session: Session): string {
  const token = randomBytes(8).toString('hex')
  const { request, challenge, tells } = session
  session.tokens.set(token, { request, challenge, tells })
  session.tells = undefined
  return token
}
