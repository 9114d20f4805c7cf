/*
 * Takes payees and billers through adding, changing, paying and deleting, and then compares the
 * simulated bank's lists and payments with what was asked for. The lists are the bank's live ones,
 * so a test can reorder or shorten them while a page is open, to prove that the app acts on the
 * person who was tapped and not on a place in a list. Replies are edited on their way to the phone
 * to stand for banks that send less, more or other fields. Most journeys go from the list over the
 * details or a form to a confirmation, and end on the list again.
 */
import { beforeEach, expect, it } from 'vitest'
import workflow from '../public/navigation/payee/templates/PayeeWorkflow.json'
import { billersOf } from '../simulator/bank/billers/billers'
import { impsPayeesOf } from '../simulator/bank/impsPayees/impsPayees'
import { payeesOf } from '../simulator/bank/payees/payees'
import { samplePayees } from '../simulator/bank/payees/samples'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import type { ResponseRecord } from '../src/utils/connection/messages'
import { asTold, useApp } from './app'
import { editedWorkflow } from './fixtures/editedWorkflow'
import { inViewModel } from './inside'
import { page } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
  CODE,
  field,
  fillIn,
  main,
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

/**
 * A code that the simulated bank refuses, whereas CODE is the one it takes.
 */
const WRONG_CODE = { OTP: '111111' }

/**
 * Reads the names from the bank and not from the page, in the bank's order. This shows what was
 * really done, and that nobody was added twice.
 */
const nickNames = (userId?: string) => payeesOf(app.customer(userId)).map(payee => payee.nickName)

// Tests rename, delete and reorder payees at the bank, so the samples are laid out before each
// one. The customer who is signed in by default begins with Joseph, Amma and Seed Merchant, on
// which the expected lists build.
beforeEach(() => {
  samplePayees(app.bank)
})

async function openPayees(userId?: string): Promise<void> {
  await app.signIn(userId)
  await chooseInMenu('Payees')
  await seesHeading('Payees')
}

async function openDetails(nickName: string): Promise<void> {
  await tapRow(nickName)
  await seesHeading(nickName)
}

async function openForm(bank: 'At Dravelin Bank' | 'At another bank'): Promise<void> {
  await tap('Add a payee')
  await tap(bank)
}

/**
 * The transfer type and the IFSC are filled in only if an IFSC is given, as for a payee of another
 * bank. It doesn't wait for a certain page after Continue, because some callers expect a refusal
 * and others the confirmation.
 */
async function submitForm(nickName: string, number: string, ifsc?: string): Promise<void> {
  await fillIn({
    'Name on the account': 'Ravi Kumar',
    Nickname: nickName,
    'Account number Field': number,
    'Account number again': number,
  })
  if (ifsc) await fillIn({ 'Transfer type': 'NEFT', IFSC: ifsc })
  await tap('Continue')
}

/**
 * Ends at the confirmation with nothing deleted yet. That takes an authorise after it.
 */
async function askToDelete(): Promise<void> {
  await tap('Delete payee')
  await tap('Yes')
  await seesHeading('Check and confirm')
}

/**
 * Waiting for the heading makes sure that the list is open again before the next step looks for a
 * payee in it.
 */
async function leaveResult(): Promise<void> {
  await tap('OK')
  await seesHeading('Payees')
}

it('adds a payee of another bank once, after a wrong code and a lost reply, finds and deletes them', async () => {
  await openPayees()
  await openForm('At another bank')
  // The IFSC is typed in small letters and must come out in capitals on the result.
  await submitForm('Ravi', '40221873', 'kvrn0001207')
  await authorise(WRONG_CODE)
  expect(await takeMessage()).toContain('not right')
  // The reply to the right code is lost, so the customer confirms a second time. The bank must
  // have just one Ravi afterwards, which the whole list of names proves.
  app.bank.failNext('PayeeOtherBankBeneficiarySubmitService', 'replyLost')
  await authorise(CODE)
  expect(await takeMessage()).toContain('Check whether')
  await fillIn(CODE)
  await tap('Confirm')
  expect(await readResult()).toContain('Ravi is now one of your payees')
  expect(await readRows()).toMatchObject({ 'Account number': '40221873', IFSC: 'KVRN0001207' })
  await leaveResult()
  expect(nickNames()).toEqual(['Joseph', 'Amma', 'Seed Merchant', 'Ravi'])

  await fillIn({ 'Search payees': 'rAVI' })
  // Compared as a whole list, so the search must leave exactly one entry. It also has to find Ravi
  // whatever the case of the letters.
  expect(await page.getByRole('listitem').allTextContents()).toEqual([expect.stringContaining('40221873')])
  await openDetails('Ravi')
  await askToDelete()
  expect(await readRows()).toMatchObject({ Request: 'Delete payee', 'Account number': '40221873' })
  await authorise(CODE)
  expect(await readResult()).toContain('Ravi is no longer')
  await leaveResult()
  expect(nickNames()).toEqual(['Joseph', 'Amma', 'Seed Merchant'])
})

