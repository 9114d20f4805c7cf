import { asKnown } from '@/utils/accounts/chosen'
import { firstOf, read, withKnown } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { later, subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import { Journey } from './Journey'
import { isAnother, turnAway } from './opened'
import { PayeeList } from './PayeeList'
import { PayeeModel } from './PayeeModel'
import { beneficiaryDetails, detailsRecord, type ListedBeneficiary } from './replies'

export const payeeTypes = { SAMEBANK: 0, OTHERBANK: 1, BILLER: 3, NONE: -1 } as const
export type PayeeType = (typeof payeeTypes)[keyof typeof payeeTypes]

const values = (context: ViewModelContext) => ({
  payeeModel: new PayeeModel(context),
  selectedPayeeType: payeeTypes.NONE as PayeeType,
  beneficiaryDetails: read(beneficiaryDetails, {}),
  /** The row of the list that was tapped. */
  tappedBeneficiary: later<ListedBeneficiary>(),
})

/** The beneficiary who is being added, or whose details are open. */
export class Beneficiaries extends subject({ values, uses: [Journey, PayeeList] }) {
  readonly payeeTypes = payeeTypes

  get isSameBank(): boolean {
    return this.selectedPayeeType === payeeTypes.SAMEBANK
  }

  /** Somebody in the list was tapped: so much is known of them before the bank tells more. */
  chooseBeneficiary(listed: ListedBeneficiary): void {
    this.selectedPayeeIndex = listed.beneficiaryIndex
    this.tappedBeneficiary = listed
    this.beneficiaryDetails = read(beneficiaryDetails, {
      beneficiaryId: listed.beneficiaryId,
      beneficaryNickName: listed.beneficiaryNickname,
      beneficaryAccountNo: listed.beneficiaryAccountNumber,
    })
  }

  /** Names the payee to the bank, whose list may have changed since. Not every list tells more than the account. */
  get openedPayeeId(): string {
    return this.beneficiaryDetails.beneficiaryId || this.beneficiaryDetails.beneficaryAccountNo
  }

  /** The payee whose details are open, also as the list has told of them: another list knows them again by either. */
  get openedBeneficiary() {
    const { tappedBeneficiary: tapped, beneficiaryDetails: details } = this
    return {
      ...details,
      beneficiaryIndex: tapped?.beneficiaryIndex,
      beneficiaryNickName: tapped?.beneficiaryNickname,
      beneficiaryAccountNumber: tapped?.beneficiaryAccountNumber,
      networkID: tapped?.networkID,
    }
  }

  getPayeeInitForBeneficiaryDetails(records?: ResponseRecord[]): void {
    if (this.isUserNavigatingBack) return
    const told = firstOf(records, detailsRecord).beneficiaryDetails
    const { beneficiaryId, beneficaryAccountNo } = this.beneficiaryDetails
    if (told && isAnother([told], { beneficiaryId, beneficaryAccountNo })) {
      return turnAway(this.context, 'onPayeeClick')
    }
    if (told) {
      told.beneficaryAccountNo = asKnown(told.beneficaryAccountNo, beneficaryAccountNo)
      this.beneficiaryDetails = withKnown(told, this.beneficiaryDetails)
    }
    const details = this.beneficiaryDetails
    this.selectedPayeeType = details.bankType === 'HBK' ? payeeTypes.SAMEBANK : payeeTypes.OTHERBANK
    this.payeeModel.takeDetails(details)
  }
}
