import type { EngineReply } from '@/utils/connection/messages'
import { subject } from '../subjects'
import { tabOf, type TxnType } from './tabs'
import { findTransactionType } from './transactionTypes'
import { TypeDefinitions } from './TypeDefinitions'

/** How a payment begins: the bank is asked for what its kind needs. */
export class PaymentStart extends subject({ uses: [TypeDefinitions] }) {
  /** Raises a global event. `receiver` is the path of the operation that gets its reply. */
  getService(eventName: string, receiver: string): Promise<EngineReply | undefined> {
    return this.context.services.ActionProcessor.setGlobalEvent(eventName, undefined, undefined, 1, receiver)
  }

  /** Keeps the transaction type of a kind of payment. The last one stays when there is none. */
  async setTxnType(key: string): Promise<string> {
    const { setData } = this.context.root.fundTransfer
    setData.txnType = (await findTransactionType(key, this.context.services)) ?? setData.txnType
    return setData.txnType
  }

  /** Asks the bank for the definitions that these kinds of payment need and that aren't here yet. */
  async fetchTxnTypeDef(keys?: readonly string[]): Promise<void> {
    if (!keys) throw new Error('The transaction types can’t be fetched: nobody has said for which payments')
    const { root, services } = this.context
    const { txnTypeDefinition: held } = root.fundTransfer
    const types = await Promise.all(keys.map(key => findTransactionType(key, services)))
    const isMissing = (type: TxnType) => types.includes(type) && !held[type]
    root.showOverlayFlag = true
    try {
      if (isMissing('XFR'))
        await this.getService('XFRTxnTypeDefinition', 'root.fundTransfer.utils.XFRTxnType')
      if (isMissing('PMT'))
        await this.getService('PMTTxnTypeDefinition', 'root.fundTransfer.utils.PMTTxnType')
    } finally {
      this.disableOverlay()
    }
    if (isMissing('XFR') || isMissing('PMT')) throw new Error('The bank has not defined the payment')
  }

  /** Begins a payment of the first of these kinds. `eventName` opens its form, once the bank has defined them all. */
  async initiatePayment(keys: readonly string[], eventName?: string): Promise<void> {
    const { root, page } = this.context
    const { fundTransfer } = root
    const [first = ''] = keys
    root.showOverlayFlag = true
    fundTransfer.confirmResponse = undefined
    this.resetCommonData()
    fundTransfer.setData.txnTypeKey = first
    try {
      await this.setTxnType(first)
      await this.fetchTxnTypeDef(keys)
      if (eventName) page.setGlobalEvent(eventName)
    } catch {
      // The engine has told the customer why.
    } finally {
      this.disableOverlay()
    }
  }

  /** Asks for both definitions and for what the open tab offers, and waits for none of them. @forBanks */
  firstTime(): void {
    const { root } = this.context
    const { opens, model } = tabOf(root.fundTransfer.openTab.type)
    void this.getService('XFRTxnTypeDefinition', 'root.fundTransfer.utils.XFRTxnType')
    void this.getService('PMTTxnTypeDefinition', 'root.fundTransfer.utils.PMTTxnType')
    void this.getService(opens, `root.${model}.initiateTransfer`)
  }

  disableOverlay(): void {
    this.context.root.showOverlayFlag = false
  }

  resetCommonData(): void {
    this.context.root.fundTransfer.common.forget()
  }
}
