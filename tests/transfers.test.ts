/*
 * Drives the phone app through sending money while a simulated bank in the same process answers
 * it, and compares what the customer reads with what the bank has recorded. Tests share `app`,
 * sign in, fill in forms by their labels, confirm, and then look into the bank's payments,
 * schedules or account books. Many of them first change the bank's side: one answer through
 * `answerOnce`, a run of replies through `app.editReplies`, a failure through `failNext`, or a
 * workflow file through a route. Such a change has to be in place before the tap that sends the
 * request it is meant for.
 */
import { describe, expect, it, vi } from 'vitest'
import billPayment from '../public/navigation/bills/templates/BillPaymentWorkflow.json'
import moveMoney from '../public/navigation/moveMoney/templates/MoveMoneyWorkflow.json'
import type { Call } from '../simulator/bank/adapter'
import { adapters, type AdapterName } from '../simulator/bank/adapters'
import { payeesOf } from '../simulator/bank/payees/payees'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import type { ResponseRecord } from '../src/utils/connection/messages'
import type { Currency } from '../src/viewModels/moveMoney/replies'
import { asTold, DAY, ifTold, useApp } from './app'
import { page, pressBackKey } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
  CODE,
  field,
  fillIn,
  PASSWORD,
  readList,
  readPage,
  readRows,
  readResult,
  sees,
  submit,
  takeMessage,
  tap,
  tapRow,
  valueOf,
} from './words'

const app = useApp()

/**
 * Functions rather than values, so that what is read is the bank's state at the moment of the call
 * and not at the time the file was loaded.
 */
const transfers = () => transfersOf(app.bank)
const lastPayment = () => transfers().payments.at(-1)

/**
 * Leaves “When” open on purpose: callers fill it in themselves, or press Continue without it to
 * see what is then asked for. `type` is the label in the menu, such as NEFT, not the bank's code
 * for it.
 */
async function beginTransfer(type: string, From: string, To: string, Amount: string): Promise<void> {
  await chooseInMenu('Send money')
  await tap('To a saved payee or my account')
  await fillIn({ 'Transfer type': type, From, To, Amount })
}

