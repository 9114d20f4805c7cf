import type { Page } from 'playwright-core'
import { describe, expect, it } from 'vitest'
import type { ServerReply } from '../src/utils/connection/messages'
import { button, choose, chooseInMenu, field, onScreen, signIn, takeMessage, useApp } from './app'
import { pressBackKey } from './phone'

const app = useApp()

async function signedIn(): Promise<Page> {
  const page = await app.takePhone()
  await signIn(page, `${app.url}/?phone=android`)
  await page.getByText('Meera Pillai').waitFor()
  return page
}

async function fillInTransfer(): Promise<Page> {
  const page = await signedIn()
  await chooseInMenu(page, 'Transfers')
  await button(page, 'New transfer').click()
  await choose(page, 'Transfer type', 'NEFT')
  await choose(page, 'From', '501004475538 (Harvest)')
  await choose(page, 'To', 'Amma - 30771204558')
  await field(page, 'Amount').fill('75')
  await choose(page, 'When', 'Now')
  return page
}

describe('a payment', () => {
  it('goes its own way after a check of the name has met a challenge', async () => {
    const page = await fillInTransfer()
    app.bank.challengeNext('AccountNameEnquiryService', 'SMS_OTP')
    await button(page, 'Check the name').click()
    expect(await takeMessage(page)).toContain('more proof')
    await button(page, 'Pay').click()
    await field(page, 'Transaction password').waitFor()
    expect(await onScreen(page)).toMatch(/Amma.*INR 75.00/s)
  })

  it('loses a refused password, keeps one that never arrived, and can’t be left while it is under way', async () => {
    const page = await fillInTransfer()
    const password = field(page, 'Transaction password')
    await button(page, 'Pay').click()
    await password.fill('Wrong@123')
    await password.press('Enter')
    await takeMessage(page)
    expect(await password.inputValue()).toBe('')

    // The field has its focus back.
    await page.keyboard.type('Txn@1234')
    app.bank.failNext('FundsTransferSubmitService', 'httpError')
    await page.keyboard.press('Enter')
    await takeMessage(page)
    expect(await password.inputValue()).toBe('Txn@1234')

    const answer = app.bank.holdNext('FundsTransferSubmitService')
    await button(page, 'Confirm').click()
    for (let round = 0; round < 6; round += 1) {
      for (const key of ['Shift+Tab', 'Enter']) await page.keyboard.press(key)
    }
    await pressBackKey(page)
    expect(await page.getByRole('dialog').count()).toBe(0)
    answer()
    await page.getByText('The money is sent').waitFor()
    expect(await onScreen(page)).toMatch(/Amma.*INR 75.00/s)
  })
})

it.each([['UserAppPrefrences'], ['operativeAccountsList'], ['MenuOptionList', 'lastLogin']])(
  'a sign-in without %s still leads home',
  async (...members) => {
    const page = await app.takePhone()
    await page.route('**/middleware', async route => {
      const json = (await (await route.fetch()).json()) as Required<ServerReply>
      for (const member of members) json.responsesList[0]![member] = null
      await route.fulfill({ json })
    })
    await signIn(page, app.url)
    await page.getByText('School fees').waitFor()
    expect(await onScreen(page)).toContain('Meera Pillai')
  },
)

describe('a page that fails', () => {
  it.each([
    ['as it opens', 'openList'],
    ['at a tap', 'beginAdding'],
  ] as const)(
    '%s says so, logs nothing of the customer, and the back key leads home',
    async (_, operation) => {
      const page = await signedIn()
      const log: string[] = []
      page.on('console', message => log.push(message.text()))
      await page.evaluate(name => {
        window.App.root.payee[name] = () => {
          throw new TypeError('Amma')
        }
      }, operation)
      await chooseInMenu(page, 'Payees')
      if (operation === 'beginAdding') {
        await page.locator('.add-payee').click()
        await page.locator('dialog .list-row').first().click()
      }
      await page.getByText("This page can't be shown").waitFor()
      expect(log.join()).toMatch(/PayeeLandingListPage could not be followed: TypeError/)
      expect(log.join()).not.toContain('Amma')
      await pressBackKey(page)
      await page.getByText('Meera Pillai').waitFor()
    },
  )
})

describe('another language', () => {
  const turnToArabic = (page: Page) =>
    page.evaluate(() => {
      void window.App.root.setLocalizedLiteralsForLocale({ locale: 'ar', isRTL: true, css: 'rtl.css' })
    })

  it('reaches the page that opens before its texts are here, and the one that stays', async () => {
    const page = await signedIn()
    let letGo = () => {}
    const isLetGo = new Promise<void>(resolve => (letGo = resolve))
    await page.route('**/Literals_ar.json', route => isLetGo.then(() => route.continue()))
    await turnToArabic(page)
    await page.evaluate(() =>
      window.App.services.ActionProcessor.setGlobalEvent('onPayeeClick').then(() => {}),
    )
    letGo()
    await page.locator('.add-payee').waitFor()
    expect(await page.locator('.page-title, .add-payee span').allInnerTexts()).not.toContainEqual(
      expect.stringMatching(/payee/i),
    )

    await page.evaluate(() =>
      window.App.root.setLocalizedLiteralsForLocale({ locale: 'en', isRTL: false, css: 'ltr.css' }),
    )
    await page.getByText('Amma').waitFor()
    expect(await onScreen(page)).not.toMatch(/\p{Script=Arabic}/u)
  })
})

it('after a sign-out nothing of the customer can be reached from the root scope', async () => {
  const page = await fillInTransfer()
  /** The paths to every text that tells of the customer. The phone greets them by name, and keeps their ids. */
  const traces = () =>
    page.evaluate(() => {
      const seen = new Set<unknown>()
      const search = (value: unknown, path: string): string[] => {
        if (typeof value === 'string') return /50100447|48250|Amma|LAKSHMI|@123/.test(value) ? [path] : []
        if (typeof value !== 'object' || !value || seen.has(value)) return []
        seen.add(value)
        const members =
          value instanceof Map || value instanceof Set ? [...value.entries()] : Object.entries(value)
        return members.flatMap(([name, member]) => search(member, `${path}.${String(name)}`))
      }
      return search(window.App.root, 'root')
    })

  await button(page, 'Check the name').click()
  await takeMessage(page)
  await button(page, 'Pay').click()
  await field(page, 'Transaction password').fill('Wrong@123')
  await button(page, 'Confirm').click()
  await takeMessage(page)
  await chooseInMenu(page, 'Home')
  // A view model raises this event, through the frame's controller.
  await page.getByRole('button', { name: 'Household' }).click()
  await page.locator('.account-tabs').waitFor()
  expect(await traces()).not.toEqual([])

  await button(page, 'Log out').click()
  await button(page, 'Yes').click()
  await page.locator('#signIn').waitFor()
  expect(await traces()).toEqual([])
})
