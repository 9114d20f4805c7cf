/*
 * Follows dates through the whole app: typed into forms, shown on pages, kept by the simulated
 * bank and printed in a PDF. The first test gives one customer a pattern with the month first and
 * checks that what the customer reads and what the bank stores are still the same day. The second
 * takes phones whose day differs from the bank's and checks that defaults and limits follow the
 * bank's day, 11 March 2025. Both drive the app through its pages, and reach into the simulated
 * bank only to prepare data or to check what was stored.
 */
import dayjs from 'dayjs'
import { expect, it, vi } from 'vitest'
import { enrolmentsOf } from '../simulator/bank/insurance/schemes'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import { paymentsWith } from '../simulator/bank/upi/upi'
import { namedIfTold, useApp } from './app'
import { takePdf } from './phone'
import {
  authorise,
  chooseInMenu,
  CODE,
  field,
  fillIn,
  openInUpi,
  PASSWORD,
  readList,
  readResult,
  readRows,
  sees,
  submit,
  takeMessage,
  tap,
  tapRow,
  valueOf,
} from './words'

const app = useApp()

it('writes every date in the order of a bank that begins with the month, and sends the same day', async () => {
  const customer = app.customer()
  customer.datePattern = 'MM-dd-yyyy'
  await app.signIn('retail', '?phone=android')
  await chooseInMenu('Send money on a date')
  await tapRow('Amma')
  // Read with the month first this is 4 March, a week before the bank's 11 March, so it is
  // refused. Read with the day first it would be 3 April and would pass.
  await fillIn({ Amount: '200', 'How often': 'Once', Date: '03-04-2025' })
  await submit()
  // The replace drops whatever lies outside printable ASCII, so invisible characters around the
  // date cannot break the comparison.
  expect((await takeMessage()).replace(/[^ -~]/g, '')).toContain('03-11-2025 or a later date')
  await fillIn({ Date: '04-03-2025', 'On a holiday': 'Pay the day after' })
  await submit()
  expect(await readRows()).toMatchObject({ Date: '04-03-2025' })
  await authorise(PASSWORD)
  expect(await readResult()).toContain('04-03-2025')
  expect(await readRows()).toMatchObject({ Date: '04-03-2025' })
  // Date counts months from 0, so 3 is April: the typed 04-03-2025 has arrived as 3 April and not
  // as 4 March.
  expect(transfersOf(app.bank).scheduled.at(-1)?.schedule.first).toEqual(new Date(2025, 3, 3))
  await tap('OK')
  await sees('Next: 04-03-2025')

  await tap('Back')
  await tap('Services')
  await tap('PMJJBY life insurance')
  await fillIn({ 'I accept the terms and conditions': true })
  await submit()
  await fillIn({
    Account: namedIfTold('501004471926', 'Household'),
    "Nominee's name": 'Asha Pillai',
    "Nominee's date of birth": '04-03-2001',
    "Nominee's relation to you": 'Daughter',
    "Nominee's address": '14 Temple Road, Palakkad',
    "Nominee's PIN code": '678001',
  })
  await submit()
  expect(await readRows()).toMatchObject({ "Nominee's date of birth": '04-03-2001' })
  await authorise(CODE)
  await readResult()
  expect(enrolmentsOf(customer)[0]?.nominee.birthday).toEqual(new Date(2001, 3, 3))
  await tap('Save as PDF')
  const { name, pages } = await takePdf()
  expect(name).toBe('PMJJBY_11-03-2025.pdf')
  expect(pages[0]).toMatch(/Nominee DOB 04-03-2001.*Date: 03-11-2025/)
})

it("finds today's payments on phones that show another day than the bank", async () => {
  const [payment] = paymentsWith(app.bank, app.customer('everything'))
  payment!.at = new Date()
  const phones = {
    'in Los Angeles': () => app.takePhoneIn('America/Los_Angeles'),
    'in Auckland': () => app.takePhoneIn('Pacific/Auckland'),
    ...Object.fromEntries(
      [-1, 1].map(days => [
        `${days} day ahead of it`,
        async () => {
          // Only Date is faked, because the awaited call may still need running timers. The
          // shifted day lasts just while the phone is taken.
          vi.useFakeTimers({ toFake: ['Date'], now: dayjs().add(days, 'day').toDate() })
          await app.takePhone()
          vi.useRealTimers()
        },
      ]),
    ),
  }
  for (const [phone, take] of Object.entries(phones)) {
    await take()
    await app.signIn('everything')
    await openInUpi('UPI payments')
    // The phone's name is compared along with the values, so that a failure tells which phone it
    // was.
    expect([phone, await valueOf('From'), await valueOf('To')]).toEqual([phone, '11-03-2025', '11-03-2025'])
    await submit()
    expect(await readList()).toHaveLength(1)
    await openInUpi('Ask for money')
    expect(await valueOf('To be paid by')).toBe('11-03-2025')
    // The 45th day from today is the last.
    await fillIn({ 'To be paid by': '25-04-2025', Note: '' })
    // From 11 March, 20 days lead to 31 March and 25 more to 25 April, so the limit itself must
    // still be accepted.
    expect(await field('To be paid by').getAttribute('aria-invalid')).toBe('false')
  }
})
