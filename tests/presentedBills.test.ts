/*
 * Follows bills that billers have presented to a customer, from the list to their payment or
 * rejection. The tests act on the pages and then read the simulated bank, where the state of a
 * bill and the bookings of the accounts show what really happened. Lost replies, wrong codes and
 * lost connections are placed between the steps to prove that a repeat does no harm. The last two
 * tests start from push messages, one that leads to a payment and one that must not disturb the
 * payment already open.
 */
import { expect, it } from 'vitest'
import { presentedTo } from '../simulator/bank/bills/presented'
import { useApp } from './app'
import { loseConnection, page, push, regainConnection } from './phone'
import {
  authorise,
  chooseInMenu,
  CODE,
  field,
  fillIn,
  heading,
  PASSWORD,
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

it('pays a bill that was presented once, as a whole, and takes it off the list', async () => {
  await app.signIn()
  await chooseInMenu('Send money')
  await tap('View')
  await seesHeading('Bills to pay')
  await tap('Pay')
  // Payment can be reached from the list or from the details, and Back has to return to whichever
  // of the two it was.
  await tap('Back')
  await seesHeading('Bills to pay')
  await tap('View')
  await tap('Pay the bill')
  await tap('Back')
  expect(await readRows()).toMatchObject({ Nickname: 'Home Power' })
  await tap('Back')
  await tap('Pay')
  expect(await field('Amount').inputValue()).toBe('1,240.50')
  // Half a rupee short of 1,240.50. The bill can only be paid as a whole, so this is refused and
  // the message gives the full amount.
  await fillIn({ From: 'Shop - 502001183340', Amount: '1240' })
  await submit()
  expect(await takeMessage()).toContain('1,240.50')
  await fillIn({ Amount: '1240.50' })
  await submit()
  expect(await readRows()).toMatchObject({ To: 'Home Power', Amount: 'INR 1,240.50' })

  // The bank has done its part but the answer is lost. Confirm is then tapped without typing the
  // password again, and the books must show one payment.
  app.bank.failNext('PendingBillPaymentSubmitService', 'replyLost')
  await authorise(PASSWORD)
  await takeMessage()
  await tap('Confirm')
  expect(await readResult()).toContain('The bill is paid')
  expect(app.books('Shop').booked).toEqual(['-1240.50 Bill payment to Home Power'])
  await tap('OK')
  // Waits for this heading first, because count looks at the page at once and would not wait for
  // the list to be drawn.
  await seesHeading('Rejected bills')
  expect(await heading('Bills to pay').count()).toBe(0)
})

it('pays the one that was tapped, of two bills that look the same, from the account that was chosen', async () => {
  // These bill objects are kept and read again after the payment, when their state tells which of
  // the two was paid. Both amounts are 1,240.50, held in hundredths.
  const { open } = presentedTo(app.customer('twins'))
  expect(open.map(({ amount }) => amount)).toEqual([124050n, 124050n])
  await app.signIn('twins')
  await chooseInMenu('Send money')
  await tap('View')
  await seesHeading('Bills to pay')
  // The exact name leaves out longer names that contain Pay, and index 1 takes the second bill,
  // since the first would also be hit by a mix-up.
  await page.getByRole('button', { name: 'Pay', exact: true }).nth(1).click()
  await fillIn({ From: 'Savings - 501009101477' })
  await submit()
  expect(await readRows()).toMatchObject({ To: 'Power', From: 'Savings - 501009101477' })
  await authorise(PASSWORD)
  expect(await readResult()).toContain('The bill is paid')
  // The order matters: the untouched first bill stays pending, and only the tapped one is paid.
  expect(open.map(({ state }) => state)).toEqual(['pending', 'paid'])
  expect(app.books('501009101477', 'twins').booked).toEqual(['-1240.50 Bill payment to Power'])
})

it('rejects a bill only when the bank has agreed, and moves no money', async () => {
  await app.signIn('everything')
  await chooseInMenu('Send money')
  await tap('View')
  // The first View opens the list, the second opens the bill itself.
  await tap('View')
  expect(await readRows()).toMatchObject({ Nickname: 'Home Power', Amount: 'INR 1,240.50' })
  await tap('Reject the bill')
  await fillIn({ 'Reason for the biller (optional)': 'Wrong meter' })
  await authorise({ OTP: '111111' })
  expect(await takeMessage()).toContain('not right')
  await loseConnection()
  await authorise(CODE)
  await takeMessage()
  await regainConnection()
  // The reason was typed before the wrong code and the lost connection, and is not typed again;
  // the result must still quote it.
  await tap('Reject the bill')
  expect(await readResult()).toContain('told: Wrong meter')
  await tap('OK')

  await tapRow('Palakkad Power Supply')
  await seesHeading('Rejected bills')
  expect(await readList()).toHaveLength(2)
  await tapRow('1,240.50')
  expect(await readRows()).toMatchObject({ Amount: 'INR 1,240.50' })
  // Gathers the bookings of all the customer's accounts, so money taken from any of them would
  // show.
  expect(
    app.customer('everything').accounts.flatMap(({ nickname }) => app.books(nickname, 'everything').booked),
  ).toEqual([])
})

it('leads from a message in the inbox to the payment of its bill', async () => {
  await app.signIn('company', '?phone=android')
  // The message comes in while the app is in use, and is opened later from the inbox. The biller
  // on the form has to be the one named in its payload.
  await push('arrives', {
    type: 1,
    userId: 'Company',
    message: 'Your bill has come',
    eventName: 'BillPayNotification',
    payload: { BillerNickName: 'Dairy Power' },
  })
  await chooseInMenu('Notifications')
  await tapRow('Your bill has come')
  await seesHeading('Pay a bill')
  await sees('Dairy Power')
  await fillIn({ Amount: '900' })
  await submit()
  expect(await readRows()).toMatchObject({ To: 'Dairy Power', Amount: 'INR 900.00' })
})

it('stays with the biller who is being paid when a message leads to no page', async () => {
  await app.signIn('retail', '?phone=android')
  await chooseInMenu('Send money on a date')
  await tapRow('Another biller')
  await tapRow('Sahya Dish TV')
  await fillIn({ 'Smart card number': '20348817755' })
  // Set before the message is opened, so that the page it leads to can't be loaded.
  app.bank.failNext('BillPaymentInitService', 'httpError')
  await push('isOpened', {
    type: 1,
    userId: 'retail',
    eventName: 'BillPayNotification',
    payload: { BillerNickName: 'Home Power' },
  })
  await takeMessage()
  // Goes on with the smart card number typed before the message. The booking at the end must name
  // Sahya Dish TV and not the Home Power of the message.
  await submit()
  await fillIn({ From: 'Shop - 502001183340', Amount: '350' })
  await submit()
  await authorise(CODE)
  await readResult()
  expect(app.books('Shop').booked).toEqual(['-350.00 Bill payment to Sahya Dish TV'])
})
