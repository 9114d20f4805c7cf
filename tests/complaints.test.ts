/*
 * Two customers raise complaints through the app's own pages, and the simulated bank's list of
 * requests tells what arrived. The first test follows one complaint from a refused form through
 * failed submissions to the bank's answer, which it looks up in three places. The second keeps
 * changing its choices and checks which fields empty, vanish or stay. Each test signs in through
 * openComplaints and arms a failure just before the step that is to meet it.
 */
import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import { requestsOf } from '../simulator/bank/requests/requests'
import { ifTold, useApp } from './app'
import {
  authorise,
  button,
  chooseService,
  CODE,
  field,
  fillIn,
  readList,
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

const ACCOUNT = { Account: 'Household - 501004471926', 'What is it?': 'A complaint' }
const NO_CASH = 'My account was debited, but no cash came'
/** What no text may do to a page. */
const REMARKS = '<b onclick="x">500 & more</b>\nAt the bus stand'

async function openComplaints(userId?: string): Promise<void> {
  await app.signIn(userId)
  await tap('Services')
  await chooseService('More services', 'Complaints')
}

const isShown = (label: string) => field(label).isVisible()

it('raises a complaint once, follows it, and finds the officer’s answer with the same words everywhere', async () => {
  const requests = requestsOf(app.customer())
  // The bank's list may already hold requests, so the new ones are told apart by their position.
  // It has to be the live list, since slice(before) reads it after the submissions.
  const before = requests.length
  await openComplaints()
  await tapRow('Raise a complaint')
  await fillIn({
    ...ACCOUNT,
    Topic: 'Cards and ATMs',
    Subtopic: 'Cash from an ATM',
    'What exactly?': NO_CASH,
  })
  expect(await field('Account name').inputValue()).toBe('Household')
  expect(await isShown('Branch ID')).toBe(false)
  // Five digits and an address without a domain are refused together with the fields still empty:
  // one submission must show the five hints below at once.
  await fillIn({ 'Mobile number': '94470', 'E-mail (optional)': 'meera@', 'State of your branch': 'Kerala' })
  await submit()
  expect(await takeMessage()).toBe('Please check the marked fields.')
  for (const hint of ['whole number', 'looks like', 'find your branch', 'PIN code', 'what has happened'])
    await sees(hint)

  await fillIn({ 'Mobile number': '+91 94470 04231', 'E-mail (optional)': '', Details: REMARKS })
  await tap('Find my branch')
  await tapRow('Palakkad Temple Road')
  await sees('Palakkad Temple Road')
  expect(await field("The branch's PIN code").inputValue()).toBe('678001')
  expect(await field('Details').inputValue()).toBe(REMARKS)

  // From here the form is sent three times, twice with a failure, and others must still be empty.
  // So a repeated submission has to end in the same single request, even after a reply that got
  // lost.
  for (const failure of ['businessError', 'replyLost'] as const) {
    app.bank.failNext('ComplaintSubmitService', failure)
    await submit()
    await takeMessage()
  }
  await submit()
  const [raised, ...others] = requests.slice(before)
  expect(others).toEqual([])
  const { reference, description } = raised!
  expect(await readResult()).toContain(reference)
  expect(await readRows()).toEqual({ 'Mobile number': '+91 94470 04231' })
  const title = reference + ifTold(` - ${NO_CASH}`)

  // Writing to the bank's own record ages the complaint by a day, so that the search for the day
  // before finds it.
  raised!.at = dayjs().subtract(1, 'day').toDate()
  await tap('OK')
  await tapRow('My complaints')
  await fillIn({ From: '12-03-2025' })
  await submit()
  expect(await takeMessage()).toContain('or an earlier date')
  // To lies one day before From here. It stays as typed, so the next step, which moves only From
  // back, searches a range of a single day.
  await fillIn({ From: '11-03-2025', To: '10-03-2025' })
  await submit()
  expect(await takeMessage()).toContain('must not be after')
  await fillIn({ From: '10-03-2025' })
  await submit()
  expect(await readList()).toEqual([title])
  await fillIn({ Search: 'nothing' })
  await sees('Nothing was found')
  await tap('Clear')
  expect(await readList()).toEqual([title])
  // The search takes a part of the number and ignores case: two characters are cut off, and the
  // rest is in small letters.
  await fillIn({ Search: reference.slice(2).toLowerCase() })
  await tapRow(reference)
  const { answer = '' } = raised!
  expect(answer).toContain('+91 9447004231')
  const told = ifTold({ Status: 'Completed', "The bank's answer": answer, Details: REMARKS })
  expect(await readRows()).toMatchObject(told)
  await tap('Close')

  await tap('Back')
  await tap('Back')
  await tapRow('Find a request by its number')
  await fillIn({ 'Reference number': reference })
  await submit()
  await sees(`${reference} - ${description}: Completed`)
  expect(await readPage()).toContain(answer)
  await tap('Done')
  await seesHeading('Complaints')
  await tap('Back')
  await chooseService('More services', 'My requests')
  await tap('Search')
  await fillIn({ 'Reference number': reference })
  await submit()
  expect(await readList()).toEqual([`${reference} - ${description}`])
  await sees('Completed')
})

it('offers nothing that belongs to another choice, and takes back a choice whose list is missing', async () => {
  await openComplaints('company')
  app.bank.failNext('ComplaintAccountsService', 'unknownMembers')
  await tapRow('Raise a complaint')
  expect(await takeMessage()).toContain('You have no account')
  await chooseService('More services', 'Complaints')
  app.bank.challengeNext('ComplaintAccountsService', 'SMS_OTP')
  await tapRow('Raise a complaint')
  await authorise(CODE)
  await fillIn({ Account: 'Wages - 502007754002' })
  // After each failure the choice has to be empty again, with no Topic below it. The next round
  // can then choose the same entry once more.
  for (const failure of ['dropped', 'unknownMembers', 'businessError'] as const) {
    app.bank.failNext('ComplaintCategoriesService', failure)
    await fillIn({ 'What is it?': 'A service that I need' })
    await takeMessage()
    expect([await field('What is it?').inputValue(), await isShown('Topic')]).toEqual(['', false])
  }
  await fillIn({ 'What is it?': 'A complaint', Topic: 'Branch and staff', Subtopic: 'At the branch' })
  await fillIn({ 'What exactly?': 'There was no cash', 'Mobile number': '9447004231' })
  // Five digits bring no PIN code; six are looked up, and an unknown ID is answered with a
  // message.
  await fillIn({ 'State of your branch': 'Tamil Nadu', 'Branch ID': '99999' })
  expect(await field("The branch's PIN code").inputValue()).toBe('')
  await fillIn({ 'Branch ID': '999999' })
  expect(await takeMessage()).toContain('no branch with this ID')
  await fillIn({ 'Branch ID': '100141' })
  await expect.poll(() => field("The branch's PIN code").inputValue()).toBe('642001')

  // A new topic empties what was chosen under the old one and hides the later fields until that
  // choice is made again. What was typed survives: the ten digits come back as two groups of five.
  await fillIn({ Topic: 'Transfers and bills' })
  await fillIn({ Subtopic: 'Money sent to me' })
  expect([await field('What exactly?').inputValue(), await isShown('Mobile number')]).toEqual(['', false])
  expect(await button('Confirm').isVisible()).toBe(false)
  await fillIn({ 'What exactly?': 'The amount is wrong' })
  expect(await field('Mobile number').inputValue()).toBe('94470 04231')
  await fillIn({ 'State of your branch': 'Kerala' })
  expect([await field('Branch ID').inputValue(), await field("The branch's PIN code").inputValue()]).toEqual([
    '',
    '',
  ])
  await fillIn({ 'Branch ID': '100011', Details: '5 rupees are missing' })
  await submit()
  await readResult()
  const { description } = requestsOf(app.customer('company')).at(-1)!
  expect(description).toBe('Complaint: The amount is wrong')

  await tap('OK')
  await tapRow('Raise a complaint')
  expect(await isShown('What is it?')).toBe(false)
})
