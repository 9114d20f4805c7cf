import { currencyIn } from '../bankMoney'
import { withValues } from '../ViewModel'
import { yesOrNo, type Choice } from './choices'
import type { DebitAccount } from './depositReplies'

/** The accounts that can pay for a fixed deposit, and the currency of its amount. */
export class OpenNewFDAccount extends withValues(() => ({ accountList: [] as DebitAccount[] })) {
  get retainNomineeDetailsList(): Choice[] {
    return yesOrNo(this.context.root.appLiterals, 'Yes', 'No')
  }

  /** Before an account is chosen, the amount is in the currency of the first one. */
  setCurrency(): void {
    const { root } = this.context
    const { fDAccountModel } = root.services
    const { selectedAccountNumber: chosen } = fDAccountModel
    const [first] = this.accountList
    if (!chosen) {
      if (first)
        fDAccountModel.currency = currencyIn(this.context, first.accountBalance) ?? fDAccountModel.currency
    } else if (!this.accountList.some(({ accountNumber }) => accountNumber === chosen)) {
      root.showAlertReturnSamePage(root.appLiterals.APP.GENERIC_ERRORS.NO_CURRENCY)
    }
  }

  unFormatNumbers(): void {
    const { root, services } = this.context
    const { fDAccountModel: model } = root.services
    model.depositAmount = services.CurrencyConfigProcessor.plainAmount(model.depositAmount, model.currency)
  }
}
