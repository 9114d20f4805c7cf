import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import type { CustomerInfo } from './dashboard/customerInfo'
import { ViewModel } from './ViewModel'

const isSignIn = (record: ResponseRecord | undefined): record is CustomerInfo =>
  Boolean(record?.customerName && record.Cust_Id)

export class Dashboard extends ViewModel {
  customerName = ''
  /** Access codes of the menu entries that the customer may use. */
  menuOptionList: string[] | null | undefined = null

  getMenuOptionDetails(record: ResponseRecord): void {
    this.menuOptionList = record.MenuOptionList as string[] | undefined
  }

  /** Takes what the sign-in reply tells about the customer. Any other reply that led home changes nothing. */
  openSession(reply: EngineReply): void {
    const { root } = this.context
    const record = reply.responsesList?.[0] ?? reply.invocationResult
    if (!isSignIn(record)) return
    root.fields.customerInfo = record
    root.fields.masterUserID = record.masterUserID
    this.customerName = record.customerName
    this.getMenuOptionDetails(record)
    root.saveUserId(root.fields.corvaneUserCorporateId, record.customerName, record.Cust_Id)
  }

  override forget(): void {
    this.customerName = ''
    this.menuOptionList = null
  }
}
