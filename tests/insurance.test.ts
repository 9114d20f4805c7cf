/*
 * Takes customers through joining the insurance and pension schemes, from the terms over the
 * nominee to the confirmation. A retail customer and a company enrol, both starting from
 * `NOMINEE`, and the pages are compared with the simulated bank's books and, for the retail
 * customer, with the saved receipt. The last test swaps two configuration files before the app
 * starts and checks that no nominee entered earlier comes back.
 */
import { expect, it } from 'vitest'
import { detailsOf } from '../simulator/bank/identity/people'
import { enrolmentsOf } from '../simulator/bank/insurance/schemes'
import menu from '../public/navigation/menuUIAccessConfig.json'
import services from '../public/navigation/services/templates/ServicesWorkflow.json'
import { ifTold, namedIfTold, useApp } from './app'
import { editedWorkflow } from './fixtures/editedWorkflow'
import { page, takePdf } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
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
  type Form,
} from './words'

const app = useApp()

/**
 * The receipt is dated 11-03-2025, so a nominee born on 12-03-2007 is one day short of 18 and
 * needs a guardian. The name holds characters that HTML treats specially, to show that they come
 * through unchanged.
 */
const NOMINEE: Form = {
  Account: namedIfTold('501004471926', 'Household'),
  "Nominee's name": 'Asha <b>&" Pillai',
  "Nominee's date of birth": '12-03-2007',
  "Nominee's relation to you": 'Daughter',
  "Nominee's address": '14 Temple Road, Palakkad',
  "Nominee's PIN code": '678001',
}

/**
 * Leads to the form of a scheme, which opens once its terms are accepted. It has to be called
 * where 'Services' can be tapped, such as after signing in.
 */
async function openForm(scheme: string): Promise<void> {
  await tap('Services')
  await tap(scheme)
  await fillIn({ 'I accept the terms and conditions': true })
  await submit()
}

it('insures a life once, though the reply is lost, and prints the receipt', async () => {
  await app.signIn('retail', '?phone=android')
  await tap('Services')
  await tap('PMJJBY life insurance')
  // Nothing is ticked yet, so this submit has to be refused.
  await submit()
  expect(await takeMessage()).toContain('accept the terms')
  await tap('Read the terms and conditions')
  await seesHeading('Who can join')
  // Playwright refuses to click when several elements match, so the last 'Back' is named; it leads
  // from the terms to the box that accepts them.
  await button('Back').last().click()
  await fillIn({ 'I accept the terms and conditions': true })
  await submit()

  // The date of birth is held back, so that the form is first refused without it and then tried
  // with a date in the future and one under age.
  const { "Nominee's date of birth": birthday, ...others } = NOMINEE
  await fillIn(others)
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  // One day after the date on the receipt is already the future. This is told while typing, and
  // 'Continue' stays disabled.
  await fillIn({ "Nominee's date of birth": '12-03-2025' })
  await sees("A date of birth can't lie in the future.")
  expect(await button('Continue').isDisabled()).toBe(true)
  // With this date the nominee is still 17, and only now does the form ask for a guardian.
  await fillIn({ "Nominee's date of birth": birthday! })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await sees("Please enter the guardian's name.")
  await fillIn({ "Guardian's name": 'Ravi Pillai', "Guardian's address": '2 Lake Road' })
  await submit()
  expect(await readRows()).toMatchObject({
    ...ifTold({ 'Cost until 31 May (premium)': 'INR 114.00' }),
    "Nominee's relation to you": 'Daughter',
    "Guardian's name": 'Ravi Pillai',
  })

  // Born on 10-03-2007, the nominee is 18. The guardian's name is still in the form when the
  // customer comes back, so this checks that an entry no longer needed stays out of the
  // confirmation, and later out of the receipt.
  await tap('Back')
  expect(await field("Guardian's name").inputValue()).toBe('Ravi Pillai')
  await fillIn({ "Nominee's date of birth": '10-03-2007' })
  await submit()
  expect(await readRows()).not.toHaveProperty("Guardian's name")
  // The bank has enrolled the customer although the reply is lost. Asking again must lead to the
  // same enrolment and leave a single premium of 114.00 in the books.
  app.bank.failNext('PMJJBYSubmitService', 'replyLost')
  await authorise(CODE)
  expect(await takeMessage()).toContain('Check whether')
  await submit()
  expect(await readResult()).toContain('joined PMJJBY with your account 501004471926')
  expect(app.books('Household').booked).toEqual(['-114.00 PMJJBY premium'])
  const [enrolment] = enrolmentsOf(app.customer())
  const number = enrolment!.registrationNumber
  expect(await readRows()).toMatchObject({ 'Registration number': number })

  await tap('Save as PDF')
  const { name, pages } = await takePdf()
  expect(name).toBe('PMJJBY_11-03-2025.pdf')
  // The name has to stand in the PDF as it was typed, not as HTML entities.
  expect(pages[0]).toContain('certify that Asha <b>&" Pillai is registered as nomineee for PMJJBY')
  expect(pages[0]).toContain(`Registration Number ${number}`)
  expect(pages[0]).not.toContain('Guardian')

  await tap('OK')
  // A second attempt to join is answered with the number of the enrolment that exists.
  await tap('PMJJBY life insurance')
  await fillIn({ 'I accept the terms and conditions': true })
  await submit()
  expect(await takeMessage()).toContain(number)
})

