/*
 * Tests the app on the host page under /mobilefirst/, where the sign-in goes through a realm. The
 * tests drive the page and reach behind it through app.mobileFirst, to spoil a reply, to read or
 * set the push status, or to publish an update. A phone that knows no customer shows an agreement
 * first, so openForm comes before sendForm. The app loads itself anew after a sign-out and some
 * failures, so a wait for a load or a response has to begin together with the action that causes
 * it.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { raw } from '../simulator/bank/failures'
import { NEVER_ASKED, PAUSED, SUBSCRIBED } from '../src/mobilefirstbuild/pushStatus'
import { useApp } from './app'
import { inApp, inViewModel } from './inside'
import { cutOff, holdBack, page, passTime, pressBackKey, pressEnter, watchLog } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
  CODE,
  declineFinger,
  field,
  fillIn,
  messageBox,
  PASSWORD,
  readResult,
  sees,
  seesHeading,
  signOut,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()
const HOST = '/mobilefirst/'
const RETAIL = { 'User ID': 'retail', Password: 'Retail@123' }
/**
 * A function, as is the next one, so that app.mobileFirst is read while a test runs and not when
 * the module loads.
 */
const gateway = () => app.mobileFirst.gateway
const subscriptions = () => gateway().subscriptions

const dashboard = () => page.locator('.account-face').first().waitFor()

async function openForm(): Promise<void> {
  await app.open(HOST)
  await tap('I agree')
}

async function sendForm(form = RETAIL): Promise<void> {
  await fillIn(form)
  await tap('Log in')
}

/** The realm's server gives this reply to the next sign-in. Resolves when it has arrived. */
function answerSignIn(reply: object): Promise<unknown> {
  // Kept and bound before the spy takes its place, so that other procedures still get their real
  // answer.
  const invoke = gateway().invoke.bind(gateway())
  const spoiled = vi.spyOn(gateway(), 'invoke').mockImplementation(async (id, invocation) => {
    if (invocation.procedure !== 'submitAuthentication') return invoke(id, invocation)
    // The spy removes itself at the first sign-in, so the next one meets the real realm again.
    spoiled.mockRestore()
    return raw(200, reply)
  })
  // Call this before the form is sent and await it afterwards. Awaited at once, it would wait for
  // a request that nobody has made yet. Requests without a body count as no match.
  return page.waitForResponse(
    answer => answer.request().postData()?.includes('submitAuthentication') ?? false,
  )
}

/** Does what makes the app load itself anew, and waits for that. */
async function reloading<T>(action: () => Promise<T>): Promise<T> {
  // The wait for the load starts in the same turn as the action, so even a quick load can't slip
  // past it.
  const [result] = await Promise.all([action(), page.waitForEvent('load')])
  return result
}

