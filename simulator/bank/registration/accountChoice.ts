import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { Customer } from '../customers'

/** What the page is told on which a customer who registers chooses the accounts for the app. */
export function accountChoice({ accounts }: Customer): ResponseRecord {
  const accountList = accounts.map(({ number, description }, index) => ({
    index: String(index),
    accountIndex: String(index),
    accountNumber: number,
    accountType: description,
    accountStatus: 'Active',
  }))
  return { accountList }
}