it('insures a company against accidents when its director has agreed', async () => {
  await app.signIn('company')
  await openForm('PMSBY accident insurance')
  await fillIn({
    ...NOMINEE,
    Account: namedIfTold('502007754001', 'Operations'),
    'Your e-mail address': 'Dairy@gmail.co',
    'Name of father, husband or wife': 'Ravi',
    "Nominee's date of birth": '14-08-1992',
    "Nominee's relation to you": 'Child',
    "Nominee's town": 'Palakkad',
    "Nominee's state": 'Kerala',
    'Does the nominee have a disability?': 'Yes',
  })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  // A nominee with a disability was refused above; with 'No' the rest of the form can be sent as
  // it stands.
  await fillIn({ 'Does the nominee have a disability?': 'No' })
  // The birthday is changed in the bank's own data between two submits of the same form. In March
  // 2025 the director is 75 with the first date, beyond the 70 years allowed, and 35 with the
  // second.
  detailsOf(app.customer('company')).birthday = '1950-01-01'
  await submit()
  expect(await takeMessage()).toContain('from 18 to 70 years')
  detailsOf(app.customer('company')).birthday = '1990-01-01'
  await submit()
  expect(await readRows()).toMatchObject({
    'Your e-mail address': 'dairy@gmail.com',
    "Nominee's address": '14 Temple Road, Palakkad, Palakkad, Kerala, 678001',
  })
  await fillIn({ Director: 'vikram.joshi' })
  await authorise(CODE)
  expect(await readResult()).toContain('Waits for approval by vikram.joshi')
  expect(await button('Save as PDF').count()).toBe(0)
  // Until the director approves, nothing may be booked and no receipt is offered.
  expect(app.books('Operations', 'company').booked).toEqual([])
  app.approveAll()
  expect(app.books('Operations', 'company').booked).toEqual(['-20.00 PMSBY premium'])
})

it('shows no nominee of before where a workflow leaves out the terms', async () => {
  // Describes a step that opens a scheme's form directly, without its terms, and stays on the
  // current page when the service fails.
  const opening = (action: string, pageName: string, subFeature: string) => ({
    action,
    actionType: 'service' as const,
    parameters: { rqstId: "'CSR'", accountType: "'OPR'", reqTypeForRelation: "'JRL'" },
    successPage: { pageName, subFeature },
    errorPage: { pageName: '__currentPage__' },
  })
  const json = editedWorkflow(services, {
    onPMJJBYClick: opening('PMJJBYInitService', 'PMJJBYOpenAuthPage', 'PMJJBY'),
    onPMSBYClick: opening('PMSBYInitService', 'PMSBYOpenAuthPage', 'PMSBY'),
    onAtalPensionYojanaClick: opening('PensionFormService', 'AtalPensionYojanaPage', 'AtalPensionYojana'),
  })
  await app.takePhone()
  // Both files have to be replaced before signing in, so that the app works with these and not
  // with its own.
  await page.route('**/ServicesWorkflow.json', route => route.fulfill({ json }))
  // This bank's menu begins nothing anew.
  const ownMenu = JSON.stringify(menu).replace('reinitialiseViewModel()', '')
  await page.route('**/menuUIAccessConfig.json', route => route.fulfill({ body: ownMenu }))
  await app.signIn('twins')
  // Each form is opened twice. The second time shows whether a name survives within a scheme, and
  // the step to the next title whether it is carried from one scheme to another.
  for (const title of ['PMJJBY life insurance', 'PMSBY accident insurance', 'Atal Pension Yojana']) {
    for (const name of ['Asha', 'Ravi']) {
      await chooseInMenu('Services')
      await tap(title)
      expect(await field("Nominee's name").inputValue()).toBe('')
      await fillIn({ "Nominee's name": name })
    }
  }
  // The choices are there, too.
  await fillIn({ 'Marital status': 'Married' })
})
