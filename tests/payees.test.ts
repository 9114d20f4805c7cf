import type { Page } from 'playwright-core'
import { beforeEach, expect, it } from 'vitest'
import { payeesOf } from '../simulator/bank/payees/payees'
import { samplePayees } from '../simulator/bank/payees/samples'
import { button, chooseInMenu, COMPANY, field, RETAIL, signIn, takeMessage, useApp } from './app'

const app = useApp()
let page: Page

const customer = (userId = 'retail') => app.bank.customers.find(one => one.userId === userId)!
const nickNames = (userId?: string) => payeesOf(customer(userId)).map(payee => payee.nickName)
const tap = (name: string) => button(page, name).click()
const row = (text: string) => page.getByRole('listitem').filter({ hasText: text }).getByRole('button')
const heading = (name: string) => page.getByRole('heading', { name, exact: true }).waitFor()
const shown = () => page.getByRole('main').innerText()
/** For the pages to which no control leads. */
const raise = (event: string) =>
  page.evaluate(name => window.App.services.ActionProcessor.setEvent(name), event)

beforeEach(() => {
  samplePayees(app.bank)
})

async function openPayees(user = RETAIL): Promise<void> {
  page = await app.takePhone()
  await signIn(page, app.url, user)
  await chooseInMenu(page, 'Payees')
  await heading('My payees')
}

async function openDetails(nickName: string): Promise<void> {
  await row(nickName).click()
  await heading(nickName)
}

async function openForm(bank: 'At Dravelin Bank' | 'At another bank'): Promise<void> {
  await tap('Add a payee')
  await tap(bank)
}

async function submitForm(nickName: string, number: string, ifsc?: string): Promise<void> {
  await field(page, 'Name on the account').fill('Ravi Kumar')
  await field(page, 'Nick name').fill(nickName)
  await field(page, 'Account number Field').fill(number)
  await field(page, 'Account number again').fill(number)
  if (ifsc) {
    await field(page, 'Transfer type').selectOption('NEFT')
    await field(page, 'IFSC').fill(ifsc)
  }
  await tap('Add payee')
}

async function askToDelete(): Promise<void> {
  await tap('Delete payee')
  await tap('Yes')
  await heading('Check and confirm')
}

async function confirm(code = '123456'): Promise<void> {
  await field(page, 'One-time password').fill(code)
  await tap('Confirm')
}

async function leaveResult(): Promise<string> {
  await page.locator('#okButton').waitFor()
  const text = await shown()
  await tap('OK')
  await heading('My payees')
  return text
}

it('adds a payee of another bank once, after a wrong code and a lost reply, finds and deletes them', async () => {
  await openPayees()
  await openForm('At another bank')
  await submitForm('Ravi', '40221873', 'kvrn0001207')
  await confirm('111111')
  expect(await takeMessage(page)).toContain('not right')
  app.bank.failNext('PayeeOtherBankBeneficiarySubmitService', 'replyLost')
  await confirm()
  expect(await takeMessage(page)).toContain('Check whether')
  await confirm()
  expect(await leaveResult()).toMatch(/Ravi is now one of your payees[^]*40221873[^]*KVRN0001207/)
  expect(nickNames()).toEqual(['Joseph', 'Amma', 'Seed Merchant', 'Ravi'])

  await field(page, 'Search payees').fill('rAVI')
  expect(await page.getByRole('listitem').allInnerTexts()).toEqual([expect.stringContaining('40221873')])
  await openDetails('Ravi')
  await askToDelete()
  expect(await shown()).toMatch(/Delete payee[^]*40221873/)
  await confirm()
  expect(await leaveResult()).toContain('Ravi is no longer')
  expect(nickNames()).toEqual(['Joseph', 'Amma', 'Seed Merchant'])
})

it('says why the button is disabled, and keeps the cursor in an IFSC that is corrected', async () => {
  await openPayees()
  await openForm('At another bank')
  const reasons = () => page.getByRole('main').getByRole('status').allInnerTexts()
  const isDisabled = () => button(page, 'Add payee').isDisabled()
  expect(await isDisabled()).toBe(false)

  await field(page, 'Account number Field').fill('40221873')
  expect([await isDisabled(), ...(await reasons())]).toEqual([true, expect.stringContaining('both fields')])
  await field(page, 'Account number again').fill('40221837')
  expect(await reasons()).toContain('The two numbers are not the same yet.')
  await field(page, 'Account number again').fill('40221873')
  await field(page, 'IFSC').pressSequentially('kn0001207')
  expect([await isDisabled(), ...(await reasons())]).toEqual([true, expect.stringContaining('9 of 11')])

  for (const key of ['Home', 'ArrowRight', 'v', 'r']) await page.keyboard.press(key)
  expect(await field(page, 'IFSC').inputValue()).toBe('KVRN0001207')
  expect([await isDisabled(), await reasons()]).toEqual([false, []])
})

