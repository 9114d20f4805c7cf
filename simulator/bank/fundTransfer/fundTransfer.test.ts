/*
 * Runs the tabbed transfer adapters against a new bank for each case, and checks what the bank
 * holds afterwards. A test that pays or schedules asks for the preview and then the submit, in
 * that order, on the same `ask`. The refusals stop at the preview.
 */
import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { creditCardsOf } from '../creditCards/cards'
import { dateText } from '../dates'
import { TRANSACTION_PASSWORD } from '../proofs'
import { transfersOf } from '../transfers/transfers'
import { fundTransfer } from './feature'

/**
 * The order here is complete for a payment made today, so a test names just the fields that
 * differ.
 */
function signedIn() {
  const bank = new Bank()
  const meera = bank.customer('retail')
  const order = { fromIndex: '0', currency: 'INR', amount: '250', paymentDate: dateText(meera) }
  const ask = askAs(bank, meera, fundTransfer.adapters, { ...order, Mode: TRANSACTION_PASSWORD })
  return { bank, meera, ask }
}
const inDays = (days: number) => dayjs().add(days, 'day').format('DD-MM-YYYY')

it('pays a credit card that is chosen among the own accounts', () => {
  const { bank, meera, ask } = signedIn()
  const [card] = creditCardsOf(meera)
  // Read before paying, because the payment changes this same account object.
  const owed = card!.account.balance
  const { toAccountList = [] } = ask('TabbedSelfTransferInitService')[0] as { toAccountList?: object[] }
  expect(toAccountList).toContainEqual(
    expect.objectContaining({ accountIndex: card!.index, productCategory: 'CCD' }),
  )
  ask('TabbedSelfTransferPreviewService', { toIndex: card!.index, toType: 'C' })
  ask('TabbedSelfTransferSubmitService')
  // Balances count hundredths as bigint: '250' in the request is 25000n here.
  expect(card!.account.balance).toBe(owed + 25000n)
  expect(transfersOf(bank).payments.at(-1)).toMatchObject({ to: { type: 'CC' }, amount: 25000n })
})

// The second case keeps today's date from the base order and is still scheduled, since repeating
// outranks the day. Its '2' comes back as 'M'.
it.each<[Fields, object]>([
  [{ paymentDate: inDays(3) }, { frequency: 'O', payments: 1 }],
  [
    { isScheduled: 'true', scheduleType: 'R', frequencyType: '2', installments: '4' },
    { frequency: 'M', payments: 4 },
  ],
])('schedules %o', (fields, schedule) => {
  const { bank, ask } = signedIn()
  const paid = transfersOf(bank).payments.length
  ask('TabbedWithinBankTransferPreviewService', { toIndex: '0', ...fields })
  ask('TabbedWithinBankTransferSubmitService')
  expect(transfersOf(bank).scheduled.at(-1)).toMatchObject({ to: { name: 'Joseph' }, schedule })
  // Scheduling must not move money yet, so the count of payments stays as it was.
  expect(transfersOf(bank).payments).toHaveLength(paid)
})

it.each<[Fields, string]>([
  [{ paymentDate: '31-02-2026' }, 'valid date'],
  [{ paymentDate: inDays(-1) }, 'past'],
  [{ networkId: '' }, 'does not reach'],
  [{ toIndex: '3' }, 'not in your list'],
  [{ amount: '1,000' }, 'an amount'],
])('refuses %o', (fields, reason) => {
  const { ask } = signedIn()
  // Payee '1' with 'NFT' is a valid order, so each case fails for the one field it replaces.
  const order = { toIndex: '1', networkId: 'NFT', ...fields }
  expect(() => ask('TabbedOtherBankTransferPreviewService', order)).toThrow(reason)
})
