/*
 * Tests the list, search and stopping of scheduled transfers against a bank with sample customers.
 * The clock stands still on 10 March 2026, so the sample payments fall on known days. Stops go
 * through preview and submit, and the clock is then moved on to see which payments are still made.
 * Searches run over past and scheduled transfers with the same criteria, to show that both sides
 * understand them alike.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { LandingRecord } from '../../../src/viewModels/moveMoney/replies'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { pastTransfers } from '../pastTransfers/feature'
import { payeesOf } from '../payees/payees'
import { transfersOf } from '../transfers/transfers'
import { schedules } from './feature'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 2, 10, 10) }))
afterEach(() => void vi.useRealTimers())

const adapters = { ...schedules.adapters, ...pastTransfers.adapters }
type Name = keyof typeof adapters

/**
 * Passing a bank in lets two customers sign in to the same one. The password in Mode is set here,
 * so the submits below need not give it.
 */
function signedIn(userId = 'retail', bank = new Bank()) {
  const customer = bank.customer(userId)
  const ask = askAs(bank, customer, adapters, { Mode: 'Txn@1234' })
  // Reduces scheduled and past records alike to texts of date and name, so that one helper serves
  // both kinds of service.
  const list = (name: Name, fields?: Fields) =>
    (ask(name, fields) as LandingRecord[]).flatMap(record => [
      ...(record.scheduleList ?? []).map(one => `${one.transDate} ${one.billBeneficiaryName}`),
      ...[record.completeTransferList ?? [], record.inCompleteTransferList ?? []]
        .flat()
        .map(one => `${one.txnDate} ${one.nickName}`),
    ])
  return { bank, ask, list, customer }
}

// The third value holds the days paid between 10 March and 20 May. Stopping everything leaves
// none, while skipping 6 April leaves 6 May. Without a status, the order is expected to stay
// "Scheduled".
it.each<[string, Fields, paid: string[], status?: string]>([
  ['all of a repeating one', {}, [], 'Cancelled'],
  ['its next payment only', { onlyNext: 'true', transDate: '06-04-2026' }, ['06-05-2026']],
])('stops %s, once', (_, stop, paid, status) => {
  const { bank, ask, customer } = signedIn()
  const transfers = transfersOf(bank)
  const order = transfers.scheduled.find(
    ({ payer, schedule }) => payer === customer && schedule.frequency === 'M',
  )!
  const fields = { referenceID: order.reference, ...stop }
  // With a single order left, the counts and payments below can come from no other.
  transfers.scheduled = [order]
  ask('ScheduledTransferStopPreviewService', fields)
  // The preview must not stop anything by itself.
  expect(transfers.scheduled[0]).not.toHaveProperty('isStopped')
  // The second submit has to give the same answer without stopping again. For a single skipped
  // payment, a second stop would take 6 May as well, and the list of paid days would show it.
  for (const _ of ['asked', 'asked again after a lost reply']) {
    expect(ask('ScheduledTransferStopSubmitService')).toMatchObject([
      { nickName: 'Amma', txnDate: '06-04-2026', txnStatus: 'Cancelled' },
    ])
  }
  const rows = (ask('ScheduledTransfersService') as LandingRecord[]).flatMap(one => one.scheduleList ?? [])
  expect(rows).toMatchObject([{ transStatusDesc: status ?? 'Scheduled' }])
  // A new preview is another matter. A stopped order is refused outright, while a skipped one now
  // has 6 May as its next day, which differs from the 6 April in the request.
  expect(() => ask('ScheduledTransferStopPreviewService', fields)).toThrow(
    status ? 'no longer scheduled' : 'changed meanwhile',
  )

  vi.setSystemTime(new Date(2026, 4, 20))
  transfers.payWhatIsDue()
  const since = transfers.payments.filter(({ at }) => at > new Date(2026, 2, 10))
  expect(since.map(({ at }) => at.toLocaleDateString('en-GB').replaceAll('/', '-'))).toEqual(paid)
  // The stopped order is dropped once the due payments have been made; the other one stays for its
  // later payments.
  expect(transfers.scheduled).toHaveLength(status ? 0 : 1)
})

it('shows and stops nobody else’s', () => {
  const { bank } = signedIn()
  const { ask, list } = signedIn('company', bank)
  const referenceID = transfersOf(bank).scheduled[0]!.reference
  expect(list('ScheduledTransfersService')).toEqual([])
  for (const name of ['ScheduledTransferDetailsService', 'ScheduledTransferStopPreviewService'] as const) {
    expect(() => ask(name, { referenceID })).toThrow('no longer scheduled')
  }
})

/**
 * Months count from 0, so both days are in February.
 */
const period = (from: number, to: number): Fields => ({
  fromDate: new Date(Date.UTC(2026, 1, from)).toJSON(),
  toDate: new Date(Date.UTC(2026, 1, to)).toJSON(),
})
it.each<[string, Fields, past: string[], scheduled: string[]]>([
  ['anything', {}, ['Joseph', 'Amma', 'Seed Merchant'], ['Seed Merchant', 'Amma', 'Harvest', 'Home Power']],
  ['a period', period(5, 12), ['Joseph', 'Amma'], []],
  ['a payee', { toType: 'P', txnType: 'PMT', toIndex: 'Amma' }, ['Amma'], ['Amma']],
  ['an own account', { toType: 'O', txnType: 'XFR', toIndex: '1' }, [], ['Harvest']],
  ['the account that pays', { fromIndex: '1' }, [], []],
])('finds transfers by %s', (_, criteria, past, scheduled) => {
  const { list, customer } = signedIn()
  // The table is written before any bank exists, so it names the payee by nickname, and the id is
  // filled in here. Other indexes match no nickname and pass through unchanged.
  const payee = payeesOf(customer).find(one => one.nickName === criteria.toIndex)
  const fields = payee ? { ...criteria, toIndex: payee.id } : criteria
  // Cuts off the 10 characters of the date and the space after it.
  const names = (name: Name) => list(name, fields).map(text => text.slice('dd-MM-yyyy '.length))
  expect(names('CompletedTransfersSearchService')).toEqual(past)
  expect(names('ScheduledTransfersSearchService')).toEqual(scheduled)
})

it('goes on paying for a company until its approver agrees', () => {
  const { bank, ask, customer } = signedIn('company')
  const to = { type: 'ABN', name: 'Cattle Feed', accountNumber: '11860045273', network: 'NFT' } as const
  const once = { frequency: 'O', days: 0, payments: 1, tried: 0, holidayRule: 'NEXT' } as const
  const order = transfersOf(bank).schedule(
    { payer: customer, from: customer.accounts[0]!, to, amount: 100n, remarks: '' },
    { ...once, first: new Date(2026, 3, 1) },
  )
  ask('ScheduledTransferStopPreviewService', { referenceID: order.reference })
  // With an approver named, the submit only files the stop for approval. The order must stay
  // untouched until then, so that its payments go on.
  const approval = { ruleId: 'DIRECTOR', approvers: 'anita.rao' }
  expect(ask('ScheduledTransferStopSubmitService', approval)).toMatchObject([
    { message: expect.stringContaining('anita.rao'), txnStatus: 'Waiting for approval' },
  ])
  expect(order.isStopped).toBeUndefined()
})
