/*
 * Looks up offices by region or state for anybody, signed in or not.
 */
import { readChoice } from '../answers'
import type { OpenCall } from '../adapter'
import type { Feature } from '../Feature'

const offices = [{ region: 'New Delhi', state: 'Delhi', city: 'New Delhi', phone: '+91 11 5550 0142' }]

/**
 * The method that the app names decides which member of an office is compared.
 */
const METHODS = { getContactUsByRegion: 'region', getContactUsByState: 'state' } as const
const methods = Object.keys(METHODS) as (keyof typeof METHODS)[]

/** Answers everybody with a plain table. The session of a customer who has signed in goes on. */
function findOffices(call: OpenCall) {
  const { bank, sessKey, fields } = call
  // Visitors have no session key, and only a call with one has a session to continue.
  if (sessKey) bank.sessions.continue(call)
  const place = METHODS[readChoice(methods, fields.method, 'a region or a state')]
  const { searchParameter } = fields
  // Without a search text all offices are answered; otherwise the whole name must match exactly.
  return [{ resultSet: offices.filter(office => !searchParameter || office[place] === searchParameter) }]
}

export const contactUs = {
  adapters: { ContactUsService: { open: findOffices } },
  stubs: ({ ask }) => void ask('ContactUsService', { method: 'getContactUsByRegion' }),
} satisfies Feature
