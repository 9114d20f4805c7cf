/*
 * Recharges mobiles and a TV dish through the running app and checks the form, the confirmation,
 * the history and the books of the simulated bank. `openForm` signs in and opens a form; the
 * number of a mobile is then looked up at the bank, which fills in operator and region. Two tests
 * serve an edited workflow in place of the app's own, to reach pages in an order that the usual
 * one doesn't lead to. Such a route must be set before `openForm`, since the app loads the
 * workflow after that.
 */
import { expect, it } from 'vitest'
import common from '../public/navigation/common/templates/CorvaneCommonWorkflow.json'
import recharge from '../public/navigation/recharge/templates/RechargeWorkflow.json'
import { ifTold, useApp } from './app'
import { editedWorkflow } from './fixtures/editedWorkflow'
import { page, pickContact, pressOnSheet } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
  chooseService,
  CODE,
  field,
  fillIn,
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

const NUMBER = 'Mobile number (10 digits)'
/**
 * Reads the label that the customer sees, not the value of the option. It is undefined where
 * nothing is selected.
 */
const chosen = (label: string) =>
  field(label).evaluate(one => (one as HTMLSelectElement).selectedOptions[0]?.label)

/**
 * The name is both the entry in the menu and the heading of the page, and waiting for the heading
 * keeps later steps off the page before.
 */
async function openForm(name: string, userId?: string, address?: string): Promise<void> {
  await app.signIn(userId, address)
  await chooseInMenu(name)
  await seesHeading(name)
}

it('recharges the phone of a contact with a plan, once, and finds it in the history and in the books', async () => {
  await openForm('Recharge a mobile', 'retail', '?phone=android')
  expect(await field('Operator').isVisible()).toBe(false)
  await tap('Choose from your contacts')
  await pickContact('Ravi Tailor')
  expect(await takeMessage()).toBe('This contact has no phone number.')
  // Her number is one of another country.
  await tap('Choose from your contacts')
  await pickContact('ليلى حسن')
  expect(await takeMessage()).toBe('This is not an Indian mobile number. Please enter its 10 digits.')
  await tap('Choose from your contacts')
  await pickContact('Anil Kumar')
  // Polled because the operator comes from a look-up at the bank, which answers some time after
  // the contact was picked.
  await expect.poll(() => chosen('Operator')).toBe('VODAFONE PREPAID')
  expect([await field(NUMBER).inputValue(), await chosen('Region (circle)')]).toEqual([
    '98470 12345',
    'Kerala',
  ])
  // All of the number is seen also by those who have texts twice as large.
  const enlarged = await page.addStyleTag({ content: 'html { font-size: 200% }' })
  // Zero means that the text is no wider than its field, so no digit is cut off.
  expect(await field(NUMBER).evaluate(one => one.scrollWidth - one.clientWidth)).toBe(0)
  await enlarged.evaluate(style => (style as HTMLElement).remove())

  await tap('See plans')
  await seesHeading('VODAFONE PREPAID - Kerala')
  await tapRow('Recharge')
  await tapRow('2 GB a day')
  // The amount comes from the plan; nobody typed it.
  expect(await field('Amount').inputValue()).toBe('299.00')
  await fillIn({ From: 'Harvest - 501004475538', 'Note (optional)': 'For Anil, until he is home' })
  await submit()
  expect(await readRows()).toMatchObject({
    ...ifTold({ 'Mobile · Prepaid': '9847012345' }),
    Amount: 'INR 299.00',
    From: 'Harvest - 501004475538',
    Operator: 'VODAFONE PREPAID',
    'Region (circle)': 'Kerala',
    Note: 'For Anil, until he is home',
  })
  await tap('Back')
  expect(await field('Note (optional)').inputValue()).toBe('For Anil, until he is home')
  await submit()
  // The first confirmation is booked but its reply is lost. Confirming again must not charge
  // twice: one entry of 299.00 takes 125900.00 to 125601.00.
  app.bank.failNext('RechargeSubmitService', 'replyLost')
  await authorise(CODE)
  await takeMessage()
  await authorise(CODE)
  expect(await readResult()).toContain('9847012345 is recharged with INR 299.00')
  expect(app.books('Harvest')).toEqual({
    balance: '125601.00',
    booked: ['-299.00 Mobile recharge to VODAFONE PREPAID: For Anil, until he is home'],
  })

  await tap('OK')
  await tap('Services')
  await chooseService('More services', 'Recharge history')
  expect((await readList())[0]).toBe('9847012345')
  // The search stays closed until dates are given.
  expect(await button('Search').isDisabled()).toBe(true)
  await fillIn({ 'From Date': '01-02-2025', 'To Date': '10-03-2025' })
  await submit()
  // The recharge made just now lies outside these dates, so the older one is left alone in the
  // list.
  await expect.poll(readList).toEqual(['9447042317'])
  app.bank.failNext('RechargeHistoryService', 'businessError')
  await submit()
  expect(await takeMessage()).toContain('closed until tomorrow')
  // A history that could not be read must not look like an empty one.
  expect(await readPage()).not.toContain('No transactions')
})

