/*
 * Drives the sheet on which the phone's own component offers bills, first for a retail customer on
 * Android, then for a company on iOS. Each test signs in, opens Bills, picks a bill on the sheet,
 * completes the payment form and authorises it. What the sheet says at the end is then compared
 * with the books of the simulated bank. The steps of a test build on each other, because form
 * entries and bookings carry over from one attempt to the next.
 */
import { expect, it } from 'vitest'
import { networkPaymentsOf } from '../simulator/bank/billNetwork/bills'
import { book } from '../simulator/bank/ledger'
import { ifTold, useApp } from './app'
import { page, pressOnSheet, sheet } from './phone'
import {
  authorise,
  button,
  declineFinger,
  CODE,
  field,
  fillIn,
  main,
  readRows,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

const chooseBill = (name: string) => sheet().getByRole('button', { name }).click()
/** Whose bill the form shows, if it says so. */
const biller = async () => ((await main().getByText('Biller').count()) ? (await readRows()).Biller : '')

async function openBills(): Promise<void> {
  await tapRow('Bills')
  await seesHeading('Bills')
}

it('pays a bill that the phone’s own component names, once, and tells the component', async () => {
  await app.signIn('retail', '?phone=android')
  await openBills()
  await tapRow('Pay a bill')
  expect(await sheet().innerText()).toContain('Bills of Meera Pillai')
  await pressOnSheet('cancel')
  await page.getByText('Nothing was paid').waitFor()
  await tapRow('Pay a bill')
  // Giving up and failing are told in different ways: cancelling leaves a line on the page, while
  // a failure raises a message that has to be taken away.
  await pressOnSheet('fail')
  expect(await takeMessage()).toContain('nothing was paid')

  await tapRow('Pay a bill')
  await chooseBill('Public Library')
  expect(await field('Amount').inputValue()).toBe('19.99')
  expect(await biller()).toBe(ifTold('Palakkad Public Library'))
  // The bill brings its own amount, but no account is chosen yet, so the form can't be sent.
  expect(await button('Pay the bill').isDisabled()).toBe(true)
  // Somebody draws the money before the code is there.
  await fillIn({ From: 'Household - 501004471926' })
  await submit()
  await sees('You need it to pay INR 19.99 to Palakkad Public Library.')
  const [household] = app.customer().accounts
  // Booking the negated balance empties the account. It happens after the form was accepted, so
  // the refusal can only come with the code.
  book(household!, -household!.balance, 'Cheque')
  await authorise(CODE)
  expect(await takeMessage()).toContain('not enough money')
  // The refused attempt keeps the bill, so only the account has to be changed for the next one.
  expect(await biller()).toBe(ifTold('Palakkad Public Library'))

  await fillIn({ From: 'Shop - 502001183340' })
  await submit()
  await authorise({ OTP: '654321' })
  expect(await takeMessage()).toContain('not right')
  // The failure is set just before the code goes out, so it hits this confirmation. The same code
  // is then sent once more, and the bill must still be paid only once.
  app.bank.failNext('SMSOTPStepupAuthenticatorService', 'replyLost')
  await authorise(CODE)
  await takeMessage()
  await authorise(CODE)

  const told = await sheet().innerText()
  const [payment] = networkPaymentsOf(app.customer()).slice(-1)
  // The s flag lets the dots run across line breaks, as the text of the sheet spans several lines.
  expect(told).toMatch(/The bill is paid.*Public Library.*19\.99.*502001183340/s)
  expect(told).toContain(payment!.reference)
  // A second booking would show here as a second line and leave 9035.22.
  expect(app.books('Shop')).toEqual({
    balance: '9055.21',
    booked: ['-19.99 Bill payment to Palakkad Public Library'],
  })
  await pressOnSheet('close')

  // Nothing of it is left for the next one.
  await tap('Back')
  await openBills()
  expect(await sheet().count()).toBe(0)
  await tapRow('Pay a bill')
  expect(await sheet().innerText()).not.toContain('Public Library')
  await chooseBill('property tax')
  // Neither the account nor the readiness of the paid bill may pass to the new one.
  expect([await field('From').inputValue(), await button('Pay the bill').isDisabled()]).toEqual(['', true])
  await tap('Back')
  await tapRow('Pay one of your last ten bills again')
  await chooseBill('Public Library')
  await fillIn({ From: 'Shop - 502001183340' })
  await submit()
  await authorise(CODE)
  await pressOnSheet('close')
  // One line is from the first payment and one from paying the same bill again.
  expect(app.books('Shop').booked).toEqual(Array(2).fill('-19.99 Bill payment to Palakkad Public Library'))
})

it('lets a company’s bill wait for its approvers, and tells the component so', async () => {
  await app.signIn('company', '?phone=ios')
  await declineFinger()
  await openBills()
  await tapRow('Pay a bill')
  await chooseBill('Public Library')
  await fillIn({ From: 'Wages - 502007754002', Director: 'anita.rao' })
  await submit()
  await authorise(CODE)
  expect(await sheet().innerText()).toMatch(/waits for approval.*19\.99/s)
  await pressOnSheet('close')
  // The code alone moves no money for a company; the booking appears only once the approvers have
  // agreed.
  expect(app.books('Wages', 'company').booked).toEqual([])
  app.approveAll()
  expect(app.books('Wages', 'company').booked).toEqual(['-19.99 Bill payment to Palakkad Public Library'])
})
