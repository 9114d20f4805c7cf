/*
 * Fills a new bank with mails for two customers and with broadcasts for everybody. Ages are given
 * in days and counted back from the moment of the call, so the samples look equally recent
 * whenever the bank is made. They go in through deliver and not sendMail, so a sent sample is not
 * queued for a clerk's answer.
 */
import dayjs from 'dayjs'
import type { Bank } from '../Bank'
import { broadcastsOf, deliver, type FolderId } from './mails'

type Sample = [folder: FolderId, daysAgo: number, desk: string, subject: string, text: string]

/**
 * By user id, and oldest first within each customer. Folders are shown in reverse order of
 * delivery and not sorted by date, so a new sample has to be put in its place by age.
 */
const MAILS: Record<string, Sample[]> = {
  retail: [
    [
      'TR',
      40,
      'Palakkad branch',
      'Closed on Onam',
      'Dear customer,\nour branch is closed on the two days of Onam. The cash machine at the gate works as usual.',
    ],
    [
      'IB',
      21,
      'Deposits desk',
      'Your deposit “School fees”',
      'Dear Meera Pillai,\nyour deposit “School fees” is paid out next month.\n\nWould you like to renew it? Please tell us in the app or at the counter.',
    ],
    [
      'ML',
      9,
      'Loans desk',
      'Loan for a pump',
      'Good morning,EOMthe old pump at our well has broken down. Can I get a loan of 40,000 rupees for a new one?EOMEOMMeera Pillai',
    ],
    [
      'IB',
      8,
      'Loans desk',
      'Re: Loan for a pump',
      'Dear Meera Pillai,\nyes, for a pump we lend up to 60,000 rupees, to be paid back after the harvest.\n\nPlease bring to the branch:\n- the offer of your dealer\n- your land tax receipt\n- your passbook\n\nLatha Nair, loans desk',
    ],
    [
      'IB',
      1,
      'Cards desk',
      'Your new card is here',
      'Dear Meera Pillai,\nyour new debit card lies ready at the Palakkad branch. Please collect it within 30 days, and bring a proof of who you are.',
    ],
  ],
  company: [
    [
      'IB',
      3,
      'Palakkad branch',
      'Cash for the wages',
      'Dear customer,\nplease order cash of more than 50,000 rupees one day before you need it.',
    ],
  ],
}

/**
 * Oldest first as well. The position also gives the id, so one inserted at the front would shift
 * the ids of all the others.
 */
const BROADCASTS = [
  [30, 'The cash machine in Nemmara has moved: it is now beside the milk society.'],
  [12, 'During the harvest our branches are open until 6 pm, also on Saturdays.'],
  [
    2,
    'Nobody from the bank ever asks for your PIN, your password or an OTP: not by phone, by SMS or by mail. Whoever asks for them is a cheat.',
  ],
] as const

const daysBack = (days: number) => dayjs().subtract(days, 'day').toDate()

export function sampleMails(bank: Bank): void {
  for (const [userId, mails] of Object.entries(MAILS)) {
    const customer = bank.customer(userId)
    for (const [folder, daysAgo, desk, subject, text] of mails) {
      // The desk of a sample is the recipient of a sent mail and the sender of any other.
      const isOwn = folder === 'ML'
      // Only inbox mails younger than ten days start unread: for "retail" those of 8 and 1 days
      // ago, but not the one of 21.
      deliver(customer, {
        folder,
        from: isOwn ? customer.name : desk,
        to: isOwn ? desk : customer.name,
        at: daysBack(daysAgo),
        subject,
        text,
        isUnread: folder === 'IB' && daysAgo < 10,
      })
    }
  }
  // The second parameter is the position, so the ids run from B1 to B3; the date goes into the
  // field of the same name.
  const broadcasts = BROADCASTS.map(([daysAgo, text], at) => ({
    id: `B${at + 1}`,
    at: daysBack(daysAgo),
    text,
  }))
  broadcastsOf(bank).push(...broadcasts)
}
