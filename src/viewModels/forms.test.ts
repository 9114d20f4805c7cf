import { expect, it } from 'vitest'
import { accountAnew } from './forms'

it.each([
  ['whose number another one ends with, too', ['Savings', 'Wages'], '2'],
  ['that has another name by now', ['Salary'], '1'],
])('finds an account anew %s', (_, names, index) => {
  const offer = (...nickNames: string[]) =>
    nickNames.map((accountNickName, at) => ({
      accountIndex: at + 1,
      accountNumber: 'XXXX3170',
      accountNickName,
      accountBalance: '',
    }))
  expect(accountAnew('1', offer('Wages', 'Savings'), offer(...names))).toBe(index)
})
