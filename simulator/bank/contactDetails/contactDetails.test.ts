/*
 * Checks changes of contact details from the form to the stored details. Each change goes through
 * the three services in turn, as the app would: read what is on file, preview it with some fields
 * replaced, then submit. The first test expects refusals that leave the details alone, the second
 * that changes waiting for approval are merged.
 */
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { ONE_TIME_PASSWORD } from '../../activations'
import type { Fields } from '../adapter'
import { approveAll } from '../approvals/waiting'
import { Bank } from '../Bank'
import { detailsOf } from '../identity/people'
import { contactDetails } from './feature'

function signedIn(userId = 'retail') {
  const bank = new Bank()
  const customer = bank.customer(userId)
  const ask = askAs(bank, customer, contactDetails.adapters, { Mode: ONE_TIME_PASSWORD })
  return {
    bank,
    details: detailsOf(customer),
    /** Asks for a change of what the bank has now, and authorises it. */
    change(changes: Fields, approval: Fields = {}) {
      // Starting from the stored values means that a test names only the fields it changes.
      const [onFile] = ask('ContactDetailsService') as [Fields]
      ask('ContactDetailsPreviewService', { ...onFile, ...changes })
      return ask('ContactDetailsSubmitService', approval)
    },
  }
}

// The foreign number fails on length: 123 and 4567 make 7 digits, and outside India at least 8 are
// needed. The work number has ten digits, but no country code.
it.each<[refused: Fields, reason: string]>([
  [{}, 'not changed anything'],
  [{ mobileNumberLocalCode: '7042318' }, 'at your branch'],
  [{ homePhoneNumberLocalCode: '252' }, 'home number'],
  [
    { workPhoneNumberCountry: '', workPhoneNumberCity: '491', workPhoneNumberLocalCode: '2527364' },
    'work number',
  ],
  [
    { homePhoneNumberCountry: '880', homePhoneNumberCity: '123', homePhoneNumberLocalCode: '4567' },
    'home number',
  ],
  [{ workExtenNumber: '12' }, 'of this extension'],
  [{ personalEmailId: 'meera@' }, 'personal e-mail'],
  [{ personalEmailId: '' }, 'marked as preferred'],
  [{ preferredPhone: 'WORKPH1' }, 'marked as preferred'],
  [{ preferredEMail: 'FAX' }, 'choose the e-mail'],
])('refuses %j, and changes nothing', (refused, reason) => {
  const { change, details } = signedIn()
  // `details` is the live object, so a copy is needed to notice a change.
  const before = { ...details }
  expect(() => change(refused)).toThrow(reason)
  expect(details).toEqual(before)
})

it('two changes of a company that wait at the same time don’t undo each other', () => {
  const { bank, change, details } = signedIn('company')
  const approval = { ruleId: 'DIRECTOR', approvers: 'anita.rao' }
  change({ personalEmailId: 'dairy@example.com' }, approval)
  // The first change still waits, so this form carries the old personal address. It must not be
  // written back when both are approved.
  change({ workEmailId: 'office@example.com' }, approval)
  expect(details).toMatchObject({ email: '200007754@example.com', workEmail: '' })
  approveAll(bank)
  expect(details).toMatchObject({ email: 'dairy@example.com', workEmail: 'office@example.com' })
})
