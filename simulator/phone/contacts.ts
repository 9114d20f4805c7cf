/*
 * Shows a fixed address book and gives back the entry that the customer taps. Each entry becomes a
 * button row in the sheet that `ask` opens, and the tap answers with the same contact object that
 * the row was drawn from.
 */
import type { Contact } from '../../src/plugins/native'
import { ask } from './ask'
import { element } from './sheet'
import { texts } from './texts'

/**
 * An empty name leaves out the `name` property altogether, so `contact('', '9745600321')` is
 * listed with "#" and the text for a missing name.
 */
const contact = (formatted: string, ...numbers: string[]): Contact => ({
  ...(formatted && { name: { givenName: formatted.split(' ')[0]!, formatted } }),
  phoneNumbers: numbers.map(value => ({ value })),
})

/** As untidy as a real address book. */
const CONTACTS: Contact[] = [
  contact('Anil Kumar', '+91 98470 12345'),
  contact('Devika Menon', '094460 55120', '0491 252 7788'),
  contact('Joseph Mathew', '9895-041-776'),
  { name: { givenName: '', formatted: 'Malabar Stores' }, phoneNumbers: [{ value: '09447 330 118' }] },
  contact('ليلى حسن', '+971 50 123 4567'),
  contact('Ravi Tailor'),
  contact('', '9745600321'),
]

function row({ name, phoneNumbers }: Contact, onclick: () => void): HTMLElement {
  const numbers = phoneNumbers.map(({ value }) => value).join(', ')
  return element(
    'button',
    { className: 'contact', onclick },
    element('span', { className: 'initial', ariaHidden: 'true' }, name?.formatted[0] ?? '#'),
    element(
      'span',
      {},
      element('bdi', {}, name?.formatted ?? texts().noName),
      element('small', {}, numbers ? element('bdi', { dir: 'ltr' }, numbers) : texts().noNumber),
    ),
  )
}

export async function pickContact(): Promise<Contact> {
  const picked = await ask<Contact>(texts().contacts, ({ answer }) => ({
    content: CONTACTS.map(one => row(one, () => answer(one))),
  }))
  // Leaving the sheet without a choice is a failure for the caller, not an empty contact.
  if (!picked) throw new Error('cancelled')
  return picked
}
