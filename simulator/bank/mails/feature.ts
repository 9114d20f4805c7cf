/*
 * Answers the app's mail requests. Each adapter turns a call into the records the app reads, while
 * folders, ids and desks are kept by the mails module. Lists leave out the text. Opening a mail
 * goes through one shared step that checks its folder and marks it read, which is what lowers the
 * unread count of the menu. Broadcasts belong to the whole bank, so who has read them is kept as a
 * set of ids in each customer's mailbox, not on the broadcast.
 */
import type {
  Broadcast,
  ComposeReply,
  InboxMail,
  MailCounts,
  OpenedMail,
  Recipient,
  SentMail,
  TrashMail,
} from '../../../src/viewModels/mails/replies'
import { Refusal, type Call } from '../adapter'
import { readChoice, readText } from '../answers'
import type { Customer } from '../customers'
import { dateText } from '../dates'
import type { Feature } from '../Feature'
import type { Sent } from '../sparse'
import {
  answerMails,
  broadcastsOf,
  deleteMails,
  deskOf,
  DESKS,
  findMail,
  mailboxOf,
  mailsIn,
  replySubject,
  sendMail,
  unreadMails,
  type DeskCode,
  type FolderId,
  type Mail,
} from './mails'
import { sampleMails } from './samples'

const statusOf = (isUnread: boolean) => (isUnread ? 'U' : 'R')

const listed = (customer: Customer, { at, subject, isUnread }: Mail) => ({
  mailDate: dateText(customer, at),
  mailSubject: subject,
  mailStatus: statusOf(isUnread),
})

/**
 * The ampersand has to go first. Replaced last, it would also catch those just written, and "<"
 * would end as "&amp;lt;" after a single pass.
 */
const escaped = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;')

/** A mail is kept as markup. The app is sent none: all of it is escaped once more. */
const bodyOf = (text: string) => escaped(escaped(text).replaceAll('\n', '<br>'))

const inboxOf = (customer: Customer): Sent<InboxMail>[] =>
  mailsIn(customer, 'IB').map(mail => ({ mBoxId: mail.id, fromId: mail.from, ...listed(customer, mail) }))

/**
 * An empty folder is answered with a message in place of the list, so a reply has one or the
 * other.
 */
const orNothing = <List extends object>(list: unknown[], record: List) =>
  list.length ? [record] : [{ noMailsMsg: 'There are no mails here.' }]

/**
 * The mail has to be in the folder that was asked for, or findMail refuses before anything is
 * marked. What it finds is the stored mail itself, so the mark stays for later lists and counts.
 */
function open({ session, fields }: Call, folder: FolderId): Mail {
  const mail = findMail(session.customer, fields.mailId, folder)
  mail.isUnread = false
  return mail
}

/**
 * The text "a\nb" leaves as "a&lt;br&gt;b". The "EOM" of customers' mails is passed on as it
 * stands.
 */
const textOf = (customer: Customer, { at, subject, text }: Mail): Sent<OpenedMail> => ({
  mailDate: dateText(customer, at),
  mailSubject: subject,
  mailBody: bodyOf(text),
})

const recipients = (): Sent<Recipient>[] =>
  Object.entries(DESKS).map(([code, { name }]) => ({ code, description: name }))

