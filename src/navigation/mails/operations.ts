/*
 * Supplies the operation behind the send button of a mail. The compose view model chooses the
 * event, and this code either raises it on the page or puts a dialog before it, whose two answers
 * raise events of their own.
 */
import type { ViewModelContext } from '@/viewModels/ViewModel'

export function mailOperations({ root, services, page }: ViewModelContext) {
  return {
    /** Sends the mail that is being written; asks first when it has no subject. */
    mailConfirmBox(): void {
      const { mails } = root
      const event = mails.compose.getSendEvent()
      // Any other event needs no question and is raised at once; the dialog below is for the mail
      // without a subject.
      if (event !== 'onSubjectEmptySendClick') return page.setEvent(event)
      const texts = root.appLiterals.APP.MAILS.CNFRM_PAGE
      services.UIControlsService.showDialogBox(
        texts.TXT_MISSUB,
        texts.TXT1,
        texts.BTN_SEND,
        texts.BTN_CAN,
        () => {
          // Set before the event is raised, so that whatever the event starts already finds the
          // answer recorded.
          mails.compose.isSendClicked = true
          page.setEvent(mails.fromInbox ? 'onReplySendConfirmClick' : 'onSendConfirmClick')
        },
        () => {
          mails.compose.isCancelClicked = true
          page.setEvent('onCancelConfirmClick')
        },
      )
    },
  }
}
