/*
 * Browser tests that break one thing at a time and check what the customer still sees: a bank
 * service, a member of a reply, a workflow document, a view model, the texts of a language or the
 * bank's address. A fault is armed on `app.bank` or as a page route before the step that runs into
 * it, since it strikes a request still to come. Where the timing matters, a reply is held until
 * the test lets it go. The helpers then read messages, fields and rows from the one shared page,
 * so a step has to wait for its page before the next one acts.
 */
import { describe, expect, it, onTestFinished } from 'vitest'
import { startServer } from '../simulator/server'
import common from '../public/navigation/common/templates/CorvaneCommonWorkflow.json'
import { useApp } from './app'
import { editedWorkflow } from './fixtures/editedWorkflow'
import { inApp, inViewModel } from './inside'
import { holdBack, holdReplies, page, pressBackKey, pressEnter, watchLog } from './phone'
import {
  authorise,
  chooseInMenu,
  CODE,
  enterTransfer,
  field,
  fillIn,
  readPage,
  readResult,
  readRows,
  sees,
  seesHeading,
  signOut,
  takeMessage,
  tap,
  tapRow,
  valueOf,
} from './words'

const app = useApp()

/**
 * Waits for the customer's name, so that a caller's next tap meets the page behind the sign-in and
 * not the form.
 */
async function signedIn(): Promise<void> {
  await app.signIn('retail', '?phone=android')
  await sees('Meera Pillai')
}

/**
 * Leaves the form filled in but not sent. The amount can be chosen, so that a test can enter one
 * that the app refuses, such as 7.5.5.
 */
async function fillInTransfer(Amount = '75'): Promise<void> {
  await signedIn()
  await enterTransfer({
    'Transfer type': 'NEFT',
    From: 'Harvest - 501004475538',
    To: 'Amma - 30771204558',
    Amount,
  })
}

describe('a payment', () => {
  const TRANSFER = { To: expect.stringContaining('Amma'), Amount: 'INR 75.00' }

  it('stays as it was filled in while a check of the name meets a challenge', async () => {
    // 7.5.5 is no number, yet the check of the name goes through with it. The complaint comes at
    // Continue, which shows that the text has outlived the challenge unchanged.
    await fillInTransfer('7.5.5')
    app.bank.challengeNext('AccountNameEnquiryService', 'SMS_OTP')
    await tap('Check the name')
    // A wrong code first: the challenge has to stay open for the right one, and the form behind it
    // has to survive both answers.
    await authorise({ OTP: '654321' })
    expect(await takeMessage()).toContain('not right')
    await authorise(CODE)
    expect(await takeMessage()).toContain('LAKSHMI PILLAI')
    await tap('Continue')
    expect(await takeMessage()).toContain('as a number')
    // Nothing but the amount is entered again, so the payee among the rows below can come only
    // from the first entry.
    await fillIn({ Amount: '75' })
    await tap('Continue')
    await field('Transaction password').waitFor()
    expect(await readRows()).toMatchObject(TRANSFER)
  })

  it('on a date stays as it was filled in when the form to pay now can’t be had', async () => {
    await signedIn()
    await chooseInMenu('Send money on a date')
    await tapRow('Amma')
    await fillIn({ From: 'Harvest - 501004475538', Amount: '75', 'Note (optional)': 'Rent' })
    // The fault strikes a single call: the first tap on Pay now fails, and the same tap further
    // down gets through.
    app.bank.failNext('FundsTransferInitService', 'httpError')
    await tap('Pay now')
    await takeMessage()
    expect([await valueOf('From'), await valueOf('Amount')]).toEqual(['1', '75.00'])
    await sees('Amma')
    await tap('Pay now')
    await seesHeading('Send money')
    // The form to pay now takes over the note but not the amount, which the customer has to enter
    // anew.
    expect([await valueOf('Amount'), await valueOf('Note (optional)')]).toEqual(['', 'Rent'])
  })

  it('loses a refused password, keeps one that never arrived, and can’t be left while it is under way', async () => {
    await fillInTransfer()
    const password = field('Transaction password')
    await tap('Continue')
    await password.fill('Wrong@123')
    await pressEnter()
    await takeMessage()
    expect(await password.inputValue()).toBe('')

    // The field has its focus back.
    await page.keyboard.type('Txn@1234')
    // This time the bank has not judged the password, so it stays in the field and Confirm can
    // send it again without more typing.
    app.bank.failNext('FundsTransferSubmitService', 'httpError')
    await pressEnter()
    await takeMessage()
    expect(await password.inputValue()).toBe('Txn@1234')

    // Keeps the payment under way until `answer()` is called. What comes in between tries to leave
    // the page or to send twice.
    const answer = app.bank.holdNext('FundsTransferSubmitService')
    await tap('Confirm')
    // Moves the focus backwards six times and presses Enter wherever it lands, as somebody with a
    // keyboard could. Neither this nor the back key may open a dialog or lose the result.
    for (let round = 0; round < 6; round += 1) {
      for (const key of ['Shift+Tab', 'Enter']) await page.keyboard.press(key)
    }
    await pressBackKey()
    expect(await page.getByRole('dialog').count()).toBe(0)
    answer()
    expect(await readResult()).toContain('The money is sent')
    expect(await readRows()).toMatchObject(TRANSFER)
  })
})

