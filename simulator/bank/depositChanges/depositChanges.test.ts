/*
 * Plays withdrawals from deposits, renewals and closures against a fresh bank, with the clock held
 * at 11 March 2025. `signedIn` prepares a customer whose amounts can be foretold, and its `pass`
 * moves the clock and lets the bank catch up. The cases follow a preview to its submission or to
 * an officer, then compare balances, terms and requests.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import dayjs from 'dayjs'
import { askAs } from '@tests/fixtures/asking'
import { contractOf, maturityAmountOf } from '../accounts/contracts'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import {
  courseOf,
  interestIn,
  keepDeposits,
  openDeposit,
  taxFreeYearsOf,
  type Agreement,
} from '../deposits/deposits'
import { amountText, paise } from '../money'
import { requestsOf, workOffRequests } from '../requests/requests'
import { depositChanges } from './feature'

type Name = keyof typeof depositChanges.adapters

// Only `Date` is replaced, so other timers run as usual. Months count from 0 here: 2 is March.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: new Date(2025, 2, 11, 10) }))
afterEach(() => vi.useRealTimers())

const SMALL = '601000927715'
const LARGE = '601000914402'
/**
 * Withdrawals are authorised with the password, renewals and closures with the code; both travel
 * in the field `Mode`.
 */
const PASSWORD = { Mode: 'Txn@1234' }
const CODE = { Mode: '123456' }
/**
 * Has to match the day of the held clock, as a withdrawal with another date is refused.
 */
const TODAY = { day: '11', month: '3', year: '2025' }
const WITHDRAWAL = {
  depositAccount: SMALL,
  amount: '50000.5',
  currency: 'INR',
  transferType: 'account',
  account: '501004471926',
  ...TODAY,
}
const RENEWAL = {
  depositAccount: SMALL,
  renewal: 'P',
  months: '12',
  days: '',
  instruction: 'CalculateOutflow',
  outflow: '1',
  account: '501004471926',
}
const CLOSURE = { depositAccount: SMALL, account: '501004471926' }

function signedIn(userId = 'retail') {
  const bank = new Bank()
  const customer = bank.customer(userId)
  // Emptied so that a case can compare the whole list with its own requests.
  requestsOf(customer).length = 0
  // No tax is taken from interest in these years, which keeps the expected amounts plain. Tax
  // deducted while the bank was set up remains.
  for (const year of [2024, 2025, 2026, 2027]) taxFreeYearsOf(customer).add(year)
  const askAll = askAs(bank, customer, depositChanges.adapters)
  const ask = (name: Name, fields?: Fields) => askAll(name, fields)[0]!
  const find = (number: string) => customer.accounts.find(account => account.number === number)!
  // Moves the clock in one jump. The deposits are brought up to date first, and then the waiting
  // requests are worked off.
  const pass = (time: number, unit: 'day' | 'month') => {
    vi.setSystemTime(dayjs().add(time, unit).toDate())
    keepDeposits(bank)
    workOffRequests(bank)
  }
  const [household] = customer.accounts
  // Opens 10,000.00 for a year at 7.1 per cent. The given agreement is spread last, so it
  // overrides the defaults.
  const open = (agreement: Partial<Agreement>) => {
    const terms = { start: new Date(), months: 12, rate: 7.1, amount: paise('10000') }
    const agreed = {
      type: 'Normal',
      from: household!,
      renews: false,
      keepsNominee: true,
      ...agreement,
    } as const
    return openDeposit(bank, customer, terms, agreed)
  }
  return { customer, ask, find, pass, open, household: household! }
}

it('pays a part of a deposit out at once, once, and leaves the interest of the rest right', () => {
  const { ask, find, pass, household, customer } = signedIn()
  const deposit = find(SMALL)
  const [before, held] = [household.balance, deposit.balance]
  expect(ask('BreakDepositPreviewService', WITHDRAWAL)).toMatchObject({
    requestMode: 'O',
    amount: '50000.50 INR',
  })
  // A preview alone moves no money.
  expect(deposit.balance).toBe(held)
  ask('BreakDepositSubmitService', PASSWORD)
  // Sent twice on purpose: the second submission must not pay again.
  ask('BreakDepositSubmitService', PASSWORD)
  expect([household.balance - before, held - deposit.balance]).toEqual([5000050n, 5000050n])
  expect(requestsOf(customer)).toMatchObject([{ status: 'Completed' }])

  const promised = maturityAmountOf(contractOf(deposit).terms!)
  // 200,000.00 for two years at 7.1 per cent, less what 50,000.50 would have become from now on.
  expect(amountText(promised)).toBe('173871.21')
  // Counted from the start of the deposit, which lies before the held day. The extra day below
  // carries the clock past the maturity.
  const maturity = dayjs(contractOf(deposit).terms!.start).add(24, 'month')
  pass(maturity.diff(dayjs(), 'day') + 1, 'day')
  // Of its first interest, tax was deducted.
  expect(deposit.balance).toBe(promised - interestIn(deposit, 2024).tax)
})

