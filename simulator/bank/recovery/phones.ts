import { Refusal } from '../adapter'
import type { Customer } from '../customers'
import { perCustomer } from '../state'

/** The phones that are bound to a customer, by the ids that they give themselves. */
export const boundPhonesOf = perCustomer(() => ({
  /** With a password the customer signs in from bound phones, and from no other. */
  areNeeded: false,
  ids: new Set<string>(),
}))

export function refuseUnboundPhone(customer: Customer, devId = ''): void {
  const { areNeeded, ids } = boundPhonesOf(customer)
  if (!areNeeded || ids.has(devId)) return
  throw new Refusal('This phone is not bound to your user ID yet. Choose “Device Bind” below to bind it.')
}
