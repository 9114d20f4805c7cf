import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { createServer } from 'vite'
import { expect, it, onTestFinished } from 'vitest'
import { button, chooseInMenu, field, takeMessage, useApp } from './app'

const app = useApp()

it('a developer walks through the app on canned replies, with no bank', async () => {
  const server = await createServer({
    mode: 'developer',
    logLevel: 'error',
    server: { port: 0, watch: null },
  })
  onTestFinished(() => server.close())
  const url = (await server.listen()).resolvedUrls!.local[0]!

  const page = await app.takePhone()
  const faults: string[] = []
  page.on('pageerror', error => faults.push(error.message))
  page.on('request', request => {
    if (request.method() !== 'GET' || !request.url().startsWith(url)) faults.push(request.url())
  })
  const tap = (name: string) => page.getByRole('main').getByRole('button', { name }).first().click()
  const sees = (text: string) => page.getByRole('main').getByText(text).first().waitFor()

  await page.goto(url)
  await page.locator('#agree').click()
  await page.locator('#signIn').click()
  await tap('Meera Pillai')
  await tap('Household')
  await tap('UPI, Krishna Stores')
  await sees('Value date')

  await chooseInMenu(page, 'Payees')
  await tap('Amma')
  await sees('Kaverin Bank, Thrissur')

  await chooseInMenu(page, 'Transfers')
  await tap('New transfer')
  await field(page, 'Transfer type').selectOption({ label: 'NEFT' })
  await field(page, 'From').selectOption('0')
  await field(page, 'To').selectOption({ label: 'Amma - 30771204558' })
  await field(page, 'Amount').fill('500')
  await field(page, 'When').selectOption({ label: 'Now' })
  await button(page, 'Pay').click()
  await field(page, 'Transaction password').fill('anything')
  await button(page, 'Confirm').click()
  await sees('The money is sent.')

  await chooseInMenu(page, 'Branches and ATMs')
  await sees('Bazaar Road, Palakkad')
  await page.getByRole('textbox').fill('Thrissur')
  await page.keyboard.press('Enter')
  await tap('Temple Road, Thrissur')
  await sees('@dravelinbank.example')

  await page.evaluate(() => (window.App.root.stubdata = []))
  await chooseInMenu(page, 'Payees')
  await page.getByRole('dialog').getByText('stub table').waitFor()
  expect(await takeMessage(page)).toContain('no reply for GetPayeeListService')
  await page.evaluate(() => delete window.App.root.stubdata)
  await chooseInMenu(page, 'Home')
  await sees('School fees')

  await chooseInMenu(page, 'Log out')
  await button(page, 'Yes').click()
  await page.locator('#agree').waitFor()
  expect(await page.evaluate(() => window.App.root.fields.customerInfo)).toBeNull()
  expect(faults).toEqual([])
})

it.each(['dist', 'dist-mobilefirst'])(
  "the customers' files in %s hold neither the table nor its code",
  folder => {
    const files = (readdirSync(folder, { recursive: true }) as string[]).filter(path =>
      /\.(js|json|html)$/.test(path),
    )
    const ofStubs = /Meera Pillai|LOGOUT SUCCESS|messageList|stub table|\bisStubbed\b/
    expect(files).toContain('mobileAppConfig.json')
    expect(files.filter(path => ofStubs.test(readFileSync(join(folder, path), 'utf8')))).toEqual([])
  },
)
