import { firstOf, maybe, withKnown } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { askAbout, comesBack } from '../forms'
import { compose, later, subject } from '../subjects'
import { businessDay, type ViewModelContext } from '../ViewModel'
import { noParameters } from './BillerForm'
import { BillOrder, dayText, noPayment } from './BillOrder'
import {
  billOffer,
  numberedPairs,
  pastPayments,
  type BillOffer,
  type Code,
  type PastPayment,
} from './billReplies'
import { Payments } from './Payments'

const nothingSelected = () => ({
  ...noParameters(),
  selectedTxnId: '',
  selectedBillerId: '',
  selectedBillerName: '',
  selectedAmount: '',
  /** With its time. */
  selectedCreationDate: '',
  selectedDebitAccount: '',
})

const values = (context: ViewModelContext) => ({
  ...nothingSelected(),
  /** The last ten payments. */
  bbpsTxnHistoryList: [] as PastPayment[],
  /** The customer returns to the list. */
  isBack: false,
  /** What the bank will pay, and to whom. */
  intermediateResponse: later<BillOffer>(),
  /** What the biller knows the customer by. */
  custParamList: [] as Code[],
  txnDate: businessDay(context) as Date | string,
})

/** The chosen payment, and the form that is filled from it. */
class RepeatedBill extends subject({ values, uses: [BillOrder] }) {
  get billerName(): string {
    return this.intermediateResponse?.BILLER_NAME || this.selectedBillerName
  }

  /** @forBanks */
  resetFields(): void {
    this.forget()
  }

  resetRedoFields(): void {
    Object.assign(this, noPayment(), { txnDate: this.context.root.businessDay(), amount: '' })
  }

  /** @forBanks */
  convertTxnDate(): void {
    this.finalTxnDate = dayText(this.txnDate)
  }

  /** Payments come anew with each visit. On the way back from one of them they are still there. */
  openList(reply: EngineReply): void {
    if (!comesBack(this)) this.bbpsTxnHistoryList = []
    this.parseLast10TxnDetails(reply)
  }

  parseLast10TxnDetails(reply: EngineReply): void {
    this.bbpsTxnHistoryList = firstOf(reply, pastPayments).BBPS_REDO_LIST_ARRAY ?? this.bbpsTxnHistoryList
  }

  /** Keeps what is known of a payment, and shows it. */
  showDetailsOnClick(kind: string, position: number): void {
    const { root, page } = this.context
    const chosen = this.bbpsTxnHistoryList[position]
    if (!chosen || root.refuseWithout(chosen.txnId)) return
    const codes = chosen.custParams.split('|').map((code, at) => [`field${at + 1}`, code])
    Object.assign(this, noPayment(), nothingSelected(), Object.fromEntries(codes), {
      selectedTxnId: chosen.txnId,
      selectedBillerId: chosen.billerId,
      selectedBillerName: chosen.billerName,
      selectedAmount: chosen.amount,
      selectedCreationDate: chosen.creationDate,
      selectedDebitAccount: chosen.debitAccount,
    })
    if (kind === 'billList') page.setEvent('onDetailsClick')
  }

  /** Asks the bank what is to be paid this time. */
  async redoClick(): Promise<void> {
    await askAbout(
      'onRedoClick',
      this.context,
      () => this.selectedTxnId,
      reply => {
        if (reply && firstOf(reply, maybe(billOffer))) this.parseDropdownList(reply)
      },
    )
  }

  /** Fills the form, and has it opened with the accounts. */
  parseDropdownList(reply: EngineReply): void {
    const offer = firstOf(reply, billOffer)
    this.resetRedoFields()
    this.intermediateResponse = offer
    this.takeOffer(withKnown(offer, { BILLER_NAME: this.billerName }), reply)
    this.custParamList = numberedPairs({ ...offer, ...this }, at => [`CUST_PARM${at}`, `field${at}`])
    this.context.page.setGlobalEvent(
      'fetchBBPSRedoFromAccounts|root.mobileRecharge.BBPSRedo.updatePaymentPage',
    )
  }

  takePreview(reply: EngineReply): void {
    this.understand(reply, this.intermediateResponse)
  }

  /** Asks in a dialog for what must be given before the one-time password. Mostly that is nothing. */
  bbpsRedoConfirmation(reply: EngineReply): void {
    const { root, page } = this.context
    this.understandMore(reply)
    root.mobileRecharge.authoriseIfAsked(reply, root.appLiterals.APP.MENUTEXT.PAY_BILLS, () =>
      page.setEvent('onTxnPwdAuth'),
    )
  }

  parseRedoRequestSuccessResp(reply: EngineReply): void {
    Object.assign(this, this.context.root.mobileRecharge.takePayment(reply))
  }
}

/** A bill payment that is made again. */
class BBPSRedo extends compose(BillOrder, RepeatedBill) {}

export class RepeatedBills extends subject({
  values: (context: ViewModelContext) => ({ BBPSRedo: new BBPSRedo(context) }),
  uses: [Payments],
}) {}
