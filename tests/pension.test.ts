/*
 * Takes one customer through joining the scheme in a single journey, where each step builds on the
 * form, bank and log as the earlier ones left them. The form starts with several mistakes, which
 * are mended one at a time, and two replies are lost before the contribution is booked. The
 * receipt, the PDF, the view model and the log are then compared with what was typed, and a second
 * attempt ends at the registration number of the first.
 */
import { expect, it } from 'vitest'
import { enrolmentsOf } from '../simulator/bank/insurance/schemes'
import { requestsOf } from '../simulator/bank/requests/requests'
import { namedIfTold, useApp } from './app'
import { inViewModel } from './inside'
import { pressBackKey, takePdf, watchLog } from './phone'
import {
  authorise,
  cardNumber,
  CODE,
  field,
  fillIn,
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
const TITLE = 'Atal Pension Yojana'
const OWN = 'Your Aadhaar number'
const SPOUSE = 'Aadhaar number of husband or wife'

async function acceptTerms(): Promise<void> {
  await seesHeading(TITLE)
  await fillIn({ 'I accept the terms and conditions': true })
  await submit()
}

it('joins the pension scheme once, for a nominee who is a minor, and gives a receipt', async () => {
  await app.signIn('retail', '?phone=android')
  const log = watchLog()
  await tap('Services')
  await tapRow(TITLE)
  await tap('Read the terms and conditions')
  await sees('Who can join')
  await pressBackKey()
  await submit()
  expect(await takeMessage()).toContain('accept the terms')
  await acceptTerms()

  // The third part of the own number stands after the spread, so its '012' wins and 234567890123
  // is a digit short. The nominee's age is missing and the tax answer rules the customer out;
  // these surface one after another below.
  await fillIn({
    Account: namedIfTold('501004471926', 'Household'),
    Title: 'Smt',
    'Marital status': 'Married',
    'Name of husband or wife': 'Ravi Pillai',
    ...cardNumber('345678901234', SPOUSE),
    ...cardNumber('234567890123', OWN),
    [`${OWN} 3`]: '012',
    'In another scheme, such as EPF?': 'No',
    'Pension each month': '3000',
    'Town in which you apply': 'Palakkad',
    'Do you pay income tax?': 'Yes',
    "Nominee's name": '<b>&"',
    "Nominee's relation to you": 'Son',
    'How often you pay': 'Every three months',
  })
  await submit()
  expect(await takeMessage()).toContain('twelve digits')
  await fillIn({ [`${OWN} 3`]: '0123' })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  expect(await field('Is the nominee under 18?').getAttribute('aria-invalid')).toBe('true')
  // The question about the age stays unanswered, as the birth date settles it: the nominee turns
  // eighteen one day after the date in the PDF's name, so is still a minor.
  await fillIn({ "Nominee's date of birth (optional)": '12-03-2007', "Guardian's name": 'Latha Pillai' })
  await submit()
  expect(await takeMessage()).toContain('pay no income tax')
  await fillIn({ 'Do you pay income tax?': 'No' })
  await submit()
  await seesHeading('Check your details')
  expect(await readRows()).toMatchObject({
    [OWN]: '234567890123',
    [SPOUSE]: '345678901234',
    'You pay each time': 'INR 1,692.00',
  })

  // The customer is not married after all.
  await tap('Back')
  expect(await field("Guardian's name").inputValue()).toBe('Latha Pillai')
  await fillIn({ 'Marital status': 'Not married' })
  await submit()
  await seesHeading('Check your details')
  app.bank.failNext('PensionContinueService', 'replyLost')
  await submit()
  await takeMessage()
  await submit()
  await seesHeading('Check and confirm')
  const rows = await readRows()
  expect(rows).toMatchObject({ [OWN]: '********0123', 'You pay each time': 'INR 1,692.00' })
  // The spouse's number was typed before, but must drop out once the customer is unmarried.
  expect(Object.keys(rows)).not.toContain(SPOUSE)

  app.bank.failNext('PensionSubmitService', 'replyLost')
  await authorise(CODE)
  expect(await takeMessage()).toContain('Check whether')
  // The first attempt may have reached the bank, so this repeat must not pay again: the books
  // below hold a single entry of -1692.00.
  await authorise(CODE)
  expect(await readResult()).toContain('joined APY')
  // JSON.stringify leaves out a key that is undefined, so the context is not searched. The pattern
  // lets the unmasked ending 0123 through, while 2345 or 6789 would betray a full number.
  const kept = await inViewModel('services', services => JSON.stringify({ ...services, context: undefined }))
  expect(kept).not.toMatch(/2345|6789/)
  const number = enrolmentsOf(app.customer())[0]!.registrationNumber
  expect(await readRows()).toMatchObject({ 'Registration number': number, "Nominee's name": '<b>&"' })
  expect(app.books('Household').booked).toEqual(['-1692.00 APY contribution'])
  expect(requestsOf(app.customer()).at(-1)!.description).toBe('APY for 501004471926')

  await tap('Save as PDF')
  const { name, pages } = await takePdf()
  expect(name).toBe('APY_11-03-2025.pdf')
  for (const text of [number, '<b>&"', '12-03-2007', 'Latha Pillai', 'INR 1,692.00'])
    expect(pages[0]).toContain(text)
  expect(log.join()).not.toMatch(/2345|6789/)

  await tap('OK')
  await tapRow(TITLE)
  await acceptTerms()
  expect(await takeMessage()).toContain(`joined APY already. Your registration number is ${number}`)
  expect(app.books('Household').booked).toHaveLength(1)
})
