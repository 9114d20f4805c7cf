import { expect, it } from 'vitest'
import { Bank } from '../Bank'
import { paise } from '../money'
import { billFor, networkPaymentsOf, orderFor, payOverNetwork } from './bills'
import { networkBillerOf } from './directory'

it('pays a bill once, and remembers it', () => {
  const bank = new Bank()
  const customer = bank.customer('retail')
  const [account] = customer.accounts
  const bill = billFor(networkBillerOf('PPS01'), ['1150048817301'])
  const pay = () =>
    payOverNetwork(bank, orderFor(customer, account!, bill, bill.amount), {
      codes: bill.codes,
      billNumber: bill.number,
      billerId: 'PPS01',
    })
  const before = account!.balance
  const known = networkPaymentsOf(customer).length
  expect(known).toBe(3)
  expect(pay()).toMatchObject({ index: '4', amount: bill.amount, biller: 'Palakkad Power Supply' })
  expect(pay).toThrow('paid already')
  expect(before - account!.balance).toBe(bill.amount)
  expect(bill.amount).toBeGreaterThan(paise('149'))
  expect(networkPaymentsOf(customer)).toHaveLength(known + 1)
})
