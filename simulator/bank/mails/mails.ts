/** Mails between customers and the bank's desks, and what the bank tells everybody. */
import dayjs from 'dayjs'
import { Refusal } from '../adapter'
import type { Bank } from '../Bank'
import type { Customer } from '../customers'
import { perBank, perCustomer } from '../state'

/** As the app names them: the inbox, the mails that the customer has sent, and the trash. */
export type FolderId = 'IB' | 'ML' | 'TR'

export interface Mail {
  id: string
  folder: FolderId
  /** The name of a desk or of the customer. */
  from: string
  to: string
  at: Date
  subject: string
  /** As it was sent. Customers' line breaks are written "EOM". */
  text: string
  isUnread: boolean
}

/** Who can be written to, and what their clerks answer. */
export const DESKS = {
  BRANCH: {
    name: 'Palakkad branch',
    answer:
      'We have noted what you wrote. If you need papers from us, they will be ready at the counter from tomorrow. Please bring your passbook.',
  },
  CARDS: {
    name: 'Cards desk',
    answer:
      'We have looked into it, and your card works as before. If you have lost it, please block it in the app at once.',
  },
  LOANS: {
    name: 'Loans desk',
    answer: 'Our loan officer will call you within two working days. Please have your land papers ready.',
  },
  DEPOSITS: {
    name: 'Deposits desk',
    answer: 'We have checked your deposits. They are renewed on their last day unless you tell us not to.',
  },
  APP: {
    name: 'App help',
    answer:
      'Please update the app and try again. If it still happens, write to us what you see on the screen.',
  },
}
export type DeskCode = keyof typeof DESKS

/** Who answers to that name. What no desk has written is the branch's business. */
export const deskOf = (name: string): DeskCode =>
  (Object.keys(DESKS) as DeskCode[]).find(code => DESKS[code].name === name) ?? 'BRANCH'

/** From a customer's mail to its answer. */
export const ANSWER_MINUTES = 2

export const mailboxOf = perCustomer(() => ({
  mails: [] as Mail[],
  /** Mails of the customer that a clerk still has to answer. */
  unanswered: [] as Mail[],
  /** The ids of broadcasts. */
  read: new Set<string>(),
}))

export const broadcastsOf = perBank<{ id: string; at: Date; text: string }[]>(() => [])

const ids = new WeakMap<Customer, number>()

export function deliver(customer: Customer, mail: Omit<Mail, 'id'>): Mail {
  const number = (ids.get(customer) ?? 1000) + 1
  ids.set(customer, number)
  const delivered = { id: String(number), ...mail }
  mailboxOf(customer).mails.push(delivered)
  return delivered
}

/** The latest first. */
export const mailsIn = (customer: Customer, folder: FolderId): Mail[] =>
  mailboxOf(customer)
    .mails.filter(mail => mail.folder === folder)
    .reverse()

export const unreadMails = (customer: Customer): number =>
  mailsIn(customer, 'IB').filter(mail => mail.isUnread).length

export function findMail(customer: Customer, id: string | undefined, folder: FolderId): Mail {
  const found = mailsIn(customer, folder).find(mail => mail.id === id)
  if (!found) throw new Refusal('This mail was not found. It may have been deleted.')
  return found
}

/** A mail that comes again at once, because its reply was lost, is the same one. */
export function sendMail(customer: Customer, to: string, subject: string, text: string): void {
  const isSame = (mail: Mail) =>
    mail.to === to &&
    mail.subject === subject &&
    mail.text === text &&
    dayjs().diff(mail.at, 'minute') < ANSWER_MINUTES
  const { mails, unanswered } = mailboxOf(customer)
  if (mails.some(isSame)) return
  const mail = { from: customer.name, to, at: new Date(), subject, text, isUnread: false }
  unanswered.push(deliver(customer, { ...mail, folder: 'ML' }))
}

/** To the trash, or out of it for good. All of them are there, or nothing is deleted. */
export function deleteMails(customer: Customer, mailIds: string[], folder: FolderId): void {
  const box = mailboxOf(customer)
  const chosen = mailIds.map(id => findMail(customer, id, folder))
  if (folder === 'TR') box.mails = box.mails.filter(mail => !chosen.includes(mail))
  // What is deleted last stands first.
  else {
    box.mails = [...box.mails.filter(mail => !chosen.includes(mail)), ...chosen]
    for (const mail of chosen) mail.folder = 'TR'
  }
}

export const replySubject = (subject: string): string => (/^re: /i.test(subject) ? subject : `Re: ${subject}`)

export function answerMails({ customers }: Bank): void {
  for (const customer of customers) {
    const box = mailboxOf(customer)
    const due = box.unanswered.filter(({ at }) => dayjs().diff(at, 'minute') >= ANSWER_MINUTES)
    box.unanswered = box.unanswered.filter(mail => !due.includes(mail))
    for (const { to, subject } of due) {
      deliver(customer, {
        folder: 'IB',
        from: to,
        to: customer.name,
        at: new Date(),
        subject: replySubject(subject || 'Your mail'),
        text: `Dear ${customer.name},\nthank you for your mail. ${DESKS[deskOf(to)].answer}\n\n${to}, Dravelin Bank`,
        isUnread: true,
      })
    }
  }
}
