import { asKnown } from '@/utils/accounts/chosen'
import { firstOf, maybe, read, withKnown } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'
import { subject } from '../subjects'
import { Beneficiaries } from './Beneficiaries'
import { Journey } from './Journey'
import { beneficiaryAuthDetails, resultRecord, type BeneficiaryAuthDetails } from './replies'
import { RequestStatus } from './RequestStatus'

const values = () => ({
  /** Empty until the bank has named somebody. */
  beneficiaryAuthDetails: {} as Partial<BeneficiaryAuthDetails>,
})

/** The request to add, change or delete a beneficiary, from its authorisation to its result. */
export class BeneficiaryRequest extends subject({ values, uses: [Journey, Beneficiaries, RequestStatus] }) {
  /**
   * Before the bank is asked: nothing of a request that was given up, or whose reply was lost, shows in this one. What is
   * `known` already shows where the bank doesn't repeat it.
   */
  beginRequest(known: Partial<BeneficiaryAuthDetails> = {}): void {
    this.context.root.resetAuthorisation()
    this.isPayeeAuthSent = this.doShowAlertProxyFlag = false
    this.beneficiaryAuthDetails = known
  }

  processPayeeAuthResponse(records: ResponseRecord[] = []): void {
    const { payeeModel } = this
    const first = firstOf(records, maybe(beneficiaryAuthDetails))
    if (!first) return
    const details = this.beneficiaryIn(records)
    if (details) {
      const { beneficiaryAccountNumber, beneficiaryRoutingNo } = this.beneficiaryAuthDetails
      details.beneficiaryAccountNumber = asKnown(details.beneficiaryAccountNumber, beneficiaryAccountNumber)
      details.beneficiaryRoutingNo = asKnown(details.beneficiaryRoutingNo, beneficiaryRoutingNo)
      this.beneficiaryAuthDetails = withKnown(details, this.beneficiaryAuthDetails)
    }
    const isUntyped = first.beneficiaryAccountType === '' && first.beneficiaryNetworkType === ''
    payeeModel.displayAccountType = !isUntyped && !this.isSameBank
    payeeModel.isAuthSet = proofIn(records) === this.context.root.txnpwdString
  }

  getAddPayeeAuthConfirmEventDetails(): string {
    if (this.isEditBeneficiaryMode) return 'onPayeeBeneficiaryModifyAuthConfirmClick'
    if (this.isDeleteBeneficiaryMode) {
      this.doShowAlertProxyFlag = true
      return 'onPayeeBeneficiaryDeleteAuthConfirmClick'
    }
    return this.isSameBank
      ? 'onPayeeBeneficiaryAuthConfirmClick'
      : 'onPayeeBeneficiaryOtherBankAuthConfirmClick'
  }

  processPayeeSuccessResponse(records?: ResponseRecord[]): void {
    const record = firstOf(records, resultRecord)
    let text = record.addBeneficiaryResponse
    if (this.isEditBeneficiaryMode) {
      text = record.editBeneficiaryResponse
      this.isEditBeneficiaryMode = false
    } else if (this.isDeleteBeneficiaryMode) {
      text = record.message
      this.isDeleteBeneficiaryMode = false
    }
    // Of a request that isn't carried out yet, such as a company's, some banks only tell how it stands.
    this.payeeModel.beneficiaryAddSuccessResponse =
      text || record.message || this.payeeModel.beneficiaryAddSuccessResponse
  }

  /** Finds the beneficiary, before or after a company's approval record. Somebody at this bank is named last. */
  private beneficiaryIn(records: ResponseRecord[]): BeneficiaryAuthDetails | undefined {
    const named = read([beneficiaryAuthDetails], records).filter(
      one => one.beneficiaryName || one.beneficiaryNickName || one.beneficiaryAccountNumber,
    )
    return named.at(this.isSameBank && !this.isDeleteBeneficiaryMode ? -1 : 0)
  }
}
