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
  const ask = askAs(bank, customer, contactDetails.adapters)
  const change = (fields: Fields) => {
    const [known] = ask('ContactDetailsService') as [Fields]
    return ask('ContactDetailsPreviewService', { ...known, ...fields })
  }
  return { bank, ask, change, details: detailsOf(customer) }
}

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
])('refuses %j', (fields, reason) => {
  const { change, details } = signedIn()
  const before = { ...details }
  expect(() => change(fields)).toThrow(reason)
  expect(details).toEqual(before)
})

it('carries out two changes of a company, neither of which undoes the other', () => {
  const { bank, ask, change, details } = signedIn('company')
  const approval = { Mode: ONE_TIME_PASSWORD, ruleId: 'DIRECTOR', approvers: 'anita.rao' }
  for (const fields of [{ personalEmailId: 'dairy@example.com' }, { workEmailId: 'office@example.com' }]) {
    change(fields)
    ask('ContactDetailsSubmitService', approval)
  }
  expect(details).toMatchObject({ email: '200007754@example.com', workEmail: '' })
  approveAll(bank)
  expect(details).toMatchObject({ email: 'dairy@example.com', workEmail: 'office@example.com' })
})
