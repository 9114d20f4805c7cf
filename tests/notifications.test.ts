/*
 * Sends push messages to a simulated phone and checks, through the words on the page, what the app
 * makes of them. A message either just arrives, is opened by the customer, or comes while the app
 * is in front, and each way leads through a different path to the page that its event names. The
 * bank behind the app can hold a reply or ask for a further proof, so that a message lands in the
 * middle of a request or of a sign-in.
 */
import { expect, it } from 'vitest'
import type { AdapterName } from '../simulator/bank/adapters'
import { ifTold, useApp } from './app'
import { page, push, swipe } from './phone'
import {
  button,
  chooseInMenu,
  CODE,
  declineFinger,
  fillIn,
  main,
  messageBox,
  readList,
  sees,
  seesHeading,
  signOut,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()
/**
 * A message of type 1 carries the user ID of its customer, while those for everybody below have
 * type 0 and none. What is given as more is spread last, so it adds an event or a payload and
 * would win over the fields before it.
 */
const forRetail = (message: string, more = {}) => ({ type: 1, userId: 'retail', message, ...more })

it('reads, follows and deletes what the bank has sent', async () => {
  await app.signIn('retail', '?phone=ios')
  await declineFinger()
  await push('arrives', forRetail('Your payees', { eventName: 'onPayeeClick' }))
  await push(
    'arrives',
    forRetail('News', { payload: { content: '<b>All</b> of it<script>alert(1)</script>' } }),
  )
  await push('arrives', { type: 0, message: 'For everybody' })
  await chooseInMenu('Notifications')
  await sees('For everybody')
  // The newest message stands first, so the order is the reverse of the three pushes above.
  expect(await readList()).toEqual(['For everybody', 'News', 'Your payees'])

  await tapRow('News')
  await seesHeading('News')
  await sees('All of it')
  await tap('Back')
  await tapRow('Your payees')
  await seesHeading('Payees')

  await chooseInMenu('Notifications')
  await tap('Delete: News')
  await main().getByText('News').waitFor({ state: 'detached' })
  const payees = main().getByText('Your payees')
  // A trial click waits until the row can be clicked, which includes standing still, but doesn't
  // click. The row moves up when News goes, so its height on the page is measured only after that.
  await payees.click({ trial: true })
  await swipe(250, 100, (await payees.boundingBox())!.y)
  await payees.waitFor({ state: 'detached' })
  await tap('Clear all')
  await sees('You have no notifications yet. Here you find what the bank sends to this phone.')
})

it('leads to the page of an opened message, after the sign-in where that is needed', async () => {
  await app.open('?phone=ios')
  await tap('I agree')
  // Opened before the sign-in, the message has to be remembered until the customer is in, and then
  // leads to its page.
  await push('isOpened', forRetail('Your payees', { eventName: 'onPayeeClick' }))
  await fillIn({ 'User ID': 'Retail', Password: 'Retail@123' })
  await tap('Log in')
  await seesHeading('Payees')
  await declineFinger()

  // The flag is the text 'false' and not a boolean, so a plain test for truth would take it as
  // true. The message must first show a box, and the page changes only after Continue.
  await push('isInFront', forRetail('Money has come', { eventName: 'onMoveMoneyClick', isClicked: 'false' }))
  await messageBox().getByText('Money has come').waitFor()
  await tap('Continue')
  await seesHeading('Send money')
  await signOut()
  await button('Log in').waitFor()
  await push('isOpened', { type: 0, message: 'For everybody' })
  await seesHeading('Notifications')
  expect(await readList()).toEqual(['For everybody'])
  expect(await button('Clear all').count()).toBe(0)
  await tap('Back')
  await button('Log in').waitFor()
})

it('lets a message in front keep back neither the proof that the bank asks for, nor what it has done', async () => {
  await app.signIn('retail', '?phone=ios')
  await declineFinger()
  await chooseInMenu('Mails')
  await tap('Write to the bank')
  await fillIn({ To: 'Cards desk', 'Subject (optional)': 'My card', 'Your message': 'Is it there?' })
  // Holds the bank's reply back until the message box is open, then calls answer to let it go. The
  // page below must still move on to the heading, which is looked for among hidden elements too,
  // since an open box can hide what lies under it.
  const answerUnder = async (adapter: AdapterName, heading: string) => {
    const answer = app.bank.holdNext(adapter)
    await submit()
    await push('isInFront', forRetail('Money has come'))
    await messageBox().getByText('Money has come').waitFor()
    answer()
    await page.getByRole('heading', { name: heading, includeHidden: true }).waitFor()
    await tap('Cancel')
  }
  app.bank.challengeNext('MailSendService', 'SMS_OTP')
  await answerUnder('MailSendService', 'Confirm that it is you')
  await fillIn(CODE)
  // The reply to the code is held in the same way. What the bank says about the sent mail must
  // still come up after the message box is cancelled.
  await answerUnder('SMSOTPStepupAuthenticatorService', 'Mails')
  expect(await takeMessage()).toContain(ifTold('on its way'))
})

// Each case gives a user whose sign-in stops at one more question, and the step that answers it.
// The message is opened before that step and may lead to its page only after it.
it.each([
  ['a one-time password', 'stepup', () => fillIn(CODE).then(submit)],
  ['a profile', 'linked', () => tapRow('Green Valley Dairy')],
])('opens no message while the sign-in still asks for %s', async (_step, userId, answer) => {
  await app.signIn(userId, '?phone=android')
  await push('isOpened', { type: 0, message: 'For everybody' })
  await answer()
  await seesHeading('Notifications')
})
