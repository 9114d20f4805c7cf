import { randomInt } from 'node:crypto'
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { Refusal, type OpenCall } from '../adapter'
import type { Customer } from '../customers'
import { perCustomer, perSession } from '../state'
import { MPIN_RULES } from './rules'

/** A phone that vouches for its customer. */
export interface Device {
  deviceName: string
  /** By which the bank knows the phone. */
  clientId: string
}

export const MOST_DEVICES = 3

/** The phones that are activated for a customer, the first one first. */
export const devicesOf = perCustomer<Device[]>(({ clientId }) =>
  clientId ? [{ deviceName: 'My_phone', clientId }] : [],
)

const offered = perSession<{ customer?: Customer; clientId?: string }>(() => ({}))

/** Lets the phone's authenticator bind itself to a customer: what the page for a new MPIN is told. */
export function offerLicence(call: OpenCall, customer: Customer): ResponseRecord {
  call.session ??= call.bank.sessions.begin(customer)
  const clientId = `DRB-${customer.id}-${randomInt(1e6)}`
  Object.assign(offered(call.session), { customer, clientId })
  return {
    License: [{ userId: customer.userId, clientId, seed: String(randomInt(1e9)) }],
    userActivatedDeviceCount: devicesOf(customer).length,
    maxDeviceCount: MOST_DEVICES,
    mpinRules: [MPIN_RULES],
  }
}

/** The phone has bound itself: from now on it vouches for the customer. */
export function takeDevice({ session }: OpenCall, deviceName: string): Device {
  const { customer, clientId } = session ? offered(session) : {}
  if (!customer || !clientId) throw new Refusal('This activation is no longer open. Please start again.')
  const devices = devicesOf(customer)
  if (devices.length >= MOST_DEVICES) throw new Refusal(`You already use ${MOST_DEVICES} phones.`)
  const device = { deviceName, clientId }
  devices.push(device)
  offered(session!).clientId = undefined
  return device
}
