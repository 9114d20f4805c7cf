import { expect, it } from 'vitest'
import { MOBILEFIRST } from '../simulator/mobilefirst/MobileFirstServer'
import { useApp } from './app'
import { page, passTime, sleep } from './phone'
import { button, messageBox, sees, takeMessage, tap } from './words'

const app = useApp()
const HOUR = 3_600_000

it.each([
  ['lies on the table', passTime, ''],
  ['has slept', sleep, ''],
  ['lies on the table', passTime, MOBILEFIRST],
  ['has slept', sleep, MOBILEFIRST],
])('a phone that %s for an hour shows nothing of its customer, only why', async (_title, wait, host) => {
  await app.signIn('retail', host)
  await sees('School fees')
  await tap('Log out')
  await messageBox().getByText('Are you sure').waitFor()
  await wait(HOUR)
  await messageBox().getByText('Session has expired').waitFor()
  await expect.poll(() => page.getByText('School fees').count()).toBe(0)
  await takeMessage()
  await button('Log in').waitFor()
  expect(await messageBox().count()).toBe(0)
})
