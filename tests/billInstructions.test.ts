/*
 * Checks standing instructions, by which the bank pays a customer's bills: how they are added,
 * changed and deleted in the app, and what is booked as days go by. A test works through the
 * pages, lets time pass at the bank with passDays and reads the account's bookings. The deletion
 * tests also give the app altered navigation workflows, since it has to tell the truth about the
 * outcome whichever page a workflow leads to. Dates are reckoned from today, so the tests don't
 * depend on the day on which they run.
 */
import dayjs from 'dayjs'
import { afterEach, expect, it, vi } from 'vitest'
import instructionsWorkflow from '../public/navigation/billInstructions/templates/BillInstructionsWorkflow.json'
import {
  addInstruction,
  followInstructions,
  instructionsOf,
} from '../simulator/bank/billInstructions/instructions'
import { networkBillerOf } from '../simulator/bank/billNetwork/directory'
import { paise } from '../simulator/bank/money'
import { useApp } from './app'
import { editedWorkflow } from './fixtures/editedWorkflow'
import { holdReplies, page, pressBackKey } from './phone'
import {
  authorise,
  chooseService,
  field,
  fillIn,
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
// Puts the real clock back even when a test fails while passDays has replaced it.
afterEach(() => void vi.useRealTimers())

const inDays = (days: number) => dayjs().add(days, 'day')
/**
 * The same day in the form in which the date fields take it.
 */
const written = (days: number) => inDays(days).format('DD-MM-YYYY')

async function openInstructions(): Promise<void> {
  await tap('Services')
  await chooseService('More services', 'Standing instructions for bills')
}

/** A workflow in which the first request leads to the page of the result. */
const leadingOn = editedWorkflow(instructionsWorkflow, {
  onDeleteClick: { actionType: 'service', successPage: { pageName: 'BBPSDeleteNotificationSubmitPage' } },
})

/** The bank works on, while the phone lies in a drawer. */
function passDays(days: number): void {
  // Only Date is replaced, so timers keep running. Each call counts from the real today and not
  // from the call before: passDays(9) and then passDays(10) are one day apart.
  vi.useFakeTimers({ toFake: ['Date'], now: inDays(days).toDate() })
  followInstructions(app.bank)
  vi.useRealTimers()
}

it('has the bills of a biller paid from the chosen day on, each once', async () => {
  await app.signIn()
  await openInstructions()
  await sees('You have no standing instructions')
  await tap('New standing instruction')
  await tapRow('Water')
  await tapRow('Nila Water Works')
  // Returning to the list and choosing the same biller again must work as it did the first time.
  await tap('Back')
  await tapRow('Nila Water Works')
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({
    'Connection number': 'NW2',
    'Your name for this bill': 'Field pump',
    'Pays the bills': true,
  })
  // NW2 has three characters, and this biller's numbers have at least four.
  await submit()
  expect(await takeMessage()).toContain('4 to 8 characters')
  await fillIn({ 'Connection number': 'NW204411' })
  // Holds back the reply with the bill, so that the test can look at the page while the app is
  // waiting.
  const answer = await holdReplies('BillInstructionBillService')
  // The wait is set up before submitting, because a request that had already gone out would not be
  // noticed.
  const asked = page.waitForRequest(one => one.postData()?.includes('BillInstructionBillService') ?? false)
  await submit()
  await asked
  // The bill is that of the number which is entered: nobody can change it now.
  expect(await field('Connection number').count()).toBe(0)
  answer()

  await seesHeading('New standing instruction')
  // The amount is read from the page and not written into the test. It has to be the one booked at
  // the end.
  const bill = await field('Bill amount').inputValue()
  await submit()
  expect(await takeMessage()).toContain('accept the terms')
  await fillIn({ 'I accept the terms and conditions': true })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ 'How often': 'Every month', Account: 'Shop - 502001183340', 'Day of the month': '20' })
  // The first day is 28 days after the last, which is refused.
  await fillIn({ From: written(30), Until: written(2), 'Pay bills up to': '5000' })
  await submit()
  expect(await takeMessage()).toContain('first day')
  await fillIn({ From: written(2), Until: written(200) })
  await tap('Read the terms and conditions')
  await sees('The bank charges nothing for it.')
  await pressBackKey()
  // Reading the terms and going back by the phone's key must not empty the form.
  expect(await field('Pay bills up to').inputValue()).toBe('5000')
  await submit()
  expect(await readRows()).toMatchObject({
    'How often': 'Every month',
    Account: 'Shop - 502001183340',
    'Day of the month': '20',
    'Pay bills up to': 'INR 5,000.00',
  })
  await authorise(PASSWORD)
  expect(await readResult()).toContain('We will pay these bills')

  // The instruction starts in 2 days. Nothing is booked by day 8, the bill is paid by day 9, and
  // day 10 must not pay it again.
  passDays(8)
  expect(app.books('Shop').booked).toEqual([])
  passDays(9)
  passDays(10)
  expect(app.books('Shop').booked).toEqual([`-${bill} Bill payment to Nila Water Works`])
})

