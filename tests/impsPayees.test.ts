/*
 * Takes IMPS payees and merchants through their life: adding, showing, changing, deleting and
 * paying them, for a person and for a company. `openPayees` and `openForm` lead to the right page,
 * the tests act through the screen, and `kept`, the books and the bank's payments show what was
 * really stored or sent. Some replies, proofs and workflow steps are altered to stand for banks
 * that behave differently. Steps build on each other within a test, so a payee added or changed
 * early is used further down.
 */
import { expect, it, vi } from 'vitest'
import workflow from '../public/navigation/impsPayees/templates/ImpsPayeesWorkflow.json'
import { impsPayeesOf } from '../simulator/bank/impsPayees/impsPayees'
import { proofs } from '../simulator/bank/proofs'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import type { ResponseRecord } from '../src/utils/connection/messages'
import { DAY, ifTold, useApp } from './app'
import { page } from './phone'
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
  readResult,
  readRows,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

/**
 * Looks in the simulated bank and not on the screen. It gives `undefined` when no payee has the
 * nickname.
 */
const kept = (nickName: string, userId?: string) =>
  impsPayeesOf(app.customer(userId)).find(payee => payee.nickName === nickName)

async function openPayees(userId?: string): Promise<void> {
  await app.signIn(userId)
  await chooseInMenu('Payees')
  await seesHeading('Payees')
}

async function openForm(kind: 'IMPS payee' | 'IMPS merchant'): Promise<void> {
  await tap('Add a payee')
  await tapRow(kind)
  await seesHeading(`New ${kind}`)
}

it('adds a payee once after wrong input and a lost reply, and pays them once', async () => {
  await openPayees()
  await openForm('IMPS payee')
  expect(await button('Continue').isDisabled()).toBe(true)
  await fillIn({
    Nickname: 'Boat Man',
    'By account number and IFSC': true,
    'Account number': '0040221873',
    IFSC: 'kvrn0009999',
    'By mobile number and MMID': true,
    'Mobile number': '7777777777',
    MMID: '0451300',
  })
  // Each round continues, expects one complaint and types the answer to it. The second answer
  // brings in two new mistakes: the repeated number ends in 37 instead of 73, and the mobile
  // number has nine digits. The mismatch is reported first and the short number in the round
  // after, which fixes the order of the checks. The unknown IFSC comes last.
  for (const [message, correction] of [
    ['mobile number', { 'Mobile number': '9447033120' }],
    ['marked fields', { 'Account number again': '0040221837', 'Mobile number': '944703312' }],
    ['not the same', { 'Account number again': '0040221873' }],
    ['marked fields', { 'Mobile number': '9447033120' }],
    ['No branch has this IFSC', { IFSC: 'kvrn0001207' }],
  ] as const) {
    await tap('Continue')
    expect(await takeMessage()).toContain(message)
    await fillIn(correction)
  }
  await tap('Continue')
  expect(await readRows()).toMatchObject({ 'Account number': '0040221873', MMID: '0451300' })
  await authorise({ OTP: '111111' })
  expect(await takeMessage()).toContain('not right')
  // Set only after the wrong OTP, so that the lost reply meets the request with the right code.
  app.bank.failNext('IMPSAddPayeeSubmitService', 'replyLost')
  await authorise(CODE)
  expect(await takeMessage()).toContain('Check whether')
  await authorise(CODE)
  const added = await takeMessage()
  expect(added).toContain('Boat Man is now one of your payees')
  // The IFSC was typed in small letters and must come back in capitals.
  for (const number of ['0040221873', 'KVRN0001207', '9447033120', '0451300']) expect(added).toContain(number)
  await seesHeading('Payees')
  // The payee was submitted twice because of the lost reply, but must be listed once.
  expect((await readList()).filter(name => name === 'Boat Man')).toHaveLength(1)

  await tapRow('Boat Man')
  await tap('Send money')
  // Remembered before the date is overwritten, since the first correction below needs the original
  // value.
  const today = await field('Date').inputValue()
  await fillIn({ From: 'Shop - 502001183340', Amount: '99999', Date: DAY })
  // The date is refused before the amount is weighed against the balance, so each round meets one
  // message.
  for (const [message, correction] of [
    ['only be paid now', { Date: today }],
    ['not enough money', { Amount: '250.5', 'Note (optional)': 'Ferry for the whole family' }],
  ] as const) {
    await tap('Continue')
    expect(await takeMessage()).toContain(message)
    await fillIn(correction)
  }
  await tap('Continue')
  expect(await readRows()).toMatchObject({
    To: 'Boat Man',
    'Account number': '0040221873',
    ...ifTold({ IFSC: 'KVRN0001207' }),
    Amount: 'INR 250.50',
  })
  app.bank.failNext('IMPSTransferSubmitService', 'replyLost')
  await authorise(PASSWORD)
  await takeMessage()
  await authorise(PASSWORD)
  expect(await readResult()).toContain('The money is sent')
  // The account held 9,075.20 before. One payment of 250.50 leaves 8,824.70, so the second
  // authorisation did not pay again.
  expect(app.books('Shop')).toEqual({
    balance: '8824.70',
    booked: ['-250.50 IMPS to Boat Man: Ferry for the whole family'],
  })
  await tap('OK')
  await seesHeading('Completed transfers')
  expect(await readPage()).toMatch(/Boat Man\s+0040221873\s+INR 250.50/)
})

