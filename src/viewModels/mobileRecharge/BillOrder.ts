import { isSameIndex } from '@/utils/accounts/ownAccounts'
import { isSameText } from '@/utils/accounts/spellings'
import { firstOf, read, withKnown } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { meaningOf } from '@/utils/format/codes'
import { dayParts } from '@/utils/format/dates'
import { joined } from '@/utils/format/names'
import { amountIn } from '@/utils/format/amounts'
import { transferOffer, type Beneficiary } from '../moveMoney/replies'
import { subject } from '../subjects'
import { billOffer, codeList, inWords, type BillOffer, type Code } from './billReplies'

/** The standard remark that asks for words of the customer's own. */
const OTHERS = 'Others'

/** "5/3/2025", and nothing for what is no date. */
export const dayText = (day: unknown): string => Object.values(dayParts(day)).filter(Boolean).join('/')

/** What the customer says of a payment, and what came of it. */
export const noPayment = () => ({
  standardRemarksList: [] as Code[],
  txnPurposeList: [] as Code[],
  standardRemarks: '',
  remarks: '',
  /** The code of what is paid for, and its text. */
  txnPurpose: '',
  selectedTxnPurpose: '',
  /** The day of the payment as it is sent: "5/3/2025". */
  finalTxnDate: '',
  /** What the bank takes for it, if anything. */
  chargeAmount: '',
  txnRefId: '',
  invoiceNo: '',
  /** The payment as the bank has understood it, for its confirmation and its result. */
  understood: read(billOffer, {}),
})

const values = () => ({
  ...noPayment(),
  /** What is to be paid, in rupees: "1250.50". */
  amount: '',
})

/** The payment of a bill, from its form on. The accounts are those of `moveMoney`. */
export class BillOrder extends subject({ values }) {
  private get remarkInWords(): string {
    return inWords(this.standardRemarksList, 'Value', this.standardRemarks)
  }

  get isOtherRemark(): boolean {
    return [this.standardRemarks, this.remarkInWords].includes(OTHERS)
  }

  /** The remark, and what is paid for, as the customer reads them. */
  get noteInWords(): string {
    return this.isOtherRemark ? this.remarks : this.remarkInWords
  }

  get purposeInWords(): string {
    return inWords(this.txnPurposeList, 'Content', this.txnPurpose)
  }

  private get chosenAccount(): Beneficiary | undefined {
    const { toAccountListWIB, toIndex } = this.context.root.moveMoney.common
    return toAccountListWIB.find(one => isSameIndex(one.beneficiaryIndex, toIndex))
  }

  /** Who is paid, as the bank says, with the number of the account where that is known. */
  get destination(): string {
    const { beneficiaryNickName: name, beneficiaryAccountNumber: number } = this.chosenAccount ?? {}
    const told = this.understood.DESTINATION_NICK || name || ''
    return isSameText(told, name ?? '') ? joined(' - ', told, number) : told
  }

  /** Where the customer can pay from, and into which accounts of the biller. Nothing of the last payment stays. */
  updatePaymentPage(reply: EngineReply): void {
    const { root } = this.context
    const { common } = root.moveMoney
    const { fromAccountsList, beneficiaryList } = firstOf(reply, transferOffer)
    // Some banks send all payees of the customer, who would then be paid in the biller's place.
    const { DESTINATION_NICK, BILLER_NAME } = this.understood
    const biller = DESTINATION_NICK || BILLER_NAME
    const accountsOf = (network: string) =>
      beneficiaryList.filter(
        one => one.networkID === network && biller && isSameText(one.beneficiaryNickName, biller),
      )
    const here = accountsOf('WIB')
    // Not every bank names the network.
    const payees = here.length ? here : accountsOf('')
    const [only, another] = payees
    root.mobileRecharge.defaultValues.minDate = root.businessDay()
    Object.assign(common, {
      ownAccounts: fromAccountsList ?? [],
      toAccountListWIB: payees,
      currency: root.appVersionDetails.currency,
      selectedFromAccount: '',
      fromIndex: '',
      toIndex: only && !another ? String(only.beneficiaryIndex) : '',
    })
  }

  /** Makes the payment ready to be sent. Answers whether it lacks something, which is then marked. */
  refusePayment(dateModel: string, day: unknown): boolean {
    const { root } = this.context
    const { common, transfers } = root.moveMoney
    this.finalTxnDate = dayText(day)
    this.selectedTxnPurpose = meaningOf(this.txnPurposeList, this.txnPurpose) ?? ''
    const missing = {
      'moveMoney.common.selectedFromAccount': !transfers.getFromDetails(),
      // The bank knows the biller's account where it offers none.
      'moveMoney.common.toIndex': common.toAccountListWIB.length > 0 && !this.chosenAccount,
      // What is typed but no day has a message of its own, with the event.
      [dateModel]: !(day instanceof Date),
    }
    if (
      root.refuseMissing(Object.entries(missing).flatMap(([model, isMissing]) => (isMissing ? model : [])))
    ) {
      return true
    }
    common.fromIndex = common.selectedFromAccount
    root.resetAuthorisation()
    return false
  }

  /** Writes the day of the payment as transfers send theirs. */
  dateOrder(day: Date | string): void {
    const { common, utils } = this.context.root.moveMoney
    common.displayDate = day
    utils.populateCurrentDateDetails()
  }

  /** Keeps what the bank will pay and take, and the codes that come with it. */
  protected takeOffer(offer: BillOffer, reply: EngineReply | undefined): void {
    const { ENTRY_AMT, CHARGE_AMT } = offer
    const [, remarks, purposes] = reply?.responsesList ?? []
    this.understood = offer
    this.amount = amountIn(ENTRY_AMT) || this.amount
    this.chargeAmount = amountIn(CHARGE_AMT)
    this.standardRemarksList = read(codeList, remarks).cocdList ?? []
    this.txnPurposeList = read(codeList, purposes).cocdList ?? []
  }

  /** What the bank doesn't repeat of a payment that it has looked at stays as it was offered and entered. */
  protected understand(reply: EngineReply, offer: BillOffer | undefined): void {
    const entered = { ENTRY_AMT: this.amount, CHARGE_AMT: this.chargeAmount }
    this.understood = { ...read(billOffer, offer), ...entered }
    this.understandMore(reply)
  }

  /** Takes a later reply about the same payment. What that doesn't repeat stays as the customer has seen it. */
  understandMore(reply: EngineReply): void {
    const told = firstOf(reply, billOffer)
    const { ENTRY_AMT, AMT_IN_WORDS } = this.understood
    // The words are about the amount that they came with.
    const isSame = Number(amountIn(told.ENTRY_AMT || ENTRY_AMT)) === Number(amountIn(ENTRY_AMT))
    this.understood = withKnown(told, { ...this.understood, AMT_IN_WORDS: isSame ? AMT_IN_WORDS : '' })
  }
}

/** A bill with its biller, and what they know the customer by. */
export type PayableBill = BillOrder & { readonly billerName: string; custParamList: Code[] }
