/*
 * Takes bills from fetching to payment, for a biller who wants the whole amount, for one who
 * accepts a part, and for a company whose approvers decide. Each test compares the balance before
 * and after, in paise.
 */
import { expect, it } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { approvalsOf, approve } from '../approvals/waiting'
import { Bank } from '../Bank'
import { networkPaymentsOf } from '../billNetwork/bills'
import { amountText } from '../money'
import { instantBills } from './feature'

/**
 * This biller needs one code and refuses a part of its bill.
 */
const HOME = { billerId: 'PPS01', field1: '1150048817301' }
/** Takes a part of its bills. */
const FARM = { billerId: 'NEB02', field1: '2200731188402', field2: 'OTP1' }

function signedIn(userId = 'everything') {
  const bank = new Bank()
  const customer = bank.customer(userId)
  const ask = askAs(bank, customer, instantBills.adapters, { fromIndex: '0', Mode: '123456' })
  return { bank, customer, account: customer.accounts[0]!, ask }
}

it('pays a whole bill once, and only the one that was shown', () => {
  const { customer, account, ask } = signedIn()
  const [bill] = ask('InstantBillFetchService', HOME)
  // Drops the four characters before the figures, and the comma, as the amount is submitted in
  // plain figures.
  const amount = String(bill!.bill_amount).slice(4).replace(',', '')
  const before = account.balance
  // Counted beforehand, since the customer may have payments already.
  const known = networkPaymentsOf(customer).length
  expect(() => ask('InstantBillSubmitService', { amount: '100' })).toThrow('only be paid as a whole')
  // Neither refusal ends the held request: the right amount still goes through below.
  expect(() => ask('InstantBillSubmitService', { amount, authList: '1150048817302' })).toThrow('another bill')
  expect(account.balance).toBe(before)
  // The repeated submission must leave both the balance and the number of payments alone.
  for (const _ of ['sent', 'sent again']) ask('InstantBillSubmitService', { amount })
  expect(amountText(before - account.balance)).toBe(amount)
  expect(networkPaymentsOf(customer)).toHaveLength(known + 1)
  expect(() => ask('InstantBillFetchService', HOME)).toThrow('paid already')
})

it('takes a part of a bill, within its bounds', () => {
  const { account, ask } = signedIn()
  const before = account.balance
  ask('InstantBillFetchService', FARM)
  // An empty amount is not read as the whole bill, two rows miss the bounds by one paisa, and 1e2
  // is refused although JavaScript would read it as 100.
  for (const amount of ['', '99.99', '25000.01', '1e2'])
    expect(() => ask('InstantBillSubmitService', { amount })).toThrow('takes INR 100.00 to INR 25,000.00')
  const [result] = ask('InstantBillSubmitService', { amount: '100.5' })
  expect(result!.adhocTransferResponse).toContain('INR 100.50 of the bill is paid')
  expect(before - account.balance).toBe(10_050n)
})

// The bounds are checked before anything reaches the approvers. Of the two valid submissions the
// first counts: 100.5 becomes 10,050 paise, and the 200 sent after it neither changes that nor
// adds a second approval. No money moves until the approval.
it('shows a company’s approvers the amount that was confirmed, and pays that', () => {
  const { bank, account, ask } = signedIn('company')
  const before = account.balance
  const known = approvalsOf(bank).length
  const choice = { ruleId: 'DIRECTOR', approvers: 'anita.rao' }
  ask('InstantBillFetchService', FARM)
  expect(() => ask('InstantBillSubmitService', { ...choice, amount: '99' })).toThrow('takes INR 100.00')
  for (const amount of ['100.5', '200']) ask('InstantBillSubmitService', { ...choice, amount })
  const [waiting, ...others] = approvalsOf(bank).slice(known)
  expect([waiting!.matter, others, account.balance]).toMatchObject([{ amount: 10_050n }, [], before])
  approve(waiting!, bank.customer('anita.rao'), [])
  expect(before - account.balance).toBe(10_050n)
})
