import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { COMPANY, loseSession, RETAIL, signIn, useApp } from './app'

const app = useApp()

const GREEN = 'rgb(10, 92, 62)'
const NAVY = 'rgb(23, 53, 107)'
const colourOf = (page: Page, selector: string) => () =>
  page
    .locator(selector)
    .first()
    .evaluate(one => getComputedStyle(one).backgroundColor)

it('a company gets its brand, which stays when the app starts anew in the same run', async () => {
  const page = await app.takePhone()
  await signIn(page, app.url, COMPANY)
  await expect.poll(colourOf(page, '.account-card')).toBe(NAVY)
  await loseSession(page, app.bank)
  expect(await colourOf(page, '#signIn')()).toBe(NAVY)
})

it.each([
  { who: 'a segment without a brand', user: RETAIL, isMissing: false },
  { who: 'a company, without the brand document,', user: COMPANY, isMissing: true },
])('$who has the usual look', async ({ user, isMissing }) => {
  const page = await app.takePhone()
  if (isMissing) await page.route('**/BrandCSSConfig.json', route => route.fulfill({ status: 404 }))
  await signIn(page, app.url, user)
  expect(await colourOf(page, '.account-card')()).toBe(GREEN)
  expect(await page.evaluate(() => window.App.root.brandCSSPath)).toBe('')
})
