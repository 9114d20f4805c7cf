/*
 * Plays applications for new accounts, a car loan and a credit card, from the services page
 * through the refusals of the form and the confirmation to what the bank has done in the end. An
 * account of a private customer is opened at once, the loan and the card wait for an officer, and
 * a company's account for its approver. The journeys therefore let officers or approvers act at a
 * chosen moment, and compare what the app shows with the simulated bank's books.
 */
import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import { ifTold, namedIfTold, useApp } from './app'
import {
  authorise,
  button,
  chooseInMenu,
  chooseService,
  field,
  fillIn,
  findRequest,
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

const HOUSEHOLD = namedIfTold('501004471926', 'Household')
const SHOP = namedIfTold('502001183340', 'Shop')
const TOMORROW = dayjs().add(1, 'day').format('DD-MM-YYYY')
const TODAY = dayjs().format('DD-MM-YYYY')
/**
 * Shared by the forms that ask for a town and PIN code. It is spread in last, next to a street
 * whose label differs from form to form.
 */
const ADDRESS = { Town: 'Palakkad', 'PIN code': '678001' }

it('opens an account from another one, which then is everywhere', async () => {
  await app.signIn('retail')
  await tap('Services')
  await chooseService('Savings and current accounts', 'Open a new account')
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  // The opening date is missing on purpose, so the form is refused for its marked fields a second
  // time. The amount is too low as well, which is told only after the fields themselves are right.
  await fillIn({
    'Opening amount': '100.50',
    Branch: 'Palakkad Main',
    'Pay from': HOUSEHOLD,
    'Name for the account': 'Seeds',
    Address: '14 Temple Road',
    ...ADDRESS,
  })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  // This town has 23 characters, three more than the 20 that are allowed.
  await fillIn({ 'Opening date': TODAY, Town: 'Thiruvananthapuram City' })
  await submit()
  expect(await takeMessage()).toContain('at most 20')
  await fillIn({ Town: ADDRESS.Town })
  await submit()
  expect(await takeMessage()).toContain('INR 500.00 or more')
  await fillIn({ 'Opening amount': '1500.75' })
  await submit()
  await seesHeading('Check and confirm')
  await tap('Back')
  // The amount was typed as 1500.75 and comes back grouped, so the form has kept it and written it
  // anew.
  expect(await field('Opening amount').inputValue()).toBe('1,500.75')
  await submit()
  expect(await readRows()).toEqual({
    Request: 'Open a new account',
    'Opening amount': 'INR 1,500.75',
    'Paid from': HOUSEHOLD,
    Branch: 'Palakkad Main',
    'Opening date': TODAY,
    'Name for the account': 'Seeds',
    Address: '14 Temple Road, Palakkad, 678001, India',
  })
  // The bank's answer to this submission gets lost, and the customer confirms once more. Exactly
  // one debit may be booked all the same, or the repeat would have opened and paid for a second
  // account.
  app.bank.failNext('OperativeAccountSubmitService', 'replyLost')
  await authorise(PASSWORD)
  expect(await takeMessage()).toContain('Check whether')
  await tap('Confirm')
  // The new account is taken to be the last in the customer's list; its number isn't known
  // beforehand.
  const { number } = app.customer().accounts.at(-1)!
  expect(await readResult()).toContain(number)
  expect(app.books('Household').booked).toEqual([`-1500.75 New account ${number}`])
  expect(app.books('Seeds')).toEqual({ balance: '1500.75', booked: ['1500.75 Account opened'] })

  await tapRow('Order a cheque book')
  // The new account must be on offer for other services at once, under its nickname and the last
  // four digits of its number.
  await fillIn({ 'For the account': `Seeds - XXXX${number.slice(-4)}` })
  await tap('Back')
  await tap('Back')
  await main().getByRole('article', { name: 'Accounts' }).getByText('1 / 4').waitFor()
})

it('applies for a car loan, which an officer pays out', async () => {
  await app.signIn('retail')
  await tap('Services')
  await chooseService('Loans', 'Apply for a car loan')
  await fillIn({
    'Loan amount': '450000.50',
    'Start date': TOMORROW,
    'How you get the money': 'Into my account',
    'How the loan is repaid': 'From my account',
    'How the interest is paid': 'At the branch',
  })
  // Choosing "Into my account" and "From my account" calls for an account each, and neither has
  // been given yet. Paying the interest at the branch needs none.
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ 'Paid into': HOUSEHOLD, 'Repaid from': SHOP })
  await submit()
  await seesHeading('Check and confirm')
  await tap('Back')
  // Grouped the Indian way, with two digits above the thousands: 450000.50 becomes 4,50,000.50.
  expect(await field('Loan amount').inputValue()).toBe('4,50,000.50')
  expect(await field('Start date').inputValue()).toBe(TOMORROW)
  await submit()
  // What the confirmation and the result have in common. The amount is kept apart because the
  // first calls it "Amount" and the second "Car loan of".
  const rows = {
    'Start date': TOMORROW,
    ...ifTold({ 'Interest rate': '9.20%' }),
    'Paid into': HOUSEHOLD,
    'Repaid from': SHOP,
    'How the interest is paid': 'At the branch',
  }
  const amount = 'INR 4,50,000.50'
  expect(await readRows()).toEqual({ ...rows, Request: 'Apply for a car loan', Amount: amount })
  await fillIn(PASSWORD)
  await tap('Send to the bank')
  expect(await readResult()).toContain('An officer of the bank')
  expect(await readRows()).toEqual({ ...rows, 'Car loan of': amount })
  await tap('OK')
  // The bank works off the request as if it were the next day, which is also the loan's start
  // date. Before this, no money has to be on the account.
  app.letOfficersAct()
  await findRequest('Car loan of INR 4,50,000.50')
  await main().getByRole('article', { name: 'Loans' }).getByText('1 / 4').waitFor()
  // Matched in part, because the remark goes on after "Loan". The list must still hold this one
  // booking and nothing else.
  expect(app.books('Household').booked).toEqual([expect.stringContaining('450000.50 Loan ')])
})

