/*
 * Drives the pages for form 15G/15H and for the tax statement as a customer would, and compares
 * them with what the simulated bank has recorded. The form leads from the terms through the
 * customer's details and the income to the confirmation; one test files it despite a lost reply,
 * another turns back and must leave nothing filed. The last opens signed statement addresses for
 * two customer IDs and searches the log for their contents.
 */
import { expect, it } from 'vitest'
import { requestsOf } from '../simulator/bank/requests/requests'
import { declarationsOf } from '../simulator/bank/taxForms/declarations'
import { useApp } from './app'
import { page, watchLog } from './phone'
import {
  authorise,
  button,
  CODE,
  declineFinger,
  field,
  fillIn,
  main,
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

const INCOME = 'Your whole income this year'
const FORMS = 'Forms at other banks'
const OTHER_INCOME = 'Income declared on them'
const YEAR = 'Last worked out for'
const DEDUCTION = 'Savings under section 80C (optional)'
/** Whoever fills in one of two fields must fill in the other. */
const optional = (label: string) => `${label} (optional)`

/**
 * Must be called from Services, and ends on the customer's details, one submit before the income
 * form.
 */
async function openForm(): Promise<void> {
  await tapRow('No tax on interest (15G/15H)')
  await fillIn({ 'I accept the terms and conditions': true })
  await submit()
  await sees('Date of birth')
}

it('files form 15H once, with what is on the form when it is confirmed', async () => {
  await app.signIn('senior')
  await tap('Services')
  await tapRow('No tax on interest (15G/15H)')
  await submit()
  expect(await takeMessage()).toContain('accept the terms')
  await tap('Read the terms and conditions')
  await sees('60 years or more')
  // Above the terms there is an arrow of the same name.
  await button('Back').last().click()
  await fillIn({ 'I accept the terms and conditions': true })
  await submit()
  const person = await readRows()
  expect(person).toMatchObject({
    Name: 'Kamala Nair',
    'Date of birth': '19-07-1958',
    Residence: 'Lives in India',
  })

  await submit()
  await sees(YEAR)
  expect(await readRows()).toMatchObject({ Form: '15H' })
  // 12345678 is 1,23,45,678.00, above the limit of 99,99,999.99, so Continue is locked. The 2
  // forms make the income declared on them compulsory, which is why its label has no '(optional)'
  // further down.
  await fillIn({ [YEAR]: '2022-2023', [INCOME]: '12345678', [optional(FORMS)]: '2' })
  await sees('up to 99,99,999.99')
  expect(await button('Continue').isDisabled()).toBe(true)
  await fillIn({ [INCOME]: '1234.5' })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ [OTHER_INCOME]: '5000', [DEDUCTION]: '50000' })
  await submit()
  // Every compulsory field is filled in by now, yet 1,234.50 is too little to include the
  // interest; 2,40,000.00 gets through.
  expect(await takeMessage()).toContain('includes the interest')
  expect(await field(INCOME).inputValue()).toBe('1,234.50')
  await fillIn({ [INCOME]: '240000' })
  await submit()
  await seesHeading('Check and confirm')
  expect(await readRows()).toMatchObject({ [YEAR]: '2022-2023', [INCOME]: 'INR 2,40,000.00', [FORMS]: '2' })

  await tap('Back')
  await sees(YEAR)
  expect([await field(INCOME).inputValue(), await field(DEDUCTION).inputValue()]).toEqual([
    '2,40,000.00',
    '50,000.00',
  ])
  // This answer takes away the year asked for before, while the amounts stay. What is filed must
  // follow this second version, so its assessmentYear is undefined.
  await main().getByRole('radio', { name: 'No' }).check()
  await submit()
  await seesHeading('Check and confirm')
  expect(await readRows()).not.toHaveProperty(YEAR)
  // The app cannot tell whether the first attempt got through, so it asks the customer to check.
  // Submitting again must show the result and still leave a single declaration and a single
  // request.
  app.bank.failNext('Form15SubmitService', 'replyLost')
  await authorise(CODE)
  expect(await takeMessage()).toContain('Check whether')
  await submit()
  expect(await readResult()).toContain('your form 15H for 2024-2025')
  const senior = app.customer('senior')
  // The bank holds amounts in hundredths of a rupee: 240000 on the form becomes 24000000n.
  expect(declarationsOf(senior)).toMatchObject([
    {
      ...{ form: '15H', year: 2024, assessmentYear: undefined, totalIncome: 24000000n },
      ...{ otherForms: 2, otherIncome: 500000n, deductions: { under80C: 5000000n, others: 0n, loss: 0n } },
    },
  ])
  expect(requestsOf(senior).map(({ description }) => description)).toEqual(['Form 15H for 2024-2025'])

  await tap('OK')
  await tapRow('No tax on interest (15G/15H)')
  await fillIn({ 'I accept the terms and conditions': true })
  await submit()
  expect(await takeMessage()).toContain('already')
})

it('keeps the customer’s details on the way back, and begins each form empty', async () => {
  await app.signIn()
  await tap('Services')
  await openForm()
  await submit()
  await sees(YEAR)
  // Entering 0 forms fills in 0.00 as the income declared on them, so the customer need not type
  // it.
  await fillIn({ [INCOME]: '300000', [optional(FORMS)]: '0' })
  expect(await field(OTHER_INCOME).inputValue()).toBe('0.00')
  await tap('Back')
  await sees('Date of birth')
  expect(await readRows()).toMatchObject({ Name: 'Meera Pillai', 'PIN code': '678001' })
  await submit()
  await sees(YEAR)
  expect([await field(INCOME).inputValue(), await field(optional(OTHER_INCOME)).inputValue()]).toEqual([
    '',
    '',
  ])
  expect(declarationsOf(app.customer())).toEqual([])
})

it('opens the statement of the chosen customer ID, and logs nothing of what the bank has signed', async () => {
  await app.signIn('linked', '?phone=ios')
  await tapRow('Devika Menon')
  await declineFinger()
  await tap('Services')
  await tapRow('Tax you have paid')
  const [own, company] = await readList()
  expect([own, company]).toEqual(['Customer ID 100049906', 'Customer ID 200007754'])

  const log = watchLog()
  await page.context().route('https://taxstatement.example/**', route => route.fulfill({ body: 'Statement' }))
  const openStatement = async () => {
    // The wait for the new page has to begin together with the tap, or the page could open
    // unnoticed.
    const [opened] = await Promise.all([page.context().waitForEvent('page'), tap('Open the statement')])
    await opened.waitForURL(/taxstatement/)
    const address = opened.url()
    await opened.close()
    return address
  }
  await tapRow(own!)
  await sees('Transaction number')
  const first = await openStatement()
  // %5E is an encoded caret: the signed text is the customer ID, a D with digits, and 12 more
  // digits, followed by a signature of 64 hex digits.
  expect(first).toMatch(/view\?data=100049906%5ED\d+%5E\d{12}&signature=[\da-f]{64}$/)

  await tap('Back')
  app.bank.failNext('TaxCreditSignService', 'unknownMembers')
  await tapRow(company!)
  await tap('Open the statement')
  expect(await takeMessage()).toContain('Something went wrong')
  await tap('Back')
  await tapRow(company!)
  await sees('Transaction number')
  const second = await openStatement()
  expect(second).toContain('data=200007754%5EG')

  const signed = [first, second].flatMap(address => [...new URL(address).searchParams.values()])
  // Two addresses with two parameters each give 4 texts. Were there none, the search of the log
  // below would pass without looking for anything.
  expect(signed).toHaveLength(4)
  expect(log.filter(line => signed.some(text => line.includes(text)))).toEqual([])
})