describe('a new transfer', () => {
  it('says what is wrong, keeps what was typed, and shows whose account it is', async () => {
    await app.signIn()
    await beginTransfer('NEFT', 'Shop - 502001183340', 'Amma - 30771204558', '20000')
    // Holds the bank's reply back until `answer` is called, so that the keys below are pressed
    // while the name is still being looked up.
    const answer = app.bank.holdNext('AccountNameEnquiryService')
    await tap('Check the name')
    // No key chooses another payee meanwhile, under whom the name would then stand.
    for (const key of ['Shift+Tab', 'ArrowDown']) await page.keyboard.press(key)
    answer()
    expect(await takeMessage()).toContain('LAKSHMI PILLAI')
    expect(await field('To').locator(':checked').innerText()).toContain('Amma')
    // The name that was found belongs to Amma. Once another payee is chosen it has to vanish,
    // which the check for LAKSHMI below makes sure of. Continue is refused here because “When” is
    // still empty.
    await fillIn({ To: 'Seed Merchant - 77410023690' })
    await tap('Continue')
    await takeMessage()
    expect(await field('When').getAttribute('aria-invalid')).toBe('true')
    expect(await readPage()).not.toContain('LAKSHMI')

    await fillIn({ When: 'Now' })
    await tap('Continue')
    expect(await takeMessage()).toContain('not enough money')
    await fillIn({ When: 'On a date', Date: '01-01-2020' })
    await tap('Continue')
    expect(await takeMessage()).toContain('later date')
    await fillIn({ Date: DAY })
    // The request itself fails, so nothing is wrong with the entries. They must still be there
    // afterwards, with the amount written out: 20000 has become 20,000.00.
    app.bank.failNext('BeneficiaryScheduledTransferPreviewService', 'dropped')
    await tap('Continue')
    await takeMessage()
    expect([await field('Amount').inputValue(), await field('Date').inputValue()]).toEqual(['20,000.00', DAY])

    await tap('Continue')
    await field('Transaction password').waitFor()
    await tap('Back')
    await field('Amount').waitFor()
    expect(await button('Continue').isDisabled()).toBe(true)
  })

  it('is paid once when its reply is lost, and the home page can be had again after a failure', async () => {
    await app.signIn()
    // Counted beforehand, so that `slice(before)` holds just what this test has paid.
    // `toMatchObject` also compares the length of arrays, so a second payment would make the check
    // fail.
    const before = transfers().payments.length
    await beginTransfer('Between my accounts', 'Harvest - 501004475538', 'Shop - 502001183340', '250.5')
    await fillIn({ When: 'Now' })
    await tap('Continue')
    expect(await readRows()).toMatchObject({
      From: 'Harvest - 501004475538',
      To: 'Shop - 502001183340',
      Amount: asTold('INR 250.50'),
    })
    // The bank carries the transfer out, but its reply never arrives. The customer can't know that
    // and confirms again, and this second request must not move the money twice.
    app.bank.failNext('SelfFundsTransferSubmitService', 'replyLost')
    await authorise(PASSWORD)
    expect(await takeMessage()).toContain('Check whether')
    await tap('Confirm')
    expect(await readResult()).toContain(ifTold('The money is sent'))
    // The bank keeps amounts as whole hundredths in a bigint: 250.5 as typed is INR 250.50 on the
    // page and 25050n here.
    expect(transfers().payments.slice(before)).toMatchObject([
      { from: { nickname: 'Harvest' }, to: { name: 'Shop' }, amount: 25050n },
    ])
    // Shop had 9075.20 before: 9075.20 + 250.50 = 9325.70. A transfer made twice would show in the
    // balance and as a second entry.
    expect(app.books('Shop')).toEqual({ balance: '9325.70', booked: ['250.50 Transfer from Harvest'] })

    // By now the money is sent, and just the way back to the home page fails. “Try again” has to
    // repeat that request alone.
    app.bank.failNext('FundsTransferDoneService', 'dropped')
    await tap('OK')
    await takeMessage()
    await tap('Try again')
    await sees('Completed transfers')
    expect(await readPage()).toMatch(/Completed transfers.*Shop\s+502001183340\s+INR 250.50/s)
  })

  it('of a company goes to the approvers of the rule that was chosen last', async () => {
    await app.signIn('company')
    await beginTransfer('IMPS', 'Wages - 502007754002', 'Cattle Feed - 11860045273', '75000')
    await tap('Continue')
    await fillIn({
      'Approval rule': 'Accountant, then director',
      Accountant: 'latha.das',
      Director: 'anita.rao',
    })
    // The first rule has two approvers, the second has one. With the reply held back, the form is
    // caught between the two rules, when the old approvers no longer count.
    const answer = app.bank.holdNext('ApprovalRuleService')
    await fillIn({ 'Approval rule': 'One director' })
    // No key reaches the old rule's approvers until the new ones are here.
    for (const key of ['Tab', 'ArrowDown']) await page.keyboard.press(key)
    answer()
    // The disappearance of the accountant's field is the sign that the new rule has arrived. Going
    // on earlier would confirm with the old fields still on the page.
    await field('Accountant').waitFor({ state: 'detached' })
    // The director chosen under the first rule doesn't carry over to the second, so confirming is
    // refused until one is picked again. The password needn't be typed a second time after that.
    await authorise(PASSWORD)
    expect(await takeMessage()).toContain('marked fields')
    await fillIn({ Director: 'vikram.joshi' })
    await tap('Confirm')
    expect(await readResult()).toContain('Waits for approval by vikram.joshi.')
    // The payment is looked up after the approval, since until then the transfer is waiting. 75000
    // rupees are 7500000n in hundredths.
    app.approveAll()
    expect(lastPayment()).toMatchObject({
      from: { nickname: 'Wages' },
      to: { network: 'IMF' },
      amount: 7500000n,
    })
  })
})

/**
 * The shape shared by the adapters here: a call goes in, and a list of records comes out. Changes
 * to an answer are written as functions from one `Answer` to another.
 */
type Answer = (call: Call) => ResponseRecord[]

