// @vitest-environment node
import { expect, it } from 'vitest'
import { ONE_TIME_PASSWORD } from '../../activations'
import type { AdapterName } from '../adapters'
import { Bank } from '../Bank'
import type { Fields } from '../adapter'
import { findPerson } from '../identity/people'

type Request = [adapter: AdapterName, fields?: Fields]

const ACCOUNT: Request = ['NewUserAccountService', { accountId: '100080391', facility: 'T' }]
const CODE: Request = ['NewUserCodeService', { otp: ONE_TIME_PASSWORD }]
const CARD: Request = [
  'NewUserCardService',
  { card1: '6521', card2: '0010', card3: '0080', card4: '3910', pin: '4321' },
]
/**
 * The last request carries the fields of the code and the card again, because `takePasswords`
 * proves both a second time.
 */
const PASSWORDS: Request = [
  'NewUserPasswordsService',
  { ...CODE[1], ...CARD[1], loginPassword: 'Monsoon@24', transactionPassword: 'Harvest@24' },
]
const USER_ID: Request = ['ExistingUserIdService', { userId: 'internet' }]
const ENQUIRY: Request = [
  'EnquiryService',
  { requestId: '7000001', customerId: '100080391', accountNo: '501008039175' },
]

/** What the bank says to the last of some requests, each in the session that the one before began. */
function ask(bank: Bank, ...requests: Request[]) {
  // Every call of `ask` starts without a session. A reply that brings no key leaves the one before
  // in use.
  let sessKey = ''
  let last
  for (const [adapter, fields = {}] of requests) {
    last = bank.serve(adapter, { fields }, sessKey).responsesList![0]!
    sessKey = last.sessKey ?? sessKey
  }
  return last
}

// Each row leaves out one step and sends the step after it, which has to fail and send the
// customer back to the start.
it.each<[step: string, requests: Request[]]>([
  ['the code', [ACCOUNT, CARD]],
  ['the card', [ACCOUNT, CODE, PASSWORDS]],
  ['the password', [USER_ID, ['ExistingUserOfferService']]],
  ['the proof', [ENQUIRY, ['EnquiryStatusService']]],
])('nobody skips %s', (_step, requests) => {
  const bank = new Bank()
  expect(ask(bank, ...requests)).toMatchObject({ errorMessage: expect.stringMatching(/start again/i) })
  // The refusal must also leave the customer unregistered, which an empty user ID shows.
  expect(findPerson(bank, '100080391')!.userId).toBe('')
})

it('registers nobody twice, and keeps neither password when one is refused', () => {
  const bank = new Bank()
  const way = [ACCOUNT, CODE, CARD]
  // Only the transaction password is weak, so a good login password must not be kept on its own.
  const weak: Request = [PASSWORDS[0], { ...PASSWORDS[1], transactionPassword: 'harvest' }]
  expect(ask(bank, ...way, weak)).toHaveProperty('errorMessage')
  // After the refusal the same session still takes good passwords. The second `PASSWORDS` stands
  // for a lost reply and gets the welcome again, not a refusal.
  expect(ask(bank, ...way, weak, PASSWORDS, PASSWORDS)).toMatchObject({
    MessageDescription: expect.stringContaining('gopal.das.'),
  })
  // A new session has no welcome to repeat, so here the existing user ID is what counts.
  expect(ask(bank, ACCOUNT)).toMatchObject({ errorMessage: expect.stringContaining('already') })
})
