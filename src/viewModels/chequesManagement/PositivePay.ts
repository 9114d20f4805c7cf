import dayjs from 'dayjs'
import { firstOf, read } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { isValidDate } from '@/utils/format/dates'
import { plainAmount } from '../bankMoney'
import { askAbout, authoriseInDialog } from '../forms'
import { later, subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import { PositivePayForm } from './PositivePayForm'

/** In days. */
const OLDEST_CHEQUE = 90

const values = (context: ViewModelContext) => ({
  pps: new PositivePayForm(context),
  /** The bank's words on what became of the registration, and its state. */
  PPSSuccessResponse: '',
  statusCode: '',
  /** The reply that a dialog asks the customer to authorise. */
  confirmResponse: later<EngineReply>(),
})

/** The customer tells the bank of a cheque before anybody brings it. */
export class PositivePay extends subject({ values }) {
  /** Whether a cheque of this day is still paid. Tells the customer when not. */
  validateChequeDate(date: unknown): boolean {
    if (!isValidDate(date)) return true
    const { root } = this.context
    const today = dayjs(root.businessDay()).startOf('day')
    const isPaid = Math.round(today.diff(date, 'day', true)) <= OLDEST_CHEQUE
    if (!isPaid)
      root.refuseField('cm.pps.model.chequeDate', root.appLiterals.APP.CHEQUE_MNGMNT.INQUIRY.FROM_DATE1)
    return isPaid
  }

  /** Finds out who has signed the cheques of the chosen account. Without an answer the form can be sent all the same. */
  async callOnPPSAccountNumberSelect(): Promise<void> {
    const { root } = this.context
    const { model } = this.pps
    const choice = () => model.accountNumber
    model.issuer = ''
    root.pageErrorArr['cm.pps.model.issuer'] = null
    const take = (reply?: EngineReply) => {
      model.issuer = firstOf(reply, { issuer: '' }).issuer
      if (!model.issuer) root.pageErrorArr['cm.pps.model.issuer'] = 'notValid'
    }
    await askAbout('onPPSAccountNumberSelect', this.context, choice, take, true)
  }

  convertAlpha(alpha: string): void {
    this.pps.model.chequeAlpha = alpha.toUpperCase()
  }

  /** @forBanks */
  PPSGetDateWithFormat(date: unknown, pattern: string): string {
    return isValidDate(date) ? dayjs(date).format(pattern) : ''
  }

  checkPPSAmount(): void {
    this.pps.model.checkAmount(this.plainAmount())
  }

  /** Makes the form ready to be sent. Answers whether it can be. */
  preparePPS(): boolean {
    const { model } = this.pps
    // As it is sent with the confirmation: a bank may compare the two.
    this.convertAlpha(model.chequeAlpha)
    model.chequeAmount = this.plainAmount()
    return this.validateChequeDate(model.chequeDate)
  }

  /** Sends what the customer has authorised. */
  submitPPS(): void {
    this.convertAlpha(this.pps.model.chequeAlpha)
    this.context.page.setEvent('onPPSSubmitClick')
  }

  /** Keeps the result. Answers whether it is a failure. */
  processPPSSuccessResponse(records?: ResponseRecord[]): boolean {
    const result = read({ SuccessMsg: '', status: '', errorMessage: '' }, records?.[0])
    this.PPSSuccessResponse = result.SuccessMsg || result.errorMessage
    this.statusCode = result.status
    return result.errorMessage !== ''
  }

  /** Raises an event whose reply is authorised in a dialog. @forBanks */
  openPPSAuthDailog(eventName: string): void {
    this.context.page.setEvent(`${eventName}|root.cm.openAuthscreen`)
  }

  openAuthscreen(reply?: EngineReply): void {
    this.onPPSSubmitCallBack(reply)
  }

  /** Has a reply authorised in a dialog; without one, the page's own. */
  onPPSSubmitCallBack(reply?: EngineReply): void {
    this.confirmResponse = reply ?? this.confirmResponse
    authoriseInDialog(
      this.context,
      this.confirmResponse,
      () => this.submitPPS(),
      () => (this.confirmResponse = undefined),
      this.context.root.appLiterals.APP.SERVICES.SERV_LANDPG.SERVICE_AUTH_TITLE,
    )
  }

  /** Without groups or a point at its end. */
  private plainAmount(): string {
    return plainAmount(this.context, this.pps.model.chequeAmount)
  }
}
