import { chosenOrFirst, type OwnAccount } from '@/utils/accounts/ownAccounts'
import { firstOf } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { splitMoney } from '@/utils/format/amounts'
import { subject } from '../subjects'
import { Confirmation } from './Confirmation'
import { openBillList, payingAccounts, type OpenBill } from './registeredBillerReplies'
import { RegisteredBillers } from './RegisteredBillers'

const values = () => ({
  viewNPayList: [] as OpenBill[],
  viewNPayFromAcntList: [] as OwnAccount[],
  /** What the bank says of the payment. */
  viewNPayResponse: { ebMessage: '' },
  billID: '',
  billBeneficiaryName: '',
  billDueDate: '',
  /** Amount, a blank, currency code. */
  billAmount: '',
  billcurrency: 'INR',
  /** What is paid, as its field holds it and as it is sent. */
  billAmountNew: '',
  billAmountDisplay: '',
})

/** The bills that the customer's billers have sent to the bank. */
export class OpenBills extends subject({ values, uses: [Confirmation, RegisteredBillers] }) {
  /** Another reply leaves the list that is held. */
  loadViewNPayList(reply: EngineReply): void {
    this.viewNPayList = firstOf(reply, openBillList).billerList ?? this.viewNPayList
  }

  chooseToPay({ billerIndex, billID, billBeneficiaryName, billDueDate, billAmount }: OpenBill): void {
    Object.assign(this, { billID, billBeneficiaryName, billDueDate, billAmount })
    this.selectedPayeeIndex = billerIndex
  }

  /** Accounts come with a new payment. On the way back from the confirmation there are none, and it stays as it was. */
  loadViewNPayFromAcntList(reply: EngineReply): void {
    const { fromAccountDetails: accounts } = firstOf(reply, payingAccounts)
    if (!accounts) return
    this.viewNPayFromAcntList = accounts.map(one => ({ ...one, accountIndex: one.fromAccountIndex }))
    this.selectedAccount = chosenOrFirst(this.viewNPayFromAcntList, '0')
    this.billAmountNew = splitMoney(this.billAmount).amount
  }

  handleUIAmt(): void {
    const { CurrencyConfigProcessor } = this.context.services
    this.billAmountNew = CurrencyConfigProcessor.plainAmount(this.billAmountNew, this.billcurrency)
    this.billAmountDisplay = this.billAmountNew
  }

  /** A reply without words leaves none of the last payment. */
  loadViewNPaySuccessResponse(reply: EngineReply): void {
    this.viewNPayResponse = firstOf(reply, { ebMessage: '' })
  }
}