it('applies for a credit card, and the next application begins empty', async () => {
  await app.signIn('retail')
  await tap('Services')
  await chooseService('More services', 'Apply for a credit card')
  await fillIn({
    'Name on the card': 'Meera Pillai',
    'Date of birth': '12-03-2007',
    'Monthly income': '25,000 – 50,000',
    Occupation: 'Farming',
    'Kind of card': 'Kisan Gold',
    'House and street': '14 Temple Road',
    ...ADDRESS,
  })
  await submit()
  expect(await takeMessage()).toContain('age of 18')
  await fillIn({ 'Date of birth': '05-03-1990' })
  await submit()
  expect(await readRows()).toMatchObject({
    'Monthly income': 'INR 25,000 – 50,000',
    'Kind of card': 'Kisan Gold',
  })
  await authorise(PASSWORD)
  expect(await readResult()).toContain('An officer of the bank')
  // The result shows the address as it is written on a letter, with the name from the card on a
  // line of its own.
  expect(await readRows()).toMatchObject({
    Address: 'Meera Pillai\n14 Temple Road Palakkad 678001 India',
    'Date of birth': '05-03-1990',
  })
  await tap('OK')
  await chooseService('More services', 'Apply for a credit card')
  // An application that was sent must not leave its values behind for the next one of the same
  // kind.
  expect(await field('Name on the card').inputValue()).toBe('')
  // The officers act while the second, empty application is open, so the new card has to turn up
  // without signing in again.
  app.letOfficersAct()
  await tap('Back')
  await tap('Back')
  await sees('Household')
  await chooseInMenu('Credit cards')
  await tap('Next')
  await sees('Farm')
  await tap('Next')
  // Two cards further on: the new one comes third, after "Farm".
  await sees('XXXX3001')
})

it('opens a company’s account when its approver agrees, and offers nothing for it before', async () => {
  await app.signIn('company')
  await tap('Services')
  await chooseService('Savings and current accounts', 'Open a new account')
  await fillIn({
    'Opening date': TODAY,
    'Opening amount': '5000',
    Branch: 'Chittur Bazaar',
    'Pay from': namedIfTold('502007754002', 'Wages'),
    'Name for the account': 'Feed',
    Address: '3 Dairy Lane',
    ...ADDRESS,
  })
  await submit()
  await fillIn({ Director: 'anita.rao' })
  await authorise(PASSWORD)
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  // Until the approver agrees there is no account to order cheques for, and nothing may have left
  // the account that pays.
  expect(await button('Order a cheque book').count()).toBe(0)
  expect(app.books('Wages', 'company').booked).toEqual([])
  app.approveAll()
  expect(app.books('Feed', 'company')).toMatchObject({ balance: '5000.00' })
})
