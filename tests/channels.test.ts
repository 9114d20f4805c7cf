/*
 * Changes the channels a customer banks by, both for somebody signed in and for somebody who
 * registers, and compares the pages with the choice the bank keeps. The path runs from the ticks
 * through a password page for a newly added channel to the confirmation, and the bank's record
 * changes at the end of it or when the approvers agree. `choose`, `send` and `readTicks` cover
 * those pages. Around that path the tests lose replies, go back, give up midway and edit the
 * workflow, to see that no password and no half-made choice is left behind. Giving up the app
 * itself also ends the session.
 */
import { expect, it } from 'vitest'
import registering from '../public/navigation/register/templates/RegisterWorkflow.json'
import { choiceOf } from '../simulator/bank/channels/channels'
import { detailsOf, findPerson } from '../simulator/bank/identity/people'
import { useApp } from './app'
import { editedWorkflow } from './fixtures/editedWorkflow'
import { inApp, inViewModel, untilFormatsAreRead } from './inside'
import { page, pressBackKey } from './phone'
import {
  authorise,
  button,
  chooseInMenu,
  CODE,
  field,
  fillIn,
  PASSWORD,
  readResult,
  readRows,
  seesHeading,
  takeMessage,
  submit,
  tap,
  tapRow,
  type Form,
} from './words'

const app = useApp()
const TITLE = 'Ways to bank'
const USSD = 'USSD banking (by dialling)'
const SMS = { 'SMS password': '2580', 'SMS password again': '2580' }
const PIN = { 'USSD PIN': '1470', 'USSD PIN again': '1470' }

/** What the bank keeps of a customer's choice. */
const kept = (userId?: string) => choiceOf(app.customer(userId))

/**
 * Waits for the heading first, so that the ticks are not looked for on the page before. An empty
 * form leaves them as they are and just goes on.
 */
async function choose(channels: Form): Promise<void> {
  await seesHeading(TITLE)
  await fillIn(channels)
  await tap('Continue')
}

/**
 * Called without a form, it submits what the page already holds.
 */
async function send(form: Form = {}): Promise<void> {
  await fillIn(form)
  await submit()
}

/** Whether each channel is ticked, by its name. */
async function readTicks(): Promise<Record<string, boolean>> {
  await seesHeading(TITLE)
  const rows = page.locator('.tick-row')
  // Reads the rows in one go within the page, as pairs of label and tick, and makes a record of
  // them. `checked` tells the present state, also after a click.
  return Object.fromEntries(
    await rows.evaluateAll(all =>
      all.map(row => [(row as HTMLElement).innerText, row.querySelector('input')!.checked] as const),
    ),
  )
}

it('changes the ways to bank, with a password for each new one', async () => {
  await app.signIn()
  await chooseInMenu(TITLE)
  await choose({})
  expect(await takeMessage()).toContain('not changed anything')
  // Two channels are added and one is removed. The SMS password comes first, then the USSD PIN;
  // the removal asks for none.
  await choose({ 'SMS banking': true, [USSD]: true, 'Internet banking': false })

  await send({ ...SMS, 'SMS password again': '2581' })
  expect(await takeMessage()).toBe('The two SMS passwords are not the same. Please enter them again.')
  app.bank.failNext('ChannelPasswordService', 'replyLost')
  await send(SMS)
  await takeMessage()
  expect(await field('SMS password').inputValue()).toBe('2580')
  // A lost reply keeps the password in its field, so submitting again is enough to go on.
  await submit()
  await send(PIN)

  expect(await readRows()).toEqual({
    Request: TITLE,
    'SMS banking': 'Add',
    [USSD]: 'Add',
    'Internet banking': 'Remove',
  })
  // The passwords have been sent, but the bank keeps nothing of them before the whole request is
  // confirmed.
  expect(kept()).toEqual({})
  app.bank.failNext('ChannelSubmitService', 'replyLost')
  await authorise(PASSWORD)
  await takeMessage()
  await authorise(PASSWORD)
  expect(await readResult()).toContain('Removed - Internet banking')
  // The two passwords are joined, so the empty text proves that both are gone.
  expect(await inViewModel('register', ({ newSMSPwd, newUSSDPwd }) => newSMSPwd + newUSSDPwd)).toBe('')
  expect(kept()).toEqual({ channels: ['G', 'S', 'U'], smsPassword: '2580', ussdPin: '1470' })

  await tap('OK')
  await chooseInMenu(TITLE)
  // Opened anew, the page has to show what the bank now keeps and not the ticks of the last visit.
  expect(await readTicks()).toEqual({
    'This app': true,
    'Internet banking': false,
    'SMS banking': true,
    [USSD]: true,
  })
})