export const mails = {
  adapters: {
    MailMenuService: ({ bank, session: { customer } }): Sent<MailCounts>[] => {
      const { read } = mailboxOf(customer)
      const news = broadcastsOf(bank).filter(({ id }) => !read.has(id))
      return [{ inboxUnrdCnt: String(unreadMails(customer)), brdCstUnrdCnt: String(news.length) }]
    },
    MailInboxService: ({ session: { customer } }) => {
      const inboxMailList = inboxOf(customer)
      return orNothing(inboxMailList, { inboxMailList })
    },
    MailSentService: ({ session: { customer } }) => {
      const sentList = mailsIn(customer, 'ML').map((mail): Sent<SentMail> => ({
        mboxId: mail.id,
        toId: mail.to,
        ...listed(customer, mail),
      }))
      return orNothing(sentList, { sentList })
    },
    MailTrashService: ({ session: { customer } }) => {
      const trashList = mailsIn(customer, 'TR').map((mail): Sent<TrashMail> => ({
        mboxId: mail.id,
        fromId: mail.from,
        ...listed(customer, mail),
      }))
      return orNothing(trashList, { trashList })
    },
    MailBroadcastsService: ({ bank, session: { customer } }) => {
      const { read } = mailboxOf(customer)
      const broadcastList = broadcastsOf(bank).map(({ id, at, text }): Sent<Broadcast> => ({
        mBoxId: id,
        mailDate: dateText(customer, at),
        mailSubject: text,
        mailStatus: statusOf(!read.has(id)),
      }))
      // Broadcasts are kept oldest first and shown latest first. Only the new array made by map is
      // turned round, so the bank's own list keeps its order.
      return [{ broadcastList: broadcastList.reverse() }]
    },

    MailInboxDetailsService: (call): Sent<OpenedMail>[] => {
      const mail = open(call, 'IB')
      return [{ fromId: mail.from, ...textOf(call.session.customer, mail) }]
    },
    MailSentDetailsService: (call): Sent<OpenedMail>[] => {
      const mail = open(call, 'ML')
      return [{ toId: mail.to, ...textOf(call.session.customer, mail) }]
    },
    MailTrashDetailsService: (call): Sent<OpenedMail>[] => {
      const mail = open(call, 'TR')
      // The trash holds received and sent mails alike, so both ends are named here.
      const ends = { fromIdDisplayView: mail.from, toIdDisplayView: mail.to }
      return [{ ...ends, ...textOf(call.session.customer, mail) }]
    },
    MailBroadcastDetailsService: ({ bank, session: { customer }, fields }): Sent<OpenedMail>[] => {
      const broadcast = broadcastsOf(bank).find(({ id }) => id === fields.mailId)
      // Refused before the id is noted, so the set of read ids holds only broadcasts that exist.
      // Opening one twice changes nothing more.
      if (!broadcast) throw new Refusal('This message was not found.')
      mailboxOf(customer).read.add(broadcast.id)
      const { at, text } = broadcast
      return [{ fromId: 'Dravelin Bank', maildateTime: dateText(customer, at), mailSubject: text }]
    },

    MailDeleteService: ({ session: { customer }, fields }) => {
      const folder = readChoice(['IB', 'ML', 'TR'] as const, fields.folderId, 'a folder')
      // "1004,1005" names two mails. One id that is not in the folder, also an empty one after a
      // trailing comma, refuses the whole request.
      const ids = readText(fields.mailIds, 'which mail to delete').split(',')
      deleteMails(customer, ids, folder)
      const what = ids.length > 1 ? 'The mails are' : 'The mail is'
      const deleteMsg = folder === 'TR' ? `${what} deleted for good.` : `${what} in the trash now.`
      // Built after the deletion, so the second record is the inbox as it is now, whichever folder
      // was cleared. Here an empty inbox is sent as an empty list, without the message.
      return [{ deleteMsg }, { inboxMailList: inboxOf(customer) }]
    },

    MailComposeService: ({ session: { customer } }): Sent<ComposeReply>[] => [
      { toList: recipients(), mailDate: dateText(customer) },
    ],
    // Asking for a reply form marks the mail read too. The sender's name is turned back into a
    // desk code, the form in which MailSendService takes the recipient.
    MailReplyService: (call): Sent<ComposeReply>[] => {
      const mail = open(call, 'IB')
      return [
        {
          toList: recipients(),
          fromId: deskOf(mail.from),
          fromIdView: mail.from,
          toIdView: mail.to,
          mailSubjectRe: replySubject(mail.subject),
          ...textOf(call.session.customer, mail),
        },
      ]
    },
    MailSendService: ({ session: { customer }, fields }) => {
      const desk = readChoice(Object.keys(DESKS) as DeskCode[], fields.toId, 'who you are writing to')
      const text = readText(fields.mailText, 'your message')
      const { name } = DESKS[desk]
      // The desk's name is stored, not its code; answerMails finds the desk again by that name. A
      // repeat within ANSWER_MINUTES is not stored twice, yet gets the same success message.
      sendMail(customer, name, fields.subject ?? '', text)
      return [{ successMsg: `Your mail is on its way to: ${name}.` }]
    },
  },
  accessCodes: ['MAILS'],
  optionalMembers: ['inboxUnrdCnt', 'brdCstUnrdCnt', 'mailStatus', 'deleteMsg', 'successMsg'],
  samples: sampleMails,
  catchUp: answerMails,
  stubs({ ask, customer }) {
    // Needs a mail in each folder asked for, as the retail samples have. With an empty folder,
    // reading the id throws.
    const idIn = (folder: FolderId) => ({ mailId: mailsIn(customer, folder)[0]!.id })
    ask('MailInboxDetailsService', idIn('IB'))
    ask('MailSentDetailsService', idIn('ML'))
    ask('MailTrashDetailsService', idIn('TR'))
    // The id that sampleMails gives to the first broadcast.
    ask('MailBroadcastDetailsService', { mailId: 'B1' })
    ask('MailReplyService', idIn('IB'))
    ask('MailSendService', { toId: 'CARDS', subject: 'My card', mailText: 'Is it ready?' })
    // The deletion comes last, since it takes away the newest inbox mail that the requests above
    // open.
    ask('MailDeleteService', { mailIds: idIn('IB').mailId, folderId: 'IB' })
  },
} satisfies Feature
