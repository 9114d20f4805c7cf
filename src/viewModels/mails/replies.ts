import { maybe, type Read } from '@/utils/connection/blanks'

export const mailCounts = { inboxUnrdCnt: '', brdCstUnrdCnt: '' }

/** What every list tells of a mail. */
const listed = { mailDate: '', mailSubject: '', mailStatus: '' }
const inboxMail = { mBoxId: '', fromId: '', ...listed }
const sentMail = { mboxId: '', toId: '', ...listed }
const trashMail = { mboxId: '', fromId: '', ...listed }
const broadcast = { mBoxId: '', ...listed }

export const inboxReply = { noMailsMsg: '', deleteMsg: '', inboxMailList: maybe([inboxMail]) }
/** Some banks name the list of sent mails like that of the inbox. */
export const sentReply = {
  noMailsMsg: '',
  inboxMailList: maybe([sentMail]),
  sentList: maybe([sentMail]),
}
export const trashReply = { noMailsMsg: '', trashList: maybe([trashMail]) }
export const broadcastReply = { broadcastList: maybe([broadcast]) }

/** What became of a deletion or of a sent mail. */
export const status = { errorMessage: '', genericErrorMsg: '', deleteMsg: '', successMsg: '' }

/** An opened mail. Each folder names the two ends in its own way. */
export const openedMail = {
  fromId: '',
  fromIdDisplayView: '',
  toId: '',
  toIdDisplayView: '',
  mailSubject: '',
  mailDate: '',
  maildateTime: '',
  mailBody: '',
}

const recipient = { code: '', description: '' }
/** Whom the customer can write to, and for a reply the mail that it answers. */
export const composeReply = {
  toList: maybe([recipient]),
  fromId: '',
  fromIdView: '',
  toIdView: '',
  mailDate: '',
  mailSubject: '',
  mailSubjectRe: '',
  mailBody: '',
}

export type MailCounts = Read<typeof mailCounts>
export type InboxMail = Read<typeof inboxMail>
export type SentMail = Read<typeof sentMail>
export type TrashMail = Read<typeof trashMail>
export type Broadcast = Read<typeof broadcast>
export type OpenedMail = Read<typeof openedMail>
export type Recipient = Read<typeof recipient>
export type ComposeReply = Read<typeof composeReply>
