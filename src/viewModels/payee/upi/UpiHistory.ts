import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import type { ChosenDate } from '@/utils/format/dates'
import { filled } from '@/utils/format/filled'
import { joined } from '@/utils/format/names'
import { checkPeriod } from '../../forms'
import { subject } from '../../subjects'
import { UpiPeriods } from '../../UpiPeriods'
import { ListSheet } from '../ListSheet'
import { successWords } from '../replies'
import type { UpiTransactionEntry } from './replies'
import { UpiActions } from './UpiActions'
import { bringsList, UpiLists } from './UpiLists'

const values = () => ({
  /** What is typed above the list of complaints. */
  searchUpiComp: '',
  /** What is wrong with a payment, in the customer's words. */
  dispMgmtRemarks: '',
  dispMgmtSuccessResponse: '',
})

/** What has been paid by UPI, and complaints about it. */
export class UpiHistory extends subject({ values, uses: [ListSheet, UpiActions, UpiPeriods, UpiLists] }) {
  /** A search begins: whatever the last one has found is gone. */
  beginUPISearch(): void {
    this.forgetActions()
    this.hideBottomSheetOnBack()
    this.upiTxnHistoryList = this.upiComplaintsList = []
  }

  /** Whom the customer has paid, or was paid by. Without a name there are two addresses, and the bank doesn't say whose is whose. */
  otherPartyOf({ otherParty, payerVirAddr, payeeVirAddr }: UpiTransactionEntry): string {
    const texts = this.context.root.appLiterals.APP.UPI.TXN_HIS
    return (
      otherParty ||
      joined(
        ' ',
        payerVirAddr && filled(texts.FROM_PAYER, { ...texts, address: payerVirAddr }),
        payeeVirAddr && filled(texts.TO_PAYEE, { ...texts, address: payeeVirAddr }),
      )
    )
  }

  validateUPITxnHisDate(from: ChosenDate, to: ChosenDate): boolean {
    return checkPeriod(this.context, from, to, Infinity)
  }

  validateUPICompMgmtDate(from: ChosenDate, to: ChosenDate): boolean {
    return checkPeriod(this.context, from, to, Infinity)
  }

  loadUPITxnHistoryList(reply: EngineReply): void {
    if (bringsList(reply, 'vpaTxnList')) this.upiTxnHistoryList = reply
  }

  loadUPIComplaintsList(reply: EngineReply): void {
    if (bringsList(reply, 'complaintList')) this.upiComplaintsList = reply
  }

  processDispMgmtSuccessResponse(records?: ResponseRecord[]): void {
    this.dispMgmtSuccessResponse = successWords(records)
  }
}
