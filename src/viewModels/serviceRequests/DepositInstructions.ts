import { subject } from '../subjects'
import { Landing } from './Landing'

/** What a longer form asks about maturity and interest: each choice opens the fields that belong to it. */
export class DepositInstructions extends subject({ uses: [Landing] }) {
  /** @forBanks */
  toggleClick(isTaxOperative: string): void {
    this.fDAccountModel.isTaxOperative = isTaxOperative
  }

  /** @forBanks */
  onChangePrincipleMaturit(): void {
    const model = this.fDAccountModel
    model.isselectedMaturityTransferType = model.selectedMaturity === 'Redeem'
  }

  /** @forBanks */
  onChangePrincipleMaturitType(): void {
    const model = this.fDAccountModel
    model.isSelectAccountEnabledForMaturity = model.selectedMaturityTransferType === 'MyAcc'
  }

  /** @forBanks */
  onChangeInterestInstructions(): void {
    const model = this.fDAccountModel
    model.isSelectedEnabledRedeemFrequencyType = model.selectedInterestOption === 'RedInt'
    model.isSelectedEnabledRenwlFrequencyType = !model.isSelectedEnabledRedeemFrequencyType
  }

  /** @forBanks */
  onChangeInterestInstructionsTransferType(): void {
    const model = this.fDAccountModel
    model.isSelectAccountEnabledForInterest = model.selectedInterestTransferType === 'MyAcc'
  }
}
