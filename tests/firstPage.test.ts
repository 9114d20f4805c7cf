/*
 * Signs customers in to a bank whose sign-in workflow has been rerouted to a services page, and
 * checks that the app still learns who they are. `signIn` reshapes the bank's replies and swaps
 * the workflow before it lets the app sign in, because both are used during that sign-in. The
 * tests then compare what the app holds with the screen and with the simulated bank's own records.
 */
import { expect, it } from 'vitest'
import signingIn from '../public/navigation/dashboard/templates/RetailUserLoginWorkflow.json'
import { listCards } from '../simulator/bank/creditCards/cards'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import { useApp } from './app'
import { editedWorkflow } from './fixtures/editedWorkflow'
import { inApp } from './inside'
import { page } from './phone'
import {
  authorise,
  chooseInMenu,
  CODE,
  fillIn,
  PASSWORD,
  readResult,
  seesHeading,
  signOut,
  submit,
  tap,
  tapRow,
} from './words'

const app = useApp()

// Here a bank begins with another page than the dashboard, and tells of the customer and the session in a later record.
const SERVICES = { pageName: 'ServicesLandingPage', subFeature: 'Services' }
const CHOICE = {
  condition: 'relationshipDetails',
  pageName: 'SwitchProfilePage',
  subFeature: 'RetailUserLogin',
}
const afterSignIn = { successPage: [SERVICES, CHOICE] }
const workflow = editedWorkflow(signingIn, {
  onLoginLoad: afterSignIn,
  onLoginClick: afterSignIn,
  onLinkProfileClick: { successPage: SERVICES },
})

async function signIn(user: string, address?: string): Promise<void> {
  app.editReplies(records => {
    // Splits the first record, so that `[{ MenuOptionList, action }]` becomes `[{ MenuOptionList
    // }, { action }]`. The default `{}` lets an empty reply pass without an error.
    const [{ MenuOptionList, ...told } = {}] = records
    if (MenuOptionList) records.splice(0, 1, { MenuOptionList }, told)
    // After a split `records[0]` is the menu record, so the masked name lands there and the real
    // one stays in `told`. Without a split it overwrites the name in the original record.
    if (told.action) Object.assign(records[0]!, { customerName: 'F*** K***', Cust_Id: '*' })
  })
  await app.takePhone()
  await page.route('**/RetailUserLoginWorkflow.json', route => route.fulfill({ json: workflow }))
  await app.signIn(user, address)
}

async function answerChallenge(): Promise<void> {
  await fillIn(CODE)
  // The code is typed but not yet sent, so the app must not hold any customer details yet.
  expect(await inApp(({ root }) => root.fields.customerInfo)).toBeNull()
  await submit()
}

it('sends the day that the customer means, and nothing of theirs reaches the next one', async () => {
  app.customer().datePattern = 'MM-dd-yyyy'
  await signIn('retail')
  await seesHeading('Services')
  await chooseInMenu('Send money on a date')
  await tapRow('Amma')
  await fillIn({
    Amount: '200',
    'How often': 'Once',
    Date: '04-05-2025',
    'On a holiday': 'Pay the day after',
  })
  await submit()
  await authorise(PASSWORD)
  await readResult()
  // Months count from 0 here, so this is 5 April. Read with the day first, `04-05-2025` would be 4
  // May.
  expect(transfersOf(app.bank).scheduled.at(-1)?.schedule.first).toEqual(new Date(2025, 3, 5))
  await tap('OK')
  await signOut()
  app.customer().datePattern = undefined
  expect(await inApp(({ root }) => [root.userDateFormat, root.fields.customerInfo])).toEqual(['', null])
})

it.each([
  ['after a challenge that greets them', 'stepup', answerChallenge, 'Farida Khan', ''],
  [
    'in the name of a company',
    'linked',
    () => tapRow('Green Valley Dairy'),
    'Green Valley Dairy',
    'corporate.css',
  ],
  ['through a login realm', 'retail', undefined, 'Meera Pillai', '', '/mobilefirst/'],
])('knows who is there %s', async (_way, user, answer, name, brand, address?: string) => {
  await signIn(user, address)
  await answer?.()
  await seesHeading('Services')
  const known = await inApp(({ root }) => [
    root.dashboard.customerName,
    root.brandCSSPath,
    root.homeCurrencyCode,
    root.userDateFormat,
    root.fields.customerInfo?.ccList.length,
  ])
  // Choosing the company changes whose cards count: the user `linked` signs in, but the list must
  // be as long as the company's.
  const { length } = listCards(name === 'Green Valley Dairy' ? app.customer('company') : app.customer(user))
  expect(known).toEqual([name, brand, 'INR', 'dd-MM-yyyy', length])
  await chooseInMenu('Send money')
})
