import type { RootScope } from '@/controllers/RootScope'
import { firstOf, maybe, nickName, read } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'
import { txnTypeDefinition, type TransferAccount } from './replies'
import { TABS, tabOf, type TransferType } from './tabs'
import { TypeDefinitions } from './TypeDefinitions'

/** How the tabs are filled, and the sheet from which an account is chosen. */
export class Opening extends subject({ uses: [TypeDefinitions] }) {
  /** The page's own reply brings both definitions and what the first tab offers. That of a tab changes nothing here. */
  initFundTransfer(reply?: EngineReply): void {
    const [XFR, PMT, offer] = reply?.responsesList ?? []
    const replyOf = (record?: ResponseRecord): EngineReply => ({ responsesList: record && [record] })
    const { fundTransfer, withinBankTransfer } = this.context.root
    fundTransfer.bottomSheet = undefined
    if (offer || firstOf(replyOf(XFR), maybe(txnTypeDefinition))) this.resetFundTransferDetails()
    this.XFRTxnType(replyOf(XFR))
    this.PMTTxnType(replyOf(PMT))
    if (!offer) return
    fundTransfer.tabValues.selectedIndex = 1
    withinBankTransfer.initiateTransfer(replyOf(offer))
  }

  fetchDefaultType(): TransferType {
    return (TABS[this.context.root.fundTransfer.tabValues.selectedIndex] ?? TABS[0]).type
  }

  /** Keeps the event that fills a tab, or else the open one, and the path of the operation that gets its reply. */
  fetchEventAndCallBack(type: string = this.fetchDefaultType()): void {
    const { opens, model } = tabOf(type)
    const { fundTransfer } = this.context.root
    fundTransfer.eventExecuted = opens
    fundTransfer.callBack = `root.${model}.initiateTransfer`
  }

  /** Opens a tab, or else the open one again, and has it filled anew. */
  initiateFundTransfer(type: string = this.fetchDefaultType()): void {
    const { root, page } = this.context
    const { fundTransfer } = root
    fundTransfer.tabValues.selectedIndex = TABS.indexOf(tabOf(type))
    this.resetFundTransferDetails()
    this.fetchEventAndCallBack(type)
    page.setGlobalEvent(`${fundTransfer.eventExecuted}|${fundTransfer.callBack}`)
  }

  /** Opens a tab with a payee who is chosen already. Without a type, the next tab that is filled has them chosen. */
  initiateTransfer(payee: ResponseRecord, type?: string): void {
    this.context.root.fundTransfer.payeeNickName = read(
      { beneficaryNickName: nickName },
      payee,
    ).beneficaryNickName
    if (type) this.initiateFundTransfer(type)
    else this.resetFundTransferDetails()
  }

  resetFundTransferDetails(): void {
    for (const { model } of TABS) this.context.root[model].resetFundTransferDetails()
  }

  /** Of two with one name it finds neither: the customer then says who is paid. */
  findIndex(accounts: readonly TransferAccount[], nickName: string): number {
    const [found, namesake] = accounts.filter(({ accountNickName }) => accountNickName === nickName)
    return found && !namesake ? accounts.indexOf(found) : -1
  }

  /** Lays a sheet over the page, which knows it by its name. */
  showListBottomSheet(
    name: string,
    fromList: readonly TransferAccount[],
    toList: readonly TransferAccount[],
    transferType: TransferType,
    listType: 'fromList' | 'toList',
    literals: RootScope['appLiterals'],
  ): void {
    const sheet = { name, fromList, toList, transferType, listType, literals, searchText: '' }
    this.context.root.fundTransfer.bottomSheet = sheet
  }

  hideBottomSheet(): void {
    this.context.root.fundTransfer.bottomSheet = undefined
  }
}
