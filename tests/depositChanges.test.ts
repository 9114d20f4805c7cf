/*
 * Withdraws from, renews and closes fixed deposits, and checks each change both on the pages and
 * in the books of the simulated bank. The first two tests replace the app's workflow file with a
 * changed one, so that a finished request ends at an empty form and not at the usual page. The
 * names of accounts and some rows depend on what the bank under test tells, so expectations go
 * through namedIfTold and ifTold. A reply is lost in the middle of a withdrawal and of a closing,
 * to show that the money still moves once.
 */
import { expect, it } from 'vitest'
import withdrawals from '../public/navigation/depositChanges/templates/DepositBreakWorkflow.json'
import renewals from '../public/navigation/depositChanges/templates/DepositRenewalWorkflow.json'
import { openDeposit } from '../simulator/bank/deposits/deposits'
import { paise } from '../simulator/bank/money'
import { requestsOf } from '../simulator/bank/requests/requests'
import { ifTold, namedIfTold, useApp } from './app'
import { page } from './phone'
import {
  authorise,
  CODE,
  field,
  fillIn,
  optionsOf,
  PASSWORD,
  readPage,
  readResult,
  readRows,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

/** Not every bank tells the names of accounts here. */
const HOUSEHOLD = namedIfTold('501004471926', 'Household')
const SCHOOL = namedIfTold('601000927715', 'School fees')
const LAND = namedIfTold('601000914402', 'Land sale')

async function openServices(): Promise<void> {
  await app.signIn('retail')
  await tap('Services')
}

/**
 * Expects the Services page to be open, and returns once the heading of the chosen form is there.
 */
async function chooseUnderDeposits(name: string): Promise<void> {
  await tapRow('Deposits')
  await tapRow(name)
  await seesHeading(name)
}

/** At another bank the result leads straight back to the form. */
async function leadBackToForm(workflow: { subFeatureName: string }, form: string): Promise<void> {
  // Works on the text of the JSON. The lazy parts run from the first onCancelClick under a Success
  // key to the next successPage, and replace its object up to the first closing brace with one
  // that names the form. $1 puts back all that stood before it. Without a match the workflow would
  // stay as it is, and the tests would miss the form after OK.
  const body = JSON.stringify(workflow).replace(
    /(Success":\[{"eventName":"onCancelClick".*?"successPage":){.*?}/,
    `$1{"pageName":"${form}"}`,
  )
  await app.takePhone()
  // Callers sign in only after this, so the changed file is in place before the app can ask for
  // it.
  await page.route(`**/${workflow.subFeatureName}Workflow.json`, route => route.fulfill({ body }))
}

it('withdraws a part of a deposit, once, and leaves a large one to an officer', async () => {
  await leadBackToForm(withdrawals, 'BreakFixedDepositInit')
  await openServices()
  await chooseUnderDeposits('Withdraw part of a deposit')
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ Deposit: SCHOOL, 'Amount to withdraw': '250000', 'How you get the money': 'To my account' })
  await fillIn({ 'Paid into': HOUSEHOLD })
  await submit()
  // 250000 is more than School fees can give up, as it holds 2,00,000.
  expect(await takeMessage()).toContain('must stay in this deposit')
  await fillIn({ 'Amount to withdraw': '1500.75' })
  await submit()
  await seesHeading('Check and confirm')
  await tap('Back')
  await seesHeading('Withdraw part of a deposit')
  // The way back keeps what was typed, by now with the separator for thousands.
  expect(await field('Amount to withdraw').inputValue()).toBe('1,500.75')
  await submit()
  expect(await readRows()).toMatchObject({ Deposit: SCHOOL, Amount: 'INR 1,500.75', 'Paid into': HOUSEHOLD })
  app.bank.failNext('BreakDepositSubmitService', 'replyLost')
  await authorise(PASSWORD)
  expect(await takeMessage()).toContain('Check whether')
  // Confirmed again without typing the password a second time. The books below must still show one
  // withdrawal.
  await tap('Confirm')
  expect(await readResult()).toContain('The money is in your account')
  await tap('OK')
  expect(app.books('Household').booked).toEqual(['1500.75 Deposit 601000927715'])
  // The same amount leaves the deposit and reaches the account, with opposite signs and one entry
  // each.
  expect(app.books('School fees').booked).toEqual(['-1500.75 Paid to Household'])

  await seesHeading('Withdraw part of a deposit')
  // The changed workflow leads here, so the finished withdrawal must have been cleared from the
  // form, or it could be sent again.
  expect(await field('Amount to withdraw').inputValue()).toBe('')
  await fillIn({ Deposit: LAND, 'Amount to withdraw': '600000', 'How you get the money': 'To my account' })
  expect(await readPage()).not.toContain('In the deposit')
  await fillIn({ 'Paid into': HOUSEHOLD })
  await submit()
  await fillIn(PASSWORD)
  // The button has another name for an amount that an officer decides on, so the steps of an
  // ordinary confirmation are written out here.
  await tap('Send to the bank')
  expect(await readResult()).toContain('An officer of the bank')
  expect(requestsOf(app.customer()).at(-1)).toMatchObject({ status: 'Pending' })
  // A pending request moves no money.
  expect(app.books('Land sale').booked).toEqual([])
})