it('says why the button is disabled, and keeps the cursor in an IFSC that is corrected', async () => {
  await openPayees()
  await openForm('At another bank')
  const reasons = () => main().getByRole('status').allInnerTexts()
  const isDisabled = () => button('Continue').isDisabled()
  // An untouched form leaves the button enabled. It is disabled, with a reason, only once
  // something typed doesn't fit.
  expect(await isDisabled()).toBe(false)

  await fillIn({ 'Account number Field': '40221873' })
  expect([await isDisabled(), ...(await reasons())]).toEqual([true, expect.stringContaining('both fields')])
  // The last two digits are swapped, 37 for 73, which is the kind of slip that the second field is
  // there to catch.
  await fillIn({ 'Account number again': '40221837' })
  expect(await reasons()).toContain('The two numbers are not the same yet.')
  await fillIn({ 'Account number again': '40221873' })
  await field('IFSC').pressSequentially('kn0001207')
  expect([await isDisabled(), ...(await reasons())]).toEqual([true, expect.stringContaining('9 of 11')])

  // The text kn0001207 lacks two letters after the first. The cursor is put behind the K, then v
  // and r are typed. If putting the text into capitals threw the cursor to the end, the r would
  // land there and not after the V.
  for (const key of ['Home', 'ArrowRight', 'v', 'r']) await page.keyboard.press(key)
  expect(await field('IFSC').inputValue()).toBe('KVRN0001207')
  expect([await isDisabled(), await reasons()]).toEqual([false, []])
})

it('tells what the bank refuses', async () => {
  await openPayees()
  await openForm('At Dravelin Bank')
  // Each row is refused for a reason of its own, and the same form is filled anew for the next.
  // The last shows that amma counts as the same nickname as Amma.
  for (const [nickName, number, refusal] of [
    ['Ravi', '501009999999', 'no such account'],
    ['Ravi', '501004475538', 'your own account'],
    ['Ravi', '501005880114', 'already, as Joseph'],
    ['amma', '501006119027', 'another nickname'],
  ] as const) {
    await submitForm(nickName, number)
    expect(await takeMessage()).toContain(refusal)
  }
  await tap('Back')
  await openForm('At another bank')
  await submitForm('Ravi', '40221873', 'KVRN0009999')
  expect(await takeMessage()).toContain('No branch has this IFSC')
})

it('authorises what was asked for last, whatever was given up before', async () => {
  await openPayees()
  await openDetails('Amma')
  await tap('Delete payee')
  await tap('Cancel')
  // Nothing on the page tells whether the mode is still on, so it is read from the view model.
  // Left on, it could turn a later request into a deletion.
  expect(await inViewModel('payee', payee => payee.isDeleteBeneficiaryMode)).toBe(false)
  await askToDelete()
  await authorise(WRONG_CODE)
  await takeMessage()
  // From here on the reply with the list of payees carries a message of its own, which must not
  // get in the way of the steps after it.
  app.editReplies(([record]) => {
    if (record?.beneficiaryList) record.message = 'Success'
  })
  await chooseInMenu('Payees')

  await openForm('At Dravelin Bank')
  await submitForm('Farida', '501006119027')
  // The request for Farida fails without a result. The form is then used for Arjun, and the
  // confirmation must name him, although the app still warns of the earlier request.
  app.bank.failNext('PayeeHomeBankBeneficiarySubmitService', 'httpError')
  await authorise(CODE)
  await takeMessage()
  await tap('Back')
  await tap('No')
  expect(await field('Account number again').inputValue()).toBe('501006119027')
  await submitForm('Arjun', '501006123345')
  expect(await takeMessage()).toContain('The result of your last request never came')
  expect(await readRows()).toMatchObject({
    Request: 'Add a payee',
    Nickname: 'Arjun',
    'Account number': '501006123345',
  })
  await authorise(CODE)
  await leaveResult()
  // Only Arjun has come in: Amma, whose deletion was given up, is still there, and Farida was
  // never added.
  expect(nickNames()).toEqual(['Joseph', 'Amma', 'Seed Merchant', 'Arjun'])
})

