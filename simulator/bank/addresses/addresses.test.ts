/*
 * Checks how a customer's addresses are read, refused, stored and passed on to the details that
 * the rest of the bank uses. Each test gets a bank of its own and sends changes through the
 * adapters, a preview first and then the submission. What is on file is read back through the list
 * adapter, so the tests also cover the form in which addresses are sent.
 */
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { ONE_TIME_PASSWORD } from '../../activations'
import type { Fields } from '../adapter'
import { approveAll } from '../approvals/waiting'
import { Bank } from '../Bank'
import { detailsOf } from '../identity/people'
import { addresses } from './feature'

/**
 * State 17 is Kerala, the 17th name in the list for IN. The date has the month first, so this is 1
 * April 2019.
 */
const WORK = {
  workAddressLineOne: '3 Canal Road',
  workCity: 'Ottapalam',
  workPostalCode: '679101',
  workState: '17',
  workCountry: 'IN',
  workAddressSince: '04/01/2019',
}

function signedIn(userId = 'retail') {
  const bank = new Bank()
  const customer = bank.customer(userId)
  const ask = askAs(bank, customer, addresses.adapters, { Mode: ONE_TIME_PASSWORD })
  const onFile = () => ask('AddressListService')[0] as Fields
  return {
    bank,
    details: detailsOf(customer),
    onFile,
    /** Asks for a change of what the bank has now, and authorises it. */
    change(changes: Fields, approval: Fields = {}) {
      // The preview needs the complete record, because a field that is left out would be read as
      // emptied.
      ask('AddressPreviewService', { ...onFile(), ...changes })
      return ask('AddressSubmitService', approval)
    },
  }
}

// The list for IN has 36 states, so 40 is none of them. 'toString' is a name that every plain
// object inherits, and must not pass for a country.
it.each<[refused: Fields, reason: string]>([
  [{}, 'not changed anything'],
  [{ firstName: ' ' }, 'your name'],
  [{ preferredAddress: 'Office' }, 'address that you prefer'],
  [{ preferredAddress: 'Work' }, 'enter your work address'],
  [{ ...WORK, workAddressLineOne: '' }, 'street of your work address'],
  [{ ...WORK, workCity: '' }, 'town of your work address'],
  [{ ...WORK, workCountry: 'toString' }, 'country'],
  [{ ...WORK, workState: '40' }, 'state of your work address'],
  [{ ...WORK, workPostalCode: '079101' }, 'PIN code of your work address'],
  [{ ...WORK, workAddressSince: '13/01/2019' }, 'valid date'],
  [{ ...WORK, workAddressSince: '04/01/2199' }, 'since when'],
])('refuses %j, and changes nothing', (refused, reason) => {
  const { change, onFile } = signedIn()
  const before = onFile()
  expect(() => change(refused)).toThrow(reason)
  expect(onFile()).toEqual(before)
})

it('the rest of the bank knows the preferred address', () => {
  const { change, details, onFile } = signedIn()
  change(WORK)
  expect(onFile()).toMatchObject(WORK)
  expect(details.city).toBe('Palakkad')
  change({ preferredAddress: 'Work', workAddressLineTwo: 'Second floor', lastName: '' })
  expect(details).toMatchObject({
    addressee: 'Meera',
    address: '3 Canal Road, Second floor',
    city: 'Ottapalam',
    postalCode: '679101',
  })
  // The country, the state and the date stay filled in here, yet must go with the rest of the
  // address. Work is still preferred at this point, so the first attempt is refused.
  const emptied = { workAddressLineOne: '', workAddressLineTwo: '', workCity: '', workPostalCode: '' }
  expect(() => change(emptied)).toThrow('enter your work address')
  change({ ...emptied, preferredAddress: 'Home' })
  expect(onFile()).toMatchObject({ workCountry: '', workState: '', workAddressSince: '' })
  expect(details.city).toBe('Palakkad')
})

it('two changes of a company that wait at the same time don’t undo each other', () => {
  const { bank, change, onFile } = signedIn('company')
  const approval = { ruleId: 'DIRECTOR', approvers: 'anita.rao' }
  change(WORK, approval)
  // The work address still waits for approval here, so this request carries just the home address
  // and can't put back an empty work address.
  change({ permanentCity: 'Thrissur' }, approval)
  approveAll(bank)
  expect(onFile()).toMatchObject({ ...WORK, permanentCity: 'Thrissur' })
})