it('leaves large amounts and drafts to an officer, who looks at the deposit again', () => {
  const { ask, find, pass, household, customer } = signedIn()
  const before = household.balance
  const large = { ...WITHDRAWAL, depositAccount: LARGE, amount: '600000' }
  expect(ask('BreakDepositPreviewService', large)).toMatchObject({ requestMode: 'F' })
  // A request in mode "F" cannot be carried out by the customer's own password; it has to go to
  // the officer.
  expect(() => ask('BreakDepositSubmitService', PASSWORD)).toThrow('no longer open')
  ask('BreakDepositToOfficerService', PASSWORD)
  ask('BreakDepositPreviewService', { ...large, transferType: 'draft', account: '' })
  ask('BreakDepositToOfficerService', PASSWORD)
  expect(ask('RenewDepositPreviewService', { ...RENEWAL, depositAccount: LARGE })).toMatchObject({
    offline: 'Y',
  })
  ask('RenewDepositToOfficerService', CODE)
  const { renewal } = courseOf(find(LARGE))
  // Handing a request to the officer changes neither the balance nor the renewal yet.
  expect([household.balance, renewal]).toEqual([before, undefined])
  pass(1, 'day')
  expect(courseOf(find(LARGE)).renewal).toMatchObject({ period: { months: 12, days: 0 } })
  expect(household.balance - before).toBe(paise('600000'))
  // Of the two withdrawals the transfer goes through and the draft is rejected, so the deposit
  // loses 600,000.00 once.
  expect(requestsOf(customer).map(({ status }) => status)).toEqual(['Completed', 'Rejected', 'Completed'])
  expect(find(LARGE).entries.at(-1)).toMatchObject({ amount: -paise('600000') })
})

it('renews a deposit at its maturity for the new period, and pays interest out from then on', () => {
  const { ask, find, pass, household } = signedIn()
  const deposit = find(SMALL)
  expect(ask('RenewDepositPreviewService', RENEWAL)).toMatchObject({ online: 'Y', transferTo: 'Account' })
  ask('RenewDepositSubmitService', CODE)
  // Read before the clock moves, because the renewal gives the deposit new terms.
  const { start } = contractOf(deposit).terms!
  const before = household.balance
  pass(dayjs(start).add(24, 'month').diff(dayjs(), 'day') + 1, 'day')
  // With "P" the amount first deposited is renewed, and the interest goes to the account.
  expect(deposit.balance).toBe(paise('200000'))
  expect(amountText(household.balance - before)).toBe('29873.00')
  expect(contractOf(deposit).terms).toMatchObject({ months: 12, days: 0, rate: 7.1 })
  pass(1, 'month')
  // 1,167.12 more than before: 200,000.00 at 7.1 per cent for 30 days.
  expect(amountText(household.balance - before)).toBe('31040.12')
  expect(deposit.balance).toBe(paise('200000'))
})

// In the last row the first month, 31 days at 7.1 per cent, paid 60.30. The 29 days since earned
// 56.41, and 50.96 were too much for the 60 days, which leaves 5.45. Together with the 60.30 that
// makes 65.75, or 4 per cent for 60 days.
it.each([
  // Without interest in the first week, and later at one per cent less than for so long a time.
  [3, {}, '0.00%', '10000.00'],
  [60, {}, '4.00%', '10065.00'],
  [200, {}, '5.25%', '10288.00'],
  // 60.30 were paid out before.
  [60, { payout: 1 }, '4.00%', '10005.45'],
] as const)('closes a deposit after %i days, %o, at %s', (days, agreement, rate, amount) => {
  const { ask, open, pass, household } = signedIn()
  const deposit = open(agreement)
  pass(days, 'day')
  const closure = { ...CLOSURE, depositAccount: deposit.number }
  const penalty = ask('CloseDepositPenaltyService', closure)
  expect(penalty).toMatchObject({
    AppIntRate: rate,
    MaturityAmt: `${amount} INR`,
    OriginalFDAmt: '10000.00 INR',
  })
  const before = household.balance
  ask('CloseDepositAuthService', { ...closure, amountPayable: amount })
  ask('CloseDepositSubmitService', CODE)
  // The second submission must leave the account as it is.
  ask('CloseDepositSubmitService', CODE)
  expect(amountText(household.balance - before)).toBe(amount)
  expect([deposit.isClosed, deposit.balance]).toEqual([true, 0n])
})