it('never shows or deletes one payee for another', async () => {
  await openPayees()
  await openDetails('Amma')
  await chooseInMenu('Payees')
  // The details come back without members that the app knows. It must show a dash for the name,
  // and not the one left from Amma, whose details were open before.
  app.bank.failNext('PayeeViewBeneficiaryDetailsService', 'unknownMembers')
  await openDetails('Joseph')
  expect(await readRows()).toMatchObject({ Name: '-', 'Account number': '501005880114' })
  await askToDelete()
  expect(await readRows()).toMatchObject({ Name: 'Joseph Mathew' })
  await tap('Back')
  await tap('Back')
  await openDetails('Seed Merchant')
  // The list can't be fetched on the way back, so the details of Seed Merchant stay open. Deleting
  // from there must still mean him, also after a look at the confirmation and back.
  app.bank.failNext('GetPayeeListService', 'httpError')
  await tap('Back')
  await takeMessage()
  await askToDelete()
  await tap('Back')
  await seesHeading('Seed Merchant')
  await askToDelete()
  await authorise(CODE)
  await leaveResult()
  expect(nickNames()).toEqual(['Joseph', 'Amma'])
})

it('changes, pays and deletes the one that was tapped of two with one name', async () => {
  // Counts from zero, so this clicks the second of the buttons with the same words.
  const second = (words: string) => main().getByRole('button', { name: words }).nth(1).click()
  await openPayees('twins')
  // Both payees are called Anil, so the row is picked by its account number.
  await tapRow('64120000482')
  await tap('Change payee')
  await fillIn({ Nickname: 'Anil in Thrissur' })
  await tap('Continue')
  expect(await readRows()).toMatchObject({ 'Account number': '64120000482' })
  await authorise(CODE)
  await leaveResult()
  expect(nickNames('twins')).toEqual(['Anil', 'Anil in Thrissur'])

  await second('Power')
  expect(await readRows()).toMatchObject({ 'Consumer number': '11654200902' })
  await tap('Pay a bill')
  await fillIn({ Amount: '120' })
  await submit()
  await authorise(PASSWORD)
  await readResult()
  const { payments } = transfersOf(app.bank)
  // The payment tells by its consumer number which of the two billers got the money, as their
  // names can't.
  expect(payments.at(-1)?.to.accountNumber).toBe('11654200902')

  await chooseInMenu('Payees')
  await second('Power')
  await tap('Delete biller')
  await tap('Yes')
  await authorise(CODE)
  await leaveResult()
  expect(billersOf(app.customer('twins')).map(biller => biller.consumerCode)).toEqual(['11654200901'])

  await second('Thankam')
  await tap('Delete payee')
  // No question comes before the confirmation for this kind of payee, so there is no Yes to tap.
  await authorise(CODE)
  await seesHeading('Payees')
  expect(impsPayeesOf(app.customer('twins')).map(payee => payee.mobileNo)).toEqual(['9447033120'])
})

it('pays whoever was tapped where the bank knows payees by their places, and hides other digits each time', async () => {
  let stranger = ''
  // Imitates a bank that gives no ID for a payee and hides part of the number, in one way in the
  // list and in another in the details. For 64120000482 the list has XXXX0482, and the details
  // have 64-••••-0482. Only the last four digits can be compared between the two.
  app.editReplies(records => {
    for (const record of records as ResponseRecord[]) {
      // Takes a single payee, a list of them or none at all, since flat turns each of these into a
      // plain list.
      for (const payee of [record.beneficiaryList ?? []].flat() as ResponseRecord[]) {
        delete payee.beneficiaryId
        payee.beneficiaryAccountNumber = `XXXX${String(payee.beneficiaryAccountNumber).slice(-4)}`
        payee.BankIdentifier = String(payee.BankIdentifier).toLowerCase()
      }
      const details = record.beneficiaryDetails as ResponseRecord | undefined
      if (!details) continue
      delete details.beneficiaryId
      details.beneficaryAccountNo = (stranger || String(details.beneficaryAccountNo)).replace(
        /^(..)\d*(\d{4}).*$/,
        '$1-••••-$2',
      )
    }
  })
  await openPayees('twins')
  await tapRow('XXXX0482')
  // The bank's order turns round while the details are open. A place remembered from before would
  // now mean the other Anil.
  payeesOf(app.customer('twins')).reverse()
  await tap('Send money')
  expect(await main().innerText()).not.toContain('then whom to pay')
  await fillIn({ 'Transfer type': 'NEFT', From: 'Savings - 501009001477', Amount: '120' })
  await submit()
  expect(await readRows()).toMatchObject({ To: 'Anil - 64-••••-0482' })
  await authorise(PASSWORD)
  await readResult()
  expect(transfersOf(app.bank).payments.at(-1)?.to.accountNumber).toBe('64120000482')

  await leaveResult()
  // From now on the details belong to another number, whose hidden form ends in 0041. That doesn't
  // fit the 0482 of the tapped row, so the app must refuse and stay on the list.
  stranger = '30771200041'
  await tapRow('XXXX0482')
  expect(await takeMessage()).toContain('Your list has changed')
  await seesHeading('Payees')
})

