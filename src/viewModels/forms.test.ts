/*
 * Checks that a chosen account is found again in a list told anew, and that questions to the bank
 * get fresh request ids unless told to keep the last one.
 */
import { expect, it } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import { accountAnew, askAbout } from './forms'
import { LookUp } from './LookUp'

// "Wages" was at 1. It is found by name at 2; renamed "Salary", it is found by its number alone.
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

it('gives each question a request id of its own: a bank would repeat its last answer', async () => {
  const context = await startedContext(['common'])
  const ids: string[] = []
  // Notes the id that is in force at the moment of each question.
  context.services.ActionProcessor.setEvent = async () => void ids.push(context.root.userRequestId)
  const ask = (...kept: true[]) =>
    askAbout(
      'onAccountSelect',
      context,
      () => '',
      () => {},
      ...kept,
    )
  await ask()
  await ask(true)
  await ask()
  await new LookUp(context, { event: 'onMobileNumberChange' }).ask(
    () => '9',
    () => {},
    () => {},
  )
  // Only the second question keeps its id, so four questions use three.
  expect(ids[1]).toBe(ids[0])
  expect(new Set(ids).size).toBe(3)
})
