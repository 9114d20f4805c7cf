import { firstOf } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import { withValues } from '../ViewModel'
import { readBody, textToSend } from './mailText'
import { composeReply, type ComposeReply, type Recipient } from './replies'

const QUOTE_LINE = '-'.repeat(18)

const nothingWritten = () => ({
  /** Whom the customer can write to. */
  toList: [] as Recipient[],
  /** The chosen one's code; for a reply that of who has written the mail that it answers. */
  toId: undefined as string | undefined,
  /** What the customer knows that one by, who then stays. */
  toName: '',
  /** Of the mail that is answered, otherwise today's. */
  date: '',
  subject: '',
  typedText: '',
  /** What stood there before the customer wrote anything. */
  quotedText: '',
  /** The page that comes next takes the reply for that of a sent mail. */
  isSendClicked: false,
  /** The mail was not sent: the page that comes next keeps what was typed. */
  isCancelClicked: false,
})

/** The mail that is being written. */
export class Compose extends withValues(nothingWritten) {
  /** The bank has answered, and the customer hasn't been told yet. */
  isMailSent = false

  /** What was typed, as the bank's mail service takes it. */
  get mailText(): string {
    return textToSend(this.typedText)
  }

  /** Whether the customer has written something that would be lost. */
  get isBegun(): boolean {
    const hasOwnSubject = !this.quotedText && this.subject.trim() !== ''
    return hasOwnSubject || this.typedText.trim() !== this.quotedText.trim()
  }

  initComposePage(records?: ResponseRecord[]): void {
    const reply = firstOf(records, composeReply)
    const isFreshReply = this.context.root.mails.fromInbox && !this.isCancelClicked
    this.isCancelClicked = false
    this.toList = reply.toList ?? this.toList
    if (!tellsOfError(records?.[0])) this.date = reply.mailDate
    if (!isFreshReply) return
    this.toId = reply.fromId
    const { description } = this.toList.find(({ code }) => code === reply.fromId) ?? {}
    this.toName = description || reply.fromIdView || reply.fromId
    this.subject = reply.mailSubjectRe
    this.typedText = this.quotedText = this.quote(reply)
  }

  /** The fields without which there is nothing to send. A bank with a single mailbox names nobody to choose. */
  missingFields(): string[] {
    return Object.entries({ ...(this.toList.length && { toId: this.toId }), mailText: this.typedText })
      .filter(([, value]) => !value?.trim())
      .map(([field]) => `mails.compose.${field}`)
  }

  onClickSend(): void {
    this.isCancelClicked = false
  }

  getSendEvent(): string {
    if (!this.subject) return 'onSubjectEmptySendClick'
    this.isSendClicked = true
    return this.context.root.mails.fromInbox ? 'onReplySendClick' : 'onSendClick'
  }

  initAfterSend(records?: ResponseRecord[]): void {
    const { mails } = this.context.root
    mails.takeStatus(records)
    if (mails.isStatusError) this.isCancelClicked = true
    // Gone, so that it isn't sent again from here.
    else Object.assign(this, nothingWritten(), { toList: this.toList })
    this.isMailSent = true
  }

  getSendOKEvent(): string {
    return this.context.root.mails.isStatusError ? 'onErrorClick' : 'onSendOKClick'
  }

  clear(): void {
    Object.assign(this, nothingWritten())
  }

  private quote({ fromIdView, mailDate, toIdView, mailSubject, mailBody }: ComposeReply): string {
    const texts = this.context.root.appLiterals.APP.MAILS.COMP_PAGE
    return [
      ' \n\n',
      QUOTE_LINE,
      texts.TXT_FROM + fromIdView,
      texts.TXT_SENT + mailDate,
      texts.TXT_TO + toIdView,
      `${texts.TXT_SUBJECT}${mailSubject}\n`,
      readBody(mailBody),
    ].join('\n')
  }
}
