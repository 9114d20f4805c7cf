import dayjs from 'dayjs'
import { read } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import { asksToAuthorise } from '../corpInit'
import { authoriseInDialog } from '../forms'
import { subject } from '../subjects'
import { businessDay, type ViewModelContext } from '../ViewModel'
import { paymentResult } from './billReplies'

const values = (context: ViewModelContext) => ({
  /** What the last payment came to, for its result page. */
  message: '',
  status: '',
  defaultValues: {
    /** The earliest day of a payment, and the latest that can be searched for. */
    minDate: businessDay(context),
    /** The day of the last result: "05/03/2025". */
    fullDate: '',
  },
  /** The chosen account holds more than the bill comes to. */
  balcheck: false,
  /** For a bank's own workflow: the reply that is authorised in a dialog. */
  confirmResponse: '' as EngineReply | '',
  /** For a bank's own workflow: a biller of the network is never paid without its bill. */
  adhocPayment: false,
})

/** What all payments over the network end with. */
export class Payments extends subject({ values }) {
  /**
   * Has a reply that asks for proofs or approvers authorised in a dialog, whose title says what for. With any other it
   * goes on at once.
   */
  authoriseIfAsked(reply: EngineReply, title: string, onOk: () => void): void {
    if (asksToAuthorise(reply)) this.authorise(reply, onOk, title)
    else onOk()
  }

  /** Has a reply authorised in a dialog, and keeps it meanwhile. */
  authorise(reply: EngineReply | undefined, onOk: () => void, title?: string): void {
    this.confirmResponse = reply ?? ''
    authoriseInDialog(this.context, reply, onOk, () => (this.confirmResponse = ''), title)
  }

  /** Keeps what a reply says of a payment. Answers its reference and the number of the bill, when it names both. */
  takePayment(reply: EngineReply): { txnRefId: string; invoiceNo: string } {
    const [first] = reply.responsesList ?? []
    const { successMessage, status, txnRefId, invoiceNo } = read(paymentResult, first)
    this.message = tellsOfError(first) ? read({ errorMessage: '' }, first).errorMessage : successMessage
    this.status = status
    this.defaultValues.fullDate = dayjs(this.context.root.businessDay()).format('DD/MM/YYYY')
    return txnRefId && invoiceNo ? { txnRefId, invoiceNo } : { txnRefId: '', invoiceNo: '' }
  }
}
