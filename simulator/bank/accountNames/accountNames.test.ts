// @vitest-environment node
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { isRecord } from '../../../src/utils/connection/records'
import { adapters, type AdapterName } from '../adapters'
import { Bank } from '../Bank'
import { accountOf, accountsOf, indexOf, primaryOf } from '../ledger'
import { TRANSACTION_PASSWORD } from '../proofs'
import { accountNames } from './feature'

// Only `Date` is faked, and it stands still during a test, so two banks asked one after the other
// can't differ by the time that has passed.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }))
afterEach(() => vi.useRealTimers())

function signedIn(userId = 'retail') {
  const bank = new Bank()
  const customer = bank.customer(userId)
  return { customer, ask: askAs(bank, customer, accountNames.adapters) }
}

/** All that the bank answers to requests without fields, by their adapters. */
function listEverything(chosen?: number): Map<string, ResponseRecord[]> {
  // Each listing has a bank of its own, so both start from the same accounts and differ only in
  // the choice below.
  const bank = new Bank()
  const customer = bank.customer('retail')
  // Set directly, without the authorisation that `askToChoose` requires. `chosen` is a place in
  // `accounts`, not an index as the app sends it, and 0 would count as no choice.
  if (chosen) primaryOf(customer).account = customer.accounts[chosen]
  const ask = askAs(bank, customer, adapters)
  const answers = new Map<string, ResponseRecord[]>()
  for (const name of Object.keys(adapters) as AdapterName[]) {
    try {
      answers.set(name, ask(name))
    } catch {
      // It needs fields, or nobody to be signed in.
    }
  }
  return answers
}

/** A value in which the order of lists doesn't count. */
function unordered(value: unknown): unknown {
  // Members become texts so that they can be sorted whatever they are. Duplicates stay, so lists
  // are equal only if they have each member equally often.
  if (Array.isArray(value)) return value.map(one => JSON.stringify(unordered(one))).sort()
  if (!isRecord(value)) return typeof value === 'bigint' ? String(value) : value
  return Object.fromEntries(Object.entries(value).map(([name, member]) => [name, unordered(member)]))
}

it('shows the primary account first everywhere, and lets every index mean the account that it meant', () => {
  const before = listEverything()
  const after = listEverything(2)
  const [household, , shop] = ['501004471926', '501004475538', '502001183340'] as const
  const moved: string[] = []
  for (const [name, answer] of before) {
    // This answer marks the primary account with `isPrimary`, so its content differs and not just
    // its order.
    if (name === 'PrimaryAccountsService') continue
    // An index that followed the place in a list would now stand beside another account, and the
    // records would no longer match.
    expect(unordered(after.get(name)), name).toEqual(unordered(answer))
    // The content is known to be equal here, so texts that differ mean that only the order has
    // changed.
    const texts = [answer, after.get(name)].map(one => JSON.stringify(one))
    if (texts[0] !== texts[1]) moved.push(name)
  }
  expect(moved).toContain('RefreshAccountDetailsService')
  // Without a lower bound, the loop below would pass even if no answer had changed its order.
  expect(moved.length).toBeGreaterThan(20)
  for (const name of moved) {
    const text = JSON.stringify(after.get(name))
    // The last four digits are found in full and in masked numbers alike: 3340 has to come before
    // 1926.
    const [first, other] = [shop, household].map(number => text.indexOf(number.slice(-4)))
    expect(first, name).toBeLessThan(other!)
  }
})

it('lets an index mean the same account once another is closed', () => {
  const { customer } = signedIn()
  const [closed, kept] = accountsOf(customer, 'DEP')
  // Both indexes are taken before the closing, like those the app still holds from an earlier
  // answer.
  const [first, second] = [closed!, kept!].map(account => indexOf(customer, account))
  closed!.isClosed = true
  expect(accountOf(customer, 'DEP', second)).toBe(kept)
  expect(() => accountOf(customer, 'DEP', first)).toThrow('not found')
})

// The first case splits into two names for one number. 31 letters are one more than allowed. The
// empty form gives one empty number and one empty name, which pass the checks of names and fail at
// the account.
it.each([
  [{ accounts: '501004471926', nicknames: 'House, farm' }, 'comma'],
  [{ accounts: '501004471926', nicknames: 'House | farm' }, 'bar'],
  [{ accounts: '501004471926', nicknames: 'x'.repeat(31) }, '30 characters'],
  [{ accounts: '501005226801', nicknames: 'Mine' }, 'not found'],
  [{}, 'not found'],
])('refuses %j', (fields, reason) => {
  expect(() => signedIn().ask('AccountNicknamesPreviewService', fields)).toThrow(reason)
})

it('renames deposits and loans too, and takes a name away', () => {
  const { customer, ask } = signedIn()
  const [household, , , fees] = customer.accounts
  const accounts = `${fees!.number},${household!.number}`
  // The comma makes two names: the first loses its space, and the empty second one takes the name
  // of the household account away.
  ask('AccountNicknamesPreviewService', { accounts, nicknames: 'كلية ,' })
  expect([fees!.nickname, household!.nickname]).toEqual(['School fees', 'Household'])
  ask('AccountNicknamesSubmitService', { Mode: TRANSACTION_PASSWORD })
  expect([fees!.nickname, household!.nickname]).toEqual(['كلية', ''])
})

it('lets a company’s approvers decide which account comes first', () => {
  const { customer, ask } = signedIn('company')
  const [asking, rules] = ask('PrimaryAccountPreviewService', { accountIndex: '1' })
  expect([asking!.auth, rules]).toEqual(['Transaction Password', expect.any(Object)])
  ask('PrimaryAccountSubmitService', {
    Mode: TRANSACTION_PASSWORD,
    ruleId: 'DIRECTOR',
    approvers: 'anita.rao',
  })
  expect(accountsOf(customer, 'OPR')[0]!.nickname).toBe('Operations')
})
