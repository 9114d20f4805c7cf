import { subject } from '../../subjects'
import type { Network } from '../replies'
import { UnderWay } from './UnderWay'

/** The network by which the money goes, and what follows from it. */
export class Networks extends subject({ uses: [UnderWay] }) {
  /** The networks by which somebody who was chosen before can be paid. IMPS can't be scheduled. */
  get usableNetworks(): Network[] {
    const { networkIdList, isScheduleTransfer } = this.common
    return networkIdList.filter(
      ({ networkTypeCode: code }) => code !== 'XFR' && !(isScheduleTransfer && code === 'IMF'),
    )
  }

  /**
   * The events that send and confirm go by the network. Between own accounts no field asks for it, and it is "XFR"
   * whatever the bank offers. Otherwise there is nothing to choose where there is only one.
   */
  settleNetwork(): void {
    const [only, another] = this.usableNetworks
    if (this.is('SFT')) this.common.networkId = 'XFR'
    else if (only && !another) this.common.networkId = only.networkTypeCode
  }

  /** Nothing but IMPS reaches the payee. */
  get isOnlyPaidNow(): boolean {
    return this.common.networkId === 'IMF' && !this.usableNetworks.length
  }

  /** After the choice of another network, which may reach others from other accounts. */
  clearDetails(): void {
    const { common } = this
    if (!this.isDestinationFixed) common.toIndex = common.toAccountString = ''
    common.selectedFromAccount = common.displayAmt = ''
    this.payImpsNow()
  }

  /** Whatever day was entered before. */
  payNow(): void {
    this.common.paymentOption = 'O'
    this.common.onPaymentOptionChange()
  }

  /** Leaves out the network between own accounts, which reaches no other bank. */
  updateNetworkIDListForOtherBankPayee(): void {
    this.common.networkIdList = this.common.networkIdList.filter(one => one.networkTypeCode !== 'XFR')
  }

  /** Neither the networks of the last transfer stay, nor a choice that is not among the new ones. */
  protected offerNetworks(networks: Network[] = []): void {
    const { common } = this
    common.networkIdList = networks
    if (!networks.some(one => one.networkTypeCode === common.networkId)) common.networkId = ''
  }

  /** IMPS can't be scheduled. */
  protected payImpsNow(): void {
    if (this.common.networkId === 'IMF') this.payNow()
  }
}