it('tells what the bank refuses', async () => {
  await openPayees()
  await openForm('At Dravelin Bank')
  for (const [nickName, number, refusal] of [
    ['Ravi', '501009999999', 'no such account'],
    ['Ravi', '501004475538', 'your own account'],
    ['Ravi', '501005880114', 'already, as Joseph'],
    ['amma', '501006119027', 'another nick name'],
  ] as const) {
    await submitForm(nickName, number)
    expect(await takeMessage(page)).toContain(refusal)
  }
  await tap('Back')
  await openForm('At another bank')
  await submitForm('Ravi', '40221873', 'KVRN0009999')
  expect(await takeMessage(page)).toContain('No branch has this IFSC')
})

it('authorises what was asked for last, whatever was given up before', async () => {
  await openPayees()
  await openDetails('Amma')
  await tap('Delete payee')
  await tap('Cancel')
  expect(await page.evaluate(() => window.App.root.payee.isDeleteBeneficiaryMode)).toBe(false)
  await askToDelete()
  await confirm('111111')
  await takeMessage(page)
  await chooseInMenu(page, 'Payees')

  await openForm('At Dravelin Bank')
  await submitForm('Farida', '501006119027')
  app.bank.failNext('PayeeHomeBankBeneficiarySubmitService', 'httpError')
  await confirm()
  await takeMessage(page)
  await tap('Back')
  expect(await field(page, 'Account number again').inputValue()).toBe('501006119027')
  await submitForm('Arjun', '501006123345')
  await heading('Check and confirm')
  expect(await shown()).toMatch(/Add payee[^]*Arjun[^]*501006123345/)
  await confirm()
  await leaveResult()
  expect(nickNames()).toEqual(['Joseph', 'Amma', 'Seed Merchant', 'Arjun'])
})

it('never shows or deletes one payee for another', async () => {
  await openPayees()
  await openDetails('Amma')
  await chooseInMenu(page, 'Payees')
  app.bank.failNext('PayeeViewBeneficiaryDetailsService', 'unknownMembers')
  await row('Joseph').click()
  await tap('Delete payee')
  expect(await shown()).not.toContain('Lakshmi')
  await tap('Yes')
  expect(await takeMessage(page)).toContain('was not found')

  await tap('Back')
  await openDetails('Seed Merchant')
  app.bank.failNext('GetPayeeListService', 'httpError')
  await tap('Back')
  await takeMessage(page)
  await askToDelete()
  await tap('Back')
  await heading('Seed Merchant')
  await askToDelete()
  await confirm()
  await leaveResult()
  expect(nickNames()).toEqual(['Joseph', 'Amma'])
})

it('lets a company add, change and delete a payee of this bank, with its approver', async () => {
  async function approve(details: RegExp): Promise<void> {
    await field(page, 'Director').selectOption('vikram.joshi')
    expect(await shown()).toMatch(details)
    await confirm()
    expect(await leaveResult()).toContain('Approved by vikram.joshi')
  }
  await openPayees(COMPANY)
  await openForm('At Dravelin Bank')
  await submitForm('Ravi', '501006119027')
  await approve(/Add payee[^]*Ravi Kumar[^]*501006119027/)

  await openDetails('Ravi')
  await raise('onPayeeEditBeneficiaryClick')
  await field(page, 'Nick name').fill('Ravi Vet')
  await field(page, 'Mobile number').fill('9447055555')
  await tap('Save changes')
  await approve(/Change payee[^]*Ravi Vet[^]*\+91 94470 55555/)

  await openDetails('Milk Supplier')
  await askToDelete()
  await approve(/Delete payee[^]*Meera Pillai/)
  expect(nickNames('company')).toEqual(['Cattle Feed', 'Ravi Vet'])
})

it('takes an IFSC from the search into the form, which keeps what was typed', async () => {
  await openPayees()
  await openForm('At another bank')
  await field(page, 'Nick name').fill('Ravi')
  await raise('onPayeeSearchIFSCClick')
  await field(page, 'Bank code').fill('sndl')
  await tap('Search')
  await row('Thrissur').waitFor({ state: 'detached' })
  await row('Sundel').click()
  expect(await field(page, 'IFSC').inputValue()).toBe('SNDL0004520')
  expect(await field(page, 'Nick name').inputValue()).toBe('Ravi')
})

it('keeps no mode of a biller’s journey that does not begin', async () => {
  await openPayees()
  await openDetails('Home Power')
  for (const taps of [['Pay a bill'], ['Change biller'], ['Delete biller', 'Yes']]) {
    for (const name of taps) await tap(name)
    await page.getByText('not available').waitFor()
    await takeMessage(page)
    const modes = await page.evaluate(() => {
      const { payee, moveMoney } = window.App.root
      const set = Object.entries(payee).filter(([, value]) => value === true)
      return { set, from: moveMoney.currentSubFeature }
    })
    expect(modes).toEqual({ set: [], from: -1 })
  }
})