it('begins a recharge anew where the way back from the last one has led elsewhere', async () => {
  const successPage = { pageName: 'RechargeHistoryPage' }
  // Makes the step back from the confirmation lead to the history instead of the form. The form is
  // then left by an unusual way and must still be empty when it is opened next.
  const json = editedWorkflow(recharge, { onBackButtonClick: { successPage } })
  await app.takePhone()
  await page.route('**/RechargeWorkflow.json', route => route.fulfill({ json }))
  await openForm('Recharge a mobile', 'retail', '?phone=android')
  const entries = { Operator: 'AIRTEL PREPAID', 'Region (circle)': 'Kerala', Amount: '10' }
  await fillIn({ [NUMBER]: '9847012345', ...entries })
  await submit()
  await readRows()
  await tap('Back')
  await seesHeading('Recharge history')
  await chooseInMenu('Recharge a mobile')
  expect(await field(NUMBER).inputValue()).toBe('')
})

it('refuses what is no mobile number and what is no amount for a recharge', async () => {
  await openForm('Recharge a mobile', 'retail', '?phone=android')
  await fillIn({
    [NUMBER]: '1111111111',
    Operator: 'AIRTEL PREPAID',
    'Region (circle)': 'Kerala',
    Amount: '10',
  })
  await submit()
  expect(await takeMessage()).toContain('This is not an Indian mobile number')
  // Has ten digits like a mobile number, yet is turned down while the form is still open, without
  // a submit.
  await fillIn({ [NUMBER]: '5847012345' })
  await sees('No phone has this number')
  // The bank looks up what may be a whole number, and no key gets lost meanwhile.
  const lookUps = ['first', 'second'].map(() => app.bank.holdNext('MobileOperatorService'))
  await fillIn({ Operator: 'BSNL PREPAID', [NUMBER]: '' })
  // After ten digits the field holds 9194470331, which could be a number by itself. With all
  // twelve, 91 turns out to be the country code and 94470 33120 remains. Both look-ups are held,
  // so typing goes on while they are open.
  await field(NUMBER).pressSequentially('91 94470 33120')
  expect(await field(NUMBER).inputValue()).toBe('94470 33120')
  for (const answer of lookUps) answer()
  // The answer for the final number replaces the operator that was chosen by hand.
  await expect.poll(() => chosen('Operator')).toBe('VODAFONE PREPAID')
  await tap('Choose from your contacts')
  await pressOnSheet('cancel')
  expect(await field(NUMBER).inputValue()).toBe('94470 33120')
  // Both lie just outside the limits of 1 and 50,000. The 49999 tried afterwards is within them
  // and fails for the balance instead.
  for (const amount of ['0.5', '50000.01']) {
    await fillIn({ Amount: amount })
    await submit()
    expect(await takeMessage()).toBe('Enter an amount from INR 1 to INR 50,000.')
  }
  await fillIn({ Amount: '49999' })
  await submit()
  expect(await takeMessage()).toContain('not enough money')
  expect(app.books('Household').booked).toEqual([])

  await fillIn({ Operator: 'JIO PREPAID' })
  // With this operator the amount can't be typed: the field is emptied and closed, and a plan has
  // to fill it.
  expect([await field('Amount').inputValue(), await field('Amount').isDisabled()]).toEqual(['', true])
  await submit()
  expect(await takeMessage()).toBe('Please fill in the marked fields.')
  const choosePlan = async () => {
    await tap('See plans')
    await tapRow('Top-up')
    await tapRow('82 rupees')
  }
  await choosePlan()
  // A plan belongs to a region, so another region takes its amount away and the plan must be
  // chosen again.
  await fillIn({ 'Region (circle)': 'Assam' })
  expect(await field('Amount').inputValue()).toBe('')
  await choosePlan()
  await submit()
  // The plan is found by the words “82 rupees” but costs INR 100.00, and the cost is what has to
  // be shown.
  expect(await readRows()).toMatchObject({ Operator: 'JIO PREPAID', Amount: 'INR 100.00' })
  await tap('Back')
  expect(await chosen('Operator')).toBe('JIO PREPAID')
  await chooseInMenu('Recharge a mobile')
  await expect.poll(() => field(NUMBER).inputValue()).toBe('')
})

