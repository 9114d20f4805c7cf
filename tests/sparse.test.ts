import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import { button, chooseInMenu, field, signIn, takeMessage, useApp } from './app'

const app = useApp()

it('a customer whose replies lack their optional members pays payees and an own account, and finds it in the books', async () => {
  const page = await app.takePhone()
  const main = page.getByRole('main')
  const tap = (name: string) => main.getByRole('button', { name }).first().click()
  const sees = (text: string) => main.getByText(text).first().waitFor()
  const choose = (name: string, label: string) => field(page, name).selectOption({ label })
  const day = dayjs().add(1, 'week').day(3)

  async function authorise(result: string): Promise<void> {
    await field(page, 'Transaction password').fill('Txn@1234')
    await button(page, 'Confirm').click()
    await sees(result)
    await button(page, 'OK').click()
    await button(page, 'New transfer').waitFor()
  }

  await signIn(page, app.url, { userId: 'sparse', password: 'Sparse@123' })
  await sees('74,210.00')
  await chooseInMenu(page, 'Payees')
  await sees('Umma')
  expect(await main.locator('.list-row b').allTextContents()).toEqual([
    '501005880114 - Within Dravelin Bank',
    'Seeds - NEFT',
    'Umma',
  ])

  await chooseInMenu(page, 'Transfers')
  await tap('New transfer')
  await choose('Transfer type', 'Within Dravelin Bank')
  await choose('From', '501007260413')
  await choose('To', '501005880114')
  await field(page, 'Amount').fill('210')
  await choose('When', 'Now')
  await button(page, 'Pay').click()
  await authorise('The money is sent')

  // The payee who is looked at first has one network, and the reply for an own account names none.
  await chooseInMenu(page, 'Schedule a transfer')
  await tap('501005880114')
  await field(page, 'Currency').waitFor()
  await button(page, 'Back').click()
  await tap('My accounts')
  await tap('501007260588')
  await field(page, 'Amount').fill('1500')
  await field(page, 'How often').selectOption('O')
  await field(page, 'Date').clear()
  await field(page, 'Date').pressSequentially(day.format('DDMMYYYY'))
  await main.locator('[id="moveMoney.common.holidayCriteria"]').selectOption('NEXT')
  await page.locator('#submitButton').click()
  expect(await takeMessage(page)).toContain('choose the currency')
  await choose('Currency', 'USD')
  await field(page, 'Amount').focus()
  await field(page, 'Amount').fill('15')
  await page.locator('#submitButton').click()
  await sees('1 USD = 83.10 INR')
  await authorise('The bank has accepted your request.')
  expect(transfersOf(app.bank).scheduled).toMatchObject([{ amount: 124650n, to: { network: 'XFR' } }])
  await sees(day.format('DD/MM/YYYY'))

  await button(page, 'Back').click()
  await tap('74,000.00')
  expect(await page.locator('.transaction').first().textContent()).toMatch(
    new RegExp(`Transfer to Joseph Mathew.*\\d\\d/\\d\\d/\\d{4}.*210.00`, 's'),
  )
})