it('shows nothing of the payee before, and keeps what is typed on the way back from the confirmation', async () => {
  await openPayees()
  await tapRow('Thankam')
  expect(await readRows()).toMatchObject({ 'Account number': '0040221990', MMID: '9207114' })
  await tap('Back')
  await tapRow('Fish Market')
  // Compared as a whole, unlike the rows of Thankam above, so a leftover such as her account
  // number would fail here.
  expect(await readRows()).toEqual({
    'Mobile number': '9895120034',
    MMID: '0451208',
    "Merchant's reference": '0072',
  })
  // A bank may name the payee in its preview, and ask for no proof.
  let told: ResponseRecord = { benNickName: 'Fish Market' }
  // Records that carry `auth` get the extra values. `told` is read anew at each reply, so
  // assigning it further down changes the later replies without another call.
  app.editReplies(records => {
    for (const record of records) if (record.auth) Object.assign(record, told)
  })
  // Goes into one request and back before starting another, so the details must be intact and the
  // next preview must name the change, not the deletion.
  await tap('Delete payee')
  await tap('Back')
  expect(await readRows()).toMatchObject({ MMID: '0451208' })
  await tap('Change payee')
  await fillIn({ "Merchant's reference": '' })
  await tap('Continue')
  expect(await takeMessage()).toContain('marked fields')
  // The second round shows that the confirmation takes what was typed last. The form is then left
  // with `0074`, which is the value that gets saved.
  for (const reference of ['0073', '0074']) {
    await fillIn({ "Merchant's reference": reference })
    await tap('Continue')
    expect(await readRows()).toMatchObject({ Request: 'Change payee', "Merchant's reference": reference })
    await tap('Back')
    expect(await field("Merchant's reference").inputValue()).toBe(reference)
  }
  await tap('Continue')
  await authorise(CODE)
  expect(await takeMessage()).toContain('Your changes to Fish Market are saved')
  expect(kept('Fish Market')).toMatchObject({ mmid: '0451208', reference: '0074' })

  // From now on the preview asks for no proof, so the deletion is submitted without a code.
  told = { auth: '' }
  // The simulated bank would still check an OTP, so it is made to accept the request that brings
  // none.
  vi.spyOn(proofs.SMS_OTP, 'isRight').mockReturnValue(true)
  await tapRow('Fish Market')
  await tap('Delete payee')
  await submit()
  expect(await takeMessage()).toContain('no longer')
  await seesHeading('Payees')
  expect(await readList()).not.toContain('Fish Market')

  await openForm('IMPS payee')
  await fillIn({
    Nickname: 'Ferry Man',
    'By account number and IFSC': true,
    'Account number': '0040221873',
    'Account number again': '0040221873',
    IFSC: 'KVRN0001207',
    'By mobile number and MMID': true,
    'Mobile number': '9447033120',
    MMID: '0451300',
  })
  // The account fields were filled in and are now switched off. Their values must not be sent
  // along, which the empty `accountNo` and `ifsc` below confirm.
  await fillIn({ 'By account number and IFSC': false })
  await tap('Continue')
  await seesHeading('Check and confirm')
  await submit()
  await takeMessage()
  // The bank would pay the account before the mobile number.
  expect(kept('Ferry Man')).toMatchObject({ accountNo: '', ifsc: '', mobileNo: '9447033120' })
  await openForm('IMPS merchant')
  // The merchant form must open with four empty inputs, with nothing left from the payee just
  // added.
  expect(
    await page.locator('main input').evaluateAll(all => all.map(one => (one as HTMLInputElement).value)),
  ).toEqual(['', '', '', ''])
})