it('renews a deposit, and keeps the form while the period is wrong', async () => {
  await leadBackToForm(renewals, 'RenewFixedDeposit')
  await openServices()
  await chooseUnderDeposits('Renew a fixed deposit')
  // Interest that is paid out needs a rhythm and an account, and both are left out. That is told
  // before the period of 5 days, which is refused in its turn once they are filled in.
  await fillIn({ 'What is renewed': 'The amount only', Days: '5', 'Interest from then on': 'Is paid out' })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ 'How often': 'Every month', 'Paid into': HOUSEHOLD })
  await submit()
  expect(await takeMessage()).toContain('at least 7 days')
  // Clearing the days leaves 12 months alone, which is long enough. Banks that tell the days show
  // them as 0 on the next page.
  await fillIn({ Months: '12', Days: '' })
  await submit()
  // The deposit was not chosen in this test, so the form must have filled in School fees by
  // itself.
  expect(await readRows()).toMatchObject({
    Deposit: SCHOOL,
    Months: '12',
    ...ifTold({ Days: '0' }),
    'Paid out to': HOUSEHOLD,
  })
  await tap('Back')
  expect(await field('Months').inputValue()).toBe('12')
  await fillIn({ 'What is renewed': 'The amount and its interest' })
  // Waits until the field has really gone, so that the form is not sent in the middle of the
  // change. The account chosen before is still named on the next page.
  await field('Paid into').waitFor({ state: 'detached' })
  await submit()
  expect(await readRows()).toMatchObject({ 'Paid out to': HOUSEHOLD })
  await authorise(CODE)
  expect(await readResult()).toContain('will be renewed on 21-11-2026')
  await tap('OK')
  await seesHeading('Renew a fixed deposit')
  expect(await field('Months').inputValue()).toBe('')
})

it('closes a deposit early for the amount that was shown, and the dashboard agrees', async () => {
  await openServices()
  await tapRow('Close a deposit early')
  await seesHeading('Close a deposit early')
  // Choosing a deposit loads its details. When they can't be read, the choice is emptied, so that
  // it never stands without them.
  app.bank.failNext('CloseDepositHolderService', 'notJson')
  const landSale = namedIfTold('XXXX4402', 'Land sale')
  await fillIn({ Deposit: landSale })
  await takeMessage()
  expect(await field('Deposit').inputValue()).toBe('')
  await fillIn({ Deposit: namedIfTold('XXXX7715', 'School fees') })
  await sees('Holder Meera Pillai')
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ 'Paid into': namedIfTold('XXXX1926', 'Household') })
  await submit()
  // The amount is taken from the page and not written into the test. The result and the books must
  // then repeat just this one.
  const { Deposited, 'You get': shown = '', 'Interest rate': rates } = await readRows()
  // What was agreed, and what is left of it.
  expect([Deposited, rates]).toEqual(['INR 2,00,000.00', '7.10%\n4.00%'])
  await submit()
  await seesHeading('Check and confirm')
  app.bank.failNext('CloseDepositSubmitService', 'replyLost')
  await authorise(CODE)
  expect(await takeMessage()).toContain('Check whether')
  await tap('Confirm')
  expect(await readResult()).toContain(shown)
  // Drops all but digits and the point, as the books write amounts plainly: INR 2,00,000.00 would
  // become 200000.00.
  expect(app.books('Household').booked).toEqual([`${shown.replace(/[^\d.]/g, '')} Deposit 601000927715`])
  await tap('OK')
  await seesHeading('Services')
  await tapRow('Close a deposit early')
  // The closed deposit can't be chosen again, which leaves the other one alone in the list.
  expect(await optionsOf('Deposit')).toEqual([landSale])
  await tap('Back')
  await tap('Back')
  await sees('Land sale')
  expect(await readPage()).not.toContain('School fees')
})

it('closes a company’s deposit when its approver agrees', async () => {
  const company = app.customer('company')
  const [operations] = company.accounts
  // The deposit starts today, so no interest has built up and the company gets exactly the 10,000
  // it paid in.
  const terms = { start: new Date(), months: 12, rate: 7.1, amount: paise('10000') }
  const agreement = { type: 'Normal', from: operations!, renews: false, keepsNominee: true } as const
  const { number } = openDeposit(app.bank, company, terms, agreement)
  await app.signIn('company')
  await tap('Services')
  await tapRow('Close a deposit early')
  // The number is made while the test runs, so the entry in the list is found by its last four
  // digits.
  await fillIn({ Deposit: `XXXX${number.slice(-4)}` })
  await fillIn({ 'Paid into': namedIfTold('XXXX4002', 'Wages') })
  await submit()
  expect(await readRows()).toMatchObject({ 'You get': 'INR 10,000.00' })
  await submit()
  await fillIn({ Director: 'anita.rao' })
  await authorise(CODE)
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  // The director's code has only asked for approval. The money moves when the approver agrees,
  // which approveAll does inside the simulated bank.
  expect(app.books('Wages', 'company').booked).toEqual([])
  app.approveAll()
  expect(app.books('Wages', 'company').booked).toEqual([`10000.00 Deposit ${number}`])
})
