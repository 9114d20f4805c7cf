/*
 * Asks for money by UPI and answers such requests, as the one who asks and as the one who pays.
 * The tests work on two levels: they go through the pages, and between the steps they read or
 * change the bank's own list of requests. That is how a request comes in or is answered while the
 * app still shows an older list. Bookings then tell whether the right request was paid, and
 * whether it was paid once.
 */
import dayjs from 'dayjs'
import { describe, expect, it, vi } from 'vitest'
import { collectRequestsOf, enrolForUpi, nextNumbers, partyAt } from '../simulator/bank/upi/upi'
import { ifTold, useApp } from './app'
import { page, pressBackKey } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
  field,
  fillIn,
  openInUpi,
  PASSWORD,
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
/**
 * This must be the bank's own list and not a copy, because askNisha() adds to it.
 */
const requests = () => collectRequestsOf(app.bank)

it('asks another customer for money, who signs in and pays it once, also when the reply is lost', async () => {
  enrolForUpi(app.bank, app.customer(), 'meera@dravelin')
  await app.signIn('everything')
  await openInUpi('Ask for money')
  // Picked from the list first, then replaced by a typed address, which is the one that has to
  // count.
  await fillIn({ 'Who is it?': 'One of my UPI payees', 'Whom to ask': 'Ravi - ravi.kumar@kaverin' })
  await fillIn({ 'Who is it?': 'Another UPI address', 'Whom to ask': 'meera@', Amount: '0' })
  await sees('zero or too high')
  expect(await button('Continue').isDisabled()).toBe(true)
  await fillIn({ 'Whom to ask': 'nobody@dravelin', Amount: '1250.5', Note: '<b>Rice</b>' })
  await submit()
  expect(await takeMessage()).toContain('letters, digits')
  // One day more than the 45 with which the request goes through below. Both are counted from
  // today.
  await fillIn({ Note: 'Rice', 'To be paid by': dayjs().add(46, 'day').format('DD-MM-YYYY') })
  await submit()
  await takeMessage()
  const lastDay = dayjs().add(45, 'day').format('DD-MM-YYYY')
  await fillIn({ 'Money goes to': 'nisha@dravelin - Household - 501005226801', 'To be paid by': lastDay })
  await submit()
  expect(await takeMessage()).toContain('Nobody can be reached')
  await fillIn({ 'Whom to ask': 'meera@dravelin' })
  await submit()
  const rows = {
    "Payer's UPI address": 'meera@dravelin',
    Payer: 'Meera Pillai',
    "Payee's UPI address": 'nisha@dravelin',
    Payee: 'Nisha Varma',
    Amount: 'INR 1,250.50',
    'To be paid by': lastDay,
    Note: 'Rice',
  }
  expect(await readRows()).toEqual({ Request: 'Ask for money', ...rows })
  await sees('Ask meera@dravelin to send money to nisha@dravelin')
  await pressBackKey()
  expect(await field('Whom to ask').inputValue()).toBe('meera@dravelin')
  // The request was already shown with 1,250.50. What is sent after the change must be 1,200.00.
  await fillIn({ Amount: '1200' })
  await submit()
  // Counted before the first of two submits. As the first one only loses its reply, the two
  // together may add one request.
  const before = requests().length
  app.bank.failNext('UPICollectSubmitService', 'replyLost')
  await submit()
  await takeMessage()
  await submit()
  expect(await readResult()).toContain('You have asked Meera Pillai for INR 1,200.00')
  expect(await readRows()).toEqual({ ...rows, Amount: 'INR 1,200.00' })
  expect(requests().length).toBe(before + 1)
  await tap('New request')
  expect(await field('Amount').inputValue()).toBe('')
  await fillIn({
    'Who is it?': 'Another UPI address',
    'Whom to ask': 'meera@dravelin',
    'Money goes to': 'nisha@dravelin - Household - 501005226801',
    Amount: '1200',
    'To be paid by': lastDay,
    Note: 'Rice',
  })
  await submit()
  // All entries equal those of the request just sent, so the app tells of that one first.
  expect(await takeMessage()).toContain('You have already asked Meera Pillai for INR 1,200.00')

  // Changes sides: Meera signs in on another phone and finds what Nisha has asked of her.
  await app.takePhone()
  await app.signIn()
  await openInUpi('Requests to pay')
  await tapRow('Rice')
  await tap('Pay')
  await sees('The money will leave your account')
  // Where the name is told, it stands on a line of its own above the address.
  expect(await readRows()).toMatchObject({
    'Asked by': ifTold('Nisha Varma\n') + 'nisha@dravelin',
    Amount: 'INR 1,200.00',
  })
  // The password is given twice because of this, yet each side may have one booking of 1200.00.
  app.bank.failNext('UPIRequestApproveSubmitService', 'replyLost')
  await submit()
  await authorise(PASSWORD)
  await takeMessage()
  await authorise(PASSWORD)
  expect(await readResult()).toContain('INR 1,200.00 was paid to Nisha Varma')
  expect(app.books('Household').booked).toEqual(['-1200.00 UPI payment to Nisha Varma: Rice'])
  expect(app.books('Household', 'everything').booked).toEqual(['1200.00 UPI payment from Meera Pillai: Rice'])
  await tap('New payment')
  await sees('Nobody is asking you for money')
})

