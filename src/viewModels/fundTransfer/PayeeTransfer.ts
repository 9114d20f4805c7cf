import dayjs from 'dayjs'
import type { Network } from '../moveMoney/replies'
import type { TabOffer, TransferAccount } from './replies'
import { TabTransfer } from './TabTransfer'

/** A transfer to one of the customer's payees. */
abstract class PayeeTransfer extends TabTransfer {
  abstract override readonly type: 'WIB' | 'OTH'
  beneficiaryAccountList: TransferAccount[] = []
  beneficiaryAccountDetails: TransferAccount | undefined = undefined

  get receiver(): TransferAccount | undefined {
    return this.beneficiaryAccountDetails
  }
  get receivers(): TransferAccount[] {
    return this.beneficiaryAccountList
  }

  toAccountSelect(payee: TransferAccount): void {
    this.beneficiaryAccountDetails = payee
    this.checkForExchangeRate()
  }

  override resetFundTransferDetails(): void {
    super.resetFundTransferDetails()
    this.beneficiaryAccountList = []
    this.beneficiaryAccountDetails = undefined
  }

  /** Without payees the tab still shows, and its sheet is empty. */
  protected takeReceivers({ beneficiaryList }: TabOffer): boolean {
    const { shared } = this
    const { utils, counterPartyBankType } = shared
    if (beneficiaryList) {
      const bankType =
        this.type === 'WIB' ? counterPartyBankType.withinBankTransfer : counterPartyBankType.otherBankTransfer
      this.beneficiaryAccountList = utils.filterCounterPartyService(beneficiaryList, bankType)
    }
    const payees = this.beneficiaryAccountList
    if (shared.payeeNickName && payees.length) {
      this.beneficiaryAccountDetails = payees[utils.findIndex(payees, shared.payeeNickName)]
      shared.payeeNickName = ''
    }
    return true
  }
}

export class WithinBankTransfer extends PayeeTransfer {
  readonly type = 'WIB'
}

export class OtherBankTransfer extends PayeeTransfer {
  readonly type = 'OTH'
  networkList: Network[] = []
  networkType = ''
  showNetworkType = false

  assignNetworkTypeValue(): void {
    this.showNetworkType = true
  }

  override resetFundTransferDetails(): void {
    super.resetFundTransferDetails()
    this.networkList = []
    this.networkType = ''
    this.showNetworkType = false
  }

  protected override takeChoices(offer: TabOffer): void {
    super.takeChoices(offer)
    if (!this.definition.hotPayment) this.displayDate = dayjs(this.displayDate).add(1, 'day').toDate()
    this.networkList = offer.networkType ?? this.networkList
  }
}
