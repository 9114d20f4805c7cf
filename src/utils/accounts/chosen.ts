import { accountAt, type OwnAccount } from './ownAccounts'
import { isSameNumber } from './spellings'

/** An account in the bank's words, or as the customer has chosen it where both can only mean the same one. */
export const asChosen = (told: string, chosen: string): string =>
  chosen && (!told || isSameNumber(told, chosen)) ? chosen : told

/** What the customer calls the account that a reply names, or else the one that they have chosen. */
export const accountIn = (accounts: readonly OwnAccount[], told: string, chosen: string): string =>
  accountAt(accounts, told)?.accountNumber ?? asChosen(told, accountAt(accounts, chosen)?.accountNumber ?? '')