describe('signing in through the realm', () => {
  it.each(['', '?phone=android', '?phone=ios'])(
    'and out again, with no password in the open %s',
    async query => {
      await app.takePhone()
      const traces = watchLog()
      // Request bodies join the log lines in one list, before the sign-in begins.
      page.on('request', request => traces.push(request.postData() ?? ''))
      await app.signIn('retail', HOST + query)
      await dashboard()
      if (query.endsWith('ios')) await declineFinger()
      // Shows that the sign-in request was recorded at all; on an empty list the check for the
      // password would prove nothing.
      expect(traces.join()).toContain('submitAuthentication')
      expect(traces.join()).not.toContain(RETAIL.Password)

      await reloading(() => signOut())
      // The phone still knows the user ID after a sign-out, so the password is enough.
      await fillIn({ Password: RETAIL.Password })
      await tap('Log in')
      await dashboard()
    },
  )

  it('is left by the back key, which asks first', async () => {
    await app.open(`${HOST}?phone=android`)
    await button('I agree').waitFor()
    await pressBackKey()
    await messageBox().getByText('close application').waitFor()
  })

  it('refuses a wrong password, and takes the right one on the same form', async () => {
    await openForm()
    await sendForm({ ...RETAIL, Password: 'Retail@124' })
    expect(await takeMessage()).toContain('not right')
    expect(await field('Password').inputValue()).toBe('')
    await fillIn({ Password: RETAIL.Password })
    await tap('Log in')
    await dashboard()
  })

  // The replies range from a refusal with words, through one without, to an answer that settles
  // nothing. The last two must end in the same message.
  it.each([
    ['in other words', { authRequired: true, result: { genericErrorMsg: 'Closed today' } }, 'Closed today'],
    ['without a word', { authRequired: true }, "can't be reached"],
    ['with no decision', {}, "can't be reached"],
  ])('tells of an answer that comes back %s, and takes the next one', async (_title, reply, told) => {
    await openForm()
    const isSent = answerSignIn(reply)
    await sendForm()
    await isSent
    // Without authRequired the app goes on waiting, so 120 seconds have to pass before it gives
    // up. The reply must have arrived first, which is why isSent is awaited above.
    if (!('authRequired' in reply)) await passTime(2 * 60_000)
    expect(await takeMessage()).toContain(told)
    // The app begins anew when it knows no better.
    if (!('result' in reply)) await tap('I agree')
    await sendForm()
    await dashboard()
  })

  it('leads through a step-up', async () => {
    await app.signIn('stepup', HOST)
    await page.locator('input').first().pressSequentially('123456')
    await pressEnter()
    await dashboard()
  })

  it('takes members that say nothing for no error, no challenge and no proof', async () => {
    const nothing = { errorMessage: null, auth: null, action: null, actionDetails: null }
    // The nulls are spread first, so what a record really says wins: a record with its own auth
    // keeps it, one without gets auth: null. The records are replaced inside the array, since
    // nothing is returned.
    app.editReplies(records =>
      records.forEach((record, at) => (records[at] = { ...nothing, ...record } as never)),
    )
    await app.signIn('retail', HOST)
    await tap('Services')
    await tapRow('Daily payment limit')
    await fillIn({ 'New limit a day': '100000' })
    await submit()
    await authorise(PASSWORD)
    expect(await readResult()).toContain('1,00,000')
  })

  it('offers the profiles that are linked', async () => {
    await app.signIn('linked', HOST)
    await sees('Green Valley Dairy')
    // count() does not wait, so it is read after the profiles are on the page.
    expect(await button('Notifications').count()).toBe(0)
    await tapRow('Green Valley Dairy')
    await sees('Operations')
  })

  it('waits for a realm that is slower than the customer', async () => {
    await app.takePhone()
    // Holds the realm's traffic until release(), so the form is sent before the realm has had its
    // say.
    const release = await holdBack('**/api/invoke*')
    await openForm()
    await sendForm()
    release()
    await dashboard()
  })

  it('asks who is there when the page is loaded anew, also a customer who is quicker than the bank', async () => {
    await app.signIn('retail', HOST)
    await dashboard()
    const release = await holdBack('**/api/invoke*')
    await page.reload()
    // Wrong on purpose: if the earlier sign-in still let the customer through, no refusal would
    // appear.
    await fillIn({ Password: 'Retail@124' })
    await tap('Log in')
    release()
    expect(await takeMessage()).toContain('not right')
    await fillIn({ Password: RETAIL.Password })
    await tap('Log in')
    await dashboard()
  })

  it('leaves whom it has refused a page that can be used, while its question is still open', async () => {
    await openForm()
    // This customer's password is right, but the phone must be bound before the sign-in is
    // accepted. The binding is done on the same page, and the sign-in is then started afresh.
    await sendForm({ 'User ID': 'bound', Password: 'Bound@123' })
    expect(await takeMessage()).toContain('Device Bind')
    await tap('Device Bind')
    await fillIn({ 'User ID': 'bound' })
    await submit()
    await page.getByText('Seconds until a new OTP').waitFor()
    // Lets the countdown run out, so that a new OTP can be asked for.
    await passTime(120_000)
    await tap('Send a new OTP')
    await fillIn(CODE)
    await submit()
    expect(await readResult()).toContain('bound to your user ID')
    await tap('Continue')
    await tap('I agree')
    await sendForm({ 'User ID': 'bound', Password: 'Bound@123' })
    await chooseInMenu('Payees')
    await seesHeading('Payees')
  })

  it('still works after a look at another page, and after the bank has failed', async () => {
    await openForm()
    await chooseInMenu('About this app')
    await chooseInMenu('Log in')
    await tap('I agree')
    app.bank.failNext('AuthenticationService', 'procedureError')
    await sendForm()
    await takeMessage()
    // This failure leaves the form open, so no new agreement is needed, unlike after the dropped
    // sign-in further down.
    await sendForm()
    await dashboard()
  })

  it('tells that the session is over before the app is loaded anew', async () => {
    await app.signIn('retail', HOST)
    app.bank.failNext('GetPayeeListService', 'codedError')
    // The app also signs out at the realm when the bank reports this error, and the wait for that
    // answer begins before the menu is used.
    await Promise.all([page.waitForResponse('**/api/logout*'), chooseInMenu('Payees')])
    // The message has to be read before the load, which would wipe it off the page.
    expect(await reloading(() => takeMessage())).toContain('session')
    await button('Log in').waitFor()
  })
})

