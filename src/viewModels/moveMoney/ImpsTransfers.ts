import { chosenOrFirst, type OwnAccount } from '@/utils/accounts/ownAccounts'
import { firstOf } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { RUPEES, shortestAmount } from '@/utils/format/amounts'
import { dayParts, isValidDate } from '@/utils/format/dates'
import { subject } from '../subjects'
import { transferOffer, transferPreview } from './replies'

const noImpsTransfer = () => ({
  /** Where the bank's list has the payee, and what names them for good. */
  payeeIndex: '',
  payeeId: '',
  toName: '',
  /** An account number with its IFSC, or a mobile number with its MMID. */
  toAccount: '',
  ifscCode: '',
  mmid: '',
  /** The `accountIndex` of the account that pays. */
  fromAccount: '',
  ownAccounts: [] as OwnAccount[],
  currency: RUPEES,
  displayAmt: '',
  remark: '',
  selectedDate: '' as Date | string,
  /** The day as it is sent, and the amount: that is then as the bank has understood it. */
  amount: '',
  date: '',
  month: '',
  year: '',
})

const values = () => ({ imps: noImpsTransfer() })

/** A transfer to the IMPS payee whose details are open. */
export class ImpsTransfers extends subject({ values }) {
  beginImpsTransfer(): void {
    const { root } = this.context
    const { imps: payee, selectedPayeeIndex = '' } = root.payee
    this.imps = {
      ...noImpsTransfer(),
      payeeIndex: selectedPayeeIndex,
      payeeId: payee.benId,
      toName: payee.payeeNickname,
      toAccount: payee.isIFSC ? payee.accountNo : payee.mobileNo,
      ifscCode: payee.isIFSC ? payee.ifscCode : '',
      mmid: payee.isIFSC ? '' : payee.mmid,
      selectedDate: root.businessDay(),
    }
  }

  /** A page that is opened again keeps its accounts. */
  offerImpsAccounts(records?: ResponseRecord[]): void {
    const { imps } = this
    imps.ownAccounts = firstOf(records, transferOffer).fromAccountsList ?? imps.ownAccounts
    imps.fromAccount = chosenOrFirst(imps.ownAccounts, imps.fromAccount)
  }

  /** Notes the chosen day as it is sent, and answers it as the customer reads it. */
  selectDate(): string {
    const { imps } = this
    const day = imps.selectedDate
    if (!isValidDate(day)) return ''
    Object.assign(imps, dayParts(day))
    return this.context.root.displayDate(day)
  }

  /** Makes the filled form ready to be sent. */
  prepareImpsTransfer(): void {
    const { root, services } = this.context
    const { imps } = this
    root.payee.beginRequest()
    this.selectDate()
    imps.amount =
      imps.displayAmt &&
      shortestAmount(services.CurrencyConfigProcessor.unFormatAmount(imps.displayAmt, imps.currency))
  }

  confirmImpsTransfer(records?: ResponseRecord[]): void {
    this.imps.amount = firstOf(records, transferPreview).enteredAmt || this.imps.amount
  }
}
