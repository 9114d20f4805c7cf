import { describe, expect, it } from 'vitest'
import signingIn from '../public/navigation/dashboard/templates/RetailUserLoginWorkflow.json'
import { listCards } from '../simulator/bank/creditCards/cards'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import { DAY, useApp } from './app'
import { editedWorkflow } from './fixtures/editedWorkflow'
import { inApp } from './inside'
import { page } from './phone'
import {
  authorise,
  chooseInMenu,
  CODE,
  fillIn,
  main,
  PASSWORD,
  readPage,
  readResult,
  sees,
  seesHeading,
  signOut,
  submit,
  tap,
  tapRow,
  type Form,
} from './words'

const app = useApp()

const card = (title: string) => main().locator('article', { hasText: title }).innerText()

it.each([
  { user: 'retail', number: '501004471926', account: 'Household', before: '48,250.75', after: '47,000.25' },
  {
    user: 'company',
    number: '502007754001',
    account: 'Operations',
    before: '18,40,300.00',
    after: '18,39,049.50',
  },
])(
  '$user adds a payee, pays now and on a date, finds it all in the books, and deletes the payee',
  async ({ user, number, account, before, after }) => {
    async function confirm(proof: Form, rule: Form = {}): Promise<void> {
      if (user === 'company') {
        await authorise(proof, rule, { Director: 'anita.rao' })
        expect(await readResult()).toContain('Waits for approval by anita.rao')
        app.approveAll()
      } else await authorise(proof)
      await tap('OK')
    }

    async function send(transfer: Form): Promise<void> {
      await tap('To a saved payee or my account')
      await fillIn({
        'Transfer type': 'NEFT',
        From: `${account} - ${number}`,
        To: 'Ravi - 40221873',
        ...transfer,
      })
      await tap('Continue')
      await confirm(PASSWORD, { 'Approval rule': 'One director' })
    }

    await app.signIn(user)
    await sees(before)
    await tapRow('Payees')
    await tap('Add a payee')
    await tap('At another bank')
    await fillIn({
      'Name on the account': 'Ravi Kumar',
      Nickname: 'Ravi',
      'Account number Field': '40221873',
      'Account number again': '40221873',
      'Transfer type': 'NEFT',
      IFSC: 'KVRN0001207',
    })
    await tap('Continue')
    await confirm(CODE)
    await sees('Ravi - NEFT')

    await chooseInMenu('Send money')
    await send({ Amount: '1250.50', When: 'Now' })
    await send({ Amount: '300', When: 'On a date', Date: DAY })
    expect(await card('Scheduled transfers')).toMatch(new RegExp(`Ravi.*INR 300.00.*${DAY}`, 's'))
    expect(await card('Completed transfers')).toMatch(/Ravi.*INR 1,250.50/s)

    await tap('Back')
    await sees(after)
    await tapRow(account)
    expect(await page.locator('.transaction').first().textContent()).toMatch(/NEFT to Ravi.*1,250.50/s)
    expect(app.books(account, user)).toEqual({
      balance: after.replaceAll(',', ''),
      booked: ['-1250.50 NEFT to Ravi'],
    })

    await chooseInMenu('Payees')
    await tapRow('Ravi')
    await tap('Delete payee')
    await tap('Yes')
    await confirm(CODE)
    await sees('Payees')
    expect(await readPage()).not.toContain('Ravi')
    await chooseInMenu('Send money')
    expect(await card('Scheduled transfers')).toContain('Ravi')
  },
)

describe('where a bank begins with another page than the dashboard, and tells of the customer in a later record', () => {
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
      const [{ sessKey, MenuOptionList, ...told } = {}] = records
      if (MenuOptionList) records.splice(0, 1, { sessKey, MenuOptionList }, told)
      if (told.action) Object.assign(records[0]!, { customerName: 'F*** K***', Cust_Id: '*' })
    })
    await app.takePhone()
    await page.route('**/RetailUserLoginWorkflow.json', route => route.fulfill({ json: workflow }))
    await app.signIn(user, address)
  }

  async function answerChallenge(): Promise<void> {
    await fillIn(CODE)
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
    const { length } = listCards(name === 'Green Valley Dairy' ? app.customer('company') : app.customer(user))
    expect(known).toEqual([name, brand, 'INR', 'dd-MM-yyyy', length])
    await chooseInMenu('Send money')
  })
})
