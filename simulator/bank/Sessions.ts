import { randomBytes } from 'node:crypto'
import { noteActivity } from './activities/activities'
import { Refusal } from './adapter'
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
  /** Request tokens that may still come back, the oldest first, each with the request whose result came with it. */
  tokens: Map<string, Request | undefined>
  challenge?: Challenge
  /** What the customer has last asked for, and has to authorise. */
  request?: Request
  /** The request whose result the next reply tells. */
  tells?: Request
  endCode?: EndCode
}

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
    const request = this.all.get(sessKey)?.tokens.get(token)
    if (request) request.hasArrived = true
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

  /** The session of a request, kept alive by it. Fails when it is over, or when the token is an old one. */
  continue(sessKey: string, token: string | undefined): Session {
    const session = this.all.get(sessKey)
    if (!session) throw sessionEnd(IDLE)
    if (isIdle(session)) session.endCode ??= IDLE
    if (token && !acceptToken(session, token)) session.endCode ??= OUT_OF_STEP
    if (session.endCode) throw sessionEnd(session.endCode)
    session.lastUsed = Date.now()
    return session
  }

  /** Continues a session for a request that only a signed-in customer may make. */
  continueSignedIn(sessKey: string, token: string | undefined): Session {
    const session = this.continue(sessKey, token)
    if (!session.isSignedIn) throw sessionEnd(IDLE)
    return session
  }
}

const isIdle = ({ lastUsed }: Session) => Date.now() - lastUsed > IDLE_LIMIT

const sessionEnd = (errorCode: EndCode) => new Refusal({ errorCode, genericErrorMsg: '' })

/** Requests that go out together carry the same token. A newer one makes those before it worthless. */
function acceptToken({ tokens }: Session, token: string): boolean {
  if (!tokens.has(token)) return false
  for (const older of tokens.keys()) {
    if (older === token) break
    tokens.delete(older)
  }
  return true
}

export function newToken(session: Session): string {
  const token = randomBytes(8).toString('hex')
  session.tokens.set(token, session.tells)
  session.tells = undefined
  return token
}