it('acts on whoever was opened, and not on who stands in that place by now', async () => {
  const customer = app.customer('everything')
  // These are the bank's own arrays. Removing an entry here changes what the bank finds at each
  // place, while the phone still shows the old page.
  const lists = { payees: payeesOf(customer), billers: billersOf(customer), imps: impsPayeesOf(customer) }
  const { payments } = transfersOf(app.bank)
  await openPayees('everything')

  await openDetails('Amma')
  // Takes away the payee before Amma, who moves up by one. Changing and deleting must still reach
  // her, which leaves Seed Merchant alone.
  lists.payees.shift()
  await tap('Change payee')
  expect(await field('Nickname').inputValue()).toBe('Amma')
  await tap('Delete payee')
  await tap('Yes')
  expect(await readRows()).toMatchObject({ 'Account number': '30771204558' })
  await authorise(CODE)
  await leaveResult()
  expect(lists.payees.map(payee => payee.nickName)).toEqual(['Seed Merchant'])

  await openDetails('Water')
  // Power is away while the form for Water is being opened, and is put back before it is sent.
  // Water's place therefore changes twice, and the payment must still go to its consumer number.
  const [power] = lists.billers.splice(0, 1)
  await tap('Pay a bill')
  lists.billers.unshift(power!)
  await fillIn({ Amount: '120' })
  await submit()
  await authorise(PASSWORD)
  await readResult()
  expect(payments.at(-1)?.to.accountNumber).toBe('W2204519')

  await chooseInMenu('Payees')
  await openDetails('Fish Market')
  lists.imps.shift()
  await tap('Send money')
  await fillIn({ Amount: '130' })
  await submit()
  await authorise(PASSWORD)
  await readResult()
  expect(payments.at(-1)?.to.accountNumber).toBe('9895120034')

  await chooseInMenu('Payees')
  await openDetails('Home Power')
  // This time the biller that is open is the one removed, and Water stands in its place. The app
  // has to say that it is gone, and must not delete Water.
  lists.billers.shift()
  await tap('Delete biller')
  await tap('Yes')
  expect(await takeMessage()).toContain('not in your list any more')
  expect(lists.billers.map(biller => biller.nickName)).toEqual(['Water'])
})

it('pays the payee whose details are open, also after a second look at the form, and ends there again', async () => {
  await openPayees()
  await openDetails('Amma')
  // A bank may name all its networks here, also the one between own accounts.
  app.editReplies(records => {
    for (const { networkType } of records) {
      if (Array.isArray(networkType)) networkType.push({ networkTypeCode: 'XFR', networkTypeDesc: 'Own' })
    }
  })
  await tap('Send money')
  expect(await field('Transfer type').innerText()).not.toContain('Own')
  await tap('Back')
  await tap('Change payee')
  expect(await field('Nickname').inputValue()).toBe('Amma')
  // Looking at the form for changes and leaving it must not alter where the money goes afterwards.
  await tap('Cancel')

  await tap('Send money')
  await fillIn({
    'Transfer type': 'NEFT',
    From: 'Shop - 502001183340',
    Amount: '120',
    'Note (optional)': 'Rice',
  })
  await tap('Check the name')
  expect(await takeMessage()).toContain('LAKSHMI PILLAI')
  await submit()
  await seesHeading('Check and confirm')
  // The way back brings both lists, and the bank may count them anew.
  app.customer().accounts.reverse()
  payeesOf(app.customer()).reverse()
  await tap('Back')
  expect(await field('Note (optional)').inputValue()).toBe('Rice')
  // The amount is changed after the way back while the note stays as it was. One booking of 150.00
  // with the note Rice shows that the first version, of 120, was never sent.
  await fillIn({ Amount: '150' })
  await submit()
  expect(await readRows()).toMatchObject({ To: 'Amma - 30771204558', Amount: asTold('INR 150.00') })
  await authorise(PASSWORD)
  await readResult()
  expect(transfersOf(app.bank).payments.at(-1)).toMatchObject({ to: { accountNumber: '30771204558' } })
  expect(app.books('Shop').booked).toEqual(['-150.00 NEFT to Amma: Rice'])
  await leaveResult()
})

