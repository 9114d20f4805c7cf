/*
 * Checks which colours a customer's segment brings to the app, by the computed background of
 * elements on the page. A company's brand has to outlast a lost session, while a segment without a
 * brand, or a brand document answered with 404, leaves the usual look.
 */
import { expect, it } from 'vitest'
import { useApp } from './app'
import { inApp, loseSession } from './inside'
import { page } from './phone'

const app = useApp()

const GREEN = 'rgb(10, 92, 62)'
const NAVY = 'rgb(23, 53, 107)'
/**
 * Gives back a function, so that `expect.poll` can read the colour again until it has changed; a
 * single reading needs the second pair of brackets.
 */
const colourOf = (selector: string) => () =>
  page
    .locator(selector)
    .first()
    .evaluate(one => getComputedStyle(one).backgroundColor)

it('a company gets its brand, which stays when the app starts anew in the same run', async () => {
  await app.signIn('company')
  await expect.poll(colourOf('.account-card')).toBe(NAVY)
  await loseSession(app.bank)
  expect(await colourOf('#signIn')()).toBe(NAVY)
})

it.each([
  { who: 'a segment without a brand', user: 'retail', isMissing: false },
  { who: 'a company, without the brand document,', user: 'company', isMissing: true },
])('$who has the usual look', async ({ user, isMissing }) => {
  await app.takePhone()
  if (isMissing) await page.route('**/BrandCSSConfig.json', route => route.fulfill({ status: 404 }))
  await app.signIn(user)
  expect(await colourOf('.account-card')()).toBe(GREEN)
  expect(await inApp(({ root }) => root.brandCSSPath)).toBe('')
})
