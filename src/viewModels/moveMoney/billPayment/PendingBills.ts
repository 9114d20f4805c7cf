import { read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../../subjects'
import type { Biller } from '../replies'
import { UnderWay } from '../transfers/UnderWay'
import { ChosenBiller } from './ChosenBiller'
import { pendingBillOffer } from './replies'

export const noPendingBills = () => ({
  pendingBillsList: [] as Biller[],
  rejectedBillList: [] as Biller[],
  /** Where the customer chose to pay or reject the bill: in the list, in its details, or on the transfer home page. */
  pendingBillPayFrom: 'None' as 'None' | 'ViewPage' | 'DetailsPage' | 'LandingPage',
})

/** The bills that billers have presented, and those that the customer has rejected. */
export class PendingBills extends subject({ values: noPendingBills, uses: [UnderWay, ChosenBiller] }) {
  /** Fills the payment's form. From the details all comes in one record, otherwise the bill stands before the accounts. */
  protected offerPendingBill(records?: ResponseRecord[]): void {
    const { common, selectedBiller = {} } = this
    const isFromDetails = this.pendingBillPayFrom === 'DetailsPage'
    const [bill, offer] = [1, 2].map(at => read(pendingBillOffer, records?.[isFromDetails ? 0 : at]))
    if (!bill || !offer || this.pendingBillPayFrom === 'None') return
    const isScanned = this.scanQRCode && this.pendingBillPayFrom === 'LandingPage'
    const { billerCurrency, billerAmount } = isScanned ? this.billerDataFromQRCode : bill

    common.ownAccounts = offer.fromAccountDetails.map(one => ({ ...one, accountIndex: one.fromAccountIndex }))
    common.settleFromAccount()
    common.currencyList = common.sortCurrency(offer.currencyList)
    common.currency = billerCurrency
    common.displayAmt = billerAmount
    if (isScanned) common.toAccountString = this.billerDataFromQRCode.billerName
    else {
      const { billerNickName, billBeneficiaryName } = selectedBiller
      common.toAccountString = (isFromDetails ? billerNickName : billBeneficiaryName) ?? ''
    }
  }
}