it('tells of no refusal of what a page has asked on the page that the customer has turned to', async () => {
  await signedIn()
  await chooseInMenu('Send money')
  await tap('To somebody new')
  await tapRow('To an account at another bank')
  app.bank.failNext('IFSCCheckService', 'businessError')
  // The refusal is armed above and its reply is held here, so that it arrives after the customer
  // has gone on to the payees.
  const answer = await holdReplies('IFSCCheckService')
  await fillIn({ IFSC: 'KVRN0001207', 'Name on the account': 'Ravi Kumar' })
  await chooseInMenu('Payees')
  await seesHeading('Payees')
  answer()
  // Polled first, because a count of no dialogs would also pass while the refusal is still on its
  // way. Once the processor knows the error, the count means something.
  const lastError = () => inApp(({ services }) => JSON.stringify(services.ActionProcessor.getErrorResponse()))
  await expect.poll(lastError).toContain('closed until tomorrow')
  expect(await page.getByRole('dialog').count()).toBe(0)
  await tapRow('Amma')
  await seesHeading('Amma')
})

it.each([['UserAppPrefrences'], ['operativeAccountsList'], ['MenuOptionList', 'lastLogin']])(
  'a login without %s still leads home',
  async (...members) => {
    // Sets the named members to null in the first record of a reply. The third case takes away two
    // at once.
    app.editReplies(([first]) => {
      for (const member of members) first![member] = null
    })
    await app.signIn()
    await sees('School fees')
    expect(await readPage()).toContain('Meera Pillai')
  },
)

describe('a page that fails', () => {
  it.each([
    ['as it opens', 'openList'],
    ['at a tap', 'beginAdding'],
  ] as const)(
    '%s says so, logs nothing of the customer, and the back key leads home',
    async (_, operation) => {
      await signedIn()
      // The view model comes with the first page of its feature.
      await chooseInMenu('Payees')
      await seesHeading('Payees')
      // Leaves the page, so that choosing Payees again runs `openList` after it has been replaced.
      await chooseInMenu('Home')
      await sees('School fees')
      const log = watchLog()
      // Swaps one method of the view model for one that throws. The error's message is a payee's
      // name, which lets the check of the log below tell whether messages get into it.
      await inViewModel(
        'payee',
        (payee, name) => {
          payee[name] = () => {
            throw new TypeError('Amma')
          }
        },
        operation,
      )
      await chooseInMenu('Payees')
      if (operation === 'beginAdding') {
        await page.locator('.add-entry').click()
        await page.locator('dialog .list-row').first().click()
      }
      await sees("This page can't be shown")
      await expect.poll(() => log.join()).toMatch(/PayeeLandingListPage could not be followed: TypeError/)
      // Looked at after the poll, when the entry is known to be there: it holds the type of the
      // error, but not its message.
      expect(log.join()).not.toContain('Amma')
      await pressBackKey()
      await sees('Meera Pillai')
    },
  )
})

// The edited workflow names an error page for two events, so the page opens although its list was
// refused. Try again then has to send the request itself, as the page has no list to fall back on.
it('asks once more for a list that has not come, where a workflow opens its page without it', async () => {
  const json = editedWorkflow(common, {
    onPayeeClick: { errorPage: { pageName: 'PayeeLandingListPage', subFeature: 'Payee' } },
    onMyActivitiesClick: { errorPage: { pageName: 'MyActivitiesPage', subFeature: 'Activities' } },
  })
  await app.takePhone()
  await page.route('**/CorvaneCommonWorkflow.json', route => route.fulfill({ json }))
  await signedIn()
  app.bank.failNext('GetPayeeListService', 'businessError')
  await chooseInMenu('Payees')
  await takeMessage()
  await tap('Try again')
  await sees('Amma')

  app.bank.failNext('ActivityListService', 'businessError')
  await chooseInMenu('My details and settings')
  await tapRow('My activities')
  await takeMessage()
  await tap('Try again')
  await sees('Download of a statement')
})

