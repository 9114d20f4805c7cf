import { firstOf, maybe, read, withKnown } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { amountIn } from '@/utils/format/amounts'
import { compose, later, subject } from '../subjects'
import { businessDay, type ViewModelContext } from '../ViewModel'
import { noParameters } from './BillerForm'
import { BillOrder, dayText, noPayment } from './BillOrder'
import {
  billOffer,
  codeList,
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

  // For a bank's own workflow: the payment's place in the list, and what else that tells of it.
  selectedIndex: later<number>(),
  selectedAmt: '',
  selectedChargeAmt: '',
  selectedChargeAmount: '',
  selectedBillToken: '',
  selectedRefNo: '',
  selectedBillerCategory: '',
  selectedCustParam: '',
  selectedCreditAccount: '',
  selectedUserId: '',
})

/** For a bank's own workflow: its form may have the bill paid more than once. */
const noInstallments = () => ({ frequencyList: [] as Code[], frequency: '', noOfInstallments: '' })

const values = (context: ViewModelContext) => ({
  ...nothingSelected(),
  ...noInstallments(),
  /** The last ten payments. */
  bbpsTxnHistoryList: [] as PastPayment[],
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
    const txnDate = this.context.root.businessDay()
    Object.assign(this, noPayment(), noInstallments(), { txnDate, amount: '' })
  }

  /** @forBanks */
  convertTxnDate(): void {
    this.finalTxnDate = dayText(this.txnDate)
  }

  /** A reply without a list leaves the one that is held. */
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
      selectedIndex: position,
      selectedAmt: amountIn(chosen.amount),
      selectedChargeAmt: amountIn(chosen.chargeAmount),
      selectedChargeAmount: chosen.chargeAmount,
      selectedBillToken: chosen.billToken,
      selectedRefNo: chosen.refNo,
      selectedBillerCategory: chosen.billerCategory,
      selectedCustParam: chosen.custParams,
      selectedCreditAccount: chosen.creditAccount,
      selectedUserId: chosen.userId,
    })
    if (kind === 'billList') page.setEvent('onDetailsClick')
  }

  /** Opens the form with the accounts that can pay. */
  redoClick(): void {
    this.context.page.setGlobalEvent('fetchBBPSRedoFromAccounts|root.mobileRecharge.BBPSRedo.openForm')
  }

  /** Without a word of the bank on what is to be paid this time, that is the same as before. */
  openForm(reply: EngineReply): void {
    this.fillForm(reply)
    this.updatePaymentPage(reply)
  }

  /** For a bank that tells what is to be paid before it offers the accounts. @forBanks */
  parseDropdownList(reply: EngineReply): void {
    this.fillForm(reply)
    this.context.page.setGlobalEvent(
      'fetchBBPSRedoFromAccounts|root.mobileRecharge.BBPSRedo.updatePaymentPage',
    )
  }

  private fillForm(reply: EngineReply): void {
    const told = firstOf(reply, maybe(billOffer))
    const offer = withKnown(told ?? read(billOffer, {}), {
      BILLER_NAME: this.selectedBillerName,
      ENTRY_AMT: told ? this.selectedAmount : '',
    })
    this.resetRedoFields()
    this.intermediateResponse = offer
    this.takeOffer(offer, reply)
    this.frequencyList = read(codeList, reply.responsesList?.[3]).cocdList ?? []
    this.custParamList = numberedPairs({ ...offer, ...this }, at => [`CUST_PARM${at}`, `field${at}`])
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
