import { firstOf, maybe } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../../subjects'
import { ListSheet } from '../ListSheet'
import { successRecord } from '../replies'
import { UpiActions } from './UpiActions'
import { UpiLists } from './UpiLists'
import { UpiParties } from './UpiParties'

const values = () => ({
  /** What is typed above the list. */
  searchVPAPayee: '',
  upiPayeeNickName: '',
  addVPAPayeeSuccessResponse: '',
  deleteVPAPayeeSuccessResponse: '',
})

/** Whom the customer pays, or asks for money, by their address. */
export class VPAPayees extends subject({ values, uses: [ListSheet, UpiActions, UpiLists, UpiParties] }) {
  /** A list that comes from the bank begins with no payee open. Any other reply leaves list and payee as they are. */
  loadVPAPayeeList(reply?: EngineReply): void {
    this.searchVPAPayee = ''
    if (!firstOf(reply, { VPAPayeeAccountList: maybe([{}]) }).VPAPayeeAccountList) return
    this.vpaPayeeList = reply!
    this.hideBottomSheetOnBack()
  }

  beginNewVPAPayee(): void {
    this.vpaPayee = this.upiPayeeNickName = this.payeeName = ''
  }

  openVPAPayeeAddConfirmationDialogBoxFunc1(): void {
    void this.askToAuthorise('onVPAPayeeAddAuthClick')
  }

  openVPAPayeeDeleteConfirmationDialogBoxFunc1(): void {
    this.isDeleteVPAPayeeMode = true
    void this.askToAuthorise('onVPAPayeeDeleteAuthClick')
  }

  processAddVPAPayeeSuccessResponse(records?: ResponseRecord[]): void {
    this.addVPAPayeeSuccessResponse =
      firstOf(records, successRecord).SuccessMsg || this.addVPAPayeeSuccessResponse
  }

  processDeleteVPAPayeeSuccessResponse(records?: ResponseRecord[]): void {
    this.deleteVPAPayeeSuccessResponse =
      firstOf(records, successRecord).SuccessMsg || this.deleteVPAPayeeSuccessResponse
  }
}
