import { read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { accountDetails, mmidRecord } from './accountReplies'

/** An account's mobile money identifier: with the mobile number, it is all that others need to pay into the account. */
export class Mmid {
  message = ''
  mmidValue = ''
  mobileNo = ''
  accountId = ''
  /** Names the account in the next request. */
  accountValue = ''
  /** Whether the account can have one, and whether it has. */
  mmidFlag = ''
  hasMMID = ''
  /** Position of the operative account that was last asked for. */
  accountIndex = ''
  isBack = false
  /** The transactions page shows the MMID menu. */
  isMenuOpen = false

  initRetailUserAccountsPage(sent?: ResponseRecord): void {
    const record = read(accountDetails, sent)
    if (record.mmidFlag === undefined) return
    this.clearMMIDFlagData()
    this.accountValue = record.accountValue
    this.mmidFlag = record.mmidFlag
    this.hasMMID = record.mmidGenerated
  }

  initMMID(sent?: ResponseRecord): void {
    const record = read(mmidRecord, sent)
    this.clearData()
    this.message = record.successMessage
    this.mmidValue = record.mmid
    this.mobileNo = record.mobileNo
    this.accountId = record.accountId
  }

  clearMMIDFlagData(): void {
    this.accountValue = this.mmidFlag = this.hasMMID = ''
    this.isBack = true
    this.clearData()
  }

  clearData(): void {
    this.message = this.mmidValue = this.mobileNo = this.accountId = ''
  }
}
