import { describe, expect, it } from 'vitest'
import { useApp } from './app'
import { page, pressOnSheet } from './phone'
import { button, CODE, fillIn, messageBox, readResult, sees, signOut, submit, tap } from './words'

const GREETING = 'Meera Pillai'

/** The button with the fingerprint, which has no words. */
const touchIcon = () => page.locator('form button.extra')

describe('with a password', () => {
  const app = useApp()

  it('x', async () => {
    await app.signIn('retail', '?phone=ios')
    await page.waitForTimeout(1500)
    await page.screenshot({ path: '/tmp/fp-1.png' })
    await messageBox().getByRole('button', { name: 'Yes' }).click()
    await page.waitForTimeout(300)
    await page.screenshot({ path: '/tmp/fp-2.png' })
    await pressOnSheet('touch')
    await fillIn(CODE)
    await page.screenshot({ path: '/tmp/fp-3.png' })
    await submit()
    expect(await readResult()).toContain('fingerprint')
    await page.screenshot({ path: '/tmp/fp-4.png' })
    await tap('OK')
    await sees(GREETING)
    await signOut()
    await touchIcon().waitFor()
    await page.screenshot({ path: '/tmp/fp-5.png' })
    await page.reload()
    await touchIcon().click()
    await pressOnSheet('touch')
    await sees('48,250.75')
    expect(await button('x').count()).toBe(0)
  })
})