it('leaves no blank page and no password behind, whatever goes wrong or is given up', async () => {
  await app.signIn('everything')
  await chooseInMenu(TITLE)
  await choose({ 'SMS banking': true })
  await fillIn(SMS)
  await pressBackKey()
  // The back key returns to the ticks as they were, while the password typed after them is
  // forgotten.
  expect(await readTicks()).toMatchObject({ 'SMS banking': true })
  await tap('Continue')
  expect(await field('SMS password').inputValue()).toBe('')

  app.bank.failNext('ChannelPreviewService', 'httpError')
  await send(SMS)
  await takeMessage()
  // The preview failed, yet the page still lists the change and offers another try. Without that
  // the customer would face an empty page; the field for the password arrives with the second
  // reply.
  expect(await readRows()).toEqual({ Request: TITLE, 'SMS banking': 'Add' })
  await tap('Try again')
  await field('Transaction password').waitFor()
  await tap('Back')
  await fillIn({ 'SMS banking': false, [USSD]: true })
  await tap('Continue')
  await field('USSD PIN').fill('14')
  // Leaves by the menu with two digits of a PIN typed. The next visit starts from the bank's
  // choice, in which neither channel is ticked.
  await chooseInMenu('Home')
  await chooseInMenu(TITLE)
  expect(await readTicks()).toMatchObject({ 'SMS banking': false, [USSD]: false })
  expect(kept('everything')).toEqual({})
})

it('asks once more for a password that was refused, where a workflow then leads to the confirmation', async () => {
  const mbparam = 'fields.corvaneMbParam'
  // Puts a service call before the SMS password page and names the confirmation as the page to
  // show when that password is refused.
  const workflow = editedWorkflow(registering, {
    smsPwdPage: { actionType: 'service', action: 'RefreshAccountDetailsService', parameters: { mbparam } },
    setSMSPassword: { errorPage: { pageName: 'RegisterChannelAuthentication' } },
  })
  await app.takePhone()
  await page.route('**/RegisterWorkflow.json', route => route.fulfill({ json: workflow }))

  await app.signIn('everything')
  await chooseInMenu(TITLE)
  // The added call fails first, so the password page is reached by trying again.
  app.bank.failNext('RefreshAccountDetailsService', 'dropped')
  await choose({ 'SMS banking': true })
  await takeMessage()
  await tap('Try again')
  app.bank.failNext('ChannelPasswordService', 'businessError')
  await send(SMS)
  expect(await takeMessage()).toContain('closed')
  // In spite of the workflow's error page the customer is back at the password, since a
  // confirmation without an accepted password would be of no use. Submitting again then leads on
  // to the rows.
  await seesHeading('Choose a password')
  await submit()
  expect(await readRows()).toEqual({ Request: TITLE, 'SMS banking': 'Add' })
})