it('recharges a company’s dish once its approvers agree, and offers it no second time', async () => {
  const toConfirmation = { pageName: 'DTHRechargeConfirmationAuth', subFeature: 'Recharge' }
  // The replacer is called for values at any depth, null among them, hence the `?.`. Wherever the
  // event for the dashboard occurs, its failure now leads back to the confirmation.
  const body = JSON.stringify(common, (_, value: { eventName?: string }) =>
    value?.eventName === 'onDashboardClick' ? { ...value, errorPage: toConfirmation } : value,
  )
  await app.takePhone()
  await page.route('**/CorvaneCommonWorkflow.json', route => route.fulfill({ body }))
  await openForm('Recharge TV (DTH)', 'company')
  await fillIn({ Operator: 'SUN TV', 'Subscriber ID': '1234', Amount: '450.50' })
  await submit()
  expect(await takeMessage()).toBe('SUN TV does not know this subscriber ID.')
  await fillIn({ 'Subscriber ID': '41190077231', From: 'Wages - 502007754002' })
  await submit()
  expect(await readRows()).toMatchObject({ 'Subscriber ID': '41190077231', Operator: 'SUN TV' })
  await tap('Back')
  // Changes the amount in the reply that brings the ways to authorise. The confirmation must show
  // the 454.17 that the bank names, while the 450.50 of the request is what gets booked.
  app.editReplies(records => {
    if (records.some(({ auth }) => auth)) Object.assign(records[0]!, { entryAmt: '454.17' })
  })
  await submit()
  expect(await readRows()).toMatchObject({ 'Subscriber ID': '41190077231', Amount: 'INR 454.17' })
  await authorise(CODE, { Director: 'anita.rao' })
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  expect(app.books('Wages', 'company').booked).toEqual([])
  app.approveAll()
  expect(app.books('Wages', 'company').booked).toEqual(['-450.50 DTH recharge to SUN TV'])

  // Loading the accounts fails after OK, so the edited workflow puts the customer back on the
  // confirmation of a recharge that is already made. It must have no button to confirm it again.
  app.bank.failNext('RefreshAccountDetailsService', 'dropped')
  await tap('OK')
  await takeMessage()
  await seesHeading('Check and confirm')
  expect(await button('Confirm').count()).toBe(0)
})

it('begins anew from the timeline', async () => {
  await openForm('Recharge a mobile', 'everything')
  // A draft that is abandoned for the timeline; its note must not slip into the recharge that is
  // repeated from there.
  await fillIn({ [NUMBER]: '9447033120', Amount: '50', 'Note (optional)': 'Not this one' })
  await chooseInMenu('Timeline')
  await tapRow('Recharge again')
  await seesHeading('Recharge a mobile')
  await fillIn({ [NUMBER]: '9847012345', Amount: '20' })
  await submit()
  const rows = await readRows()
  expect(rows).toMatchObject({
    ...ifTold({ 'Mobile · Prepaid': '9847012345' }),
    Amount: 'INR 20.00',
    'Region (circle)': 'Kerala',
  })
  // Needed besides `toMatchObject`, which would let an additional row pass.
  expect(rows).not.toHaveProperty('Note')
})