it('lets a company add, change and delete a payee of this bank, with its approver', async () => {
  // Carries one request from the confirmation to the approval. The rows are compared before the
  // code is given, so they show what the approver is asked for, and the bank acts only once
  // approveAll is called.
  async function approve(rows: Record<string, string>): Promise<void> {
    await fillIn({ Director: 'vikram.joshi' })
    expect(await readRows()).toMatchObject(rows)
    await authorise(CODE)
    expect(await readResult()).toContain('Waits for approval by vikram.joshi')
    app.approveAll()
    await leaveResult()
  }
  await openPayees('company')
  await openForm('At Dravelin Bank')
  await submitForm('Ravi', '501006119027')
  await approve({ Request: 'Add a payee', Name: 'Ravi Kumar', 'Account number': '501006119027' })

  await openDetails('Ravi')
  await tap('Change payee')
  await fillIn({ Nickname: 'Ravi Vet', 'Mobile number (optional)': '9447055555' })
  await tap('Continue')
  // The ten digits typed are shown with the country code and in two groups of five.
  await approve({ Request: 'Change payee', Nickname: 'Ravi Vet', SMS: '+91 94470 55555' })

  await openDetails('Milk Supplier')
  await askToDelete()
  await approve({ Request: 'Delete payee', Name: 'Meera Pillai' })
  expect(nickNames('company')).toEqual(['Cattle Feed', 'Ravi Vet'])
})

it('changes a payee twice, and keeps what was typed on the way back from the confirmation', async () => {
  const NUMBER = 'Mobile number (optional)'
  await openPayees()
  // The second round opens the payee under the name that the first has given. Its form must show
  // that new name, not one kept from the round before.
  for (const [nickName, next] of [
    ['Amma', 'Mother'],
    ['Mother', 'Mamma'],
  ] as const) {
    await openDetails(nickName)
    await tap('Change payee')
    expect(await field('Nickname').inputValue()).toBe(nickName)
    await fillIn({ Nickname: 'Joseph' })
    await tap('Continue')
    expect(await takeMessage()).toContain('another nickname')
    // Keeps the mobile number as the form shows it, so that it can be typed in again after the
    // wrong one.
    const told = await field(NUMBER).inputValue()
    // A landline without its area code.
    await fillIn({ Nickname: next, 'E-mail (optional)': 'mother@mail.example', [NUMBER]: '2248 1234' })
    await tap('Continue')
    expect(await takeMessage()).toContain('an Indian number of 10 digits')
    // Eight digits are too few, yet the field groups them after the fifth: 2248 1234 becomes 22481
    // 234. The entry stays in the form to be corrected.
    expect(await field(NUMBER).inputValue()).toBe('22481 234')
    await fillIn({ [NUMBER]: told })
    await tap('Continue')
    await seesHeading('Check and confirm')
    await tap('Back')
    expect(await field('E-mail (optional)').inputValue()).toBe('mother@mail.example')
    await tap('Continue')
    expect(await readRows()).toMatchObject({ Request: 'Change payee', Nickname: next })
    await authorise(CODE)
    expect(await readResult()).toContain(`Your changes to ${next} are saved`)
    await leaveResult()
  }
  expect(nickNames()).toEqual(['Joseph', 'Mamma', 'Seed Merchant'])
})

it('changes a payee where a bank leads to the form that also adds', async () => {
  // In this workflow the step for changing leads to the page that is otherwise for adding. The
  // form must still open with Amma's data and change her, so the list keeps three names.
  const json = editedWorkflow(workflow, {
    onPayeeEditBeneficiaryClick: { successPage: { pageName: 'PayeeAddBeneficiaryPage' } },
  })
  await app.takePhone()
  await page.route('**/PayeeWorkflow.json', route => route.fulfill({ json }))
  await openPayees()
  await openDetails('Amma')
  await tap('Change payee')
  expect(await field('Nickname').inputValue()).toBe('Amma')
  await fillIn({ Nickname: 'Mother' })
  await tap('Continue')
  await authorise(CODE)
  await readResult()
  expect(nickNames()).toEqual(['Joseph', 'Mother', 'Seed Merchant'])
})

