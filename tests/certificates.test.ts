/*
 * Orders certificates of loan interest, deposit interest and balances, then reads the PDF the app
 * saves as well as the page. A journey chooses the kind, account and year, submits, and saves from
 * the result page, and `savePdf` hands back the file's name and text. Much of the checking is
 * about leftovers: a year, an account or figures from the certificate before must not turn up in
 * the next one.
 */
import { expect, it } from 'vitest'
import { requestsOf } from '../simulator/bank/requests/requests'
import { useApp } from './app'
import { pressOnSheet, takePdf } from './phone'
import {
  button,
  chooseService,
  field,
  fillIn,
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
const HOUSE = '701000341529'

async function openCertificates(): Promise<void> {
  await app.signIn('retail', '?phone=android')
  await tap('Services')
  await tapRow('Certificates')
}

/**
 * Joins the pages with a space, so a test need not know on which page a text stands.
 */
async function savePdf(): Promise<{ name: string; text: string }> {
  await tap('Save as PDF')
  const { name, pages } = await takePdf()
  return { name, text: pages.join(' ') }
}

it('certifies the interest on a loan, of a year that has ended and of the current one', async () => {
  // A text that was given to the bank may hold anything.
  const customer = app.customer()
  // Empties the bank's list, so that the comparison at the end sees the requests of this test
  // alone.
  requestsOf(customer).length = 0
  const { name } = customer
  // These characters mean something in markup; in the document they have to stand exactly as
  // written here.
  customer.name = 'Meera <b>&" Pillai'
  await openCertificates()
  await tapRow('Home loan')
  await fillIn({ Account: HOUSE, 'Kind of certificate': 'Final, for a past year' })
  await submit()
  // A final certificate needs a year, while the provisional one below is ordered without.
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ 'Financial year': '2023-2024' })
  await submit()
  expect(await readResult()).toContain(`${HOUSE} is ready`)
  expect(await readRows()).toMatchObject({ Account: HOUSE, 'Financial year': '2023-2024' })
  const final = await savePdf()
  expect(final.text).toContain('Sh/Smt Meera <b>&" Pillai S/D/O')
  expect(final.text).toContain('Total interest debited during the period. Rs 2,03,306.09 (Two Lakh Three')

  await tap('Back')
  await fillIn({ 'Kind of certificate': 'Provisional, for this year' })
  await submit()
  expect(await readResult()).toContain('is ready')
  expect(await readPage()).not.toContain('2023-2024')
  const provisional = await savePdf()
  expect(provisional.text).toContain('in the 1st week of April 2025.')
  // Both documents of the day stay on the phone.
  expect([final.name, provisional.name]).toEqual([
    'DRVB_mBanking_HousingECert_11-03-2025.pdf',
    'DRVB_mBanking_HousingECert_11-03-2025 (1).pdf',
  ])

  await tap('Save as PDF')
  await pressOnSheet('fail')
  expect(await takeMessage()).toContain('could not be saved')
  customer.name = name
  // Two certificates were ordered and saving was tried three times, yet there are two requests:
  // saving again does not go back to the bank as a new order.
  expect(requestsOf(customer)).toMatchObject([
    { description: `Interest certificate for ${HOUSE}`, status: 'Completed' },
    { status: 'Completed' },
  ])
})

it('never shows one loan’s figures for another', async () => {
  await openCertificates()
  await tapRow('Education loan')
  await fillIn({ Account: '701000342816', 'Kind of certificate': 'Provisional, for this year' })
  await submit()
  await readResult()
  // Matched letter by letter, with no space before the year, unlike the text for the home loan.
  expect((await savePdf()).text).toContain('1st week of April2025.')
  await tap('Back')
  await fillIn({ 'Kind of certificate': 'Final, for a past year', 'Financial year': '2014-2015' })
  await submit()
  // The year has no interest, so a message has to come instead of the figures just shown for the
  // provisional certificate.
  expect(await takeMessage()).toContain('no interest on this loan in 2014-2015')
  app.bank.failNext('EducationCertificateService', 'unknownMembers')
  await submit()
  expect(await readResult()).toContain('no figures')
  // A reply without usable figures still reaches the result page, but there must be nothing to
  // save.
  expect(await button('Save as PDF').count()).toBe(0)

  await tap('Back')
  await tap('Back')
  await tapRow('Home loan')
  await seesHeading('Home loan certificate')
  expect(await field('Account').inputValue()).toBe('')
})

it('certifies the interest of deposits and the tax on it, and what the accounts hold', async () => {
  await openCertificates()
  await tapRow('Deposits')
  await fillIn({ 'Financial year': 'This year', 'Customer ID': '100042317' })
  await submit()
  await sees('This year, April to March (customer ID 100042317)')
  const { text } = await savePdf()
  // The row of a deposit has commas in its amounts and the total has none. The tax is a tenth in
  // both: 6,041.90 of 60,419.00 and 6396.90 of 63969.00.
  expect(text).toContain('601000914402 INR 60,419.00 INR 6,041.90 Total Amount INR 63969.00 INR 6396.90')

  for (let pages = 0; pages < 3; pages += 1) await tap('Back')
  await chooseService('Savings and current accounts', 'Balance certificate')
  await fillIn({ 'One account': true, Account: 'Household - 501004471926' })
  await submit()
  expect(await readRows()).toEqual({ 'Household - 501004471926': 'INR 48,250.75' })
  await tap('Back')
  await fillIn({ 'All my accounts': true })
  await submit()
  await sees('all your accounts')
  // The certificate for all accounts includes the loan, as a negative balance with Indian grouping
  // of digits.
  expect((await savePdf()).text).toContain(`${HOUSE} Home loan INR -23,35,244.74`)
})