it('rejects a request, and pays none that was answered elsewhere meanwhile', async () => {
  // The two requests that the bank starts with, the shop's before Lakshmi's; the app lists them
  // the other way round. They are the bank's own objects, so their answers can be read and set
  // below.
  const [seeds, bus] = requests()
  await app.signIn('everything')
  await openInUpi('Requests to pay')
  const lakshmi = ifTold('Lakshmi Nair') || 'lakshmi.nair@sundel'
  const shop = ifTold('Palakkad Seed Shop') || 'seedshop@malvera'
  expect(await readList()).toEqual([lakshmi, shop])
  await fillIn({ Search: seeds!.reference })
  await expect.poll(readList).toEqual([shop])
  await tapRow(shop)
  await tap('Pay')
  await sees('Do you want to pay')
  await tap('Cancel')
  await tap('Reject')
  await submit()
  await authorise(PASSWORD)
  expect(await readResult()).toContain('You have rejected')
  expect([seeds!.answer, bus!.answer]).toEqual(['rejected', undefined])

  await tap('New payment')
  await sees(lakshmi)
  // Answered behind the back of the app, which still shows the row. Tapping it must bring the
  // refusal and leave the customer on the list, with no way to pay.
  bus!.answer = 'rejected'
  await tapRow(lakshmi)
  expect(await takeMessage()).toContain('already rejected')
  await sees(lakshmi)
  expect(await button('Pay').isVisible()).toBe(false)
  expect(app.books('Household', 'everything').booked).toEqual([])
})

/**
 * Puts an open request straight into the bank's list, without any page. The amount is in
 * hundredths of a rupee: 25000n is shown as INR 250.00. The address in `from` must be one that the
 * bank knows.
 */
function askNisha(from: string, amount: bigint, remarks: string): void {
  const { bank } = app
  const [payer, payee] = [partyAt(bank, 'nisha@dravelin'), partyAt(bank, from)]
  requests().push({ ...nextNumbers(bank), payer, payee, amount, remarks, expires: new Date() })
}

