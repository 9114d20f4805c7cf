/*
 * Follows mails from the server's records to what the pages show, and back to what is sent. Every
 * test starts from a fresh context with the common and mails features, then calls the page
 * initialisers with made-up records in the order in which a customer would meet them. The reading,
 * composing and trash parts hang together through the shared mails object, which holds the chosen
 * mail and the outcome of the last request.
 */
import { beforeEach, expect, it } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import type { ResponseRecord } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'
import type { Mails, MailFolder } from './mails'

let root: RootScope
let mails: Mails
beforeEach(async () => {
  ;({ root } = await startedContext(['common', 'mails']))
  ;({ mails } = root)
})

/**
 * Two levels of escaping are undone and no third: &amp;lt; ends as <, but &amp;amp;gt; as &gt;.
 * Brackets that appear after the first level count as markup, so br gives a line break and the p
 * loses its brackets.
 */
const BODY = '&lt;p&gt;Hello,&lt;br /&gt;a stamp; 5 &amp;lt; 6 &amp; &amp;amp;gt; EOM'
const ANSWERED = {
  toList: [{ code: 'Cards desk', description: 'Cards' }],
  fromId: 'Loans desk',
  fromIdView: 'Loans',
  toIdView: 'Meera',
  mailDate: '03-03-2025',
  mailSubject: 'Pump',
  mailSubjectRe: 'Re: Pump',
  mailBody: 'Yes.&lt;br&gt;Come by.',
}

// EOM becomes a line break in the Sent and Trash rows, while the one that ends the Inbox row stays
// as text. A broadcast shows its subject as the body.
it.each<[MailFolder, ResponseRecord, body: string, folderId: string]>([
  ['Inbox', { mailBody: BODY }, 'pHello,\na stamp; 5 < 6 & &gt; EOM', 'IB'],
  ['Sent', { mailBody: 'OneEOMtwo' }, 'One\r\ntwo', 'ML'],
  ['Trash', { mailBody: 'One&lt;br&gt;twoEOMthree' }, 'One\ntwo\r\nthree', 'TR'],
  ['Broadcast', { mailSubject: 'We are open.' }, 'We are open.', ''],
])('shows a mail of %s as text with its lines', (folder, mail, body, folderId) => {
  mails.chooseMail('7', folder)
  mails.initDetailsPage([mail])
  expect([mails.mailBody, mails.selectedFolderId]).toEqual([body, folderId])
})

it.each([
  ['0', 0],
  ['4', 4],
  ['many', NaN],
  [undefined, NaN],
])('reads %s unread broadcasts as %s', (brdCstUnrdCnt, count) => {
  // A missing or unreadable count gives NaN and not 0, so it can be told from having no unread
  // broadcasts. toBe compares with Object.is, which takes NaN as equal to itself.
  mails.initLandingPage([{ brdCstUnrdCnt }])
  expect(mails.broadcastCount).toBe(count)
})

it('quotes the answered mail, keeps a reply that did not go out, and begins the next one anew', () => {
  const { compose } = mails
  mails.fromInbox = true
  compose.initComposePage([ANSWERED])
  expect(compose).toMatchObject({
    toId: 'Loans desk',
    toName: 'Loans',
    subject: 'Re: Pump',
    toList: ANSWERED.toList,
    isBegun: false,
  })
  // The quote names the plain subject 'Pump', whereas the subject field takes 'Re: Pump'.
  expect(compose.typedText).toBe(
    ' \n\n\n------------------\nFrom: Loans\nSent: 03-03-2025\nTo: Meera\nSubject: Pump\n\nYes.\nCome by.',
  )

  compose.typedText = 'I will.\nMeera'
  compose.onClickSend()
  expect([compose.mailText, compose.getSendEvent()]).toEqual(['I will.EOMMeera', 'onReplySendClick'])
  // An answer without records counts as a failure, just like one with an errorMessage.
  compose.initAfterSend()
  expect(compose.getSendOKEvent()).toBe('onErrorClick')
  compose.initAfterSend([{ errorMessage: 'The desk is closed.' }])
  expect([mails.successMessage, compose.getSendOKEvent()]).toEqual(['The desk is closed.', 'onErrorClick'])
  // Coming back with an error record keeps the typed text, the addressee and the date, so the
  // customer can send again.
  compose.initComposePage([{ errorMessage: 'The desk is closed.' }])
  expect(compose).toMatchObject({
    typedText: 'I will.\nMeera',
    toId: 'Loans desk',
    date: '03-03-2025',
    isBegun: true,
  })

  // A record without an errorMessage is a success: the text is emptied, and the app's own wording
  // stands in for a message.
  compose.initAfterSend([{}])
  expect([mails.successMessage, compose.getSendOKEvent(), compose.mailText]).toEqual([
    root.appLiterals.APP.COMMON.MSG.SUCCESS,
    'onSendOKClick',
    '',
  ])
  compose.subject = 'A pump'
  expect(compose.isBegun).toBe(true)
  // The draft counts as begun through its subject alone, yet the next answered mail still brings
  // its quote.
  compose.initComposePage([ANSWERED])
  expect(compose.typedText).toContain('Come by.')
})

it.each([
  [[{}], []],
  [[ANSWERED], ['mails.compose.toId']],
])('asks whom to write to only where there is a choice', (records, missing) => {
  // fromInbox is not set here, so ANSWERED offers its toList but fills in no addressee. Without
  // such a list nothing is reported missing.
  mails.compose.initComposePage(records)
  mails.compose.typedText = 'Hello'
  expect(mails.compose.missingFields()).toEqual(missing)
})

it('deletes all that is in the trash, and tells a failure from a success', () => {
  const trashList = ['3', '1', '2'].map(mboxId => ({ mboxId }))
  mails.trash.initListPage([{ trashList }])
  mails.chooseMail('1', 'Trash')
  // Preparing must come before beginDeletion. It replaces the single mail chosen above with the
  // ids of the whole list, joined in list order.
  mails.trash.prepareForDeleteAll()
  mails.beginDeletion()
  expect(mails.selectedMailId).toBe('3,1,2')
  mails.trash.initAfterDelete([{ errorMessage: 'Not now.' }])
  expect([mails.isStatusError, mails.trash.list.length]).toEqual([true, 3])
  // The first record carries the outcome and the second the new inbox. The trash is emptied on
  // success, while the failure above left its three mails.
  mails.trash.initAfterDelete([{ deleteMsg: 'Gone.' }, { inboxMailList: [{ mBoxId: '9' }] }])
  expect([mails.isStatusError, mails.successMessage, mails.trash.list]).toEqual([false, 'Gone.', []])
  expect(mails.inbox.inboxList).toMatchObject([{ mBoxId: '9' }])
})
