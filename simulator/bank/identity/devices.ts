import { randomInt } from 'node:crypto'
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { ONE_TIME_PASSWORD } from '../../activations'
import { Refusal, type Fields, type OpenCall } from '../adapter'
import type { Customer } from '../customers'
import { perCustomer, perSession } from '../state'
import { MPIN_RULES, STRENGTH } from './rules'

/** A phone that vouches for its customer. */
export interface Device {
  deviceName: string
  /** By which the bank knows the phone. It gets a new one whenever it is activated. */
  clientId: string
  /** What a phone tells of itself with every request, where the bank has heard it. */
  machineFingerPrint?: string
}

export const MOST_DEVICES = 3

/** The way into the app for who has a user ID, in its own words. */
export const WAY_IN = 'tap “New user” and then “I have a user ID”'

/** For who is refused because of the phone. */
export const HOW_TO_ACTIVATE = `To activate it, ${WAY_IN}.`

/** The phones that are activated for a customer, the first one first. */
export const devicesOf = perCustomer<Device[]>(({ clientId }) =>
  clientId ? [{ deviceName: 'My_phone', clientId }] : [],
)

/** The customer's phone that a request names. */
export const findDevice = ({ clientId }: Fields, customer: Customer): Device | undefined =>
  devicesOf(customer).find(device => device.clientId === clientId)

/** Whether a phone proves itself with its one-time value. The bank then knows it by sight. */
export function vouches(customer: Customer, fields: Fields): boolean {
  const device = findDevice(fields, customer)
  if (!device || fields.otp !== ONE_TIME_PASSWORD) return false
  device.machineFingerPrint = fields.machineFingerPrint
  return true
}

/** Lets a phone bind itself to a customer, in place of what the bank knew it as before. */
interface Licence {
  clientId: string
  former?: Device
  /** The phone has used it. */
  device?: Device
}

const opened = perSession<{ owner?: Customer; licence?: Licence }>(() => ({}))

const isPhoneOf =
  ({ fields }: OpenCall) =>
  ({ clientId, machineFingerPrint }: Device) =>
    clientId === fields.clientId ||
    (machineFingerPrint !== undefined && machineFingerPrint === fields.machineFingerPrint)

/** How many phones the customer uses beside the one that asks. */
export const deviceCounts = (call: OpenCall, customer: Customer) => ({
  userActivatedDeviceCount: devicesOf(customer).filter(device => !isPhoneOf(call)(device)).length,
  maxDeviceCount: MOST_DEVICES,
})

/** What the page of a customer's phones is told. `isLoggedIn` marks the one that asks. */
export const listDevices = (call: OpenCall, customer: Customer) => ({
  deviceDetails: devicesOf(customer).map(device => ({
    deviceName: device.deviceName,
    deviceId: device.clientId,
    isLoggedIn: isPhoneOf(call)(device),
  })),
})

/** Somebody who is not signed in has proved to be the customer, and may see and give up the customer's phones. */
export function openDevices(call: OpenCall, customer: Customer): void {
  call.session ??= call.bank.sessions.begin(customer)
  opened(call.session).owner = customer
}

const sessionOf = (call: OpenCall) => (call.session ??= call.bank.sessions.continue(call))

/** Whose phones a request is about, be it before or after signing in. */
export function deviceOwner(call: OpenCall): Customer {
  const session = sessionOf(call)
  const owner = session.isSignedIn ? session.user : opened(session).owner
  if (!owner) throw new Refusal('Please prove who you are first, and start again.')
  return owner
}

/**
 * Lets the phone's authenticator bind itself to a customer who has proved to be one: what the page for a new MPIN is
 * told. An adapter that answers this leads to `AppActivationSetMPINPage`, and all that follows is done there.
 */
export function offerLicence(call: OpenCall, customer: Customer): ResponseRecord {
  openDevices(call, customer)
  const former = devicesOf(customer).find(isPhoneOf(call))
  // A phone whose customer is signed in is bound already: it stays known by the same one.
  const known = call.session!.isSignedIn ? former?.clientId : undefined
  const clientId = known ?? `DRB-${customer.id}-${randomInt(1e6)}`
  opened(call.session!).licence = { clientId, former }
  return {
    License: [{ userId: customer.userId, custId: customer.id, clientId, seed: String(randomInt(1e9)) }],
    ...deviceCounts(call, customer),
    mpinRules: [MPIN_RULES],
    rules: [STRENGTH],
    deviceName: former?.deviceName,
  }
}

/** Whether the session holds a licence that no phone has used yet. */
export function hasLicence(call: OpenCall): boolean {
  const { licence } = opened(sessionOf(call))
  return licence !== undefined && !licence.device
}

/** The phone has bound itself, and vouches for the customer from now on. Who tells it twice has one phone more, not two. */
export function takeDevice(call: OpenCall, deviceName: string): Device {
  const { owner, licence } = opened(sessionOf(call))
  if (!owner || !licence) throw new Refusal('This activation is no longer open. Please start again.')
  if (licence.device) return licence.device

  const devices = devicesOf(owner)
  const at = licence.former ? devices.indexOf(licence.former) : -1
  if (at < 0 && devices.length >= MOST_DEVICES) throw new Refusal(`You already use ${MOST_DEVICES} phones.`)
  const { clientId } = licence
  licence.device = { deviceName, clientId, machineFingerPrint: call.fields.machineFingerPrint }
  devices.splice(at < 0 ? devices.length : at, 1, licence.device)
  return licence.device
}