describe('another language', () => {
  it('reaches the page that opens before its texts are here, and the one that stays', async () => {
    await signedIn()
    const letGo = await holdBack('**/Literals_ar.json')
    await inApp(({ root }) => {
      // Not awaited, as the texts it needs are held back until `letGo()` further down.
      void root.setLocalizedLiteralsForLocale({ locale: 'ar', isRTL: true, css: 'rtl.css' })
    })
    await inApp(({ services }) => services.ActionProcessor.setGlobalEvent('onPayeeClick').then(() => {}))
    letGo()
    await page.locator('.add-entry').waitFor()
    expect(await page.locator('.page-title, .add-entry span').allInnerTexts()).not.toContainEqual(
      expect.stringMatching(/payee/i),
    )

    // Now the page is already open when the language changes, so its texts have to be replaced in
    // place.
    await inApp(({ root }) =>
      root.setLocalizedLiteralsForLocale({ locale: 'en', isRTL: false, css: 'ltr.css' }),
    )
    await sees('Amma')
    expect(await readPage()).not.toMatch(/\p{Script=Arabic}/u)
  })
})

it('after a sign-out nothing of the customer can be reached from the root scope', async () => {
  await fillInTransfer('80')
  /** The paths to every text that tells of the customer. The phone greets them by name, and keeps their ids. */
  const traces = () =>
    inApp(({ root }) => {
      // Objects already visited are skipped, which ends the search in circular structures. An
      // object that can be reached in two ways is therefore reported under the first path alone.
      const seen = new Set<unknown>()
      const search = (value: unknown, path: string): string[] => {
        if (typeof value === 'string') return /50100447|48250|Amma|LAKSHMI|@123/.test(value) ? [path] : []
        if (typeof value !== 'object' || !value || seen.has(value)) return []
        seen.add(value)
        // `Object.entries` finds nothing inside a Map or a Set, so their own entries are walked
        // instead.
        const members =
          value instanceof Map || value instanceof Set ? [...value.entries()] : Object.entries(value)
        return members.flatMap(([name, member]) => search(member, `${path}.${String(name)}`))
      }
      return search(root, 'root')
    })

  // From here to the account page the test spreads the customer's data: the name check, a refused
  // password and an opened account leave traces in different places.
  await tap('Check the name')
  await takeMessage()
  await tap('Continue')
  await authorise({ 'Transaction password': 'Wrong@123' })
  await takeMessage()
  await chooseInMenu('Home')
  // A view model raises this event, through the frame's controller.
  await tapRow('Household')
  await page.locator('.account-tabs').waitFor()
  // Proves that the search finds something while the customer is signed in. Without this, the
  // empty list after the sign-out would tell nothing.
  expect(await traces()).not.toEqual([])

  await signOut()
  await page.locator('#signIn').waitFor()
  expect(await traces()).toEqual([])
})

describe('a bank at another origin than the app', () => {
  async function signInThere(isAllowed: boolean): Promise<string> {
    // Port 0 lets the system pick a free port. The server is told of the app's origin only in the
    // case where the browser is to be let through.
    const elsewhere = await startServer({ port: 0, origin: isAllowed ? app.url : undefined })
    onTestFinished(() => elsewhere.close())
    const CONTEXT_URL = `${elsewhere.url}/middleware`
    // Has to be in place before the app opens, because the app learns the bank's address from this
    // document.
    await page.route('**/bridgeProps.json', route => route.fulfill({ json: { CONTEXT_URL } }))
    await app.open()
    await page.locator('#agree').click()
    await fillIn({ 'User ID': 'retail', Password: 'Retail@123' })
    await page.locator('#signIn').click()
    return CONTEXT_URL
  }

  it('serves it where it lets the browser send the headers that tell of the phone', async () => {
    await app.takePhone()
    await signInThere(true)
    await sees('Meera Pillai')
    await chooseInMenu('Payees')
    await sees('Amma')
  })

  it('can’t be reached where it does not, and the log names its address', async () => {
    await app.takePhone()
    const log = watchLog()
    const address = await signInThere(false)
    expect(await takeMessage()).toContain("The bank can't be reached")
    await expect
      .poll(() => log.join('\n'))
      .toContain(`No reply from ${address}: offline, a wrong CONTEXT_URL`)
    // A sign-in that never reached the bank leaves the user ID in the form for another try.
    expect(await valueOf('User ID')).toBe('retail')
  })
})
