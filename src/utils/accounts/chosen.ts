import { withKnown } from '../connection/blanks'
import { accountAt, accountName, type OwnAccount } from './ownAccounts'
import { isSameNumber, isWholeNumber } from './spellings'

/** An account in the bank's words, or as the customer has chosen it where both can only mean the same one. */
export const asChosen = (told: string, chosen: string): string =>
  chosen && (!told || isSameNumber(told, chosen)) ? chosen : told

/** A request in the bank's words, and else as it was entered. The member `account` is `asChosen`. */
export const withChosen = <Account extends string, Value extends Record<Account, string>>(
  told: Value,
  entered: Partial<Value>,
  account: Account,
): Value => ({ ...withKnown(told, entered), [account]: asChosen(told[account], entered[account] ?? '') })

/** The number of somebody else, with all its digits where the bank hides some that are known: one wrong digit pays a stranger. */
export const asKnown = (told: string, known = ''): string =>
  !told || isWholeNumber(known) ? asChosen(told, known) : told

/** What the customer calls the account that a reply names, or else the one that they have chosen. */
export function accountIn(accounts: readonly OwnAccount[], told: string, chosen: string): string {
  const nameAt = (index: string) => {
    const account = accountAt(accounts, index)
    return account ? accountName(account) : ''
  }
  return nameAt(told) || asChosen(told, nameAt(chosen))
}
