// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { ONE_TIME_PASSWORD } from '../../activations'
import type { AdapterName } from '../adapters'
import { Bank } from '../Bank'
import { findPerson } from '../identity/people'
import { textFields } from '../wire'
import { formOf } from './stubs'

let bank: Bank
let sessKey: string
// Each test gets its own bank and no session, since a registration changes the customer for good.
beforeEach(() => {
  bank = new Bank()
  sessKey = ''
})

function ask(adapter: AdapterName, fields: object = {}) {
  const [first] = bank.serve(adapter, { fields: textFields(fields) }, sessKey).responsesList!
  // A reply without a new key keeps the old one, so that the calls of a test stay in one session,
  // where the journey is.
  sessKey = first!.sessKey ?? sessKey
  return first!
}

/** Proves it by a code and a debit card, and sets two passwords. */
const anil = () => findPerson(bank, '100080117')!
const CODE = { otp: ONE_TIME_PASSWORD }
const CARD = { card1: '6521', card2: '0010', card3: '0080', card4: '1170', name: 'anil kumar', pin: '4321' }
/**
 * The last request brings code and card once more, because completeRegistration proves them again
 * before it sets the passwords.
 */
const PASSWORDS = { loginPassword: 'Monsoon@24', transactionPassword: 'Harvest@24', ...CODE, ...CARD }

// Each row spoils one field of a correct form. With the middle name Raj, for example, the joined
// name is "Anil Raj Kumar", which is not the "Anil Kumar" on file.
it.each<[wrong: string, more: object]>([
  ['no id', { customerId: '' }],
  ['another account', { accountNo: '501008025449' }],
  ['another name', { midName: 'Raj' }],
  ['another birthday', { dobDay: '06' }],
  ['another mobile number', { mobile: '09194470' }],
])('finds nobody by a form with %s', (_wrong, more) => {
  const { errorMessage } = ask('RegistrationIdentityService', { ...formOf(anil()), ...more })
  expect(errorMessage).toContain('not what we have on file')
})

it('lets nobody skip a proof', () => {
  const later: AdapterName[] = ['RegistrationAccountsService', 'RegistrationPasswordService']
  // Code and card are among these fields already, yet they don't count here: the steps must have
  // been taken by their own requests.
  const refusals = () => later.map(name => ask(name, PASSWORDS).errorMessage)
  ask('RegistrationIdentityService', formOf(anil()))
  expect(refusals()).toEqual(later.map(() => expect.stringContaining('prove who you are')))
  ask('RegistrationCodeService', CODE)
  // This customer's terms are LGOTP_LGDC, so the code alone leaves the card to prove.
  expect(refusals()).toEqual(later.map(() => expect.stringContaining('prove who you are')))
  ask('RegistrationDebitCardService', CARD)
  expect(refusals()).toEqual([undefined, undefined])
})

it('sets both passwords or none, and registers once', () => {
  const person = anil()
  ask('RegistrationIdentityService', formOf(person))
  ask('RegistrationCodeService', CODE)
  ask('RegistrationDebitCardService', CARD)
  // The login password is good and the transaction password is not. The customer must stay without
  // either, and without a user ID.
  const refused = ask('RegistrationPasswordService', { ...PASSWORDS, transactionPassword: 'short' })
  expect(refused.errorMessage).toContain('transaction password')
  expect(person).toMatchObject({ userId: '', password: '' })

  const done = { userId: 'anil.kumar' }
  expect(ask('RegistrationPasswordService', PASSWORDS)).toMatchObject(done)
  // The second request succeeds without any proof, but its password is ignored: the sign-in below
  // still works with the first one.
  expect(ask('RegistrationPasswordService', { loginPassword: 'Another@24' })).toMatchObject(done)
  expect(ask('AuthenticationService', { userId: 'anil.kumar', password: 'Monsoon@24' })).toMatchObject({
    customerName: 'Anil Kumar',
  })
})