/** Next time, the bank answers as `change` makes it. */
function answerOnce(adapter: AdapterName, change: (answer: Answer) => Answer): void {
  // The cast gives all adapters one signature, so that one can be picked by a name known only at
  // run time.
  const all = adapters as Record<AdapterName, Answer>
  // `spyOn` runs before its argument is evaluated, so `change` is handed the spy and not the bare
  // adapter. That works because the one-time answer is already used up when it calls on: the call
  // then reaches the real adapter. Two changes queued for the same adapter would therefore both
  // apply to the first call, one inside the other.
  vi.spyOn(all, adapter).mockImplementationOnce(change(all[adapter]))
}

/**
 * Used both in the bank's reply and in the expectation, so the customer must read the bank's own
 * words and nothing added to them.
 */
const FAULT = 'This list is being prepared.'
/** A reply in which a fault stands in place of one record. */
const without =
  (place: number) =>
  (answer: Answer): Answer =>
  call =>
    answer(call).map((record, at) => (at === place ? { errorMessage: FAULT } : record))

describe('a list that the bank can’t give', () => {
  // `place` counts the records of the reply from 0. In the second row the record at 3 gives way to
  // the fault, so Joseph is missing while “Bills to pay” stays. `others` has to survive the fault,
  // and `missing` has to return after “Try again”.
  it.each<[entry: string, adapter: AdapterName, place: number, others: string, missing: string]>([
    ['Send money', 'MoveMoneyLandingService', 0, 'Seed Merchant', 'Bills to pay'],
    ['Send money', 'MoveMoneyLandingService', 3, 'Bills to pay', 'Joseph'],
    ['Send money on a date', 'BeneficiaryBillerListService', 1, 'Amma', 'Home Power'],
    ['Payees', 'GetPayeeListService', 0, 'IMPS', 'Amma'],
    ['Payees', 'GetPayeeListService', 1, 'Amma', 'IMPS'],
  ])('leaves “%s” with the others (%s, %s)', async (entry, adapter, place, others, missing) => {
    await app.signIn()
    // Holds for a single answer, so the request that “Try again” sends gets the full reply without
    // anything being reset.
    answerOnce(adapter, without(place))
    await chooseInMenu(entry)
    expect(await takeMessage()).toBe(FAULT)
    await sees('Some of this page could not be loaded.')
    const inPart = await readPage()
    expect(inPart).toContain(others)
    // A list that failed to load must not look like an empty one. So besides the missing entry,
    // the words for “there are none” are ruled out as well.
    expect(inPart).not.toMatch(new RegExp(`${missing}|None|No payees`))
    await tap('Try again')
    await sees(missing)
    expect(await readPage()).not.toContain('could not be loaded')
  })
})

it('goes by whatever network the bank names', async () => {
  await app.signIn()
  // Going through JSON text replaces the code wherever it occurs in the reply, however deeply
  // nested. The app is thus offered RTG, a code it has to pass on as it was given.
  answerOnce(
    'FundsTransferInitService',
    answer => call => JSON.parse(JSON.stringify(answer(call)).replaceAll('NFT', 'RTG')) as ResponseRecord[],
  )
  await beginTransfer('NEFT', 'Shop - 502001183340', 'Amma - 30771204558', '120')
  await fillIn({ When: 'Now' })
  // The phone must send back the RTG it was offered. It is turned into NFT again before the
  // simulated bank sees it, as the bank itself has not been changed and still goes by its own
  // code.
  answerOnce('BeneficiaryTransferPreviewService', answer => call => {
    expect(call.fields.networkId).toBe('RTG')
    return answer({ ...call, fields: { ...call.fields, networkId: 'NFT' } })
  })
  await tap('Continue')
  await authorise(PASSWORD)
  expect(await readResult()).toContain('The money is sent')
  expect(lastPayment()).toMatchObject({ to: { name: 'Amma' }, amount: 12000n })
  // The reply to OK comes without its list of scheduled transfers. The home page has to show
  // “Next:” nevertheless.
  answerOnce(
    'FundsTransferDoneService',
    answer => call => answer(call).map(record => ({ ...record, scheduleList: undefined })),
  )
  await tap('OK')
  await sees('Next:')
})

