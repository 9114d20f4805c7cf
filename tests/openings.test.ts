/*
 * Opens fixed and recurring deposits through the app, from the terms over the form and its
 * confirmation to the result and the PDF receipt. What the pages say is then compared with what
 * the simulated bank holds: its bookings, its deposit requests and the customer's requests. Wrong
 * input is sent step by step, with one thing corrected each time, so the order of the refusals is
 * part of what is checked. The last test swaps the bank's workflow files for altered ones, to see
 * that a form begins empty whichever way leads to it.
 */
import { expect, it } from 'vitest'
import fixedDeposits from '../public/navigation/fixedDeposits/templates/FixedDepositsWorkflow.json'
import recurringDeposits from '../public/navigation/recurringDeposits/templates/RecurringDepositsWorkflow.json'
import services from '../public/navigation/services/templates/ServicesWorkflow.json'
import { depositRequestsOf } from '../simulator/bank/deposits/deposits'
import { requestsOf } from '../simulator/bank/requests/requests'
import { ifTold, namedIfTold, useApp } from './app'
import { page, takePdf } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
  field,
  fillIn,
  main,
  PASSWORD,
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

const HOUSEHOLD = namedIfTold('XXXX1926', 'Household')
const TERMS = { 'I accept the terms and conditions': true }
/**
 * A form that is complete but for the account to pay from. Tests spread it first and put their own
 * values after it, which then win.
 */
const NORMAL = {
  'Kind of deposit': 'Normal',
  'At maturity': 'Pay it out',
  Amount: '20000',
  Months: '12',
  Interest: 'Paid out regularly',
  'Interest is paid': 'Every three months',
  'Same nominee': 'Yes',
}

/**
 * Goes from the home page to an empty deposit form. It submits once without accepting the terms,
 * so whatever test comes through here also proves that they can't be skipped. The wait for Pay
 * from makes sure that the form is there before anything is typed.
 */
async function begin(service: string): Promise<void> {
  await tap('Services')
  await tapRow(service)
  await submit()
  expect(await takeMessage()).toContain('accept the terms')
  await fillIn(TERMS)
  await submit()
  await field('Pay from').waitFor()
}

/**
 * Lists the states of both records that an opening leaves at the bank. As whole lists are
 * compared, a deposit opened twice would show as a second entry.
 */
const statesOf = (userId?: string) => {
  const customer = app.customer(userId)
  return {
    deposits: depositRequestsOf(customer).map(({ state }) => state),
    requests: requestsOf(customer).map(({ status }) => status),
  }
}

