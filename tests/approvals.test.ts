/*
 * Plays several people in turn at one simulated bank and checks that what a person enters takes
 * effect there only once the chosen approvers have agreed. A test usually enters a request as one
 * user, names the approvers, then signs in as each approver to approve or reject it. The pages are
 * read for what a person is told, while app.books and payments() read the bank itself, so that a
 * friendly message can't hide a wrong booking. Several tests also lose replies or change them on
 * their way, to see that nothing is paid twice and no request is taken for another.
 */
import { expect, it } from 'vitest'
import { payeesOf } from '../simulator/bank/payees/payees'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import type { ResponseRecord } from '../src/utils/connection/messages'
import { DAY, ifTold, useApp } from './app'
import {
  authorise,
  chooseInMenu,
  CODE,
  enterTransfer,
  field,
  fillIn,
  main,
  PASSWORD,
  readList,
  readPage,
  readResult,
  readRows,
  sees,
  submit,
  takeMessage,
  tap,
  tapRow,
  type Form,
} from './words'

const app = useApp()
const FEED = 'Transfer to Cattle Feed'

/** Each person has a phone of their own. */
async function signIn(userId: string): Promise<void> {
  // The phone comes first, so that the sign-in takes place on the new one and not in the session
  // of the person before.
  await app.takePhone()
  await app.signIn(userId)
}

/**
 * Stops where the approval rule is asked for, so that a test can go on from there step by step.
 * pay() goes through to the end.
 */
async function enterPayment(Amount: string): Promise<void> {
  await enterTransfer({
    'Transfer type': 'NEFT',
    From: 'Wages - 502007754002',
    To: 'Cattle Feed - 11860045273',
    Amount,
  })
  await tap('Continue')
}

/**
 * Rule and approver are passed as separate forms, the rule first, because the rule decides which
 * approvers are asked for.
 */
async function pay(Amount: string, ...approvers: Form[]): Promise<void> {
  await enterPayment(Amount)
  await authorise(PASSWORD, ...approvers)
}

async function openApprovals(userId: string): Promise<void> {
  await signIn(userId)
  await chooseInMenu('Pending approvals')
}

/**
 * Reads the bank's list anew at each call, only the company's part of it, as amounts in paise: 510
 * rupees are 51000n.
 */
const payments = () =>
  transfersOf(app.bank)
    .payments.filter(({ payer }) => payer.userId === 'company')
    .map(({ amount }) => amount)

