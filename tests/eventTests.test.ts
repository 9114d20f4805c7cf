/*
 * Raises two events at a time from the app's own test page and watches when their replies reach
 * it. One reply is held back in the bank, so the order of arrival is known. Both ways of raising
 * events must behave alike.
 */
import { expect, it } from 'vitest'
import { useApp } from './app'
import { page } from './phone'
import { chooseInMenu, main, sees, tap } from './words'

const app = useApp()

/**
 * Reads the page anew at each call, so that it can be polled while replies arrive.
 */
const results = () =>
  page
    .locator('main')
    .getByText(/^RESULT/)
    .allInnerTexts()
const BOTH = ['RESULT1 : INR 73,400.00', 'RESULT2 : Household']
const NONE = ['RESULT1 :', 'RESULT2 :']

it.each([
  ['setEvent', 'TEST SET EVENT'],
  ['setGlobalEvent', 'TEST GLOBAL EVENT'],
])('delivers the replies of events that are raised together with %s', async (raise, test) => {
  await app.signIn('everything')
  await chooseInMenu('Event tests')
  await tap(test)
  await sees('CLEAR BEFORE EACH TEST')

  let release = app.bank.holdNext('AccountNickNameService')
  await tap(`${raise}('ev1|clb1,ev2|clb2')`)
  // The first reply is delivered at once, though the page's main part stays away until the second
  // has come too.
  await expect.poll(results).toContain(BOTH[0])
  expect(await main().count()).toBe(0)
  release()
  await main().waitFor()
  expect(await results()).toEqual([...BOTH, ...NONE])

  release = app.bank.holdNext('AccountNickNameService')
  await tap(`${raise}('ev1|clb1);${raise}('ev1|clb1);`)
  await main().waitFor()
  // Raised by two separate calls, the events don't hold the page back: it returns while one name
  // is still missing.
  expect(await results()).toEqual([...BOTH, BOTH[0], NONE[1]])
  release()
  await expect.poll(results).toEqual([...BOTH, ...BOTH])
  await tap('CLEAR BEFORE EACH TEST')
  expect(await results()).toEqual([...NONE, ...NONE])
})