it('is confirmed as the bank has understood it, and as it was entered where the bank says nothing', async () => {
  // Previews are recognised by `enteredAmt`; other replies pass unchanged. The amount, and the
  // mobile number if there is one, come back different from what was typed, while the details of
  // the repetition are left out. So the first two must be shown from the reply and the rest from
  // the form.
  app.editReplies(([preview]) => {
    if (!preview?.enteredAmt) return
    for (const name of ['recFreq', 'recNdays', 'recNoInstall', 'holCrit']) delete preview[name]
    Object.assign(preview, { enteredAmt: '78.17', ...(preview.mobileNo ? { mobileNo: '9447033199' } : {}) })
  })
  const repetition = { 'How often': 'Every few days', 'Days in between': '5', 'Number of payments': '6' }
  const Amount = 'INR 78.17'
  const told = '9745012345'
  // Set before signing in, so that the number is already there whenever the app asks for its
  // payees. It has to turn up in the SMS field and again in the request for the preview.
  payeesOf(app.customer('everything')).find(payee => payee.nickName === 'Amma')!.mobile = told
  answerOnce('BeneficiaryRecurringTransferPreviewService', answer => call => {
    expect(Object.values(call.fields)).toContain(ifTold(told))
    return answer(call)
  })
  await app.signIn('everything')
  await chooseInMenu('Send money on a date')
  await tapRow('Amma')
  if (ifTold(told)) expect(await valueOf('SMS (optional)')).toBe(told)
  // Serves both as the entries and as the rows expected on the confirmation page, since the
  // preview no longer says anything about them.
  const days = { ...repetition, Date: DAY, 'On a holiday': 'Pay the day after' }
  await fillIn({ Amount: '75', Currency: 'INR', 'Transfer type': 'NEFT', ...days })
  await tap('Continue')
  expect(await readRows()).toMatchObject({ Amount, ...days })

  await chooseInMenu('Send money to a mobile number')
  await fillIn({ "Payee's mobile number": '9447033120', "Payee's bank": 'Sundel Bank', Amount: '75' })
  await tap('Continue')
  expect(await readRows()).toMatchObject({ Amount, "Payee's mobile number": '9447033199' })
  await tap('Back')
  // The bank's 78.17 belongs to the confirmation alone. Back in the form, the customer finds the
  // 75 they typed.
  expect(await valueOf('Amount')).toBe('75.00')

  await chooseInMenu('Older way to send money')
  await tapRow('To Choose a payee')
  // Looked for inside the dialog, so that a button of the same name on the page behind it can't be
  // meant.
  await page.getByRole('dialog').getByRole('button', { name: 'Joseph' }).click()
  await fillIn({
    Amount: '75',
    'I accept the terms for transfers': true,
    'Send it on a date': true,
    'How many times': 'More than once',
    ...repetition,
  })
  await tap('Continue')
  const question = page.getByRole('dialog', { name: 'Send INR 78.17 to Joseph?' })
  await question.waitFor()
  expect(await question.innerText()).toMatch(/Every few days\s+Days in between\s+5\s+Number of payments\s+6/)
})

