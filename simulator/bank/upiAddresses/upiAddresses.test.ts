/*
 * Sends requests through the address and payee adapters and checks the lists that result. signedIn
 * makes a new bank for each test, with helpers that run the preview and the steps after it in
 * order. The expected lists build on the samples: 'everything' starts with the address
 * nisha@dravelin and the payee Ravi.
 */
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { ONE_TIME_PASSWORD } from '../../activations'
import type { Fields } from '../adapter'
import { approveAll } from '../approvals/waiting'
import { Bank } from '../Bank'
import { TRANSACTION_PASSWORD } from '../proofs'
import { upiOf } from '../upi/upi'
import { upiAddresses } from './feature'

/**
 * A new payee takes both proofs: the password at the confirm and the code at the submit. Deleting
 * one takes the password at the submit.
 */
const PASSWORD = { Mode: TRANSACTION_PASSWORD }
const CODE = { Mode: ONE_TIME_PASSWORD }

function signedIn(userId = 'everything') {
  const bank = new Bank()
  const customer = bank.customer(userId)
  // Needed for 'company', whom the UPI samples don't enrol. Merging leaves the addresses and
  // payees as they are.
  const upi = Object.assign(upiOf(customer), { isRegistered: true })
  const ask = askAs(bank, customer, upiAddresses.adapters)
  return {
    bank,
    upi,
    ask,
    // A function, so that each call reads the list as it is at that moment.
    addresses: () => upi.addresses.map(({ id }) => id),
    nickNames: () => upi.payees.map(({ nickName }) => nickName),
    create(fields: Fields) {
      // The given fields come last, so a test can replace the first account with another.
      ask('UPIAddressPreviewService', { accountIndex: '0', ...fields })
      return ask('UPIAddressSubmitService')
    },
    add(fields: Fields) {
      ask('UPIPayeePreviewService', fields)
      ask('UPIPayeeConfirmService', PASSWORD)
      return ask('UPIPayeeSubmitService', CODE)
    },
  }
}

it('makes an address once, which nobody else has', () => {
  const { ask, create, addresses } = signedIn()
  create({ address: 'Nisha.Shop', accountIndex: '1' })
  // Submitting again must not add the address a second time.
  ask('UPIAddressSubmitService')
  expect(addresses()).toEqual(['nisha@dravelin', 'nisha.shop@dravelin'])
  // The empty object matches whatever the first entry holds; only the new address is compared.
  expect(ask('UPIAddressListService')).toMatchObject([
    {
      vpaList: [
        {},
        { vpaIndex: '1', vpaId: 'nisha.shop@dravelin', userChoosenId: 'Workshop - 502005226802' },
      ],
    },
  ])
})

it.each([
  [{ address: 'NISHA' }, 'You have the address nisha@dravelin already'],
  [{ address: 'ni' }, '3 to 23'],
  [{ address: '.nisha' }, '3 to 23'],
  [{ address: 'nisha@kaverin' }, '3 to 23'],
  [{ address: 'x'.repeat(24) }, '3 to 23'],
  [{ address: 'nisha.home', accountIndex: '7' }, 'not found'],
])('refuses the new address %j', (fields, reason) => {
  const { create, addresses } = signedIn()
  expect(() => create(fields)).toThrow(reason)
  expect(addresses()).toEqual(['nisha@dravelin'])
})

it('deletes the address that the customer has seen, also when the list has changed', () => {
  const { ask, upi, addresses, create } = signedIn()
  create({ address: 'nisha.home' })
  // Place 0 is nisha@dravelin, but the ID names the address at place 1. The ID has to win.
  ask('UPIAddressDeletePreviewService', { addressIndex: '0', vpaId: 'nisha.home@dravelin' })
  // Moves nisha.home from place 1 to place 0 between preview and submit.
  upi.addresses.shift()
  ask('UPIAddressDeleteSubmitService')
  expect(addresses()).toEqual([])
})

it('gives an address that was deleted back to who had it, and to nobody else', () => {
  const { bank, ask, create, addresses } = signedIn()
  ask('UPIAddressDeletePreviewService', { addressIndex: '0' })
  ask('UPIAddressDeleteSubmitService')
  const meera = bank.customer('retail')
  // Registered, so that the refusal below is about the address and not about the membership.
  upiOf(meera).isRegistered = true
  const wish = { address: 'nisha', accountIndex: '0' }
  const askAsMeera = askAs(bank, meera, upiAddresses.adapters)
  // No customer has the address now, so findParty finds nobody; the refusal comes from
  // firstHolders.
  expect(() => askAsMeera('UPIAddressPreviewService', wish)).toThrow('taken already')
  create(wish)
  expect(addresses()).toEqual(['nisha@dravelin'])
})

it('adds a payee with password and code, and not twice', () => {
  const { ask, add, nickNames } = signedIn()
  const lakshmi = { nickName: 'Lakshmi', address: 'Lakshmi.Nair@sundel' }
  ask('UPIPayeePreviewService', lakshmi)
  // The right code isn't enough while the password step is missing. add then starts over with a
  // new preview.
  expect(() => ask('UPIPayeeSubmitService', CODE)).toThrow('confirm your request first')
  const result = add(lakshmi)
  // toBe asks for the very same object: a repeated submit gives the first answer again and adds
  // nobody.
  expect(ask('UPIPayeeSubmitService', CODE)).toBe(result)
  expect(nickNames()).toEqual(['Ravi', 'Lakshmi'])
  // The nickname is new, so only the address can be the reason. The message gives the nickname
  // already in the list.
  expect(() => add({ ...lakshmi, nickName: 'Amma' })).toThrow('already, as Lakshmi')
})

// 'ravi' clashes with the sample payee 'Ravi', so case doesn't count in nicknames. The single
// space is trimmed to nothing.
it.each([
  [{ nickName: 'Nobody', address: 'nobody@kaverin' }, 'Nobody can be reached'],
  [{ nickName: 'Me', address: 'nisha@dravelin' }, 'your own'],
  [{ nickName: 'ravi', address: 'seedshop@malvera' }, 'a payee called ravi'],
  [{ nickName: ' ', address: 'seedshop@malvera' }, 'nickname'],
])('refuses the new payee %j before anything is authorised', (fields, reason) => {
  expect(() => signedIn().ask('UPIPayeePreviewService', fields)).toThrow(reason)
})

it('lets the payee of a company wait for its approvers', () => {
  const { bank, ask, nickNames } = signedIn('company')
  const choice = { ruleId: 'DIRECTOR', approvers: 'anita.rao' }
  ask('UPIPayeePreviewService', { nickName: 'Seeds', address: 'seedshop@malvera' })
  // The company's choice of rule and approvers goes along with the confirm.
  ask('UPIPayeeConfirmService', { ...PASSWORD, ...choice })
  expect(ask('UPIPayeeSubmitService', CODE)).toMatchObject([{ SuccessMsg: /Waits for approval/ }])
  // The payee is added only when approveAll lets carryOut run.
  expect(nickNames()).toEqual([])
  approveAll(bank)
  expect(nickNames()).toEqual(['Seeds'])
})

it('deletes a payee, who is then found no more', () => {
  const { ask, upi, nickNames } = signedIn()
  // Ravi is the only payee, so once he is deleted neither place 0 nor his ID finds anybody.
  const payee = { payeeIndex: '0', beneficiaryId: upi.payees[0]!.id }
  ask('UPIPayeeDeletePreviewService', payee)
  ask('UPIPayeeDeleteSubmitService', PASSWORD)
  expect(nickNames()).toEqual([])
  expect(() => ask('UPIPayeeDetailsService', payee)).toThrow('not in your list any more')
})
