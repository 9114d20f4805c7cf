import { expect, it } from 'vitest'
import { button, chooseInMenu, COMPANY, DAY, field, RETAIL, signIn, useApp } from './app'

const app = useApp()

it.each([
  { who: 'a customer', user: RETAIL, account: 'Household', before: '48,250.75', after: '47,000.25' },
  { who: 'a company', user: COMPANY, account: 'Operations', before: '18,40,300.00', after: '18,39,049.50' },
])(
  '$who adds a payee, pays now and on a date, finds it all in the books, and deletes the payee',
  async road => {
    const page = await app.takePhone()
    const tap = (name: string) => page.getByRole('main').getByRole('button', { name }).first().click()
    const sees = (text: string) => page.getByRole('main').getByText(text).first().waitFor()
    const choose = (name: string, label: string) => field(page, name).selectOption({ label })
    const card = (title: string) => page.locator('article', { hasText: title }).innerText()

    async function authorise(proof: 'One-time password' | 'Transaction password'): Promise<void> {
      await field(page, proof).fill(proof === 'One-time password' ? '123456' : 'Txn@1234')
      if (road.user === COMPANY) {
        if (proof === 'Transaction password') await choose('Approval rule', 'One director')
        await choose('Director', 'anita.rao')
      }
      await button(page, 'Confirm').click()
      if (road.user === COMPANY) await sees('Approved by anita.rao')
      await button(page, 'OK').click()
    }

    async function send(amount: string, day?: string): Promise<void> {
      await tap('New transfer')
      await choose('Transfer type', 'NEFT')
      await field(page, 'From').selectOption('0')
      await choose('To', 'Ravi - 40221873')
      await field(page, 'Amount').fill(amount)
      await choose('When', day ? 'On a date' : 'Now')
      if (day) await field(page, 'Date').fill(day)
      await button(page, 'Pay').click()
      await authorise('Transaction password')
    }

    await signIn(page, app.url, road.user)
    await sees(road.before)
    await tap('Payees')
    await tap('Add a payee')
    await button(page, 'At another bank').click()
    await field(page, 'Name on the account').fill('Ravi Kumar')
    await field(page, 'Nick name').fill('Ravi')
    await field(page, 'Account number Field').fill('40221873')
    await field(page, 'Account number again').fill('40221873')
    await choose('Transfer type', 'NEFT')
    await field(page, 'IFSC').fill('KVRN0001207')
    await tap('Add payee')
    await authorise('One-time password')
    await sees('Ravi - NEFT')

    await chooseInMenu(page, 'Transfers')
    await send('1250.50')
    await send('300', DAY)
    expect(await card('Scheduled transfers')).toMatch(new RegExp(`Ravi.*INR 300.00.*${DAY}`, 's'))
    expect(await card('Completed transfers')).toMatch(/Ravi.*INR 1,250.50/s)

    await button(page, 'Back').click()
    await sees(road.after)
    await tap(road.account)
    expect(await page.locator('.transaction').first().textContent()).toMatch(/NEFT to Ravi.*1,250.50/s)

    await chooseInMenu(page, 'Payees')
    await tap('Ravi')
    await tap('Delete payee')
    await button(page, 'Yes').click()
    await authorise('One-time password')
    await sees('My payees')
    expect(await page.getByRole('main').innerText()).not.toContain('Ravi')
    await chooseInMenu(page, 'Transfers')
    expect(await card('Scheduled transfers')).toContain('Ravi')
  },
)