it('opens a fixed deposit, once, and hands out its receipt', async () => {
  const customer = app.customer()
  // Setting the length to zero empties both lists in place, so that the check of the states
  // further down finds only what this test has opened.
  depositRequestsOf(customer).length = requestsOf(customer).length = 0
  // The name holds signs that mean something in HTML. The receipt must print them just as they
  // stand here.
  customer.name = 'Meera <b>&" Pillai'
  await app.signIn('retail', '?phone=android')
  await begin('Open a fixed deposit')
  await submit()
  expect(await takeMessage()).toContain('at least 6 days')
  await fillIn({ ...NORMAL, 'At maturity': 'Renew it', Amount: '' })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  // This is 0.01 more than the account holds: the books show 28250.75 at the end, after 20000.00
  // has gone out, so there were 48250.75 before.
  await fillIn({ Amount: '48250.76' })
  await submit()
  expect(await takeMessage()).toContain('not enough money')
  await fillIn({ Amount: '0' })
  await submit()
  expect(await takeMessage()).toContain('above zero')
  await fillIn({ Amount: '20000' })
  await submit()
  expect(await readRows()).toMatchObject({
    Amount: 'INR 20,000.00',
    'Paid from': HOUSEHOLD,
    'At maturity': 'Renew it',
    'Interest rate': '7.10%',
    ...ifTold({ 'Amount at maturity': 'INR 20,000.00' }),
  })

  await tap('Back')
  await seesHeading('Open a fixed deposit')
  expect([await field('Amount').inputValue(), await field('Months').inputValue()]).toEqual([
    '20,000.00',
    '12',
  ])
  // A tax saver runs for a fixed five years, so the field is filled with 5 and locked, in place of
  // the 12 months typed before.
  await fillIn({ 'Kind of deposit': 'Tax saver', Interest: 'At maturity' })
  expect([await field('Years').isDisabled(), await field('Years').inputValue()]).toEqual([true, '5'])
  // A tax saver can't be renewed, so what was chosen before doesn't count.
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ 'At maturity': 'Pay it out' })
  await submit()
  expect(await readRows()).toMatchObject({ 'At maturity': 'Pay it out' })
  // The bank's first reply gets lost, so the customer is told to check and confirms again. The
  // single booking and the single entry in each list below show that this second try opens no
  // second deposit.
  app.bank.failNext('FixedDepositSubmitService', 'replyLost')
  await authorise(PASSWORD)
  expect(await takeMessage()).toContain('Check whether')
  await tap('Confirm')
  expect(await readResult()).toContain('The fixed deposit is open')

  const { 'Deposit account': number = '', 'Amount at maturity': amount } = await readRows()
  await tap('Save as PDF')
  const { name, pages } = await takePdf()
  expect(name).toBe('FD_11-03-2025.pdf')
  // The deposit number and the amount at maturity are taken from the result page, so the receipt
  // has to agree with what the customer has just seen.
  for (const text of ['Meera <b>&" Pillai', `Deposit Account ${number}`, '20,000.00', amount, 'Tax Saver']) {
    expect(pages[0]).toContain(text)
  }

  expect(app.books('Household')).toEqual({ balance: '28250.75', booked: [`-20000.00 Deposit ${number}`] })
  expect(app.books(number).balance).toBe('20000.00')
  expect(statesOf()).toEqual({ deposits: ['CLO'], requests: ['Completed'] })
  await tap('OK')
  await tap('Back')
  const deposits = main().getByRole('article', { name: 'Deposits' })
  await deposits.getByText('1 / 3').waitFor()
  // One click for each card after the first: the new deposit is the third, and is known by the
  // last four digits of its number.
  for (const _ of [2, 3]) await deposits.getByRole('button', { name: 'Next' }).click()
  await deposits.getByText(number.slice(-4)).waitFor()
})

it('opens a recurring deposit whose instalments are paid by themselves', async () => {
  await app.signIn('retail', '?phone=android')
  await begin('Open a recurring deposit')
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  expect(await field('Years').getAttribute('aria-invalid')).toBe('true')
  // Two values lie just below their limits: 11 months where a year is the least, and 49.5 where
  // INR 50 is. The term is refused first, and the amount only once the term is right.
  await fillIn({
    'Monthly instalment': '49.5',
    Months: '11',
    'Pay from': namedIfTold('XXXX5538', 'Harvest'),
    'Same nominee': 'No',
    'Pay automatically': 'Yes',
    'Day of the month': '5',
  })
  // The same amount may be grouped in thousands or in the Indian way, so either writing will do.
  await main().getByText('INR 125,900.00').or(main().getByText('1,25,900.00')).waitFor()
  await submit()
  expect(await takeMessage()).toContain('one to ten years')
  await fillIn({ Years: '1', Months: '' })
  await submit()
  expect(await takeMessage()).toContain('at least INR 50')
  await fillIn({ 'Monthly instalment': '1500' })
  await submit()
  expect(await readRows()).toMatchObject({ 'Monthly instalment': 'INR 1,500.00', 'Interest rate': '7.10%' })
  await tap('Back')
  expect(await field('Monthly instalment').inputValue()).toBe('1,500.00')
  await submit()
  await authorise(PASSWORD)
  expect(await readResult()).toContain('The recurring deposit is open')
  const { 'Deposit account': number = '' } = await readRows()
  await tap('Save as PDF')
  const { name, pages } = await takePdf()
  expect(name).toBe('RD_11-03-2025.pdf')
  expect(pages[0]).toContain(`Deposit Account ${number}`)
  expect(pages[0]).toContain('Day of Schedule 5')
  expect(app.books('Harvest').booked).toEqual([`-1500.00 Deposit ${number}`])
  // The last request is the one just made. The day is kept as the number 5, though it was typed as
  // text, and the answer No about the nominee as false.
  const { agreement } = depositRequestsOf(app.customer()).at(-1)!
  expect(agreement).toMatchObject({ instalmentDay: 5, keepsNominee: false })
})

