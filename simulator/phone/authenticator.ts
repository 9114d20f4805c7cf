import { CLIENT_IDS, MPIN, ONE_TIME_PASSWORD } from '../activations'
import type { Actions } from './bridge'
import { failOn, hasTrouble } from './troubles'

interface Activation {
  clientID: string
  mpin: string
  /** The MPIN before, while the phone doesn't know whether the bank has taken the new one. */
  former?: string
}

/** Every action is given some of these. */
interface Request {
  userID: string
  userMPIN: string
  clientID: string
  seed: string
  oldPin: string
  newPin: string
}

/** Where the phone keeps, under its user id, what it knows of each customer. No app could read it there. */
const KEY = 'simulated phone: activations'

/** The bank finds out that the MPIN was wrong: the phone itself can't tell. */
const WORTHLESS = '000000'

const asBought = () =>
  Object.fromEntries(
    Object.entries(CLIENT_IDS).map(([userID, clientID]) => [userID, { clientID, mpin: MPIN }]),
  )

const idOf = (userID: string) => userID.trim().toLowerCase()

function read(): Record<string, Activation | undefined> {
  failOn('authenticator')
  const kept = localStorage.getItem(KEY)
  return kept ? (JSON.parse(atob(kept)) as Record<string, Activation>) : asBought()
}

function write(userID: string, activation: Activation | undefined): void {
  localStorage.setItem(KEY, btoa(JSON.stringify({ ...read(), [idOf(userID)]: activation })))
}

const oneTimeValue = (activation: Activation, mpin: string) =>
  mpin === activation.mpin ? ONE_TIME_PASSWORD : WORTHLESS

/** Binds customers to the phone, and turns an MPIN into a value that the bank accepts once. */
export const authenticator = {
  userExist({ userID }) {
    const activation = read()[idOf(userID)]
    return { status: Boolean(activation), clientID: activation?.clientID ?? '' }
  },

  /** The bank has to have given a licence. */
  active({ userMPIN, userID, clientID, seed }) {
    const status = Boolean(read() && userID && clientID && seed)
    if (status) write(userID, { clientID, mpin: userMPIN })
    return { status }
  },

  login({ userMPIN, userID }) {
    const activation = read()[idOf(userID)]
    return activation
      ? { clientID: activation.clientID, otp: oneTimeValue(activation, userMPIN) }
      : { clientID: '', otp: '' }
  },

  /** Answers nothing when the old MPIN is not right. */
  change({ oldPin, userID, newPin }) {
    const activation = read()[idOf(userID)]
    if (!activation || ![activation.mpin, activation.former].includes(oldPin)) return ''
    const { clientID } = activation
    const needsBank = hasTrouble('unconfirmed')
    write(userID, { clientID, mpin: newPin, former: needsBank ? oldPin : undefined })
    return { changeMPINDone: needsBank ? 'FALSE' : 'TRUE', otp: ONE_TIME_PASSWORD, clientID }
  },

  deleteUser({ userID }) {
    write(userID, undefined)
    return {}
  },
} satisfies Actions<[Request]>