describe('from the list of whom to pay', () => {
  it('a payee is paid on a day without frequencies, rules for holidays and addresses', async () => {
    await app.signIn()
    await chooseInMenu('Send money on a date')
    // Takes the frequencies and the holiday rules out of the first record and replaces whatever
    // follows it with a single fault. The form then has to do without those questions and still be
    // fit to send.
    answerOnce('BeneficiaryTransferInitService', answer => call => {
      const [offer] = answer(call)
      return [{ ...offer, frequencyType: [], holidayList: undefined }, { errorMessage: FAULT }]
    })
    await tapRow('Amma')
    expect(await takeMessage()).toBe(FAULT)
    await fillIn({ Amount: '1500', Date: DAY, 'Transfer type': 'NEFT' })
    await tap('Continue')
    await authorise(PASSWORD)
    expect(await readResult()).toContain('The transfer is scheduled for')
    // Nobody was asked how often, yet the bank must be told something: the transfer arrives with
    // the frequency O.
    expect(transfers().scheduled.at(-1)).toMatchObject({
      to: { name: 'Amma' },
      schedule: { frequency: 'O' },
    })
  })

  it.each([
    ['a payee', ['Amma'], 'Amma'],
    ['an own account', ['My accounts', 'Household'], 'Household'],
  ])('a transfer to %s repeats, and nothing is paid before its day', async (_, taps, name) => {
    await app.signIn()
    await chooseInMenu('Send money on a date')
    // Compared by `toBe` at the end, that is, as the very same object. Any payment added in
    // between would be a different one, even with equal contents.
    const before = lastPayment()
    for (const row of taps) await tapRow(row)
    await fillIn({
      Amount: '1500',
      'How often': 'Every month',
      Date: DAY,
      'Number of payments': '6',
      'On a holiday': 'Pay the day after',
    })
    await tap('Continue')
    await authorise(PASSWORD)
    expect(await readResult()).toContain(ifTold('The transfer is scheduled from'))
    expect(transfers().scheduled.at(-1)).toMatchObject({ to: { name }, schedule: { payments: 6 } })
    expect(lastPayment()).toBe(before)
  })

  it('a monthly transfer stays one where a refusal leads to the form that doesn’t ask how often', async () => {
    // The first group keeps everything up to the page name, and `\w+` is the name that gets
    // replaced. The lazy `.*?` stops at the first error page after this event, so later events
    // keep theirs.
    const confirmed = /("eventName":"onScheduleTransferAuthConfirmClick".*?"errorPage":{"pageName":")\w+/
    const workflow = JSON.stringify(moveMoney).replace(confirmed, '$1MoveMoneyTransfersPayNowPage')
    await app.takePhone()
    // A route catches only requests made after it is set, so it comes before signing in.
    await page.route('**/MoveMoneyWorkflow.json', route => route.fulfill({ body: workflow }))
    await app.signIn()
    await chooseInMenu('Send money on a date')
    await tapRow('Amma')
    await fillIn({ Amount: '85', 'How often': 'Every month', Date: DAY, 'Number of payments': '6' })
    await fillIn({ 'Transfer type': 'NEFT', 'On a holiday': 'Pay the day after' })
    await submit()
    // The wrong password is what makes the bank refuse, and the refusal leads to the page put into
    // the workflow above.
    await authorise({ 'Transaction password': 'Wrong@123' })
    await takeMessage()
    // This form has no “How often”. The repetition survives as R under “When”, and the six
    // payments, which can't be seen here, are checked in the bank's schedule at the end.
    expect([await valueOf('When'), await valueOf('Date')]).toEqual(['R', DAY])
    await submit()
    await authorise(PASSWORD)
    expect(await readResult()).toContain('The transfer is scheduled from')
    expect(transfers().scheduled.at(-1)).toMatchObject({ amount: 8500n, schedule: { payments: 6 } })
  })

  it('a monthly transfer stays as it is when nobody else is to be paid after all', async () => {
    await app.signIn()
    await chooseInMenu('Send money on a date')
    await tapRow('Amma')
    // “On a holiday” is missing here, so the first Continue is refused. The form has therefore
    // already been sent once in vain when the ways back are tried.
    const entered = { Amount: '75.00', 'How often': 'Every month', Date: DAY, 'Number of payments': '6' }
    await fillIn(entered)
    await tap('Continue')
    expect(await takeMessage()).toContain('marked fields')
    await fillIn({ 'On a holiday': 'Pay the day after' })
    // Makes a way back out of a failure: the customer picks a kind of new payee, the bank refuses
    // to open its form, and they remain where they were.
    const failure = (adapter: AdapterName, choice: string) => async () => {
      app.bank.failNext(adapter, 'businessError')
      await tapRow(choice)
      await takeMessage()
    }
    const waysBack = [
      () => tap('Cancel'),
      () => page.mouse.click(180, 40),
      () => page.keyboard.press('Escape'),
      pressBackKey,
      failure('AdhocTransferInitService', 'At another bank'),
      failure('AdhocIMPSInitService', 'IMPS'),
    ]
    // All ways are tried on the same form one after the other, so a loss caused by any of them
    // would still show at the end. M is the value of “Every month”.
    for (const goBack of waysBack) {
      await tap('To somebody new')
      // Once it takes taps.
      await page.getByRole('dialog').click({ trial: true })
      await goBack()
      expect(await valueOf('How often')).toBe('M')
    }
    await tap('Continue')
    await authorise(PASSWORD)
    expect(await readResult()).toContain('The transfer is scheduled from')
    expect(transfers().scheduled.at(-1)).toMatchObject({
      to: { name: 'Amma' },
      amount: 7500n,
      schedule: { payments: 6 },
    })
  })

  it('somebody who is not in it is paid instead of the payee who was chosen first', async () => {
    // Adds a second currency to choose from wherever a reply's first record has a list of them, so
    // that the customer can change from one to the other below.
    app.editReplies(([offer]) => {
      const currencies = offer?.currencyList as Currency[] | undefined
      currencies?.push({ currencyCode: 'EUR', currencyDesc: 'EUR' })
    })
    await app.signIn('everything')
    await chooseInMenu('Send money on a date')
    await tapRow('Joseph')
    await tap('To somebody new')
    await tap('At another bank')
    await fillIn({
      Name: 'Ravi Kumar',
      'Account number': '99001122',
      'Account type': 'Savings account',
      'Transfer type': 'NEFT',
      Currency: 'EUR',
    })
    await tap('Find the IFSC')
    await tapRow('Sundel Bank')
    await tap('Continue')
    await fillIn({ From: 'Workshop - 502005226802', Amount: '9', When: 'On a date', Date: DAY })
    // Going back to the payee's details must keep them, and the date entered on the later page
    // must outlast the change of currency that follows.
    await tap('Back')
    await field('Account type').waitFor()
    expect([await valueOf('Account number'), await valueOf('Transfer type')]).toEqual(['99001122', 'NFT'])
    await fillIn({ Currency: 'USD' })
    await tap('Continue')
    expect(await valueOf('Date')).toBe(DAY)
    await fillIn({ When: 'Now' })
    await tap('Continue')
    const To = 'Ravi Kumar - 99001122'
    expect(await readRows()).toMatchObject({ To, IFSC: 'SNDL0004520', 'Exchange rate': 'USD 1 = INR 83.10' })
    await authorise(CODE)
    expect(await readResult()).toContain('The money is sent')
    expect(await readRows()).toMatchObject({ To, IFSC: 'SNDL0004520' })
    // The amount is booked in rupees: USD 9 at 83.10 is INR 747.90, hence 74790n. The EUR chosen
    // first has no part in it.
    expect(lastPayment()).toMatchObject({
      from: { nickname: 'Workshop' },
      to: { name: 'Ravi Kumar', accountNumber: '99001122' },
      amount: 74790n,
    })
  })
})

it('asks for the proof wherever the bank names it, among members that say nothing', async () => {
  // Moves the demand for a proof into a record of its own at the end, under another name. It has
  // to be read before the loop, which blanks `auth` in the records. An empty string there must not
  // be taken for an answer, or the search would stop too early.
  app.editReplies(records => {
    const auth = records.find(record => record.auth)?.auth
    if (!auth) return
    for (const record of records) Object.assign(record, { errorMessage: '', auth: '', ruleAuthority: '' })
    records.push({ errorMessage: '', auth: '', authentication: auth })
  })
  await app.signIn()
  await beginTransfer('NEFT', 'Shop - 502001183340', 'Amma - 30771204558', '70')
  await fillIn({ When: 'Now' })
  await submit()
  await authorise(PASSWORD)
  await readResult()

  await chooseInMenu('Send money on a date')
  await tapRow('Home Power')
  await fillIn({ From: 'Shop - 502001183340', Amount: '80' })
  await submit()
  await authorise(PASSWORD)
  await readResult()
  await chooseInMenu('Send money')
  await tap('Pay')
  await fillIn({ From: 'Shop - 502001183340' })
  await submit()
  await authorise(PASSWORD)
  await readResult()
  // The last amount was typed nowhere: “Pay” takes over the 1160.50 of the bill.
  expect(app.books('Shop').booked).toEqual([
    '-70.00 NEFT to Amma',
    '-80.00 Bill payment to Home Power',
    '-1160.50 Bill payment to Home Power',
  ])

  await chooseInMenu('Send money')
  await tapRow('Next:')
  await tapRow('Seed Merchant')
  await tap('Edit')
  await fillIn({ Amount: '2600' })
  await submit()
  await authorise(PASSWORD)
  await readResult()
  // The edited amount has to be in the schedule: 2600 becomes 260000n. The position isn't checked,
  // only that some transfer has it.
  expect(transfers().scheduled.map(({ amount }) => amount)).toContain(260000n)
  await chooseInMenu('Send money')
  await tapRow('Next:')
  await tapRow('Seed Merchant')
  await tap('Stop the whole transfer')
  await tap('Yes')
  await authorise(PASSWORD)
  expect(await readRows()).toMatchObject({ Amount: 'INR 2,600.00', ...ifTold({ Status: 'Cancelled' }) })
})

it('is finished where the bank leaves out what there is no choice of', async () => {
  const left = [
    'billerCurrency',
    'currencyOptions',
    'currencyList',
    'networkType',
    'selectedTxnCurrency',
    'beneficiaryId',
    'accountIndex',
  ]
  app.editReplies(records => {
    // `flat` accepts a list as well as a single record under these names, and the empty arrays
    // make a missing one vanish. The members are thus removed from the nested records too.
    const lists = records.flatMap(one => [one.selectedDetails ?? [], one.beneficiaryList ?? []].flat())
    for (const record of [...records, ...lists] as ResponseRecord[])
      for (const name of left) delete record[name]
  })
  const finish = async () => {
    await submit()
    await authorise(PASSWORD)
    await readResult()
  }
  await app.signIn('everything')
  await chooseInMenu('Send money')
  await tap('Pay')
  await finish()
  await chooseInMenu('Older way to send money')
  await tapRow('To Choose a payee')
  await page.getByRole('dialog').getByRole('button', { name: 'Joseph' }).click()
  await fillIn({ Amount: '75', 'I accept the terms for transfers': true })
  await finish()
  // Neither form was given an account to pay from, and both payments are booked from Household.
  expect(app.books('Household', 'everything').booked).toEqual([
    '-1240.50 Bill payment to Home Power',
    '-75.00 Transfer to Joseph',
  ])

  await chooseInMenu('Send money on a date')
  await tapRow('Amma')
  await fillIn({ Amount: '85', 'How often': 'Once', Date: DAY, 'On a holiday': 'Pay the day after' })
  await finish()
  await chooseInMenu('Send money')
  await tapRow('Next:')
  // The row is found by its amount, which sets it apart from other transfers to Amma.
  await tapRow('85.00')
  await tap('Edit')
  await fillIn({ Amount: '86' })
  await finish()
  expect(transfers().scheduled.at(-1)).toMatchObject({ to: { name: 'Amma', network: 'NFT' }, amount: 8600n })
})

it('says so where the bank leaves nothing to choose from', async () => {
  app.editReplies(records => {
    for (const record of records) for (const name of ['networkType', 'BankList']) delete record[name]
  })
  await app.signIn()
  await chooseInMenu('Send money')
  await tap('To a saved payee or my account')
  await sees('nothing to choose from')
  await chooseInMenu('Send money to a mobile number')
  // The same words stood on the page before. Waiting for a field of the new form first makes sure
  // that they are read there.
  await field("Payee's mobile number").waitFor()
  await sees('nothing to choose from')
})

it('is sent on no date where only IMPS reaches the payee', async () => {
  app.editReplies(([offer]) => {
    // Narrows the networks only in replies that also offer currencies, and leaves others as they
    // are.
    if (offer?.currencyOptions) offer.networkType = [{ networkTypeCode: 'IMF', networkTypeDesc: 'IMPS' }]
  })
  await app.signIn()
  await chooseInMenu('Send money on a date')
  await tapRow('Amma')
  await sees('only be paid by IMPS')
  expect(await button('Continue').count()).toBe(0)
  await tap('Pay now')
  await fillIn({ From: 'Shop - 502001183340', To: 'Amma - 30771204558', Amount: '90' })
  await submit()
  await authorise(PASSWORD)
  await readResult()
  expect(app.books('Shop').booked).toEqual(['-90.00 IMPS to Amma'])
})

it('tells the payee at no address that is none', async () => {
  const notificationDetailsList = [{ notificationChannel: 'Email', notificationAddress: 'amma@mail.example' }]
  // Puts the contact details in place of the second record. `void` keeps the assignment from
  // becoming the callback's return value.
  app.editReplies(records => void (records[0]?.currencyOptions && (records[1] = { notificationDetailsList })))
  await app.signIn()
  await chooseInMenu('Send money on a date')
  await tapRow('Amma')
  const form = { Amount: '75', 'How often': 'Once', Date: DAY, 'On a holiday': 'Pay the day after' }
  await fillIn({ ...form, 'Transfer type': 'NEFT', 'Email (optional)': 'not an address' })
  await submit()
  expect(await takeMessage()).toContain('check the e-mail address')
  // An emptied field means that no e-mail is wanted, so it must pass where a malformed one was
  // stopped.
  await fillIn({ 'Email (optional)': '' })
  await submit()
  await field('Transaction password').waitFor()
})

it('goes to the payee who was chosen when others have moved up in the list, or else nowhere', async () => {
  await app.signIn()
  const payees = payeesOf(app.customer())
  await beginTransfer('NEFT', 'Shop - 502001183340', 'Amma - 30771204558', '70')
  await fillIn({ When: 'Now' })
  // Removes a payee ahead of Amma from the bank's own list while the form is open. Whoever goes by
  // the position in the list would now pay somebody else.
  payees.shift()
  await submit()
  expect(await readRows()).toMatchObject({ To: expect.stringContaining('Amma') })
  await authorise(PASSWORD)
  await readResult()

  await beginTransfer('NEFT', 'Shop - 502001183340', 'Amma - 30771204558', '80')
  await fillIn({ When: 'Now' })
  // This time it is Amma who goes, having moved to the front. The transfer must be refused and not
  // fall to the next in line, so the 70.00 remains the last payment.
  payees.shift()
  await tap('Continue')
  expect(await takeMessage()).toContain('not in your list any more')
  expect(lastPayment()).toMatchObject({ to: { accountNumber: '30771204558' } })
  expect(app.books('Shop').booked).toEqual(['-70.00 NEFT to Amma'])
})

it('offers the others whom to pay without a new list, but nobody who has been deleted since', async () => {
  // The two groups keep the event's name and the stretch up to the page name. In between, the call
  // of a service is turned into mere navigation, so that the app gets to the list without a fresh
  // reply. The `g` flag covers each place where the event occurs.
  const asks =
    /("eventName":"onToAccountClick",)"action":"\w+","actionType":"service"(.*?"successPage":{"pageName":")\w+/g
  const leadsBack = (workflow: object) =>
    JSON.stringify(workflow).replace(asks, '$1"actionType":"navigation"$2MoveMoneyBillersBeneficiaryList')
  await app.takePhone()
  for (const [name, workflow] of Object.entries({ MoveMoney: moveMoney, BillPayment: billPayment }))
    await page.route(`**/${name}Workflow.json`, route => route.fulfill({ body: leadsBack(workflow) }))
  await app.signIn()
  await chooseInMenu('Send money on a date')
  const everybody = await readList()
  // One is a payee and the other a biller, which is why both workflow files are changed above.
  // Tapping the name in the form opens the list again, and it must be as complete as at first.
  for (const name of ['Seed Merchant', 'Home Power']) {
    await tapRow(name)
    await fillIn({ Amount: '75' })
    await tapRow(name)
    expect(await readList()).toEqual(everybody)
  }
  await chooseInMenu('Payees')
  await tapRow('Seed Merchant')
  await tap('Delete payee')
  await tap('Yes')
  await authorise(CODE)
  await readResult()
  await chooseInMenu('Send money')
  await tap('To a saved payee or my account')
  // The workflow leads there without asking whom there is to pay.
  await tap('Try again')
  expect(await readList()).toEqual(everybody.filter(one => !one.includes('Seed Merchant')))
})