it('lets a company’s approver decide about a deposit, which has no receipt before', async () => {
  await app.signIn('company', '?phone=android')
  await begin('Open a fixed deposit')
  await fillIn(NORMAL)
  await submit()
  await fillIn({ Director: 'vikram.joshi' })
  await authorise(PASSWORD)
  expect(await readResult()).toContain('Waits for approval by vikram.joshi')
  // As long as the approver hasn't decided, there is no receipt to save, nothing is booked and the
  // request is pending. The same books and states are read again after the approval, when the
  // money has moved.
  expect(await button('Save as PDF').count()).toBe(0)
  expect(app.books('Operations', 'company').booked).toEqual([])
  expect(statesOf('company')).toEqual({ deposits: ['PEN'], requests: ['Pending'] })
  app.approveAll()
  expect(app.books('Operations', 'company').booked).toHaveLength(1)
  expect(statesOf('company')).toEqual({ deposits: ['CLO'], requests: ['Completed'] })
})

it('begins each deposit anew where a bank’s own workflow leads back to the terms, or has none', async () => {
  // Takes the first step of the landing page out of the workflow. The empty defaults keep the
  // destructuring from failing if a level is absent. The copy below leads straight to the form,
  // which leaves out the terms.
  const [{ RDLandingPage: [askForForm] = [] } = {}] = recurringDeposits.pageNavigation
  const form = { pageName: 'OpenNewRecurringDepositAccount', subFeature: 'RecurringDeposits' }
  const withoutTerms = JSON.stringify({ ...askForForm, successPage: form })
  // Both edits work on the text that JSON.stringify gives, without spaces, and change nothing if
  // the text doesn't match. The first sends each link to the services page back to the terms of
  // the fixed deposit. The second replaces the step that begins a recurring deposit, up to the
  // first two closing braces after its name.
  const workflows = {
    FixedDeposits: JSON.stringify(fixedDeposits).replaceAll(
      '"pageName":"ServicesLandingPage","subFeature":"Services"',
      '"pageName":"FDLandingPage"',
    ),
    Services: JSON.stringify(services).replace(/{"eventName":"onNewRecDepositClick".*?}}/, withoutTerms),
  }
  await app.takePhone()
  // The routes are laid before the sign-in, so that the app gets the altered workflows when it
  // asks for them.
  for (const [name, body] of Object.entries(workflows))
    await page.route(`**/${name}Workflow.json`, route => route.fulfill({ body }))
  await app.signIn()
  await begin('Open a fixed deposit')
  await fillIn({ ...NORMAL, Amount: '7000' })
  await submit()
  await authorise(PASSWORD)
  await readResult()
  await tap('OK')
  await fillIn(TERMS)
  await submit()
  expect(await field('Amount').inputValue()).toBe('')
  // The form must show the balance left after the first deposit. The pattern puts a comma before
  // the last three digits of the whole part, so 41250.75 becomes 41,250.75.
  await sees(`INR ${app.books('Household').balance.replace(/^(\d+)(\d{3})/, '$1,$2')}`)
  await fillIn({ Amount: '7000' })
  await tap('Back')
  await fillIn(TERMS)
  await submit()
  expect(await field('Amount').inputValue()).toBe('')

  await chooseInMenu('Home')
  await tap('Services')
  await tapRow('Open a recurring deposit')
  // With no page of terms in between, leaving through the menu and coming back is all that can
  // clear the form. What is typed here must be gone the second time.
  await fillIn({ 'Monthly instalment': '1500', Years: '1' })
  await chooseInMenu('Home')
  await tap('Services')
  await tapRow('Open a recurring deposit')
  expect(await field('Monthly instalment').inputValue()).toBe('')
})