describe('without a connection', () => {
  it('the start offers another try', async () => {
    await app.takePhone()
    // Cut off before the page is opened, so that the start itself fails.
    const reconnect = await cutOff('**/api/*')
    await app.open(HOST)
    await button('Try again').waitFor()
    reconnect()
    await tap('Try again')
    await tap('I agree')
    await sendForm()
    await dashboard()
  })

  it('the sign-in says so, and begins anew', async () => {
    await openForm()
    app.bank.failNext('AuthenticationService', 'dropped')
    await sendForm()
    expect(await reloading(() => takeMessage())).toContain("can't be reached")
    await tap('I agree')
    await sendForm()
    await dashboard()
  })

  it('a request says so once, and a sign-out leaves nobody signed in', async () => {
    await app.signIn('retail', HOST)
    // The braces cover both paths, so the sign-out can't reach the server either and has to be
    // done on the phone.
    const reconnect = await cutOff('**/api/{invoke,logout}*')
    await chooseInMenu('Payees')
    expect(await takeMessage()).toContain('connection')
    await signOut()
    await messageBox().getByText('logged out on this phone').waitFor()
    reconnect()
    await Promise.all([page.waitForResponse('**/api/invoke*'), tap('OK')])
    await button('Log in').waitFor()
    // Asks the app itself, since a "Log in" button alone would not prove that the customer is
    // forgotten.
    expect(await inApp(({ services }) => services.ActionProcessor.isUserLoggedIn())).toBe(false)
  })
})

describe('the first question about push', () => {
  const QUESTION = 'Do you want to register for Push Notifications.'
  // Set before each test of this group, because an answer given in a test changes the status.
  beforeEach(() => subscriptions().setStatus('retail', NEVER_ASKED))

  it('with "Yes" brings notifications into the phone’s store, and is not asked again', async () => {
    await app.signIn('retail', `${HOST}?phone=android`)
    await page.getByText(QUESTION).waitFor()
    await tap('Yes')
    await button('Notifications, 1 unread').waitFor()
    // The store answers once it has written what came before.
    const stored = () =>
      inApp(
        ({ root }) =>
          new Promise(resolve =>
            root.jsonStore.getNotifications('retail', all => resolve(all?.map(({ json }) => json))),
          ),
      )
    expect(await stored()).toHaveLength(1)

    await page.reload()
    await fillIn({ Password: RETAIL.Password })
    // The pushes below wait until the newly loaded app has had an answer about its messages.
    await Promise.all([page.waitForResponse('**/api/messages*'), tap('Log in')])
    // One message is unread from before. The one for "company" must be left out and the one for
    // everybody counts, which makes 2 unread and 2 in the store, the latter kept under "__ALL__".
    subscriptions().push({ type: 1, userId: 'company', message: 'For somebody else' })
    subscriptions().push({ type: 0, message: 'For everybody' })
    await button('Notifications, 2 unread').waitFor()
    expect(await page.getByText(QUESTION).count()).toBe(0)
    expect(await stored()).toMatchObject([
      { userId: 'retail' },
      { userId: '__ALL__', message: 'For everybody' },
    ])

    await tap('Notifications, 2 unread')
    await sees('For everybody')
    await button('Notifications').waitFor()
  })

  it('with "No" is recorded as a pause, which the settings can end', async () => {
    await app.signIn('retail', HOST)
    await tap('No')
    // The tap can return before the server has recorded the answer, hence the polling.
    await expect.poll(() => subscriptions().statusOf('retail')).toBe(PAUSED)

    // Works the view model directly: the flag holds the wanted state first, then the call passes
    // the change on.
    await inViewModel('myProfile', myProfile => {
      myProfile.isSubscribed = true
      myProfile.changeNotifySubscriptionStatus()
    })
    await button('Notifications, 1 unread').waitFor()
    expect(subscriptions().statusOf('retail')).toBe(SUBSCRIBED)
  })

  it('is not asked on the other host page', async () => {
    await app.signIn()
    // Going on to another page gives the question time to turn up; count() would find nothing if
    // it looked too early.
    await chooseInMenu('Payees')
    await page.getByRole('heading', { name: 'Payees' }).waitFor()
    expect(await page.getByText(QUESTION).count()).toBe(0)
    expect(subscriptions().statusOf('retail')).toBe(NEVER_ASKED)
  })
})

it('offers newer web content under the app’s name, once', async () => {
  await openForm()
  // Published while the app is open, so the update is met at the next load.
  app.mobileFirst.publishUpdate()
  await page.reload()
  expect(await page.getByRole('dialog', { name: 'Dravelin Bank' }).innerText()).toContain(
    'There is a new update available for the Dravelin Bank app, download now to get the new features !',
  )
  await reloading(() => tap('Update Application'))
  await tap('I agree')
  // Looked at after the update has loaded the app anew and the start is passed, where a second
  // offer would show.
  expect(await page.getByRole('dialog').count()).toBe(0)
})
