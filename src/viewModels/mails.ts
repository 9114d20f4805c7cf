import { firstOf, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { Compose } from './mails/Compose'
import { Broadcasts, Inbox, Sent, Trash } from './mails/folders'
import { readBody, readSentBody } from './mails/mailText'
import { mailCounts, openedMail, status } from './mails/replies'
import { withValues } from './ViewModel'

const noMail = () => ({
  /** The last deletion or mail came to nothing. */
  isStatusError: false,
  /** The mail being written answers one from the inbox. */
  fromInbox: false,
  isInboxEmpty: false,
  /** The bank has answered a deletion, and the customer hasn't been told yet. */
  isMailDeleted: false,
  /** The list that comes next takes the reply for that of a deletion. */
  isDeleteClicked: false,
  /** Of the mail that is opened or deleted; all those of the trash, joined by commas, when that is emptied. */
  selectedMailId: '',
  selectedFolderId: '' as 'IB' | 'ML' | 'TR' | '',
  mailFromId: '',
  mailToId: '',
  mailBody: '',
  mailDate: '',
  mailSubject: '',
})

export type MailFolder = 'Inbox' | 'Sent' | 'Trash' | 'Broadcast'

/** Mails between the customer and the bank. */
export class Mails extends withValues(noMail) {
  /** Unread ones. */
  broadcastCount: number | '' = ''
  /** What became of the last deletion or mail, or why a list is empty. */
  successMessage = ''
  /** Where the opened mail lies. */
  detailType: MailFolder | '' = ''

  inbox: Inbox = new Inbox(this.context)
  sent: Sent = new Sent(this.context)
  trash: Trash = new Trash(this.context)
  broadcast: Broadcasts = new Broadcasts(this.context)
  compose: Compose = new Compose(this.context)

  initLandingPage(records?: ResponseRecord[]): void {
    const { inboxUnrdCnt, brdCstUnrdCnt } = firstOf(records, mailCounts)
    this.inbox.count = inboxUnrdCnt
    this.broadcastCount = parseInt(brdCstUnrdCnt, 10)
  }

  /** The menu opens: a folder whose list the next reply leaves out is not shown as it was. */
  clearData(): void {
    Object.assign(this, noMail())
    this.inbox.clear()
    for (const folder of [this.sent, this.trash, this.broadcast]) folder.list = []
  }

  /** Names the mail that the next event opens. */
  chooseMail(id: string, folder: MailFolder): void {
    this.selectedMailId = id
    this.detailType = folder
  }

  /** Names the mail that the next event deletes. */
  beginDeletion(id = this.selectedMailId): void {
    this.selectedMailId = id
    this.isDeleteClicked = true
  }

  initDetailsPage(records?: ResponseRecord[]): void {
    const mail = firstOf(records, openedMail)
    if (this.detailType === 'Broadcast') {
      this.mailFromId = mail.fromId
      this.mailDate = mail.maildateTime
      this.mailBody = mail.mailSubject
      return
    }
    this.mailSubject = mail.mailSubject
    this.mailDate = mail.mailDate
    if (this.detailType === 'Inbox') {
      this.mailFromId = mail.fromId
      this.mailBody = readBody(mail.mailBody)
      this.selectedFolderId = 'IB'
    } else if (this.detailType === 'Sent') {
      this.mailToId = mail.toId
      this.mailBody = readSentBody(mail.mailBody)
      this.selectedFolderId = 'ML'
    } else {
      this.mailFromId = mail.fromIdDisplayView
      this.mailToId = mail.toIdDisplayView
      this.mailBody = readSentBody(mail.mailBody)
      this.selectedFolderId = 'TR'
    }
  }

  /** The event that leads from an opened mail back to its list. */
  setBackPageName(folder: string): string | undefined {
    if (folder === 'Sent') return 'MailsSentList'
    if (folder === 'Trash') return 'MailsTrashList'
    if (folder === 'Broadcast') return 'MailsBroadcastList'
    return undefined
  }

  /** The event that deletes an opened mail. */
  setDeletePageName(folder: string): string | undefined {
    if (folder === 'Inbox') return 'InboxMailDelete'
    if (folder === 'Sent') return 'SentMailDelete'
    if (folder === 'Trash') return 'TrashMailDelete'
    return undefined
  }

  /** Reads what became of a deletion or of a mail. Nobody knows when no record has come. */
  takeStatus([record]: ResponseRecord[] = []): void {
    const { COMMON, ERROR_MESSAGE } = this.context.root.appLiterals.APP
    const told = read(status, record ?? { errorMessage: ERROR_MESSAGE.CON_LOST })
    const error = told.errorMessage || told.genericErrorMsg
    this.isStatusError = error !== ''
    this.successMessage = error || told.deleteMsg || told.successMsg || COMMON.MSG.SUCCESS
  }

  /** Tells the customer what became of the last deletion or mail. */
  tellStatus(): void {
    const { root } = this.context
    if (this.isStatusError) root.showErrorPopup(this.successMessage)
    else root.showAlert(this.successMessage)
  }
}
