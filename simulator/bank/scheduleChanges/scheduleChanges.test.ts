/*
 * Tests changes to a scheduled transfer from the request to the payments that follow from it. A
 * helper schedules one monthly order and returns a function that previews and submits a change to
 * it. The tests then move the fake clock and let the transfers catch up, so that they judge what
 * is really paid and not just the replies. Refusals are told apart by a part of their message.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { payeesOf } from '../payees/payees'
import { transfers } from '../transfers/feature'
import { transfersOf, type Destination } from '../transfers/transfers'
import { scheduleChanges } from './feature'

// The dates in the requests are fixed, and a day in the past is refused, so the clock has to stand
// before them.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2027, 0, 5) }))
afterEach(() => void vi.useRealTimers())

/** Meera pays Joseph 1,500 from her household's account on the last day of each month, four times. */
function signedIn(to?: Destination) {
  const bank = new Bank()
  const meera = bank.customer('retail')
  const [joseph] = payeesOf(meera)
  const order = transfersOf(bank).schedule(
    {
      payer: meera,
      from: meera.accounts[0]!,
      to: to ?? { type: 'BN', id: joseph!.id, name: 'Joseph', accountNumber: '1', network: 'WIB' },
      amount: 150000n,
      remarks: 'Rent',
    },
    { first: new Date(2027, 0, 30), frequency: 'M', days: 0, payments: 4, tried: 0, holidayRule: 'NEXT' },
  )
  const ask = askAs(bank, meera, scheduleChanges.adapters)
  // A complete, valid request that repeats the order as it is. Tests override single fields, so
  // whatever happens comes from those fields.
  const asked = {
    referenceID: order.reference,
    ...{ toType: 'P', txnType: 'PMT', toIndex: '0', networkId: 'WIB' },
    ...{ fromIndex: '0', currency: 'INR', amount: '1500' },
    ...{ date: '30', month: '1', year: '2027', frequencyType: 'M', installments: '4' },
  }
  const change = (fields: Fields) => {
    ask('ScheduledTransferEditPreviewService', { ...asked, ...fields })
    return ask('ScheduledTransferEditSubmitService', { Mode: 'Txn@1234' })
  }
  return { bank, meera, order, asked, ask, change }
}

it('exchanges everything but the reference, and pays it so', () => {
  const { bank, meera, order, change } = signedIn()
  const toBiller = { toType: 'S', toIndex: '0' }
  // Every second day from the 6th, at 99.50. By the 9th, the payments of the 6th and the 8th are
  // due, each taking 9950 hundredths from the account at index 1.
  change({ ...toBiller, fromIndex: '1', amount: '99.5', date: '6', frequencyType: 'N', noOfDays: '2' })
  // This compares by identity: the change has to be written into the same order object, not into a
  // new one that replaces it.
  expect(transfersOf(bank).scheduled).toContain(order)
  // Entries from before the change are counted, so that the slice below leaves them out.
  const paid = meera.accounts[1]!.entries.length
  vi.setSystemTime(new Date(2027, 0, 9))
  transfers.catchUp(bank)
  expect(meera.accounts[1]!.entries.slice(paid).map(({ at, amount }) => [at.getDate(), amount])).toEqual([
    [6, -9950n],
    [8, -9950n],
  ])
})

it('goes on in the same rhythm when only the amount changes', () => {
  const { bank, order, change } = signedIn()
  // One of the four payments has been tried by now, which leaves 3. The next falls on Sunday, 28
  // February, and the rule "NEXT" moves it to Monday, 1 March. The request sends just these
  // values, so only the amount is new, and the schedule keeps its first day, 30 January, instead
  // of starting anew on 1 March.
  vi.setSystemTime(new Date(2027, 1, 1))
  transfers.catchUp(bank)
  // The 28th of February is a Sunday.
  expect(change({ date: '1', month: '3', installments: '3', amount: '2000' })).toMatchObject([
    { txnDate: '01-03-2027', noOfInstallments: '3' },
  ])
  vi.setSystemTime(new Date(2027, 2, 2))
  transfers.catchUp(bank)
  expect(order).toMatchObject({ amount: 200000n, schedule: { first: new Date(2027, 0, 30), tried: 2 } })
})

// Each row spoils the valid request in one respect. The 4th is the day before the clock's date,
// and the own account at index 0 is the one that pays.
it.each<[Fields, string]>([
  [{ referenceID: 'DRS1' }, 'scheduled'],
  [{ amount: 'NaN' }, 'an amount'],
  [{ amount: '0' }, 'an amount'],
  [{ date: '4' }, 'in the past'],
  [{ fromIndex: '9' }, 'not found'],
  [{ toIndex: '3' }, 'not in your list'],
  [{ toType: 'O', txnType: 'XFR', toIndex: '0' }, 'two different accounts'],
  [{ toType: 'A' }, 'whom to pay'],
  [{ installments: '0' }, 'how many times'],
])('refuses %o', (fields, reason) => {
  expect(() => signedIn().change(fields)).toThrow(reason)
})

it('refuses what belongs to somebody else, and what is over or stopped by now', () => {
  const { bank, order, asked, ask, change } = signedIn()
  // The preview is accepted while payments remain. Then all 4 count as tried, so the submit has to
  // check the order again.
  ask('BeneficiaryEditPreviewService', asked)
  order.schedule.tried = 4
  transfers.catchUp(bank)
  expect(() => ask('ScheduledTransferEditSubmitService', { Mode: 'Txn@1234' })).toThrow('scheduled')

  order.schedule.tried = 0
  transfersOf(bank).scheduled.push(order)
  transfersOf(bank).stop(order, false)
  expect(() => change({})).toThrow('scheduled')

  // The reference now exists, but another customer pays it, and the refusal is the same as for an
  // unknown one.
  const other = { ...order, payer: bank.customer('company'), reference: 'DRS1' }
  transfersOf(bank).scheduled.push(other)
  expect(() => change({ referenceID: 'DRS1' })).toThrow('scheduled')
})
