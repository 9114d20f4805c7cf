// @vitest-environment node
import { expect, expectTypeOf, it } from 'vitest'
import { readDocuments } from '@tests/configuration/documents'
import { impsOf } from './accounts/mmid'
import { ownersAmong, type AdapterName } from './adapters'
import { Bank } from './Bank'
import type { Visit } from './Feature'
import { prospectsOf } from './identity/people'
import { payeesOf } from './payees/payees'
import { transfersOf } from './transfers/transfers'

/**
 * Takes the password from the bank's own record of the customer, and answers the first record of
 * the reply.
 */
function signIn(bank: Bank, userId: string) {
  const fields = { userId, password: bank.customer(userId).password }
  return bank.serve('AuthenticationService', { fields }, '').responsesList![0]!
}

it('lets one feature have an adapter, under a name that the compiler knows', () => {
  // The copy for upi shares the same adapters, so two features claim one name.
  const cards = { adapters: { BlockService: () => [] } }
  expect(() => ownersAmong({ cards, mails: { adapters: {} }, upi: { ...cards } })).toThrow(
    'The features cards and upi both have the adapter BlockService.',
  )
  expectTypeOf<'NoSuchService'>().not.toExtend<AdapterName>()
  // Another bank's script asks for its own.
  expectTypeOf<'NoSuchService'>().toExtend<Parameters<Visit['ask']>[0]>()
})

it('keeps what happens in one bank from the next', () => {
  // Hands out the bank's live objects and not copies. That is why the opening state is cloned
  // before anything changes, and why popping a payee below changes the bank itself.
  const seen = (bank: Bank) => {
    const customer = bank.customer('retail')
    const references = transfersOf(bank).payments.map(payment => payment.reference)
    return [payeesOf(customer), impsOf(customer.accounts[0]!), references] as const
  }
  const bank = new Bank()
  const opening = structuredClone(seen(bank))
  const [payees, imps] = seen(bank)
  const payer = bank.customer('retail')
  const to = { type: 'BN', name: 'Amma', accountNumber: payees.pop()!.accountNumber, network: 'NFT' } as const
  transfersOf(bank).pay({ payer, from: payer.accounts[0]!, to, amount: 100n, remarks: '' })
  imps.mmid = '9362123'

  // Each of the three parts has been changed once: a payee taken away, an MMID set and a payment
  // made. If a part were shared between banks, the new one below would show the change too.
  seen(bank).forEach((state, at) => expect(state).not.toEqual(opening[at]))
  expect(seen(new Bank())).toEqual(opening)
})

it('gives no two people one id or account number', () => {
  const bank = new Bank()
  const people = [...bank.customers, ...prospectsOf(bank)]
  // IDs and account numbers go into one list, so an ID that equals somebody's account number
  // counts as a clash as well.
  const numbers = people.flatMap(({ id, accounts }) => [id, ...accounts.map(one => one.number)])
  // indexOf finds the first place of a number, so what remains are its repetitions.
  expect(numbers.filter((number, at) => numbers.indexOf(number) !== at)).toEqual([])
})

it('opens the whole menu to `everything`, and all of it but the samples to the others', () => {
  const bank = new Bank()
  const inMenu = new Set(readDocuments().menu.map(item => String(item.menuAccessString)))
  const lackedBy = (userId: string) => {
    // BASIC is added by hand, as the code for what everybody may use. Flattening takes the options
    // whether they come as a list or as a single text.
    const held = ['BASIC', signIn(bank, userId).MenuOptionList].flat()
    return [...inMenu].filter(code => !held.includes(code))
  }
  expect(lackedBy('everything')).toEqual([])
  expect(lackedBy('company'), 'a code belongs in the accessCodes of its feature').toEqual(['SAMPLES'])
  // The lengths must match too, so a second customer with SAMPLES would fail this.
  expect(bank.customers.filter(one => one.menuOptions.includes('SAMPLES'))).toMatchObject([
    { userId: 'everything' },
  ])
})
