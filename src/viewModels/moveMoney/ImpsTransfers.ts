import type { OwnAccount } from '@/utils/accounts/ownAccounts'
import { firstOf } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { isValidDate } from '@/utils/format/dates'
import { confirmedMoney } from '../bankMoney'
import { payerAnew } from '../forms'
import { subject } from '../subjects'
import { transferOffer, transferPreview } from './replies'

const noImpsTransfer = () => ({
  toName: '',
  /** An account number with its IFSC, or a mobile number with its MMID. */
  toAccount: '',
  ifscCode: '',
  mmid: '',
  /** The `accountIndex` of the account that pays. */
  fromAccount: '',
  ownAccounts: [] as OwnAccount[],
  currency: '',
  /** As it is sent. */
  displayAmt: '',
  /** In the bank's own words, once it has looked at the transfer. */
  understoodAmt: '',
  remark: '',
  selectedDate: '' as Date | string,
})

const values = () => ({ imps: noImpsTransfer() })

/** A transfer to the IMPS payee whose details are open. */
export class ImpsTransfers extends subject({ values }) {
  beginImpsTransfer(): void {
    const { root } = this.context
    const { moveMoney } = root
    const { imps: payee } = root.payee
    moveMoney.beginPayment(moveMoney.moveMoneyType.BeneficiaryTransfer)
    moveMoney.currentSubFeature = moveMoney.subFeature.Payee
    this.imps = {
      ...noImpsTransfer(),
      currency: root.appVersionDetails.currency,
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
    const accounts = firstOf(records, transferOffer).fromAccountsList ?? imps.ownAccounts
    imps.fromAccount = payerAnew(imps.fromAccount, imps.ownAccounts, accounts)
    imps.ownAccounts = accounts
  }

  /** The chosen day as the customer reads it. */
  selectDate(): string {
    const day = this.imps.selectedDate
    return isValidDate(day) ? this.context.root.displayDate(day) : ''
  }

  /** Makes the filled form ready to be sent. */
  prepareImpsTransfer(): void {
    const { root, services } = this.context
    const { imps } = this
    root.payee.beginRequest()
    imps.displayAmt = services.CurrencyConfigProcessor.plainAmount(imps.displayAmt, imps.currency)
  }

  confirmImpsTransfer(records?: ResponseRecord[]): void {
    const { imps, context } = this
    // The form may have formatted it since. A bank may want to be told the same as before, to the letter.
    const amount = context.services.CurrencyConfigProcessor.plainAmount(imps.displayAmt, imps.currency)
    imps.understoodAmt = firstOf(records, transferPreview).enteredAmt
    const understood = confirmedMoney(context, imps.understoodAmt, { amount, currency: imps.currency })
    imps.displayAmt = understood.currency === imps.currency ? understood.amount : amount
  }
}
