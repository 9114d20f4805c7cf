import dayjs from 'dayjs'
import { openBBPS, readAnswer, type Success } from '@/plugins/native'
import { firstOf, read, textOrNumber } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { isRecord, tellsOfError, type JsonRecord } from '@/utils/connection/records'
import { readMoney } from '@/utils/format/amounts'
import { writePaise } from '@/utils/format/paise'
import { moveMoneyType } from '../moveMoney/enumerations'
import { later, subject } from '../subjects'
import { phoneBillOffer, phoneBillResult } from './billReplies'
import { Payments } from './Payments'
import { QuickBills } from './QuickBills'

/** What the phone's component shows: bills to pay, past payments to repeat, or what a payment came to. */
type Module = 'bbpsBillPay' | 'bbpsTranHistory' | 'PaymentStatus'

const SHORTEST_NUMBER = 10
/** An Indian number with its dialling code. */
const LONG_NUMBER = 12

const noPayment = () => ({
  /** Whose bill is paid, as the bank names it. */
  phoneBiller: '',
  txnRefId: later<string>(),
  successMessage: '',
  accountNo: '',
  /** The component's own number of the payment. */
  bbpssdkTxnRef: '',
})

const values = () => ({
  ...noPayment(),
  customerMobileNo: '',
  customerName: '',
  /** The component's last answer that named an amount, as it came. */
  callbackData: '' as object | '',
  /** Payments of which the component has been told. */
  toldReplies: new WeakSet<object>(),
})

/** Bills that the customer chooses in the phone's own component, and that the app pays. */
export class PhoneBills extends subject({ values, uses: [Payments, QuickBills] }) {
  /** What the component is told, by position. */
  get bbpsHandOff(): unknown[] {
    const { customerMobileNo, customerName, callbackData, txnRefId, status, accountNo, bbpssdkTxnRef } = this
    const { amount } = this.BbpsQuickPay
    return [
      customerMobileNo,
      customerName,
      callbackData,
      txnRefId ?? null,
      status || null,
      accountNo,
      bbpssdkTxnRef,
      amount,
    ]
  }

  /** Opens the component for the customer who is signed in. It knows its customers by their mobile number. */
  BBPSSDKInvoke(module: Module): void {
    const { root, services } = this.context
    const { NO_BILL, NO_MOBILE, NOTHING_PAID } = root.appLiterals.APP.BBPS
    const isPaid = module === 'PaymentStatus'
    // After a payment, what counts is how that has ended.
    const tell = (problem: string) => root.showAlertReturnSamePage(isPaid ? this.successMessage : problem)
    this.customerName = root.dashboard.customerName.replace(/[^a-z\d ]/gi, '')
    if (this.customerMobileNo.length < SHORTEST_NUMBER) return tell(NO_MOBILE)

    const isHere = services.PageRoute.stays()
    const onThisPage =
      <Answer>(take: (answer: Answer) => void) =>
      (answer: Answer) => {
        if (isHere()) take(answer)
      }
    const fail = () => {
      services.Logger.info(`The bill-payment component has failed: ${module}`)
      tell(NO_BILL)
    }
    const take = (answer: object | string) => {
      const bill = readAnswer(answer)
      if (isRecord(bill) && (bill.paidAmount ?? undefined) !== undefined) return this.takeBill(bill, fail)
      // The customer has chosen none.
      if (!isPaid) root.displayToast(NOTHING_PAID)
    }
    openBBPS(onThisPage(take) as Success, onThisPage(fail), module, this.bbpsHandOff)
  }

  /** The amount comes in paise. What else a bill holds is for the bank, and for the component itself. */
  private takeBill(bill: JsonRecord, fail: () => void): void {
    const paise = read(textOrNumber, bill.paidAmount)
    if (!/^0*[1-9]\d*$/.test(String(paise))) return fail()
    // The result of the last payment is not this one's.
    Object.assign(this, noPayment(), { callbackData: bill, status: '' })
    this.BbpsQuickPay.amount = writePaise(BigInt(paise))
    const { root, page } = this.context
    root.resetAuthorisation()
    root.moveMoney.utils.clearCommonData()
    root.moveMoney.beginPayment(moveMoneyType.None)
    page.setEvent('onBBPSQuickPay')
  }

  /** Takes the customer's mobile number, or the result of a payment, which the component is told once. */
  parseMobileNo(reply: EngineReply): void {
    const [record] = reply.responsesList ?? []
    if (!record || tellsOfError(record)) return
    const { CUSTOMER_MOB_NO: number, ...payment } = read(phoneBillResult, record)
    if (number) this.customerMobileNo = number.length === LONG_NUMBER ? number.slice(2) : number
    if (number || !payment.successMessage || this.toldReplies.has(record)) return
    this.toldReplies.add(record)
    this.txnRefId = payment.txnRefId
    this.status = payment.status
    this.successMessage = payment.successMessage
    this.accountNo = payment.AccountNo
    this.bbpssdkTxnRef = payment.BBPS_SDK_TXN_NO
    this.BBPSSDKInvoke('PaymentStatus')
  }

  /**
   * Sets up the page on which the chosen bill is paid. It opens again when the bank refuses one account after all: that
   * reply brings no accounts and no biller, and the customer chooses another one of those that are there.
   */
  beginPhoneBill(reply: EngineReply): void {
    const { root } = this.context
    const { moveMoney, appVersionDetails } = root
    const { currency } = appVersionDetails
    root.resetPageError()
    moveMoney.transfers.initSchedulePayPage(reply.responsesList)
    Object.assign(moveMoney.common, { currency, selectedFromAccount: '', fromIndex: '' })
    this.phoneBiller = firstOf(reply, phoneBillOffer).BILLER_NAME || this.phoneBiller
    this.balcheck = false
  }

  /** Whether an account holds more than the amount. A balance that can't be read holds nothing. */
  amountValidationBBPS(amount: string | number, balance: string): boolean {
    const { amount: held, currency } = readMoney(balance)
    return currency !== undefined && parseFloat(String(amount)) < Number(held.replaceAll(',', ''))
  }

  parseAccount(): void {
    const { common } = this.context.root.moveMoney
    if (common.selectedFromAccount) common.fromIndex = String(common.selectedFromAccount)
  }

  /** Dates the bill that is under way today, and writes the day: "05/03/2025". @forBanks */
  BBPSGetDateWithFormat(): string {
    const today = this.context.root.businessDay()
    const day = dayjs(today).format('DD/MM/YYYY')
    this.BbpsQuickPay.TXN_DATE = today
    this.context.services.Logger.info(day)
    return day
  }
}
