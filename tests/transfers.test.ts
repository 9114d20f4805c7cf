import type { Page } from 'playwright-core'
import { describe, expect, it } from 'vitest'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import {
  button,
  choose,
  chooseInMenu,
  COMPANY,
  DAY,
  field,
  onScreen,
  RETAIL,
  signIn,
  takeMessage,
  useApp,
} from './app'

const app = useApp()

const lastPayment = () => transfersOf(app.bank).payments.at(-1)

async function open(menuEntry: string, customer = RETAIL): Promise<Page> {
  const page = await app.takePhone()
  await signIn(page, app.url, customer)
  await chooseInMenu(page, menuEntry)
  return page
}

async function fillIn(page: Page, type: string, from: string, to: string, amount: string): Promise<void> {
  await button(page, 'New transfer').click()
  await choose(page, 'Transfer type', type)
  await choose(page, 'From', from)
  await choose(page, 'To', to)
  await field(page, 'Amount').fill(amount)
}

async function confirm(page: Page): Promise<void> {
  await field(page, 'Transaction password').fill('Txn@1234')
  await button(page, 'Confirm').click()
}

describe('a new transfer', () => {
  it('says what is wrong, keeps what was typed, and shows whose account it is', async () => {
    const page = await open('Transfers')
    await fillIn(page, 'NEFT', '502001183340 (Shop)', 'Amma - 30771204558', '20000')
    const answer = app.bank.holdNext('AccountNameEnquiryService')
    await button(page, 'Check the name').click()
    // No key chooses another payee meanwhile, under whom the name would then stand.
    for (const key of ['Shift+Tab', 'ArrowDown']) await page.keyboard.press(key)
    answer()
    expect(await takeMessage(page)).toContain('LAKSHMI PILLAI')
    expect(await field(page, 'To').locator(':checked').innerText()).toContain('Amma')
    await choose(page, 'To', 'Seed Merchant - 77410023690')
    await button(page, 'Pay').click()
    await takeMessage(page)
    expect(await field(page, 'When').getAttribute('aria-invalid')).toBe('true')
    expect(await onScreen(page)).not.toContain('LAKSHMI')

    await choose(page, 'When', 'Now')
    await button(page, 'Pay').click()
    expect(await takeMessage(page)).toContain('not enough money')
    await choose(page, 'When', 'On a date')
    await field(page, 'Date').fill('01-01-2020')
    await button(page, 'Pay').click()
    expect(await takeMessage(page)).toContain('later date')
    await field(page, 'Date').fill(DAY)
    app.bank.failNext('BeneficiaryScheduledTransferPreviewService', 'dropped')
    await button(page, 'Pay').click()
    await takeMessage(page)
    expect([await field(page, 'Amount').inputValue(), await field(page, 'Date').inputValue()]).toEqual([
      '20,000.00',
      DAY,
    ])

    await button(page, 'Pay').click()
    await field(page, 'Transaction password').waitFor()
    await button(page, 'Back').click()
    await field(page, 'Amount').waitFor()
    expect(await button(page, 'Pay').isDisabled()).toBe(true)
  })

  it('is paid once when its reply is lost, and the home page can be had again after a failure', async () => {
    const page = await open('Transfers')
    const before = transfersOf(app.bank).payments.length
    await fillIn(page, 'Between my accounts', '501004475538 (Harvest)', '502001183340 (Shop)', '250.5')
    await choose(page, 'When', 'Now')
    await button(page, 'Pay').click()
    app.bank.failNext('SelfFundsTransferSubmitService', 'replyLost')
    await confirm(page)
    expect(await takeMessage(page)).toContain('Check whether')
    await button(page, 'Confirm').click()
    await page.getByText('The money is sent').waitFor()
    expect(transfersOf(app.bank).payments.slice(before)).toMatchObject([
      { from: { nickname: 'Harvest' }, to: { name: 'Shop' }, amount: 25050n },
    ])

    app.bank.failNext('FundsTransferDoneService', 'dropped')
    await button(page, 'OK').click()
    await takeMessage(page)
    await button(page, 'Try again').click()
    await page.getByText('Completed transfers').waitFor()
    expect(await onScreen(page)).toMatch(/Completed transfers.*Shop\s+502001183340\s+INR 250.50/s)
  })

  it('of a company goes to the approvers of the rule that was chosen last', async () => {
    const page = await open('Transfers', COMPANY)
    await fillIn(page, 'IMPS', '502007754002 (Wages)', 'Cattle Feed - 11860045273', '75000')
    await button(page, 'Pay').click()
    await choose(page, 'Approval rule', 'An accountant, then a director')
    await choose(page, 'Accountant', 'latha.das')
    await choose(page, 'Director', 'anita.rao')
    const answer = app.bank.holdNext('ApprovalRuleService')
    await choose(page, 'Approval rule', 'One director')
    // No key reaches the old rule's approvers until the new ones are here.
    for (const key of ['Tab', 'ArrowDown']) await page.keyboard.press(key)
    answer()
    await field(page, 'Accountant').waitFor({ state: 'detached' })
    await confirm(page)
    expect(await takeMessage(page)).toContain('marked fields')
    await choose(page, 'Director', 'vikram.joshi')
    await button(page, 'Confirm').click()
    await page.getByText('Approved by vikram.joshi.').waitFor()
    expect(lastPayment()).toMatchObject({
      from: { nickname: 'Wages' },
      to: { network: 'IMF' },
      amount: 7500000n,
    })
  })
})

describe('from the list of whom to pay', () => {
  it.each([
    ['a payee', ['Amma'], 'Amma'],
    ['an own account', ['My accounts', 'Household'], 'Household'],
  ])('a transfer to %s repeats, and nothing is paid before its day', async (_, taps, name) => {
    const page = await open('Schedule a transfer')
    const before = lastPayment()
    for (const tap of taps) await page.getByRole('button', { name: tap }).click()
    await field(page, 'Amount').fill('1500')
    await choose(page, 'How often', 'Every month')
    await field(page, 'Date').fill(DAY)
    await field(page, 'Number of payments').fill('6')
    await choose(page, 'On a holiday', 'Pay the day after')
    await button(page, 'Schedule the transfer').click()
    await confirm(page)
    await page.getByText('The transfer is scheduled from').waitFor()
    expect(transfersOf(app.bank).scheduled.at(-1)).toMatchObject({ to: { name }, schedule: { payments: 6 } })
    expect(lastPayment()).toBe(before)
  })

  it('somebody who is not in it is paid instead of the payee who was chosen first', async () => {
    const page = await open('Schedule a transfer')
    await page.getByRole('button', { name: 'Joseph' }).click()
    await button(page, 'Pay somebody else').click()
    await button(page, 'At another bank').click()
    await field(page, 'Name').fill('Ravi Kumar')
    await field(page, 'Account number').fill('99001122')
    await choose(page, 'Account type', 'Savings account')
    await choose(page, 'Transfer type', 'NEFT')
    await button(page, 'Find the IFSC').click()
    await page.getByRole('button', { name: 'Sundel Bank' }).click()
    await button(page, 'Continue').click()
    await field(page, 'Amount').fill('99')
    await button(page, 'Pay').click()
    await field(page, 'One-time password').fill('123456')
    await button(page, 'Confirm').click()
    await page.getByText('The money is sent').waitFor()
    expect(lastPayment()).toMatchObject({
      to: { name: 'Ravi Kumar', accountNumber: '99001122' },
      amount: 9900n,
    })
  })
})
