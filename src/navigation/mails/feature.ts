/*
 * Registers the mail feature: `Mails` is supplied under `ofJourney`, and `mailOperations` adds the
 * question asked before a mail without a subject is sent. The event marks are keyed by page first,
 * so an event raised on several pages needs its mark under each of them: `InboxMailDelete` stands
 * under both the inbox and the details page. Sending and deleting are marked as changes.
 */
import { mailOperations } from './operations'
import { Mails } from '@/viewModels/mails'
import type { Feature } from '../Feature'

export default {
  ofJourney: { mails: Mails },
  operations: mailOperations,
  events: {
    MailsInboxPage: { InboxMailDelete: { changes: true } },
    MailsSentListPage: { SentMailDelete: { changes: true } },
    MailsTrashListPage: { onDeleteClick: { changes: true }, onDeleteAllClick: { changes: true } },
    MailsDetailsPage: {
      InboxMailDelete: { changes: true },
      SentMailDelete: { changes: true },
      TrashMailDelete: { changes: true },
    },
    MailsComposePage: {
      onSendClick: { changes: true },
      onReplySendClick: { changes: true },
      onSendConfirmClick: { changes: true },
      onReplySendConfirmClick: { changes: true },
    },
    MailsConfirmationPage: { onSendClick: { changes: true }, onReplySendClick: { changes: true } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
