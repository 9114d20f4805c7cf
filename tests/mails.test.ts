/*
 * Drives the bank's mail pages and checks the outcome both on the page and in the simulator's
 * mailbox. The tests share one app, sign in through it, and call app.bank.failNext just before a
 * step that should meet a failure. One test follows a mail from the form to the clerk's answer and
 * the reply to that, another takes a mail into the trash and out of the bank, and the last repeats
 * the swipe in Arabic. Steps within a test build on one another, so their order matters.
 */
import { expect, it } from 'vitest'
import { mailboxOf, mailsIn } from '../simulator/bank/mails/mails'
import { ifTold, useApp } from './app'
import { page, pressBackKey, swipe } from './phone'
import {
  button,
  chooseInMenu,
  field,
  fillIn,
  main,
  messageBox,
  readList,
  readPage,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

async function openMails(userId?: string): Promise<void> {
  await app.signIn(userId)
  await chooseInMenu('Mails')
  await seesHeading('Mails')
}

/**
 * The numbers are horizontal positions on the page: 300 to 100 moves to the left, 60 to 260 to the
 * right.
 */
async function swipeRow(words: string, from: number, to: number): Promise<void> {
  const row = main().getByRole('button', { name: words })
  // A trial click runs Playwright's checks without clicking, so the row is in view and steady
  // before it is measured. The swipe knows bare coordinates and would miss a row that still moves.
  await row.click({ trial: true })
  const { y, height } = (await row.boundingBox())!
  await swipe(from, to, y + height / 2)
}

/** Lets the time pass that clerks need for an answer. */
function letClerksAnswer(): void {
  // Dated to 1970, the waiting mails look decades old, so the clock itself need not move.
  for (const mail of mailboxOf(app.customer()).unanswered) mail.at = new Date(0)
}

it('writes to the bank, loses nothing when sending fails, and answers the clerk', async () => {
  await openMails()
  await tap('Write to the bank')
  await fillIn({ 'Subject (optional)': 'My card' })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  expect(await field('Subject (optional)').inputValue()).toBe('My card')

  // Holds characters that markup could swallow, and a line break, which the bank stores as EOM:
  // "?\nMeera" is kept as "?EOMMeera".
  const text = 'Is my limit < 500 & <fixed>?\nMeera'
  await fillIn({ To: 'Cards desk', 'Subject (optional)': '', 'Your message': text })
  await submit()
  await messageBox().waitFor()
  // The empty subject has brought up a question. The first back key closes it; the second, with no
  // box open, asks before leaving, and "No" keeps the form.
  await pressBackKey()
  await messageBox().waitFor({ state: 'detached' })
  await pressBackKey()
  await messageBox().getByRole('button', { name: 'No' }).click()
  await messageBox().waitFor({ state: 'detached' })
  for (const failure of ['businessError', 'dropped', 'replyLost'] as const) {
    // Checked at the start of a round, so the first round covers the back key and the later ones
    // the failure before them.
    expect([await field('Your message').inputValue(), await field('To').inputValue()]).toEqual([
      text,
      'CARDS',
    ])
    await fillIn({ 'Subject (optional)': 'My card' })
    app.bank.failNext('MailSendService', failure)
    await submit()
    await takeMessage()
  }
  await submit()
  expect(await takeMessage()).toContain(ifTold('on its way'))
  await seesHeading('Mails')
  // Four submits lie behind this, one of them with its reply lost. On an array toMatchObject
  // compares the length too, so exactly one mail may have come of them.
  const sent = mailsIn(app.customer(), 'ML').filter(mail => mail.subject === 'My card')
  expect(sent).toMatchObject([{ to: 'Cards desk', text: 'Is my limit < 500 & <fixed>?EOMMeera' }])
  await tapRow('Sent')
  await tapRow('My card')
  await sees(text)
  await tap('Back')
  await tap('Back')

  // Has to come after the sending, since it ages the mails that are waiting at this moment, and
  // before the inbox is opened.
  letClerksAnswer()
  await tapRow('Inbox')
  await tapRow('Re: My card')
  await sees('thank you for your mail')
  await tap('Reply')
  await seesHeading('Reply')
  expect(await field('To').inputValue()).toBe('Cards desk')
  expect(await field('Your message').inputValue()).toMatch(
    /-{18}\nFrom: Cards desk\n[^]*Dear Meera Pillai,\n/,
  )
  // An empty subject raises the question again: "Cancel" must keep the text, "Send" must send it
  // as it is.
  await fillIn({ 'Subject (optional)': '', 'Your message': 'Thank you' })
  await submit()
  await messageBox().getByRole('button', { name: 'Cancel' }).click()
  await messageBox().waitFor({ state: 'detached' })
  expect(await field('Your message').inputValue()).toBe('Thank you')
  await seesHeading('Reply')
  await submit()
  await messageBox().getByRole('button', { name: 'Send' }).click()
  // The question just answered was a box as well, so the wait goes by the words of the
  // confirmation.
  await messageBox()
    .filter({ hasText: ifTold('on its way') })
    .waitFor()
  await takeMessage()
  await seesHeading('Mails')
  expect(mailsIn(app.customer(), 'ML')[0]).toMatchObject({ to: 'Cards desk', subject: '', text: 'Thank you' })
  await tap('Write to the bank')
  await seesHeading('New mail')
  expect([await field('To').inputValue(), await field('Your message').inputValue()]).toEqual(['', ''])
})

it('deletes mails with a swipe or a button, and empties the trash', async () => {
  await openMails('company')
  await tapRow('News from the bank')
  await tapRow('Nobody from the bank')
  await sees('by SMS or by mail')
  await tap('Back')
  await tap('Back')
  await tapRow('Inbox')
  app.bank.failNext('MailDeleteService', 'dropped')
  await swipeRow('Cash for the wages', 300, 100)
  await takeMessage()
  // The delete was dropped on its way, so the row must still be there.
  expect(await readList()).toEqual(['Palakkad branch'])
  await tapRow('Cash for the wages')
  await tap('Delete')
  expect(await takeMessage()).toContain(ifTold('in the trash'))
  // The inbox is empty now, and leads back by itself.
  await seesHeading('Mails')

  await tapRow('Trash')
  await tapRow('Cash for the wages')
  await sees('one day before')
  await tap('Back')
  await tap('Empty the trash')
  expect(await takeMessage()).toContain(ifTold('for good'))
  await seesHeading('Mails')
  expect(mailboxOf(app.customer('company')).mails).toEqual([])
  await tapRow('Trash')
  expect(await takeMessage()).toContain('no mails')
  await button('Write to the bank').waitFor()
  expect(await readPage()).toContain(`Inbox${ifTold(' (0)')}`)
})

it('deletes with a swipe to the right in Arabic', async () => {
  await app.takePhone('ar')
  await app.signIn()
  await tap('القائمة')
  await page.getByRole('dialog').getByRole('button', { name: 'الرسائل', exact: true }).click()
  await tapRow('البريد المرسل')
  // In a right-to-left layout the gesture is mirrored, so this one runs to the right.
  await swipeRow('Loan for a pump', 60, 260)
  await messageBox()
    .filter({ hasText: ifTold('in the trash') })
    .waitFor()
  expect(mailsIn(app.customer(), 'TR')[0]).toMatchObject({ subject: 'Loan for a pump' })
})