it('moves a company’s money when the last approver has approved, and once', async () => {
  // The company may have paid before, so later checks compare with this list and not with an empty
  // one.
  const before = payments()
  await signIn('company')
  await enterPayment('75000')
  // Choosing the rule now makes the bank ask for an SMS code. That is why a code is given before
  // the approvers are named and the password confirms the payment.
  app.bank.challengeNext('ApprovalRuleService', 'SMS_OTP')
  await fillIn({ 'Approval rule': 'Accountant, then director' })
  await authorise(CODE)
  await authorise(PASSWORD, {
    Accountant: 'latha.das',
    Director: 'anita.rao',
    'Note to the approvers (optional)': 'For March',
  })
  expect(await readResult()).toContain('Waits for approval by latha.das, then anita.rao')
  await tap('OK')
  await sees('Completed transfers')
  // Neither the page of completed transfers nor the bank may have the payment yet.
  expect([await readPage(), payments()]).toEqual([expect.not.stringContaining('Cattle Feed'), before])

  await openApprovals('latha.das')
  expect(await readList()).toEqual([FEED])
  await tapRow(FEED)
  expect(await readRows()).toMatchObject({
    To: 'Cattle Feed - 11860045273',
    Amount: 'INR 75,000.00',
    'Approval rule': 'Accountant, then director',
    ...ifTold({ From: 'company - Wages - 502007754002', Note: 'For March' }),
  })
  await tap('Approve')
  // The director whom the company named is chosen beforehand, but the accountant may pass the
  // request on to another.
  expect(await field('Director').locator(':checked').innerText()).toBe('anita.rao')
  await fillIn({ Director: 'vikram.joshi' })
  // Going back to the details must leave the request undecided, with the approval open to a second
  // start.
  await tap('Back')
  await sees('Cattle Feed - 11860045273')
  await tap('Approve')
  await fillIn({ Director: 'vikram.joshi', 'Note (optional)': 'Checked' })
  // The code is asked for before the password is judged: the wrong password goes in, then the
  // code, and only then comes the refusal. The right password needs no second code.
  app.bank.challengeNext('ApprovalSubmitService', 'SMS_OTP')
  await authorise({ 'Transaction password': 'wrong' })
  await authorise(CODE)
  expect(await takeMessage()).toContain('not right')
  await authorise(PASSWORD)
  expect(await readResult()).toContain('Now waits for vikram.joshi')
  await tap('OK')
  await sees('Nothing is waiting')
  // The first of two approvals moves no money.
  expect(payments()).toEqual(before)

  // The request has gone to the director whom the accountant chose, not to anita.rao, whom the
  // company had named.
  await openApprovals('vikram.joshi')
  await tapRow(FEED)
  expect(await readRows()).toMatchObject({
    ...ifTold({ Note: 'For March – latha.das: Checked' }),
    company: 'Entered',
    'latha.das': 'Approved',
  })
  await tap('Approve')
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await authorise({ 'Transaction password': 'wrong' })
  expect(await takeMessage()).toContain('not right')
  // The bank carries out this approval, but its reply never arrives. The second Confirm must fetch
  // that result and not pay again.
  app.bank.failNext('ApprovalSubmitService', 'replyLost')
  await authorise({ ...PASSWORD, 'Note (optional)': 'Thank you' })
  await takeMessage()
  // A failed request leaves the form as it was filled in, so a tap on Confirm is enough to repeat
  // it.
  expect(await field('Note (optional)').inputValue()).toBe('Thank you')
  await tap('Confirm')
  expect(await readResult()).toContain('The money is sent')
  await tap('OK')
  await sees('Nothing is waiting')
  // One booking in spite of two confirmations: 612,000.40 less 75,000.00 leaves 537,000.40.
  expect(app.books('Wages', 'company')).toEqual({
    balance: '537000.40',
    booked: ['-75000.00 NEFT to Cattle Feed'],
  })
  await chooseInMenu('Send money')
  await sees('Cattle Feed')
  // Exactly one payment has been added, 75,000 rupees being 7,500,000 paise.
  expect(payments()).toEqual([...before, 7500000n])
})

it('asks for the approvers on a page of their own, and pays when they have approved', async () => {
  await signIn('everything')
  await chooseInMenu('Who must approve')
  await fillIn({ 'Approval rule': 'Accountant, then director' })
  // This rule has two steps, so naming the accountant alone is refused until there is a director
  // too.
  await fillIn({ Accountant: 'latha.das' })
  await tap('Continue')
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ Director: 'anita.rao' })
  await tap('Continue')
  expect(await readResult()).toContain('Waits for approval by latha.das, then anita.rao')
  expect(app.books('Household', 'everything').booked).toEqual([])
  // Lets the approvals happen at the bank without signing in as either approver. The rupee is
  // booked only after this.
  app.approveAll()
  expect(app.books('Household', 'everything').booked).toEqual(['-1.00 Transfer to Workshop'])
})

it('knows one payment from another to the same payee, also when the result of the first was lost', async () => {
  await signIn('company')
  // Two rounds give two payments with the same amount, payee and approver, so neither name nor
  // amount tells them apart.
  for (const _ of 'ab') {
    await pay('510', { 'Approval rule': 'One director' }, { Director: 'anita.rao' })
    await readResult()
  }
  await openApprovals('anita.rao')
  await tapRow(FEED)
  await tap('Approve')
  app.bank.failNext('ApprovalSubmitService', 'replyLost')
  await authorise(PASSWORD)
  expect(await takeMessage()).toContain('Check whether')
  await tap('Back')
  // One request is left of two: the first approval did reach the bank, though its result was lost.
  await sees('Pending approvals (1)')
  await tapRow(FEED)
  await tap('Approve')
  // The warning is about the first payment. Confirming now has to approve the second one, not ask
  // for the first again, which the two bookings below prove.
  expect(await takeMessage()).toContain('The result of your last request never came')
  await authorise(PASSWORD)
  expect(await readResult()).toContain('Approved')
  const line = '-510.00 NEFT to Cattle Feed'
  expect(app.books('Wages', 'company').booked).toEqual([line, line])
})