it('renames a payee who is told of payments by SMS alone, whose number goes back as it came', async () => {
  const payee = payeesOf(app.customer())[0]!
  // The number has a space in it. After a change of the nickname alone, the bank must have it back
  // with that space.
  payee.mobile = '98470 12345'
  await openPayees()
  // Moves the SMS number into the first channel and empties the second, as for a payee without an
  // e-mail address. Replies without a first channel are left alone. The field for the e-mail must
  // then be empty, and not show the number.
  app.editReplies(([record]) => {
    if (record?.notificationChannel1Address === undefined) return
    const { notificationChannel2Address } = record
    Object.assign(record, {
      notificationChannel1: 'SMS',
      notificationChannel1Address: notificationChannel2Address,
      notificationChannel2: '',
      notificationChannel2Address: '',
    })
  })
  await openDetails('Joseph')
  await tap('Change payee')
  expect(await field('E-mail (optional)').inputValue()).toBe('')
  await fillIn({ Nickname: 'Jose' })
  await tap('Continue')
  await authorise(CODE)
  await readResult()
  expect(payee).toMatchObject({ nickName: 'Jose', mobile: '98470 12345' })
})

it('deletes a payee in place of changing them, and keeps the own accounts at hand', async () => {
  // Takes the index off the customer's own accounts, so that the page with them has to do without
  // it.
  app.editReplies(([first]) => {
    for (const account of (first?.fromAccountsList ?? []) as ResponseRecord[]) delete account.accountIndex
  })
  await openPayees()
  await tapRow('My accounts')
  await sees('501004471926')
  await tap('Back')
  await openDetails('Amma')
  // The first round cancels and the second goes on, both from a form in which Mother was typed.
  // The question must name Amma, as she is saved, since the change was never sent.
  for (const answer of ['Cancel', 'Yes']) {
    await tap('Change payee')
    await fillIn({ Nickname: 'Mother' })
    await tap('Delete payee')
    await seesHeading('Delete payee ?')
    expect(await readPage()).toContain('Amma')
    await tap(answer)
  }
  expect(await readRows()).toMatchObject({ Request: 'Delete payee', Nickname: 'Amma' })
  await authorise(CODE)
  await leaveResult()
  expect(nickNames()).toEqual(['Joseph', 'Seed Merchant'])
})

it('takes an IFSC from the search into the form, which keeps what was typed', async () => {
  await openPayees()
  await openForm('At another bank')
  await fillIn({ Nickname: 'Ravi' })
  await tap('Find the IFSC')
  await fillIn({ 'Bank, town or IFSC': 'sndl' })
  // The first search fails and must leave an empty list. The same words are then searched again
  // without being typed anew.
  app.bank.failNext('PayeeSearchIFSCService', 'httpError')
  await tap('Search')
  await takeMessage()
  expect(await page.getByRole('listitem').count()).toBe(0)
  await tap('Search')
  await page.getByRole('listitem').filter({ hasText: 'Thrissur' }).waitFor({ state: 'detached' })
  await tapRow('Sundel')
  // Only the IFSC comes from the tapped branch, and the nickname typed before the search is still
  // there.
  expect(await field('IFSC').inputValue()).toBe('SNDL0004520')
  expect(await field('Nickname').inputValue()).toBe('Ravi')
})

it('keeps no mode of a biller’s journey that does not begin', async () => {
  await openPayees()
  await openDetails('Home Power')
  // Each row has the service that fails, followed by the taps that begin its journey. All three
  // start from the same open details, so something left over from one would be carried into the
  // next.
  for (const [adapter, ...taps] of [
    ['BillPaymentInitService', 'Pay a bill'],
    ['PayeeModifyBillerInitService', 'Change biller'],
    ['PayeeDeleteBillerContinueService', 'Delete biller', 'Yes'],
  ] as const) {
    app.bank.failNext(adapter, 'httpError')
    for (const name of taps) await tap(name)
    await takeMessage()
    // Lists each flag of the view model that is true, so a failure names the mode that was left
    // on. The -1 below is the value expected when no transfer or bill payment is under way.
    expect(
      await inViewModel('payee', payee => Object.entries(payee).filter(([, is]) => is === true)),
    ).toEqual([])
    expect(await inViewModel('moveMoney', moveMoney => moveMoney.currentSubFeature)).toBe(-1)
  }
})