describe('while Lakshmi’s request for 250 is open, a shop asks for 9,000', () => {
  // Stops at the question whether to pay Lakshmi, and only then lets the shop's request in. The
  // app's list is now older than the bank's. countOnly() comes after this, so that the steps up to
  // here are served as usual.
  async function openHers(): Promise<void> {
    askNisha('lakshmi.nair@sundel', 25000n, 'Bus to Palakkad')
    await app.signIn('everything')
    await openInUpi('Requests to pay')
    await tapRow(ifTold('Lakshmi Nair') || 'lakshmi.nair@sundel')
    await tap('Pay')
    await sees('Do you want to pay')
    askNisha('seedshop@malvera', 900000n, 'Tomato seeds')
  }
  const booked = () => app.books('Household', 'everything').booked

  /** A bank that finds a request by its place in the list alone, and may repeat nothing of it before it is paid. */
  function countOnly(isSilent = false): void {
    // Taken before the spy replaces the method; otherwise the replacement would call itself
    // without end.
    const serve = app.bank.serve.bind(app.bank)
    vi.spyOn(app.bank, 'serve').mockImplementation((name, { fields, ...request }, session) => {
      const reply = serve(name, { ...request, fields: { ...fields, refId: '' } }, session)
      // Only the preview is changed, and only for a silent bank. In all other cases the list is
      // empty, `asking` is undefined and the reply goes out as it came.
      const [asking] = name === 'UPIRequestApprovePreviewService' && isSilent ? reply.responsesList! : []
      if (asking) Object.assign(asking, { refId: '', payeeVPA: '', amount: '' })
      return reply
    })
  }

  it('nothing is paid by a bank that would now pay the shop', async () => {
    await openHers()
    countOnly()
    await submit()
    // The place in the list now leads to the shop's 9,000. The preview gives that away, so the app
    // returns to the list before any password is asked for.
    expect(await takeMessage()).toContain('list has changed')
    await sees('INR 9,000.00')
    expect(await button('Pay').isVisible()).toBe(false)
    expect(booked()).toEqual([])
  })

  it('the customer sees what was paid, where the bank says so only afterwards', async () => {
    await openHers()
    countOnly(true)
    await submit()
    await authorise(PASSWORD)
    await readResult()
    // The silent preview gave no sign, so the payment went through. The page must then show the
    // shop and its 9,000.00, not the 250 to which the customer agreed.
    expect(await readRows()).toMatchObject({ 'Asked by': 'seedshop@malvera', Amount: 'INR 9,000.00' })
  })

  it('she gets her 250', async () => {
    await openHers()
    // Here the bank also gets the reference, so a request that came in later makes no difference.
    await submit()
    await authorise(PASSWORD)
    await readResult()
    expect(await readRows()).toMatchObject({ Amount: 'INR 250.00' })
    expect(booked()).toEqual(['-250.00 UPI payment to Lakshmi Nair: Bus to Palakkad'])
  })
})

it('shows an amount as the bank has written it, and knows it again in other words', async () => {
  askNisha('lakshmi.nair@sundel', 25000n, 'Bus to Palakkad')
  await app.signIn('everything')
  app.editReplies(([record]) => {
    // Takes a list of requests as well as a single one, and does nothing for a reply that has
    // none.
    for (const request of [record?.reqList ?? []].flat())
      Object.assign(request as object, { amount: '₹250/-' })
  })
  await openInUpi('Requests to pay')
  await sees('₹250/-')
  // The request added last stands first in the list. The amounts are all alike now, so the booking
  // at the end tells whether it was the right one.
  await page.locator('.list-row').first().click()
  expect(await readRows()).toMatchObject({ Amount: '₹250/-' })
  await tap('Pay')
  // Only the list was rewritten. The payment can go on only if "₹250/-" and the amount in the
  // bank's usual form are taken for the same.
  await submit()
  await authorise(PASSWORD)
  await readResult()
  expect(app.books('Household', 'everything').booked).toEqual([
    '-250.00 UPI payment to Lakshmi Nair: Bus to Palakkad',
  ])
})

it('asks somebody whose address is typed first, on the older pages', async () => {
  await app.signIn('everything')
  await chooseInMenu('Older UPI request')
  await tapRow('Ask at another UPI address')
  await submit()
  await takeMessage()
  await sees('Please enter the UPI address of whoever pays')
  await fillIn({ 'From UPI address': 'lakshmi.nair@sundel' })
  await submit()
  expect(await readRows()).toMatchObject({ Payer: 'Lakshmi Nair' })
  // The last day may be today.
  await fillIn({
    "Payee's UPI address": 'nisha@dravelin - Household - 501005226801',
    Amount: '75',
    'To be paid by': dayjs().format('DD-MM-YYYY'),
  })
  await submit()
  expect(await readResult()).toContain('You have asked Lakshmi Nair for INR 75.00')
  await tap('OK')
  await seesHeading('UPI')
  expect(await readPage()).toContain('Ask for money')
})