it('does nothing that an approver rejects, and shows nobody the list of another', async () => {
  await signIn('company')
  const director = { 'Approval rule': 'One director' }
  // Each director gets a request with an amount of its own, by which the test notices if one sees
  // the other's.
  await pay('500', director, { Director: 'anita.rao' })
  await readResult()
  await pay('600', director, { Director: 'vikram.joshi' })
  await readResult()

  await openApprovals('anita.rao')
  expect(await readPage()).not.toContain('600.00')
  await tapRow(FEED)
  await tap('Reject')
  await authorise(PASSWORD, { 'Reason (optional)': 'Paid already' })
  expect(await readResult()).toContain('Rejected')
  await tap('OK')
  await sees('Nothing is waiting')
  // The rejected 500 is not booked, and the 600 still waits for the other director.
  expect(app.books('Wages', 'company').booked).toEqual([])

  await openApprovals('vikram.joshi')
  await sees('600.00')
  expect(await readPage()).not.toContain('500.00')

  // The bank itself rejects what can't be done any more.
  const payees = payeesOf(app.customer('company'))
  // Takes the payee out of the bank's own array while the payment to them waits. The nickname has
  // to exist there, since an index of -1 would remove the last payee instead.
  payees.splice(
    payees.findIndex(({ nickName }) => nickName === 'Cattle Feed'),
    1,
  )
  await tapRow(FEED)
  await tap('Approve')
  await authorise(PASSWORD)
  expect(await takeMessage()).toContain('not in your list any more. The request was rejected')
  // The first step back leads to the details and the second to the list, which no longer has the
  // request that the bank rejected.
  await tap('Back')
  await tap('Back')
  await sees('Nothing is waiting')
  expect(app.books('Wages', 'company').booked).toEqual([])
})

it('decides from the list itself where that is offered', async () => {
  await openApprovals('everything')
  await sees('Pending approvals (3)')
  /** By what somebody who doesn't see the row hears with its button. */
  const decide = (name: string, about: RegExp) =>
    main().getByRole('button', { name, description: about }).click()
  await decide('Approve', /Biller Dairy Water/)
  // Deciding from the list still shows what is decided before anything is confirmed.
  expect(await readRows()).toMatchObject({ Nickname: 'Dairy Water', 'Up to': 'INR 3,000.00' })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await authorise(CODE)
  expect(await readResult()).toContain('one of your billers')
  await tap('OK')

  await decide('Reject', /Hill Transport/)
  await authorise(PASSWORD, { 'Reason (optional)': 'No such delivery' })
  expect(await readResult()).toContain('Rejected')
  await tap('OK')

  // Tapping the row itself opens the details first. The page for rejecting must then repeat the
  // same request.
  await tapRow('New SMS password')
  expect(await readRows()).toMatchObject({ Request: 'New SMS password', 'Entered by': 'company' })
  await tap('Reject')
  await sees('Reject a request')
  expect(await readRows()).toMatchObject({ Request: 'New SMS password', 'Entered by': 'company' })
  // No money is at stake: it takes no password.
  await submit()
  expect(await readResult()).toContain('Rejected')
  expect(app.books('Operations', 'company').booked).toEqual([])
})

