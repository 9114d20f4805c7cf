/*
 * Drives the services pages as a customer would, against the simulated bank, to link an Aadhaar
 * number, switch payments with it, and read the KYC status. The first test goes through the
 * mistakes, lost replies and ways back of a personal customer, and looks between steps at what the
 * view models still hold of the number. The second repeats the main path for a company, where a
 * request takes effect after an approver has agreed. The steps of a test build on each other:
 * payments need a number that was linked before.
 */
import { expect, it } from 'vitest'
import { requestsOf } from '../simulator/bank/requests/requests'
import { useApp } from './app'
import { inViewModel } from './inside'
import { loseConnection, pressBackKey, regainConnection, watchLog } from './phone'
import {
  authorise,
  button,
  cardNumber,
  chooseInMenu,
  CODE,
  field,
  fillIn,
  readList,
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
const LINK = 'Link Aadhaar'
const PAYMENTS = 'Payments with Aadhaar (AePS)'
/**
 * Typed in three fields of four digits when linking, and in one field when switching payments.
 */
const NUMBER = '234567890123'
const NUMBER_OF_PARTNER = '345678901234'
const TERMS = { 'I accept the terms and conditions': true }

/** All that the app holds of an Aadhaar number. */
const inMemory = () =>
  inViewModel('services', ({ linkCreditCardModel, AePSEnableDisableInit: aeps }) =>
    [linkCreditCardModel.cardNo, linkCreditCardModel.ccNo3, aeps.EnteredAadharNumber, aeps.aadhaar_No].join(
      '',
    ),
  )

it('links an Aadhaar number to an account, and switches payments with it on and off', async () => {
  await app.signIn('retail', '?phone=android')
  const log = watchLog()
  await tap('Services')
  await tapRow(LINK)
  await fillIn({ Account: 'Household - XXXX1926', ...cardNumber(NUMBER, 'Aadhaar number') })
  // Three digits in the last field make eleven in all, which the form has to refuse before it goes
  // on.
  await fillIn({ 'Aadhaar number 3': '012' })
  await submit()
  expect(await takeMessage()).toContain('twelve digits')
  await fillIn({ 'Aadhaar number 3': '0123' })
  // The form is complete now, so the message comes from the lost connection, and the same entries
  // must go through once it is back.
  await loseConnection()
  await submit()
  await takeMessage()
  await regainConnection()
  await submit()
  await seesHeading('Check and confirm')
  expect(await readRows()).toEqual({
    Request: LINK,
    Account: 'Household - XXXX1926',
    'Aadhaar number': '********0123',
  })
  await submit()
  await sees('OTP')
  // A bank may want the number once more with the last request.
  expect(await inMemory()).toContain('67890123')
  // Going back from the challenge must keep the form filled in. The field's value is the whole
  // account number, although its label shows the last four digits.
  await pressBackKey()
  expect(await field('Account').inputValue()).toBe('501004471926')
  await submit()
  await seesHeading('Check and confirm')
  await submit()
  // The first code brings a message in place of a result. Giving the code again must end in the
  // result, not in a refusal because the number is linked already.
  app.bank.failNext('AadhaarLinkSubmitService', 'replyLost')
  await authorise(CODE)
  await takeMessage()
  await authorise(CODE)
  expect(await readResult()).toContain('is linked')
  expect(await inMemory()).toBe('')
  expect(await readRows()).toEqual({ Account: 'Household - XXXX1926', 'Aadhaar number': '********0123' })
  await tap('OK')
  await tapRow(LINK)
  // The linked number is now listed when the page is opened again, masked down to its last four
  // digits.
  expect(await readList()).toEqual(['********0123'])
  await pressBackKey()

  await tapRow(PAYMENTS)
  // One digit short, so the length is refused before the question of whether the number is linked
  // comes up.
  await fillIn({ Account: 'Household - 501004471926', 'Aadhaar number': '34567890123', ...TERMS })
  await tap('Turn on')
  expect(await takeMessage()).toContain('twelve digits')
  // Twelve digits, but a number that this test has not linked to the account.
  await fillIn({ 'Aadhaar number': '345678901234' })
  await tap('Turn on')
  expect(await takeMessage()).toContain('not linked to this account')
  await fillIn({ 'Aadhaar number': NUMBER })
  // Nothing has been switched on yet, so there is nothing to turn off.
  await tap('Turn off')
  expect(await takeMessage()).toContain('off already')
  // Reading the terms and coming back must not cost the customer the number already typed.
  await tap('Read the terms')
  await sees('What you agree to')
  await pressBackKey()
  expect(await field('Aadhaar number').inputValue()).toBe(NUMBER)
  // The form waits behind the challenge, with its number.
  app.bank.challengeNext('AepsStatusService', 'SMS_OTP')
  await tap('Turn on')
  // A wrong code leaves the challenge open for the right one. That leads to the page that confirms
  // the request, which then asks for a code of its own.
  await authorise({ OTP: '654321' })
  expect(await takeMessage()).toContain('not right')
  await authorise(CODE)
  await seesHeading('Turn payments on')
  expect(await readRows()).toMatchObject({
    'Aadhaar number': '********0123',
    'Payments with Aadhaar': 'Turn on',
  })
  expect(await inMemory()).toContain(NUMBER)
  await authorise(CODE)
  expect(await readResult()).toContain('turned on')
  expect(await inMemory()).toBe('')
  const { 'Reference number': reference } = await readRows()
  // The reference shown to the customer must be that of the newest request in the bank's list.
  expect(requestsOf(app.customer()).at(-1)).toMatchObject({
    reference,
    description: 'Payments with Aadhaar on for 501004471926',
  })
  await tap('OK')

  await tap('Services')
  await tapRow(PAYMENTS)
  // This time the form is filled in and then left through the menu, with nothing sent. Memory must
  // end as it does after a finished request.
  await fillIn({ Account: 'Household - 501004471926', 'Aadhaar number': NUMBER, ...TERMS })
  await chooseInMenu('Payees')
  await seesHeading('Payees')
  expect(await inMemory()).toBe('')
  // The number begins with 2345 6789, so either group in the log would give away more than the
  // last four digits, 0123, which pages may show.
  expect(log.join()).not.toMatch(/2345|6789/)
})

it('links a number of a company and switches payments on when its approver agrees, unless the number is somebody else’s', async () => {
  // Stops after the button, because the callers expect different answers: a refusal, a challenge,
  // or word that payments are on.
  async function switchOn(number: string): Promise<void> {
    await tapRow(PAYMENTS)
    await fillIn({ Account: 'Wages - 502007754002', 'Aadhaar number': number, ...TERMS })
    await tap('Turn on')
  }
  // Has the approver agree before it returns, so that the number is linked when payments are
  // tried. It starts from the list of services, and the OK at the end leads back there.
  async function link(number: string): Promise<void> {
    await tapRow(LINK)
    await fillIn({ Account: 'Wages - XXXX4002', ...cardNumber(number, 'Aadhaar number') })
    await submit()
    await authorise({ Director: 'anita.rao' })
    await authorise(CODE)
    expect(await readResult()).toContain('Waits for approval by anita.rao')
    app.approveAll()
    await tap('OK')
  }
  await app.signIn('company', '?phone=android')
  await tap('Services')
  await link('345678900000')
  await switchOn('345678900000')
  // Linking went through for this number, but payments meet a second check. After its refusal
  // there must be no button to confirm with.
  expect(await takeMessage()).toContain('does not know you')
  await sees('Payments stay off')
  expect(await button('Confirm').count()).toBe(0)
  // Two steps back, over the payments form to the list of services, where link begins.
  await pressBackKey()
  await seesHeading(PAYMENTS)
  await pressBackKey()

  await link(NUMBER_OF_PARTNER)
  await switchOn(NUMBER_OF_PARTNER)
  await authorise(CODE, { Director: 'anita.rao' })
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  app.approveAll()
  await tap('OK')
  await tap('Services')
  await switchOn(NUMBER_OF_PARTNER)
  // Trying once more shows that the approval has really switched payments on at the bank.
  expect(await takeMessage()).toContain('on already')
})

it('tells the KYC status', async () => {
  await app.signIn()
  await tap('Services')
  await tapRow('KYC status')
  expect(await readRows()).toEqual({
    Status: 'Completed -\nThere is nothing to do',
    'Completed on': '16-08-2021',
    'Central KYC number': '50041000423170',
    'Due again on': '16-08-2031',
  })
})
