import { accountsByNumber } from '@/utils/accounts/ownAccounts'
import { firstOf } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { chosenLabel, type DropDownOption } from '@/utils/format/options'
import { byNumber, indexAnew } from '../forms'
import { later, subject } from '../subjects'
import { upiAccounts, type UpiAccount } from './qrCardReplies'

const values = () => ({
  UPIAccountList: [] as UpiAccount[],
  /** The record that has brought the accounts. */
  parseUPIAccountListResponse: later<ResponseRecord>(),
})

/** The accounts that a UPI address or a card for QR payments can belong to. */
export class UpiAccounts extends subject({ values }) {
  parseUPIAccountList(reply?: EngineReply): void {
    this.context.services.Logger.info('response : the accounts for UPI')
    const record = firstOf(reply, upiAccounts)
    if (!record.AccountList) return
    this.parseUPIAccountListResponse = record
    this.UPIAccountList = record.AccountList
  }

  /** Takes the accounts, and answers by which index they have the one that was chosen. */
  protected chosenAmong(reply: EngineReply | undefined, index: string): string {
    const before = this.UPIAccountList
    this.parseUPIAccountList(reply)
    const marks = [byNumber('accountNumber'), 'accountNickName'] as const
    return indexAnew(index, before, this.UPIAccountList, 'accountIndex', ...marks)
  }

  get upiAccountOptions(): DropDownOption<string>[] {
    return accountsByNumber(this.UPIAccountList, ({ accountIndex }) => accountIndex)
  }

  /** An account as the customer reads it, by its index. */
  upiAccountName(index: string): string {
    return chosenLabel(this.upiAccountOptions, index)
  }
}
