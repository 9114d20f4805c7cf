import { needed, nickName, textOrNumber, type Read } from '../connection/blanks'
import { withMore } from '../format/names'
import type { DropDownOption } from '../format/options'

/** One of the customer's accounts, as the bank offers it for a payment. */
export const ownAccount = {
  /** What the bank knows the account by. It is no place in a list. */
  accountIndex: needed(textOrNumber),
  accountNumber: '',
  accountNickName: nickName,
  /** Amount, a blank, currency code. */
  accountBalance: '',
}
export type OwnAccount = Read<typeof ownAccount>

/** How the customer knows an account. Some banks have its name in the number already. */
export const withNickname = (number: string, nickname: string): string =>
  number.includes(nickname) ? number : withMore(number, nickname)

export const accountName = ({ accountNumber, accountNickName }: OwnAccount): string =>
  withNickname(accountNumber, accountNickName)

/** For a request that names an account by its number, which is then its index too. The customer reads the name. */
export const numberedAccount = (number: string, name: string, balance = ''): OwnAccount => ({
  accountIndex: number,
  accountNumber: name || number,
  accountNickName: '',
  accountBalance: balance,
})

/** For a drop-down whose model holds the number of an account. */
export const accountsByNumber = (
  accounts: readonly { accountNumber: string; accountNickName: string }[],
): DropDownOption<string>[] =>
  accounts.map(({ accountNumber, accountNickName }) => ({
    label: withNickname(accountNumber, accountNickName),
    value: accountNumber,
  }))

/** The bank gives an index now as a number, now as a text, and a drop-down as a text. Nothing equals no index. */
export const isSameIndex = (one: unknown, other: unknown): boolean =>
  String(one ?? '') !== '' && String(one) === String(other)

export const accountAt = (accounts: readonly OwnAccount[] | undefined, index: unknown) =>
  accounts?.find(account => isSameIndex(account.accountIndex, index))

/** An account stays chosen as long as it is on offer. After that it is the first one. */
export const chosenOrFirst = (accounts: readonly OwnAccount[], index: string): string =>
  accountAt(accounts, index) ? index : String(accounts[0]?.accountIndex ?? '')
