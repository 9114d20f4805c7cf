/*
 * Tests of changing a user ID, through the offer, the preview and the submit of one session. They
 * cover what is refused, which IDs stay reserved, the second check at the submit, and a company's
 * approvers, who are known by their master ID.
 */
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { approversIn } from '../approvals/rules'
import { Bank } from '../Bank'
import { findUser } from '../identity/people'
import { isTaken, masterIdOf } from '../identity/userIds'
import { TRANSACTION_PASSWORD } from '../proofs'
import { userIds } from './feature'

function signedIn(userId = 'retail') {
  const bank = new Bank()
  const customer = bank.customer(userId)
  const ask = askAs(bank, customer, userIds.adapters, { Mode: TRANSACTION_PASSWORD })
  // The preview looks the channel up in the list that this call stores, so without it each change
  // would be refused.
  ask('UserIdOfferService')
  const change = (channelIndex: string, userId: string) => {
    ask('UserIdPreviewService', { channelIndex, userId })
    return ask('UserIdSubmitService')[0]
  }
  return { bank, customer, ask, change }
}

// The lengths 3 and 33 lie just outside the limits, and "Company" is compared in lower case.
// Neither "" nor "2" leads to a channel whose ID can change.
it.each([
  ['0', 'retail', 'already'],
  ['0', 'Company', 'taken'],
  ['0', '100042317', 'at least one letter'],
  ['0', 'abc', '4 to 32'],
  ['0', 'a'.repeat(33), '4 to 32'],
  ['0', 'meera,pillai', '4 to 32'],
  ['', 'meera', 'Please choose'],
  ['2', 'meera', 'Please choose'],
])('refuses for the channel at "%s" the user ID %s', (at, userId, reason) => {
  const { change, customer } = signedIn()
  expect(() => change(at, userId)).toThrow(reason)
  expect(customer.userId).toBe('retail')
})

it('nobody else gets a user ID that somebody has, or had at first', () => {
  const { bank, change, customer } = signedIn()
  expect(change('0', 'Meera.P')).toMatchObject({ CHANNEL_ID: 'G', USER_ID: 'meera.p' })
  expect(change('1', 'meera.web')).toMatchObject({ CHANNEL_ID: 'I', USER_ID: 'meera.web' })
  // Asked without a customer, so the IDs of this customer count as taken too.
  expect(['retail', 'meera.p', 'meera.web', 'meera'].map(id => isTaken(bank, id))).toEqual([
    true,
    true,
    true,
    false,
  ])
  // Signing in goes by the present ID: the first one stays reserved but finds nobody.
  expect([findUser(bank, 'meera.p'), findUser(bank, 'retail')]).toEqual([customer, undefined])
  expect(change('0', 'retail')).toMatchObject({ USER_ID: 'retail' })
})

it('checks again, as it changes it, that nobody has taken the user ID meanwhile', () => {
  const { bank, ask, customer } = signedIn()
  ask('UserIdPreviewService', { channelIndex: '0', userId: 'meera' })
  // Taken between the preview, which still passed, and the submit.
  bank.customer('company').userId = 'meera'
  expect(() => ask('UserIdSubmitService')).toThrow('taken')
  expect(customer.userId).toBe('retail')
})

it('a company still finds an approver who has another user ID', () => {
  const { bank, customer, change } = signedIn('anita.rao')
  change('0', 'anita')
  const company = bank.customer('company')
  expect(approversIn(company, 'directors', company)).toContain(masterIdOf(customer))
  // An approver who asks is left out, so the other director remains.
  expect(approversIn(company, 'directors', customer)).toEqual(['vikram.joshi'])
})