it('shows and pays a payee as the bank knows them, where a refused change leads to the details, and a payment to the form of all transfers', async () => {
  // Edits the workflow as text. The first pattern stops at the first `errorPage` after the confirm
  // event and swaps its page. The second replaces the first match and also adds a `subFeature`
  // key, because its replacement closes the quotation and opens a new pair.
  const body = JSON.stringify(workflow)
    .replace(/("eventName":"onIMPSConfirmClick".*?"errorPage":{"pageName":")\w+/, '$1IMPSPayeeDetailsPage')
    .replace('"MoveMoneyIMPSPage"', '"MoveMoneyTransfersPayNowPage","subFeature":"MoveMoney"')
  await app.takePhone()
  await page.route('**/ImpsPayeesWorkflow.json', route => route.fulfill({ body }))
  await openPayees()
  await tapRow('Amma')
  await tap('Send money')
  await field('Amount').waitFor()
  await chooseInMenu('Payees')
  await tapRow('Thankam')
  await tap('Change payee')
  await fillIn({ Nickname: 'Aunt', IFSC: 'KVRN0009999' })
  await tap('Continue')
  await takeMessage()
  // The change was refused, so the details must show the IFSC that the bank holds and not the one
  // just typed.
  expect(await readRows()).toMatchObject({ 'Account number': '0040221990', IFSC: 'KVRN0001311' })

  const thankam = {
    beneficiaryIndex: '7',
    beneficiaryNickName: 'Thankam',
    beneficiaryAccountNumber: '0040221990',
  }
  // Each later reply now lists her alone and without an IFSC or MMID, so the payment form has
  // nothing but her name to show.
  app.editReplies(([record]) => Object.assign(record!, { beneficiaryList: [thankam] }))
  await tap('Send money')
  expect(await readRows()).toEqual({ To: 'Thankam' })
})

it('lets a company pay an IMPS merchant whom it has added, with its approvers', async () => {
  await openPayees('company')
  await openForm('IMPS merchant')
  await fillIn({ Nickname: 'Feed Mill', MMID: '0451777', 'Mobile number': '9895120099' })
  await fillIn({ "Merchant's reference": '0815' })
  await tap('Continue')
  // A company names its approver along with the code. The payee then waits, and `approveAll` has
  // to run before they can be paid.
  await authorise({ Director: 'anita.rao' }, CODE)
  expect(await takeMessage()).toContain('Waits for approval by anita.rao')
  app.approveAll()
  await chooseInMenu('Payees')
  await tapRow('Feed Mill')
  await tap('Send money')
  await fillIn({ From: 'Wages - 502007754002', Amount: '1200' })
  await tap('Continue')
  // The password stays while the bank names the approvers of the rule.
  await fillIn({ ...PASSWORD, 'Approval rule': 'One director' })
  // Only the director is filled in here; the password typed before the rule was chosen must still
  // be in its field.
  await authorise({ Director: 'anita.rao' })
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  app.approveAll()
  // A merchant has no account number, so the mobile number takes its place in the payment. The
  // amount is in hundredths: 1200 becomes `120000n`.
  expect(transfersOf(app.bank).payments.at(-1)).toMatchObject({
    to: { name: 'Feed Mill', accountNumber: '9895120099', network: 'IMF' },
    amount: 120000n,
  })
})