it('leaves the app, which signs the customer out for good, also where the choice is asked for anew', async () => {
  // Answering No to the question about giving up the app now asks the bank for the choice again,
  // which could overwrite the ticks.
  const workflow = editedWorkflow(registering, {
    onUnregisteredInfoPageNoClick: {
      actionType: 'service',
      action: 'ChannelOfferService',
      parameters: { mbparam: 'fields.corvaneMbParam' },
    },
  })
  await app.takePhone()
  await page.route('**/RegisterWorkflow.json', route => route.fulfill({ json: workflow }))
  await app.signIn('sparse')
  await chooseInMenu(TITLE)
  await fillIn({ 'Internet banking': false })
  await field('This app').click()
  await tap('No')
  // No puts the tick of the app back and leaves the other change alone, although the offer was
  // fetched anew.
  expect(await readTicks()).toMatchObject({ 'This app': true, 'Internet banking': false })
  expect(await inViewModel('register', model => model.selectedChannelStr)).toBe('')
  // Removing internet banking asks for no channel password. It also leaves the app as the last way
  // to bank, which the next part relies on.
  await tap('Continue')
  await authorise(PASSWORD)
  await tap('OK')

  await chooseInMenu(TITLE)
  await field('This app').click()
  await tap('Yes')
  await tap('Continue')
  // With the app given up as well nothing would be left, so a new way has to be added in the same
  // request.
  expect(await takeMessage()).toContain('at least one way')
  await choose({ 'SMS banking': true })
  await send(SMS)
  expect(await readRows()).toEqual({ Request: TITLE, 'SMS banking': 'Add', 'This app': 'Remove' })
  await authorise(PASSWORD)
  await readResult()
  // The result page has no menu any more: the session ended with the app's channel, and OK leads
  // to the terms shown at the start.
  expect(await button('Menu').count()).toBe(0)
  await tap('OK')
  await tap('I agree')
  await fillIn({ 'User ID': 'sparse', Password: 'Sparse@123' })
  await tap('Log in')
  // The old user ID and password no longer open the app; the message points to the way of adding
  // it again.
  expect(await takeMessage()).toContain('“I have a user ID”')
  await tap('New user')
  await seesHeading('New user')
})

it('takes a password for internet banking where the app has an MPIN', async () => {
  // Narrows the special characters that the rules for a login password allow. A reply may hold one
  // rule or a list, or none at all, and `flat` makes a list of each case.
  app.editReplies(([record]) => {
    for (const rules of [record?.loginPasswordRules ?? []].flat() as { splCharset: string }[])
      rules.splCharset = '!@'
  })
  await app.signIn('company')
  await inApp(({ root }) => (root.appVersionDetails.appConfigParams[1].BUILDTYPE = 'MPIN'))
  await chooseInMenu(TITLE)
  // Internet banking is first removed and that approved, because a password is asked for when a
  // channel is added.
  await choose({ 'Internet banking': false })
  await authorise({ Director: 'anita.rao' }, PASSWORD)
  await tap('OK')
  app.approveAll()
  await chooseInMenu(TITLE)
  await choose({ 'Internet banking': true })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await send({ 'Login password': 'Company@123', 'Login password again': 'Company@123' })
  // The password in use is refused as one of the last three, and the field is emptied. The failed
  // request below keeps what was typed, as nothing was wrong with it.
  expect(await takeMessage()).toContain('last 3')
  expect(await field('Login password').inputValue()).toBe('')
  app.bank.failNext('ChannelPasswordService', 'httpError')
  await send({ 'Login password': 'Monsoon!@24', 'Login password again': 'Monsoon!@24' })
  await takeMessage()
  expect(await field('Login password').inputValue()).toBe('Monsoon!@24')
  await submit()
  await authorise({ Director: 'anita.rao' }, PASSWORD)
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  // The new password waits with the request: the old one holds until the approvers agree.
  expect(app.customer('company').password).toBe('Company@123')
  app.approveAll()
  expect(app.customer('company').password).toBe('Monsoon!@24')
  await tap('OK')

  // Whoever has the phone next may be somebody else, whatever the approvers say.
  await chooseInMenu(TITLE)
  await field('This app').click()
  await tap('Yes')
  await choose({})
  // No approval follows here, and still OK leads out to the terms and the login page.
  await authorise({ Director: 'anita.rao' }, PASSWORD)
  await tap('OK')
  await tap('I agree')
  await field('User ID').waitFor()
})

async function beginAsNewUser(way: string): Promise<void> {
  await app.open()
  await tap('I agree')
  await untilFormatsAreRead()
  await tap('New user')
  await tapRow(way)
}

