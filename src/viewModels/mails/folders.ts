import { firstOf, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { ViewModel } from '../ViewModel'
import {
  broadcastReply,
  inboxReply,
  sentReply,
  trashReply,
  type Broadcast,
  type InboxMail,
  type SentMail,
  type TrashMail,
} from './replies'

/** A folder whose mails can be deleted. */
abstract class Folder extends ViewModel {
  /** The reply may bring the inbox as it is now. What is gone leaves its own list at once. */
  initAfterDelete(records?: ResponseRecord[]): void {
    const { mails } = this.context.root
    mails.takeStatus(records)
    if (!mails.isStatusError) this.drop(mails.selectedMailId.split(','))
    const { inboxMailList } = read(inboxReply, records?.[1])
    if (inboxMailList) mails.inbox.inboxList = inboxMailList
    mails.isMailDeleted = true
  }

  protected abstract drop(ids: string[]): void
}

export class Inbox extends Folder {
  /** How many are unread, as the bank writes it. */
  count = ''
  inboxList: InboxMail[] = []

  initInboxPage(records?: ResponseRecord[]): void {
    const { mails, appLiterals } = this.context.root
    const { noMailsMsg, deleteMsg, inboxMailList } = firstOf(records, inboxReply)
    mails.selectedFolderId = 'IB'
    mails.isInboxEmpty = noMailsMsg !== ''
    if (noMailsMsg) mails.successMessage = appLiterals.APP.MAILS.INBOX_PAGE.MSG_NOMAILS
    if (deleteMsg) mails.successMessage = deleteMsg
    this.inboxList = noMailsMsg ? [] : (inboxMailList ?? this.inboxList)
  }

  clear(): void {
    this.count = ''
    this.inboxList = []
  }

  protected drop(ids: string[]): void {
    this.inboxList = this.inboxList.filter(({ mBoxId }) => !ids.includes(mBoxId))
  }
}

abstract class OtherFolder<Mail extends { mboxId: string }> extends Folder {
  list: Mail[] = []

  /** Shows what a reply has brought. Without a list or a word that there is none, what was there stays. */
  protected fill(folderId: 'ML' | 'TR', noMailsMsg: string, list: Mail[] | undefined): void {
    const { mails } = this.context.root
    mails.selectedFolderId = folderId
    if (noMailsMsg) mails.successMessage = noMailsMsg
    this.list = noMailsMsg ? [] : (list ?? this.list)
  }

  protected drop(ids: string[]): void {
    this.list = this.list.filter(({ mboxId }) => !ids.includes(mboxId))
  }
}

export class Sent extends OtherFolder<SentMail> {
  isSentEmpty = false

  initListPage(records?: ResponseRecord[]): void {
    const { noMailsMsg, inboxMailList, sentList } = firstOf(records, sentReply)
    this.isSentEmpty = noMailsMsg !== ''
    this.fill('ML', noMailsMsg, inboxMailList ?? sentList)
  }
}

export class Trash extends OtherFolder<TrashMail> {
  isTrashEmpty = false

  initListPage(records?: ResponseRecord[]): void {
    const { noMailsMsg, trashList } = firstOf(records, trashReply)
    this.isTrashEmpty = noMailsMsg !== ''
    this.fill('TR', noMailsMsg, trashList)
  }

  prepareForDeleteAll(): void {
    const ids = this.list.map(({ mboxId }) => mboxId)
    this.context.root.mails.selectedMailId = ids.filter(id => id !== '').join(',')
  }
}

/** What the bank tells all its customers. */
export class Broadcasts extends ViewModel {
  list: Broadcast[] = []

  initListPage(records?: ResponseRecord[]): void {
    this.list = firstOf(records, broadcastReply).broadcastList ?? this.list
  }
}
