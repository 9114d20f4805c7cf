/*
 * Runs the mail adapters against a new bank in each test: sending and answering, deleting in two
 * steps, and refusals. The clock is held still, so a clerk's answer comes only when a test moves
 * the time on and calls answerMails itself.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import { Bank } from '../Bank'
import { mails } from './feature'
import { ANSWER_MINUTES, answerMails, unreadMails } from './mails'

// Months count from zero: this is 31 January 2026, ten o'clock local time.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 0, 31, 10) }))
afterEach(() => void vi.useRealTimers())

function signedIn(userId = 'retail') {
  const bank = new Bank()
  const customer = bank.customer(userId)
  return { bank, customer, ask: askAs(bank, customer, mails.adapters) }
}

const passMinutes = (minutes: number) => vi.setSystemTime(Date.now() + minutes * 60_000)

it('has a clerk answer each mail once, some time later, also when its reply was lost', () => {
  const { bank, customer, ask } = signedIn('everything')
  expect(ask('MailInboxService')).toMatchObject([{ noMailsMsg: expect.any(String) }])
  const mail = { toId: 'CARDS', subject: 'My card', mailText: 'Is it <ready>?EOMNisha' }
  ask('MailSendService', mail)
  // Same desk, subject and text with no time passed, so sendMail takes it for a repeat and stores
  // nothing.
  ask('MailSendService', mail)
  answerMails(bank)
  expect(unreadMails(customer)).toBe(0)
  // Exactly ANSWER_MINUTES have passed now, which is already enough for the mail to be due.
  passMinutes(ANSWER_MINUTES)
  answerMails(bank)
  // The first run took the mail off the unanswered list, so this one finds nothing to answer.
  answerMails(bank)

  const [{ inboxMailList }] = ask('MailInboxService') as [{ inboxMailList: { mBoxId: string }[] }]
  expect(inboxMailList).toMatchObject([{ fromId: 'Cards desk', mailSubject: 'Re: My card', mailStatus: 'U' }])
  const mailId = inboxMailList[0]!.mBoxId
  expect(ask('MailReplyService', { mailId })).toMatchObject([
    { mailSubjectRe: 'Re: My card', fromId: 'CARDS', fromIdView: 'Cards desk' },
  ])
  // The reply form above has opened the mail, and so marked it read.
  expect(unreadMails(customer)).toBe(0)
  const [{ sentList }] = ask('MailSentService') as [{ sentList: { mboxId: string }[] }]
  expect(sentList).toHaveLength(1)
  expect(ask('MailSentDetailsService', { mailId: sentList[0]!.mboxId })).toMatchObject([
    { mailBody: 'Is it &amp;lt;ready&amp;gt;?EOMNisha' },
  ])
})

it('moves mails to the trash, and out of it for good', () => {
  const { ask } = signedIn()
  const ids = () => {
    // An emptied trash is answered with a message and no list, hence the default.
    const [{ trashList = [] }] = ask('MailTrashService') as [{ trashList?: { mboxId: string }[] }]
    return trashList.map(({ mboxId }) => mboxId)
  }
  const [{ inboxMailList }] = ask('MailInboxService') as [{ inboxMailList: { mBoxId: string }[] }]
  const [first, ...others] = inboxMailList
  const [, inbox] = ask('MailDeleteService', { mailIds: first!.mBoxId, folderId: 'IB' })
  expect(inbox).toEqual({ inboxMailList: others })
  // The mail deleted last stands first, though it may be newer or older than the others.
  expect(ids()[0]).toBe(first!.mBoxId)
  // Ids start at 1001, so "0" is never found. All ids are looked up before anything is removed,
  // and both mails stay: the sample and the one just deleted.
  expect(() => ask('MailDeleteService', { mailIds: `${ids().join()},0`, folderId: 'TR' })).toThrow(
    'not found',
  )
  expect(ids()).toHaveLength(2)
  ask('MailDeleteService', { mailIds: ids().join(), folderId: 'TR' })
  expect(ids()).toEqual([])
})

it.each([
  [{ mailText: ' ' }, 'your message'],
  [{ toId: 'Nobody' }, 'who you are writing to'],
])('refuses %o', (fields, reason) => {
  const { ask } = signedIn()
  expect(() => ask('MailSendService', { toId: 'CARDS', mailText: 'Hello', ...fields })).toThrow(reason)
})