it('keeps what somebody chooses who registers', async () => {
  const person = findPerson(app.bank, '100080391')!
  await beginAsNewUser('Register with a form')
  await tapRow('Online')
  // The form has to match what the bank knows of this person. The mobile number is typed without
  // the first three characters of the bank's own copy.
  await send({
    'Customer ID': person.id,
    Title: 'MR.',
    'First name': 'Gopal',
    'Last name': 'Das',
    'Date of birth': '05-03-1990',
    'Mobile number': detailsOf(person).mobile.slice(3),
    'E-mail address': 'gopal@farm.example',
  })
  await send(CODE)

  expect(await readTicks()).toMatchObject({
    'This app': true,
    'Internet banking': false,
    'SMS banking': false,
  })
  await choose({ 'SMS banking': true, [USSD]: true, 'Internet banking': true })
  app.bank.failNext('RegisterChannelPasswordService', 'replyLost')
  await send(SMS)
  await takeMessage()
  await submit()
  // The SMS password has been taken, but nothing is kept while the USSD PIN is still to come.
  expect(choiceOf(person)).toEqual({})
  app.bank.failNext('RegisterChannelAccountsService', 'replyLost')
  await send(PIN)
  await takeMessage()
  await submit()
  // The first repeat is answered by a warning that the last result never came; the submit after it
  // goes on to the accounts.
  expect(await takeMessage()).toContain('The result of your last request never came')
  await submit()
  await seesHeading('Your accounts')
  expect(choiceOf(person)).toEqual({ channels: ['G', 'S', 'U', 'I'], smsPassword: '2580', ussdPin: '1470' })

  await submit()
  await send({ 'Login password': 'Monsoon@24', 'Login password again': 'Monsoon@24' })
  await tap('OK')
  // Signs in with the new user ID to see that the choice made while registering is there for the
  // customer.
  await app.signIn('gopal.das')
  await chooseInMenu(TITLE)
  expect(await readTicks()).toMatchObject({ 'SMS banking': true, [USSD]: true })
})

// A row without a secret adds the app alone, so no password page is expected. The new channels are
// put after the existing one: 'I' becomes 'I', 'G', 'S' when the app and SMS are added.
it.each<[buildKind: string, chosen: Form, secret: Form | undefined, kept: object]>([
  ['PWD', {}, undefined, { channels: ['I', 'G'] }],
  ['PWD', { 'SMS banking': true }, SMS, { channels: ['I', 'G', 'S'], smsPassword: '2580' }],
  ['MPIN', { [USSD]: true }, PIN, { channels: ['I', 'G', 'U'], ussdPin: '1470' }],
])('adds the app (%s) and %j to internet banking', async (buildKind, chosen, secret, expected) => {
  // Sets the bank's record directly, so that a row does not start from what the row before it
  // left.
  Object.assign(kept('internet'), { channels: ['I'], smsPassword: undefined, ussdPin: undefined })
  await beginAsNewUser('I have a user ID')
  await inApp(({ root }, kind) => (root.appVersionDetails.appConfigParams[1].BUILDTYPE = kind), buildKind)
  await send({ 'User ID': 'internet' })
  await send({ Password: 'Internet@123' })
  await tap('Yes')
  await send(CODE)
  await choose(chosen)
  if (secret) await send(secret)
  expect(await readResult()).toContain('You can use this app now')
  expect(kept('internet')).toEqual(expected)
})

it('asks for the password also where another record names it', async () => {
  // In a reply whose first record has `auth`, that value moves to a second record under the name
  // `authentication`, and the first is left with an empty one. `Object.assign` writes to places 0
  // and 1 of the list itself, so the reply is changed where it stands.
  app.editReplies(records => {
    const { auth } = records[0] ?? {}
    if (auth)
      Object.assign(records, [{ ...records[0], auth: '', errorMessage: '' }, { authentication: auth }])
  })
  await app.signIn('everything')
  await chooseInMenu(TITLE)
  await choose({ 'SMS banking': true })
  await send(SMS)
  // Were the moved value overlooked, the confirmation would have no password field to fill in
  // here.
  await authorise(PASSWORD)
  expect(await readResult()).toContain('Added - SMS banking')
})