it('pays in another way once the customer has changed that, and no more once they have deleted it', async () => {
  const customer = app.customer('everything')
  const [account] = customer.accounts
  // Put straight into the bank, because the app is to change it here and not to add it. It ends
  // tomorrow, so a later payment also proves that the new last day counts.
  addInstruction(app.bank, customer, {
    biller: networkBillerOf('SDT01'),
    codes: ['20348817755'],
    nickName: 'Dish',
    hasSms: false,
    frequency: 'Every month',
    amount: paise('350'),
    autoPay: {
      account: account!,
      start: inDays(-400).startOf('day').toDate(),
      end: inDays(1).toDate(),
      day: 15,
    },
  })
  const booked = () => app.books(account!.number, 'everything').booked

  await app.signIn('everything')
  await openInstructions()
  await tapRow('Sahya Dish TV')
  expect(await readRows()).toMatchObject({
    'Smart card number': '20348817755',
    Account: `Household - ${account!.number}`,
    'How often': 'Every month',
    'Amount each time': 'INR 350.00',
  })
  await tap('Edit')
  // The last day is 401 days ago and the first one 400 days ago, so the dates are refused. The
  // amount is refused only after they are right.
  await fillIn({ 'Amount each time': '20', 'Day of the month': '25', Until: written(-401) })
  await submit()
  expect(await takeMessage()).toContain('first day')
  await fillIn({ Until: written(200) })
  await submit()
  expect(await takeMessage()).toContain('takes INR 50.00 to INR 5,000.00')
  await fillIn({ 'Amount each time': '420.50' })
  await submit()
  await tap('Back')
  // What was changed is still there after going back from the check.
  expect(await field('Day of the month').inputValue()).toBe('25')
  await submit()
  expect(await readRows()).toMatchObject({
    Request: 'Change the instruction',
    'Amount each time': 'INR 420.50',
    'Day of the month': '25',
  })
  await authorise(PASSWORD)
  expect(await readResult()).toContain('Your changes to Dish are saved')
  // Nothing is booked by day 12, and by day 14 the new amount is, once.
  passDays(12)
  expect(booked()).toEqual([])
  passDays(14)
  expect(booked()).toEqual(['-420.50 Bill payment to Sahya Dish TV'])

  await tap('OK')
  await tap('Back')
  await openInstructions()
  await tapRow('Sahya Dish TV')
  await tap('Delete')
  // Answering No must leave the instruction alone and let the customer ask again.
  await tap('No')
  await tap('Delete')
  await tap('Yes')
  expect(await readResult()).toContain('Dish is deleted')
  expect(await readRows()).toMatchObject({ 'Smart card number': '20348817755' })
  // By day 50 another monthly payment would have been due if the instruction still existed.
  passDays(50)
  expect(booked()).toHaveLength(1)
})

/** Deletes a customer's only instruction. Answers whether it is still there. */
async function deleteInstruction(userId: string, json: object): Promise<() => boolean> {
  const customer = app.customer(userId)
  const instructions = instructionsOf(customer)
  // Empties the bank's own array, so that the added instruction is the only one. The function
  // returned at the end looks at this same array later.
  instructions.length = 0
  addInstruction(app.bank, customer, {
    biller: networkBillerOf('NWW01'),
    codes: ['NW204411'],
    nickName: 'Dairy',
    hasSms: false,
    frequency: 'Every month',
  })
  await app.takePhone()
  // The workflow is replaced before the sign-in, so that the app already has this one when it
  // opens the instructions.
  await page.route('**/BillInstructionsWorkflow.json', route => route.fulfill({ json }))
  await app.signIn(userId)
  await openInstructions()
  await tapRow('Nila Water Works')
  await tap('Delete')
  await tap('Yes')
  return () => instructions.length > 0
}

// The same must hold whether the workflow stays on its page after the first request or names the
// page of the result at once.
it.each([
  ['stays', instructionsWorkflow],
  ['would lead on', leadingOn],
])('deletes a company’s instruction once that is approved, where the workflow %s', async (_, workflow) => {
  const isThere = await deleteInstruction('company', workflow)
  // A company has to name a director first. The retail customer below is asked for nobody, and Yes
  // alone deletes the instruction.
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await authorise({ Director: 'anita.rao' })
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  expect(isThere()).toBe(true)
  app.approveAll()
  expect(isThere()).toBe(false)

  await deleteInstruction('retail', workflow)
  expect(await readResult()).toContain('Dairy is deleted')
})

it.each(['retail', 'company'])('calls it no success for %s that nothing was done', async userId => {
  // A copy, because leadingOn is used by other tests and has to keep its events.
  const workflow = structuredClone(leadingOn)
  // Without onSubmitClick the deletion itself is never sent, though the workflow still leads on to
  // the result. The entries of other pages have no such member, hence the optional call.
  for (const { BBPSStandingInstructionDetailsPage: events } of workflow.pageNavigation)
    events?.splice(
      events.findIndex(event => event.eventName === 'onSubmitClick'),
      1,
    )
  const isThere = await deleteInstruction(userId, workflow)
  expect(await readResult()).toContain('Check whether it was carried out')
  expect(isThere()).toBe(true)
})

it('lists no instruction whose deletion was lost on the way, where a workflow then leads to the list', async () => {
  const workflow = editedWorkflow(instructionsWorkflow, {
    onSubmitClick: { errorPage: { pageName: 'BBPSStandingInstructionsInitPage' } },
  })
  // Set before the helper runs, since that goes all the way to Yes. The bank deletes the
  // instruction and only the reply is lost, so the list must come back empty.
  app.bank.failNext('BillInstructionDeletionSubmitService', 'replyLost')
  await deleteInstruction('retail', workflow)
  expect(await takeMessage()).toContain('Check whether')
  await sees('You have no standing instructions')
})

it('lists no deleted instruction where a workflow then leads to the list', async () => {
  // Here the deletion succeeds and leads to the list, which must not show the instruction from an
  // earlier reading.
  const workflow = editedWorkflow(instructionsWorkflow, {
    onSubmitClick: { successPage: { pageName: 'BBPSStandingInstructionsInitPage' } },
  })
  await deleteInstruction('retail', workflow)
  await sees('You have no standing instructions')
})
