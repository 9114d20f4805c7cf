import { Refusal, type OpenCall } from '../adapter'
import type { Customer } from '../customers'
import { refuseUnfit, setPassword } from '../identity/passwords'
import { SMS_RULES, USSD_RULES } from '../identity/rules'
import { perSession } from '../state'
import { CHANNELS, channelsOf, choiceOf, type ChannelCode } from './channels'

/** What a channel can't do without, by the request's own names. */
const SECRETS = [
  { channel: 'S', field: 'smsPassword', called: 'SMS password', digits: SMS_RULES.minLength },
  { channel: 'U', field: 'ussdPin', called: 'USSD PIN', digits: USSD_RULES.pinLength },
] as const

/** What a customer has chosen. Nothing of it counts before the last step. */
interface Change {
  customer: Customer
  added: ChannelCode[]
  dropped: ChannelCode[]
  smsPassword?: string
  ussdPin?: string
  loginPassword?: string
}
const underWay = perSession<{ change?: Change }>(() => ({}))

const codesIn = (text = '') =>
  text.split(',').filter((code): code is ChannelCode => Object.hasOwn(CHANNELS, code))

/** Takes the place of an earlier choice, whose passwords are forgotten. */
export function beginChange({ session, fields }: OpenCall, customer: Customer): Change {
  const own = channelsOf(customer)
  const added = codesIn(fields.selectedChannels).filter(code => !own.includes(code))
  const dropped = codesIn(fields.deselectedChannels).filter(code => own.includes(code))
  if (own.length + added.length === dropped.length) throw new Refusal('Please keep at least one way to bank.')
  return (underWay(session!).change = { customer, added, dropped })
}

/** The choice that a request goes on with, and the passwords that the request brings. */
export function continueChange(call: OpenCall): Change {
  const { change } = underWay(call.session!)
  if (!change) throw new Refusal('Please choose how you want to bank first.')
  return withSecrets(change, call)
}

/** None is kept from one request to the next: the last one brings them all. */
export function withSecrets(change: Change, { fields }: OpenCall): Change {
  for (const { field, called, digits } of SECRETS) {
    const secret = fields[field]
    if (secret && (!/^\d+$/.test(secret) || secret.length !== digits))
      throw new Refusal(`The ${called} must have ${digits} digits.`)
  }
  const { smsPassword, ussdPin, loginPassword } = { ...change, ...fields }
  if (loginPassword) refuseUnfit(change.customer, 'password', loginPassword)
  return { ...change, smsPassword, ussdPin, loginPassword }
}

export function refuseUnfinished(change: Change): void {
  const missing = SECRETS.find(({ channel, field }) => change.added.includes(channel) && !change[field])
  if (missing) throw new Refusal(`Please choose your ${missing.called} first.`)
}

/** Doing it twice changes no more than doing it once. */
export function carryOut(change: Change): void {
  refuseUnfinished(change)
  const { customer, added, dropped, smsPassword, ussdPin, loginPassword } = change
  const channels = new Set([...channelsOf(customer), ...added])
  for (const code of dropped) channels.delete(code)
  // Another change may have been approved meanwhile.
  if (!channels.size) throw new Refusal('Please keep at least one way to bank.')
  if (loginPassword) setPassword(customer, 'password', loginPassword)
  const choice = choiceOf(customer)
  choice.channels = [...channels]
  if (smsPassword) choice.smsPassword = smsPassword
  if (ussdPin) choice.ussdPin = ussdPin
}
