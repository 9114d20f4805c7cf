import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../../subjects'
import { ListSheet } from '../ListSheet'
import { successWords } from '../replies'
import { UpiActions } from './UpiActions'
import { bringsList, UpiLists } from './UpiLists'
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
  loadVPAPayeeList(reply?: EngineReply): void {
    this.searchVPAPayee = ''
    if (bringsList(reply, 'VPAPayeeAccountList')) this.takeList('vpaPayeeList', reply)
  }

  /** Asks for the payees. Nobody of an earlier list stays, should there be none. */
  openVPAPayees(): void {
    this.resetUPIModule()
    this.context.page.setGlobalEvent('onManageVPAPayeeClick')
  }

  beginNewVPAPayee(): void {
    this.vpaPayee = this.upiPayeeNickName = this.payeeName = ''
  }

  /** Has the bank tell whose the typed address is, and goes on to the confirmation. */
  checkNewVPAPayee(): void {
    this.beginWithVPA(this.vpaPayee)
    this.forgetAsked()
    this.context.page.setEvent('onValidateVPAPayeeContinueClick')
  }

  openVPAPayeeAddConfirmationDialogBoxFunc1(): void {
    const { payeeVPA } = this
    this.authorise(reply => this.isOpened(reply, { payeeVPA }, 'onManageVPAPayeeClick'))
  }

  openVPAPayeeDeleteConfirmationDialogBoxFunc1(): void {
    this.isDeleteVPAPayeeMode = true
    const { beneficiaryId, beneficiaryAccount } = this.selectedVPAPayeeDetails ?? {}
    this.askToAuthorise('onVPAPayeeDeleteAuthClick', reply =>
      this.isOpened(reply, { beneficiaryId, beneficiaryAccount }, 'onManageVPAPayeeClick'),
    )
  }

  processAddVPAPayeeSuccessResponse(records?: ResponseRecord[]): void {
    this.addVPAPayeeSuccessResponse = successWords(records)
  }

  processDeleteVPAPayeeSuccessResponse(records?: ResponseRecord[]): void {
    this.deleteVPAPayeeSuccessResponse = successWords(records)
  }
}
