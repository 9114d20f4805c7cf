/*
 * Plays how customers change the alerts that the bank sends them, from the list through the form
 * and its confirmation to the result. One journey goes on to book money in the simulated bank and
 * reads the alert in the inbox. The others cover switching accounts with unsaved changes, an alert
 * without e-mail, and an alert that has no account yet. Two of them alter what the app is served,
 * one its workflow and the other the bank's replies, and do so before signing in.
 */
import { expect, it } from 'vitest'
import workflow from '../public/navigation/alerts/templates/AlertsWorkflow.json'
import { alertsOf } from '../simulator/bank/alerts/alerts'
import { book } from '../simulator/bank/ledger'
import { paise } from '../simulator/bank/money'
import { namedIfTold, useApp } from './app'
import { editedWorkflow } from './fixtures/editedWorkflow'
import { page, pressBackKey } from './phone'
import {
  authorise,
  chooseInMenu,
  CODE,
  field,
  fillIn,
  openInProfile,
  readList,
  readResult,
  readRows,
  sees,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

const alertsOfHousehold = () => page.getByRole('button', { name: 'XXXX1926' })
const HARVEST = namedIfTold('XXXX5538', 'Harvest')

it('has the bank tell of money that goes out, from the amount on that the customer has chosen', async () => {
  await app.signIn()
  await openInProfile('Alerts')
  await alertsOfHousehold().filter({ hasText: 'Money goes out' }).click()
  await submit()
  expect(await takeMessage()).toBe('You have not changed anything yet.')
  // The refusals build up: an amount for an alert that is off, then an alert that is on with no
  // way of telling, and at last a form that is accepted.
  await fillIn({ Amount: '750' })
  await submit()
  expect(await takeMessage()).toContain('is off')
  await fillIn({ Status: true, SMS: false })
  await submit()
  expect(await takeMessage()).toBe('Please choose how we should tell you.')
  await fillIn({ Inbox: true, Call: true })
  await submit()
  expect(await readRows()).toEqual({
    Request: 'Change an alert',
    Alert: 'Money goes out',
    Kind: 'Payments',
    Account: namedIfTold('XXXX1926', 'Household'),
    Amount: 'INR 750.00',
    Status: 'On',
    'We tell you by': 'Call, Inbox',
  })
  // Going back must keep the form as it was, so that only Call has to be switched off before
  // submitting again.
  await pressBackKey()
  await fillIn({ Call: false })
  await submit()
  // A wrong code must leave the confirmation open, since the right one is given next without
  // starting over.
  await authorise({ OTP: '000000' })
  expect(await takeMessage()).toContain('not right')
  await authorise(CODE)
  expect(await readResult()).toContain('The alert is on')
  await tap('OK')
  // A long list has its texts only once the browser has drawn it.
  await alertsOfHousehold().filter({ hasText: 'Money goes out' }).getByText('On', { exact: true }).waitFor()

  // Booked straight into the bank, on either side of the limit of 750: 749.99 stays below it and
  // must raise no alert, while exactly 750 reaches it and must.
  const [household] = app.customer().accounts
  book(household!, paise('-749.99'), 'Sweets')
  book(household!, paise('-750'), 'A goat')
  await tap('Back')
  await chooseInMenu('Mails')
  await tapRow('Inbox')
  await tapRow('Money out: Household - XXXX1926')
  await sees('INR 750.00 went out: A goat.')
  await pressBackKey()
  // Two bookings were made, but just one entry may come from the alerts, the one for the goat.
  expect((await readList()).filter(title => title.includes('Alerts'))).toHaveLength(1)
})

it('asks before the changes to one account’s alert give way to that of another', async () => {
  await app.signIn()
  await openInProfile('Alerts')
  await alertsOfHousehold().filter({ hasText: 'on chosen days' }).click()
  // Found by attribute, because in a "#" selector the dots of this id would be read as classes.
  const account = page.locator('[id="myProfile.manageAlert.accountNumber"]')
  expect(await field('Second day (optional)').locator(':checked').innerText()).toBe('Thursday')
  // The first day is Monday too, as the confirmation shows later, so this choice is refused.
  await fillIn({ 'Second day (optional)': 'Monday' })
  await submit()
  expect(await takeMessage()).toContain('two different days')
  await fillIn({ 'Second day (optional)': 'None', 'Number of days (optional)': '1' })
  await account.selectOption({ label: HARVEST })
  // Cancelling must put the selection back to the first account and keep the unsaved changes,
  // which the confirmation then shows.
  await page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).click()
  expect(await account.locator(':checked').innerText()).toContain('XXXX1926')
  await submit()
  expect(await readRows()).toMatchObject({
    'Days of the week': 'First day: Monday',
    'Ends after': '1 day',
  })
  await tap('Back')
  await account.selectOption({ label: HARVEST })
  // This time the question is accepted: the form now shows the alert of the other account, and the
  // edits are gone.
  await takeMessage()
  expect(await field('How often').locator(':checked').innerText()).toBe('Every day')
})

it('turns on an alert that can’t come by e-mail', async () => {
  // At another bank the way back is a request.
  const back = { actionType: 'service', action: 'AlertListService' } as const
  const body = JSON.stringify(editedWorkflow(workflow, { onManageAlertPageBackClick: back }))
  await app.takePhone()
  await page.route('**/AlertsWorkflow.json', route => route.fulfill({ body }))
  await app.signIn()
  await openInProfile('Alerts')
  await tapRow('Somebody logs in as you')
  app.bank.failNext('AlertListService', 'httpError')
  await tap('Back')
  await takeMessage()
  // The failed way back must leave the customer on the form, which goes on being used from here.
  expect(await field('E-mail').count()).toBe(0)
  await fillIn({ Status: true, SMS: false, Call: true })
  await submit()
  await authorise(CODE)
  expect(await readResult()).toContain('The alert is on')
  await tap('OK')
  const alert = page.getByRole('button', { name: 'Somebody logs in as you' })
  await alert.getByText('On', { exact: true }).waitFor()
})

it('turns on an alert that is on no account yet, for the one that the customer chooses', async () => {
  // Leaves a single "MONEYIN" alert in the first record of a reply and blanks its account; those
  // for other accounts are taken out. Lists are wrapped and flattened because a single item may
  // come without an array. The edits touch copies of the replies, not the bank's own data.
  app.editReplies(([record]) => {
    for (const category of [record?.alertList ?? []].flat() as { subAlerts: Record<string, string>[] }[]) {
      category.subAlerts = [category.subAlerts].flat()
      const [moneyIn, ...others] = category.subAlerts.filter(({ alertId }) => alertId === 'MONEYIN')
      if (moneyIn) Object.assign(moneyIn, { accountNumber: '', maskedAccountNumber: '', accountNickName: '' })
      category.subAlerts = category.subAlerts.filter(alert => !others.includes(alert))
    }
  })
  await app.signIn()
  await openInProfile('Alerts')
  await tapRow('Money comes in')
  await page.locator('[id="myProfile.manageAlert.accountNumber"]').selectOption({ label: HARVEST })
  await fillIn({ Status: true, Inbox: true })
  await submit()
  await authorise(CODE)
  expect(await readResult()).toContain('The alert is on')
  // Asks the bank itself, whose alerts still have their accounts: the one for the chosen account
  // must be on, and no other of this kind.
  const isOn = alertsOf(app.customer()).filter(alert => alert.isOn && alert.id === 'MONEYIN')
  expect(isOn.map(({ account }) => account?.nickname)).toEqual(['Harvest'])
})
