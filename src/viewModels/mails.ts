import { ViewModel } from './ViewModel'

export class Mails extends ViewModel {
  /** The mail being written answers one from the inbox. */
  fromInbox = false
  compose = {
    subject: '',
    isSendClicked: false,
    isCancelClicked: false,
    getSendEvent: (): string => {
      if (!this.compose.subject) return 'onSubjectEmptySendClick'
      this.compose.isSendClicked = true
      return this.fromInbox ? 'onReplySendClick' : 'onSendClick'
    },
  }
}