it('closes no deposit for less than was shown', () => {
  const { ask, find, household } = signedIn()
  const { MaturityAmt } = ask('CloseDepositPenaltyService', CLOSURE)
  // The amount is shown with its currency, and only the number before the space is sent back.
  const closure = { ...CLOSURE, amountPayable: String(MaturityAmt).split(' ')[0] }
  ask('CloseDepositAuthService', closure)
  // Lowers what the closure yields between the request and the code, as a withdrawal in the
  // meantime would.
  contractOf(find(SMALL)).terms!.withdrawn = paise('1000')
  const before = household.balance
  expect(() => ask('CloseDepositSubmitService', CODE)).toThrow('has changed')
  // A new request with the old amount fails too, since it no longer equals the present one.
  expect(() => ask('CloseDepositAuthService', closure)).toThrow('has changed')
  expect(household.balance).toBe(before)
})

it('offers no deposit that saves tax or is paid in instalments, and changes none', () => {
  const { ask, open } = signedIn()
  const { number } = open({ type: 'Tax Saver' })
  const offered = ask('BreakDepositInitService').depositAccountsList as { accountIdValue: string }[]
  // The new deposit is missing from the offer.
  expect(offered.map(({ accountIdValue }) => accountIdValue)).toEqual([SMALL, LARGE])
  const requests = [
    ['BreakDepositPreviewService', WITHDRAWAL],
    ['RenewDepositPreviewService', RENEWAL],
    ['CloseDepositHolderService', CLOSURE],
    ['CloseDepositPenaltyService', CLOSURE],
  ] as const
  // Naming the deposit directly does not get round the offer: it is refused as if it did not
  // exist.
  for (const [name, fields] of requests) {
    expect(() => ask(name, { ...fields, depositAccount: number })).toThrow('not found')
  }
})

it('does for somebody with a deposit alone what needs no other account', () => {
  const { ask, customer } = signedIn('saver')
  const depositAccount = customer.accounts[0]!.number
  // A closure has to pay into an account, and this customer has none.
  expect(() => ask('CloseDepositInitService')).toThrow('open one first')
  const renewal = { ...RENEWAL, depositAccount, renewal: 'A', account: '' }
  expect(() => ask('RenewDepositPreviewService', renewal)).toThrow('no account')
  // With the interest kept in the deposit, the renewal needs no account and goes through.
  const kept = { ...renewal, instruction: 'CalculateInflow', inflow: '3' }
  expect(ask('RenewDepositPreviewService', kept)).toMatchObject({ durationMonths: '12' })
})

it('pays nothing out before maturity of a deposit that was opened so', () => {
  const { ask, open } = signedIn()
  const { number } = open({ isKeptWhole: true })
  // The deposit is left out where a part can be withdrawn, but it is still offered for renewal.
  expect(ask('BreakDepositInitService').depositAccountsList).toHaveLength(2)
  expect(ask('RenewDepositInitService').depositAccountsList).toHaveLength(3)
  const fields = { ...WITHDRAWAL, depositAccount: number, amount: '100' }
  expect(() => ask('BreakDepositPreviewService', fields)).toThrow('as a whole')
})

// Each row spoils a form that is otherwise valid, so the words of the refusal show which check
// caught it. 250,000 is more than the 200,000.00 deposited, and 6 days are one short of the
// shortest period.
it.each<[Name, Fields, string]>([
  ['BreakDepositPreviewService', { amount: '' }, 'an amount'],
  ['BreakDepositPreviewService', { amount: '0.00' }, 'an amount'],
  ['BreakDepositPreviewService', { amount: '-5' }, 'an amount'],
  ['BreakDepositPreviewService', { amount: '250000' }, 'must stay'],
  ['BreakDepositPreviewService', { transferType: '' }, 'how you want'],
  ['BreakDepositPreviewService', { account: '501006119027' }, 'one of your accounts'],
  ['BreakDepositPreviewService', { day: '1' }, 'date of your phone'],
  ['RenewDepositPreviewService', { months: '', days: '6' }, 'at least 7 days'],
  ['RenewDepositPreviewService', { months: '-1' }, 'at least 7 days'],
  ['RenewDepositPreviewService', { renewal: 'X' }, 'how to renew'],
  ['RenewDepositPreviewService', { instruction: 'CalculateInflow' }, 'how often'],
  ['RenewDepositPreviewService', { account: '' }, 'one of your accounts'],
  ['CloseDepositPenaltyService', { account: '' }, 'one of your accounts'],
])('%s refuses %o', (name, fields, reason) => {
  const { ask } = signedIn()
  // The beginning of the call's name picks the valid form that the row's fields then override.
  const form = name.startsWith('Break') ? WITHDRAWAL : name.startsWith('Renew') ? RENEWAL : CLOSURE
  expect(() => ask(name, { ...form, ...fields })).toThrow(reason)
})
