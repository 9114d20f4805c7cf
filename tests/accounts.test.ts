import dayjs from 'dayjs'
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { book } from '../simulator/bank/ledger'
import { paise } from '../simulator/bank/money'
import { button, chooseInMenu, field, RETAIL, signIn, takeMessage, useApp } from './app'

const app = useApp()
let page: Page

const sees = (text: string | RegExp) => page.getByText(text).first().waitFor()
const tap = (name: string) => page.getByRole('button', { name }).first().click()
const search = () => page.locator('#submitButton').click()
const rows = () => page.locator('.transaction .names > b').allTextContents()
const daysAgo = (days: number) => dayjs().subtract(days, 'day').format('DD-MM-YYYY')

async function start(customer = RETAIL): Promise<void> {
  page = await app.takePhone()
  await signIn(page, app.url, customer)
}

it('shows balances that agree with the statements, whatever is booked meanwhile', async () => {
  await start({ userId: 'company', password: 'Company@123' })
  const [operations] = app.bank.customers.find(one => one.userId === 'company')!.accounts
  await sees('18,40,300.00')
  const greeting = await page.locator('.greeting').innerText()
  book(operations!, paise('-300'), 'Diesel')
  await tap('Operations')
  await sees('Diesel')
  await sees('18,40,000.00')

  book(operations!, paise('25'), 'Refund')
  await tap('Diesel')
  expect(await page.locator('.opened').innerText()).toContain('Diesel')
  await button(page, 'Back').click()
  await sees('18,40,025.00')
  expect(await page.locator('.greeting').innerText()).toBe(greeting)

  await tap('Operations')
  app.bank.failNext('RefreshAccountDetailsService', 'httpError')
  await button(page, 'Back').click()
  await takeMessage(page)
  await sees('Green Valley Dairy')
  await sees('18,40,025.00')

  book(operations!, paise('25'), 'Refund')
  await chooseInMenu(page, 'About this app')
  await button(page, 'OK').click()
  await sees('18,40,050.00')
})

it('asks about the account on screen, wherever the arrows have led and also when they fail', async () => {
  await start()
  await tap('Household')
  await page.locator('.transaction').first().waitFor()
  app.bank.failNext('OperativeAccountService', 'businessError')
  await button(page, 'Next').click()
  await takeMessage(page)
  expect(await page.locator('.account-card').innerText()).toMatch(/Household[^]*1 \/ 3/)
  await tap('Cheque to Nila')
  await sees('000417')
  for (const failure of ['businessError', 'httpError'] as const) {
    app.bank.failNext('MiniStatementDetailsService', failure)
    await tap('Electricity bill')
    await takeMessage(page)
    expect(await page.locator('.transaction:has(.opened) .names').innerText()).toContain('Cheque to Nila')
  }

  await button(page, 'Details').click()
  await sees('Ledger balance')
  await button(page, 'Next').click()
  await sees('Harvest')
  await button(page, 'Transactions').click()
  await tap('Paddy procurement')
  expect(await page.locator('.opened').innerText()).toContain('Paddy procurement')
  expect(await button(page, 'View the cheque').count()).toBe(0)
  await button(page, 'Next').click()
  await sees('no recent transactions')

  await button(page, 'Back').click()
  await tap('Household')
  await sees('Krishna Stores')
})

it('searches by period, and says what is wrong with the dates', async () => {
  await start()
  await tap('Household')
  await button(page, 'Search').click()
  await field(page, 'Period').selectOption('Between two dates')
  for (const [to, message] of [
    ['', 'enter a date in each marked field'],
    ['31-02-2020', 'a date that exists'],
    [daysAgo(24), 'must not be after'],
    [daysAgo(-1), 'or an earlier date'],
  ] as const) {
    await field(page, 'From').fill(daysAgo(23))
    await field(page, 'To').fill(to)
    await search()
    expect(await takeMessage(page)).toContain(message)
  }

  await field(page, 'To').fill(daysAgo(5))
  await button(page, 'Next').click()
  await sees('Harvest')
  app.bank.failNext('OperativeAccountSearchService', 'httpError')
  await search()
  await takeMessage(page)
  await search()
  await sees('Search results')
  expect(await rows()).toEqual(['Hire of a harvester', 'Paddy procurement'])
  await tap('Paddy procurement')
  expect(await page.locator('.opened').innerText()).toContain('Paddy procurement')
  await button(page, 'Close').click()
  await sees('Seed and fertiliser')

  await button(page, 'Search').click()
  await field(page, 'Period').selectOption('One day')
  await field(page, 'Date').fill(daysAgo(6))
  await search()
  await sees('No transactions were found')
})

it.each([
  ['School fees', 'Deposit opened', /Term\s+24 months, 0 days[^]*2,30,228.00/],
  ['XXXX0082', 'Monthly instalment', /Amount granted\s+INR 3,30,000.00[^]*9.60%/],
])('shows the particulars and the latest transactions of %s', async (account, transaction, particulars) => {
  await start()
  await tap(account)
  await button(page, 'Details').click()
  expect(await page.locator('.detail-rows').innerText()).toMatch(particulars)
  await button(page, 'Search').click()
  await search()
  await sees('Search results')
  expect(await rows()).toContain(transaction)
})

it('keeps an MMID for the account that was browsed to', async () => {
  const choose = async (name: string) => {
    await sees('Paddy procurement')
    await page.evaluate(() => (window.App.root.dashboard.mmid.isMenuOpen = true))
    await tap(name)
  }
  await start()
  await tap('Household')
  await button(page, 'Next').click()
  await choose('Get an MMID')
  const details = await page.locator('.detail-rows').innerText()
  expect(details).toMatch(/\d{7}[^]*XXXX5538/)
  await button(page, 'OK').click()
  await choose('View the MMID')
  expect(await page.locator('.detail-rows').innerText()).toBe(details)
  await tap('by SMS')
  await button(page, 'OK').click()
  await choose('Cancel the MMID')
  await button(page, 'OK').click()
  await choose('View the MMID')
  expect(await takeMessage(page)).toContain('no MMID')
})

it('opens the profile that the user chooses, and nothing of the other', async () => {
  const password = 'Linked@123'
  await start({ userId: 'linked', password })
  app.bank.failNext('SwitchLinkedAccountDetailsService', 'businessError')
  await tap('Green Valley Dairy')
  await takeMessage(page)
  expect(await button(page, 'Menu').count()).toBe(0)
  await tap('Green Valley Dairy')
  await tap('Operations')
  await sees('Milk union settlement')
  await chooseInMenu(page, 'Home')
  await sees('Green Valley Dairy')

  await button(page, 'Log out').click()
  await button(page, 'Yes').click()
  await sees('Devika Menon')
  await field(page, 'Password').fill(password)
  await button(page, 'Sign in').click()
  await tap('Personal')
  await sees('61,340.00')
  const inMemory = await page.evaluate(() => {
    const { fields, dashboard } = window.App.root
    return JSON.stringify([fields, dashboard.currSuccessResponse, dashboard.prevSuccessResponse])
  })
  expect(inMemory).not.toMatch(/Operations|Milk union/)
})
