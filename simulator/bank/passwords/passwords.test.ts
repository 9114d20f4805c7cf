/*
 * Signs in a customer whose two passwords have expired, then tries the change with a wrong
 * transaction password until the journey closes, and at last with the right one after a new
 * sign-in.
 */
import { expect, it } from 'vitest'
import type { AdapterName } from '../adapters'
import { Bank } from '../Bank'

it('changes both expired passwords or none, and takes no fourth guess', () => {
  const bank = new Bank()
  const customer = bank.customer('overdue')
  const ask = (adapter: AdapterName, fields = {}, sessKey = '') =>
    bank.serve(adapter, { fields }, sessKey).responsesList![0]!
  const signIn = () => ask('AuthenticationService', { userId: 'overdue', password: 'Overdue@123' })
  const change = (sessKey: string | undefined, oldTxnPassword: string) =>
    ask(
      'ExpiredPasswordChangeService',
      {
        loginPwdChk: 'LginPwd',
        txnPwdChk: 'TxnPwd',
        oldLoginPassword: 'Overdue@123',
        newLoginPassword: 'Monsoon@25',
        oldTxnPassword,
        newTxnPassword: 'Harvest@25',
      },
      sessKey,
    )

  const first = signIn()
  expect(first).toMatchObject({ forceLoginPassword: 'TRUE', forceTxnPassword: 'TRUE' })
  // The login password is right in each of these, so only the transaction password is refused. The
  // third wrong answer closes the journey, and the fourth finds none.
  const refusals = [1, 2, 3, 4].map(() => String(change(first.sessKey, 'Wrong@123').errorMessage))
  expect(refusals).toEqual([
    expect.stringContaining('current transaction password is not right'),
    expect.stringContaining('not right'),
    expect.stringContaining('wrong 3 times'),
    expect.stringContaining('no longer open'),
  ])
  // Three requests had the right old login password, yet it must not change alone.
  expect(customer.password).toBe('Overdue@123')

  // Signing in again begins a new journey, with its guesses counted afresh.
  expect(change(signIn().sessKey, 'Txn@1234').changePasswordResponse).toContain('are changed')
  expect(customer).toMatchObject({ password: 'Monsoon@25', transactionPassword: 'Harvest@25', expired: [] })
})