it('forgets the approver and the note of a request that was left', async () => {
  await signIn('company')
  // Looks at whatever page is open at the time. Each request that is opened afresh has to begin
  // with an empty note.
  const note = () => field('Note to the approvers (optional)').inputValue()
  // Fills in the approver and the note without sending them. The test then walks away, and the
  // next request must not inherit them.
  const leave = () => fillIn({ Director: 'anita.rao', 'Note to the approvers (optional)': 'Last one' })

  await chooseInMenu('Send money')
  await tap('Pay')
  await fillIn({ From: 'Wages - 502007754002' })
  await submit()
  await leave()
  await chooseInMenu('Send money')
  await tap('Reject')
  expect(await note()).toBe('')
  // The code alone is refused because no director is chosen: the one picked before leaving is
  // forgotten too.
  await authorise(CODE)
  expect(await takeMessage()).toContain('marked fields')
  await leave()

  await chooseInMenu('Send money on a date')
  await tapRow('Dairy Power')
  await fillIn({ Amount: '150', When: 'On a date', 'How often': 'Once', Date: DAY })
  await fillIn({ 'On a holiday': 'Pay the day after' })
  await submit()
  expect(await note()).toBe('')
  await authorise({ Director: 'anita.rao' }, PASSWORD)
  await readResult()
  // The scheduled payment has to be approved first, or there would be nothing to stop further
  // down.
  app.approveAll()
  await chooseInMenu('Ways to bank')
  await fillIn({ 'Internet banking': false })
  await submit()
  expect(await note()).toBe('')
  await leave()

  await chooseInMenu('Send money')
  await tapRow('Next:')
  await tapRow('Dairy Power')
  await tap('Stop the whole transfer')
  await tap('Yes')
  expect(await note()).toBe('')
  await authorise({ 'Approval rule': 'One director' }, { Director: 'anita.rao' }, PASSWORD)
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  expect(await readRows()).toMatchObject(ifTold({ Status: 'Waiting for approval' }))
  await openApprovals('anita.rao')
  await tapRow('Stop of the scheduled payment to Dairy Power')
  expect(await readRows()).toMatchObject({ 'Marked to be stopped': 'Yes' })
})

it('is approved where the list tells no references, and the result says what it was', async () => {
  // Changes the bank's replies before the app reads them, so that the app has to manage with less
  // than it usually gets.
  app.editReplies(records => {
    const [first = {}] = records
    const lists = Object.entries(first).filter(([name]) => /^approvals\w+List$/.test(name))
    // Without refId the app has to tell the waiting requests apart by other members.
    for (const item of lists.flatMap(([, list]) => list as ResponseRecord[])) delete item.refId
    // Moves auth into a record of its own at the end, and leaves an empty one where it was.
    if (first.roleDetailsList) {
      records.push({ auth: first.auth })
      first.auth = ''
    }
    // Cuts such a reply down to its message. What the result page says about the request must then
    // come from what the app knew before.
    if (first.labelKeySet && first.message) records[0] = { message: first.message }
  })
  await signIn('company')
  // Two waiting transfers differ only in their amounts. Approving the 620 must not pay the 530,
  // which was entered first.
  for (const Amount of ['530', '620']) {
    const From = 'Wages - 502007754002'
    await enterTransfer({
      'Transfer type': 'Between my accounts',
      From,
      To: 'Operations - 502007754001',
      Amount,
    })
    await submit()
    await authorise({ 'Approval rule': 'One director' }, { Director: 'anita.rao' }, PASSWORD)
    await readResult()
  }
  await chooseInMenu('Ways to bank')
  await fillIn({ 'Internet banking': false })
  await submit()
  await authorise({ Director: 'anita.rao' }, PASSWORD)
  await readResult()

  await openApprovals('anita.rao')
  await tapRow('620.00')
  await tap('Approve')
  await authorise(PASSWORD)
  expect(await readResult()).toContain('The money is sent')
  expect(app.books('Wages', 'company').booked).toEqual(['-620.00 Transfer to Operations'])
  await tap('OK')
  await tapRow('Ways to bank')
  // The details are kept from before the approval, to compare them with those on the page of the
  // result.
  const rows = await readRows()
  await tap('Approve')
  await authorise(PASSWORD)
  await readResult()
  expect(await readRows()).toEqual(rows)
})
